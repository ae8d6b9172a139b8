using Logic;

namespace OrvGame;

/// <summary>What the screens around a fight make of one kind of battle.</summary>
public sealed record BattleKind
{
    const string BlueSide = "blue_side", RedSide = "red_side";
    const string Beasts = "battle_icon_beast", Divine = "battle_icon_divine", Undead = "battle_icon_undead";

    static readonly Dictionary<BattleType, BattleKind> sKinds = new()
    {
        [BattleType.PVE] = new()
        {
            Caption = info => Stage(info.levelId - GameConstant.LEVEL_MAIN_ID_START),
            CountsCoins = true,
            HasReinforcements = true,
            HasSpeedUp = true,
            CanMarchOn = true,
            CanPause = () => PlayerProxy.Instance.CurrentLevel.Value > GameConstant.FIRST_GAME_BACK_HOME_LEVEL,
            Started = () => PlayerProxy.Instance.C2SLevelStart(BattleType.PVE),
            TrackStart = TrackStage,
            Return = main => main.BackMain(),
            Report = (result, paid) => PlayerProxy.Instance.C2SLevelFinished(
                result.result == BattleResult.Win, result.killedRewardAddition, result.killedRewardBase, result.killedUnits,
                reply => paid(reply.Items, reply.ChapterRewards)),
            Screens = new()
            {
                [BattleResult.Win] = typeof(BattleVictoryUI).FullName!, [BattleResult.Fail] = typeof(BattleLoseUI).FullName!,
            },
        },
        [BattleType.Tower] = new()
        {
            Caption = info => $"{I18N.T("ui_tower_lab_08")} {info.levelId}",
            HasReinforcements = true,
            Started = () => PlayerProxy.Instance.C2SLevelStart(BattleType.Tower),
            Return = main => main.BackTower(win: false),
        },
        [BattleType.SpDungeon1] = Dungeon(species: 1, BlueSide, Beasts),
        [BattleType.SpDungeon2] = Dungeon(species: 2, Beasts, Divine),
        [BattleType.SpDungeon3] = Dungeon(species: 3, Divine, Undead),
        [BattleType.SpDungeon4] = Dungeon(species: 4, Undead, RedSide),
        [BattleType.DailyMoney] = new()
        {
            Caption = info => I18N.T("ui_daily_gold_lab_wave", "num", $"{Battle.Instance.Round + 1}/{info.round}"),
            CountsCoins = true,
            Return = main => main.BackDailyMoney(win: false),
        },
        [BattleType.DailyBoss] = new()
        {
            Caption = _ => I18N.T("ui_battle_boss"), HasBoss = true, Return = main => main.BackDailyBoss(win: false),
        },
        [BattleType.PVP] = new() { Return = main => main.BackArena() },
        [BattleType.LEGEND] = new() { Return = main => main.BackLegendArena() },
        [BattleType.NTFAttack] = new() { Return = main => main.BackNTFArena() },
        [BattleType.GuildPvp] = new() { Return = main => main.BackGuildArena() },
        [BattleType.NTFDefense] = new() { IsOnlyArranged = true, Return = main => main.BackNTFArena() },
        [BattleType.GuildPvpDefense] = new() { IsOnlyArranged = true, Return = main => main.BackGuildArena() },
        [BattleType.LEGENDFormationEditor] = new() { IsOnlyArranged = true, Return = main => main.BackLegendArena() },
        [BattleType.ArenaFormationEditor] = new() { IsOnlyArranged = true, Return = main => main.BackArena() },
    };

    // The steps of the beginner's way that the first fights are.
    static readonly int[] sFunnel =
    [
        400, 1100, 1400, 2000, 2400, 3600, 3900, 4200, 4500, 4800, 5300, 5600, 5900, 6200, 6500, 7500, 7900, 8400, 8700, 9200,
        10100, 10700,
    ];

    /// <summary>Stands above the field and on the button; against other players their names do.</summary>
    public Func<LoadBattleInfo, string> Caption { get; init; } = _ => "";

    public (string Blue, string Red) SideIcons { get; init; } = (BlueSide, Beasts);

    /// <summary>Shows what the fallen enemies leave.</summary>
    public bool CountsCoins { get; init; }

    /// <summary>The player may send more soldiers.</summary>
    public bool HasReinforcements { get; init; }

    /// <summary>Runs faster for whoever has that privilege.</summary>
    public bool HasSpeedUp { get; init; }

    /// <summary>The next level may begin by itself.</summary>
    public bool CanMarchOn { get; init; }

    /// <summary>One enemy counts alone: his health is shown instead of their number.</summary>
    public bool HasBoss { get; init; }

    /// <summary>Nobody fights: the player arranges an army that others will meet, and saves it.</summary>
    public bool IsOnlyArranged { get; init; }

    public Func<bool> CanPause { get; init; } = () => true;

    /// <summary>Reports that a fight begins.</summary>
    public Action TrackStart { get; init; } = () => { };

    /// <summary>The fight runs.</summary>
    public Action Started { get; init; } = () => { };

    /// <summary>To the page that the battle belongs to.</summary>
    public required Action<MainContainer> Return { get; init; }

    /// <summary>Tells the server how it ended, and hands on what that pays: for the battle, and for what it completes.</summary>
    /// <remarks>Without it a battle counts for nothing, and ends on the page that it belongs to.</remarks>
    public Action<BattleResultInfo, Action<IEnumerable<Item>, IEnumerable<Item>>>? Report { get; init; }

    public Dictionary<BattleResult, string> Screens { get; init; } = [];

    public static BattleKind Of(BattleType type) => sKinds[type];

    static BattleKind Dungeon(int species, string blue, string red) => new()
    {
        Caption = info => Stage(TableManager.GetSpeciesDungeonByID(info.levelId)?.Sort ?? 1),
        SideIcons = (blue, red),
        Return = main => main.BackSpDungeon(species),
    };

    static string Stage(int number) => $"{I18N.T("ui_readyToFight_btn_02")} {number}";

    static void TrackStage()
    {
        var (stage, log) = (PlayerProxy.Instance.CurrentLevel.Value, Battle.Instance.startLog);
        if (stage <= sFunnel.Length) TrackingManager.Instance.TrackingGuide(sFunnel[stage - 1]);
        TrackingManager.Instance.TrackingLevelStart(0, stage, log.setFormationCount, log.mergeTimes,
            UserDataManager.Instance.UserData.RecordLevelRePlayTimes() == 0, MainContainer.ClickButtonTimes == 2);
    }
}
