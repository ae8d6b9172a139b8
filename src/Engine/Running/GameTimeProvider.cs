/*
 * Keeps timers in one list and runs their callbacks inside Step, on the thread that calls it. Both
 * providers start their timers in this list; these differ only in the clock that they read, game
 * time or real time. A timer fires at most once in a Step, however many periods have passed, and a
 * disposed one is dropped at the end of it.
 */
namespace OrvEngine;

/// <summary>Lets timers of streams count game time, and call back on the main thread between updates and clips.</summary>
public sealed class GameTimeProvider : TimeProvider
{
    readonly List<Timer> mTimers = [];

    public static GameTimeProvider Shared { get; } = new();

    /// <summary>For timers that must go on while the game is paused.</summary>
    public static TimeProvider Unscaled { get; } = new UnscaledTimers();

    public override long TimestampFrequency => 1_000_000;

    public override long GetTimestamp() => (long)(Time.Now * TimestampFrequency);

    public override DateTimeOffset GetUtcNow() => DateTimeOffset.UnixEpoch.AddSeconds(Time.Now);

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) =>
        Start(new(callback, state, static () => Time.Now), dueTime, period);

    internal void Step()
    {
        // Timers that a callback starts wait for the next Step. The second test in the loop covers
        // a callback that clears the list.
        var count = mTimers.Count;
        for (var i = 0; i < count && i < mTimers.Count; i++) mTimers[i].Step();
        mTimers.RemoveAll(timer => timer.Over);
    }

    internal int Count => mTimers.Count;

    internal void Clear() => mTimers.Clear();

    Timer Start(Timer timer, TimeSpan dueTime, TimeSpan period)
    {
        timer.Change(dueTime, period);
        mTimers.Add(timer);
        return timer;
    }

    sealed class UnscaledTimers : TimeProvider
    {
        public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) =>
            Shared.Start(new(callback, state, static () => Time.RealNow), dueTime, period);
    }

    sealed class Timer(TimerCallback callback, object? state, Func<double> now) : ITimer
    {
        double mDue = double.PositiveInfinity, mPeriod;

        public bool Over { get; private set; }

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            mDue = dueTime == Timeout.InfiniteTimeSpan ? double.PositiveInfinity : now() + dueTime.TotalSeconds;
            // With 0 the timer fires once, yet stays listed until it is disposed, so Change can
            // set it going again.
            mPeriod = period == Timeout.InfiniteTimeSpan ? 0 : period.TotalSeconds;
            return !Over;
        }

        public void Step()
        {
            if (Over || now() < mDue) return;
            // Set before the callback, so that a Change made there stands. With a period of 1, a
            // timer due at 5 and run at 5.3 is next due at 6; run at 8.2, at 9.2.
            mDue = mPeriod > 0 ? mDue + mPeriod : double.PositiveInfinity;
            // What was missed while the machine slept is not made up for.
            if (mDue <= now()) mDue = now() + mPeriod;
            try
            {
                callback(state);
            }
            catch (Exception fault)
            {
                Faults.Report(fault);
            }
        }

        public void Dispose() => Over = true;

        public ValueTask DisposeAsync()
        {
            Dispose();
            return default;
        }
    }
}
