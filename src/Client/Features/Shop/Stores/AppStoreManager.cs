/*
 * Sells by way of Platform: Purchase starts a buy, the store answers in ProcessPurchase, the
 * game's server is asked to grant the good, and only its grant leads to Platform.Confirm. Init
 * comes first, because it reads the rows whose ids Platform.Start is given, and OnInitialized then
 * opens Purchase and Restore. Replayed purchases come through the same ProcessPurchase, so it also
 * runs when nobody has just tapped.
 */
using System.Globalization;
using System.Text.Json;
using OrvEngine;

namespace OrvGame;

/// <summary>Sells through the platform's store. A purchase is confirmed there only when our server has granted it.</summary>
public sealed class AppStoreManager : StoreManager, IStoreListener
{
    /// <summary>
    /// Restore counts its calls and replays on the first and the sixth only; the calls between and
    /// after them pass without a replay until the count is reset.
    /// </summary>
    const int FirstRestore = 1, LastRestore = 6;

    static readonly Sending sUntilGranted = new(SendMessageWhenSocketDisconnected.None, ShowLoading: true, AutoRetry: true);

    bool mIsStarted;
    int mRestoreCount;

    AppStoreManager() { }

    public IStorePlatform Platform { get; set; } = new PracticeStorePlatform();

    public override bool IsInitialized => mIsStarted;

    public override void AutoInit() => Init();

    public override void Init()
    {
        // The purchase stays with the store, which brings it again.
        Request.QuietRefusals(ShopDataProxy.PurchaseKey, ErrorCode.StoreNoOrder);
        ReadPayments();
        Platform.Start([.. DictShop.Keys], this);
    }

    public override void Purchase(string productIdInStore, string productId)
    {
        OrderInitDate = IsInitialized ? TimeUtils.GetUtcTimeString() : "";
        if (IsInitialized)
        {
            Cover();
            Platform.Buy(productIdInStore);
            return;
        }
        // With no rows read yet the price logged here is -1. Init then starts the store anew, and
        // the player has to tap again.
        PurchaseTracking.Report(PurchaseCategory.InitializeFailed, new(productId, GetPriceByProductID(productIdInStore)));
        Toast("store_not_ready");
        Init();
    }

    public override void Restore()
    {
        if (IsInitialized && ++mRestoreCount is FirstRestore or LastRestore) Platform.Replay();
    }

    public void OnInitialized(IReadOnlyList<StoreProduct> products)
    {
        mIsStarted = true;
        // The currency is what remains of the price text without its number: "$4.99" with a price
        // of 4.99 leaves "$".
        TakeProducts(products, first => first.PriceText.Replace(first.Price.ToString(CultureInfo.InvariantCulture), ""));
    }

    public void ProcessPurchase(StorePurchase purchase)
    {
        Uncover();
        if (ShopDataManager.Instance.GoodOfProduct(purchase.Product) is not { } good)
        {
            Log.Warn($"{purchase.Product} was paid, but the shop has no such good. It stays with the store.");
            return;
        }
        var order = OrderOf(purchase.Product) with
        {
            orderId = purchase.TransactionId,
            purchaseTime = GetPurchaseTimeInReceipt(purchase.Receipt),
        };
        PurchaseTracking.Report(PurchaseCategory.SDKCallBackSuccess, order);
        // The confirmation hangs on the grant, which is also called for a duplicate order, so a
        // purchase that the server granted earlier still gets closed.
        ShopDataProxy.Instance.Purchase(good, order, purchase.Receipt, sUntilGranted, () => Platform.Confirm(purchase));
    }

    public void OnPurchaseFailed(string product, PurchaseFailureReason reason)
    {
        Uncover();
        if (reason == PurchaseFailureReason.UserCancelled)
            PurchaseTracking.Report(PurchaseCategory.UserCancelled, OrderOf(product));
        if (reason != PurchaseFailureReason.DuplicateTransaction) return;
        // From zero the next count is FirstRestore, so Restore replays at once and the unfinished
        // purchase that blocks this product is delivered.
        mRestoreCount = 0;
        Restore();
        PurchaseTracking.Report(PurchaseCategory.DuplicateTransaction, OrderOf(product));
    }

    /// <summary>Empty when the receipt cannot be read.</summary>
    public static string GetPurchaseTimeInReceipt(string jsonData)
    {
        try
        {
            // The receipt is JSON nested in strings: "Payload" holds a text whose "json" holds
            // another with "purchaseTime". Field returns a string's content unquoted, ready to be
            // parsed again.
            var time = Field(Field(Field(jsonData, "Payload"), "json"), "purchaseTime");
            return TimeUtils.Write(long.Parse(time, CultureInfo.InvariantCulture), "M/d/yyyy h:mm:ss tt");
        }
        catch (Exception fault) when (fault is JsonException or KeyNotFoundException or InvalidOperationException
            or FormatException or OverflowException or ArgumentException)
        {
            Log.Warn($"A receipt has no time: {fault.Message}");
            return "";
        }

        static string Field(string json, string name) =>
            JsonSerializer.Deserialize<JsonElement>(json).GetProperty(name).ToString();
    }

    public override void Dispose() => SingletonProperty<AppStoreManager>.Dispose();
}
