using OrvEngine;

namespace OrvGame;

/// <summary>
/// Keeps loaded things by their address and counts who holds them. What nobody holds any more is dropped at the next update, then
/// its bundle, then what that bundle needed.
/// </summary>
/// <param name="read">Finds an asset of a type, in its bundle if it has one; or null.</param>
/// <param name="open">Opens the file of a bundle, or gives null.</param>
public sealed class AssetStore(Func<string, Type, BundleFile?, object?> read, Func<string, BundleFile?> open)
{
    readonly Dictionary<string, AssetRequest> mAssets = [];
    readonly Dictionary<string, BundleRequest> mBundles = [];
    readonly List<SceneAssetRequest> mScenes = [];
    readonly List<BundleRequest> mBundlesToLoad = [], mBundlesLoading = [];
    readonly List<AssetRequest> mWaitingForBundles = [];
    List<AssetRequest> mChanged = [], mLooking = [];

    /// <summary>The file or web address of each bundle.</summary>
    public Dictionary<string, string> BundlePaths { get; } = [];

    public Dictionary<string, string> BundleOfPlace { get; set; } = [];

    public BundleManifest? bundleManifest { get; set; }

    /// <summary>The best one first.</summary>
    public List<string> activeVariants { get; } = [];

    /// <summary>The most bundles that load at once for those who can wait; 0 is no limit.</summary>
    public int MAX_BUNDLE_LOAD_SIZE_PERFREME { get; set; }

    public IEnumerable<string> LoadedBundles => mBundles.Values.Select(bundle => bundle.name);

    public string? GetBundleName(string address) => BundleOfPlace.GetValueOrDefault(ContentStore.Place(address));

    /// <summary>A second load of an address shares the first one's request, whatever type it names.</summary>
    /// <param name="bundleName">In place of the bundle that the lists name.</param>
    public AssetRequest? Load(string path, Type type, bool async = false, string? bundleName = null)
    {
        if (string.IsNullOrEmpty(path))
        {
            Log.Error("invalid path");
            return null;
        }
        if (!mAssets.TryGetValue(path, out var request))
        {
            bundleName ??= GetBundleName(path);
            if (bundleName == null && WebAssetRequest.IsWebAddress(path)) request = new WebAssetRequest(this, path, type);
            else Begin(request = new(this, path, type), bundleName, async);
            mAssets[path] = request;
        }
        else if (!async && mWaitingForBundles.Remove(request))
        {
            Hurry(request.bundle!);
            ReadOrWait(request);
        }
        request.Retain();
        return request;
    }

    public SceneAssetRequest LoadScene(string path, bool additive)
    {
        var request = new SceneAssetRequest(this, path, additive);
        request.Retain();
        mScenes.Add(request);
        Begin(request, GetBundleName(path), async: true);
        LookAt(request);
        return request;
    }

    /// <summary>Takes a bundle into use, and those that it needs.</summary>
    public BundleRequest? LoadBundle(string name, bool async = false)
    {
        if (string.IsNullOrEmpty(name))
        {
            Log.Error("assetBundleName == null");
            return null;
        }
        name = bundleManifest?.RemapVariantName(name, activeVariants) ?? name;
        var file = BundlePaths.GetValueOrDefault(name, name);
        if (!mBundles.TryGetValue(file, out var request))
        {
            mBundles[file] = request = new(this, name, file);
            foreach (var needed in bundleManifest?.GetAllDependencies(name) ?? [])
                if (LoadBundle(needed, async) is { } dependency) request.dependencies.Add(dependency);
            if (BundlePaths.ContainsKey(name)) mBundlesToLoad.Add(request);
            else request.Fail($"The bundle {name} has no file.");
        }
        if (!async || MAX_BUNDLE_LOAD_SIZE_PERFREME <= 0) Hurry(request);
        request.Retain();
        return request;
    }

    public void Unload(string path) =>
        (mAssets.GetValueOrDefault(path) ?? mScenes.Find(scene => scene.url == path))?.Release();

    /// <summary>Calls back for what is done, and drops what nobody holds.</summary>
    public void Update()
    {
        if (mBundlesToLoad.Count + mBundlesLoading.Count + mWaitingForBundles.Count > 0) UpdateBundles();
        (mChanged, mLooking) = (mLooking, mChanged);
        foreach (var request in mLooking)
        {
            if (request.Waiting) continue;
            request.Finish();
            if (request.IsUnused() && Forget(request)) request.Unload();
        }
        mLooking.Clear();
    }

    /// <summary>Drops everything, also callbacks that have not run yet.</summary>
    public void Clear()
    {
        foreach (var fetched in mAssets.Values.OfType<WebAssetRequest>().Concat<AssetRequest>(mBundlesLoading)) fetched.Unload();
        mAssets.Clear();
        mBundles.Clear();
        mScenes.Clear();
        mBundlesToLoad.Clear();
        mBundlesLoading.Clear();
        mWaitingForBundles.Clear();
        mChanged.Clear();
    }

    /// <summary>Something about this request wants the next update's attention.</summary>
    internal void LookAt(AssetRequest request) => mChanged.Add(request);

    internal BundleFile? Open(string file) => open(file);

    void Begin(AssetRequest request, string? bundleName, bool async)
    {
        if (bundleName != null) request.bundle = LoadBundle(bundleName, async);
        ReadOrWait(request);
    }

    void ReadOrWait(AssetRequest request)
    {
        request.WaitsForBundles = request.bundle?.Family.Any(bundle => !bundle.isDone) == true;
        if (request.WaitsForBundles) mWaitingForBundles.Add(request);
        else if (request.bundle is { error: not "" and var error }) request.Fail(error);
        else if (request is not SceneAssetRequest)
        {
            request.asset = read(request.url, request.assetType, request.bundle?.asset as BundleFile);
            if (request.asset == null) request.Fail();
        }
    }

    void UpdateBundles()
    {
        foreach (var bundle in mBundlesLoading) bundle.Poll();
        mBundlesLoading.RemoveAll(bundle => bundle.isDone);
        var places = MAX_BUNDLE_LOAD_SIZE_PERFREME > 0 ? MAX_BUNDLE_LOAD_SIZE_PERFREME - mBundlesLoading.Count : int.MaxValue;
        foreach (var bundle in mBundlesToLoad.Take(places).ToArray()) Start(bundle);
        var waiting = mWaitingForBundles.ToArray();
        mWaitingForBundles.Clear();
        foreach (var request in waiting)
        {
            ReadOrWait(request);
            LookAt(request);
        }
    }

    // Somebody can't wait for a free place.
    void Hurry(BundleRequest request)
    {
        foreach (var bundle in request.Family) Start(bundle);
    }

    void Start(BundleRequest bundle)
    {
        if (!mBundlesToLoad.Remove(bundle)) return;
        bundle.Start(bundleManifest?.hashes.GetValueOrDefault(bundle.name) ?? "");
        if (!bundle.isDone) mBundlesLoading.Add(bundle);
    }

    // False when it was forgotten before.
    bool Forget(AssetRequest request) => request switch
    {
        SceneAssetRequest scene => mScenes.Remove(scene),
        BundleRequest bundle => mBundles.GetValueOrDefault(bundle.url) == bundle && mBundles.Remove(bundle.url),
        _ => mAssets.GetValueOrDefault(request.url) == request && mAssets.Remove(request.url),
    };
}
