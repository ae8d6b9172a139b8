namespace OrvTour;

/// <summary>A server's clock that stands until it is set. Each time that it is, its timers tick once.</summary>
sealed class TestClock : TimeProvider
{
    event Action? Set;

    public DateTimeOffset Now
    {
        get;
        set
        {
            field = value;
            if (Ticks) Set?.Invoke();
        }
    } = new(2030, 5, 1, 12, 0, 0, TimeSpan.Zero);

    /// <summary>Without ticks the server says nothing unasked: what has come due arrives with its next answer.</summary>
    public bool Ticks { get; set; } = true;

    public override DateTimeOffset GetUtcNow() => Now;

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new Ticker(this, () => callback(state));
        Set += timer.Tick;
        return timer;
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
