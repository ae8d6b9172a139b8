/*
 * Buys out an article of the exchange shop and turns to another stall, then enters the shop from
 * the hunt to see that the way back leads there again.
 */
namespace OrvTour;

sealed class MarketTour : Tour
{
    public void Browse()
    {
        AtHome(clearedLevels: 40, (Tarnstone, 180));
        this.OpenBuilding(VenturesBuilding.exchange_shop);
        See<ExchangeShopMenuUI>();
        Press("buyBtn", skip: 1);
        Press("btnMax");
        See<ExchangeItemDetail>();
        Press("btnBuy");
        See<ConfirmationUI>();
        Press("rightBtn");
        See<CommonRewardUI>(after: 2);
        Tap(640, 300);
        See<TarnstoneShopUI>("SoldOut", after: 2);
        // Picks a tab whose unselected mark is showing, which is one that isn't open now.
        Press<ExchangeShopMenuItem>(tab => tab.unSelectedObj.Active);
        See<TarnstoneShopUI>("Stall");
    }

    public void FromTheHunt()
    {
        AtHome(clearedLevels: 40);
        this.OpenChallenge(ChallengeEntry.DAILYBOSS);
        Press("btnStoneShop");
        See<ExchangeShopMenuUI>();
        Press("backBtn");
        Until<DailyBossMainUI>();
    }
}
