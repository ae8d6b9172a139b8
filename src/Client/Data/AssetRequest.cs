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
