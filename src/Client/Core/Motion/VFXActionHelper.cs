using OrvEngine;

namespace OrvGame;

/// <summary>Something that is seen for a while and then goes back to its pool.</summary>
public abstract class VFXActionHelper : Component
{
    /// <summary>The duration of a loop that lasts until somebody takes it back.</summary>
    public const float Endless = -1;

    bool mLoop;
    float mDuration;

    /// <summary>The pool that it came from; empty once it is back there.</summary>
    protected string VfxPath { get; private set; } = "";

    protected bool Showing => VfxPath != "";

    /// <summary>A loop lasts for so many seconds; anything else plays once.</summary>
    public VFXActionHelper SetLoop(bool loop, float duration)
    {
        (mLoop, mDuration) = (loop, duration);
        return this;
    }

    /// <summary>Once for each showing, whoever asks first.</summary>
    public virtual void Recycle()
    {
        if (!Showing || !Alive) return;
        var path = VfxPath;
        VfxPath = "";
        PoolSystem.Instance.Recycle(path, Object);
    }

    protected void Begin(string path) => (VfxPath, mLoop) = (path, false);

    /// <summary>Counts this frame; true when its time is over, or it has played.</summary>
    protected bool RunsOut() => mLoop
        ? mDuration != Endless && (mDuration -= Time.Delta) <= 0
        : GetComponent<EffectPlayer>() is not { Finished: false };
}
