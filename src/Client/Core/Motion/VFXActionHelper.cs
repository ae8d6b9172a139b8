using OrvEngine;

namespace OrvGame;

/// <summary>Something that is seen for a while and then goes back to its pool.</summary>
public abstract class VFXActionHelper : Component
{
    string mPath = "";

    protected bool Showing => mPath != "";

    /// <summary>Once for each showing, whoever asks first.</summary>
    public virtual void Recycle()
    {
        if (!Showing || !Alive) return;
        var path = mPath;
        mPath = "";
        PoolSystem.Instance.Recycle(path, Object);
    }

    protected void Begin(string path) => mPath = path;
}
