/*
 * Stands between the game and whatever channel receives its reports. Login tells the channel who
 * plays and then describes the device and installation; after that, events pass through LogEvent,
 * which by default adds the player's current state from GetCacheData. The other parts of the class
 * build their events on these methods and on Channel. The manager keeps no queue: each call goes
 * straight to the channel that is set at that moment.
 */
using System.Runtime.InteropServices;
using OrvEngine;

namespace OrvGame;

/// <summary>Reports what players do, to learn where it is too hard or dull. Nothing leaves the machine by default.</summary>
public sealed partial class TrackingManager : Singleton<TrackingManager>
{
    /// <summary>
    /// Shared by game_version and install_version, so that the two can be compared as text.
    /// </summary>
    const string Version = "V" + GameVersion.MAIN;

    static readonly Dictionary<string, string> sChannels = new()
    {
        [GameVersion.CHANNEL_WEBSITE] = "official apk",
        [GameVersion.CHANNEL_STORE] = "store",
        [GameVersion.CHANNEL_SECOND_STORE] = "second_store",
    };

    /// <summary>
    /// Private, so that other classes cannot create a second manager with a channel of its own;
    /// they go through the singleton's Instance.
    /// </summary>
    TrackingManager() { }

    /// <summary>
    /// Replacing the channel does not repeat Init or Login on the new one. It should be set before
    /// those are called, or they must be called again.
    /// </summary>
    public TrackingChannelBase Channel { get; set; } = new PracticeTrackingChannel(writesLog: GameVersion.openConsole);

    public void Init() => Channel.Init();

    public string GetDistinctId() => Channel.GetDistinctId();

    /// <summary>
    /// A build whose channel is not in the table reports an empty name instead of failing.
    /// </summary>
    public static string GetTrackingChannel() => sChannels.GetValueOrDefault(GameVersion.CHANNEL, "");

    public void Login()
    {
        // The player is named first, so that the channel knows whom the properties that follow
        // belong to.
        Channel.Login(PlayerProxy.Instance.UserId);
        UserSetWhenStartApp();
        UserSetOnce();
    }

    public void Logout() => Channel.Logout();

    /// <summary>Reports an event, usually together with how the player stands.</summary>
    public void LogEvent(string eventName, Dictionary<string, object>? eventData, bool includeBaseData = true) =>
        Channel.LogEvent(eventName, includeBaseData ? GetCacheData(eventData) : eventData ?? []);

    /// <summary>The one place that every named click passes. Clicks are too many to report, so none is.</summary>
    public void TrackingClick(string pos) { }

    /// <summary>
    /// These are sent again at each login because they can change between sessions, for example
    /// after an update of the game or the system.
    /// </summary>
    void UserSetWhenStartApp()
    {
        var properties = new Dictionary<string, object>
        {
            ["deploy_platform"] = PlatformUtilBase.GetPlatform(),
            ["game_version"] = Version,
            ["advertising_id"] = PlatformUtilBase.GetAdvertisingId(),
            ["os_version"] = PlatformUtilBase.GetOsVersion(),
            ["install_store"] = PlatformUtilBase.GetInstallStore(),
            ["support2DArrayTex"] = true, // every version of OpenGL that the game starts on has them
        };
        // A channel may have no attribution to offer. The eight keys are then left out altogether,
        // not written as blanks.
        if (Channel.Attribution is { } attribution)
        {
            properties["trackerToken"] = attribution.TrackerToken;
            properties["trackerName"] = attribution.TrackerName;
            properties["network"] = attribution.Network;
            properties["creative"] = attribution.Creative;
            properties["clickLabel"] = attribution.ClickLabel;
            properties["campaign"] = attribution.Campaign;
            properties["adid"] = attribution.Adid;
            properties["adgroup"] = attribution.Adgroup;
        }
        Channel.UserSet(properties);
    }

    /// <summary>
    /// The channel keeps the first value of each, so install_version stays at the version of the
    /// first login even after updates. The shift by 20 turns bytes into mebibytes: 8,589,934,592
    /// becomes 8192. That figure is the memory available to the garbage collector, which can be
    /// less than the device has.
    /// </summary>
    void UserSetOnce() => Channel.UserSetOnce(new Dictionary<string, object>
    {
        ["install_version"] = Version,
        ["device_model"] = PlatformUtilBase.GetDeviceModel(),
        ["device_ram"] = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20),
        ["device_cpu"] = RuntimeInformation.ProcessArchitecture.ToString(),
        ["time_zone"] = TimeZoneInfo.Local.DisplayName,
        ["app_install_track"] = GetTrackingChannel(),
    });

    /// <summary>
    /// Works on a copy, so the caller's dictionary stays as it was. Without event data the result
    /// holds just the keys below.
    /// </summary>
    static Dictionary<string, object> GetCacheData(Dictionary<string, object>? eventData)
    {
        var player = PlayerProxy.Instance;
        // The entries below are written after the event's own and replace any with the same key,
        // so an event must not use names such as coins or ad_id for something else.
        return new(eventData ?? [])
        {
            ["deploy_platform"] = PlatformUtilBase.GetPlatform(),
            ["log_id"] = Guid.NewGuid().ToString(),
            ["client_id"] = PlatformUtilBase.GetUdid(),
            ["player_id"] = player.UserId,
            ["ad_id"] = PlatformUtilBase.GetAdid(),
            ["coins"] = player.CoinCount,
            ["gems"] = player.DiamondCount,
            ["player_level"] = PlayerLevelDataManager.Instance.GetPlayerLevel(),
            ["main_level_progress"] = player.CurrentLevel.Value,
            ["game_version"] = Version,
            ["client_time"] = DeviceClock.UtcNow.UtcDateTime,
            ["day_age"] = player.dayAge,
            ["build_id"] = GameVersion.BUILDTIME,
            ["advertising_id"] = PlatformUtilBase.GetAdvertisingId(),
        };
    }
}
