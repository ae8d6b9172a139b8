/*
 * Holds the rules in which the kinds of battle differ, as data: which formation is used, how the
 * level is prepared, what the caption says, what is reported and where the player returns to.
 * Battle reads the row of its BattleType through Kind, for example Reach in Init and Skills and
 * Species while the sides are set up, so a difference between kinds is a value here and not a
 * branch there. Dungeon and Duel build the rows that have much in common, and "with" then changes
 * single values on a copy.
 */
using System.Globalization;
using Logic;
using OrvTable;

namespace OrvGame;

// A row for each kind of battle.
public sealed partial record BattleKind
{
    /// <summary>
    /// Inside this record these names hide the classes BlueSide and RedSide, which are therefore
    /// not reachable here by their short names.
    /// </summary>
    const string BlueSide = "blue_side", RedSide = "red_side";
    const string Beasts = "battle_icon_beast", Divine = "battle_icon_divine", Undead = "battle_icon_undead";

    /// <summary>
    /// Built once and shared by all battles of a kind, so a row must hold nothing that belongs to a
    /// single battle. Whatever depends on the level, the player or the tables is a function and is
    /// worked out when called. The daily money caption, for instance, reads Round at that moment:
    /// with no wave won out of 3 it shows 1/3. The stage caption takes the remainder of the level
    /// id: if IdsOfMode were 1000, the id 2015 would show 15. The two formation editors use the
    /// same FormationType as the fights they prepare for, Legend and Pvp.
    /// </summary>
    static readonly Dictionary<BattleType, BattleKind> sKinds = new()
    {
        [BattleType.PVE] = new()
        {
            Formation = FormationType.Pve,
            Prepare = LevelChoice.Stage,
            LevelBringsBlue = true,
            Suppress = info => SuppressLevelSystem.GetSuppressLevelScale(PlayerLevelDataManager.Instance.GetPlayerLevel(),
                TableManager.GetStageLevelByID(info.levelId)?.SuppressLevel ?? 0),
            Caption = info => Stage(info.levelId % LevelDefinition.IdsOfMode),
            CountsCoins = true,
            HasReinforcements = true,
            HasSpeedUp = true,
            CanMarchOn = true,
            CanPause = () => PlayerProxy.Instance.CurrentLevel.Value > GameConstant.FIRST_GAME_BACK_HOME_LEVEL,
            TrackEntry = StageTracking.Entered,
            TrackStart = StageTracking.Began,
            Started = () => PlayerProxy.Instance.C2SLevelStart(BattleType.PVE),
            Return = main => main.BackMain(),
            Report = (result, paid) => PlayerProxy.Instance.C2SLevelFinished(
                result.result == BattleResult.Win, result.killedRewardAddition, result.killedRewardBase, result.killedUnits,
                reply => paid(reply.Items, reply.ChapterRewards)),
            Screens = new()
            {
                [BattleResult.Win] = typeof(BattleVictoryUI).FullName!, [BattleResult.Fail] = typeof(BattleLoseUI).FullName!,
            },
            ReportCode = 0,
        },
        [BattleType.Tower] = new()
        {
            Formation = FormationType.Pve,
            Prepare = LevelChoice.TowerFloor,
            LevelBringsBlue = true,
            Caption = info => $"{I18N.T("ui_tower_lab_08")} {info.levelId}",
            HasReinforcements = true,
            HidesEnemyLevels = true,
            Started = () => PlayerProxy.Instance.C2SLevelStart(BattleType.Tower),
            Return = main => main.BackTower(win: false),
            ReportCode = 1,
        },
        [BattleType.SpDungeon1] = Dungeon(species: 1, FormationType.Sp1, BlueSide, Beasts),
        [BattleType.SpDungeon2] = Dungeon(species: 2, FormationType.Sp2, Beasts, Divine),
        [BattleType.SpDungeon3] = Dungeon(species: 3, FormationType.Sp3, Divine, Undead),
        [BattleType.SpDungeon4] = Dungeon(species: 4, FormationType.Sp4, Undead, RedSide) with { UnitReportCode = 3 },
        [BattleType.DailyMoney] = new()
        {
            Formation = FormationType.Dailymoney,
            Prepare = LevelChoice.DailyMoney,
            Skills = ["99001"],
            Caption = info => I18N.T("ui_daily_gold_lab_wave", "num", $"{Battle.Instance.Round + 1}/{info.round}"),
            CountsCoins = true,
            Return = main => main.BackDailyMoney(win: false),
            ReportCode = 3,
        },
        [BattleType.DailyBoss] = new()
        {
            Formation = FormationType.Dailyboss,
            Prepare = LevelChoice.DailyBoss,
            LevelBringsBlue = true,
            Reach = 8,
            Caption = _ => I18N.T("ui_battle_boss"),
            HasBoss = true,
            Return = main => main.BackDailyBoss(win: false),
            ReportCode = 4,
        },
        [BattleType.PVP] = Duel(FormationType.Pvp, () => Config.ArenaSceneId, main => main.BackArena()) with
        {
            DuelReport = ("pvp_result", "pvp", 1),
            UnitReportCode = 2,
        },
        [BattleType.LEGEND] = Duel(FormationType.Legend, () => Config.LegendArenaSceneId, main => main.BackLegendArena()) with
        {
            DuelReport = ("pvp_result", "pvp", 2),
            UnitReportCode = 12,
        },
        [BattleType.NTFAttack] = Duel(FormationType.NftAttack, () => Config.Arena3v3Themes, main => main.BackNTFArena()) with
        {
            OwnArea = true,
            EnemyStandsOpposite = true,
            LevelBringsBlue = true,
            WaitsForPlayer = false,
            LosersGiveUp = true,
            HeroesAreSoldiers = true,
            DuelReport = ("3v3_result", "3v3", 0),
            UnitReportCode = 11,
        },
        [BattleType.GuildPvp] = Duel(FormationType.GuildPvpAttack, () => GuildTheme, main => main.BackGuildArena()) with
        {
            LevelBringsBlue = true,
            DuelReport = ("guild_arena_result_client", "guild", 0),
            UnitReportCode = 13,
        },
        [BattleType.NTFDefense] = Duel(FormationType.NftDefense, () => Config.Arena3v3Themes, main => main.BackNTFArena()) with
        {
            IsOnlyArranged = true,
            OwnArea = true,
            LevelBringsBlue = true,
            LeastHeroes = () => Config.Arena3v3NFTHeroLimit,
        },
        [BattleType.GuildPvpDefense] = Duel(FormationType.GuildPvpDefense, () => GuildTheme, main => main.BackGuildArena()) with
        {
            IsOnlyArranged = true,
            LevelBringsBlue = true,
        },
        [BattleType.LEGENDFormationEditor] =
            Duel(FormationType.Legend, () => Config.LegendArenaSceneId, main => main.BackLegendArena()) with
            {
                IsOnlyArranged = true,
            },
        [BattleType.ArenaFormationEditor] = Duel(FormationType.Pvp, () => Config.ArenaSceneId, main => main.BackArena()) with
        {
            IsOnlyArranged = true,
            Bonuses = false,
        },
    };

    /// <summary>
    /// A property and not a field, so that the table is asked at each use and not while sKinds is
    /// being built. The rows pass it on inside functions for the same reason.
    /// </summary>
    static Tab_Config Config => TableManager.GetConfig();

    /// <summary>
    /// A missing row or a Param of null gives theme 0. Any other Param has to be a whole number,
    /// because int.Parse throws otherwise. The invariant culture keeps the result independent of
    /// the language of the device.
    /// </summary>
    static int GuildTheme =>
        int.Parse(TableManager.GetGuildArenaBaseByID("guild_arena_themes")?.Param ?? "0", CultureInfo.InvariantCulture);

    /// <summary>
    /// Formation differs from dungeon to dungeon, but Rows is Sp1 for all four. The icons form a
    /// chain in which the red one of a dungeon is the blue one of the next: Beasts is red in the
    /// first and blue in the second. AddSpFlag counts its textures in the same way, with species
    /// for blue and species + 1 for red. A level that is missing from the table is shown as number
    /// 1.
    /// </summary>
    static BattleKind Dungeon(int species, FormationType formation, string blue, string red) => new()
    {
        Formation = formation,
        Rows = FormationType.Sp1,
        Prepare = LevelChoice.Dungeon,
        Species = species,
        Caption = info => Stage(TableManager.GetSpeciesDungeonByID(info.levelId)?.Sort ?? 1),
        SideIcons = (blue, red),
        Return = main => main.BackSpDungeon(species),
        ReportCode = 2,
    };

    // Against another player's army, or for one that others will meet.
    static BattleKind Duel(FormationType formation, Func<int> theme, Action<MainContainer> back) => new()
    {
        Formation = formation, Prepare = info => LevelChoice.Duel(info, theme()), Return = back,
    };

    /// <summary>
    /// Used for stages and dungeons alike, so that both captions have the same form: the translated
    /// word, a space and the number.
    /// </summary>
    static string Stage(int number) => $"{I18N.T("ui_readyToFight_btn_02")} {number}";
}
