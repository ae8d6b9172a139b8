using System.Runtime.ExceptionServices;

namespace OrvEngine;

/// <summary>Where mistakes of game code end: each is told once, and the others' frame goes on.</summary>
public static class Faults
{
    // A mistake that never repeats itself word for word must not fill the memory.
    const int MostTold = 1000;

    static readonly HashSet<string> sTold = [];
    static ExceptionDispatchInfo? sFirst;

    /// <summary>Does something for one of many, whatever becomes of it.</summary>
    public static void Guard<T>(T subject, Action<T> step)
    {
        try
        {
            step(subject);
        }
        catch (Exception fault)
        {
            Report(fault);
        }
    }

    public static void Report(Exception fault)
    {
        sFirst ??= ExceptionDispatchInfo.Capture(fault);
        // The same one may come in every frame.
        if (sTold.Count < MostTold && sTold.Add(fault.ToString())) Log.Error(fault);
    }

    /// <summary>Throws the first mistake since the last call, for those who play without a person.</summary>
    internal static void Throw()
    {
        var first = sFirst;
        sFirst = null;
        first?.Throw();
    }

    internal static void Clear()
    {
        sTold.Clear();
        sFirst = null;
    }
}
