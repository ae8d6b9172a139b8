/*
 * Draws one entry of the battle log from the record handed to Init, which sets each part anew
 * because a row can be filled again with another log. Tapping the row folds or unfolds the names.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>A past fight of the Triad Ring: against whom and when, and how many places it has moved the player.</summary>
public sealed class ArenaNFTBattleLogListitem : Component
{
    public Button itemBtn;
    public PlayerCard card;
    public List<ArenaNFTHeroItem> heroItemList;
    public Image resultImage, upImg, downImg, midImg;
    public Text resultText, textTime, textRankChange;
    public SceneObject redTips;

    public void Init(NFTArenaChallengeLog log)
    {
        // The mark stays while the panel is open, since the logs are recorded as seen only when it
        // closes.
        redTips.Active = !UserDataManager.Instance.IsBattleLogShown(log.BattleId);
        var age = PlayerProxy.Instance.GetTimeStamp() - log.ChallengeTime;
        textTime.Value = StringHelper.FormatAgoDHMS(TimeSpan.FromMilliseconds(age));
        (upImg.Object.Active, downImg.Object.Active, midImg.Object.Active) = (log.AddRank > 0, log.AddRank < 0, log.AddRank == 0);
        // The sign is told by picture and colour alone: a change of -3 shows downImg and a "3" in
        // its colour.
        var colour = log.AddRank > 0 ? upImg.Colour : log.AddRank < 0 ? downImg.Colour : midImg.Colour;
        textRankChange.Value = StringHelper.ColorText($"{Math.Abs(log.AddRank)}", colour);
        BattleLogRow.ShowVerdict(resultImage, resultText, log.IsWin);
        card.Show(log.Base, log.CombatEFT, rules: CardRules.GuildCode);
        ArenaNFTHeroItem.ShowAll(heroItemList, log.HeroItems, PlayerCard.IsDeleted(log.Base));
    }

    protected override void OnCreated()
    {
        card.playerName.cutMargin = BattleLogRow.CutMargin;
        itemBtn.OnClickWithSound(() => NameFold.Of(this).Toggle());
    }
}
