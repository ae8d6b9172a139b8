using System.Diagnostics;

namespace OrvDesktop;

/// <summary>Milliseconds of one frame: all, the game's work, the driver's before the swap; and its draws.</summary>
readonly record struct FrameCost(double Whole, double Work, double Driver, int Draws);

/// <summary>How long the calling thread itself has worked: other programs do not count where the system can tell.</summary>
static class WorkClock
{
    const double LightMilliseconds = 12;

    static double sFrameBegun;

    /// <summary>The game's thread has had little to do in this frame so far, so there is time for chores.</summary>
    public static bool IsFrameLight => Milliseconds - sFrameBegun < LightMilliseconds;

    public static double Milliseconds =>
        OperatingSystem.IsLinux() ? Linux.ThreadMilliseconds : Stopwatch.GetTimestamp() * 1e3 / Stopwatch.Frequency;

    public static void BeginFrame() => sFrameBegun = Milliseconds;
}
