using System.Globalization;
using System.Text.RegularExpressions;
using OrvGame;
using OrvTable;

namespace OrvPacker;

/// <summary>
/// A level or an army as its author writes it: "10 x0.9 shows 2500: A2 M2 A2, C1 G2 C1, hero 2110201 level 2". Rows from the
/// front, troops by the letter of their unit and their rank; the factor scales hit points, attack and defence.
/// </summary>
public partial record Stage(int Number, double Scale, List<List<(Unit Unit, int Rank)>> Rows, List<(Unit Unit, int Level)> Heroes)
{
    const int GridSize = 10, PlayerGridSize = 6, NarrowestRow = 3;
    const double WidthToDepth = 1.6;

    static readonly HeroSlot[] HeroSlots = Enum.GetValues<HeroSlot>();

    /// <summary>
    /// The power that the game shows, where it has been measured: for a level that of the armies which win half of the fights
    /// there, for an army its own with all bonuses.
    /// </summary>
    public int? ShownPower { get; init; }

    /// <summary>The sum of its troops and heroes.</summary>
    public double Power => Scale * Rows.Sum(row => row.Sum(troop => troop.Unit.PowerAt(troop.Rank)))
        + Heroes.Sum(hero => hero.Unit.PowerAt(hero.Level));

    /// <summary>The strongest of all; a hero goes before any soldiers.</summary>
    public Unit Leader => Rows.SelectMany(row => row).Where(troop => Heroes.Count == 0 || !troop.Unit.IsSoldier)
        .Concat<(Unit Unit, int Rank)>(Heroes).MaxBy(troop => troop.Unit.PowerAt(troop.Rank)).Unit;

    /// <summary>How it is written.</summary>
    public string Line
    {
        get
        {
            var rows = Rows.Select(row => string.Join(' ', row.Select(troop => $"{troop.Unit.Letter}{troop.Rank}")));
            var heroes = Heroes.Select(hero => $"hero {hero.Unit.PlayerId} level {hero.Level}");
            var factor = Scale == 1 ? "" : FormattableString.Invariant($" x{Scale:0.###}");
            var power = ShownPower is { } shown ? $" shows {shown}" : "";
            return $"{Number}{factor}{power}: {string.Join(", ", rows.Concat(heroes))}";
        }
    }

    /// <summary>How many of so many troops stand side by side.</summary>
    public static int WidthFor(int troops) =>
        Math.Clamp((int)Math.Ceiling(Math.Sqrt(WidthToDepth * troops)), NarrowestRow, GridSize);

    public static List<List<(Unit Unit, int Rank)>> InRows(List<(Unit Unit, int Rank)> troops) =>
        [.. troops.Chunk(WidthFor(troops.Count)).Select(row => row.ToList())];

    /// <summary>The same, so many times as strong. Heroes know no factor, so their level follows.</summary>
    public Stage Times(double factor) => this with
    {
        Scale = Scale * factor,
        Heroes = Heroes.ConvertAll(hero => (hero.Unit, hero.Unit.RankFor(hero.Unit.PowerAt(hero.Level) * factor))),
    };

    public static List<Stage> Read(Content content, string file) => content.Lines(file)
        .Where(line => line.Text != "" && line.Text[0] != '#')
        .Select(line => Parse(content, file, line))
        .ToList();

    // In a test battle the player's side is given the same troops.
    public LevelDefinition ToLevel(int levelId, int theme) => new()
    {
        LevelId = levelId, MapId = theme, RedString = ToGrid(GridSize, unit => unit.EnemyId),
        BlueString = levelId >= LevelDefinition.TestIds ? ToGrid(PlayerGridSize, unit => unit.PlayerId) : null,
        RedLeftOffset = Rows[0].Count % 2 == 1,
        RedHeroCells = Heroes.Select((hero, i) =>
            new LevelHero { HeroId = hero.Unit.PlayerId, Level = hero.Level, Slot = (int)HeroSlots[i] }).ToList(),
    };

    // The last row of the grid is the front. A front of an odd number stands one place to the right and is shifted back by half.
    string[][] ToGrid(int size, Func<Unit, int> idOf)
    {
        var grid = Enumerable.Range(0, size).Select(_ => Enumerable.Repeat("", size).ToArray()).ToArray();
        for (var row = 0; row < Rows.Count; row++)
        {
            var start = size / 2 - Rows[row].Count / 2;
            foreach (var (i, troop) in Rows[row].Index())
                grid[size - 1 - row][start + i] = troop.Unit.TroopText(idOf(troop.Unit), troop.Rank, Scale);
        }
        return grid;
    }

    static Stage Parse(Content content, string file, (int Number, string Text) line)
    {
        var stage = StagePattern().Match(line.Text);
        if (!stage.Success) throw Error("A stage is written like \"2 x0.9: M1 M1, S1\".");
        var scale = stage.Groups["scale"].Success ? double.Parse(stage.Groups["scale"].Value, CultureInfo.InvariantCulture) : 1;
        var parsed = new Stage(int.Parse(stage.Groups["number"].Value), scale, [], [])
        {
            ShownPower = stage.Groups["power"].Success ? int.Parse(stage.Groups["power"].Value) : null,
        };
        foreach (var part in stage.Groups["rows"].Value.Split(',', StringSplitOptions.TrimEntries))
        {
            if (HeroPattern().Match(part) is { Success: true } hero)
            {
                var id = int.Parse(hero.Groups["id"].Value);
                parsed.Heroes.Add((UnitOf(unit => unit.PlayerId == id, part), int.Parse(hero.Groups["level"].Value)));
            }
            else
            {
                parsed.Rows.Add(part.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Troop).ToList());
            }
        }
        var widest = parsed.Rows.Max(row => row.Count);
        if (Math.Max(widest, parsed.Rows.Count) > GridSize || parsed.Heroes.Count > HeroSlots.Length)
            throw Error("This is more than the field holds.");
        return parsed;

        (Unit, int) Troop(string text) => TroopPattern().Match(text) is { Success: true } troop
            ? (UnitOf(unit => unit.Letter == troop.Groups["letter"].Value, text), int.Parse(troop.Groups["rank"].Value))
            : throw Error($"\"{text}\" is no troop.");
        Unit UnitOf(Func<Unit, bool> matches, string text) =>
            content.Units.Find(unit => matches(unit)) ?? throw Error($"\"{text}\" names no unit.");
        ContentException Error(string problem) => new(file, line.Number, problem);
    }

    [GeneratedRegex(@"^(?<number>\d+)( x(?<scale>[\d.]+))?( shows (?<power>\d+))?: (?<rows>.+)$")]
    private static partial Regex StagePattern();

    [GeneratedRegex(@"^hero (?<id>\d+) level (?<level>\d+)$")]
    private static partial Regex HeroPattern();

    [GeneratedRegex(@"^(?<letter>[A-Z])(?<rank>[1-9]|1[0-2])$")]
    private static partial Regex TroopPattern();
}
