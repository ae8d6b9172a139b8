using OrvEngine;
using OrvGame;

namespace OrvSDK;

/// <summary>Keeps the records for each address until their upload has succeeded.</summary>
public sealed class TrackingLogCacheManager : Singleton<TrackingLogCacheManager>
{
    const string SaveKey = "tracking.log.cache.key";
    const int MostRecords = 100;
    const double SecondsBetweenSaves = 60;

    // The ids of those that are on their way. After a restart none is.
    readonly HashSet<string> skipCacheRecords = [];

    Dictionary<string, TrackingLogRecordWrapper?> cacheRecords = [];
    string installVersion = "";
    double lastCacheLogTime = Time.RealNow;

    TrackingLogCacheManager() { }

    /// <summary>Takes up what an earlier run has saved.</summary>
    public void InitManager() => cacheRecords = GameHost.Current.Save.Get(SaveKey, cacheRecords);

    public void SetInstallVersion(string version) => installVersion = version;

    public TrackingLogRecordWrapper GetCacheForUrl(string url) =>
        cacheRecords[url] = cacheRecords.GetValueOrDefault(url) ?? new();

    /// <summary>Stamps a record and keeps it; when the cache is full, it is only counted.</summary>
    public void CacheRecord(string url, TrackingLogRecord record)
    {
        record.LogId = Guid.NewGuid().ToString();
        record.ClientTimeStr = TimeUtils.GetUtcTimeStringISO8601();
        record.Adid = PlatformUtilBase.GetAdid();
        record.OSVersion = PlatformUtilBase.GetOsVersion();
        record.InstallVersion = installVersion;
        var cache = GetCacheForUrl(url);
        cache.SeqNum++;
        if (cache.Records.Count < MostRecords) cache.Records.Add(record);
    }

    /// <summary>Those that are not on their way, in the order in which they came.</summary>
    public List<TrackingLogRecord> FetchCachedRecords(string url) =>
        GetCacheForUrl(url).Records.FindAll(record => !IsSkipRecord(record));

    public void SetRecordIsSkipped(IEnumerable<TrackingLogRecord> records, bool isSkip)
    {
        var ids = records.Select(record => record.LogId);
        if (isSkip) skipCacheRecords.UnionWith(ids);
        else skipCacheRecords.ExceptWith(ids);
    }

    public bool IsSkipRecord(TrackingLogRecord record) => skipCacheRecords.Contains(record.LogId);

    /// <summary>Forgets records that have arrived; those that came meanwhile stay.</summary>
    public void CleanCachedRecords(string url, IReadOnlyCollection<TrackingLogRecord> sent)
    {
        SetRecordIsSkipped(sent, false);
        GetCacheForUrl(url).Records.RemoveAll(sent.Contains);
    }

    /// <summary>For a deleted account. No record says whose it is, so all of them go.</summary>
    public void Forget()
    {
        cacheRecords.Clear();
        PersistCachedRecords(flush: true);
    }

    /// <summary>At most once a minute, unless it is flushed.</summary>
    public void PersistCachedRecords(bool flush)
    {
        if (!flush && Time.RealNow - lastCacheLogTime <= SecondsBetweenSaves) return;
        lastCacheLogTime = Time.RealNow;
        GameHost.Current.Save.Set(SaveKey, cacheRecords);
    }

    /// <summary>The records of one address.</summary>
    public sealed class TrackingLogRecordWrapper
    {
        public List<TrackingLogRecord> Records = [];

        /// <summary>How many were ever offered, kept or not.</summary>
        public uint SeqNum;
    }
}
