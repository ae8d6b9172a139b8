using System.Text.Json;
using OrvEngine;

namespace OrvGame;

/// <summary>
/// Knows the content that came with the program, the update that is installed on top of it, and what the servers expect.
/// Here: what a start reads.
/// </summary>
public sealed partial class ContentVersionManager : Singleton<ContentVersionManager>
{
    const string VERSION = "versions.txt", TABLEVERSION = "tableVersion.txt";
    const string OTA_INPACKAGE_LIST = "inpackageversion.json", OTA_VERSION_LIST = "otaversion.json";

    /// <summary>For all records of the content: a null where none may be is damage.</summary>
    internal static readonly JsonSerializerOptions Strict = new() { RespectNullableAnnotations = true };

    // Held here, since an update reads and writes on other threads.
    readonly ContentStore mContent = GameHost.Current.Content;
    readonly string mUpdateFolder = Assets.updatePath;

    // Of the content in use: the installed update's, or else the package's.
    BundleFamilyList mBundles = null!;
    TableVersion mTables = null!;

    // Bundles of which this run began without any file. Scenes are read at a start, so theirs are missing until the next.
    HashSet<string> mAbsent = [];
    string? mPackagedVersion;

    ContentVersionManager() { }

    /// <summary>Of the content in use.</summary>
    public ContentVersion localVersion { get; private set; } = null!;

    public TableVersion tableLocalInpackageVersion { get; private set; } = null!;

    public BundleFamilyList bundleFamiliesInPackage { get; private set; } = null!;

    /// <summary>What the servers expect; none until they have said so.</summary>
    public ContentVersion? serverVersion { get; private set; }

    public TableVersion? serverTableVersion { get; private set; }

    public BundleSet InUse { get; private set; } = null!;

    public override void OnSingletonInit()
    {
        localVersion = LoadTextFileObject<ContentVersion>(GetDataPath(VERSION)) ?? new();
        mPackagedVersion = localVersion.otaVersion;
        mTables = tableLocalInpackageVersion = LoadTextFileObject<TableVersion>(GetDataPath(TABLEVERSION)) ?? new();
        mBundles = bundleFamiliesInPackage = LoadTextFileObject<BundleFamilyList>(GetDataPath(OTA_INPACKAGE_LIST)) ?? new();
        ReadInstalledUpdate();
        InUse = Gather(mBundles);
        mAbsent = [.. mBundles.bundleFamilies.Select(family => family.bundleName).Except(InUse.Files.Keys)];
    }

    /// <summary>The servers have named their content, and the data tables of each group of players.</summary>
    public void SetServerVesion(string version, IReadOnlyDictionary<int, string> tableConfigs)
    {
        Expect(new() { otaVersion = version });
        SetServerTables(tableConfigs);
    }

    public void SetServerTables(IReadOnlyDictionary<int, string> tableConfigs) =>
        serverTableVersion = TableVersion.Of(group => tableConfigs.GetValueOrDefault(group));

    /// <summary>Nothing newer is expected.</summary>
    public void SimServerVersion() => Expect(localVersion);

    public string? GetTableConfigValue(int abTestId) => serverTableVersion?.GetGroupMd5ByGroupId(abTestId);

    /// <summary>The data tables of a group of players, unpacked; null when their file is missing or damaged.</summary>
    public byte[]? LoadTables(int abTestId)
    {
        if (ContentNames.Tables(abTestId, mTables.GetGroupMd5ByGroupId(abTestId)) is not var (name, expected))
        {
            Log.Error($"The version of the data tables of group {abTestId} is unknown.");
            return null;
        }
        var path = File.Exists(GetDataPath(name)) ? GetDataPath(name) : Updated(name);
        if (!expected.IsMetBy(path))
        {
            Log.Error(File.Exists(path) ? $"{name} is damaged." : "read asset fail : " + name);
            return null;
        }
        return CompressionTool.DecompressBytes(File.ReadAllBytes(path)).ToArray();
    }

    // In the package; an update has a folder of its own.
    string GetDataPath(string name) => Path.Combine(mContent.Folder, name);

    string Updated(string name) => Path.Combine(mUpdateFolder, name);

    string SavedList(ContentVersion version) => Updated($"otaversion_{version.otaVersion}.json");

    string Downloaded(BundleFamily family) => Updated(ContentNames.Downloaded(family.bundleName, family.hashValue));

    bool HasManifest(BundleFamilyList list) => CommonUtils.GetFileMd5(Updated(Assets.platform)) == list.configMd5;

    // Null for a record that is missing or unreadable.
    static T? LoadTextFileObject<T>(string path) where T : class
    {
        try
        {
            return File.Exists(path) ? JsonSerializer.Deserialize<T>(File.ReadAllText(path), Strict) : null;
        }
        catch (Exception problem) when (problem is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Error($"{Path.GetFileName(path)}: {problem.Message}");
            return null;
        }
    }

    // An update counts whole or not at all, and only on the package that it was made for: a new program brings newer content.
    void ReadInstalledUpdate()
    {
        if (LoadTextFileObject<ContentVersion>(Updated(VERSION)) is not { Installed: { } installed } version
            || installed.OnPackage != mPackagedVersion) return;
        if (LoadTextFileObject<BundleFamilyList>(SavedList(version)) is { } list && list.bundleFamilies.All(family =>
            FileOf(family) != null || list.bundleNameListDownloadInBackground.Contains(family.bundleName)))
            (localVersion, mBundles, mTables) = (version, list, installed.Tables);
        else Log.Warn($"The content {version.otaVersion} is damaged, so the program's own is used.");
    }

    // A downloaded file was checked when it came; from then on its name, its length and its index vouch for it.
    string? FileOf(BundleFamily family)
    {
        if (bundleFamiliesInPackage.Find(family.bundleName)?.hashValue == family.hashValue) return GetDataPath(family.bundleName);
        var path = Downloaded(family);
        return new ExpectedFile(family.length).HasLength(path) && mContent.Open(path) != null ? path : null;
    }

    // For a bundle that is still on its way, the packaged one stands in.
    BundleSet Gather(BundleFamilyList list)
    {
        var files = new OrderedDictionary<string, string>();
        foreach (var family in list.bundleFamilies)
            if (FileOf(family) is { } path) files[family.bundleName] = path;
            else if (bundleFamiliesInPackage.Find(family.bundleName) != null)
                files[family.bundleName] = GetDataPath(family.bundleName);
        var manifest = list.configMd5 != bundleFamiliesInPackage.configMd5 && HasManifest(list)
            ? Updated(Assets.platform) : GetDataPath(Assets.platform);
        return new(files, files.Count > 0 ? BundleManifest.Load(manifest) : null, list.RetrieveAsset2BundleList());
    }

    void Expect(ContentVersion version)
    {
        if (version.otaVersion != serverVersion?.otaVersion)
        {
            // What is on its way belongs to a version that nobody wants any more.
            mDownloadManagerInLoading?.Clear();
            bundleFamiliesOta = null;
        }
        serverVersion = version;
    }
}
