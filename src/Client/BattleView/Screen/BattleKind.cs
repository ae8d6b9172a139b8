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

    /// <summary>The fight runs.</summary>
    public Action Started { get; init; } = () => { };

    /// <summary>To the page that the battle belongs to.</summary>
    public required Action Return { get; init; }

    /// <summary>Tells the server how it ended, and hands on what that pays: for the battle, and for what it completes.</summary>
    public required Action<BattleResultInfo, Action<IEnumerable<Item>, IEnumerable<Item>>> Report { get; init; }

    public required Dictionary<BattleResult, string> Screens { get; init; }

    public static BattleKind Of(BattleType type) => sKinds[type];
}
