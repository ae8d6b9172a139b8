/*
 * Walks the tabs of the market menu from last to first and buys in each what Wishes.Among picks
 * from the stock. Each good is found on the shelf by its Id, and its reward is closed before the
 * next is picked.
 */
using Logic;

namespace OrvTour;

/// <summary>Spends Tarnstone, first at the Hunters' Stall with its flags, then in the Tarn Market.</summary>
sealed class MarketErrand(CarefulRobot robot) : DailyErrand(robot, "exchange_shop")
{
    static ExchangeShopProxy Market => ExchangeShopProxy.Instance;

    static IEnumerable<ExchangeShopItem> InStock() => Enumerable.Range(0, Market.GetExchangeShopItemCountByID())
        .Select(index => Market.GetExchangeShopItemData(index)!).Where(good => Market.GetLeftBuyTimesBuyId(good.Id) > 0);

    protected override void Visit()
    {
        var menu = Robot.Enter<ExchangeShopMenuUI>(VenturesBuilding.exchange_shop);
        for (var tab = menu.menuLoopList.Count - 1; tab >= 0; tab--)
        {
            Robot.Do(Robot.Find<ExchangeShopMenuItem>(menu.menuLoopList, tab).itemBtn);
            var shelves = Robot.Until<TarnstoneShopUI>().loopGridView;
            // Among asks InStock again before it yields another good, so stock and money left by
            // the last purchase decide what follows, and the loop ends when nothing wanted can be
            // paid.
            foreach (var good in Wishes.Among(InStock, Tarnstone, good => (good.ItemID, good.MoneyNum)))
            {
                Robot.Do(Robot.Find<TarnstoneShopItem>(shelves, card => card.Good.Id == good.Id).buyBtn);
                Robot.Try("btnBuy");
                Robot.Agree();
                Robot.Until<CommonRewardUI>();
                Robot.BackTo<ExchangeShopMenuUI>();
            }
        }
    }
}
