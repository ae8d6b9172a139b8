using OrvEngine;

namespace OrvGame;

/// <summary>The page of the Triad Ring: its ladder, its clock, and the ways to all else.</summary>
public sealed class ArenaNFTPage : UIBase
{
    public Text textSeasonRound, textEndtips;
    public Countdown textRemainingTime;
    public ChancesBar chances;
    public ArenaNFTRanking ranking;
    public Button btnChallenge, btnFormatioEditor, btnBattleLog, btnPreRank, btnReward, btnIns, btnBack;

    protected override void OnCreated() => currentUIType.lucenyType = UIFormLucenyType.ImPenetrable;
}
