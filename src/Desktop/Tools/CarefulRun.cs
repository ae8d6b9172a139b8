using OrvEngine;
using OrvTour;

namespace OrvDesktop;

/// <summary>What the command line asks of the careful robot.</summary>
/// <param name="Stage">It stops when this stage is next.</param>
/// <param name="Neglected">It begins to do this only when a defeat advises it.</param>
sealed record CarefulRun(int Seed, int Days, int Stage, HashSet<Care> Neglected)
{
    /// <summary>Plays without a window and prints the ledger and what was found; true when that is nothing.</summary>
    /// <param name="dataFolder">The game is left there, played in the days up to yesterday.</param>
    public bool Play(Venue venue, string? dataFolder)
    {
        if (Directory.Exists(dataFolder) && Directory.EnumerateFileSystemEntries(dataFolder).Any())
            throw new StartException($"The robot begins a new game, and {dataFolder} is not empty.");
        using var robot = new CarefulRobot(Seed) { Venue = venue, Goal = Stage, Neglected = Neglected };
        var findings = 0;
        robot.Told += Console.WriteLine;
        robot.Found += finding =>
        {
            findings++;
            Console.WriteLine(finding);
        };
        if (dataFolder != null) robot.Clock.Now = DeviceClock.UtcNow.AddDays(-Days);
        robot.Run(Days);
        foreach (var (refusal, moves) in robot.Refusals) Console.WriteLine($"Refused: {refusal}. {moves}");
        Console.WriteLine($"Seed {Seed}: {robot.Played.TotalHours:0.0} hours in {robot.Day} days, {findings} findings.");
        if (dataFolder != null) robot.LeaveIn(dataFolder);
        return findings == 0;
    }
}
