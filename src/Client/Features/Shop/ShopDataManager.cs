using Logic;

namespace OrvGame;

/// <summary>What the shop offers this player, as the server last told it, and the one door through which screens buy.</summary>
public sealed partial class ShopDataManager : Singleton<ShopDataManager>
{
    readonly Dictionary<int, StoreGiftPacks?> mPackages = [];

    ShopDataManager() { }

    /// <summary>A list is on its way.</summary>
    public bool Processing { get; set; }

    /// <summary>None until the first list has come. Purchases are counted into it until the next one.</summary>
    public S2C_StoreList? Data { get; private set; }

    /// <summary>1: the player has bought something.</summary>
    public int FirstCharge { get; set; }

    /// <summary>Where the player came to the shop from.</summary>
    public string ShopOpenSource { get; set; } = "";

    /// <summary>All goods by their ids. They are read when first asked for, which is after the tables have come.</summary>
    public OrderedDictionary<string, ShopDB> ShopTabBaseDic => field ??= new(TableManager.GetDeal().Values
        .Select(ShopDB (row) => new ShopPackageDB(row))
        .Concat(TableManager.GetCharge().Values.Select(row => new ShopChargeDB(row)))
        .Select(good => KeyValuePair.Create(good.GetID(), good)));

    IEnumerable<ShopPackageDB> Packages => ShopTabBaseDic.Values.OfType<ShopPackageDB>();

    /// <summary>Packages by their kind: for newcomers, of the day, the week, the month.</summary>
    public void StoreListResponse(S2C_StoreList list)
    {
        Data = list;
        mPackages.Clear();
        foreach (var (kind, packs) in new[] { list.Newbie, list.Daily, list.Weekly, list.Monthly }.Index())
            mPackages[kind + 1] = packs;
        RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_Shop);
    }

    public StoreGiftPacks? GetPackageData(int type) => mPackages.GetValueOrDefault(type);

    /// <summary>Some packages have run out, so there are new ones. Those for newcomers only disappear.</summary>
    public bool HasOverDue()
    {
        if (Data == null) return true;
        if (HasEnded(Data.Newbie)) Data.Newbie = null;
        return HasEnded(Data.Daily) || HasEnded(Data.Weekly) || HasEnded(Data.Monthly);

        static bool HasEnded(StoreGiftPacks? packs) => packs != null && packs.EndAt < PlayerProxy.Instance.GetTimeStamp();
    }

    public void RequestShopData()
    {
        if (Data == null) ShopDataProxy.Instance.RequestStoreListMain();
    }

    public void ShowShop()
    {
        if (HasOverDue()) ShopDataProxy.Instance.RequestStoreList(null);
    }

    public bool CheckVisibleByType(int type) => CanShowCount(type) > 0;

    public int CanShowCount(int type) => GetPackageData(type) == null ? 0 : GetCanShowTab(type).Count;

    public List<ShopDB> GetCanShowTab(int type) => [.. Packages.Where(good => good.IsListed(type, GetPurchaseTimes(good)))];

    public List<ShopDB> GetCharges(int type) =>
        [.. ShopTabBaseDic.Values.Where(good => good is ShopChargeDB && good.GetSubType() == type)];

    public int GetPurchaseTimes(ShopDB good) => PurchasesOf(good)?.Purchases ?? 0;

    /// <summary>The free packages that wait to be taken.</summary>
    public int ShopRedPoint() => Data == null || !UnlockSystemHelper.IsShopUnlock() ? 0
        : Packages.Count(good => GetPackageData(good.GetSubType()) != null && good.IsFreeToTake(GetPurchaseTimes(good)));

    /// <summary>The id under which this channel's store sells a row of the table "payment"; empty for no such row.</summary>
    public string GetProductIDByShopID(string payment) =>
        TableManager.GetPaymentByID(payment)?.ProductId(Global.IsWebSiteChannel()) ?? "";

    /// <summary>The good that a store's product stands for; no two goods share one.</summary>
    public ShopDB? GoodOfProduct(string product) => ShopTabBaseDic.Values
        .FirstOrDefault(good => good.GetBuyType() == Deals.ForMoney && GetProductIDByShopID(good.GetPayment()) == product);

    /// <summary>The price as analytics are told it.</summary>
    public string GetPrice(ShopDB good) =>
        TableManager.GetPaymentByID(good.GetPayment()) is { } payment ? PurchaseTracking.Write(payment.Usd) : good.GetPrice();

    public string GetStorePrice(string productId) =>
        StoreManager.Instance.DictShop.GetValueOrDefault(productId)?.GetPriceShow() ?? ShopItem.Unknown;

    public string GetStorePrice(ShopDB good) => GetStorePrice(GetProductIDByShopID(good.GetPayment()));

    /// <summary>Money is taken by the store; everything else goes straight to the server.</summary>
    public void Purchase(ShopDB data, SendMessageWhenSocketDisconnected handler = SendMessageWhenSocketDisconnected.None,
        bool autoRetry = true)
    {
        if (!NetworkConnectionManager.Instance.UserLogined) Toast("ui_common_desc_02");
        if (data.GetBuyType() != Deals.ForMoney)
        {
            ShopDataProxy.Instance.Purchase(data, new(handler, ShowLoading: true, autoRetry));
            return;
        }
        StoreManager.Instance.Purchase(GetProductIDByShopID(data.GetPayment()), data.GetID());
        PurchaseTracking.Started(data.GetID(), GetPrice(data));
    }

    public void PurchaseByPayment(string payment, string productID)
    {
        StoreManager.Instance.Purchase(GetProductIDByShopID(payment), productID);
        PurchaseTracking.Started(productID, TableManager.GetPaymentByID(payment)?.Usd ?? 0);
    }

    /// <summary>Books and shows what the server has granted.</summary>
    public void PaySuccess(S2C_StorePurchase reply)
    {
        if (reply.Privileges.Count > 0) TakePass(reply.Privileges);
        if (reply.RewardItems.Count > 0) TakeRewards(reply);
        if (!ShopTabBaseDic.TryGetValue(reply.Id, out var good)) return;
        if (!PlayerProxy.Instance.KnowsReply)
        {
            CountPayment(good);
            CountPurchase(good);
        }
        Notify(ApplicationFacade.SHOP_PURCHASE_SUCCESS, reply.Id);
        RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_Shop);
    }

    static void TakePass(IEnumerable<Privilege> privileges)
    {
        VipProxy.Instance.SetPrivileges(privileges);
        if (VipProxy.Instance.GetPrivilege(PrivilegeCategory.Level_Keep_On_Battle) is not { } pass) return;
        var left = TimeUtils.SecTodhmsFormat((pass.EndTime - Now) / 1000);
        UIManager.Instance.EnqueueMsg(I18N.T("vip_card_recharge") + left);
    }

    static void TakeRewards(S2C_StorePurchase reply)
    {
        PlayerProxy.Instance.ConsumeBags(reply.ConsumeItems);
        PlayerProxy.Instance.Gain(reply.RewardItems);
        UIManager.Instance.ShowUI<CommonRewardUI>(reply.RewardItems);
    }

    void CountPayment(ShopDB good)
    {
        if (TableManager.GetPaymentByID(good.GetPayment()) is not { } payment) return;
        PlayerProxy.Instance.UpdateIapAmtAll(payment.Usd);
        if (payment.TriggerFirstPurchase != 1) return;
        FirstCharge = 1;
        foreach (var (_, call) in MarkedMethods.Find<AfterFirstChargeAttribute, Action>()) call();
    }

    // A purchase during a sale gets the sale's bonus, and so leaves that of the first purchase for later.
    void CountPurchase(ShopDB good)
    {
        var id = good.GetID();
        if (good is ShopChargeDB)
        {
            if (IsInSpringSale(id) == NoSale && Data?.Purchased.Contains(id) == false) Data.Purchased.Add(id);
        }
        else if (PurchasesOf(good) is { } bought) bought.Purchases++;
        else GetPackageData(good.GetSubType())?.GiftPacks.Add(new StoreGiftPack { ID = id, Purchases = 1 });
    }

    StoreGiftPack? PurchasesOf(ShopDB good) =>
        GetPackageData(good.GetSubType())?.GiftPacks.FirstOrDefault(bought => bought.ID == good.GetID());

    [RedDotLeaf(RedDotEnum.Root_Shop)]
    static int? CountRedDot() => Instance.ShopRedPoint();
}
