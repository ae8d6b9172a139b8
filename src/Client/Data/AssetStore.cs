using OrvEngine;

namespace OrvGame;

/// <summary>
/// Keeps loaded things by their address and counts who holds them. What nobody holds any more is dropped at the next update, then
/// its bundle, then what that bundle needed.
/// </summary>
/// <param name="read">Finds an asset of a type, or null.</param>
public sealed class AssetStore(Func<string, Type, object?> read, BundleFamilyList bundles)
{
    readonly Dictionary<string, AssetRequest> mAssets = [];
    readonly Dictionary<string, BundleRequest> mBundles = [];
    readonly List<SceneAssetRequest> mScenes = [];
    List<AssetRequest> mChanged = [], mLooking = [];

    /// <summary>A second load of an address shares the first one's request, whatever type it names.</summary>
    public AssetRequest? Load(string path, Type type)
    {
        if (string.IsNullOrEmpty(path))
        {
            Log.Error("invalid path");
            return null;
        }
        if (!mAssets.TryGetValue(path, out var request))
        {
            request = WebAssetRequest.IsWebAddress(path) ? new WebAssetRequest(this, path, type) : Read(path, type);
            mAssets[path] = request;
        }
        request.Retain();
        return request;
    }

    public SceneAssetRequest LoadScene(string path, bool additive)
    {
        var request = new SceneAssetRequest(this, path, additive);
        request.Retain();
        mScenes.Add(request);
        LookAt(request);
        return request;
    }

    public IEnumerable<string> LoadedBundles => mBundles.Keys;

    /// <summary>Takes a bundle into use, and first those that it needs.</summary>
    public BundleRequest? LoadBundle(string name)
    {
        if (!mBundles.TryGetValue(name, out var request))
        {
            if (bundles.Find(name) is not { } family) return null;
            mBundles[name] = request = new(this, family) { asset = family };
            foreach (var needed in family.dependencies)
                if (LoadBundle(needed) is { } dependency) request.dependencies.Add(dependency);
        }
        request.Retain();
        return request;
    }

    public void Unload(string path) =>
        (mAssets.GetValueOrDefault(path) ?? mScenes.Find(scene => scene.url == path))?.Release();

    /// <summary>Calls back for what is done, and drops what nobody holds.</summary>
    public void Update()
    {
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
        foreach (var fetched in mAssets.Values.OfType<WebAssetRequest>()) fetched.Unload();
        mAssets.Clear();
        mBundles.Clear();
        mScenes.Clear();
        mChanged.Clear();
    }

    /// <summary>Something about this request wants the next update's attention.</summary>
    internal void LookAt(AssetRequest request) => mChanged.Add(request);

    AssetRequest Read(string path, Type type)
    {
        var request = new AssetRequest(this, path, type) { asset = read(path, type) };
        if (request.asset == null) request.Fail();
        else if (bundles.GetBundleName(path) is { } name) request.bundle = LoadBundle(name);
        return request;
    }

    // False when it was forgotten before.
    bool Forget(AssetRequest request) => request switch
    {
        SceneAssetRequest scene => mScenes.Remove(scene),
        BundleRequest bundle => mBundles.GetValueOrDefault(bundle.url) == bundle && mBundles.Remove(bundle.url),
        _ => mAssets.GetValueOrDefault(request.url) == request && mAssets.Remove(request.url),
    };
}
