using Logic;
using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>A past fight: against whom, how it ended, what it changed, and the way to revenge.</summary>
public class BattleLogRow : Component
{
    static readonly Colour sGained = Colour.Parse("8CF06A");

    public Button itemBtn, btnRevenge;
    public Image resultImage;
    public PlayerCard card;
    public Text resultText, changeText;

    Action? mRevenge;

    public void Show(ArenaChallengeLog log, bool seasonOver, Action revenge)
    {
        card.Show(log.Base, rules: CardRules.GuildCode);
        var offered = log.Revenge && !seasonOver && !PlayerCard.IsDeleted(log.Base);
        ShowResult(log.IsWin, log.IsWin ? $"+{log.Score}" : $"{log.Score}", offered ? revenge : null);
    }

    /// <summary>For logs of another kind, which fill the card themselves. Without a revenge there is no button.</summary>
    public void ShowResult(bool won, string change, Action? revenge = null)
    {
        ViewHelper.ChangeSpriteTexture(resultImage, won ? "arena_victory" : "arena_deffat");
        resultText.Value = I18N.T(won ? "ui_log_won" : "ui_log_lost");
        changeText.Value = StringHelper.ColorText(change, won ? sGained : GameConstant.red);
        mRevenge = revenge;
        btnRevenge.Object.Active = revenge != null;
    }

    protected override void OnCreated()
    {
        card.playerName.cutMargin = 85;
        itemBtn.OnClickWithSound(() => NameFold.Of(this).Toggle());
        btnRevenge.OnClickWithSound(() => mRevenge?.Invoke());
    }
}
