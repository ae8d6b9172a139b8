using OrvGame;
using OrvPacker;
using OrvTour;

namespace OrvBalance;

/// <summary>Lets a careful robot play the whole road, and notes the army with which it comes to each stage.</summary>
static class Muster
{
    /// <summary>So many play, each with a seed of its own.</summary>
    public const int Players = 4;

    public const string File = "content/levels/armies.txt";

    /// <summary>Its report and what it finds go to the error output.</summary>
    public static IEnumerable<Stage> Armies(Content content, string packedFolder, int seed)
    {
        using var robot = new CarefulRobot(seed) { Venue = new(packedFolder) };
        robot.Told += Tell;
        robot.Found += Tell;
        robot.Run(CarefulRobot.UsualDays);
        if (!robot.HasArrived) throw new InvalidOperationException($"Seed {seed} has not come to the road's end.");
        // The tutorial fights a few stages on the way, with the army of the one before.
        return [.. Mode.Road.Trials.Where(trial => !trial.IsHandMade).Select(trial =>
            Written(trial.Stage, robot.Diary.Armies.Last(army => army.Key <= trial.Stage).Value))];

        void Tell(string line) => Console.Error.WriteLine($"{seed}| {line}");

        Stage Written(int stage, Warband army) => new(stage, Scale: 1,
            army.Rows.ConvertAll(row => row.ConvertAll(card => (UnitOf(RankIds.UnitOf(card)), RankIds.RankOf(card)))),
            [(UnitOf(army.Hero), army.HeroLevel)]);

        Unit UnitOf(int id) => content.Units.Single(unit => unit.PlayerId == id);
    }
}
