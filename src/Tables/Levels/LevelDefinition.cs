using System.Text.Json;
using System.Text.Json.Serialization;

namespace OrvTable;

/// <summary>A level file: who stands where on the enemy's side, and on ours in battles that bring both.</summary>
public class LevelDefinition
{
    /// <summary>Where the ids of each kind of level begin.</summary>
    public const int RoadIds = 11010000, TowerIds = 21010000, DungeonIds = 31010000, DailyIds = 41010000;
    public const int TestIds = 91010000;

    // The last four digits of an id count the levels of its mode.
    public const int IdsOfMode = 10_000;

    const int StagesInFolder = 1000;

    static readonly JsonSerializerOptions Format = new(JsonSerializerDefaults.Web)
    {
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault,
        RespectNullableAnnotations = true,
    };

    public int LevelId { get; set; }

    // The scenery, a row of Tab_ThemesResource.
    public int MapId { get; set; } = 1;

    // A troop for each place, row by row; "" where nobody stands.
    public string[][]? BlueString { get; set; }
    public string[][]? RedString { get; set; }

    public List<LevelHero> BlueHeroCells { get; set; } = [];
    public List<LevelHero> RedHeroCells { get; set; } = [];

    // Half a place to one side, for rows of an odd number.
    public bool RedLeftOffset { get; set; }
    public bool RedRightOffset { get; set; }

    /// <summary>The file of a level in the packed folder.</summary>
    public static string PlaceOf(int levelId)
    {
        if (levelId >= TestIds) return $"text/levels/{levelId}.json";
        var folder = levelId switch
        {
            >= DailyIds => "dailyactivity",
            >= DungeonIds => "spdungeonlevels",
            >= TowerIds => "towerlevels",
            _ => $"levels{((levelId - RoadIds) / StagesInFolder + 1) * StagesInFolder}",
        };
        return $"text/group0/{folder}/{levelId}.json";
    }

    public static LevelDefinition Parse(string json)
    {
        var level = JsonSerializer.Deserialize<LevelDefinition>(json, Format)
            ?? throw new JsonException("A level file is empty.");
        object?[] entries =
            [.. level.BlueString ?? [], .. level.RedString ?? [], .. level.BlueHeroCells, .. level.RedHeroCells];
        return entries.Contains(null) ? throw new JsonException("A row or a hero is null.") : level;
    }

    public string ToJson() => JsonSerializer.Serialize(this, Format);
}

/// <summary>A hero of a level; slot 11 is left, 22 right, 33 behind.</summary>
public class LevelHero
{
    public int HeroId { get; set; }
    public int Level { get; set; } = 1;
    public int Slot { get; set; } = 11;
}
