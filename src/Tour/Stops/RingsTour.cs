/*
 * Goes through the two rings as a newcomer with a first fight, as a veteran with a history, and in
 * the pause between seasons. Admitted writes the veteran's points, boxes, wins and fight logs into
 * the player before the pages open. MeetRival leads from the list of rivals into battle; the
 * newcomer's fight is played out, while the veteran's is decided as lost.
 */
using OrvServer;

namespace OrvTour;

/// <summary>The Ring of Shields and the High Ring.</summary>
sealed class RingsTour : Tour
{
    public void FirstFight()
    {
        AtHome(clearedLevels: 35);
        this.OpenChallenge(ChallengeEntry.ARENA);
        See<ArenaPage>();
        Press("btnIns");
        See<CommonTips>();
        CloseBubble();
        Press("btnBattleLog");
        See<ArenaBattleLogPanel>("NoLogs");
        Press("btnClose");
        Press("btnChallenge");
        See<ArenaChallengePanel>();
        this.MeetRival();
        See<MainBattleUI>();
        Press("fightBtn");
        See<BattleResultUI>(after: 2);
    }

    public void Veteran()
    {
        AtHome(clearedLevels: 90, Admitted);
        this.OpenChallenge(ChallengeEntry.ARENA);
        Press("btnBattleLog");
        See<ArenaBattleLogPanel>();
        Press("btnAdd");
        See<ConfirmationUI>();
        Press("leftBtn");
        Press("btnClose");
        Press("btnReward");
        See<ArenaRewardPanel>("Goals");
        Press("tabs3");
        See<ArenaRewardPanel>("Season");
        Press("btnLegend");
        Press("tabs1");
        See<ArenaRewardPanel>("Tasks");
        Press("btnClose");
        Press("btnLegendArenaChoose");
        See<ArenaPage>("HighRing");
        Press("btnChallenge");
        See<ArenaChallengePanel>("HighRivals");
        this.MeetRival();
        // Settles the fight as a defeat at once, so the view of a lost battle doesn't hang on how
        // the troops do.
        this.Decide(won: false);
        See<BattleResultUI>("Lost", after: 2);
    }

    public void BetweenSeasons()
    {
        // The clock is set before AtHome, so the player already enters in the pause, five minutes
        // after the season's end.
        Clock.Now = PreparedRing.SeasonEnd.AddMinutes(5);
        AtHome(clearedLevels: 90, player => player.Stand("arena", 1795));
        this.OpenChallenge(ChallengeEntry.ARENA);
        See<ArenaPage>();
    }

    static void Admitted(Player player)
    {
        // Stand returns the standing it sets up, so the week and the logs can be filled in on the
        // same object.
        var ring = player.Stand("arena", 1384);
        ring.Week.ClaimedBoxes = [1, 2];
        // The four logs cover attack and defence, each once won and once lost. Only the lost
        // defence offers revenge.
        ring.Logs =
        [
            new("4", 0, 48, 0, IsAttack: false, IsWon: false, -3, -10) { OffersRevenge = true },
            new("3", 0, 41, 0, IsAttack: true, IsWon: true, 7, 21),
            new("2", 0, 60, 0, IsAttack: false, IsWon: true, 6, 19),
            new("1", 0, 37, 0, IsAttack: true, IsWon: false, -3, -9),
        ];
        player.Stand("legend_arena", 1142).Week.Wins = 7;
    }
}
