/*
 * Binds the shared logic of daily modes to the messages of the hunt. Info and purchases only name
 * their message types and pick the fields that the base class needs. Fought and swept hunts both
 * go through C2S_DailyBossChallenge, which books the rewards, and differ in the request and the
 * Attempt they pass. The static methods at the end connect the mode to red dots, login, unlocking
 * and the new day.
 */
using Logic;

namespace OrvGame;

/// <summary>The Beast Hunt: one great enemy for each difficulty.</summary>
[RegisteredProxy(19)]
public sealed class DailyBossProxy() : DailyProxy(sMode, GameConstant.DAILY_BOSS_ACTIVITY_ID)
{
    public const string UnlockKey = "daily_boss";

    static readonly DungeonMode sMode = new("daily_boss", UnlockKey, RedDotEnum.Root_Challenge_DailyBoss, LootKind: 2,
        ApplicationFacade.DAILYBOSS_MAIN_SHOW_BUYTIMES, ApplicationFacade.DAILYBOSS_MAIN_UPDATE_CHALLENGETIMES,
        ApplicationFacade.REFRESH_DAILYBOSS_ACTIVITY_DATA);

    public static DailyBossProxy Instance => Registered<DailyBossProxy>();

    public override void C2S_Info(Action? callback, Sending how) => AskInfo<S2C_DailyBossInfo>(new C2S_DailyBossInfo(),
        info => ReadInfo(info.DiffID, info.LeftChallengTimes, info.LeftBuyTimes), callback, how);

    public override void C2S_BuyChallengeChances(Action? callback) => Buy<S2C_DailyBossBuy>(new C2S_DailyBossBuy(),
        reply => (reply.Consume, reply.LeftChallengTimes, reply.LeftBuyTimes), callback);

    /// <summary>
    /// Lost fights are reported too, with IsSucess and ShouldPay both false.
    /// </summary>
    public void Report(BattleResultInfo result, Action<IList<Item>> answered, Action<ErrorCode> failed) => C2S_DailyBossChallenge(
        new() { DiffID = result.battleInfo.RowId, IsSucess = result.IsWon, KilledUnits = { result.killedUnits } },
        new(Sending.ForResult, answered, failed, ShouldPay: result.IsWon));

    /// <summary>
    /// A sweep is sent as a quick attempt that counts as won, without a battle result and without a
    /// handler for failure.
    /// </summary>
    public override void Sweep(int difficulty, Action<IList<Item>> answered)
    {
        TrackSweep(difficulty, FormationType.Dailyboss);
        C2S_DailyBossChallenge(new() { DiffID = difficulty, IsQuick = true, IsSucess = true }, new(Sending.Insistent, answered));
    }

    /// <summary>
    /// Difficulty and success are booked from the request, rewards and consumption from the reply.
    /// </summary>
    void C2S_DailyBossChallenge(C2S_DailyBossChallenge request, Attempt attempt) => Challenge<S2C_DailyBossChallenge>(
        request, attempt, reply => Book(reply.Rewards, reply.Consume, request.DiffID, request.IsSucess));

    [RedDotLeaf(RedDotEnum.Root_Challenge_DailyBoss)]
    static int? CountRedDot() => Instance.CountChances();

    [AfterEnterHome(110)]
    static int AfterLogin() => Instance.AskAfterLogin(leastPauses: 0);

    [OnUnlock(UnlockKey, order: 9)]
    static void Opened() => Instance.Refresh();

    [OnNewDay(50)]
    static int BeginDay()
    {
        // Asks anew only while the mode is open; when it opens later, Opened does the asking.
        if (sMode.IsOpen) Instance.Refresh();
        return 0;
    }
}
