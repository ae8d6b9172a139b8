using Logic;

namespace OrvGame;

/// <summary>Asks the server what the shop offers, and has it grant what is bought.</summary>
[RegisteredProxy(14)]
public sealed class ShopDataProxy : Proxy<ShopDataProxy>
{
    public const string UnlockKey = "btn", PurchaseKey = "store_purchase", WebPurchaseKey = "webstore_purchase";

    static ShopDataManager Shop => ShopDataManager.Instance;

    public override void OnRegister()
    {
        PlayerProxy.Instance.ReadLogin(login => Shop.FirstCharge = login.UserData.FirstRecharge);
        Request.OnRefusal(PurchaseKey, ErrorCode.ShopLocked, TellUnlockLevel);
        Request.OnRefusal(PurchaseKey, ErrorCode.PurchaseRefused,
            () => NetworkConnectionErrorCodeHandler.CommonTips("ui_shop_tips_43"));
        Request.Hear<S2C_ShopSpringSaleNotify>("shop_spring_sale_notify", _ => Shop.RequestShopSpringSaleData());
    }

    /// <summary>For somebody who waits for it.</summary>
    public void RequestStoreList(Action? back, Action? failed = null) => Ask(back, Sending.Covered, failed);

    public void RequestStoreListMain() => Ask(back: null, Sending.Uncovered);

    public void C2S_ShopSpringSaleInfo(Action<S2C_ShopSpringSaleInfo> callback) =>
        Request.Send(new C2S_ShopSpringSaleInfo(), "shop_spring_sale_info", callback, Sending.Uncovered);

    /// <summary>For a good that costs no money.</summary>
    public void Purchase(ShopDB good, Sending how) =>
        Request.Send<S2C_StorePurchase>(new C2S_StorePurchase { Id = good.GetID(), Type = good.MainType }, PurchaseKey,
            reply => Receive(reply), how);

    /// <param name="granted">The server has the order, since now or since earlier: the store may close it.</param>
    public void Purchase(ShopDB good, PurchaseLogData order, string receipt, Sending how, Action granted)
    {
        var request = new C2S_StorePurchase
        {
            Id = good.GetID(), Type = good.MainType, OrderID = order.orderId, Receipt = receipt,
        };
        Request.Send<S2C_StorePurchase>(request, PurchaseKey, reply => Receive(reply, order, granted), how);
        PurchaseTracking.Report(PurchaseCategory.SendMessageToServer, order);
    }

    /// <summary>The same for an order of the web store.</summary>
    public void PurchaseOnWeb(ShopDB good, PurchaseLogData order, string accountId, Sending how, Action granted,
        Action<ErrorCode> failed)
    {
        var request = new C2S_WebStorePurchase
        {
            Id = good.GetID(), Type = good.MainType, OrderId = order.orderId, Sku = order.produceIdInStore, UserId = accountId,
        };
        Request.Send<S2C_WebStorePurchase>(request, WebPurchaseKey,
            reply => Receive(AsStorePurchase(reply), order, granted), how, failed);
        PurchaseTracking.Report(PurchaseCategory.SendMessageToServer, order);
    }

    static void Receive(S2C_StorePurchase reply, PurchaseLogData? order = null, Action? granted = null)
    {
        if (order != null || PlayerProxy.Instance.KnowsReply) CatchUp();
        if (!reply.DuplicateOrder) Shop.PaySuccess(reply);
        granted?.Invoke();
        if (!reply.DuplicateOrder) PurchaseTracking.Succeeded(order);
        else if (order != null) PurchaseTracking.Report(PurchaseCategory.DuplicateTransaction, order);
    }

    // The goods came with the login, and nobody has counted the purchase. Or a store brought them, perhaps late: only the server
    // knows for which day and which sale they count. The sales come last, and redraw the shop.
    static void CatchUp()
    {
        Ask(Shop.RequestShopSpringSaleData, Sending.Background);
        foreach (var (_, call) in MarkedMethods.Find<AfterLostPurchaseAttribute, Action>()) call();
    }

    static S2C_StorePurchase AsStorePurchase(S2C_WebStorePurchase reply) => new()
    {
        Id = reply.Id, DuplicateOrder = reply.DuplicateOrder,
        RewardItems = { reply.RewardItems }, Privileges = { reply.Privileges },
    };

    // New packs come with the day, also with one that began while the connection was gone. Home asks for the first.
    [AfterEnterHome(33)]
    [OnNewDay(31)]
    static int AskForNewPacks()
    {
        if (UnlockSystemHelper.IsShopUnlock() && !Shop.Processing && Shop.HasOverDue()) Ask(back: null, Sending.Background);
        return 0;
    }

    static void Ask(Action? back, Sending how, Action? failed = null)
    {
        Shop.Processing = true;
        Request.Send<S2C_StoreList>(new C2S_StoreList(), "store_list", list =>
        {
            Shop.StoreListResponse(list);
            back?.Invoke();
            Shop.Processing = false;
        }, how, onFail: _ =>
        {
            Shop.Processing = false;
            failed?.Invoke();
        });
    }

    internal static void TellUnlockLevel() => NetworkConnectionErrorCodeHandler.CommonTips("unlock_lab_01",
        new Dictionary<string, string> { ["num"] = $"{UnlockSystemHelper.GetFunctionUnlockLevel(UnlockKey)}" });
}
