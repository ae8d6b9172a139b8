/*
 * Checks the guild war from both ends: the client's WarPhase, which turns state and time into a
 * countdown and a door, and the server's answers to enrolment, challenges and the passing of time.
 * The server tests run a ServerGame whose clock moves only as far as a test waits, and the small
 * helpers at the end wrap one request or a fixed pair of them. Order matters there: a fight needs
 * a guild at war, a foe from the current offer and that foe's present rank, and its end is
 * reported with the id the challenge returned.
 */
using Logic;
using OrvServer;
using OrvTour;
using static Logic.GuildArenaBattleResult;
using static Logic.GuildArenaChallengeFailReason;
using static Logic.GuildArenaEnrollResult;
using static Logic.GuildArenaState;

namespace OrvTests;

/// <summary>The phases of the Banner War on both sides of the wire, and what its server refuses and pays.</summary>
public class BannerWarRulesTests
{
    // Enrolment ends at 10, the muster at 20, the fights at 30, the week at 40.
    [Theory]
    [InlineData(GuildArenaUnEnroll, 9, WarPhase.Enrolling, 10, "Enrolment")]
    [InlineData(GuildArenaUnEnroll, 10, WarPhase.Mustering, 20, "Enrolment")]
    [InlineData(GuildArenaUnEnroll, 20, WarPhase.Fighting, 30, "ui_guild_arena_cantenter")]
    [InlineData(GuildArenaUnEnroll, 40, null, 0, WarPhase.NotStarted)]
    [InlineData(GuildArenaEnroll, 15, WarPhase.Enrolling, 10, WarPhase.NotStarted)]
    [InlineData(GuildArenaMatchSuccess, 25, WarPhase.Mustering, 20, "Muster")]
    [InlineData(GuildArenaMatchSuccess, 15, WarPhase.Mustering, 20, "ui_guild_arena_miss_tip", false)]
    [InlineData(GuildArenaMatchFaild, 15, WarPhase.Mustering, 20, "ui_guild_arena_match_fail_tip", false)]
    [InlineData(GuildArenaMatchFaild, 30, null, 40, "ui_guild_arena_match_fail_tip2")]
    [InlineData(GuildArenaRunning, 29, WarPhase.Fighting, 30, "Page")]
    [InlineData(GuildArenaRunning, 30, null, 40, "Page")]
    [InlineData(GuildArenaCd, 39, null, 40, "ui_guild_arena_miss_tip", false)]
    [InlineData(GuildArenaCd, 40, null, 0, WarPhase.NotStarted)]
    public void The_tile_counts_down_to_its_phases_end_and_opens_what_fits(GuildArenaState state, long now, string? timeKey,
        long endsAt, string tap, bool isFit = true)
    {
        // The four deadlines stay fixed while state and time vary. A deadline belongs to the phase
        // after it: not enrolled at 9 counts down to 10, at 10 already to 20. In the matched state
        // the countdown stays at 20 even when the time is 25, so there the state decides and not
        // the clock.
        var info = new S2C_GuildArenaInfo
        {
            State = state, CanJoin = isFit, EnrollEndAt = 10, MatchEndAt = 20, FightEndAt = 30, CloseAt = 40,
        };
        // One flag serves as both CanJoin and the member check, so a case with false is unfit on
        // both counts.
        var (phase, (door, refusal)) = (WarPhase.Of(info, now), WarPhase.DoorOf(info, now, hasEnoughMembers: isFit));
        // The expected tap is the refusal's text if there is one, otherwise the name of the door
        // that opens.
        Assert.Equal((timeKey, endsAt, tap), (phase.TimeKey, phase.EndsAt, refusal ?? $"{door}"));
    }

    [Fact]
    public void A_character_who_leads_enrols_the_guild_and_each_phase_comes_at_its_deadline()
    {
        // The player only joins, and the test never sends an enrolment, yet five minutes later the
        // guild must be enrolled.
        using var game = ServerGame.InGuild((server, player) => server.Join(player));
        game.Wait(TimeSpan.FromMinutes(5));
        (GuildArenaState State, Func<S2C_GuildArenaInfo, long> End)[] phases =
        [
            (GuildArenaEnroll, info => info.EnrollEndAt), (GuildArenaMatchSuccess, info => info.MatchEndAt),
            (GuildArenaRunning, info => info.FightEndAt), (GuildArenaCd, info => info.CloseAt),
        ];
        foreach (var (state, end) in phases)
        {
            // Stops one millisecond before the deadline, where the old state must still hold; the
            // single millisecond after it has to bring the change and a push with another state.
            // The deadline is asked for anew in each round.
            game.Wait(TimeSpan.FromMilliseconds(end(Info(game)) - game.Game.Now - 1));
            Assert.Equal(state, Info(game).State);
            game.Wait(TimeSpan.FromMilliseconds(1));
            var push = S2C_GuildArenaNotifyState.Parser.ParseFrom(game.Pushes["logic-guild_arena_notify_state"]);
            Assert.NotEqual(state, push.State);
        }
        // After the last phase the war is back at its start, ready for a new enrolment.
        Assert.Equal(GuildArenaUnEnroll, Info(game).State);
        Assert.DoesNotContain(game.Saved.Mails, mail => mail.Title == "mail_42_title"); // the player has not fought
    }

    [Theory]
    [InlineData("leader", GuildArenaEnrollSuccess)]
    [InlineData("alone", GuildArenaEnrollNoGuild)]
    [InlineData("member", GuildArenaEnrollJobDisagree)]
    [InlineData("few", GuildArenaEnrollMemberDisagree)]
    [InlineData("late", GuildArenaEnrollTimeOut)]
    [InlineData("again", GuildArenaEnrollFailOther)]
    public void Enrolment_takes_an_officer_enough_members_and_time(string who, GuildArenaEnrollResult result)
    {
        // Each case breaks one condition: "alone" has no guild, "member" joins without leading,
        // and "few" leads with 3 characters where 4 are enough.
        using var game = ServerGame.InGuild((server, player) =>
        {
            if (who == "member") server.Join(player);
            else if (who != "alone") server.Lead(player, characters: who == "few" ? 3 : 4);
        });
        // Half an hour before the season's end is already too late to enrol.
        if (who == "late") game.Wait(PreparedRing.SeasonEnd.AddMinutes(-30) - game.Clock.Now);
        // The first enrolment succeeds and is not checked here; the second is the one that must be
        // refused.
        if (who == "again") Enroll(game);
        Assert.Equal(result, Enroll(game));
    }

    [Fact]
    public void A_guild_that_shrinks_before_the_draw_is_not_matched()
    {
        using var game = ServerGame.InGuild((server, player) => server.Lead(player, characters: 4));
        Enroll(game);
        // Four characters are enough to enrol and three are not, so losing this member after
        // enrolment leaves the guild short when the draw comes.
        game.Do(player => player.Guild!.Members.RemoveAll(member => member.Rival == 10));
        game.Wait(PreparedWar.Muster);
        Assert.Equal((GuildArenaMatchFaild, false), (Info(game).State, Info(game).CanJoin));
    }

    [Fact]
    public void Only_an_offered_foe_at_the_seen_place_is_fought_and_a_win_pays_once()
    {
        using var game = AtWar();
        // A mate from the player's own guild is a real member with a correct rank but no offered
        // target, so the challenge below must fail all the same.
        var mate = game.Ask("logic-guild_arena_member_rank", new C2S_GuildArenaMemberRank(), S2C_GuildArenaMemberRank.Parser)
            .RankList[0];
        var foe = Foe(game);
        Assert.Equal(GuildArenaReasonTargetRankChange, Challenge(game, mate.MemberBase.UserID, mate.Rank).Reason);
        Assert.Equal(GuildArenaReasonTargetRankChange, Challenge(game, foe.MemberBase.UserID, foe.Rank + 1).Reason);
        // No challenge has returned this id, so there is no fight that could be won.
        Assert.Equal(GuildArenaReasonLoopEnd, Win(game, "7").Reason);

        var fight = Challenge(game, foe.MemberBase.UserID, foe.Rank).BattleId;
        // Evaluated from left to right, so the second report repeats a fight already settled: it
        // returns the same rank, which was the foe's, but no reward.
        var (first, again) = (Win(game, fight), Win(game, fight));
        Assert.Equal((foe.Rank, 1, foe.Rank, 0), (first.SelfRank, first.Rewards.Count, again.SelfRank, again.Rewards.Count));
        // One win is not enough for the first box; a refusal is any code other than 0.
        Assert.NotEqual(0, game.Refusal("logic-guild_arena_box_reward", new C2S_GuildArenaBoxReward { BoxID = 1 }));

        // The win moved the player to another rank, so the foe and its rank are fetched again
        // before the next challenge.
        foe = Foe(game);
        Assert.Empty(End(game, Challenge(game, foe.MemberBase.UserID, foe.Rank).BattleId, GuildArenaFail).Rewards);
    }

    [Theory]
    [InlineData(false, "42 1 320: 400, 44: 50, 43 1: 300")]
    [InlineData(true, "44: 50")]
    public void After_a_year_away_week_and_season_have_paid_once_unless_the_player_changed_guild(bool changes, string mails)
    {
        using var game = AtWar();
        for (var fight = 0; fight < 3; fight++)
        {
            var foe = Foe(game);
            Win(game, Challenge(game, foe.MemberBase.UserID, foe.Rank).BattleId);
        }
        if (changes)
        {
            // The player passes through two other guilds: first one of their own, which is not
            // enrolled, then guild 8. The fights were won for the guild that was left, so CanJoin
            // turns false and of the three mails only 44 remains.
            Leave();
            game.Do(player => game.Game.Lead(player, characters: 0));
            Assert.Equal(GuildArenaUnEnroll, Info(game).State); // the old guild is still at war
            Leave();
            game.Do(player => game.Game.Join(player, guild: 8));
        }
        Assert.Equal(!changes, Info(game).CanJoin);

        game.Wait(TimeSpan.FromDays(365));
        // The extra week after the year would show a second payment as a repeated mail in the list
        // below.
        game.Wait(TimeSpan.FromDays(7));
        // Mails are written as number, parameters and item count: "mail_42_title" gives 42 from
        // characters 5 and 6, so parameters 1 and 320 with 400 items read "42 1 320: 400". Single
        // also demands exactly one kind of item in each mail.
        Assert.Equal(mails, string.Join(", ", game.Saved.Mails.Where(mail => mail.Title[5..7] is "42" or "43" or "44")
            .Select(mail => $"{string.Join(' ', mail.Params.Prepend(mail.Title[5..7]))}: {mail.Items.Single().Count}")));

        void Leave() => game.Ask("logic-guild_exit", new C2S_GuildExit(), S2C_GuildExit.Parser);
    }

    /// <summary>
    /// Sets the war up directly on the server, after the player has joined a guild, so the tests
    /// find foes at once without waiting through the earlier phases.
    /// </summary>
    static ServerGame AtWar() => ServerGame.InGuild((server, player) =>
    {
        server.Join(player);
        server.Enrol(player);
    });

    static S2C_GuildArenaInfo Info(ServerGame game) =>
        game.Ask("logic-guild_arena_info", new C2S_GuildArenaInfo(), S2C_GuildArenaInfo.Parser);

    static GuildArenaEnrollResult Enroll(ServerGame game) =>
        game.Ask("logic-guild_arena_enroll", new C2S_GuildArenaEnroll(), S2C_GuildArenaEnroll.Parser).Result;

    /// <summary>
    /// Takes the first target offered at this moment. The offer follows the player's rank, so a foe
    /// kept from before a win may be out of date.
    /// </summary>
    static GuildArenaMemberData Foe(ServerGame game) =>
        game.Ask("logic-guild_arena_targets", new C2S_GuildArenaTargets(), S2C_GuildArenaTargets.Parser).Targets[0];

    /// <summary>
    /// Asks for the target's details before challenging, with the same id and rank in both
    /// requests. The first answer is dropped; only the challenge's reason or battle id counts.
    /// </summary>
    static S2C_GuildArenaChallenge Challenge(ServerGame game, string id, int rank)
    {
        game.Ask("logic-guild_arena_target_info", new C2S_GuildArenaTargetInfo { TargetID = id, TargetRank = rank },
            S2C_GuildArenaTargetInfo.Parser);
        return game.Ask("logic-guild_arena_challenge", new C2S_GuildArenaChallenge { TargetID = id, TargetRank = rank },
            S2C_GuildArenaChallenge.Parser);
    }

    static S2C_GuildArenaChallengeEnd Win(ServerGame game, string fight) => End(game, fight, GuildArenaWin);

    static S2C_GuildArenaChallengeEnd End(ServerGame game, string fight, GuildArenaBattleResult result) =>
        game.Ask("logic-guild_arena_challenge_end", new C2S_GuildArenaChallengeEnd { BattleId = fight, Result = result },
            S2C_GuildArenaChallengeEnd.Parser);
}
