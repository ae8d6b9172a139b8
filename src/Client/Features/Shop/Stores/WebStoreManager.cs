/*
 * Leads a web purchase from the token check through order, payment page and status questions to
 * RequestServerToGift, whose grant consumes the unit. Units left in the inventory take a second
 * way, through GetInventoryItems and Deliver, and meet the first in RequestServerToGift. AutoInit
 * resets the state and starts sign-in and catalogue, whose answers come separately; selling begins
 * once catalogue, sign-in and user id are all there.
 */
using System.Collections;
using OrvEngine;

namespace OrvGame;

/// <summary>
/// Sells through the store of the web site. A paid unit lies in the player's inventory there, and is consumed only when the
/// game's server has granted it.
/// </summary>
public sealed class WebStoreManager : StoreManager
{
    const int OpeningsPerRestore = 10;
    const double SecondsBetweenQuestions = 1;

    bool requestItemSuccess;
    string userId = "";
    int mRestoreCount;
    /// <summary>
    /// The delivery started last, kept so that a newer inventory can stop it.
    /// </summary>
    Routine? mRestoring;

    WebStoreManager() { }

    /// <summary>The player is signed in to the web store.</summary>
    public bool AuthSucceed { get; private set; }

    public override bool IsInitialized => AuthSucceed && requestItemSuccess && userId != "";

    static WebStoreLogin Login => WebStoreLogin.Instance;

    static IWebStore Store => Login.Store;

    public override void AutoInit()
    {
        (AuthSucceed, userId, requestItemSuccess) = (false, "", false);
        Store.IsSandbox = GameVersion.openConsole;
        // The rows must be there before the catalogue, since TakeProducts sets a price only on a
        // row it finds.
        ReadPayments();
        (Login.OnSuccess, Login.OnError) = (OnAuthSuccess, OnAuthError);
        Login.AutoAuth();
        RetrieveProductions();
        Request.QuietRefusals(ShopDataProxy.WebPurchaseKey, ErrorCode.WebStoreNoOrder);
        Request.QuietRefusals("webstore_new_order", ErrorCode.InvalidRequest);
    }

    public override void Init()
    {
        if (Login.IsAuthInProgress) Toast("web_store_login_auto");
        else UIManager.Instance.ShowUI<WebStoreLoginPanel>();
    }

    /// <summary>Who has to sign in first taps again afterwards.</summary>
    public override void Purchase(string productIdInStore, string productId)
    {
        if (!IsInitialized)
        {
            Init();
            return;
        }
        Cover();
        // A token that is no longer valid is refreshed once before paying. If that fails too,
        // AuthSucceed drops, and the next tap leads to Init instead of here.
        Store.ValidateToken(Store.Token, Pay, _ => Store.RefreshToken(_ => Pay(), error =>
        {
            AuthSucceed = false;
            GiveUp(error);
        }));

        void Pay() => LaunchPay(productIdInStore);
    }

    public override void Restore()
    {
        // The tenth, twentieth and thirtieth opening look into the inventory. Openings before the
        // store is ready are not counted, because the first condition stops the count.
        if (IsInitialized && ++mRestoreCount % OpeningsPerRestore == 0) GetInventoryItems();
    }

    public override void Dispose() => SingletonProperty<WebStoreManager>.Dispose();

    void RetrieveProductions()
    {
        // AutoInit and OnAuthSuccess both come here, so a catalogue that failed at the start gets
        // another try at sign-in.
        if (requestItemSuccess) return;
        Store.GetCatalog(products =>
        {
            requestItemSuccess = true;
            TakeProducts(products, first => first.Currency);
        }, Note);
    }

    void OnAuthSuccess(string token)
    {
        Notify(ApplicationFacade.WEB_STORE_AUTH_SUCCEED);
        AuthSucceed = true;
        RetrieveProductions();
        // The inventory waits for the id, because each request to grant a unit carries it.
        Store.GetUserId(token, id =>
        {
            userId = id;
            GetInventoryItems();
        }, Note);
    }

    void OnAuthError(WebStoreError error)
    {
        Notify(ApplicationFacade.WEB_STORE_AUTH_FAIL);
        AuthSucceed = false;
    }

    void LaunchPay(string sku)
    {
        if (GameVersion.Env.Contains("test"))
        {
            GiveUp(new(I18N.T("web_store_test_server")));
            return;
        }
        OrderInitDate = TimeUtils.GetUtcTimeString();
        var player = PlayerProxy.Instance;
        Dictionary<string, object> parameters = new()
        {
            ["env"] = GameVersion.Env, ["playerId"] = player.UserId,
            ["user_level"] = player.CurrentLevel.Value, ["total_sum"] = player.IapAmtall,
        };
        Store.CreateOrder(sku, parameters, order =>
        {
            Store.OpenPaymentPage(order);
            MainContainer.Instance.StartRoutine(TrackOrderStatus(order, sku));
        }, error =>
        {
            GiveUp(error);
            PurchaseTracking.Report(PurchaseCategory.InitializeFailed, OrderOf("", sku));
            // An earlier unit of this product is still unconsumed. Delivering it consumes it.
            if (error.IsUnfinishedPurchase) GetInventoryItems();
        });
    }

    // Paying takes as long as it takes; the payment page is where the player gives up.
    IEnumerator TrackOrderStatus(int order, string sku)
    {
        string? status;
        WebStoreError? failure = null;
        // Each round clears the status, so the wait ends on this round's answer and not the last
        // one's. "new" leads to another question a second later; "paid", "done" and "canceled" end
        // the loop, and so does a failure, which leaves the status null.
        do
        {
            yield return Wait.RealSeconds(SecondsBetweenQuestions);
            status = null;
            Store.CheckOrderStatus(order, told => status = told, error => failure = error);
            yield return Wait.For(() => status != null || failure != null);
        }
        while (status is not (null or "paid" or "done" or "canceled"));

        var paid = OrderOf($"{order}", sku);
        // Failure has to be tested first: its status is null, which is not "canceled" and would
        // otherwise fall through to the branch for paid orders.
        if (failure != null)
        {
            GiveUp(failure);
            PurchaseTracking.Report(PurchaseCategory.InitializeFailed, paid);
        }
        else if (status == "canceled")
        {
            Uncover();
            PurchaseTracking.Report(PurchaseCategory.UserCancelled, paid);
        }
        else
        {
            PurchaseTracking.Report(PurchaseCategory.SDKCallBackSuccess, paid);
            RequestServerToGift(paid, Sending.Insistent);
        }
    }

    void RequestServerToGift(PurchaseLogData order, Sending how)
    {
        var sku = order.produceIdInStore;
        if (ShopDataManager.Instance.GoodOfProduct(sku) is not { } good)
        {
            Log.Warn($"{sku} was paid, but the shop has no such good. It stays in the inventory.");
            return;
        }
        // Consuming is left to the grant, so a unit that was refused or got no answer stays in the
        // inventory for a later delivery.
        ShopDataProxy.Instance.PurchaseOnWeb(good, order, userId, how, () => Store.Consume(sku, Note), failed: code =>
        {
            // Only a purchase just made has an order number and asks the player to retry. A unit
            // from the inventory has an empty one and fails silently.
            if (code == ErrorCode.WebStoreNoOrder && order.orderId != "") AskToRetry(order);
        });
    }

    // The news of a payment may reach the game's server later than the player.
    void AskToRetry(PurchaseLogData order) => NetworkDialogs.Ask(I18N.T("web_store_order_retry"), "",
        I18N.T("ui_common_btn_retry"), () => RequestServerToGift(order, Sending.Insistent));

    void GetInventoryItems()
    {
        if (!AuthSucceed) return;
        Store.GetInventory(items =>
        {
            // Two deliveries at once would ask for the same units twice, so the older one gives
            // way to the fresh list.
            mRestoring?.Stop();
            mRestoring = MainContainer.Instance.StartRoutine(Deliver(items));
        }, Note);
    }

    IEnumerator Deliver(IReadOnlyList<InventoryItem> inventory)
    {
        // An item with three remaining uses makes three requests, a second apart. Zero makes none,
        // and neither does null, since comparing with null is false.
        foreach (var item in inventory)
            for (var unit = 0; unit < item.RemainingUses; unit++)
            {
                RequestServerToGift(OrderOf("", item.Sku), Sending.Background);
                yield return Wait.RealSeconds(SecondsBetweenQuestions);
            }
    }

    /// <summary>
    /// The purchase time is the moment this entry is built, so for a unit from the inventory it is
    /// the time of delivery, not of payment.
    /// </summary>
    PurchaseLogData OrderOf(string order, string sku) =>
        OrderOf(sku) with { orderId = order, purchaseTime = TimeUtils.GetUtcTimeString() };

    /// <summary>
    /// Lifts the cover that Purchase laid, then queues the store's message for the player.
    /// </summary>
    static void GiveUp(WebStoreError error)
    {
        Uncover();
        UIManager.Instance.EnqueueMsg(error.Message);
    }

    // Nobody waits for these answers, and each is asked for again.
    static void Note(WebStoreError error) => Log.Info($"The web store did not answer: {error.Message}");
}
