using Logic;

namespace OrvServer;

partial class Player
{
    public DailyBag DailyBag { get; set; } = new();
}

partial class Today
{
    /// <summary>The kinds of the daily bag's gifts that were taken or bought.</summary>
    public HashSet<int> BagGifts { get; set; } = [];
}

/// <summary>The week of the daily bag, and the chosen soldiers, who outlast it. Both go by the kind of reward.</summary>
class DailyBag
{
    public int Bought { get; set; }
    public HashSet<int> Claimed { get; set; } = [];
    public Dictionary<int, int> Soldiers { get; set; } = [];
}

/// <summary>Every day has a free gift and one for money; three and five bought ones in a week each bring a soldier.</summary>
class DailyBagHandlers : Handlers
{
    const string Function = "daily_recharge_bag";

    // The gifts that have to be bought, by the kind of reward.
    static readonly Dictionary<int, int> GiftsNeeded = new() { [Deals.ForThree] = 3, [Deals.ForFive] = 5 };

    static string GiftId => TableManager.GetDailyRechargeBagByID(Deals.BoughtGift)!.DealId;

    public override bool Withholds(Player player, Good good) =>
        IsGift(good) && (!player.HasOpened(Function) || player.Today.BagGifts.Contains(Deals.BoughtGift));

    public override void Granted(Player player, Good good, long paidAt)
    {
        if (!IsGift(good)) return;
        if (paidAt >= Period.Day.StartAt(Now)) player.Today.BagGifts.Add(Deals.BoughtGift);
        if (paidAt >= Period.Week.StartAt(Now)) player.DailyBag.Bought++;
    }

    [Handles("logic-recharge_info", Function = Function)]
    S2C_RechargeInfo List(Player player, C2S_RechargeInfo request) => new()
    {
        PeriodStartTime = Period.Week.StartAt(Now), PeriodEndTime = Period.Week.EndAt(Now),
        DailyResetTime = Period.Day.EndAt(Now), RechargeTimes = player.DailyBag.Bought,
        Rewards =
        {
            TableManager.GetDailyRechargeBag().Keys.Select(kind => new RechargeRewardInfo
            {
                Kind = kind, Status = (int)StateOf(player, kind),
                LastSoliderId = player.DailyBag.Soldiers.GetValueOrDefault(kind),
                UsedTimes = Math.Min(player.DailyBag.Bought, GiftsNeeded.GetValueOrDefault(kind)),
                TotalTimes = GiftsNeeded.GetValueOrDefault(kind),
            }),
        },
    };

    [Handles("logic-recharge_reward", Function = Function)]
    S2C_RechargeReward Claim(Player player, C2S_RechargeReward request)
    {
        var kind = request.Kind;
        if ((kind != Deals.FreeGift && !GiftsNeeded.ContainsKey(kind)) || StateOf(player, kind) != RewardState.Reached)
            throw new Refusal("That reward cannot be claimed");
        (kind == Deals.FreeGift ? player.Today.BagGifts : player.DailyBag.Claimed).Add(kind);
        var rewards = kind == Deals.FreeGift ? ListOf(kind) : [SoldierOf(player, kind)];
        return new S2C_RechargeReward { Items = { player.Bag.Add(rewards, Now) } };
    }

    [Handles("logic-recharge_solider_set", Function = Function)]
    S2C_RechargeSoliderSet Choose(Player player, C2S_RechargeSoliderSet request)
    {
        if (!GiftsNeeded.ContainsKey(request.Kind) || !ListOf(request.Kind).Any(card => card.Template == request.SoliderId))
            throw new Refusal("That soldier is not on offer");
        player.DailyBag.Soldiers[request.Kind] = request.SoliderId;
        return new S2C_RechargeSoliderSet();
    }

    [Closes(Period.Week)]
    void MailWhatIsLeft(Player player)
    {
        // One that was paid this week, and has yet to come, counts now.
        player.DailyBag.Bought += player.CountOwed(GiftId, Period.Week.StartAt(Now));
        var earned = GiftsNeeded.Keys.Where(kind => StateOf(player, kind) == RewardState.Reached)
            .Select(kind => SoldierOf(player, kind));
        player.AddReward(TableManager.GetConfig().DailyRechargeMail, Now, earned);
        player.DailyBag = new() { Soldiers = player.DailyBag.Soldiers };
    }

    static bool IsGift(Good good) => good.Id == GiftId;

    static RewardState StateOf(Player player, int kind) => GiftsNeeded.TryGetValue(kind, out var needed)
        ? RewardState.Of(player.DailyBag.Bought >= needed, player.DailyBag.Claimed.Contains(kind))
        : RewardState.Of(isReached: true, player.Today.BagGifts.Contains(kind));

    static List<(int Template, long Count)> ListOf(int kind) => [.. Rewards(TableManager.GetDailyRechargeBagByID(kind)!.Reward)];

    // Who has not chosen gets the first.
    static (int Template, long Count) SoldierOf(Player player, int kind)
    {
        var (pool, chosen) = (ListOf(kind), player.DailyBag.Soldiers.GetValueOrDefault(kind));
        return pool.FirstOrDefault(soldier => soldier.Template == chosen, pool[0]);
    }
}
