/*
 * Opens rewards one after another by the time since the player's first charge. StateOf works out a
 * day's state afresh on each call; List reports it and Claim accepts only Claimable, then records
 * the day so that it can't be claimed twice.
 */
using Logic;
using static OrvGame.FirstChargeState;

namespace OrvServer;

partial class Player
{
    public HashSet<int> ClaimedFirstChargeDays { get; set; } = [];
}

/// <summary>From the day of the first purchase for money, a reward opens every day. None of them lapses.</summary>
class FirstChargeHandlers : Handlers
{
    [Handles("logic-first_charge_rewards_info")]
    S2C_FirstChargeRewardsInfo List(Player player, C2S_FirstChargeRewardsInfo request) => new()
    {
        RewardDatas =
        {
            TableManager.GetFirstPurchase().Keys
                .Select(day => new FirstChargeRewardData { RewardId = day, State = StateOf(player, day) }),
        },
    };

    [Handles("logic-first_charge_rewards_claim")]
    S2C_FirstChargeRewardsClaim Claim(Player player, C2S_FirstChargeRewardsClaim request)
    {
        if (TableManager.GetFirstPurchaseByID(request.RewardId) is not { } row || StateOf(player, row.Id) != Claimable)
            throw new Refusal("That reward cannot be claimed");
        player.ClaimedFirstChargeDays.Add(row.Id);
        return new S2C_FirstChargeRewardsClaim { Rewards = { player.Bag.Add(Rewards(row.Reward), Now) } };
    }

    int StateOf(Player player, int day)
    {
        // 0 is never; taken as a time it would be 1970, and the days would seem long past.
        if (player.FirstChargeAt == 0) return NotCharged;
        if (player.ClaimedFirstChargeDays.Contains(day)) return Claimed;
        // Day 1 asks for the end of 0 days after the charge, day 3 for the end of 2.
        return Now >= GameDay.EndOfDays(player.FirstChargeAt, day - 1) ? Claimable : Waiting;
    }
}
