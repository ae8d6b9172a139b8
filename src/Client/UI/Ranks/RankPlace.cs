using OrvEngine;

namespace OrvGame;

/// <summary>A place in a ranking: a medal for the first three, else its number.</summary>
public sealed class RankPlace : Component
{
    static readonly string[] sMedals = ["arena_first", "arena_second", "arena_third"];
    static readonly Colour[] sMetals = [Colour.Parse("FFE9B8"), Colour.Parse("DFE8FA"), Colour.Parse("FBDCC8")];

    public Image medal;
    public Text number;

    /// <summary>Tints the paper of a row like the medal of its place; white for any other.</summary>
    public static Colour MetalOf(int place) => place >= 1 && place <= sMetals.Length ? sMetals[place - 1] : Colour.White;

    public void Show(int place)
    {
        Show($"{place}");
        if (place < 1 || place > sMedals.Length) return;
        ViewHelper.ChangeSpriteTexture(medal, sMedals[place - 1]);
        (medal.Object.Active, number.Object.Active) = (true, false);
    }

    public void Show(string text)
    {
        number.Value = text;
        (medal.Object.Active, number.Object.Active) = (false, true);
    }
}
