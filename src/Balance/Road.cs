using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;
using OrvGame;
using OrvPacker;

namespace OrvBalance;

/// <summary>Plays the stages of the road with the armies that players bring there, and finds how strong the enemies have to be.</summary>
public sealed partial class Road
{
    /// <summary>The stages before it are made by hand, to teach.</summary>
    public const int FirstBuilt = 16;

    // How far the enemy may be off at first, and by how much the search may miss in the end.
    const double Wide = 1.5, Precise = 1.07;

    // Players stand a few levels above the stage, once they have played a while.
    const int LevelsAhead = 3, StagesForOneLevel = 5;

    const double Hopeless = 20;

    const double HeroGrowth = 1.2;
    const int HighestHero = 40;

    readonly List<Stage> mStages;
    readonly ILookup<int, Stage> mArmies;

    public Road(string repository)
    {
        StagesFile = Path.Combine(repository, "content/levels/road.txt");
        var content = new Content(repository);
        mStages = Stage.Read(content, "content/levels/road.txt");
        mArmies = Stage.Read(content, "src/Balance/armies.txt").ToLookup(army => army.Number);
    }

    string StagesFile { get; }

    public IEnumerable<int> Numbers => mStages.Select(stage => stage.Number);

    /// <summary>The share of what holds half of all players that a stage gets; those at the end of a row are harder.</summary>
    public static double ShareOf(int number) =>
        number % 15 == 0 ? 0.92 : number % 10 == 0 ? 0.88 : number % 5 == 0 ? 0.84 : 0.74;

    /// <summary>One line: wins, seconds, what is left of the player's army and of the enemy's.</summary>
    public string Play(int number)
    {
        var stage = mStages.Find(stage => stage.Number == number)!;
        var watch = Stopwatch.StartNew();
        var outcomes = mArmies[number].Select(army => Fight(stage, army, 1)).ToArray();
        return string.Create(CultureInfo.InvariantCulture, $"{number,3}  wins {outcomes.Count(one => one.Won)}/{outcomes.Length}"
            + $"  seconds {outcomes.Min(one => one.Seconds),3:0}-{outcomes.Max(one => one.Seconds),3:0}"
            + $"  left {outcomes.Average(one => one.BlueLeft),4:0%} : {outcomes.Average(one => one.RedLeft),4:0%}"
            + $"  longest idle {outcomes.Max(one => one.Idle),2} s"
            + $"  calculated in {watch.ElapsedMilliseconds / (double)outcomes.Length,5:0} ms");
    }

    /// <summary>The factor on a stage's present strength at which half of its players win.</summary>
    public double FindEven(int number)
    {
        var stage = mStages.Find(stage => stage.Number == number)!;
        var even = mArmies[number].Select(army => FindEven(stage, army)).Order().ToArray();
        return Math.Sqrt(even[(even.Length - 1) / 2] * even[even.Length / 2]);
    }

    /// <summary>Writes the strength of stages into their file. Heroes know no factor, so their levels follow.</summary>
    public void Write(IReadOnlyDictionary<int, double> factors)
    {
        var lines = File.ReadAllLines(StagesFile);
        for (var i = 0; i < lines.Length; i++)
        {
            if (StageLine().Match(lines[i]) is not { Success: true } line
                || !factors.TryGetValue(int.Parse(line.Groups["number"].Value), out var factor)) continue;
            var scale = line.Groups["scale"].Success
                ? double.Parse(line.Groups["scale"].Value, CultureInfo.InvariantCulture) : 1;
            var rows = HeroLevel().Replace(line.Groups["rows"].Value, hero => $"level {LevelAt(int.Parse(hero.Groups[1].Value), factor)}");
            lines[i] = string.Create(CultureInfo.InvariantCulture, $"{line.Groups["number"]} x{scale * factor:0.###}: {rows}");
        }
        File.WriteAllText(StagesFile, string.Join('\n', lines) + "\n");
    }

    double FindEven(Stage stage, Stage army)
    {
        var (low, high) = (1.0, Wide);
        if (Fight(stage, army, low).Won)
            while (high < Hopeless && Fight(stage, army, high).Won) (low, high) = (high, high * Wide);
        else
            do (low, high) = (low / Wide, low);
            while (low > 1 / Hopeless && !Fight(stage, army, low).Won);
        while (high / low > Precise)
        {
            var middle = Math.Sqrt(low * high);
            if (Fight(stage, army, middle).Won) low = middle;
            else high = middle;
        }
        return Math.Sqrt(low * high);
    }

    static Outcome Fight(Stage stage, Stage army, double factor)
    {
        var heroes = stage.Heroes.Select(hero => (hero.Unit, LevelAt(hero.Level, factor))).ToList();
        var enemy = stage with { Scale = stage.Scale * factor, Heroes = heroes };
        var level = Level.Parse(enemy.ToLevel(GameConstant.LEVEL_MAIN_ID_START + stage.Number, 1).ToJson());
        var steps = TableManager.GetConfig().FormationsConfig.Split('|').Select(int.Parse);
        var area = new FormationCellUnlock(3 + steps.TakeWhile(step => step < stage.Number).Count(), 0);
        Battle.Instance.FormationCellUnlock = area;
        var own = Field.Army(area, army.Rows.Select(row => row.ConvertAll(troop => troop.Unit.PlayerId * 100 + troop.Rank)),
            army.Heroes.Select(hero => hero.Unit.PlayerId * 100 + hero.Level));
        var ahead = Math.Min(LevelsAhead, stage.Number / StagesForOneLevel);
        Field.Prepare(level, own, SuppressLevelSystem.GetSuppressLevelScale(ahead, 0));
        var outcome = Field.Fight();
        Battle.Instance.Exit();
        return outcome;
    }

    static int LevelAt(int level, double factor) =>
        Math.Clamp(level + (int)Math.Round(Math.Log(factor, HeroGrowth)), 1, HighestHero);

    [GeneratedRegex(@"^(?<number>\d+)( x(?<scale>[\d.]+))?: (?<rows>.+)$")]
    private static partial Regex StageLine();

    [GeneratedRegex(@"level (\d+)")]
    private static partial Regex HeroLevel();
}
