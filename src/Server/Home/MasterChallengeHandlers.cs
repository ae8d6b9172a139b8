/*
 * Shows and pays the milestones that ClearedLevel has reached. Claim records each paid id in
 * ClaimedMilestones, the same set that Look sends to the client.
 */
using Logic;

namespace OrvServer;

partial class Player
{
    public HashSet<int> ClaimedMilestones { get; set; } = [];
}

/// <summary>The milestones of the road, each claimed once.</summary>
class MasterChallengeHandlers : Handlers
{
    [Handles("logic-master_challenge_info")]
    S2C_MasterChallengeInfo Look(Player player, C2S_MasterChallengeInfo request) =>
        new() { ClaimedIdList = { player.ClaimedMilestones } };

    [Handles("logic-master_challenge_claim_reward")]
    S2C_MasterChallengeClaimReward Claim(Player player, C2S_MasterChallengeClaimReward request)
    {
        var milestone = TableManager.GetMasterChallengeByID(request.ChallengeId);
        if (milestone == null || player.ClearedLevel < milestone.Level) throw new Refusal(ErrorCode.MasterChallengeLevel);
        // Add returns false for an id already in the set, so this one call both tests and marks
        // the claim before the reward is given.
        if (!player.ClaimedMilestones.Add(milestone.Id)) throw new Refusal(ErrorCode.MasterChallengeClaimed);
        return new S2C_MasterChallengeClaimReward { Rewards = { player.Bag.Add(Rewards(milestone.Reward), Now) } };
    }
}
