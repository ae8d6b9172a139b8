using Logic;

namespace OrvServer;

partial class Player
{
    /// <summary>How often a good was bought in the period of its last purchase, and the time of that.</summary>
    public record Purchases(int Count, long LastAt);

    // All by the id of the good.
    public Dictionary<string, Purchases> Bought { get; set; } = [];
    public HashSet<string> UsedFirstBonuses { get; set; } = [];
    public Dictionary<string, long> SaleBonusSeasons { get; set; } = [];
}

/// <summary>The one way by which goods reach a player, whoever sells them and however they were paid.</summary>
class GoodsHandlers : Handlers
{
    const int SaleDays = 3; // the first of each season

    /// <summary>Of the sale of this season, which may be over.</summary>
    public (long StartAt, long EndAt) Sale => (Period.Season.StartAt(Now), EndOfSale(Now));

    /// <summary>How often the player has bought it in its present period.</summary>
    public int CountOf(Player player, Good good)
    {
        if (!player.Bought.TryGetValue(good.Id, out var bought)) return 0;
        return good.Per is { } period && bought.LastAt < period.StartAt(Now) ? 0 : bought.Count;
    }

    public bool IsSoldOut(Player player, Good good) => good.Limit >= 0 && CountOf(player, good) >= good.Limit;

    public bool IsOnSale(Player player, Good good) => IsOnSale(player, good, Now);

    /// <summary>For a good that is free or costs items.</summary>
    public (List<Item> Rewards, List<Item> Paid) Sell(Player player, Good good)
    {
        if (good.CostsMoney) throw new Refusal($"{good.Id} costs money");
        if (IsSoldOut(player, good)) throw new Refusal($"{good.Id} is sold out");
        var paid = player.Pay(Rewards(good.Price));
        return (Grant(player, good), paid);
    }

    /// <summary>For a good that has been paid. No limit stops it any more: that is checked before money is taken.</summary>
    /// <param name="order">Of a good from a store, which may come long after it was paid.</param>
    public List<Item> Grant(Player player, Good good, Order? order = null)
    {
        var paidAt = order?.PaidAt ?? Now;
        // A sale that ended while the payment page stood open still counts.
        var bonus = UseBonus(player, good, paidAt, order?.OpenedAt ?? paidAt);
        var rewards = player.Bag.Add([.. Rewards(good.Reward), .. Rewards(bonus)], Now);
        // What was paid in a period that is over takes nothing from this one.
        if (paidAt >= (good.Per?.StartAt(Now) ?? 0)) player.Bought[good.Id] = new(CountOf(player, good) + 1, Now);
        foreach (var feature in Game.Features) feature.Granted(player, good, paidAt);
        return rewards;
    }

    static long EndOfSale(long time) => GameDay.EndOfDays(Period.Season.StartAt(time), SaleDays);

    static bool IsOnSale(Player player, Good good, long time) => good.SaleBonus != "" && time < EndOfSale(time)
        && player.SaleBonusSeasons.GetValueOrDefault(good.Id) < Period.Season.NumberAt(time);

    static string UseBonus(Player player, Good good, params ReadOnlySpan<long> times)
    {
        foreach (var time in times)
            if (IsOnSale(player, good, time))
            {
                player.SaleBonusSeasons[good.Id] = Period.Season.NumberAt(time);
                return good.SaleBonus;
            }
        return good.FirstBonus != "" && player.UsedFirstBonuses.Add(good.Id) ? good.FirstBonus : "";
    }
}
