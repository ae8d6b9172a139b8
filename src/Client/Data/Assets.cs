using OrvEngine;

namespace OrvGame;

/// <summary>The game's one store of loaded things. Each load takes a reference that its caller gives back.</summary>
public sealed class Assets : ComponentSingleton<Assets>
{
    // How an asset of each type is read. Each answers null when nothing has that address.
    static readonly Dictionary<Type, Func<string, BundleFile?, object?>> sReaders = new()
    {
        [typeof(Template)] = (address, _) => Templates.Find(address),
        [typeof(object)] = (address, _) => Templates.Find(address),
        [typeof(string)] = (address, bundle) => bundle != null ? bundle.ReadText(address) : Content.ReadText(address),
        [typeof(byte[])] = (address, bundle) => bundle != null ? bundle.Read(address) : Content.ReadBytes(address),
    };

    readonly AssetStore mStore = new(
        (path, type, bundle) => sReaders.GetValueOrDefault(type)?.Invoke(path, bundle), file => Content.Open(file));

    /// <summary>The name under which hosts publish content for this program.</summary>
    public static string platform => "Desktop";

    /// <summary>The folder of the bundles that came with the program.</summary>
    public static string basePath => Content.Folder;

    /// <summary>The folder of those that were downloaded.</summary>
    public static string updatePath => Path.Combine(GameHost.Current.DataFolder, ContentStore.PackageFolder, platform);

    public static AssetStore Store => Instance.mStore;

    public static IEnumerable<string> LoadedBundles => Store.LoadedBundles;

    static ContentStore Content => GameHost.Current.Content;

    /// <summary>The content in use answers from here on; any first load does the same.</summary>
    public static void Init() => _ = Instance;

    /// <summary>
    /// Takes the bundles of an update that has just been installed into use. Screens, drawings and data tables follow at the
    /// next start.
    /// </summary>
    public static void DoCompleted() => Instance.UseContent();

    public static void PutBundlePath(string bundleName, string path) => Store.BundlePaths[bundleName] = path;

    public static string? GetBundleName(string assetPath) => Store.GetBundleName(assetPath);

    public static AssetRequest? LoadAsset(string path, Type type) => Store.Load(path, type);

    public static AssetRequest? LoadAssetAsync(string path, Type type) => Store.Load(path, type, async: true);

    public static AssetRequest? LoadAssetInBundle(string path, string bundleName, Type type, bool async = false) =>
        Store.Load(path, type, async, bundleName);

    /// <summary>Opens a scene in the next frame: beside the others, or as the only one.</summary>
    public static SceneAssetRequest LoadSceneAsync(string path, bool additive) => Store.LoadScene(path, additive);

    public static void UnloadAsset(string path) => Store.Unload(path);

    public static bool IsAssetExist(string path) => Content.Exists(path) || Templates.Find(path) != null;

    public static string GetPlatformForBundles() => platform;

    protected override void OnCreated() => UseContent();

    protected override void OnUpdate() => mStore.Update();

    protected override void OnDestroyed() => mStore.Clear();

    void UseContent()
    {
        var (files, manifest, bundleOfPlace) = ContentVersionManager.Instance.InUse;
        // Without a list, whatever lies in the package's folder answers.
        if (files.Count == 0) return;
        foreach (var (name, path) in files) mStore.BundlePaths[name] = path;
        (mStore.bundleManifest, mStore.BundleOfPlace) = (manifest, bundleOfPlace);
        Content.Mount(files.Values);
    }
}
