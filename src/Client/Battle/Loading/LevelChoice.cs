namespace OrvGame;

/// <summary>Finds the enemy and the place of a battle, as the tables of its kind say. What is missing is said.</summary>
public static class LevelChoice
{
    public static Level Stage(LoadBattleInfo info)
    {
        var stage = TableManager.GetStageLevelByID(info.levelId);
        return Load(info, stage?.Themes, info.levelId, stage?.FightingShow ?? 0);
    }

    public static Level TowerFloor(LoadBattleInfo info) => TableManager.GetTowerByID(info.levelId) is { } floor
        ? Load(info, floor.ThemesResource, floor.ProgramLevel, floor.Fighting)
        : throw Unknown(info);

    public static Level Dungeon(LoadBattleInfo info) => TableManager.GetSpeciesDungeonByID(info.levelId) is { } dungeon
        ? Load(info, dungeon.ThemesResource, dungeon.ProgramLevel, dungeon.Fighting)
        : throw Unknown(info);

    public static Level DailyMoney(LoadBattleInfo info)
    {
        var wave = TableManager.GetDailyGold().Values.FirstOrDefault(row => row.ProgramLevel == info.levelId);
        return TableManager.GetDailyGoldDiffByID(wave?.LevelDiff ?? 0) is { } difficulty
            ? Load(info, difficulty.ThemesResource, info.levelId, difficulty.Fighting)
            : throw Unknown(info);
    }

    public static Level DailyBoss(LoadBattleInfo info) =>
        TableManager.GetDailyBoss().Values.FirstOrDefault(row => row.ProgramLevel == info.levelId) is { } boss
            ? Load(info, boss.ThemesResource, info.levelId, boss.Fighting)
            : throw Unknown(info);

    /// <summary>The enemy is another player's army, or nobody where a formation is only arranged.</summary>
    public static Level Duel(LoadBattleInfo info, int theme)
    {
        var level = new Level { levelId = info.levelId };
        if (info.redFormation is not { } opponent) return Place(level, theme);
        level.redFormation = opponent.formation;
        level.redHeroCells = opponent.heroCells;
        var (soldiers, heroes) = FormationPower.GetFormationPower(opponent.formation, opponent.heroCells);
        level.redPower = (long)((1 + opponent.GetPowerBuffPercentage(AttributeBuffsDataProxy.Target.Soldier)) * soldiers
            + (1 + opponent.GetPowerBuffPercentage(AttributeBuffsDataProxy.Target.Hero)) * heroes);
        return Place(level, theme);
    }

    // A level that no table knows is fought where its file says.
    static Level Load(LoadBattleInfo info, int? theme, int levelId, long power)
    {
        var level = Level.LoadLevel(levelId, info.battleType);
        level.redPower = power;
        return Place(level, theme ?? level.mapId);
    }

    static Level Place(Level level, int theme)
    {
        if (TableManager.GetThemesResourceByID(theme) is not { } place)
            throw new InvalidDataException($"Level {level.levelId} has no place.");
        level.mapTheme = place.LevelScene;
        return level;
    }

    static InvalidDataException Unknown(LoadBattleInfo info) =>
        new($"There is no level {info.levelId} of kind {info.battleType}.");
}
