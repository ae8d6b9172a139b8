using System.Collections;

namespace OrvEngine;

/// <summary>A job that runs step by step over many frames.</summary>
/// <remarks>
/// It may yield null (go on next frame), a <see cref="Wait"/>, another routine's steps (run to their end first),
/// a <see cref="Routine"/> or an <see cref="IAsyncWork"/>.
/// </remarks>
public sealed class Routine
{
    readonly Stack<IEnumerator> mSteps = new();
    object? mWaiting;

    internal Routine(IEnumerator steps, Component? owner)
    {
        mSteps.Push(steps);
        Owner = owner;
    }

    public bool Finished { get; private set; }

    internal Component? Owner { get; }

    internal bool AtFrameEnd => mWaiting is Wait { Kind: Wait.Until.FrameEnd };

    public void Stop() => Finished = true;

    // A mistake ends the routine, not the frame.
    internal void Step()
    {
        try
        {
            GoOn();
        }
        catch (Exception fault)
        {
            Finished = true;
            Faults.Report(fault);
        }
    }

    void GoOn()
    {
        if (Finished) return;
        if (Owner is { } owner && !(owner.Alive && owner.Object.ActiveInTree))
        {
            Finished = true;
            return;
        }
        if (mWaiting is Wait wait && !wait.Over) return;
        if (mWaiting is Routine { Finished: false } or IAsyncWork { Done: false }) return;
        mWaiting = null;
        while (!Finished && mSteps.Count > 0)
        {
            if (!mSteps.Peek().MoveNext())
            {
                mSteps.Pop();
                continue;
            }
            if (Finished) return;
            if (mSteps.Peek().Current is IEnumerator nested)
            {
                mSteps.Push(nested);
                continue;
            }
            mWaiting = mSteps.Peek().Current;
            return;
        }
        Finished = true;
    }
}

/// <summary>Something that finishes by itself: a load, a download.</summary>
public interface IAsyncWork
{
    bool Done { get; }
}

/// <summary>What a routine may wait for.</summary>
public sealed class Wait
{
    internal enum Until { Game, Real, FrameEnd, Condition }

    readonly double mEnd;
    readonly Func<bool>? mCondition;

    Wait(Until kind, double end, Func<bool>? condition = null)
    {
        Kind = kind;
        mEnd = end;
        mCondition = condition;
    }

    internal Until Kind { get; }

    internal bool Over => Kind switch
    {
        Until.Game => Time.Now >= mEnd,
        Until.Real => Time.RealNow >= mEnd,
        Until.Condition => mCondition!(),
        _ => true,
    };

    /// <summary>Seconds of game time: stands still in a pause.</summary>
    public static Wait Seconds(double seconds) => new(Until.Game, Time.Now + seconds);

    public static Wait RealSeconds(double seconds) => new(Until.Real, Time.RealNow + seconds);

    /// <summary>Until late updates are done and before the frame is drawn.</summary>
    public static Wait FrameEnd() => new(Until.FrameEnd, 0);

    public static Wait For(Func<bool> condition) => new(Until.Condition, 0, condition);
}

static class Routines
{
    static readonly List<Routine> sAll = [];

    // The first step runs inside the call.
    public static Routine Start(IEnumerator steps, Component? owner)
    {
        var routine = new Routine(steps, owner);
        routine.Step();
        if (!routine.Finished) sAll.Add(routine);
        return routine;
    }

    public static void StopAll(Component owner)
    {
        foreach (var routine in sAll)
            if (routine.Owner == owner) routine.Stop();
    }

    public static void Step() => Step(frameEnd: false);

    public static void StepFrameEnd() => Step(frameEnd: true);

    public static int Count => sAll.Count;

    public static void Clear() => sAll.Clear();

    static void Step(bool frameEnd)
    {
        var count = sAll.Count;
        for (var i = 0; i < count && i < sAll.Count; i++)
            if (sAll[i].AtFrameEnd == frameEnd) sAll[i].Step();
        if (!frameEnd) sAll.RemoveAll(routine => routine.Finished);
    }
}
