using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>A past fight: against whom, how it ended, what it changed, and the way to revenge.</summary>
public class BattleLogRow : Component
{
    public const float CutMargin = 85;

    static readonly Colour sGained = Colour.Parse("8CF06A");

    public Button itemBtn, btnRevenge;
    public Image resultImage;
    public PlayerCard card;
    public Text resultText, changeText;

    Action? mRevenge;

    public static void ShowVerdict(Image picture, Text word, bool won)
    {
        ViewHelper.ChangeSpriteTexture(picture, won ? "arena_victory" : "arena_deffat");
        word.Value = I18N.T(won ? "ui_log_won" : "ui_log_lost");
    }

    public void Show(ArenaChallengeLog log, bool seasonOver, Action revenge)
    {
        card.Show(log.Base, rules: CardRules.GuildCode);
        var offered = log.Revenge && !seasonOver && !PlayerCard.IsDeleted(log.Base);
        ShowResult(log.IsWin, log.IsWin ? $"+{log.Score}" : $"{log.Score}", offered ? revenge : null);
    }

    /// <summary>For logs of another kind, which fill the card themselves. Without a revenge there is no button.</summary>
    public void ShowResult(bool won, string change, Action? revenge = null)
    {
        ShowVerdict(resultImage, resultText, won);
        changeText.Value = StringHelper.ColorText(change, won ? sGained : GameConstant.red);
        mRevenge = revenge;
        btnRevenge.Object.Active = revenge != null;
    }

    protected override void OnCreated()
    {
        card.playerName.cutMargin = CutMargin;
        card.playerName.MakeSmall();
        itemBtn.OnClickWithSound(() => NameFold.Of(this).Toggle());
        btnRevenge.OnClickWithSound(() => mRevenge?.Invoke());
    }
}
