/*
 * Connects the market page to the proxy, which holds the goods, stock and chosen market. Refresh
 * redraws from that data and also runs on TARNSTONE_REFRESH_ALLSHOWN, so a restock or a purchase
 * from the picker shows up here.
 */
namespace OrvGame;

/// <summary>Fills the page with the chosen market, and buys single goods.</summary>
public sealed class TarnstoneShopUIMediator : UIBaseMediator<TarnstoneShopUI>
{
    static ExchangeShopProxy Market => ExchangeShopProxy.Instance;

    public override void OnRegister() => On(ApplicationFacade.TARNSTONE_REFRESH_ALLSHOWN, Refresh);

    protected override void OnOpened() => View.welcomeTxt.Value = I18N.T(Market.GetShopWelcome());

    protected override void Refresh()
    {
        View.resetTimeTxt.Run(Market.GetRefreshTimeByID(), StringHelper.FormatDynamicDHM);
        View.loopGridView.Fill(Market.GetExchangeShopItemCountByID(), (TarnstoneShopItem card, int index) =>
        {
            // An index past the goods gives null, and the card is left as it was.
            if (Market.GetExchangeShopItemData(index) is { } good)
                card.UpdateInfo(good, Market.GetLeftBuyTimesBuyId(good.Id), OnShopItemBuyClick);
        }, reset: IsOpening);
        View.LayShelves(Market.GetExchangeShopItemCountByID());
    }

    protected override void Ask() => Market.C2S_ExchangeShopInfo(null, Sending.Background);

    /// <summary>
    /// The proxy has already lowered the stock when this reply handler runs, so redrawing the shown
    /// cards is enough.
    /// </summary>
    void OnShopItemBuyClick(int goodsId) => Market.C2S_ExchangeShopBuy(reply =>
    {
        Market.ShowBought(reply);
        View.loopGridView.RefreshShown();
    }, goodsId, count: 1);
}
