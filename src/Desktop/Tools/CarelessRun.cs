using OrvGame;
using OrvTour;

namespace OrvDesktop;

/// <summary>What the command line asks of the careless robot.</summary>
/// <param name="Start">So many stages are won at the start, and with none the account is new; or the name of a tour.</param>
sealed record CarelessRun(int Seed, string Start, int Sittings)
{
    const string AllTours = "all";

    // After so many the robot has long left the place where it was set down.
    const int MovesFromStop = 120;

    // With one seed for all, the robot would make the same moves on every walk.
    const int SeedsApart = 1000;

    readonly HashSet<string> mForms = [], mKeys = [];
    TimeSpan mPlayed;
    int mFindings;

    /// <summary>Plays without a window and prints what was found; true when that is nothing.</summary>
    public bool Play(Venue venue)
    {
        if (int.TryParse(Start, out var stage)) Play(new(Seed, venue), $"stage {stage}", robot => robot.Run(stage, Sittings));
        else PlayFromStops(venue);
        Console.WriteLine($"Forms: {string.Join(" ", mForms.Order())}");
        Console.WriteLine($"Requests: {string.Join(" ", mKeys.Order())}");
        Console.WriteLine($"Seed {Seed} from {Start}: {mPlayed.TotalHours:0.00} hours, {mForms.Count} forms, "
            + $"{mKeys.Count} kinds of request, {mFindings} findings.");
        return mFindings == 0;
    }

    // Seeds that follow one another begin at stops that do.
    void PlayFromStops(Venue venue)
    {
        foreach (var (index, walk) in Walks.Named(Start == AllTours ? null : Start).Index())
        {
            var stops = walk.Stops(venue);
            stops.RemoveAll(name => name.EndsWith(nameof(CommonLoadingUI))); // the walk has put that cover on by hand
            var stop = stops.Contains(Start) ? Start : stops[Seed % stops.Count];
            Play(new(Seed + index * SeedsApart, venue) { MovesInSitting = MovesFromStop }, stop, robot => robot.Run(walk, stop, Sittings));
        }
    }

    void Play(CarelessRobot robot, string place, Action<CarelessRobot> run)
    {
        robot.Found += finding =>
        {
            mFindings++;
            Console.WriteLine($"From {place}. {finding}");
        };
        using (robot) run(robot);
        foreach (var (refusal, moves) in robot.Refusals) Console.WriteLine($"Refused: {refusal}. From {place}. {moves}");
        mForms.UnionWith(robot.Visited);
        mKeys.UnionWith(robot.Sent);
        mPlayed += robot.Played;
    }
}
