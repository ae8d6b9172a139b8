using System.Text.Json;
using Bi;
using OrvEngine;

namespace OrvGame;

// The way to a log service of the game's own. There is none, so nothing sets its address or makes records for it.
public sealed partial class TrackingManager
{
    const string LogIndexKey = "trackinglogindex";

    public string biUrl { get; set; } = "";

    static TrackingLogCacheManager Cache => TrackingLogCacheManager.Instance;

    /// <summary>Uploads a record, together with all that are left from uploads that failed.</summary>
    public void LogEvent(TrackingLogRecord? record)
    {
        if (record == null) return;
        var player = PlayerProxy.Instance;
        record.AppVersion = GameVersion.MAIN;
        (record.UserCoin, record.UserDiamond) = ($"{player.CoinCount}", $"{player.DiamondCount}");
        record.UserLevel = $"{player.CurrentLevel.Value}";
        Cache.CacheRecord(biUrl, record);
        if (Cache.FetchCachedRecords(biUrl) is { Count: > 0 } batch) Upload(biUrl, batch);
    }

    public void ForceSaveCachedRecords() => Cache.PersistCachedRecords(flush: true);

    public void SaveLogIndex() => GameHost.Current.Save.Set(LogIndexKey, TrackingLogRecord.seqIndex);

    public void LoadLogIndex() => TrackingLogRecord.seqIndex = GameHost.Current.Save.Get(LogIndexKey, TrackingLogRecord.seqIndex);

    static void Upload(string url, List<TrackingLogRecord> batch)
    {
        Cache.SetRecordIsSkipped(batch, true);
        Network.SendPost(url, new C2S_Log { LogData = JsonSerializer.Serialize(batch) }, _ =>
        {
            Cache.CleanCachedRecords(url, batch);
            Cache.PersistCachedRecords(flush: false);
        }, (_, _) =>
        {
            Cache.SetRecordIsSkipped(batch, false);
            Cache.PersistCachedRecords(flush: false);
        }, ignoreUserId: false, ignoreDistinctId: false);
    }
}
