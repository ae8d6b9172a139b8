using OrvEngine;
using OrvTour;

namespace OrvDesktop;

/// <summary>Measures the stops of the tour against what a screen may cost, and prints a line of JSON for each.</summary>
sealed class TourBenchmark
{
    const int FramesBefore = 10, FramesMeasured = 60;
    const double MostCpu = 3, MostOpen = 50;

    // What each frame of the running game has cost, with all that was done since the frame before.
    readonly Dictionary<int, double> mFrameCosts = [];
    readonly string mName;
    double mLastFrameEnd;
    bool mWithinLimits = true;

    /// <param name="Cpu">Milliseconds that the game itself works on a usual frame, drawing included.</param>
    /// <param name="Bytes">Allocated in a usual frame.</param>
    /// <param name="MostBytes">Allocated in the worst frame, such as one in which a countdown changes.</param>
    /// <param name="Open">Milliseconds of the longest frame while the form opened for the first time in a game.</param>
    readonly record struct Figures(string Stop, double Cpu, long Bytes, long MostBytes, double Open, int Draws)
    {
        public bool WithinLimits => Cpu < MostCpu && Bytes == 0 && Open < MostOpen;
    }

    TourBenchmark(string name) => mName = name;

    /// <summary>Measures a tour, a walk or a stop; false when one costs too much.</summary>
    public static bool Run(Venue venue, string name)
    {
        var bench = new TourBenchmark(name);
        foreach (var walk in Walks.Named(name))
        {
            // The first time, the code is still being compiled.
            walk.Take(venue);
            walk.Take(venue with { AfterFrame = bench.NoteFrame }, bench.Measure);
        }
        return bench.mWithinLimits;
    }

    void NoteFrame()
    {
        mFrameCosts[Time.Frame] = WorkClock.Milliseconds - mLastFrameEnd - DrawCalls.Milliseconds;
        BeginFrame();
    }

    void BeginFrame()
    {
        DrawCalls.Reset();
        mLastFrameEnd = WorkClock.Milliseconds;
    }

    void Measure(Stop stop)
    {
        if (!Walk.IsWithin(stop.Name, mName)) return;
        var open = Enumerable.Range(stop.FirstFrame, Time.Frame - stop.FirstFrame + 1).Max(mFrameCosts.GetValueOrDefault);
        var host = (DesktopHost)GameHost.Current;
        for (var i = 0; i < FramesBefore; i++) host.MeasureFrame();

        var (work, bytes, draws) = (new double[FramesMeasured], new long[FramesMeasured], 0);
        for (var i = 0; i < FramesMeasured; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            var cost = host.MeasureFrame();
            bytes[i] = GC.GetAllocatedBytesForCurrentThread() - before;
            (work[i], draws) = (cost.Work, Math.Max(draws, cost.Draws));
        }
        var figures = new Figures(stop.Name, Math.Round(Median(work), 2), Median(bytes), bytes.Max(), Math.Round(open, 1), draws);
        mWithinLimits &= figures.WithinLimits;
        Benchmark.Print(figures);
        BeginFrame();
    }

    static T Median<T>(T[] values) => values.Order().ElementAt(values.Length / 2);
}
