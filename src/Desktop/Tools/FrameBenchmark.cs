using System.Diagnostics;
using OrvEngine;
using OrvGame;
using OrvTour;

namespace OrvDesktop;

/// <summary>Takes the tour with its frames drawn, and prints the longest of them with their stops, a line of JSON each.</summary>
/// <remarks>A frame lasts from the end of the one before until its picture is whole: all that a player would wait for.</remarks>
sealed class FrameBenchmark
{
    const double MostMilliseconds = 50;
    const int FramesTold = 20;
    const int BytesOfBusyFrame = 32 << 10, FramesAfterBusy = 2, QuietFramesPerDrawn = 30;

    readonly List<Figures> mLongest = [];
    Figures mLongestOnTheWay, mLongestLoading;
    Moment mBegun;
    int mQuietFrames, mFrames, mFramesTooLong;

    /// <param name="Stop">Where the walk was going.</param>
    /// <param name="Whole">Milliseconds on the clock.</param>
    /// <param name="Own">Of those, the work of the game's thread outside the driver; a busy machine adds little to it.</param>
    /// <param name="Driver">What it has worked inside the driver, whose other threads do the rest.</param>
    /// <param name="Collector">How long the garbage collector has stopped it.</param>
    readonly record struct Figures(string Stop, int Frame, double Whole, double Own, double Driver, double Collector);

    readonly record struct Moment(long Clock, double Work, TimeSpan Collector, long Bytes)
    {
        public static Moment Now => new(Stopwatch.GetTimestamp(), WorkClock.Milliseconds, GC.GetTotalPauseDuration(),
            GC.GetAllocatedBytesForCurrentThread());
    }

    static bool IsLoading => Scenes.Find<LoadingContainer>() != null || UIManager.Instance.IsCurtainDown;

    /// <summary>Measures a tour or a walk, or all without a name; false when a frame is too long.</summary>
    public static bool Run(Venue venue, string? name)
    {
        var bench = new FrameBenchmark();
        foreach (var walk in Walks.Named(name))
        {
            // What the game before has left behind is no work for this one's frames.
            HeapTidier.Compact();
            if (OperatingSystem.IsLinux()) Linux.ReturnFreeMemory();
            walk.Take(venue with { OpenHost = bench.OpenHost, AfterFrame = bench.NoteFrame }, stop => bench.Arrive(stop.Name));
            bench.Arrive(walk.Name);
        }
        return bench.Tell();
    }

    DesktopHost OpenHost(HostOptions options) => new(options, offscreen: true) { DrawsFrame = DrawsFrame };

    // Drawing every frame would take a quarter of an hour. Whatever is new to the picture is made by the game first, so a frame
    // that allocates is drawn, with those after it. One that is passed over leaves its work to the next that is drawn.
    bool DrawsFrame()
    {
        var isBusy = GC.GetAllocatedBytesForCurrentThread() - mBegun.Bytes > BytesOfBusyFrame;
        mQuietFrames = isBusy ? 0 : mQuietFrames + 1;
        return mQuietFrames <= FramesAfterBusy || mQuietFrames % QuietFramesPerDrawn == 0;
    }

    void NoteFrame()
    {
        var (now, host) = (Moment.Now, (DesktopHost)GameHost.Current);
        var whole = (Stopwatch.GetElapsedTime(mBegun.Clock, now.Clock) - host.Waited).TotalMilliseconds;
        var own = now.Work - mBegun.Work - DrawCalls.Milliseconds;
        var frame = new Figures("", Time.Frame, Math.Round(whole, 1), Math.Round(own, 1),
            Math.Round(DrawCalls.Milliseconds, 1), Math.Round((now.Collector - mBegun.Collector).TotalMilliseconds, 1));
        // Before a game's first frame lies its start.
        if (Time.Frame > 1)
        {
            var isLoading = IsLoading;
            ref var longest = ref isLoading ? ref mLongestLoading : ref mLongestOnTheWay;
            if (whole > longest.Whole) longest = frame;
            if (!isLoading) mFrames++;
            if (!isLoading && whole > MostMilliseconds) mFramesTooLong++;
        }
        mBegun = Moment.Now;
    }

    void Arrive(string stop)
    {
        if (mLongestOnTheWay.Whole > 0) mLongest.Add(mLongestOnTheWay with { Stop = stop });
        mLongestLoading = mLongestLoading with { Stop = mLongestLoading.Stop is "" ? stop : mLongestLoading.Stop };
        mLongestOnTheWay = default;
        mBegun = Moment.Now;
    }

    bool Tell()
    {
        var longest = mLongest.OrderByDescending(frame => frame.Whole).Take(FramesTold).ToList();
        foreach (var frame in longest) Benchmark.Print(frame);
        Benchmark.Print(new { LongestWhileLoading = mLongestLoading });
        Benchmark.Print(new
        {
            Frames = mFrames, TooLong = mFramesTooLong, Longest = longest.FirstOrDefault().Whole,
            MemoryBenchmark.MostMegabytes,
        });
        return mFramesTooLong == 0;
    }
}
