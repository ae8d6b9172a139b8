/*
 * Checks the stops of the named walks, or of all, and answers whether nothing was found. Up to
 * five walks are checked in this process. More are cut into lots, and each lot goes to a child
 * process of the same program, whose exit code tells its result.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using OrvTour;

namespace OrvDesktop;

/// <summary>Prints what the checks of the tour's stops find. Several processes share the walks.</summary>
static class InStepRun
{
    // A process needs some seconds before its first walk.
    const int WalksTogether = 5;

    /// <param name="names">What to look at, parted by commas; null for all.</param>
    public static bool Run(Venue venue, string? names)
    {
        var walks = names?.Split(',').SelectMany(name => Walks.Named(name)).ToList() ?? Walks.Named(null);
        return walks.Count <= WalksTogether ? Check(venue, walks, names?.Split(',')) : CheckApart(walks);
    }

    static bool Check(Venue venue, List<Walk> walks, string[]? names)
    {
        var findings = 0;
        // Without names the filter gives null, which is not false, so each stop passes.
        foreach (var walk in walks)
            foreach (var stop in walk.Stops(venue).Where(stop => names?.Any(name => Walk.IsWithin(stop, name)) != false))
                foreach (var finding in InStepCheck.Run(walk, venue, stop))
                {
                    findings++;
                    Console.WriteLine(finding);
                }
        return findings == 0;
    }

    static bool CheckApart(List<Walk> walks)
    {
        var sound = true;
        // Without buffering a free worker takes only the next lot, and none waits behind a slow
        // one.
        var lots = Partitioner.Create(walks.Chunk(WalksTogether), EnumerablePartitionerOptions.NoBuffering);
        Parallel.ForEach(lots, new() { MaxDegreeOfParallelism = Environment.ProcessorCount }, lot =>
        {
            string[] arguments = ["--in-step", string.Join(',', lot.Select(walk => walk.Name))];
            using var process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, arguments)
            {
                RedirectStandardOutput = true,
            })!;
            // Read to the end before waiting: a child that has filled the pipe would otherwise
            // never exit.
            Console.Write(process.StandardOutput.ReadToEnd());
            process.WaitForExit();
            if (process.ExitCode != 0) sound = false;
        });
        return sound;
    }
}
