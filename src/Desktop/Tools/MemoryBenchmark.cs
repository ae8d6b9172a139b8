using System.Diagnostics;
using OrvEngine;
using OrvGame;
using OrvTour;

namespace OrvDesktop;

/// <summary>Visits every screen, round after round in one running game, and prints what memory it holds after each.</summary>
sealed class MemoryBenchmark(Sightseer robot)
{
    const long MostAtHome = 350, MostAfterRounds = 450;

    const double SecondsAtHome = 20;

    // Once for each press of the robot.
    const int FramesPerDrawn = 36;

    // They stay once they are made, as the game's own do, until the robot comes to those.
    readonly Dictionary<string, SceneObject> mSamples = [];
    bool mIsSound = true;

    /// <param name="Round">0 is the home page after the start.</param>
    /// <param name="Megabytes">Resident, libraries included, after a while at home.</param>
    /// <param name="Reached">Forms that the robot has come to by pressing; the others were shown with their samples.</param>
    /// <param name="Components">Of all objects, shown or not; a leak makes them grow without end.</param>
    readonly record struct Figures(int Round, long Megabytes, long MostMegabytes, long Managed, int Reached, int Components);

    /// <summary>The most that the process has held at any time.</summary>
    public static long MostMegabytes
    {
        get
        {
            using var own = Process.GetCurrentProcess();
            return own.PeakWorkingSet64 >> 20;
        }
    }

    static IEnumerable<string> Forms =>
        typeof(UIBase).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(UIBase))).Select(type => type.Name);

    /// <summary>False when it holds too much, or the robot has found a fault.</summary>
    public static bool Run(Venue venue, int rounds)
    {
        using var robot = new Sightseer(rounds) { Venue = venue with { OpenHost = OpenHost } };
        var bench = new MemoryBenchmark(robot);
        robot.Found += bench.Tell;
        robot.CameHome += bench.Measure;
        robot.Run(Sightseer.Stages, sittings: 1);
        return bench.mIsSound;
    }

    static DesktopHost OpenHost(HostOptions options) =>
        new(options, offscreen: true) { DrawsFrame = () => Time.Frame % FramesPerDrawn == 0 };

    void Tell(string finding)
    {
        mIsSound = false;
        Console.WriteLine(finding);
    }

    void Measure(int round)
    {
        foreach (var form in robot.Visited)
            if (mSamples.Remove(form, out var sample)) sample.DestroyNow();
        if (round > 0)
            foreach (var form in Forms.Except(robot.Visited)) ShowSample(form);
        robot.Play(SecondsAtHome);
        var managed = GC.GetTotalMemory(forceFullCollection: false) >> 20;
        var figures = new Figures(round, Environment.WorkingSet >> 20, MostMegabytes, managed, robot.Visited.Count,
            Scenes.FindAll<Component>(inactive: true).Count());
        mIsSound &= figures.Megabytes <= (round == 0 ? MostAtHome : MostAfterRounds);
        Benchmark.Print(figures);
    }

    void ShowSample(string form)
    {
        if (Templates.OfView(form) is not { } template) return;
        if (mSamples.GetValueOrDefault(form) is not { Alive: true } sample)
        {
            Templates.ShowSamples = true;
            sample = mSamples[form] = template.Instantiate(UIManager.Instance.transTopMessage);
            Templates.ShowSamples = false;
        }
        sample.Active = true;
        robot.Play(FramesPerDrawn * GameHost.FrameSeconds);
        sample.Active = false;
    }
}
