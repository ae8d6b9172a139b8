/*
 * Builds the table that gives the kinds of battle their settings, one BattleKind for each
 * BattleType. FieldRows fills it once, when the static sKinds is initialised; Extended then hands
 * rows to the marked feature methods and stores what they return. Kinds that resemble each other
 * start from a shared base, such as Arena or Dungeon, and change a few members by "with". Table
 * settings, the player's level and translated texts sit in delegates, so they are read when a
 * battle asks for them and not while the table is built.
 */
using System.Globalization;
using Logic;
using OrvTable;
using static OrvGame.UserDataManager;

namespace OrvGame;

// A row for each kind of battle: what happens on its field.
public sealed partial record BattleKind
{
    /// <summary>
    /// SideIcons falls back to BlueSide against Beasts, so a kind that names no icons gets these
    /// two.
    /// </summary>
    const string BlueSide = "blue_side", RedSide = "red_side";
    /// <summary>
    /// The four dungeons run through these as a chain: the red icon of one is the blue icon of the
    /// next, from BlueSide against Beasts up to Undead against RedSide.
    /// </summary>
    const string Beasts = "battle_icon_beast", Divine = "battle_icon_divine", Undead = "battle_icon_undead";

    static Tab_Config Config => TableManager.GetConfig();

    /// <summary>
    /// Extended and Of look a type up by index, so a type without a row here ends in a
    /// KeyNotFoundException; in Extended that happens during static initialisation and makes
    /// BattleKind unusable. A feature that assigns a member already set here replaces it: Tower
    /// uses Started to tell the server, and that call is lost unless the new delegate makes it too.
    /// </summary>
    static Dictionary<BattleType, BattleKind> FieldRows() => new()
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
            Tracking = new StageTracking(),
        },
        [BattleType.Tower] = new()
        {
            Formation = FormationType.Pve,
            Prepare = LevelChoice.TowerFloor,
            LevelBringsBlue = true,
            Caption = info => $"{I18N.T("ui_tower_lab_08")} {info.RowId}",
            HasReinforcements = true,
            HidesEnemyLevels = true,
            Started = _ => PlayerProxy.Instance.C2SLevelStart(BattleType.Tower),
            Tracking = new LevelTracking(levelType: 1, RecordTowerReplayTimes, GetTowerReplayTimes, fewestTaps: 1),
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
            Caption = info => I18N.T("ui_daily_gold_lab_wave", "num", $"{info.Wave}/{info.round}"),
            CountsCoins = true,
            Tracking = new LevelTracking(levelType: 3, RecordDailyMoneyReplayTimes, GetDailyMoneyReplayTimes),
        },
        [BattleType.DailyBoss] = new()
        {
            Formation = FormationType.Dailyboss,
            Prepare = LevelChoice.DailyBoss,
            LevelBringsBlue = true,
            Reach = 8,
            Caption = _ => I18N.T("ui_battle_boss"),
            HasBoss = true,
            Tracking = new LevelTracking(levelType: 4, RecordDailyBossReplayTimes, GetDailyBossReplayTimes),
        },
        [BattleType.PVP] = Arena with { Tracking = new PointsTracking(PointsTracking.Arena), UnitReportCode = 2 },
        [BattleType.ArenaFormationEditor] = Arena with { IsOnlyArranged = true },
        [BattleType.LEGEND] = LegendArena with { Tracking = new PointsTracking(PointsTracking.Legend), UnitReportCode = 12 },
        [BattleType.LEGENDFormationEditor] = LegendArena with { IsOnlyArranged = true },
        [BattleType.NTFAttack] = NftArena(FormationType.NftAttack) with
        {
            EnemyStandsOpposite = true,
            IsSupportPauseWhenResumeBackground = false,
            HeroesAreSoldiers = true,
            Tracking = new LadderTracking(ofGuilds: false),
            UnitReportCode = 11,
        },
        [BattleType.NTFDefense] = NftArena(FormationType.NftDefense) with { IsOnlyArranged = true },
        [BattleType.GuildPvp] = GuildArena(FormationType.GuildPvpAttack) with
        {
            Tracking = new LadderTracking(ofGuilds: true),
            UnitReportCode = 13,
        },
        [BattleType.GuildPvpDefense] = GuildArena(FormationType.GuildPvpDefense) with { IsOnlyArranged = true },
    };

    /// <summary>
    /// The fight and its editor both use FormationType.Pvp, so the army arranged in one is the army
    /// that fights in the other.
    /// </summary>
    static BattleKind Arena => Duel(FormationType.Pvp, () => Config.ArenaSceneId);

    /// <summary>
    /// Fight and editor share one formation here too, but it is Legend, apart from that of Arena.
    /// </summary>
    static BattleKind LegendArena => Duel(FormationType.Legend, () => Config.LegendArenaSceneId);

    /// <summary>
    /// Attack and defence keep separate formations, so the caller names one. The least number of
    /// heroes and the time limit go into both rows, also into the one that is only arranged.
    /// </summary>
    static BattleKind NftArena(FormationType formation) => Duel(formation, () => Config.Arena3v3Themes) with
    {
        OwnArea = true,
        LevelBringsBlue = true,
        LeastHeroes = () => Config.Arena3v3NFTHeroLimit,
        TimeLimit = () => Config.Arena3v3MaxTimeClient,
    };

    /// <summary>
    /// Theme and time limit are stored as text under a name, so both go through GuildSetting and
    /// become 0 where the table has no usable value.
    /// </summary>
    static BattleKind GuildArena(FormationType formation) => Duel(formation, () => GuildSetting("guild_arena_themes")) with
    {
        LevelBringsBlue = true,
        TimeLimit = () => GuildSetting("guild_arena_max_time_client"),
    };

    // Against another player's army, or for one that others will meet.
    static BattleKind Duel(FormationType formation, Func<int> theme) =>
        new() { Formation = formation, Prepare = info => LevelChoice.Duel(info, theme()) };

    /// <summary>
    /// Rows is Sp1 for all four species: each fights with its own formation but shows the open rows
    /// of that one. The caption takes Sort from the dungeon's row, or 1 if RowId is unknown.
    /// </summary>
    static BattleKind Dungeon(int species, FormationType formation, string blue, string red) => new()
    {
        Formation = formation,
        Rows = FormationType.Sp1,
        Prepare = LevelChoice.Dungeon,
        Species = species,
        Caption = info => Stage(TableManager.GetSpeciesDungeonByID(info.RowId)?.Sort ?? 1),
        SideIcons = (blue, red),
        Tracking = new LevelTracking(levelType: 2, RecordSpReplayTimes, GetSpReplayTimes),
    };

    /// <summary>
    /// A missing row, an empty Param and text that is no whole number all give 0 instead of an
    /// exception: "300" gives 300, "12.5" gives 0.
    /// </summary>
    static int GuildSetting(string name) =>
        int.TryParse(TableManager.GetGuildArenaBaseByID(name)?.Param, CultureInfo.InvariantCulture, out var value) ? value : 0;

    static string Stage(int number) => $"{I18N.T("ui_readyToFight_btn_02")} {number}";
}
