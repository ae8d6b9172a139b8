/*
 * Lists the shop's goods and delivers them, free, for items or for money. A good for items is
 * checked by Sells and sold at once by GoodsHandlers. A good for money must already have a paid
 * order among the player's Orders; Purchase and PurchaseOnWeb find it in their own way, and both
 * hand it to Deliver. There the order's step decides whether goods are granted or the request is
 * answered as a duplicate.
 */
using System.Globalization;
using Logic;

namespace OrvServer;

partial class Player
{
    public long FirstChargeAt { get; set; }
    public long PaidCents { get; set; }
}

/// <summary>The shop: what it lists, whom it sells to, and how a paid order becomes goods exactly once.</summary>
class StoreHandlers : Handlers
{
    const int NewcomerDays = 7;

    GoodsHandlers Goods => Game.Feature<GoodsHandlers>();

    /// <summary>
    /// Deals come before charges, so GoodOf would return the deal if both tables had the same id.
    /// </summary>
    public static IEnumerable<Good> AllGoods() =>
        TableManager.GetDeal().Values.Select(Good.Of).Concat(TableManager.GetCharge().Values.Select(Good.Of));

    public static Good GoodOf(string id) =>
        AllGoods().FirstOrDefault(good => good.Id == id) ?? throw new Refusal("There is no such good");

    public static bool IsOpenTo(Player player) => player.HasOpened("btn");

    /// <summary>Asked before anything is taken from the player.</summary>
    public bool Sells(Player player, Good good)
    {
        // A good that is no deal has no row here and is never outgrown.
        var isOutgrown = TableManager.GetDealByID(good.Id)?.DealTpye == Deals.ForNewcomers && Now >= NewcomerEnd(player);
        return !isOutgrown && !Goods.IsSoldOut(player, good) && !Game.Features.Any(feature => feature.Withholds(player, good));
    }

    public override void Describe(Player player, UserData data)
    {
        data.FirstRecharge = player.FirstChargeAt > 0 ? 1 : 0;
        // Cents become a decimal text with a point in every culture: 1234 gives 12.34.
        data.IapAmtAll = (player.PaidCents / 100m).ToString(CultureInfo.InvariantCulture);
    }

    [Handles("logic-store_list")]
    S2C_StoreList List(Player player, C2S_StoreList request) => new()
    {
        Newbie = Now < NewcomerEnd(player) ? Packs(player, Deals.ForNewcomers, NewcomerEnd(player)) : null,
        Daily = Packs(player, Deals.Daily, Period.Day.EndAt(Now)),
        Weekly = Packs(player, Deals.Weekly, Period.Week.EndAt(Now)),
        Monthly = Packs(player, Deals.Monthly, Period.Month.EndAt(Now)),
        Purchased = { player.UsedFirstBonuses },
    };

    // A sale names only the goods whose bonus the player can still get. The next one is told too, so that it starts on time.
    [Handles("logic-shop_spring_sale_info")]
    S2C_ShopSpringSaleInfo Sales(Player player, C2S_ShopSpringSaleInfo request)
    {
        var goods = AllGoods().Where(good => good.SaleBonus != "").ToList();
        var (start, end) = Goods.Sale;
        // The next season begins where this one ends. Its sale is given the length of the present
        // one and names all goods with a sale bonus, because a bonus used in this season is
        // available again in the next.
        var next = Period.Season.EndAt(Now);
        ShopSpringSaleData[] sales =
        [
            new() { StartAt = start, EndAt = end, ChargeID = { goods.Where(IsOn).Select(good => good.Id) } },
            new() { StartAt = next, EndAt = next + end - start, ChargeID = { goods.Select(good => good.Id) } },
        ];
        // Once every sale bonus of this season is used, or its sale is over, the first entry has
        // no goods and is left out.
        return new() { SpringSaleData = { sales.Where(sale => sale.ChargeID.Count > 0) } };

        bool IsOn(Good good) => Goods.IsOnSale(player, good);
    }

    [Handles("logic-store_purchase")]
    S2C_StorePurchase Purchase(Player player, C2S_StorePurchase request)
    {
        var good = GoodOf(request.Id);
        if (good.CostsMoney)
        {
            // Both the number and the receipt must match. An order that was granted before is
            // found too, so that a repeated request is answered as a duplicate and not refused.
            var order = PaidOrders(player, StoreKind.App, good)
                .FirstOrDefault(order => $"{order.Id}" == request.OrderID && order.Receipt() == request.Receipt);
            return Deliver(player, good, order ?? throw new Refusal(ErrorCode.StoreNoOrder));
        }
        // Asked only for goods that cost no money: what is already paid is delivered even if the
        // shop is closed or the good sold out.
        if (!IsOpenTo(player)) throw new Refusal(ErrorCode.ShopLocked);
        if (!Sells(player, good)) throw new Refusal(ErrorCode.PurchaseRefused);
        var (rewards, paid) = Goods.Sell(player, good);
        return new() { Id = good.Id, RewardItems = { rewards }, ConsumeItems = { paid } };
    }

    // A unit that the client has found in the inventory comes without its order; one that is still owed goes first.
    [Handles("logic-webstore_purchase")]
    S2C_WebStorePurchase PurchaseOnWeb(Player player, C2S_WebStorePurchase request)
    {
        var good = GoodOf(request.Id);
        // Without an order id only unfinished orders count, and MinBy takes Paid before Granted.
        // With orders 4 (Granted) and 5 (Paid) for the same product, 5 is delivered. With an id, a
        // closed order is found as well and reported as a duplicate.
        var order = PaidOrders(player, StoreKind.Web, good)
            .Where(order => order.Product == request.Sku)
            .Where(order => request.OrderId == "" ? order.IsUnfinished() : $"{order.Id}" == request.OrderId)
            .MinBy(order => order.Step);
        var delivered = Deliver(player, good, order ?? throw new Refusal(ErrorCode.WebStoreNoOrder));
        return new()
        {
            Id = good.Id, DuplicateOrder = delivered.DuplicateOrder,
            RewardItems = { delivered.RewardItems }, Privileges = { delivered.Privileges },
        };
    }

    S2C_StorePurchase Deliver(Player player, Good good, Order order)
    {
        // Only the step Paid leads on to the goods, and the next line leaves that step, so a
        // second request for the same order grants nothing.
        if (order.Step != OrderStep.Paid) return new() { Id = good.Id, DuplicateOrder = true };
        order.Step = OrderStep.Granted;
        player.PaidCents += order.Cents;
        if (player.FirstChargeAt == 0 && good.Payment?.TriggerFirstPurchase == 1) player.FirstChargeAt = Now;
        // Must be asked before Grant, which may use up this season's bonus and so make the answer
        // false.
        if (Goods.IsOnSale(player, good)) Push("logic-shop_spring_sale_notify", new S2C_ShopSpringSaleNotify());
        var reply = new S2C_StorePurchase { Id = good.Id, RewardItems = { Goods.Grant(player, good, order) } };
        // Read after Grant, which has let PrivilegeHandlers add the pass, so the reply shows the
        // new end times.
        if (TableManager.GetChargeByID(good.Id)?.Vip > 0) reply.Privileges.Add(player.PrivilegesAt(Now));
        return reply;
    }

    StoreGiftPacks Packs(Player player, int kind, long endAt) => new()
    {
        EndAt = endAt,
        GiftPacks =
        {
            from row in TableManager.GetDeal().Values
            where row.DealTpye == kind
            select new StoreGiftPack { ID = row.Id, Purchases = Goods.CountOf(player, Good.Of(row)) },
        },
    };

    static IEnumerable<Order> PaidOrders(Player player, StoreKind store, Good good) =>
        player.Orders.Where(order => order.Store == store && order.Good == good.Id && order.Step != OrderStep.Open);

    static long NewcomerEnd(Player player) => GameDay.EndOfDays(player.CreateTime, NewcomerDays);
}
