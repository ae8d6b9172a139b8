using System.Numerics;
using System.Text.Json;
using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>The mode that a level belongs to.</summary>
public enum LevelType { Pve, Pvp, Tower, SpDungeon, DailyActivity }

/// <summary>The enemy of one battle, and the place where it waits.</summary>
public sealed partial class Level
{
    public const int FirstStageId = GameConstant.LEVEL_MAIN_ID_START + 1;

    const int Block = 1000;

    /// <summary>The scenes of battles, numbered as in level files and in the table of themes.</summary>
    public enum MapTheme
    {
        None, map_beach_01, map_wharf_02, map_creek_03, map_music_04, map_zombie_05, map_herion_06, map_castle_07,
        map_relic_08, map_mining_09, map_waterfall_10, map_forest_11, map_port_12, map_lake_13, map_lackcity_14,
    }

    public int levelId;

    /// <summary>Its place where no table names one.</summary>
    public MapTheme mapId = MapTheme.map_beach_01;

    /// <summary>Name of the scene.</summary>
    public string mapTheme = "";

    /// <summary>The figure that heroes stand on before the fight.</summary>
    public string platformTheme = "battle_grid_cell_herobg1";

    /// <summary>Width and depth of the ground that takes the player's flag, in tenths of the whole field.</summary>
    public Vector2 campSize = new(10);

    public long redPower;
    public FormationBigCell?[,]? redFormation;
    public List<HeroCell> redHeroCells = [];

    /// <summary>The player's side, for battles that bring both.</summary>
    public FormationBigCell?[,]? blueFormation;
    public List<HeroCell> blueHeroCells = [];

    /// <summary>The enemy stands half a cell to one side.</summary>
    public bool redLeftOffset, redRightOffset;

    public Level() { }

    /// <summary>A level to be filled by hand: both grids are there, and empty.</summary>
    public Level(int levelId)
    {
        this.levelId = levelId;
        blueFormation = new FormationBigCell?[BattleConstants.FightScene.ROW_BLUE, BattleConstants.FightScene.COLUMN_BLUE];
        redFormation = new FormationBigCell?[BattleConstants.FightScene.ROW_RED, BattleConstants.FightScene.COLUMN_RED];
    }

    /// <summary>The enemy's troops as a level file holds them.</summary>
    public string[][]? redString
    {
        get => FormationBigCell.WriteGrid(redFormation);
        set => redFormation = FormationBigCell.ReadGrid(value);
    }

    /// <summary>The same for the player's side.</summary>
    public string[][]? blueString
    {
        get => FormationBigCell.WriteGrid(blueFormation);
        set => blueFormation = FormationBigCell.ReadGrid(value);
    }

    /// <summary>The enemies that come when these have fallen.</summary>
    public List<Level> LaterWaves { get; set; } = [];

    public Tab_Soldiers? Boss => Soldiers.Select(soldier => TableManager.GetSoldiersByID(soldier.soldierId))
        .FirstOrDefault(unit => unit?.SoldiersType == (int)SoldierType.Boss);

    IEnumerable<FormationBigCell> Troops => redFormation?.OfType<FormationBigCell>() ?? [];

    IEnumerable<FormationSmallCell> Soldiers => Troops.SelectMany(troop => troop.cells).Where(soldier => soldier.soldierId > 0);

    /// <summary>Half cells by which the enemy stands to one side.</summary>
    public int GetRedOffset() => redLeftOffset ? -1 : redRightOffset ? 1 : 0;

    public LevelType GetLevelType() => levelId switch
    {
        _ when IsTrial(levelId) => LevelType.Pve,
        < LevelDefinition.TowerIds => LevelType.Pve,
        < LevelDefinition.DungeonIds => LevelType.Tower,
        < LevelDefinition.DailyIds => LevelType.SpDungeon,
        _ => LevelType.DailyActivity,
    };

    /// <summary>Reads a level. What is wrong with it is said in an <see cref="InvalidDataException"/>.</summary>
    public static Level LoadLevel(int levelId, BattleType battleType = BattleType.PVE) => Load(PathOf(levelId, battleType));

    /// <summary>The same for a duel that is kept as a file.</summary>
    public static Level LoadPvpLevel(int levelId) => Load(string.Format(ResPath.LEVEL_PVP_PATTERN, levelId));

    public static Level Parse(string text)
    {
        try
        {
            var file = LevelDefinition.Parse(text);
            var level = new Level
            {
                levelId = file.LevelId,
                mapId = (MapTheme)file.MapId,
                redString = file.RedString,
                redHeroCells = Heroes(file.RedHeroCells),
                blueString = file.BlueString,
                blueHeroCells = Heroes(file.BlueHeroCells),
                redLeftOffset = file.RedLeftOffset,
                redRightOffset = file.RedRightOffset,
            };
            level.Check();
            return level;
        }
        catch (Exception problem) when (problem is JsonException or FormatException or OverflowException)
        {
            throw new InvalidDataException(problem.Message, problem);
        }
    }

    /// <summary>What a stage of the road gives on top.</summary>
    public static Dictionary<int, int> GetLevelBounsReward(int levelId) =>
        ItemHelper.ParseItemStrToDict(TableManager.GetStageLevelByID(levelId)?.BonusReward);

    /// <summary>Its battle is decided: it lets go of the troops.</summary>
    public void Recycle() => redFormation = blueFormation = null;

    /// <summary>Makes sure that everybody has a row, a model, abilities, and values at his rank.</summary>
    public void CheckUnits(Func<int, bool> hasRank)
    {
        var units = Soldiers.Select(soldier => (soldier.soldierId, soldier.level))
            .Concat(redHeroCells.Select(hero => (hero.heroId, hero.level)));
        foreach (var (id, rank) in units.Distinct())
        {
            if (TableManager.GetSoldiersByID(id) is not { } row || TableManager.GetModelsActByID(row.Mob) == null
                || rank is < 1 or >= RankIds.RanksOfUnit || !hasRank(RankIds.Of(id, rank)))
                throw new InvalidDataException($"There is no enemy {id} of rank {rank}.");
            AbilityManager.Prepare(row);
        }
    }

    static Level Load(string address)
    {
        var text = GameHost.Current.Content.ReadText(address) ?? throw new InvalidDataException($"{address} is missing.");
        try
        {
            return Parse(text);
        }
        catch (InvalidDataException problem)
        {
            throw new InvalidDataException($"{address}: {problem.Message}", problem);
        }
    }

    // Ids that begin with 9 are levels to try things out.
    static bool IsTrial(int levelId) => $"{levelId}"[0] == '9';

    static string PathOf(int levelId, BattleType battleType)
    {
        var group = Global.ABLevelGroup;
        var block = (levelId - GameConstant.LEVEL_MAIN_ID_START) / Block * Block + Block;
        return battleType switch
        {
            BattleType.PVE when !IsTrial(levelId) => string.Format(ResPath.LEVEL_PVE_PATTERN, group, block, levelId),
            BattleType.Tower => string.Format(ResPath.LEVEL_TOWER_PATTERN, group, levelId),
            >= BattleType.SpDungeon1 and <= BattleType.SpDungeon4 =>
                string.Format(ResPath.LEVEL_SPDUNGEON_PATTERN, group, levelId),
            BattleType.DailyMoney or BattleType.DailyBoss => string.Format(ResPath.LEVEL_DAILY_PATTERN, group, levelId),
            _ => string.Format(ResPath.LEVEL_PATTERN, levelId),
        };
    }

    static List<HeroCell> Heroes(List<LevelHero> heroes) =>
        [.. heroes.Select(hero => new HeroCell(0, 0, hero.HeroId, hero.Level, (HeroSlot)hero.Slot))];

    static bool HasStrength(FormationSmallCell soldier) =>
        soldier.hpScale > 0 && float.IsFinite(soldier.hpScale + soldier.atkScale + soldier.defScale);

    void Check()
    {
        if (!Soldiers.Any() && redHeroCells.Count == 0) throw new InvalidDataException("Nobody is there to fight.");
        if (Troops.FirstOrDefault(troop => !Enum.IsDefined(troop.style)) is { } odd)
            throw new InvalidDataException($"There is no style {odd.style} of troops.");
        if (redHeroCells.Find(hero => !Enum.IsDefined(hero.slot)) is { } lost)
            throw new InvalidDataException($"There is no place {lost.slot} for a hero.");
        if (!Soldiers.All(HasStrength)) throw new InvalidDataException("A soldier's strength is no number above 0.");
        CheckUnits(rankId => TableManager.GetRankDataMonsterByID(rankId) != null);
    }
}
