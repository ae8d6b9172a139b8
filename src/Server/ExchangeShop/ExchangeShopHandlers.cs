/*
 * Lists the markets with their goods and sells from them. A good's stock is not stored but worked
 * out by StockOf, as its limit less what GoodsHandlers has counted for the player. Buy checks the
 * request against that stock, has GoodsHandlers sell the units one by one, and piles up the
 * results for the reply.
 */
using System.Globalization;
using Logic;

namespace OrvServer;

/// <summary>The markets sell for items, from a stock that is filled every day.</summary>
class ExchangeShopHandlers : Handlers
{
    const string Function = "exchange_shop";

    GoodsHandlers Goods => Game.Feature<GoodsHandlers>();

    [Handles("logic-exchange_shop_info", Function = Function)]
    S2C_ExchangeShopInfo List(Player player, C2S_ExchangeShopInfo request)
    {
        var reply = new S2C_ExchangeShopInfo();
        foreach (var shop in TableManager.GetExchangeShopBase().Values)
        {
            reply.ExchangeShopBaseList.Add(new ExchangeShopBase
            {
                ShopID = shop.ShopId, ShopName = shop.NameKey, ShopWelcome = { shop.ShopWelcome }, Sort = shop.Sort,
                RefreshType = shop.RefreshType, RefreshParam = shop.RefreshParam,
                ShowMoneyId = { shop.ShowMoneyId.Select(id => int.Parse(id, CultureInfo.InvariantCulture)) },
            });
            reply.ExchangeShopRefreshTime[shop.ShopId] = Period.Day.EndAt(Now);
        }
        foreach (var row in TableManager.GetExchangeShop().Values)
        {
            reply.ExchangeShopItemList.Add(new ExchangeShopItem
            {
                Id = row.Id, ShopID = row.ShopId, ItemID = row.ItemId, ItemNum = row.ItemNum, Times = row.Times,
                MoneyID = row.MoneyID, MoneyNum = row.MoneyNum, Sort = row.Sort,
            });
            reply.ItemLeftBuyTimes[row.Id] = StockOf(player, Good.Of(row));
        }
        return reply;
    }

    [Handles("logic-exchange_shop_buy", Function = Function)]
    S2C_ExchangeShopBuy Buy(Player player, C2S_ExchangeShopBuy request)
    {
        var good = Good.Of(TableManager.GetExchangeShopByID(request.ExchangeGoodsID)
            ?? throw new Refusal("There is no such good"));
        if (request.Count < 1) throw new Refusal("Nothing was asked for");
        // A request beyond the stock is refused whole, not filled in part.
        if (request.Count > StockOf(player, good)) throw new Refusal(ErrorCode.PurchaseRefused, "There are not so many left");
        // The list is needed because the reply reads the sales twice; a lazy sequence would sell
        // everything a second time.
        var sales = Enumerable.Range(0, request.Count).Select(_ => Goods.Sell(player, good)).ToList();
        return new S2C_ExchangeShopBuy
        {
            RewardItems = { Piled(sales.SelectMany(sale => sale.Rewards)) },
            ConsumeItems = { Piled(sales.SelectMany(sale => sale.Paid)) },
        };
    }

    /// <summary>
    /// Three sales of 2 of the same item become one entry of 6. The sum goes into a copy, so the
    /// items of the sales stay as they are.
    /// </summary>
    static IEnumerable<Item> Piled(IEnumerable<Item> items) =>
        items.GroupBy(item => item.ID, (_, same) => new Item(same.First()) { Count = same.Sum(item => item.Count) });

    /// <summary>
    /// A count above the limit shows as 0: 7 bought of 5 leave none, not -2.
    /// </summary>
    int StockOf(Player player, Good good) => Math.Max(0, good.Limit - Goods.CountOf(player, good));
}
