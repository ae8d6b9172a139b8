using System.Collections;
using System.Text.Json;
using OrvEngine;

namespace OrvGame;

// The update: what the host has published, what of it is missing here, and fetching that. "versions.txt" is written when all
// that the game needs is whole, and a start goes by that file alone: until then the content that was there stays in use.
// Whatever reads or writes the disk runs on another thread, and only its result is taken on the game's.
public sealed partial class ContentVersionManager
{
    const string OTAPRE = "/p2e";

    // Each round ends with the queue's sixth failure.
    const int BackgroundRounds = 3;

    static readonly Lock sWriting = new();

    readonly HashSet<string> NeedDownloadBackgroundAssetList = [];
    DownloadFileManager? mDownloadManagerInLoading, mDownloadManagerInBackground;

    public Action? onDownloadCompleted { get; set; }

    /// <summary>Of the download that the game waits for: megabytes that have come, megabytes of all, completed.</summary>
    public Action<float, float, bool>? onDownloadProgress { get; set; }

    public Action? onDownloadFail { get; set; }

    public bool DownloadInBackgroundOn { get; set; } = true;

    /// <summary>Where content is published; the account service's address, unless another is set.</summary>
    public string downloadURL
    {
        get => field ?? NetworkConnectionManager.Instance.server_main_origin_address;
        set;
    }

    public string versionURL => downloadURL + "/ota";

    public BundleFamilyList? bundleFamiliesOta { get; private set; }

    /// <summary>What must be here before the update counts.</summary>
    public DownloadPkgInfo DownloadPkg { get; private set; } = new();

    public DownloadPkgInfo DownloadPkgBackground { get; private set; } = new();

    /// <summary>Why the last step that failed did so.</summary>
    public string LastError { get; private set; } = "";

    ContentVersion Published => serverVersion ?? throw new InvalidOperationException("No version has been asked for.");

    public string GetVersionURL() =>
        $"{versionURL}{OTAPRE}/{GameVersion.ENV_OTA}/{Assets.platform}/V{GameVersion.OTA_VERSION}/{VERSION}";

    public string GetDownloadURL(string filename) =>
        $"{downloadURL}{OTAPRE}/AssetBundles/V{Published.otaVersion}/{Assets.platform}/{filename}";

    public string GetTableConfigURL(string configName) =>
        $"{downloadURL}{OTAPRE}/TableConfigs/V{GameVersion.OTA_VERSION}/{configName}";

    /// <summary>Of the archive of all published content.</summary>
    public string GetPackageURL() => $"{downloadURL}{OTAPRE}/package";

    /// <summary>An empty answer means that there is nothing newer.</summary>
    public void DownloadServerVersion(Action onSuccess, Action onFail) => Fetch(GetVersionURL(), text =>
    {
        var version = text == "" ? localVersion : Parse<ContentVersion>(text);
        ContentNames.CheckVersion(version.otaVersion);
        return version;
    }, Expect, onSuccess, onFail);

    public bool CheckOtaNeedUpdate() => localVersion.otaVersion != Published.otaVersion || !File.Exists(SavedList(Published));

    public void DownloadOtaVersionList(Action downloadSucceed, Action downloadFailed)
    {
        var version = Published;
        Fetch(GetDownloadURL(OTA_VERSION_LIST), text =>
        {
            ContentNames.CheckVersion(version.otaVersion);
            var list = Parse<BundleFamilyList>(text);
            if (list.bundleFamilies.Count == 0) throw new JsonException("It names no bundle.");
            Save(SavedList(version), text);
            return list;
        }, list => bundleFamiliesOta = version.otaVersion == Published.otaVersion ? list : null, downloadSucceed, downloadFailed);
    }

    /// <summary>Fills both packages with what is missing. If the game waits for none of it, the update is installed.</summary>
    public IEnumerator CheckAssetCompleted(Action? callback, Action? onFail = null)
    {
        var (version, known, tablesURL) = (Published, bundleFamiliesOta, GetTableConfigURL(""));
        return Try("The comparison", () => Compare(known ?? ReadSavedList(version), tablesURL), missing =>
        {
            if (version.otaVersion != Published.otaVersion) throw new IOException("Another version was published meanwhile.");
            (bundleFamiliesOta, DownloadPkg, DownloadPkgBackground) = missing;
            NeedDownloadBackgroundAssetList.UnionWith(bundleFamiliesOta.bundleNameListDownloadInBackground);
        }, () =>
        {
            if (DownloadPkg.IsEmpty) Install(callback, onFail);
            else callback?.Invoke();
        }, onFail);
    }

    public void DownLoadInLoading()
    {
        mDownloadManagerInLoading?.Clear();
        var queue = mDownloadManagerInLoading = Start(DownloadPkg);
        var stopped = onDownloadFail;
        queue.onDownloadProgress = onDownloadProgress;
        queue.onDownloadCompleted = () => Install(onDownloadCompleted, stopped);
        queue.onDownloadFail = () =>
        {
            LastError = queue.LastError;
            stopped?.Invoke();
        };
        if (DownloadPkg.IsEmpty) MainThread.Post(queue.onDownloadCompleted);
    }

    /// <summary>What has not come after a few rounds is left for the next update.</summary>
    public void DownLoadInBackground()
    {
        mDownloadManagerInBackground?.Clear();
        var queue = mDownloadManagerInBackground = Start(DownloadPkgBackground);
        var rounds = 0;
        onDownloadCompleted = null;
        queue.SwitchOn = DownloadInBackgroundOn;
        queue.onDownloadCompleted = () => onDownloadCompleted?.Invoke();
        queue.onDownloadFail = () =>
        {
            if (++rounds < BackgroundRounds) queue.RetryWhenFailed();
        };
    }

    public void RetryDownloadWhenFailed()
    {
        // When all files have come, it was the installation that failed.
        if (mDownloadManagerInLoading is { Completed: true } whole) whole.onDownloadCompleted!();
        else mDownloadManagerInLoading?.RetryWhenFailed();
    }

    /// <summary>A bundle that has come gets the name that carries its hash; manifest and tables keep theirs.</summary>
    public void TaskDownCompleted(DownLoadFileTask task)
    {
        if (task.hash == "" || !File.Exists(task.targetPath)) return;
        var path = ContentNames.Downloaded(task.targetPath, task.hash);
        PatientFiles.Move(task.targetPath, path, overwrite: true);
        if (mBundles.Find(task.bundleName)?.hashValue == task.hash) Assets.PutBundlePath(task.bundleName, path);
    }

    /// <summary>Whether an asset can't be had yet, since its bundle comes in the background.</summary>
    public bool CheckBundleNeedDownload(string asset) => Assets.GetBundleName(asset) is { } name && (mAbsent.Contains(name)
        || (NeedDownloadBackgroundAssetList.Contains(name) && mDownloadManagerInBackground?.CheckAssetDownloadCompleted(name)
            is AssetDownloadState.Pending or AssetDownloadState.Downloading));

    static T Parse<T>(string text) =>
        JsonSerializer.Deserialize<T>(text, Strict) ?? throw new JsonException("otaList is null " + text);

    static void Save(string path, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        lock (sWriting) PrivateFiles.Write(path, text);
    }

    void Fetch<T>(string url, Func<string, T> read, Action<T> take, Action onSuccess, Action onFail) =>
        NetworkConnection.Instance.DoGet<string>(url,
            text => MainThread.StartRoutine(Try(Path.GetFileName(url), () => read(text), take, onSuccess, onFail)),
            reason =>
            {
                LastError = $"{Path.GetFileName(url)}: {reason}";
                onFail();
            }, autoRetry: true);

    // The step runs on another thread, all else on the game's.
    IEnumerator Try<T>(string what, Func<T> step, Action<T> take, Action? onSuccess, Action? onFail)
    {
        var work = MainThread.AwaitOutside(Task.Run(step));
        yield return Wait.For(() => work.IsCompleted);
        var next = onSuccess;
        try
        {
            take(work.GetAwaiter().GetResult());
        }
        catch (Exception problem) when (problem is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Warn(LastError = $"{what}: {problem.Message}");
            next = onFail;
        }
        next?.Invoke();
    }

    // A damaged one goes, so that the next try fetches it anew.
    BundleFamilyList ReadSavedList(ContentVersion version)
    {
        if (LoadTextFileObject<BundleFamilyList>(SavedList(version)) is { } list) return list;
        PatientFiles.Delete(SavedList(version));
        throw new JsonException("The saved list of bundles is damaged.");
    }

    (BundleFamilyList Published, DownloadPkgInfo Needed, DownloadPkgInfo Later) Compare(
        BundleFamilyList published, string tablesURL)
    {
        DownloadPkgInfo needed = new(), later = new();
        foreach (var family in published.bundleFamilies.Where(family => FileOf(family) == null))
            (published.bundleNameListDownloadInBackground.Contains(family.bundleName) ? later : needed)
                .AddOneAsset(family.bundleName, family.hashValue, new(family.length, family.hashValue));

        if (published.configMd5 != bundleFamiliesInPackage.configMd5 && !HasManifest(published))
            needed.AddOneAsset(Assets.platform, "", new(published.configSize, published.configMd5));

        for (var group = 0; group < TableVersion.Groups; group++)
        {
            var version = GetTableConfigValue(group);
            if (string.IsNullOrEmpty(version) || version == tableLocalInpackageVersion.GetGroupMd5ByGroupId(group)) continue;
            var (name, file) = ContentNames.Tables(group, version)
                ?? throw new JsonException($"\"{version}\" is no version of data tables.");
            if (!file.IsMetBy(Updated(name))) needed.AddOneAsset(name, "", file, tablesURL + name);
        }
        return (published, needed, later);
    }

    DownloadFileManager Start(DownloadPkgInfo package)
    {
        var queue = new DownloadFileManager { TotalSize = package.GetSize() };
        foreach (var (asset, hash, expected, url) in package.AssetsList)
            queue.AddTask(new(asset, url != "" ? url : GetDownloadURL(asset), Updated(asset), hash)
            {
                Expected = expected, downCompletedCallBack = TaskDownCompleted,
            });
        DownloadFileSystem.Instance.Register(queue);
        return queue;
    }

    void Install(Action? onSuccess, Action? onFail)
    {
        var (version, list) = (Published, bundleFamiliesOta!);
        var tables = TableVersion.Of(group =>
            GetTableConfigValue(group) is { Length: > 0 } published ? published : mTables.GetGroupMd5ByGroupId(group));
        MainThread.StartRoutine(Try("The installation", () => SaveVersions(version, list, tables),
            bundles => (localVersion, mBundles, mTables, InUse) = (version, list, tables, bundles), onSuccess, onFail));
    }

    BundleSet SaveVersions(ContentVersion version, BundleFamilyList list, TableVersion tables)
    {
        if (list.bundleFamilies.Find(family => FileOf(family) == null
            && !list.bundleNameListDownloadInBackground.Contains(family.bundleName)) is { } foreign)
            throw new IOException($"{foreign.bundleName} is no bundle of this game.");
        Save(Updated(VERSION), JsonSerializer.Serialize(version with { Installed = new(mPackagedVersion, tables) }));
        if (list.configMd5 == bundleFamiliesInPackage.configMd5) PatientFiles.Delete(Updated(Assets.platform));
        return Gather(list);
    }
}
