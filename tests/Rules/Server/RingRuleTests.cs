using Logic;
using OrvGame;
using OrvServer;
using OrvTour;

namespace OrvTests;

/// <summary>What the two rings refuse, and the pages of their rankings.</summary>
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

    [Fact]
    public void A_page_is_asked_for_once_and_never_lands_in_a_newer_list()
    {
        var asked = new List<Action<IEnumerable<int>?>>();
        var pages = new RankPages<int>((_, answer) => asked.Add(answer));
        var told = 0;
        pages.LoadMore(() => told++);
        pages.LoadMore(() => told++);
        Assert.Single(asked)([1, 2]);

        pages.LoadMore(() => told++);
        pages.Reset([7]);
        asked[1]([3, 4]);
        Assert.Equal([7], pages.Rows);
        Assert.Equal(2, told);
    }
}
