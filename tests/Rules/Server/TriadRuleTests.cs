/*
 * Checks who may fight in the ring, against whom, and what a finished fight pays. Both tests start
 * at cleared level 70 and differ in FillWallet, without which the list of rivals and the purchase
 * are refused. A challenge that is turned down still comes back as a normal answer, so the tests
 * read its Reason or CanChallenge.
 */
using Logic;
using OrvServer;
using OrvTour;
using static Logic.NFTChallengeFailReason;

namespace OrvTests;

/// <summary>What the Triad Ring refuses.</summary>
public class TriadRuleTests
{
    [Fact]
    public void Nobody_fights_or_buys_without_a_wallet_hero_and_no_goal_pays_unreached()
    {
        using var game = new ServerGame(player => player.ClearedLevel = 70);
        Assert.Equal((int)ErrorCode.ActivityEnd, game.Refusal("logic-nft_arena_targets", new C2S_NFTArenaTargets()));
        Assert.Equal((int)ErrorCode.ActivityEnd, game.Refusal("logic-nft_arena_buy_changes", new C2S_NFTArenaBuyChances()));
        Assert.Equal(ReasonArenaInvalid, Challenge(game, "900200", 200).Reason);
        Assert.Equal((int)ErrorCode.ActivityTaskClaimFailed,
            game.Refusal("logic-nft_arena_task_complete", new C2S_NFTArenaTaskComplete { TaskID = 1 }));
    }

    [Fact]
    public void Only_a_rival_on_offer_is_fought_at_his_place_and_the_fight_pays_once()
    {
        using var game = new ServerGame(player =>
        {
            player.ClearedLevel = 70;
            player.FillWallet();
        });
        var rival = game.Ask("logic-nft_arena_targets", new C2S_NFTArenaTargets(), S2C_NFTArenaTargets.Parser).Targets[0];
        var first = game.Ask("logic-nft_arena_rank_list", new C2S_NFTArenaRankList { Count = 1 }, S2C_NFTArenaRankList.Parser);
        // The head of the ranking is not among the rivals on offer, and the next line has the
        // right rival at the wrong rank. Both get the same reason.
        Assert.Equal(ReasonTargetRankChange, Challenge(game, first.RankList[0].Base.UserID, 1).Reason);
        Assert.Equal(ReasonTargetRankChange, Challenge(game, rival.Base.UserID, rival.Rank - 1).Reason);

        var fight = Challenge(game, rival.Base.UserID, rival.Rank);
        Assert.Equal(4, fight.Chances.RemainingChancesToday);
        // The same BattleId is reported twice: the first report pays one reward, the second none,
        // and both give the rank taken from the rival.
        foreach (var rewards in (int[])[1, 0])
        {
            var end = game.Ask("logic-nft_arena_challenge_end", new C2S_NFTArenaChallengeEnd { BattleId = fight.BattleId },
                S2C_NFTArenaChallengeEnd.Parser);
            Assert.Equal((rival.Rank, rewards), (end.SelfRank, end.Rewards.Count));
        }
        // The player now holds the rival's old rank, so a fight for the place behind it is
        // refused.
        Assert.False(Challenge(game, rival.Base.UserID, rival.Rank + 1).CanChallenge);
    }

    static S2C_NFTArenaChallenge Challenge(ServerGame game, string rival, int place) => game.Ask("logic-nft_arena_challenge",
        new C2S_NFTArenaChallenge { TargetID = rival, TargetRank = place }, S2C_NFTArenaChallenge.Parser);
}
