using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>One load, shared and counted among all who asked for its address.</summary>
public class AssetRequest(string url, Type assetType) : IAsyncWork
{
    Action<AssetRequest>? mCompleted;

    /// <summary>Each callback runs once, in a later frame than the load, also when nothing was found.</summary>
    public event Action<AssetRequest> completed
    {
        add
        {
            mCompleted += value;
            Assets.LookAt(this);
        }
        remove => mCompleted -= value;
    }

    public string url { get; } = url;
    public Type assetType { get; } = assetType;
    public object? asset { get; protected internal set; }

    /// <summary>What went wrong; empty while nothing has.</summary>
    public string error { get; private set; } = "";

    public int refCount { get; private set; }

    public virtual bool isDone => true;

    bool IAsyncWork.Done => isDone;

    public void Retain() => refCount++;

    public void Release()
    {
        refCount--;
        if (IsUnused()) Assets.LookAt(this);
    }

    public bool IsUnused() => refCount < 1;

    internal void Fail()
    {
        error = "error! file not exist:" + url;
        Log.Error(error);
    }

    internal virtual void Finish()
    {
        var calls = mCompleted;
        mCompleted = null;
        foreach (var call in Delegate.EnumerateInvocationList(calls))
            try
            {
                call(this);
            }
            catch (Exception problem)
            {
                Log.Error(problem);
            }
    }

    internal virtual void Unload() => asset = null;
}

/// <summary>A scene on its way. Nobody shares it; letting go of an additive one closes it.</summary>
public sealed class SceneAssetRequest(string url, bool additive) : AssetRequest(url, typeof(Scene))
{
    public override bool isDone => asset != null || error != "";

    internal override void Finish()
    {
        if (!isDone)
        {
            if (Templates.Find(url) is { } template)
                asset = Scenes.Open(Path.GetFileNameWithoutExtension(url), () => template.Instantiate(), additive);
            else
                Fail();
        }
        base.Finish();
    }

    internal override void Unload()
    {
        if (additive && asset is Scene { Loaded: true } scene) Scenes.Close(scene);
    }
}

/// <summary>
/// The one store of loaded things, by address. Each load takes a reference that its caller gives back; what nobody holds any
/// more is dropped in the next frame.
/// </summary>
public sealed class Assets : ComponentSingleton<Assets>
{
    // How an asset of each type is read. Each answers null when nothing has that address.
    static readonly Dictionary<Type, Func<string, object?>> sReaders = new()
    {
        [typeof(Template)] = Templates.Find,
        [typeof(string)] = address => GameHost.Current.Content.ReadText(address),
        [typeof(byte[])] = address => GameHost.Current.Content.ReadBytes(address),
    };

    readonly Dictionary<string, AssetRequest> mAssets = [];
    readonly List<SceneAssetRequest> mScenes = [];
    List<AssetRequest> mChanged = [], mLooking = [];

    /// <summary>A second load of an address shares the first one's request, whatever type it names.</summary>
    public static AssetRequest? LoadAsset(string path, Type type) => Instance.Load(path, type);

    /// <summary>Opens a scene in the next frame: beside the others, or as the only one.</summary>
    public static SceneAssetRequest LoadSceneAsync(string path, bool additive)
    {
        var request = new SceneAssetRequest(path, additive);
        request.Retain();
        Instance.mScenes.Add(request);
        LookAt(request);
        return request;
    }

    public static void UnloadAsset(string path) =>
        (Instance.mAssets.GetValueOrDefault(path) ?? Instance.mScenes.Find(scene => scene.url == path))?.Release();

    public static bool IsAssetExist(string path) => GameHost.Current.Content.Exists(path) || Templates.Find(path) != null;

    /// <summary>Drops everything, also callbacks that have not run yet.</summary>
    public static void Clear()
    {
        Instance.mAssets.Clear();
        Instance.mScenes.Clear();
        Instance.mChanged.Clear();
    }

    /// <summary>Something about this request wants the next frame's attention.</summary>
    internal static void LookAt(AssetRequest request) => Instance.mChanged.Add(request);

    protected override void OnUpdate()
    {
        (mChanged, mLooking) = (mLooking, mChanged);
        foreach (var request in mLooking)
        {
            request.Finish();
            if (!request.IsUnused() || !Forget(request)) continue;
            request.Unload();
        }
        mLooking.Clear();
    }

    bool Forget(AssetRequest request) => request is SceneAssetRequest scene
        ? mScenes.Remove(scene)
        : mAssets.GetValueOrDefault(request.url) == request && mAssets.Remove(request.url);

    AssetRequest? Load(string path, Type type)
    {
        if (string.IsNullOrEmpty(path))
        {
            Log.Error("invalid path");
            return null;
        }
        if (!mAssets.TryGetValue(path, out var request))
        {
            mAssets[path] = request = new(path, type);
            if (sReaders.TryGetValue(type, out var read)) request.asset = read(path);
            if (request.asset == null) request.Fail();
        }
        request.Retain();
        return request;
    }
}
