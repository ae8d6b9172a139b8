/*
 * Plays the Banner War from the enrolment through the draw and the fights to the count after the
 * week's end. Enrol presses its way through the enrolment as the guild's leader, while the later
 * scenarios start from AtWar, which joins and enrols on the server and then opens the war. Time is
 * moved on by SkipTo, which, given a state, also waits for the server to report it.
 */
using static Logic.GuildArenaState;

namespace OrvTour;

/// <summary>The Banner War, from the enrolment to the week's end.</summary>
sealed class BannerWarTour : Tour
{
    public void Enrol()
    {
        AtHome(PreparedGuild.Stages, player => Server.Game.Lead(player));
        this.OpenActivities();
        See<GuildActivitiesPanelUI>();
        Press("btn");
        See<GuildArenaEnrollTips>();
        Press("btnConfirm");
        // The enrolment panel has to be gone before the clock jumps, so that the draw comes after
        // the enrolment and not in the middle of it.
        Until(() => !Shows<GuildArenaEnrollTips>());
        this.SkipTo(Clock.Now.AddMinutes(1), GuildArenaMatchSuccess);
        See<GuildActivitiesPanelUI>("Drawn", after: 3);
        Press("btn");
        See<GuildArenaMatchPanel>();
        this.SkipTo(Clock.Now.AddMinutes(2), GuildArenaRunning);
        this.UntilLadder();
        See<GuildArenaPage>("Begun");
        Press("btnIns");
        See<CommonTips>();
        CloseBubble();
        Press("btnBattleLog");
        See<GuildArenaBattleLogPanel>("NoLogs");
    }

    public void TooFew()
    {
        AtHome(PreparedGuild.Stages, player => Server.Game.Lead(player, characters: 2));
        this.OpenActivities();
        Press("btn");
        See<GuildArenaEnrollTips>();
    }

    public void Fight()
    {
        AtWar();
        Press("btnChallenge");
        See<GuildArenaChallengePanel>();
        // The challenge panel is open already, so MeetFighter leaves out its first press. In the
        // loop below it starts from the page and opens the panel itself.
        this.MeetFighter();
        See<MainBattleUI>();
        this.Decide(won: true);
        See<BattleResultUI>(after: 2);
        Press("nextBtn");
        // With the win above, a loss and another win make three fights for the log that is opened
        // at the end.
        foreach (var won in (bool[])[false, true])
        {
            this.UntilLadder();
            this.MeetFighter();
            this.Decide(won);
            Press("nextBtn");
        }
        this.SkipTo(Clock.Now.AddMinutes(25));
        See<GuildArenaPage>(after: 2);
        Press("btnBattleLog");
        See<GuildArenaBattleLogPanel>();
    }

    public void Rank()
    {
        AtWar();
        Press("btnReward");
        See<GuildArenaRankMenuPanel>();
        this.PressTab("guildBtn");
        See<GuildArenaRankGuildPanel>();
        this.PressTab("memberBtn");
        See<GuildArenaRankMemberPanel>();
        Press("btnClose");
        Press("btnRank");
        Until<GuildArenaRankGuildPanel>();
        this.PressTab("rewardBtn");
        See<GuildArenaRankRewardPanel>();
        Press("btnClose");
        Press("btnRankMain");
        // The standing comes from the server, so the wait is for the proxy's data and not just for
        // the screen.
        Until(() => GuildLeaderboardProxy.Instance.SelfLeaderboardArena != null);
        See<UIGuildLeaderboardArena>();
        Press("btnReward");
        See<GuildArenaRewardsPanel>();
        Press("btnClose");
        Press("btnBack");
        // Two minutes past the season's end the war is in GuildArenaCd, the state in which the
        // results are counted.
        this.SkipTo(PreparedRing.SeasonEnd.AddMinutes(2), GuildArenaCd);
        See<GuildArenaPage>("Counted", after: 8);
        Press("btnBack");
        See<GuildActivitiesPanelUI>("Counting");
    }

    void AtWar()
    {
        AtHome(PreparedGuild.Stages, player =>
        {
            Server.Game.Join(player);
            Server.Game.Enrol(player);
        });
        this.OpenWar();
    }
}
