/*
 * Runs each registered R3 work item once per Step and keeps it for the next only while its
 * MoveNext returns true.
 */
using R3;

namespace OrvEngine;

/// <summary>Gives streams their frames: "every value changed", "next frame".</summary>
public sealed class EngineFrameProvider : FrameProvider
{
    readonly List<IFrameRunnerWorkItem> mNext = [];
    List<IFrameRunnerWorkItem> mItems = [], mStaying = [];

    public static EngineFrameProvider Shared { get; } = new();

    public override long GetFrameCount() => Time.Frame;

    public override void Register(IFrameRunnerWorkItem callback) => mNext.Add(callback);

    internal void Step()
    {
        // Newcomers join only here, so one registered during the pass waits for the next Step.
        mItems.AddRange(mNext);
        mNext.Clear();
        // Count is read anew each round, so a Clear from within an item ends the pass.
        for (var i = 0; i < mItems.Count; i++)
        {
            var item = mItems[i];
            if (GoesOn(item)) mStaying.Add(item);
        }
        // One of them may have ended them all.
        if (mItems.Count == 0) mStaying.Clear();
        (mItems, mStaying) = (mStaying, mItems);
        mStaying.Clear();
    }

    static bool GoesOn(IFrameRunnerWorkItem item)
    {
        try
        {
            return item.MoveNext(Time.Frame);
        }
        catch (Exception fault)
        {
            // An item that throws is reported and dropped; the others still run.
            Faults.Report(fault);
            return false;
        }
    }

    internal int Count => mItems.Count + mNext.Count;

    internal void Clear()
    {
        mItems.Clear();
        mNext.Clear();
    }
}
