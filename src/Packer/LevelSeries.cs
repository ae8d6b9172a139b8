using OrvTable;

namespace OrvPacker;

/// <summary>The levels of one mode of the game: a file of lines, whose numbers count on from the mode's first id.</summary>
public sealed record LevelSeries(string Name, int IdBase)
{
    public static readonly LevelSeries Road = new("road", LevelDefinition.RoadIds);
    public static readonly LevelSeries Tower = new("tower", LevelDefinition.TowerIds);
    public static readonly LevelSeries Grounds = new("grounds", LevelDefinition.DungeonIds);
    public static readonly LevelSeries Toll = new("toll", LevelDefinition.DailyIds);
    public static readonly LevelSeries Hunts = new("hunts", LevelDefinition.DailyIds + 1000);
    public static readonly LevelSeries Tests = new("tests", LevelDefinition.TestIds);

    public static readonly LevelSeries[] All = [Road, Tower, Grounds, Toll, Hunts, Tests];

    public string File => $"content/levels/{Name}.txt";
}
