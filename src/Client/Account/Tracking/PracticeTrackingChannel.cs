/*
 * Turns each tracking call into one log line through Write, or into nothing when writesLog is
 * false. The only state it keeps is the distinct id, which lives in the save under DistinctIdKey
 * and goes into the start, login and logout lines.
 */
using System.Text.Json;
using OrvEngine;

namespace OrvGame;

/// <summary>Stands where the outside services would: nothing leaves the machine, and developers get a log line each.</summary>
public sealed class PracticeTrackingChannel(bool writesLog) : TrackingChannelBase
{
    const string DistinctIdKey = "tracking.distinct.id";

    static string AppId => Global.IsProduction() ? "production" : "debug";

    public override void Init() => Write("app_start", GetDistinctId());

    // The device's id opens the account, so no log may show it.
    public override void LogEvent(string eventName, IReadOnlyDictionary<string, object> eventData) =>
        Write(eventName, eventData.Where(property => property.Key != "client_id").ToDictionary());

    public override void UserSet(IReadOnlyDictionary<string, object> properties) => Write("user_set", properties);

    public override void UserSetOnce(IReadOnlyDictionary<string, object> properties) => Write("user_set_once", properties);

    /// <summary>
    /// The first call makes the id and stores it; later calls read the same one back, also after a
    /// restart, as long as the save keeps the key. Init, Login and Logout evaluate it before Write
    /// checks writesLog, so it is made even when logging is off.
    /// </summary>
    public override string GetDistinctId()
    {
        var save = GameHost.Current.Save;
        if (!save.Has(DistinctIdKey)) save.Set(DistinctIdKey, Guid.NewGuid().ToString());
        return save.Get(DistinctIdKey, "");
    }

    public override void Login(string userID) => Write("login", new { distinct_id = GetDistinctId(), account_id = userID });

    public override void Logout() => Write("logout", GetDistinctId());

    public override void CalibrateTime(long serverTime) => Write("server_time", serverTime);

    public override void LogAppEvent(string eventName, float? valueToSum, IReadOnlyDictionary<string, object>? parameters) =>
        Write("app_event", new { eventName, valueToSum, parameters });

    public override void LogAppPurchase(float value, string currency) => Write("app_purchase", new { value, currency });

    /// <summary>
    /// Without revenue, Amount and Currency are both written as null.
    /// </summary>
    public override void LogAttribution(string token, (double Amount, string Currency)? revenue) =>
        Write("attribution", new { token, revenue?.Amount, revenue?.Currency });

    /// <summary>
    /// Declared as object, details is still serialized by its runtime type, so anonymous objects
    /// and dictionaries show their contents.
    /// </summary>
    void Write(string what, object details)
    {
        if (writesLog) Log.Info($"Tracking ({AppId}): {what} {JsonSerializer.Serialize(details)}");
    }
}
