using System.Text.RegularExpressions;
using OrvGame;
using OrvPacker;

namespace OrvBalance;

/// <summary>Fights the stages with the armies that players bring there, and finds how strong the enemies have to be.</summary>
public sealed partial class Road(string repository, string packed)
{
    /// <summary>The stages before it are made by hand, to teach.</summary>
    public const int FirstBuilt = 16;

    public const string Header = "stage  wins  seconds  left: own, enemy  idle";

    const string Stages = "content/levels/road.txt", Armies = "content/levels/armies.txt";

    // The search begins with enemies this many times weaker and stronger than now, and ends when it knows their strength so well.
    const double Widest = 2.5, Precise = 1.04;

    // Chance has its part in a fight, so each army tries more than once.
    const int Attempts = 3;

    // Players slowly gain levels on the stages, which makes their blows a little harder.
    const int StagesForOneLevelAhead = 40;

    const double HeroGrowth = 1.2;
    const int HighestHero = 40;

    readonly Dictionary<int, Stage> mStages = Stage.Read(new(repository), Stages).ToDictionary(stage => stage.Number);
    readonly ILookup<int, Stage> mArmies = Stage.Read(new(repository), Armies).ToLookup(army => army.Number);

    public string Repository => repository;

    public int Length => mStages.Count;

    public static int NumberOf(string line) => int.TryParse(Number().Match(line).Value, out var number) ? number : 0;

    /// <summary>A line of the table: how the four fights went.</summary>
    public string Play(int number)
    {
        using var field = new Field(packed, seed: number);
        var fights = mArmies[number].Select(army => Fight(mStages[number], army, 1)).ToArray();
        return $"{number,5}{fights.Count(fight => fight.Won),4}/{fights.Length}"
            + $"{fights.Min(fight => fight.Seconds),5:0} -{fights.Max(fight => fight.Seconds),3:0}"
            + $"{fights.Average(fight => fight.BlueLeft),10:0%}{fights.Average(fight => fight.RedLeft),7:0%}"
            + $"{fights.Sum(fight => fight.Idlers),6}";
    }

    /// <summary>The stage's line in its file, at the right strength. Heroes know no factor, so their level follows.</summary>
    public string Calibrate(int number)
    {
        using var field = new Field(packed, seed: number);
        var factor = FindEven(number) * ShareOf(number);
        var line = File.ReadLines(Path.Combine(repository, Stages)).First(line => NumberOf(line) == number);
        var troops = HeroLevel().Replace(line[(line.IndexOf(':') + 1)..], hero => $"{LevelAt(int.Parse(hero.Value), factor)}");
        return $"{number} x{mStages[number].Scale * factor:0.###}:{troops}";
    }

    public void Write(IEnumerable<string> lines)
    {
        var file = Path.Combine(repository, Stages);
        var found = lines.ToDictionary(NumberOf);
        File.WriteAllLines(file, File.ReadAllLines(file).Select(line => found.GetValueOrDefault(NumberOf(line), line)));
    }

    // The share of what holds up half of all players that a stage gets; those at the end of a row are harder.
    static double ShareOf(int number) => number % 15 == 0 ? 0.92 : number % 10 == 0 ? 0.88 : number % 5 == 0 ? 0.84 : 0.74;

    // The factor on the present strength at which half of the fights are won.
    double FindEven(int number)
    {
        var (low, high) = (1 / Widest, Widest);
        while (high / low > Precise)
        {
            var middle = Math.Sqrt(low * high);
            var fights = Enumerable.Repeat(mArmies[number], Attempts).SelectMany(armies => armies);
            if (fights.Average(army => Fight(mStages[number], army, middle).Won ? 1 : 0) < 0.5) high = middle;
            else low = middle;
        }
        return Math.Sqrt(low * high);
    }

    static Outcome Fight(Stage stage, Stage army, double factor)
    {
        var heroes = stage.Heroes.ConvertAll(hero => (hero.Unit, LevelAt(hero.Level, factor)));
        var enemy = stage with { Scale = stage.Scale * factor, Heroes = heroes };
        var level = Level.Parse(enemy.ToLevel(GameConstant.LEVEL_MAIN_ID_START + stage.Number, 1).ToJson());
        var steps = TableManager.GetConfig().FormationsConfig.Split('|').Count(step => int.Parse(step) < stage.Number);
        var area = Battle.Instance.FormationCellUnlock = new(3 + steps, 0);
        var own = Field.Army(area, army.Rows.Select(row => row.ConvertAll(troop => troop.Unit.PlayerId * 100 + troop.Rank)),
            army.Heroes.Select(hero => hero.Unit.PlayerId * 100 + hero.Level));
        Field.Prepare(level, own, SuppressLevelSystem.GetSuppressLevelScale(stage.Number / StagesForOneLevelAhead, 0));
        var outcome = Field.Fight();
        Battle.Instance.Exit();
        return outcome;
    }

    static int LevelAt(int level, double factor) =>
        Math.Clamp(level + (int)Math.Round(Math.Log(factor, HeroGrowth)), 1, HighestHero);

    [GeneratedRegex(@"^ *\d+")]
    private static partial Regex Number();

    [GeneratedRegex(@"(?<=level )\d+")]
    private static partial Regex HeroLevel();
}
