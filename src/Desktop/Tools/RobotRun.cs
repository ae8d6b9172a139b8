using OrvTour;

namespace OrvDesktop;

/// <summary>What the command line asks of the careless robot.</summary>
/// <param name="Stage">So many stages are won at the start; with none the account is new.</param>
sealed record RobotRun(int Seed, int Stage, int Sittings)
{
    /// <summary>Plays without a window and prints what was found; true when that is nothing.</summary>
    public bool Play(string contentFolder)
    {
        using var robot = new CarelessRobot(Seed) { Venue = new(contentFolder) };
        robot.Run(Stage, Sittings);
        foreach (var refusal in robot.Refusals) Console.WriteLine($"Refused: {refusal}");
        foreach (var finding in robot.Findings) Console.WriteLine(finding);
        Console.WriteLine($"Seed {Seed} from stage {Stage}: {robot.Played.TotalHours:0.00} hours in {Sittings} sittings, "
            + $"{robot.Visited.Count} forms, {robot.Findings.Count} findings.");
        return robot.Findings.Count == 0;
    }
}
