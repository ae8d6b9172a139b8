namespace OrvEngine;

/// <summary>The two clocks of the game: game time, which can be slowed and stopped, and real time.</summary>
public static class Time
{
    // How much the newest frame counts in the smooth one.
    const float Newest = 0.1f;

    /// <summary>Seconds of game time in this frame.</summary>
    public static float Delta { get; private set; }

    /// <summary>Seconds of real time in this frame.</summary>
    public static float RealDelta { get; private set; }

    /// <summary>The usual length of a frame of late, in real seconds.</summary>
    public static float SmoothDelta { get; private set; }

    /// <summary>Game time since the start.</summary>
    public static double Now { get; private set; }

    /// <summary>Real time since the start; moves by frames, so a test owns it too.</summary>
    public static double RealNow { get; private set; }

    /// <summary>The same for what the player has had time to see: a long frame counts little.</summary>
    public static double SeenNow { get; private set; }

    /// <summary>How fast game time runs; 0 is a pause.</summary>
    public static float Scale { get; set; } = 1;

    public static int Frame { get; private set; }

    internal static void Advance(float seconds, double passed)
    {
        RealDelta = seconds;
        SmoothDelta = SmoothDelta == 0 ? seconds : float.Lerp(SmoothDelta, seconds, Newest);
        Delta = seconds * Scale;
        RealNow += passed;
        SeenNow += seconds;
        Now += Delta;
        Frame++;
    }

    internal static void Reset()
    {
        Delta = RealDelta = SmoothDelta = 0;
        Now = RealNow = SeenNow = 0;
        Scale = 1;
        Frame = 0;
    }
}
