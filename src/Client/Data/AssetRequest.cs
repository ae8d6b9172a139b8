using System.Text;
using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>Something that many may hold at once; it stays until all have let go.</summary>
public abstract class Reference
{
    public int refCount { get; private set; }

    public void Retain() => refCount++;

    /// <summary>Letting go of what nobody holds is a mistake, which must not cost the next one who holds it.</summary>
    public virtual void Release()
    {
        if (refCount > 0) refCount--;
        else Log.Error($"{this} was released too often.");
    }

    public bool IsUnused() => refCount < 1;
}

/// <summary>One load, shared and counted among all who asked for its address.</summary>
public class AssetRequest(AssetStore store, string url, Type assetType) : Reference, IAsyncWork
{
    const float BundleShare = .3f;

    Action<AssetRequest>? mCompleted;

    /// <summary>Each callback runs once, in a later frame than the load, also when nothing was found.</summary>
    public event Action<AssetRequest> completed
    {
        add
        {
            mCompleted += value;
            Store.LookAt(this);
        }
        remove => mCompleted -= value;
    }

    public string url { get; } = url;
    public Type assetType { get; } = assetType;
    public object? asset { get; protected internal set; }

    /// <summary>What went wrong; empty while nothing has.</summary>
    public string error { get; private set; } = "";

    public virtual bool isDone => !WaitsForBundles;

    /// <summary>From 0 to 1, of which its bundles are the first three tenths.</summary>
    public virtual float progress => isDone ? 1 : BundleShare * (bundle?.Family.Average(one => one.progress) ?? 0);

    bool IAsyncWork.Done => isDone;

    /// <summary>Its answer comes from outside; until then nothing can be done with it.</summary>
    internal virtual bool Waiting => WaitsForBundles;

    internal bool WaitsForBundles { get; set; }

    /// <summary>The bundle that the asset lies in, held as long as the asset is.</summary>
    internal BundleRequest? bundle { get; set; }

    private protected AssetStore Store { get; } = store;

    public override void Release()
    {
        base.Release();
        if (IsUnused()) Store.LookAt(this);
    }

    /// <summary>Holds the asset for as long as this object lives, or until the result is disposed.</summary>
    public IDisposable Require(SceneObject holder)
    {
        Retain();
        var hold = Disposable.Create(Release);
        holder.Bind(hold);
        return hold;
    }

    public override string ToString() => url;

    internal void Fail(string? reason = null)
    {
        error = reason ?? "error! file not exist:" + url;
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

    internal virtual void Unload()
    {
        asset = null;
        bundle?.Release();
        bundle = null;
    }
}

/// <summary>A text, a picture or bytes behind a web address.</summary>
public sealed class WebAssetRequest : AssetRequest
{
    // What becomes of the bytes that came, by the type that was asked for.
    static readonly Dictionary<Type, Func<byte[], object?>> sReaders = new()
    {
        [typeof(string)] = Encoding.UTF8.GetString, [typeof(Picture)] = Picture.Decode, [typeof(byte[])] = bytes => bytes,
    };

    public WebAssetRequest(AssetStore store, string url, Type assetType) : base(store, url, assetType) =>
        Network.Exchange(HttpMethod.Get, url, null, Take, Miss);

    public override bool isDone => asset != null || error != "";

    internal override bool Waiting => !isDone;

    public static bool IsWebAddress(string path) =>
        path.StartsWith("http://", StringComparison.Ordinal) || path.StartsWith("https://", StringComparison.Ordinal);

    internal override void Unload()
    {
        (asset as IDisposable)?.Dispose();
        base.Unload();
    }

    void Take(byte[] bytes)
    {
        asset = sReaders.GetValueOrDefault(assetType)?.Invoke(bytes);
        if (asset == null) Fail($"No {assetType.Name} is at {url}");
        Store.LookAt(this);
    }

    void Miss(string reason)
    {
        Fail($"{reason} {url}");
        Store.LookAt(this);
    }
}

/// <summary>A scene on its way. Nobody shares it; letting go of an additive one closes it.</summary>
public sealed class SceneAssetRequest(AssetStore store, string url, bool additive) : AssetRequest(store, url, typeof(Scene))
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
        base.Unload();
    }
}
