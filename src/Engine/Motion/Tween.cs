namespace OrvEngine;

/// <summary>A value on its way. It follows game time, and ends without a word when its owner is gone.</summary>
public class Tween
{
    readonly Action<float>? mStep;
    readonly Easing mEase;
    float mTime;

    internal Tween(float seconds, Action<float>? step, Easing? ease, object? owner)
    {
        Seconds = seconds;
        mStep = step;
        mEase = ease ?? Ease.OutQuad;
        Owner = owner;
    }

    public float Seconds { get; protected set; }

    public object? Owner { get; }

    public bool Finished { get; private set; }

    public bool Paused { get; set; }

    /// <summary>Runs on real time, also in a pause.</summary>
    public bool RealTime { get; set; }

    /// <summary>How often it runs, and whether every second time leads back.</summary>
    public int Rounds { get; set; } = 1;

    public bool BackAndForth { get; set; }

    /// <summary>Starts again at its end until somebody ends it.</summary>
    public bool Endless { get; set; }

    /// <summary>Waits before it begins.</summary>
    public float Delay { get; set; }

    /// <summary>Called once at the end; a later one replaces it.</summary>
    public Action? Completed { get; set; }

    /// <summary>Ends it where it stands; nobody is called.</summary>
    public void Kill() => Finished = true;

    /// <summary>Jumps to the end and tells so.</summary>
    public void Complete()
    {
        if (Finished) return;
        Endless = false;
        Advance(MathF.Max(0, Delay + Seconds * Rounds - mTime));
    }

    /// <summary>Ends it if it belongs to this owner, in a sequence also the parts that do.</summary>
    internal virtual void KillOf(object owner)
    {
        if (Owner == owner) Kill();
    }

    internal void Tick()
    {
        if (Finished || Paused) return;
        if (Owner is Component { Alive: false } or SceneObject { Alive: false })
        {
            Kill();
            return;
        }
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
    internal virtual float Advance(float seconds)
    {
        mTime += seconds;
        var run = mTime - Delay;
        if (run < 0) return 0;
        var rounds = Seconds > 0 ? run / Seconds : Rounds;
        var over = !Endless && rounds >= Rounds;
        var round = over ? Rounds - 1 : (int)rounds;
        var share = over ? 1 : rounds - round;
        mStep?.Invoke(mEase(BackAndForth && round % 2 == 1 ? 1 - share : share));
        if (!over) return 0;
        End();
        return run - Seconds * Rounds;
    }

    protected void End()
    {
        if (Finished) return;
        Finished = true;
        Completed?.Invoke();
    }
}

/// <summary>Movements one after the other, each of which may have company.</summary>
public sealed class TweenSequence : Tween
{
    readonly List<List<Tween>> mSteps = [];
    int mAt;

    internal TweenSequence(object? owner) : base(0, null, null, owner) { }

    public TweenSequence Append(Tween tween)
    {
        Tweens.Release(tween);
        mSteps.Add([tween]);
        return this;
    }

    /// <summary>Runs beside the last appended one.</summary>
    public TweenSequence Join(Tween tween)
    {
        if (mSteps.Count == 0) return Append(tween);
        Tweens.Release(tween);
        mSteps[^1].Add(tween);
        return this;
    }

    public TweenSequence Pause(float seconds) => Append(new Tween(seconds, null, null, null));

    public TweenSequence Then(Action action) => Append(new Tween(0, null, null, null) { Completed = action });

    internal override void KillOf(object owner)
    {
        base.KillOf(owner);
        foreach (var step in mSteps)
            foreach (var tween in step) tween.KillOf(owner);
    }

    internal override float Advance(float seconds)
    {
        while (mAt < mSteps.Count)
        {
            var left = float.MaxValue;
            foreach (var tween in mSteps[mAt])
                if (!tween.Finished)
                {
                    var over = tween.Advance(seconds);
                    left = MathF.Min(left, tween.Finished ? over : -1);
                }
            if (Finished || left < 0) return 0;
            seconds = left == float.MaxValue ? seconds : left;
            mAt++;
        }
        End();
        return seconds;
    }
}

/// <summary>Starts movements and drives them.</summary>
public static class Tweens
{
    static readonly List<Tween> sAll = [];

    /// <summary>Calls the step with shares from 0 to 1 (an easing may leave that range for a moment).</summary>
    public static Tween Run(float seconds, Action<float> step, Easing? ease = null, object? owner = null) =>
        Add(new Tween(seconds, step, ease, owner));

    public static TweenSequence Sequence(object? owner = null)
    {
        var sequence = new TweenSequence(owner);
        Add(sequence);
        return sequence;
    }

    /// <summary>Ends all movements of this owner where they stand.</summary>
    public static void Kill(object owner)
    {
        for (var i = 0; i < sAll.Count; i++) sAll[i].KillOf(owner);
    }

    internal static void Step()
    {
        var count = sAll.Count;
        for (var i = 0; i < count && i < sAll.Count; i++) sAll[i].Tick();
        sAll.RemoveAll(static tween => tween.Finished);
    }

    internal static int Count => sAll.Count;

    // A sequence drives its own parts.
    internal static void Release(Tween tween) => sAll.Remove(tween);

    internal static void Clear() => sAll.Clear();

    static Tween Add(Tween tween)
    {
        sAll.Add(tween);
        return tween;
    }
}
