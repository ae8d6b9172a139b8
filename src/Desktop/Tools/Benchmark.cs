using System.Diagnostics;
using System.Text.Json;
using OrvEngine;

namespace OrvDesktop;

/// <summary>Measures what pictures cost and prints a line of figures for each scene, as JSON.</summary>
static class Benchmark
{
    const int FramesBefore = 90, FramesMeasured = 240;

    // What a scene may cost, even the fullest fight without a graphics card.
    const double MostFrame = 1000.0 / 30, MostCpu = 3;
    const int MostDraws = 25;

    /// <param name="Cpu">Milliseconds that the game works on a frame before it is handed over, without those of `Driver`.</param>
    /// <param name="Driver">Milliseconds within calls that draw: without a graphics card half the drawing happens there.</param>
    /// <param name="FirstPicture">Seconds from asking for the scene until it was seen.</param>
    readonly record struct Figures(
        string Scene, double Frame, double Frame95, double Longest, double Cpu, double Cpu95, double Driver, int Draws,
        long Bytes, double FirstPicture)
    {
        public bool WithinLimits => Frame <= MostFrame && Cpu <= MostCpu && Draws <= MostDraws;
    }

    public static void Run(DesktopHost host)
    {
        Console.WriteLine($$"""{"scene":"start","firstPicture":{{StartRecord.Seconds:0.00}}}""");
        Exhibits.Load(host.Content);
        Measure(host, "standard", StandardScene.Open);
        Measure(host, "battle", FightScene.Open);
        FightScene.Close();
        Measure(host, "fullest", FightScene.OpenFullest);
        FightScene.Close();
        Measure(host, "home", Exhibits.OpenHome);
    }

    /// <summary>As a line of JSON.</summary>
    public static void Print<T>(T figures) => Console.WriteLine(JsonSerializer.Serialize(figures, JsonSerializerOptions.Web));

    static void Measure(DesktopHost host, string name, Action open)
    {
        var asked = Stopwatch.GetTimestamp();
        Scenes.Open(name, open);
        host.MeasureFrame();
        var first = Stopwatch.GetElapsedTime(asked).TotalSeconds;
        for (var i = 0; i < FramesBefore; i++) host.MeasureFrame();

        var (whole, work, driver) = (new double[FramesMeasured], new double[FramesMeasured], new double[FramesMeasured]);
        var (draws, bytes) = (0, GC.GetAllocatedBytesForCurrentThread());
        for (var i = 0; i < FramesMeasured; i++)
        {
            var cost = host.MeasureFrame();
            (whole[i], work[i], driver[i], draws) = (cost.Whole, cost.Work, cost.Driver, Math.Max(draws, cost.Draws));
        }
        bytes = (GC.GetAllocatedBytesForCurrentThread() - bytes) / FramesMeasured;
        Array.Sort(whole);
        Array.Sort(work);
        Array.Sort(driver);
        Print(new Figures(name, At(whole, .5), At(whole, .95), At(whole, 1), At(work, .5),
            At(work, .95), At(driver, .5), draws, bytes, Math.Round(first, 2)));
    }

    static double At(double[] sorted, double share) => Math.Round(sorted[(int)((sorted.Length - 1) * share)], 2);
}
