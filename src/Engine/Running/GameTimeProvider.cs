namespace OrvEngine;

/// <summary>Lets timers of streams count game time, and call back on the main thread between updates and clips.</summary>
public sealed class GameTimeProvider : TimeProvider
{
    readonly List<Timer> mTimers = [];

    public static GameTimeProvider Shared { get; } = new();

    public override long TimestampFrequency => 1_000_000;

    public override long GetTimestamp() => (long)(Time.Now * TimestampFrequency);

    public override DateTimeOffset GetUtcNow() => DateTimeOffset.UnixEpoch.AddSeconds(Time.Now);

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new Timer(callback, state);
        timer.Change(dueTime, period);
        mTimers.Add(timer);
        return timer;
    }

    internal void Step()
    {
        var count = mTimers.Count;
        for (var i = 0; i < count && i < mTimers.Count; i++) mTimers[i].Step();
        mTimers.RemoveAll(timer => timer.Over);
    }

    internal int Count => mTimers.Count;

    internal void Clear() => mTimers.Clear();

    sealed class Timer(TimerCallback callback, object? state) : ITimer
    {
        double mDue = double.PositiveInfinity, mPeriod;
        bool mDisposed;

        public bool Over => mDisposed;

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            mDue = dueTime == Timeout.InfiniteTimeSpan ? double.PositiveInfinity : Time.Now + dueTime.TotalSeconds;
            mPeriod = period == Timeout.InfiniteTimeSpan ? 0 : period.TotalSeconds;
            return !mDisposed;
        }

        public void Step()
        {
            if (mDisposed || Time.Now < mDue) return;
            mDue = mPeriod > 0 ? mDue + mPeriod : double.PositiveInfinity;
            try
            {
                callback(state);
            }
            catch (Exception fault)
            {
                Faults.Report(fault);
            }
        }

        public void Dispose() => mDisposed = true;

        public ValueTask DisposeAsync()
        {
            Dispose();
            return default;
        }
    }
}
