/*
 * Tests the contests in two ways: the first test sends requests to the arena and expects refusals
 * where something is not yet earned or not prepared. The second sets a player's standing directly,
 * lets the day turn, and reads the rewards from the mails.
 */
using Logic;
using OrvServer;
using OrvTour;

namespace OrvTests;

/// <summary>What the rings refuse, and what their places are worth.</summary>
public class RingRuleTests
{
    [Fact]
    public void Rewards_and_the_high_ring_have_to_be_earned_and_a_fight_is_aimed_anew()
    {
        using var game = new ServerGame(player =>
        {
            player.ClearedLevel = 40;
            // With 1100 points the first stage reward can be claimed and the second cannot.
            player.Stand("arena", 1100);
        });
        Assert.Equal(2100, game.Refusal("logic-arena_stage_reward", new C2S_ArenaStageReward { RewardID = 2 }));
        var first = new C2S_ArenaStageReward { RewardID = 1 };
        Assert.Single(game.Ask("logic-arena_stage_reward", first, S2C_ArenaStageReward.Parser).Rewards);
        // A reward already taken is refused with the same code as one not yet reached.
        Assert.Equal(2100, game.Refusal("logic-arena_stage_reward", first));
        Assert.Equal((int)ErrorCode.ActivityEnd, game.Refusal("logic-legend_arena_targets", new C2S_LegendArenaTargets()));

        var rival = game.Ask("logic-arena_targets", new C2S_ArenaTargets(), S2C_ArenaTargets.Parser).Targets[0].Base.UserID;
        // Asking about the target is what aims the fight. One aim serves one fight, so the
        // challenge after the end is refused until a target is looked up again.
        game.Ask("logic-arena_target_info", new C2S_ArenaTargetInfo { TargetID = rival }, S2C_ArenaTargetInfo.Parser);
        game.Ask("logic-arena_challenge", new C2S_ArenaChallenge(), S2C_ArenaChallenge.Parser);
        game.Ask("logic-arena_challenge_end", new C2S_ArenaChallengeEnd { TargetID = rival }, S2C_ArenaChallengeEnd.Parser);
        Assert.Equal((int)ErrorCode.ActivityEnd, game.Refusal("logic-arena_challenge", new C2S_ArenaChallenge()));
    }

    // What the mails bring at the end of a day, a week and a season: Tarnstone, Oathmarks, and a frame for the first.
    [Theory]
    [InlineData(typeof(ArenaHandlers), 1, "1100006:30 1100006:150 2100002:1")]
    [InlineData(typeof(ArenaHandlers), 2, "1100006:24 1100006:120")]
    [InlineData(typeof(ArenaHandlers), 10, "1100006:20 1100006:100")]
    [InlineData(typeof(ArenaHandlers), 11, "1100006:16 1100006:80")]
    [InlineData(typeof(LegendArenaHandlers), 1, "1100006:45 1100006:225 2100003:1")]
    [InlineData(typeof(LegendArenaHandlers), 2, "1100006:36 1100006:180")]
    [InlineData(typeof(NftArenaHandlers), 1, "1100009:60 1100006:60 1100006:240 2100004:1")]
    [InlineData(typeof(NftArenaHandlers), 2, "1100009:50 1100006:50 1100006:200")]
    [InlineData(typeof(NftArenaHandlers), 11, "1100009:30 1100006:30 1100006:120")]
    public void A_place_pays_by_its_band(Type kind, int place, string things)
    {
        using var game = new ServerGame(player => player.ClearedLevel = 60);
        // One millisecond before four o'clock UTC on a Monday, so that the short wait below ends
        // the day, the week and the season together.
        game.Clock.Now = new DateTimeOffset(2030, 5, 27, 4, 0, 0, TimeSpan.Zero).AddMilliseconds(-1);
        // All the rings derive from ContestHandlers, so the exact type picks the one of the row.
        var ring = game.Game.Features.OfType<ContestHandlers>().Single(ring => ring.GetType() == kind);
        game.Do(player =>
        {
            var record = ring.RecordOf(player);
            record.LastFight = new("1", Rival: 1, RivalPlace: 1, ring.Game.Now);
            (record.Points, record.Place) = (5000, place);
            // The week has its own ranking: place - 1 rivals with 9000 points stand above the
            // player's 5000. For place 10 that is nine rivals, and for place 1 none.
            record.Week.RivalPoints = Enumerable.Range(1, place - 1).ToDictionary(rival => rival, _ => 9000);
        });
        game.Wait(TimeSpan.FromMilliseconds(1));
        // The first mail in the box is skipped. In the rest the day's pay comes before the week's:
        // 30 and then 150 for the first arena place, followed by the season's frame.
        Assert.Equal(things, string.Join(' ', game.Saved.Mails.Skip(1).SelectMany(mail => mail.Items)
            .Select(item => $"{item.TempID}:{item.Count}")));
    }
}
