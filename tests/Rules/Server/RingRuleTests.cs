using Logic;
using OrvServer;
using OrvTour;

namespace OrvTests;

/// <summary>What the two rings refuse.</summary>
public class RingRuleTests
{
    [Fact]
    public void Rewards_and_the_high_ring_have_to_be_earned_and_a_fight_is_aimed_anew()
    {
        using var game = new ServerGame(player =>
        {
            player.ClearedLevel = 40;
            player.Stand("arena", 1100);
        });
        Assert.Equal(2100, game.Refusal("logic-arena_stage_reward", new C2S_ArenaStageReward { RewardID = 2 }));
        var first = new C2S_ArenaStageReward { RewardID = 1 };
        Assert.Single(game.Ask("logic-arena_stage_reward", first, S2C_ArenaStageReward.Parser).Rewards);
        Assert.Equal(2100, game.Refusal("logic-arena_stage_reward", first));
        Assert.Equal((int)ErrorCode.ActivityEnd, game.Refusal("logic-legend_arena_targets", new C2S_LegendArenaTargets()));

        var rival = game.Ask("logic-arena_targets", new C2S_ArenaTargets(), S2C_ArenaTargets.Parser).Targets[0].Base.UserID;
        game.Ask("logic-arena_target_info", new C2S_ArenaTargetInfo { TargetID = rival }, S2C_ArenaTargetInfo.Parser);
        game.Ask("logic-arena_challenge", new C2S_ArenaChallenge(), S2C_ArenaChallenge.Parser);
        game.Ask("logic-arena_challenge_end", new C2S_ArenaChallengeEnd { TargetID = rival }, S2C_ArenaChallengeEnd.Parser);
        Assert.Equal((int)ErrorCode.ActivityEnd, game.Refusal("logic-arena_challenge", new C2S_ArenaChallenge()));
    }
}
