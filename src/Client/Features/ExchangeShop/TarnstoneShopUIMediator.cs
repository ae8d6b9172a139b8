using OrvSDK;

namespace OrvGame;

/// <summary>Fills the page with the chosen market, and buys single goods.</summary>
public sealed class TarnstoneShopUIMediator : UIBaseMediator<TarnstoneShopUI>
{
    static ExchangeShopProxy Market => ExchangeShopProxy.Instance;

    public override void OnRegister() => On(ApplicationFacade.TARNSTONE_REFRESH_ALLSHOWN, Flush);

    protected override void OnOpened() => Flush();

    void Flush()
    {
        View.welcomeTxt.Value = I18N.T(Market.GetShopWelcome());
        View.resetTimeTxt.Run(Market.GetRefreshTimeByID(), StringHelper.FormatDynamicDHM);
        View.loopGridView.Fill(Market.GetExchangeShopItemCountByID(), (TarnstoneShopItem card, int index) =>
        {
            if (Market.GetExchangeShopItemData(index) is { } good)
                card.UpdateInfo(good, Market.GetLeftBuyTimesBuyId(good.Id), OnShopItemBuyClick);
        });
        View.LayShelves(Market.GetExchangeShopItemCountByID());
    }

    void OnShopItemBuyClick(int goodsId) => Market.C2S_ExchangeShopBuy(reply =>
    {
        Market.ShowBought(reply);
        View.loopGridView.RefreshShown();
    }, goodsId, count: 1);
}
