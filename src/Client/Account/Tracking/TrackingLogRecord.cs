/*
 * Holds one event as text fields with fixed JSON names, which serve both the upload and the save
 * file. The constructor with a type sets the type, data and number;
 * TrackingLogCacheManager.CacheRecord later stamps the id, time, adid, system and install version.
 * Fields nobody fills stay empty strings rather than null.
 */
using System.Text.Json.Serialization;

namespace OrvSDK;

/// <summary>An event for the game's own log service, under the names that the service reads.</summary>
public sealed class TrackingLogRecord
{
    /// <summary>For reading one back from the save file.</summary>
    public TrackingLogRecord() { }

    /// <summary>
    /// The counter is raised before it is read: with seqIndex at 4, the new record gets 5 and
    /// seqIndex stays 5. The parameterless constructor leaves the counter alone, so loading saved
    /// records uses up no numbers. The dictionary is kept, not copied, so AddData also changes the
    /// caller's.
    /// </summary>
    public TrackingLogRecord(string type, Dictionary<string, string>? data = null) =>
        (EventType, EventData, SeqNum) = (type, data ?? [], ++seqIndex);

    /// <summary>How many records have been made.</summary>
    public static uint seqIndex { get; set; }

    [JsonPropertyName("seqIndex")] public uint SeqNum { get; set; }
    /// <summary>
    /// The cache tells by this id which records are on their way, so it has to be unique and stay
    /// unchanged during an upload.
    /// </summary>
    [JsonPropertyName("logId")] public string LogId { get; set; } = "";
    [JsonPropertyName("clientReportTime")] public string ClientTimeStr { get; set; } = "";
    [JsonPropertyName("adid")] public string Adid { get; set; } = "";
    [JsonPropertyName("advertising_id")] public string AdvertisingId { get; set; } = "";
    [JsonPropertyName("platform")] public string Platform { get; set; } = "";
    [JsonPropertyName("version")] public string AppVersion { get; set; } = "";
    [JsonPropertyName("gameVersion")] public string GameVersion { get; set; } = "";
    [JsonPropertyName("installVersion")] public string InstallVersion { get; set; } = "";
    [JsonPropertyName("clientId")] public string ClientId { get; set; } = "";
    [JsonPropertyName("userId")] public string UserId { get; set; } = "";
    [JsonPropertyName("osVersion")] public string OSVersion { get; set; } = "";
    [JsonPropertyName("userCoins")] public string UserCoin { get; set; } = "";
    [JsonPropertyName("userDiamonds")] public string UserDiamond { get; set; } = "";
    [JsonPropertyName("userLevel")] public string UserLevel { get; set; } = "";
    [JsonPropertyName("type")] public string EventType { get; set; } = "";
    /// <summary>
    /// May be null after a record is read back; AddData then makes a new dictionary.
    /// </summary>
    [JsonPropertyName("data")] public Dictionary<string, string>? EventData { get; set; }

    /// <summary>An empty name or value changes nothing.</summary>
    public Dictionary<string, string>? AddData(string? keyName, string? value)
    {
        // A name that is already there gets the new value.
        if (!string.IsNullOrEmpty(keyName) && !string.IsNullOrEmpty(value)) (EventData ??= [])[keyName] = value;
        return EventData;
    }
}
