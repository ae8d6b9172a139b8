/*
 * Counts what a player spends in a week, in game currency and in money, against fixed targets with
 * rewards. Payments from the bag arrive as deeds that Settle reads, purchases for money through
 * Granted, and both end in Count, which adds to the player's Spent. List and Claim judge a target
 * through StateOf, from Spent and the claimed ids. When the week closes, BeginAnew empties both.
 */
using System.Globalization;
using Logic;

namespace OrvServer;

partial class Player
{
    /// <summary>What was spent this week, by the kind of event.</summary>
    public Dictionary<CumulativePayType, decimal> Spent { get; set; } = [];

    public HashSet<int> ClaimedSpendingTargets { get; set; } = [];
}

/// <summary>Weekly targets for Crowns, Prisms and dollars spent. They run only on a developer's server.</summary>
class CumulativePayHandlers : Handlers
{
    /// <summary>
    /// The keys are item ids written as text, because Player.Pay puts the id into a deed's Detail
    /// that way. Spending of an item that has no key here is not counted.
    /// </summary>
    static readonly Dictionary<string, CumulativePayType> KindOfItem =
        new() { [$"{Coins}"] = CumulativePayType.CumulativeCoin, [$"{Prisms}"] = CumulativePayType.CumulativeDiamond };

    /// <summary>
    /// Claims are remembered by id alone, so ids have to differ between kinds as well.
    /// </summary>
    static readonly Target[] AllTargets =
    [
        new(11, CumulativePayType.CumulativeCoin, 5000, "[[1200002,2]]"),
        new(12, CumulativePayType.CumulativeCoin, 20000, "[[1200002,4],[4001,1]]"),
        new(13, CumulativePayType.CumulativeCoin, 60000, "[[1100002,80],[4001,3]]"),
        new(21, CumulativePayType.CumulativeDiamond, 200, "[[1100001,3000]]"),
        new(22, CumulativePayType.CumulativeDiamond, 600, "[[1100001,8000],[1200006,1]]"),
        new(23, CumulativePayType.CumulativeDiamond, 1500, "[[1200006,3],[4002,1]]"),
        new(31, CumulativePayType.CumulativePay, 0.99m, "[[1100002,20]]"),
        new(32, CumulativePayType.CumulativePay, 4.99m, "[[1100002,80],[1200006,1]]"),
        new(33, CumulativePayType.CumulativePay, 19.99m, "[[1100002,300],[4002,2]]"),
    ];

    /// <summary>
    /// Empty on other servers, so that List sends no groups and Claim finds no target.
    /// </summary>
    IEnumerable<Target> Targets => Game.Developer ? AllTargets : [];

    public override void Settle(Player player)
    {
        // From nothing spent, a deed of 300 Prisms reaches target 21 (200) but not 22 (600).
        foreach (var deed in player.Deeds)
            if (deed.Kind == "spend" && KindOfItem.TryGetValue(deed.Detail, out var kind)) Count(player, kind, deed.Times);
    }

    /// <summary>
    /// Dividing by a decimal keeps the cents exact: 499 becomes 4.99, which just meets target 32.
    /// </summary>
    public override void Granted(Player player, Good good, long paidAt) =>
        Count(player, CumulativePayType.CumulativePay, good.Cents / 100m);

    [Handles("logic-cumulative_pay_info")]
    S2C_CumulativePayInfo List(Player player, C2S_CumulativePayInfo request) => new()
    {
        CumuPayData =
        {
            Targets.GroupBy(target => target.Kind, (kind, targets) => new CumulativePayData
            {
                Type = kind, EndAt = Period.Week.EndAt(Now), CumulativeCount = Write(player.Spent.GetValueOrDefault(kind)),
                Tasks = { targets.Select(target => TaskOf(player, target)) },
            }),
        },
    };

    [Handles("logic-cumulative_pay_task_claim")]
    S2C_CumulativePayTaskClaim Claim(Player player, C2S_CumulativePayTaskClaim request)
    {
        var target = Targets.FirstOrDefault(target => target.Id == request.TaskID && target.Kind == request.CumuPayType);
        // A client that claims what is not reached still shows the week before.
        if (target == null || StateOf(player, target) == RewardState.Closed) throw new Refusal(ErrorCode.CumulativeActivity);
        // Add returns false for an id that is in the set already, so a second claim stops before
        // anything enters the bag.
        if (!player.ClaimedSpendingTargets.Add(target.Id)) throw new Refusal("That reward has been claimed");
        return new S2C_CumulativePayTaskClaim { Rewards = { player.Bag.Add(Rewards(target.Reward), Now) } };
    }

    /// <summary>
    /// Both go together: claimed ids left over would refuse the rewards of the new week.
    /// </summary>
    [Closes(Period.Week)]
    void BeginAnew(Player player) => (player.Spent, player.ClaimedSpendingTargets) = ([], []);

    /// <summary>
    /// The decimal sign is a point whatever the server's locale, as in 19.99.
    /// </summary>
    static string Write(decimal amount) => amount.ToString(CultureInfo.InvariantCulture);

    static RewardState StateOf(Player player, Target target) => RewardState.Of(
        player.Spent.GetValueOrDefault(target.Kind) >= target.Amount, player.ClaimedSpendingTargets.Contains(target.Id));

    static CumulativePayTask TaskOf(Player player, Target target) => new()
    {
        TaskID = target.Id, TargetCount = Write(target.Amount), State = (int)StateOf(player, target),
        Rewards = { Rewards(target.Reward).AsItems() },
    };

    void Count(Player player, CumulativePayType kind, decimal amount)
    {
        if (Game.Developer) player.Spent[kind] = player.Spent.GetValueOrDefault(kind) + amount;
    }

    sealed record Target(int Id, CumulativePayType Kind, decimal Amount, string Reward);
}
