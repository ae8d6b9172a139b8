/*
 * Holds both the receiving end of reports and the manager that feeds it. TrackingChannelBase does
 * nothing in each of its methods, so a real channel overrides those it needs, and the game runs
 * unchanged without one. TrackingManager passes Init, Login and Logout on to the channel and
 * describes the device at each login. Its Tracking methods build events and send them through
 * LogEvent, which adds the player's state unless told not to.
 */
using System.Runtime.InteropServices;
using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>Where events go. This one keeps nothing and tells nobody.</summary>
public class TrackingChannelBase
{
    /// <summary>
    /// The methods are empty instead of abstract, so that a channel need not override what it has
    /// no use for and callers never have to test for a missing channel.
    /// </summary>
    public virtual void Init() { }

    /// <summary>
    /// The dictionary is offered as read-only, since it can be the very one the caller built when
    /// no base data was added.
    /// </summary>
    public virtual void LogEvent(string eventName, IReadOnlyDictionary<string, object> eventData) { }

    /// <summary>Writes properties of the player anew.</summary>
    public virtual void UserSet(IReadOnlyDictionary<string, object> properties) { }

    /// <summary>Writes only those that were never written.</summary>
    public virtual void UserSetOnce(IReadOnlyDictionary<string, object> properties) { }

    /// <summary>The channel's own name for this installation.</summary>
    public virtual string GetDistinctId() => "";

    public virtual void Login(string userID) { }

    public virtual void Logout() { }
}

/// <summary>Reports what players do, to learn where it is too hard or dull. Nothing leaves the machine by default.</summary>
public sealed class TrackingManager : Singleton<TrackingManager>
{
    /// <summary>
    /// Translates the build's channel into the name that reports use. The lookup gives an empty
    /// name for a channel that is not listed.
    /// </summary>
    static readonly Dictionary<string, string> sChannels = new()
    {
        [GameVersion.CHANNEL_WEBSITE] = "official apk",
        [GameVersion.CHANNEL_GOOGLE] = "google",
        [GameVersion.CHANNEL_APPLE] = "ios",
    };

    TrackingManager() { }

    /// <summary>
    /// Starts as the channel that does nothing, so events raised before another is set are dropped,
    /// not kept for it. Setting one calls neither Init nor Login on it.
    /// </summary>
    public TrackingChannelBase Channel { get; set; } = new();

    public void Init() => Channel.Init();

    public string GetDistinctId() => Channel.GetDistinctId();

    public static string GetTrackingChannel() => sChannels.GetValueOrDefault(GameVersion.CHANNEL, "");

    public void Login()
    {
        // Comes before the properties, so that the channel knows which player they describe.
        Channel.Login(PlayerProxy.Instance.UserId);
        Channel.UserSet(new Dictionary<string, object>
        {
            ["deploy_platform"] = PlatformUtilBase.GetPlatform(),
            ["game_version"] = "V" + GameVersion.MAIN,
            ["os_version"] = PlatformUtilBase.GetOsVersion(),
        });
        // Holds what describes the installation. On a channel that keeps the first value, a later
        // login with a newer game leaves install_version alone, while game_version above is
        // replaced. The memory is shifted from bytes to mebibytes, so 4,294,967,296 is written as
        // 4096.
        Channel.UserSetOnce(new Dictionary<string, object>
        {
            ["install_version"] = "V" + GameVersion.MAIN,
            ["device_model"] = PlatformUtilBase.GetDeviceModel(),
            ["device_cpu"] = RuntimeInformation.ProcessArchitecture.ToString(),
            ["device_ram"] = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20),
            ["time_zone"] = TimeZoneInfo.Local.DisplayName,
            ["app_install_track"] = GetTrackingChannel(),
        });
    }

    public void Logout() => Channel.Logout();

    /// <summary>Reports an event, usually together with how the player stands.</summary>
    public void LogEvent(string eventName, Dictionary<string, object>? eventData, bool includeBaseData = true) =>
        Channel.LogEvent(eventName, includeBaseData ? GetCacheData(eventData) : eventData ?? []);

    /// <summary>A step of the first minutes, once for each player.</summary>
    public void TrackingGuide(int step)
    {
        // A step already in the player's saved list ends the method here, so neither a report nor
        // a save is repeated.
        var steps = UserDataManager.Instance.UserDataByID.GuideFunnelSteps;
        if (steps.Contains(step)) return;
        LogEvent("guide", new() { ["user_step_id"] = step });
        // Follows the report on purpose: if that throws, the step is not marked and can be
        // reported later. The save then keeps the mark for the next session.
        steps.Add(step);
        UserDataManager.Instance.SaveUserDataToLocalByID();
    }

    /// <summary>
    /// The number of formation changes arrives as stepTimes but is reported as set_formation_n.
    /// </summary>
    public void TrackingLevelStart(int levelType, int levelID, int stepTimes, int mergeTimes, bool isFirst, bool isCoutinuous) =>
        LogEvent("level_start", new()
        {
            ["level_type_n"] = levelType, ["level_id_n"] = levelID, ["set_formation_n"] = stepTimes,
            ["merge_times_n"] = mergeTimes, ["is_first_b"] = isFirst, ["is_coutinuous_b"] = isCoutinuous,
        });

    /// <summary>
    /// Passes the caller's list on without copying it, so it should not be changed while a channel
    /// may still hold the event.
    /// </summary>
    public void TrackingSoldierSnapshot(List<int> list) => LogEvent("soldiers_snapshot", new() { ["soldier_list"] = list });

    public void TrackingItemsSnapshot(int itemId, long count) =>
        LogEvent("items_snapshot", new() { ["item_id"] = itemId, ["item_quantity"] = count });

    public void TrackingHeroSnapshot(int heroId, int heroLv, int debrisCount) => LogEvent("heros_snapshot", new()
    {
        ["hero_id"] = heroId, ["hero_level_n"] = heroLv, ["hero_debris_quantity_n"] = debrisCount,
    });

    /// <summary>The connection was lost, and the game finds its way back.</summary>
    public void TrackAutoRetryLogin() => LogEvent("retry_loginIn", new()
    {
        ["playerId"] = PlayerProxy.Instance.UserId, ["game_version"] = "V" + GameVersion.MAIN,
    }, includeBaseData: false);

    /// <summary>
    /// Joins the event with the player's state at the moment of the call, not at the time a channel
    /// may send it. Each event gets a fresh log_id, which tells two otherwise equal events apart.
    /// </summary>
    static Dictionary<string, object> GetCacheData(Dictionary<string, object>? eventData)
    {
        var player = PlayerProxy.Instance;
        // Starts from a copy of the event's data, or from nothing if that is null. What follows
        // overwrites equal keys, so an event cannot bring its own player_id or game_version.
        return new(eventData ?? [])
        {
            ["deploy_platform"] = PlatformUtilBase.GetPlatform(),
            ["log_id"] = Guid.NewGuid().ToString(),
            ["client_id"] = PlatformUtilBase.GetUdid(),
            ["player_id"] = player.UserId,
            ["coins"] = player.CoinCount,
            ["gems"] = player.DiamondCount,
            ["player_level"] = PlayerLevelDataManager.Instance.GetPlayerLevel(),
            ["main_level_progress"] = player.CurrentLevel.Value,
            ["game_version"] = "V" + GameVersion.MAIN,
            ["client_time"] = DeviceClock.UtcNow.UtcDateTime,
            ["day_age"] = player.dayAge,
        };
    }
}
