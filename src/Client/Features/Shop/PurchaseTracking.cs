using System.Globalization;
using OrvEngine;

namespace OrvGame;

/// <summary>How far a purchase has come.</summary>
public enum PurchaseCategory
{
    InitializeFailed = 1, UserCancelled, DuplicateTransaction, SDKCallBackSuccess, SendMessageToServer, ServerCallBackSuccess,
}

/// <summary>What is known of a purchase in a store. It travels with its order, so that two never get mixed.</summary>
public sealed record PurchaseLogData(string goodId, float price, string orderId = "", string produceIdInStore = "",
    string currency = "", string purchaseTime = "");

/// <summary>Tells analytics of the steps of a purchase. Whatever fails here, the purchase goes on.</summary>
public static class PurchaseTracking
{
    static string Situation => ShopDataManager.Instance.ShopOpenSource;

    public static string Write(float number) => number.ToString("G7", CultureInfo.InvariantCulture);

    public static void Started(string goodId, object price) => Try(() => TrackingManager.Instance.LogEvent("iap_start",
        new() { ["situation_s"] = Situation, ["product_id_s"] = goodId, ["price_s"] = price }));

    public static void Report(PurchaseCategory step, PurchaseLogData order) => Try(() =>
    {
        TrackingManager.Instance.TrackingPurchaseSuccess(Situation, order.goodId, Write(order.price), order.orderId,
            order.currency, $"{(int)step}", order.purchaseTime, StoreManager.Instance.OrderInitDate, order.produceIdInStore);
        if (step == PurchaseCategory.UserCancelled) TrackingManager.TrackOtherPurchaseCanceled();
    });

    /// <summary>A good was granted; it has an order if it cost money.</summary>
    public static void Succeeded(PurchaseLogData? order) => Try(() =>
    {
        if (order != null)
        {
            Report(PurchaseCategory.ServerCallBackSuccess, order);
            TrackingManager.TrackOtherPurchaseRevenue(order.price, order.currency);
        }
        ReportPayer(UserDataManager.Instance.UserData.FirstTimeData);
    });

    static void ReportPayer(FirstTimeData first)
    {
        var age = TimeSpan.FromTicks(DeviceClock.UtcNow.Ticks - DateTime.UnixEpoch.Ticks).TotalSeconds
            - PlayerProxy.Instance.createTime;
        if (!first.IsFirstPurchasedWithinADay && age <= TimeUtils.SECS_PER_DAY) TrackingManager.TrackOtherNewPayer24H();
        if (!first.IsThisDayFirstPayLoged) TrackingManager.TrackOtherPayerToday();
        if (!first.IsFirstPayLoged) TrackingManager.TrackOtherNewPayerCohort();
        first.IsFirstPurchasedWithinADay = first.IsThisDayFirstPayLoged = first.IsFirstPayLoged = true;
    }

    static void Try(Action track)
    {
        try
        {
            track();
        }
        catch (Exception fault)
        {
            Log.Warn($"A purchase was not tracked: {fault.Message}");
        }
    }
}
