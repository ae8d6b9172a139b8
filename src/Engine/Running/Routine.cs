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
    int mFrame = -1;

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
        // One that somebody began earlier in this frame has had its step.
        if (mFrame == Time.Frame && !AtFrameEnd) return;
        if (mWaiting is Wait wait && !wait.Over) return;
        if (mWaiting is Routine { Finished: false } or IAsyncWork { Done: false }) return;
        (mWaiting, mFrame) = (null, Time.Frame);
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
