/*
 * Keeps the Toll Road's progress and chances in step with the server. Requests are built here and
 * sent through the base classes, whose reply handlers store counts, move items and notify the
 * page. Fights and sweeps share one message and one booking path. The static hooks at the end can
 * start a background refresh after login, on unlock and on a new day.
 */
using Logic;

namespace OrvGame;

/// <summary>The Toll Road: several waves for each difficulty, each with its own pay.</summary>
[RegisteredProxy(18)]
public sealed class DailyMoneyProxy() : DailyProxy(sMode, GameConstant.DAILY_MONEY_ACTIVITY_ID)
{
    public const string UnlockKey = "daily_money";

    static readonly DungeonMode sMode = new("daily_money", UnlockKey, RedDotEnum.Root_Challenge_DailyMoney, LootKind: 1,
        ApplicationFacade.DAILYMONEY_MAIN_SHOW_BUYTIMES, ApplicationFacade.DAILYMONEY_MAIN_UPDATE_CHALLENGETIMES,
        ApplicationFacade.REFRESH_DAILYMONEY_ACTIVITY_DATA);

    public static DailyMoneyProxy Instance => Registered<DailyMoneyProxy>();

    /// <summary>
    /// DiffID is the highest cleared difficulty: 3 makes GetCurrentLevel answer 4.
    /// </summary>
    public override void C2S_Info(Action? callback, Sending how) => AskInfo<S2C_DailyMoneyInfo>(new C2S_DailyMoneyInfo(),
        info => ReadInfo(info.DiffID, info.LeftChallengTimes, info.LeftBuyTimes), callback, how);

    public override void C2S_BuyChallengeChances(Action? callback) => Buy<S2C_DailyMoneyBuy>(new C2S_DailyMoneyBuy(),
        reply => (reply.Consume, reply.LeftChallengTimes, reply.LeftBuyTimes), callback);

    /// <summary>
    /// A chance is taken once a wave is beaten, even in a defeat: falling in wave 1 costs nothing,
    /// falling after three waves costs one. The addition travels as whole hundredths, so 0.25 is
    /// sent as 25.
    /// </summary>
    public void Report(BattleResultInfo result, Action<IList<Item>> answered, Action<ErrorCode> failed) =>
        C2S_DailyMoneyChallenge(new()
        {
            DiffID = result.battleInfo.RowId, IsSucess = result.IsWon, WinRound = result.winWaveRound,
            KilledUnits = { result.killedUnits },
            KilledRewardAddition = (int)(result.killedRewardAddition * 100), KilledRewardBase = result.killedRewardBase,
        }, new(Sending.ForResult, answered, failed, ShouldPay: result.winWaveRound > 0));

    /// <summary>
    /// Claims a win through the last wave, and takes a chance by the defaults of Attempt.
    /// </summary>
    public override void Sweep(int difficulty, Action<IList<Item>> answered)
    {
        TrackSweep(difficulty, FormationType.Dailymoney);
        C2S_DailyMoneyChallenge(new()
        {
            DiffID = difficulty, IsQuick = true, IsSucess = true, KilledRewardBase = 1,
            WinRound = TableManager.GetDailyGoldDiffByID(difficulty)!.MaxWave,
        }, new(Sending.Insistent, answered));
    }

    /// <summary>
    /// Progress follows the request, not the reply: with 4 next, a win at 4 makes 5 next, while one
    /// at 2 changes nothing.
    /// </summary>
    void C2S_DailyMoneyChallenge(C2S_DailyMoneyChallenge request, Attempt attempt) => Challenge<S2C_DailyMoneyChallenge>(
        request, attempt, reply => Book(reply.Rewards, reply.Consume, request.DiffID, request.IsSucess));

    /// <summary>
    /// Gives 1 for one or more chances, 0 for none, and null while the mode is closed.
    /// </summary>
    [RedDotLeaf(RedDotEnum.Root_Challenge_DailyMoney)]
    static int? CountRedDot() => Instance.CountChances();

    [AfterEnterHome(100)]
    static int AfterLogin() => Instance.AskAfterLogin(leastPauses: 1);

    [OnUnlock(UnlockKey, order: 8)]
    static void Opened() => Instance.Refresh();

    [OnNewDay(41)]
    static int BeginDay()
    {
        if (!sMode.IsOpen) return 0;
        Instance.Refresh();
        return 1;
    }
}
