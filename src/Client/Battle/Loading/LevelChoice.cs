/*
 * Turns a LoadBattleInfo into a Level with its enemy, power and scenery. Modes with level files go
 * through Load, which reads the file and sets the power, while Duel builds its level from the
 * opponent's army. Both end in Place, which fills in scene, platform and camp from the theme's
 * row. Missing data ends in an InvalidDataException, the kind that LoadBattleSceneCommand catches
 * while it prepares a battle.
 */
namespace OrvGame;

/// <summary>Finds the enemy and the place of a battle, as the tables of its kind say. What is missing is said.</summary>
public static class LevelChoice
{
    /// <summary>
    /// Without a row for the stage the power is 0 and the theme null, so Load falls back on the map
    /// in the level file.
    /// </summary>
    public static Level Stage(LoadBattleInfo info)
    {
        var stage = TableManager.GetStageLevelByID(info.levelId);
        return Load(info, stage?.Themes, info.levelId, stage?.FightingShow ?? 0);
    }

    /// <summary>
    /// RowId finds the floor, and the floor's row names the level file to read.
    /// </summary>
    public static Level TowerFloor(LoadBattleInfo info) => TableManager.GetTowerByID(info.RowId) is { } floor
        ? Load(info, floor.ThemesResource, floor.ProgramLevel, floor.Fighting)
        : throw Unknown(info);

    public static Level Dungeon(LoadBattleInfo info) => TableManager.GetSpeciesDungeonByID(info.RowId) is { } dungeon
        ? Load(info, dungeon.ThemesResource, dungeon.ProgramLevel, dungeon.Fighting)
        : throw Unknown(info);

    public static Level DailyMoney(LoadBattleInfo info)
    {
        var difficulty = TableManager.GetDailyGoldDiffByID(info.RowId) ?? throw Unknown(info);
        var level = Load(info, difficulty.ThemesResource, info.levelId, difficulty.Fighting);
        // The first wave is loaded above: of 11, 12, 13 only 12 and 13 are read here. They do not
        // pass through Place.
        level.LaterWaves = [.. info.levelIds.Skip(1).Select(wave => Level.LoadLevel(wave, info.battleType))];
        return level;
    }

    public static Level DailyBoss(LoadBattleInfo info)
    {
        var difficulty = TableManager.GetDailyBossByID(info.RowId);
        return Load(info, difficulty?.ThemesResource, info.levelId, difficulty?.Fighting ?? 0);
    }

    /// <summary>The enemy is another player's army, or nobody where a formation is only arranged.</summary>
    public static Level Duel(LoadBattleInfo info, int theme)
    {
        var level = new Level { levelId = info.levelId };
        if (info.redFormation is not { } opponent) return Place(level, theme);
        if (opponent.UnknownCards is [var card, ..]) throw new InvalidDataException($"There is no unit for the card {card}.");
        level.redFormation = opponent.formation;
        level.redHeroCells = opponent.heroCells;
        // Players' ranks are looked up in another table than the monsters' ranks in level files.
        level.CheckUnits(rankId => TableManager.GetRankDataByID(rankId) != null);
        var (soldiers, heroes) = FormationPower.GetFormationPower(opponent.formation, opponent.heroCells);
        // Bonuses are fractions: soldiers of 1000 with 0.2 and heroes of 500 with 0.1 make 1200 +
        // 550 = 1750.
        level.redPower = (long)((1 + opponent.GetPowerBuffPercentage(AttributeBuffsDataProxy.Target.Soldier)) * soldiers
            + (1 + opponent.GetPowerBuffPercentage(AttributeBuffsDataProxy.Target.Hero)) * heroes);
        return Place(level, theme);
    }

    // A level that no table knows is fought where its file says.
    static Level Load(LoadBattleInfo info, int? theme, int levelId, long power)
    {
        var level = Level.LoadLevel(levelId, info.battleType);
        level.redPower = power;
        return Place(level, theme ?? (int)level.mapId);
    }

    static Level Place(Level level, int theme)
    {
        if (TableManager.GetThemesResourceByID(theme) is not { } place)
            throw new InvalidDataException($"Level {level.levelId} has no place.");
        // Only the scene follows the theme that AtHand returns; platform and camp keep to the one
        // asked for.
        level.mapTheme = TableManager.GetThemesResourceByID(Themes.AtHand(theme))!.LevelScene;
        level.platformTheme = place.HeroModel;
        // Unless the row holds exactly two numbers, campSize stays at 10 by 10.
        if (place.CampScale is [var width, var depth]) level.campSize = new(width, depth);
        return level;
    }

    static InvalidDataException Unknown(LoadBattleInfo info) =>
        new($"There is no level {info.levelId} of kind {info.battleType}.");
}
