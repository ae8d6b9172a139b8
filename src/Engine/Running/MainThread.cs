using System.Collections;
using System.Collections.Concurrent;

namespace OrvEngine;

/// <summary>The thread that all game code runs on. Others hand their results over here.</summary>
public static class MainThread
{
    static readonly ConcurrentQueue<Action> sPosted = new();
    static readonly SemaphoreSlim sNews = new(0);
    static readonly TimeSpan sLongestAnswer = TimeSpan.FromMinutes(1);
    static int sAwaited, sOwed, sRound, sRun;

    /// <summary>Each frame reads the answers to all that was asked before, whether they take long or not.</summary>
    internal static bool IsInLockstep { get; set; }

    /// <summary>Runs the action in a later turn of the frame loop, in the order of posting. From any thread.</summary>
    public static void Post(Action action)
    {
        sPosted.Enqueue(action);
        sNews.Release();
    }

    /// <summary>Runs a routine that outlives every scene.</summary>
    public static Routine StartRoutine(IEnumerator steps) => Routines.Start(steps, null);

    /// <summary>
    /// Tells that somebody outside owes an answer. A host without a window lets its clock stand until then,
    /// since there a minute of play takes a moment and every answer would come too late. Dispose it on the answer.
    /// </summary>
    public static IDisposable AwaitOutside()
    {
        Interlocked.Increment(ref sAwaited);
        return new Awaited(sRun, sRound);
    }

    /// <summary>The same for work on another thread, until it has ended.</summary>
    public static TWork AwaitOutside<TWork>(TWork work) where TWork : Task
    {
        var awaited = AwaitOutside();
        work.ContinueWith(_ => Post(awaited.Dispose), TaskScheduler.Default);
        return work;
    }

    /// <summary>An answer from outside is owed, or has come and is not read yet.</summary>
    public static bool IsAwaiting => Volatile.Read(ref sAwaited) > 0 || !sPosted.IsEmpty;

    internal static void RunPosted()
    {
        if (IsInLockstep && Volatile.Read(ref sAwaited) > 0)
        {
            ReadAnswers();
            return;
        }
        // What is posted meanwhile waits for the next frame, so an action may post itself again.
        for (var left = sPosted.Count; left > 0 && sPosted.TryDequeue(out var action); left--)
            Faults.Guard(action, static posted => posted());
    }

    /// <summary>While an answer is owed, waits until something has come from outside, but no longer than this.</summary>
    public static void WaitForOutside(TimeSpan longest)
    {
        while (sNews.Wait(0)) { }
        if (Volatile.Read(ref sAwaited) > 0 && sPosted.IsEmpty) sNews.Wait(longest);
    }

    internal static void Clear()
    {
        sPosted.Clear();
        sAwaited = 0;
        sRun++;
        IsInLockstep = false;
    }

    // What they lead to asking is answered in the next frame: now, it would depend on the machine whether that comes in time.
    static void ReadAnswers()
    {
        sOwed = sAwaited;
        sRound++;
        while (sOwed > 0)
            if (sPosted.TryDequeue(out var action)) Faults.Guard(action, static posted => posted());
            else if (!sNews.Wait(sLongestAnswer)) return;
    }

    // An answer to an earlier host changes nothing for this one.
    sealed class Awaited(int run, int round) : IDisposable
    {
        int mDone;

        public void Dispose()
        {
            if (Interlocked.Exchange(ref mDone, 1) != 0 || run != sRun) return;
            Interlocked.Decrement(ref sAwaited);
            if (round != sRound) Interlocked.Decrement(ref sOwed);
        }
    }
}
