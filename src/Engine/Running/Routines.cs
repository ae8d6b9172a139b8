/*
 * Holds the unfinished routines and steps them in the order they joined, with a separate pass for
 * those that wait for the frame's end.
 */
using System.Collections;

namespace OrvEngine;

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
        // This only marks them, so a routine may call it during a pass; the next ordinary pass
        // removes them.
        foreach (var routine in sAll)
            if (routine.Owner == owner) routine.Stop();
    }

    public static void Step() => Step(frameEnd: false);

    public static void StepFrameEnd() => Step(frameEnd: true);

    public static int Count => sAll.Count;

    public static void Clear() => sAll.Clear();

    static void Step(bool frameEnd)
    {
        // Routines that join during a pass are first stepped in a later one.
        var count = sAll.Count;
        for (var i = 0; i < count && i < sAll.Count; i++)
            if (sAll[i].AtFrameEnd == frameEnd) sAll[i].Step();
        if (!frameEnd) sAll.RemoveAll(routine => routine.Finished);
    }
}
