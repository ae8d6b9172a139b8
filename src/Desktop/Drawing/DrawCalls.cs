namespace OrvDesktop;

/// <summary>Counts draws and their time. Without a graphics card the driver does much of the drawing at once.</summary>
static class DrawCalls
{
    public static int Count { get; private set; }

    public static double Milliseconds { get; private set; }

    public static void Reset() => (Count, Milliseconds) = (0, 0);

    /// <summary>Stands around a call that draws.</summary>
    public static Call Begin()
    {
        Count++;
        return InDriver();
    }

    /// <summary>Stands around other work of the driver's, which is no draw.</summary>
    public static Call InDriver() => new(WorkClock.Milliseconds);

    public readonly ref struct Call(double begun)
    {
        public void Dispose() => Milliseconds += WorkClock.Milliseconds - begun;
    }
}
