using OrvEngine;

namespace OrvGame;

/// <summary>The page of both rings: the ranking of one of them, the season's clock, and the ways to all else.</summary>
public sealed class ArenaPage : UIBase
{
    public ScenePicture picture;
    public Text textId, endCDTips;
    public Countdown textRemainingTime;
    public RankList ranking;
    public Button btnChallenge, btnFormatioEditor, btnBattleLog, btnReward, btnIns, btnBack, btnArenaChoose, btnLegendArenaChoose;
    public ArenaChooseToggleItem arenaChooseItem, legendArenaChooseItem;

    protected override void OnCreated() => currentUIType.lucenyType = UIFormLucenyType.ImPenetrable;
}
