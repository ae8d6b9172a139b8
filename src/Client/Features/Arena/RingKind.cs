using OrvEngine;

namespace OrvGame;

/// <summary>The Ring of Shields and the High Ring.</summary>
public enum ArenaType { Arena, Legend }

/// <summary>What tells the two rings apart in their requests, on the field and to the eye.</summary>
/// <param name="Key">Begins the keys of its requests, and the names of its clicks.</param>
/// <param name="Trophy">Stands for its points.</param>
/// <param name="Paper">Tints the rows of its lists.</param>
public sealed record RingKind(ArenaType Type, string Key, BattleType Fight, BattleType Editor, string Trophy, Colour Paper)
{
    // These keys follow no common pattern.
    public required string RanksKey { get; init; }

    public required string LogsKey { get; init; }

    public required string BuyKey { get; init; }

    public required (string Title, string Text) HelpKeys { get; init; }

    /// <summary>Names the picture above its page.</summary>
    public string Scene => $"{Key}_page";

    public void Track(string click) => TrackingManager.Instance.TrackingClick($"{Key}_{click}");

    /// <summary>Gives a row of a list this ring's paper and trophy.</summary>
    public void Dress(Button row, Text score)
    {
        row.GetComponent<Image>()!.Colour = Paper;
        ViewHelper.ChangeSpriteTexture(score.Transform.Parent!.Object.GetAllInChildren<Image>().Last(), Trophy);
    }
}
