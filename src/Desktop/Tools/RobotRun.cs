using OrvTour;

namespace OrvDesktop;

/// <summary>What the command line asks of the careless robot.</summary>
/// <param name="Stage">So many stages are won at the start; with none the account is new.</param>
sealed record RobotRun(int Seed, int Stage, int Sittings)
{
    /// <summary>Plays without a window and prints what was found; true when that is nothing.</summary>
    public bool Play(Venue venue)
    {
        using var robot = new CarelessRobot(Seed) { Venue = venue };
        var findings = 0;
        robot.Found += finding =>
        {
            findings++;
            Console.WriteLine(finding);
        };
        robot.Run(Stage, Sittings);
        foreach (var refusal in robot.Refusals) Console.WriteLine($"Refused: {refusal}");
        Console.WriteLine($"Seed {Seed} from stage {Stage}: {robot.Played.TotalHours:0.00} hours in {Sittings} sittings, "
            + $"{robot.Visited.Count} forms, {findings} findings.");
        return findings == 0;
    }
}
