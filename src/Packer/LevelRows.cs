using OrvTable;

namespace OrvPacker;

/// <summary>
/// Joins levels and the rows that lead to them: a row says where its level is fought, a level how strong it is.
/// </summary>
public static class LevelRows
{
    // An army this much stronger than a dungeon's level need not fight it again.
    const double SweepingLead = 1.25;

    /// <summary>Writes into the rows what follows from their levels.</summary>
    public static void Complete(TableSet tables, Dictionary<int, Stage> levels)
    {
        foreach (var stage in tables["stage_level"].Cast<Tab_StageLevel>()) stage.FightingShow = PowerOf(stage.Id);
        foreach (var hunt in tables["daily_boss"].Cast<Tab_DailyBoss>()) hunt.Fighting = PowerOf(hunt.ProgramLevel);
        foreach (var floor in tables["tower"].Cast<Tab_Tower>())
        {
            floor.Fighting = PowerOf(floor.ProgramLevel);
            floor.ModelShow = levels.GetValueOrDefault(floor.ProgramLevel)?.Leader.PlayerId ?? 0;
        }
        foreach (var dungeon in tables["species_dungeon"].Cast<Tab_SpeciesDungeon>())
        {
            dungeon.Fighting = PowerOf(dungeon.ProgramLevel);
            dungeon.RaidFighting = (int)(dungeon.Fighting * SweepingLead);
        }
        foreach (var difficulty in tables["daily_gold_diff"].Cast<Tab_DailyGoldDiff>())
            difficulty.Fighting = PowerOf(WavesOf(tables, difficulty).FirstOrDefault()); // which stands for the whole fight

        int PowerOf(int levelId) =>
            levels.GetValueOrDefault(levelId) is { } level ? level.ShownPower ?? (int)Math.Round(level.Power) : 0;
    }

    /// <summary>Every level that a row names, with its scenery.</summary>
    public static IEnumerable<(int LevelId, int Theme)> Named(TableSet tables) =>
    [
        .. tables["stage_level"].Cast<Tab_StageLevel>().Select(row => (row.Id, row.Themes)),
        .. tables["tower"].Cast<Tab_Tower>().Select(row => (row.ProgramLevel, row.ThemesResource)),
        .. tables["species_dungeon"].Cast<Tab_SpeciesDungeon>().Select(row => (row.ProgramLevel, row.ThemesResource)),
        .. tables["daily_boss"].Cast<Tab_DailyBoss>().Select(row => (row.ProgramLevel, row.ThemesResource)),
        .. tables["daily_gold_diff"].Cast<Tab_DailyGoldDiff>()
            .SelectMany(row => WavesOf(tables, row).Select(wave => (wave, row.ThemesResource))),
    ];

    static IEnumerable<int> WavesOf(TableSet tables, Tab_DailyGoldDiff difficulty) =>
        tables["daily_gold"].Cast<Tab_DailyGold>().Where(wave => wave.LevelDiff == difficulty.Id)
            .Select(wave => wave.ProgramLevel);
}
