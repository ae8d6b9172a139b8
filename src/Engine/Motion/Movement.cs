namespace OrvEngine;

/// <summary>Something on its way. It follows game time, and ends without a word when its owner is gone.</summary>
public abstract class Movement
{
    private protected Movement(object? owner) => Owner = owner;

    public object? Owner { get; }

    public bool Finished { get; private set; }

    public bool Paused { get; set; }

    /// <summary>Runs on real time, also in a pause.</summary>
    public bool RealTime { get; set; }

    /// <summary>Called once at the end; a later one replaces it.</summary>
    public Action? Completed { get; set; }

    internal bool IsOrphan => Owner is Component { Alive: false } or SceneObject { Alive: false };

    /// <summary>Ends it where it stands; nobody is called.</summary>
    public void Kill() => Finished = true;

    /// <summary>Ends it if it belongs to this owner, in a sequence also the parts that do.</summary>
    internal virtual void KillOf(object owner)
    {
        if (Owner == owner) Kill();
    }

    internal void Tick()
    {
        if (IsOrphan) Kill();
        if (Finished || Paused) return;
        try
        {
            Advance(RealTime ? Time.RealDelta : Time.Delta);
        }
        catch (Exception fault)
        {
            Kill();
            Faults.Report(fault);
        }
    }

    /// <summary>Moves on; answers with the seconds that were left over after its end.</summary>
    internal abstract float Advance(float seconds);

    private protected void End()
    {
        if (Finished) return;
        Finished = true;
        Completed?.Invoke();
    }
}
