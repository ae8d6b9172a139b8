/*
 * Keeps the server's last answer about the markets and sends the requests for listing and buying.
 * C2S_ExchangeShopInfo replaces mInfo, the sorted market list and the goods grouped by market
 * together; purchases then lower the stock in mInfo until the next answer. The menu stores the
 * chosen market with SetCurrentChooseShopId, and the getters for goods, coins, greeting and
 * refresh time answer for that one. The static methods towards the end are entry points for
 * building, link, login, unlock, new day and red dot.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>The markets, which sell for items: their goods, today's stock, and the one that the player is in.</summary>
[RegisteredProxy(26)]
public sealed class ExchangeShopProxy : Proxy<ExchangeShopProxy>
{
    const string UnlockKey = "exchange_shop";

    S2C_ExchangeShopInfo mInfo = new();
    Dictionary<int, List<ExchangeShopItem>> mExchangeShopItemDic = [];
    /// <summary>
    /// An id that matches no market yields a null Chosen, empty Goods and a refresh time of 0.
    /// </summary>
    int mCurrentChooseId;

    /// <summary>In the order of the menu; null until the server has answered.</summary>
    public List<ExchangeShopBase>? ExchangeShopBaseList { get; private set; }

    public bool IsNeedSendRequest => ExchangeShopBaseList == null;

    ExchangeShopBase? Chosen => ExchangeShopBaseList?.Find(shop => shop.ShopID == mCurrentChooseId);

    List<ExchangeShopItem> Goods => mExchangeShopItemDic.GetValueOrDefault(mCurrentChooseId) ?? [];

    public int GetCurrentChooseShopId() => mCurrentChooseId;

    public void SetCurrentChooseShopId(int shopId) => mCurrentChooseId = shopId;

    public List<int>? GetCurrentCoinList() => Chosen?.ShowMoneyId.ToList();

    public int GetExchangeShopItemCountByID() => Goods.Count;

    public ExchangeShopItem? GetExchangeShopItemData(int index) => Goods.ElementAtOrDefault(index);

    /// <summary>
    /// An id the server did not list counts as 0 left, which the cards show as sold out.
    /// </summary>
    public int GetLeftBuyTimesBuyId(int goodsId) => mInfo.ItemLeftBuyTimes.GetValueOrDefault(goodsId);

    public void SubtractLeftBuyTimesById(int goodsId, int useCount)
    {
        // With 5 left, buying 2 leaves 3; the floor is 0. An id without an entry gets none.
        if (mInfo.ItemLeftBuyTimes.TryGetValue(goodsId, out var left))
            mInfo.ItemLeftBuyTimes[goodsId] = Math.Max(0, left - useCount);
    }

    /// <summary>The key of one of the keeper's greetings, by chance.</summary>
    public string GetShopWelcome() =>
        Chosen?.ShopWelcome is { Count: > 0 } lines ? lines[GameHost.Current.Random.Next(lines.Count)] : "";

    public long GetRefreshTimeByID() => mInfo.ExchangeShopRefreshTime.GetValueOrDefault(mCurrentChooseId);

    public static bool CheckNeedShowRedDotTips(int shopID) =>
        UnlockSystemHelper.IsExchangeShopUnlock() && UserDataManager.Instance.IsFirstOpenExchangeShop(shopID);

    public bool CheckAllHasShowRedDotTips() => ExchangeShopBaseList?.Exists(shop => CheckNeedShowRedDotTips(shop.ShopID)) == true;

    public void CheckNewDayRefresh()
    {
        // One market whose time has come is enough to reload them all. Before the first answer
        // there are no times, so nothing is sent from here.
        if (mInfo.ExchangeShopRefreshTime.Values.Any(time => time <= PlayerProxy.Instance.GetTimeStamp())) Restock();
    }

    public void C2S_ExchangeShopInfo(Action? callback, Sending how) =>
        Request.Send<S2C_ExchangeShopInfo>(new C2S_ExchangeShopInfo(), "exchange_shop_info", reply =>
        {
            mInfo = reply;
            ExchangeShopBaseList = [.. reply.ExchangeShopBaseList.OrderBy(shop => shop.Sort)];
            // Goods whose item is missing from the table are dropped, so cards can look up the row
            // without a null check. Sorting comes before grouping because GroupBy keeps that order
            // within each market.
            mExchangeShopItemDic = reply.ExchangeShopItemList.Where(good => TableManager.GetItemByID(good.ItemID) != null)
                .OrderBy(good => good.Sort).GroupBy(good => good.ShopID).ToDictionary(shop => shop.Key, shop => shop.ToList());
            callback?.Invoke();
        }, how);

    public void C2S_ExchangeShopBuy(Action<S2C_ExchangeShopBuy>? callback, int goodsID, int count) =>
        Request.Send<S2C_ExchangeShopBuy>(new C2S_ExchangeShopBuy { ExchangeGoodsID = goodsID, Count = count },
            "exchange_shop_buy", reply =>
            {
                PlayerProxy.Instance.Gain(reply.RewardItems);
                PlayerProxy.Instance.ConsumeBags(reply.ConsumeItems);
                // Lowers the stock before the callback runs, so a page redrawn there shows the new
                // number without another request.
                SubtractLeftBuyTimesById(goodsID, count);
                callback?.Invoke(reply);
            });

    /// <summary>Shows what a purchase has brought, and what is left to pay with.</summary>
    public void ShowBought(S2C_ExchangeShopBuy reply)
    {
        UIManager.Instance.ShowUI<CommonRewardUI>(reply.RewardItems.ToList());
        Notify(ApplicationFacade.COIN_UI_UPDATE_COIN_LIST, GetCurrentCoinList());
    }

    // The stock that showed was not the server's: the reply to an earlier purchase was lost.
    public override void OnRegister() => Request.OnRefusal("exchange_shop_buy", ErrorCode.PurchaseRefused, () =>
    {
        Toast("ui_common_sold_out");
        Restock();
    });

    static void Open(int menuIndex)
    {
        if (Instance.IsNeedSendRequest) Instance.C2S_ExchangeShopInfo(Show, Sending.Covered);
        else Show();

        void Show() => UIManager.Instance.ShowUI<ExchangeShopMenuUI>(menuIndex);
    }

    [Building(VenturesBuilding.exchange_shop)]
    static void Enter() => Open(0);

    /// <summary>
    /// A link text that is no number opens the first market; an index out of range is caught by the
    /// menu's mediator.
    /// </summary>
    [JumpLink(nameof(ExchangeShopMenuUI), UnlockKey)]
    static void Jump(string menuIndex) => Open(int.TryParse(menuIndex, out var index) ? index : 0);

    [AfterEnterHome(141)]
    static int AskAfterLogin()
    {
        if (!UnlockSystemHelper.IsExchangeShopUnlock()) return 0;
        Ask();
        return 1;
    }

    [OnUnlock(UnlockKey, order: 13)]
    static void Ask() => Instance.C2S_ExchangeShopInfo(
        () => RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_Territory_ExchangeShop), Sending.Background);

    [OnNewDay(70)]
    static int BeginDay()
    {
        if (UnlockSystemHelper.IsExchangeShopUnlock()) Instance.CheckNewDayRefresh();
        return 0;
    }

    [RedDotLeaf(RedDotEnum.Root_Territory_ExchangeShop)]
    static int? CountRedDot() => Instance.CheckAllHasShowRedDotTips() ? 1 : 0;

    /// <summary>
    /// The notice goes out only after the new data is in place. It makes the market page refill,
    /// and it closes an open purchase picker, whose limit came from the old stock.
    /// </summary>
    void Restock() => C2S_ExchangeShopInfo(() => Notify(ApplicationFacade.TARNSTONE_REFRESH_ALLSHOWN), Sending.Background);
}
