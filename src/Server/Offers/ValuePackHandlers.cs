using Logic;
using OrvTable;

namespace OrvServer;

partial class Player
{
    /// <summary>By the group; they count until its period ends.</summary>
    public Dictionary<int, Purchases> ValuePacks { get; set; } = [];

    /// <summary>When the player first saw them; the groups that come only once run from then.</summary>
    public long ValuePacksOpenedAt { get; set; }
}

/// <summary>Each group of value packs sells a chain of deals in order, and begins anew with its period. One is free.</summary>
class ValuePackHandlers : Handlers
{
    const string Function = "round_recharge_bag";

    VaultHandlers Vault => Game.Feature<VaultHandlers>();

    static IEnumerable<Tab_RoundRechargeGroup> Groups => TableManager.GetRoundRechargeGroup().Values;

    public override bool Withholds(Player player, Good good) => GroupOf(good) is { } group
        && (!player.HasOpened(Function) || group.DealTpye == Deals.FreeGroup || !IsOnOffer(player, group, good)
            || (group.DealTpye == Deals.GroupOfVault && !Vault.IsOpen(player)));

    // A deal that was paid in one period and granted in the next neither takes nor skips a step of the new chain.
    public override void Granted(Player player, Good good, long paidAt)
    {
        if (GroupOf(good) is { } group && paidAt >= StartOf(group) && IsOnOffer(player, group, good))
            player.ValuePacks[group.Id] = new(CountOf(player, group) + 1, Now);
    }

    [Handles("logic-round_recharge_info", Function = Function)]
    S2C_RoundRechargeInfo List(Player player, C2S_RoundRechargeInfo request)
    {
        if (player.ValuePacksOpenedAt == 0) player.ValuePacksOpenedAt = Now;
        return new S2C_RoundRechargeInfo
        {
            GroupList = { Groups.Select(group => OfferOf(player, group)).Where(offer => offer.EndAt > Now) },
        };
    }

    [Handles("logic-claim_free_round_recharge", Function = Function)]
    S2C_ClaimFreeRoundRecharge ClaimFree(Player player, C2S_ClaimFreeRoundRecharge request)
    {
        var offer = OfferOf(player, Groups.First(group => group.DealTpye == Deals.FreeGroup));
        if (offer.LeftBuyTimes == 0) throw new Refusal("The free reward has been taken");
        var good = Good.Of(TableManager.GetDealByID(offer.DealId)!);
        return new S2C_ClaimFreeRoundRecharge { Rewards = { Game.Feature<GoodsHandlers>().Grant(player, good) } };
    }

    static List<string> ChainOf(Tab_RoundRechargeGroup group) =>
        ItemHelper.ParseItemStrToStringList(group.IncludeRoundRecharge)[0];

    static Tab_RoundRechargeGroup? GroupOf(Good good) => Groups.FirstOrDefault(group => ChainOf(group).Contains(good.Id));

    // None for a group that comes only once.
    static Period? PeriodOf(Tab_RoundRechargeGroup group) => group.Reset switch
    {
        1 => Period.Day,
        2 => Period.Week,
        3 => Period.Month,
        5 => Period.TwoWeeks,
        _ => null,
    };

    long StartOf(Tab_RoundRechargeGroup group) => PeriodOf(group)?.StartAt(Now) ?? 0;

    bool IsOnOffer(Player player, Tab_RoundRechargeGroup group, Good good) =>
        OfferOf(player, group) is { LeftBuyTimes: > 0 } offer && offer.DealId == good.Id && offer.EndAt > Now;

    int CountOf(Player player, Tab_RoundRechargeGroup group) =>
        player.ValuePacks.TryGetValue(group.Id, out var bought) && bought.LastAt >= StartOf(group) ? bought.Count : 0;

    RoundRechargeGroup OfferOf(Player player, Tab_RoundRechargeGroup group)
    {
        var (chain, bought) = (ChainOf(group), CountOf(player, group));
        var last = chain.Count - 1;
        return new RoundRechargeGroup
        {
            GroupId = group.Id, DealType = group.DealTpye, DealId = chain[Math.Min(bought, last)],
            LeftBuyTimes = bought < last ? 1 : Math.Max(0, last + group.PurchaseLimit - bought),
            EndAt = EndOf(player, group),
        };
    }

    long EndOf(Player player, Tab_RoundRechargeGroup group) => group.DealTpye == Deals.GroupOfVault ? Vault.EndAt
        : PeriodOf(group)?.EndAt(Now) ?? GameDay.EndOfDays(player.ValuePacksOpenedAt, group.Duration);
}
