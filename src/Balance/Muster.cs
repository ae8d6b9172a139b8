using OrvGame;
using OrvPacker;
using OrvTour;

namespace OrvBalance;

/// <summary>Lets a careful robot play the whole road, and notes the army with which it comes to each stage.</summary>
static class Muster
{
    /// <summary>So many play, each with a seed of its own.</summary>
    public const int Players = 5;

    public const string File = "content/levels/armies.txt";

    /// <summary>Its report and what it finds go to the error output.</summary>
    public static IEnumerable<Stage> Armies(Content content, string packedFolder, int seed)
    {
        using var robot = new CarefulRobot(seed) { Venue = new(packedFolder) };
        robot.Told += Tell;
        robot.Found += Tell;
        robot.Run(CarefulRobot.UsualDays);
        if (!robot.HasArrived) throw new InvalidOperationException($"Seed {seed} has not come to the road's end.");
        // The tutorial fights the first stages, and a few on the way, which then have the army of the one before.
        var armies = robot.Diary.Armies;
        return [.. Mode.Road.Trials.Select(trial => trial.Stage).Where(stage => stage >= armies.Keys.First())
            .Select(stage => Written(stage, armies.Last(army => army.Key <= stage).Value))];

        void Tell(string line) => Console.Error.WriteLine($"{seed}| {line}");

        Stage Written(int stage, Warband army) => new(stage, Scale: 1,
            army.Rows.ConvertAll(row => row.ConvertAll(card => (UnitOf(RankIds.UnitOf(card)), RankIds.RankOf(card)))),
            [(UnitOf(army.Hero), army.HeroLevel)])
        {
            ShownPower = army.Power,
        };

        Unit UnitOf(int id) => content.Units.Single(unit => unit.PlayerId == id);
    }
}
