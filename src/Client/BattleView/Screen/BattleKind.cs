using Logic;

namespace OrvGame;

/// <summary>What the screens around a fight make of one kind of battle.</summary>
public sealed record BattleKind
{
    static readonly Dictionary<BattleType, BattleKind> sKinds = new()
    {
        [BattleType.PVE] = new()
        {
            Caption = () => $"{I18N.T("ui_readyToFight_btn_02")} {PlayerProxy.Instance.CurrentLevel.Value}",
            SideIcons = ("blue_side", "battle_icon_beast"),
            CountsCoins = true,
            HasReinforcements = true,
            HasSpeedUp = true,
            CanMarchOn = true,
            CanPause = () => PlayerProxy.Instance.CurrentLevel.Value > GameConstant.FIRST_GAME_BACK_HOME_LEVEL,
            Started = () => PlayerProxy.Instance.C2SLevelStart(BattleType.PVE),
            TrackStart = TrackStage,
            Return = () => MainContainer.Instance.BackMain(),
            Report = (result, paid) => PlayerProxy.Instance.C2SLevelFinished(
                result.result == BattleResult.Win, result.killedRewardAddition, result.killedRewardBase, result.killedUnits,
                reply => paid(reply.Items, reply.ChapterRewards)),
            Screens = new()
            {
                [BattleResult.Win] = typeof(BattleVictoryUI).FullName!, [BattleResult.Fail] = typeof(BattleLoseUI).FullName!,
            },
        },
    };

    // The steps of the beginner's way that the first fights are.
    static readonly int[] sFunnel =
    [
        400, 1100, 1400, 2000, 2400, 3600, 3900, 4200, 4500, 4800, 5300, 5600, 5900, 6200, 6500, 7500, 7900, 8400, 8700, 9200,
        10100, 10700,
    ];

    /// <summary>Stands above the field and on the button.</summary>
    public required Func<string> Caption { get; init; }

    public (string Blue, string Red) SideIcons { get; init; }

    /// <summary>Shows what the fallen enemies leave.</summary>
    public bool CountsCoins { get; init; }

    /// <summary>The player may send more soldiers.</summary>
    public bool HasReinforcements { get; init; }

    /// <summary>Runs faster for whoever has that privilege.</summary>
    public bool HasSpeedUp { get; init; }

    /// <summary>The next level may begin by itself.</summary>
    public bool CanMarchOn { get; init; }

    public Func<bool> CanPause { get; init; } = () => true;

    /// <summary>Reports that a fight begins.</summary>
    public Action TrackStart { get; init; } = () => { };

    /// <summary>The fight runs.</summary>
    public Action Started { get; init; } = () => { };

    /// <summary>To the page that the battle belongs to.</summary>
    public required Action Return { get; init; }

    /// <summary>Tells the server how it ended, and hands on what that pays: for the battle, and for what it completes.</summary>
    public required Action<BattleResultInfo, Action<IEnumerable<Item>, IEnumerable<Item>>> Report { get; init; }

    public required Dictionary<BattleResult, string> Screens { get; init; }

    public static BattleKind Of(BattleType type) => sKinds[type];

    static void TrackStage()
    {
        var (stage, log) = (PlayerProxy.Instance.CurrentLevel.Value, Battle.Instance.startLog);
        if (stage <= sFunnel.Length) TrackingManager.Instance.TrackingGuide(sFunnel[stage - 1]);
        TrackingManager.Instance.TrackingLevelStart(0, stage, log.setFormationCount, log.mergeTimes,
            UserDataManager.Instance.UserData.RecordLevelRePlayTimes() == 0, MainContainer.ClickButtonTimes == 2);
    }
}
