namespace OrvTour;

/// <summary>A server's clock that stands until it is set. Each time that it is, its timers tick once.</summary>
sealed class TestClock : TimeProvider
{
    DateTimeOffset mNow = new(2030, 5, 1, 12, 0, 0, TimeSpan.Zero);
    TimeSpan mPassed;

    event Action? Set;

    /// <summary>Set to a later time, it lets that time go by.</summary>
    public DateTimeOffset Now
    {
        get => mNow;
        set => SetTo(value, passed: value > mNow ? value - mNow : TimeSpan.Zero);
    }

    /// <summary>Without ticks the server says nothing unasked: what has come due arrives with its next answer.</summary>
    public bool Ticks { get; set; } = true;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => Now;

    public override long GetTimestamp() => mPassed.Ticks;

    /// <summary>Somebody sets the machine's clock, or the machine has slept: the steady clock stands meanwhile.</summary>
    public void JumpTo(DateTimeOffset time) => SetTo(time, passed: TimeSpan.Zero);

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new Ticker(this, () => callback(state));
        Set += timer.Tick;
        return timer;
    }

    void SetTo(DateTimeOffset time, TimeSpan passed)
    {
        mNow = time;
        mPassed += passed;
        if (Ticks) Set?.Invoke();
    }

    sealed class Ticker(TestClock clock, Action tick) : ITimer
    {
        public void Tick() => tick();

        public bool Change(TimeSpan dueTime, TimeSpan period) => true;

        public void Dispose() => clock.Set -= Tick;

        public ValueTask DisposeAsync()
        {
            Dispose();
            return ValueTask.CompletedTask;
        }
    }
}
