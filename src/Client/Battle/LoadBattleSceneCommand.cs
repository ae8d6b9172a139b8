using System.Collections;
using System.Globalization;
using Logic;
using OrvEngine;
using OrvSDK;
using OrvTable;

namespace OrvGame;

/// <summary>Brings the player to a battle: its level, its scenery, both armies.</summary>
/// <remarks>Whatever may fail is done before anything changes, so that a broken level leaves the player where they are.</remarks>
[CommandFor(Commands.LOAD_BATTLE)]
public sealed class LoadBattleSceneCommand : SimpleCommand
{
    /// <summary>What is special about a kind of battle.</summary>
    /// <param name="Formation">The player's formation that fights.</param>
    /// <param name="Prepare">Where it takes place, and against whom.</param>
    sealed record Kind(FormationType Formation, Func<LoadBattleInfo, Level> Prepare)
    {
        /// <summary>The formation whose open rows are to be seen, if that is another one.</summary>
        public FormationType? Rows { get; init; }

        /// <summary>Shows the open cells as they are, and nothing of the locked ones.</summary>
        public bool OwnArea { get; init; }

        /// <summary>Without the camp, the level brings the player's side too.</summary>
        public bool LevelBringsBlue { get; init; }

        public bool Bonuses { get; init; } = true;

        /// <summary>What a difference of levels does to both sides.</summary>
        public Func<LoadBattleInfo, (float Blue, float Red)> Suppress { get; init; } = _ => (1, 1);

        /// <summary>Areas of abilities are this much larger, for an enemy that is itself large.</summary>
        public float Reach { get; init; }
    }

    static readonly Dictionary<BattleType, Kind> sKinds = new()
    {
        [BattleType.PVE] = new(FormationType.Pve, PrepareStage)
        {
            LevelBringsBlue = true,
            Suppress = info => SuppressLevelSystem.GetSuppressLevelScale(PlayerLevelDataManager.Instance.GetPlayerLevel(),
                TableManager.GetStageLevelByID(info.levelId)?.SuppressLevel ?? 0),
        },
        [BattleType.PVP] = new(FormationType.Pvp, info => Against(info, Config.ArenaSceneId)),
        [BattleType.Tower] = new(FormationType.Pve, info => TableManager.GetTowerByID(info.levelId) is { } floor
            ? Load(info, floor.ThemesResource, floor.ProgramLevel, floor.Fighting) : throw Unknown(info))
        {
            LevelBringsBlue = true,
        },
        [BattleType.SpDungeon1] = new(FormationType.Sp1, PrepareDungeon) { Rows = FormationType.Sp1 },
        [BattleType.SpDungeon2] = new(FormationType.Sp2, PrepareDungeon) { Rows = FormationType.Sp1 },
        [BattleType.SpDungeon3] = new(FormationType.Sp3, PrepareDungeon) { Rows = FormationType.Sp1 },
        [BattleType.SpDungeon4] = new(FormationType.Sp4, PrepareDungeon) { Rows = FormationType.Sp1 },
        [BattleType.DailyMoney] = new(FormationType.Dailymoney, PrepareDailyMoney),
        [BattleType.DailyBoss] = new(FormationType.Dailyboss, PrepareDailyBoss) { LevelBringsBlue = true, Reach = 8 },
        [BattleType.NTFAttack] = new(FormationType.NftAttack, info => Against(info, Config.Arena3v3Themes))
        {
            OwnArea = true, LevelBringsBlue = true,
        },
        [BattleType.LEGEND] = new(FormationType.Legend, info => Against(info, Config.LegendArenaSceneId)),
        [BattleType.NTFDefense] = new(FormationType.NftDefense, info => Against(info, Config.Arena3v3Themes))
        {
            OwnArea = true, LevelBringsBlue = true,
        },
        [BattleType.GuildPvp] = new(FormationType.GuildPvpAttack, info => Against(info, GuildTheme)) { LevelBringsBlue = true },
        [BattleType.GuildPvpDefense] =
            new(FormationType.GuildPvpDefense, info => Against(info, GuildTheme)) { LevelBringsBlue = true },
        [BattleType.LEGENDFormationEditor] = new(FormationType.Legend, info => Against(info, Config.LegendArenaSceneId)),
        [BattleType.ArenaFormationEditor] =
            new(FormationType.Pvp, info => Against(info, Config.ArenaSceneId)) { Bonuses = false },
    };

    // The steps of the first minutes that stages stand for.
    static readonly Dictionary<int, int> sFunnel =
        new() { [1] = 300, [2] = 600, [3] = 1300, [4] = 1900, [5] = 2300, [6] = 3300 };

    /// <summary>From the way into a battle until the way out.</summary>
    public static bool fighting { get; set; }

    static Tab_Config Config => TableManager.GetConfig();

    static int GuildTheme =>
        int.Parse(TableManager.GetGuildArenaBaseByID("guild_arena_themes")?.Param ?? "0", CultureInfo.InvariantCulture);

    /// <summary>The player's formation that fights in a kind of battle.</summary>
    public static int ParseFormationType(BattleType battleType) => (int)sKinds[battleType].Formation;

    /// <summary>The kind of battle that a formation is for; those that serve many are the road's.</summary>
    public static BattleType ParseFormationType2BattleType(int formationType) =>
        sKinds.FirstOrDefault(kind => (int)kind.Value.Formation == formationType).Key;

    public override void Execute(Notification notification)
    {
        var info = (LoadBattleInfo)notification.Body!;
        var kind = sKinds[info.battleType];
        Level level;
        try
        {
            level = kind.Prepare(info);
            // Later waves are read again when they come; nobody should learn then that one is broken.
            foreach (var wave in info.levelIds.Skip(1)) Level.LoadLevel(wave, info.battleType);
            PrepareAbilities(CampManager.Instance.GetFormation((int)kind.Formation));
        }
        catch (InvalidDataException problem)
        {
            Fail(problem.Message);
            return;
        }
        // The scene's tiles and camera look at it as soon as they stand.
        Battle.Instance.FormationCellUnlock = AreaOf(kind);
        if (info.battleType == BattleType.NTFAttack)
            (level.redLeftOffset, level.redRightOffset) =
                (Battle.Instance.FormationCellUnlock.OffSet == -1, Battle.Instance.FormationCellUnlock.OffSet == 1);
        BattleSceneManager.Instance.LoadSceneAsync(level.mapTheme, stands =>
        {
            if (stands) Enter(info, kind, level);
            else Fail($"There is no scene {level.mapTheme}.");
        }, showNow: true);
    }

    static void Enter(LoadBattleInfo info, Kind kind, Level level)
    {
        var (battle, camp) = (Battle.Instance, CampManager.Instance);
        fighting = true;
        info.NeedShowLuckyWheel = true;
        ApplicationFacade.Instance.State = GlobalState.LineUp;
        UIManager.Instance.CloseMultiTouch();
        camp.CurFormationType = (int)kind.Formation;
        camp.CurBattleType = info.battleType;
        camp.ReloadCardLibrary();
        AbilityTargetHelper.distanceExtra = kind.Reach;
        battle.CurrentLevelConfig = level;
        if (info.battleType == BattleType.PVE && sFunnel.TryGetValue(PlayerProxy.Instance.CurrentLevel.Value, out var step))
            TrackingManager.Instance.TrackingGuide(step);
        MainContainer.Instance.HideMainContainer();
        battle.InitBattleView(Scenes.Find<BattleView>(inactive: true)!);
        UIManager.Instance.ShowUI(typeof(MainBattleUI).FullName!, info);
        ApplicationFacade.Instance.SendNotification(ApplicationFacade.PLAY_BGMUSIC,
            SoundManagerMediator.BackgroundMusicEnum.FightReady);
        MainThread.StartRoutine(LoadBattle(info, kind, level));
    }

    // The armies come when the scene has been seen once.
    static IEnumerator LoadBattle(LoadBattleInfo info, Kind kind, Level level)
    {
        yield return null;
        if (!fighting) yield break;
        var own = CampManager.Instance.GetFormation((int)kind.Formation);
        var fromLevel = kind.LevelBringsBlue && !ConfigParam.Instance.campSwitch;
        var red = new BattleFormation(info.battleType) { formation = level.redFormation };
        var blue = new BattleFormation(info.battleType) { formation = fromLevel ? level.blueFormation : own.Data };
        red.SetHeroList(level.redHeroCells);
        blue.SetHeroList(fromLevel ? level.blueHeroCells : own.HeroCellList);
        if (info.redFormation is { } opponent) red.InitAttributeBuffsList(opponent.AttributeBuffsList);
        if (kind.Bonuses)
            foreach (var bonus in PlayerBonuses.All()) blue.AddBuff(bonus);
        Battle.Instance.Init(info, red, blue, kind.Suppress(info));
    }

    static void PrepareAbilities(CampFormation own)
    {
        var soldiers = own.Data.Cast<FormationBigCell?>().SelectMany(troop => troop?.cells ?? []).Select(cell => cell.soldierId);
        foreach (var id in soldiers.Concat(own.HeroCellList.Select(hero => hero.heroId)).Distinct())
            if (TableManager.GetSoldiersByID(id) is { } unit) AbilityManager.Prepare(unit);
    }

    static FormationCellUnlock AreaOf(Kind kind)
    {
        var area = CampManager.Instance.GetFormation((int)(kind.Rows ?? kind.Formation)).CellUnlock;
        return kind.OwnArea
            ? new(area.rowStart, area.rowEnd, area.columnStart, area.columnEnd) { cameraRowEnd = 6, showLocked = false }
            : new(area.row, 0);
    }

    static Level PrepareStage(LoadBattleInfo info)
    {
        var stage = TableManager.GetStageLevelByID(info.levelId);
        return Load(info, stage?.Themes, info.levelId, stage?.FightingShow ?? 0);
    }

    static Level PrepareDungeon(LoadBattleInfo info) => TableManager.GetSpeciesDungeonByID(info.levelId) is { } dungeon
        ? Load(info, dungeon.ThemesResource, dungeon.ProgramLevel, dungeon.Fighting)
        : throw Unknown(info);

    static Level PrepareDailyMoney(LoadBattleInfo info)
    {
        var wave = TableManager.GetDailyGold().Values.FirstOrDefault(row => row.ProgramLevel == info.levelId);
        return TableManager.GetDailyGoldDiffByID(wave?.LevelDiff ?? 0) is { } difficulty
            ? Load(info, difficulty.ThemesResource, info.levelId, difficulty.Fighting)
            : throw Unknown(info);
    }

    static Level PrepareDailyBoss(LoadBattleInfo info) =>
        TableManager.GetDailyBoss().Values.FirstOrDefault(row => row.ProgramLevel == info.levelId) is { } boss
            ? Load(info, boss.ThemesResource, info.levelId, boss.Fighting)
            : throw Unknown(info);

    // A level that no table knows is fought where its file says.
    static Level Load(LoadBattleInfo info, int? theme, int levelId, long power)
    {
        var level = Level.LoadLevel(levelId, info.battleType);
        level.redPower = power;
        return Place(level, theme ?? level.mapId);
    }

    // The enemy is another player's army, or nobody where a formation is only arranged.
    static Level Against(LoadBattleInfo info, int theme)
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

    static Level Place(Level level, int theme)
    {
        if (TableManager.GetThemesResourceByID(theme) is not { } place)
            throw new InvalidDataException($"Level {level.levelId} has no place.");
        level.mapTheme = place.LevelScene;
        return level;
    }

    static InvalidDataException Unknown(LoadBattleInfo info) =>
        new($"There is no level {info.levelId} of kind {info.battleType}.");

    static void Fail(string problem)
    {
        Log.Error($"The battle cannot begin. {problem}");
        UIManager.Instance.EnqueueMsg(I18N.T("battle_load_failed"));
    }
}

/// <summary>What a difference of levels makes of the damage that both sides deal.</summary>
public static class SuppressLevelSystem
{
    public static (float Blue, float Red) GetSuppressLevelScale(int playerLevel, int targetLevel)
    {
        var config = TableManager.GetConfig();
        var ahead = Math.Clamp(playerLevel - targetLevel, -config.StageLevelMaxSuppress, config.StageLevelMaxSuppress);
        return (1 + config.StageLevelDamageCoefficient * ahead, 1 - config.StageLevelDamageCoefficient * ahead);
    }
}
