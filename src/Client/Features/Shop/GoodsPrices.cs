namespace OrvGame;

/// <summary>The price of a good on a button, and what a tap on that button does.</summary>
public static class GoodsPrices
{
    public static void ShowPriceOf(this PriceLabel label, ShopDB good)
    {
        switch (good.GetBuyType())
        {
            case Deals.Free:
                label.Show(I18N.T("ui_common_free_01"));
                break;
            case Deals.ForMoney:
                label.Show(ShopDataManager.Instance.GetStorePrice(good));
                break;
            case Deals.ForItems:
                var (item, count) = PriceOf(good).First();
                label.Show(item, count, isRed: !CanPay(good));
                break;
            default:
                label.Show(I18N.T("shop_watch"), "video");
                break;
        }
    }

    /// <summary>Buys it, after its video if it has one, or says what the player lacks.</summary>
    public static void Buy(ShopDB good)
    {
        TrackingManager.Instance.TrackingClick("shop_buy_" + good.GetID());
        // The server would say so only after the video, and after the payment not at all.
        if (!UnlockSystemHelper.IsShopUnlock()) ShopDataProxy.TellUnlockLevel();
        else if (good.GetBuyType() == Deals.ForVideo) WatchFor(good);
        else if (good.GetBuyType() == Deals.ForItems && !CanPay(good)) MissingMoney.Tell(PriceOf(good).Keys.First());
        else ShopDataManager.Instance.Purchase(good);
    }

    static void WatchFor(ShopDB good)
    {
        TrackingManager.TrackOtherRVClick();
        if (!GameAdManager.Instance.RvAdsReady.Value) return;
        GameAdManager.Instance.ShowRewardedVideoAds(GameAdManager.RvAdsPlacementType.Shop, () =>
        {
            ShopDataManager.Instance.Purchase(good, SendMessageWhenSocketDisconnected.ShowRetryPopupDialog, autoRetry: false);
            TrackingManager.TrackOtherRVCollect();
        });
    }

    static bool CanPay(ShopDB good) => PriceOf(good).All(part => Purchases.CanPay(part.Key, part.Value));

    static Dictionary<int, int> PriceOf(ShopDB good) => ItemHelper.ParseItemStrToDict(good.GetPrice());
}
