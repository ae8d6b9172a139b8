/*
 * Holds one record for each lottery, and the getters, checks and red dots are worked out from it.
 * C2S_ActivityLotteryInfo fetches a whole record after entering home, at the unlock, on a new day
 * and when the server announces an opening. Changing the pool, claiming, buying and drawing go
 * through Act, which books the reply, calls back and then refreshes the red dots. A pushed
 * closing, or a refusal because the activity has ended, leads to Close.
 */
using Google.Protobuf;
using Logic;
using OrvTable;

namespace OrvGame;

/// <summary>Holds what the server last said of the Vault of Heroes, and keeps it up to date after each action.</summary>
[RegisteredProxy(25)]
public sealed class ActivityLotteryProxy : Proxy<ActivityLotteryProxy>
{
    public const int Vault = GameConstant.ACTIVITY_LOTTERY_HERO_DRAW_ID;
    public const string PageName = "hero_draw";

    const string ChangePool = "activity_lottery_change_reward_pool", ClaimBox = "activity_lottery_claim_point_reward",
        BuyKey = "activity_lottery_buy_key", Draw = "activity_lottery_draw";

    /// <summary>
    /// Filled only by replies to C2S_ActivityLotteryInfo. While an id is missing, its lottery reads
    /// as not open, with 0 for its numbers.
    /// </summary>
    readonly Dictionary<int, S2C_ActivityLotteryInfo> mActivityLotteryDataDic = [];

    static PlayerProxy Player => PlayerProxy.Instance;

    /// <summary>
    /// The id must have a row in the table; the callers read members of the result without a check.
    /// </summary>
    public static Tab_ActivityLotteryGroup GroupOf(int lotteryId) => TableManager.GetActivityLotteryGroupByID(lotteryId)!;

    public static int GetLotteryUnlockLevel(int lotteryId) => GroupOf(lotteryId).UnlockLevel;

    /// <summary>
    /// The unlock level itself must be passed: if it is 20, the lottery is locked at level 20 and
    /// unlocked at 21.
    /// </summary>
    public static bool IsLotteryUnlock(int lotteryId) => GetLotteryUnlockLevel(lotteryId) < Player.CurrentLevel.Value;

    /// <summary>The points that each box needs.</summary>
    public static List<int> StepsOf(int lotteryId) => [.. GroupOf(lotteryId).Boxes.Select(box => box.Points)];

    public override void OnRegister()
    {
        Request.Hear<S2C_ActivityLotteryNotify>("activity_lottery_notify", push =>
        {
            // The panels are told of an opening only after its record is stored, since they read
            // from it; a closing needs no request and is booked at once.
            if (push.IsOpen) C2S_ActivityLotteryInfo(push.LotteryId, _ => Opened(), Sending.Background);
            else Close(push.LotteryId);
        });
        foreach (var key in new[] { ChangePool, ClaimBox, BuyKey, Draw })
            Request.OnRefusal(key, ErrorCode.ActivityEnd, ActivityLotteryEndErrorEvent);
    }

    /// <summary>
    /// A closed lottery still has its record, so this is false for it too.
    /// </summary>
    public bool NeedToRequestLotteryInfo(int lotteryId) => Held(lotteryId) == null;

    public bool IsLotteryOpen(int lotteryId) => Held(lotteryId)?.IsOpen ?? false;

    public int GetFreeTimes(int lotteryId) => Held(lotteryId)?.LeftFreeTimes ?? 0;

    public int GetLotteryRewardPoolId(int lotteryId) => Held(lotteryId)?.RewardPoolId ?? 0;

    public int GetLotteryPointSorce(int lotteryId) => Held(lotteryId)?.LotteryPoint ?? 0;

    public long GetEndAt(int lotteryId) => Held(lotteryId)?.EndAt ?? 0;

    public int GetVersion(int lotteryId) => Held(lotteryId)?.Version ?? 0;

    /// <summary>
    /// With a record this is its own list, and the claim of a box writes into it. Without one it is
    /// a new array of zeros, one for each box, so that it can still be indexed.
    /// </summary>
    public IList<int> GetLotteryPointBoxState(int lotteryId) =>
        (IList<int>?)Held(lotteryId)?.ChestStates ?? new int[StepsOf(lotteryId).Count];

    /// <summary>
    /// Free turns count for a single draw only. With one free turn and an empty bag, a single draw
    /// is possible, while a draw of many still needs its whole price.
    /// </summary>
    public bool IsEnoughToDraw(int lotteryId, bool once) => once && GetFreeTimes(lotteryId) > 0 || ItemHelper.IsEnough(
        ItemHelper.ParseItemStrToDict(once ? GroupOf(lotteryId).ItemConsume : GroupOf(lotteryId).ContinuityItemConsume));

    public bool CheckLotteryDrawRedDotShow(int lotteryId, bool isOnce) =>
        IsLotteryOpen(lotteryId) && IsEnoughToDraw(lotteryId, isOnce);

    /// <summary>
    /// With one pool there is nothing to choose, so no dot. Otherwise it stays until the version
    /// seen is saved, and comes back when a fetched record has another version.
    /// </summary>
    public bool CheckLotteryPoolChangeRedDotShow(int lotteryId) =>
        IsLotteryOpen(lotteryId) && GroupOf(lotteryId).IncludeLottery.Count > 1
        && UserDataManager.Instance.UserData.GetActivityLotteryChangePoolOpenedVersion(lotteryId) != GetVersion(lotteryId);

    public bool CheckLotteryPointRewardRedDotShow(int lotteryId) =>
        IsLotteryOpen(lotteryId) && GetLotteryPointBoxState(lotteryId).Contains((int)RewardState.Reached);

    /// <summary>Opens the special offers on the Vault's page; false while there is none.</summary>
    public bool ShowSpecialOfferMenu(int lotteryId) =>
        IsLotteryUnlock(lotteryId) && IsLotteryOpen(lotteryId) && SpecialOfferProxy.Instance.Show(PageName);

    /// <summary>The player has seen the pools of this version.</summary>
    public void ChangeLotteryPoolOpen(int lotteryId)
    {
        // Nothing is saved while the lottery is closed, has a single pool, or has had this version
        // seen already.
        if (!CheckLotteryPoolChangeRedDotShow(lotteryId)) return;
        UserDataManager.Instance.UserData.OpenedActivityLotteryChangePool(lotteryId, GetVersion(lotteryId));
        FreshRedDots();
    }

    public void C2S_ActivityLotteryInfo(int lotteryId, Action<S2C_ActivityLotteryInfo>? callback, Sending? how = null) =>
        Request.Send<S2C_ActivityLotteryInfo>(new C2S_ActivityLotteryInfo { LotteryId = lotteryId }, "activity_lottery_info",
            info =>
            {
                // The new record replaces the old one whole, with the free turns and box states
                // booked here since. Its list of boxes may be shorter than the table's, so it is
                // filled up with Closed: 2 states for 5 boxes gain 3. Both UpdateLotteryPointScore
                // and the claim index it by the table's order.
                mActivityLotteryDataDic[lotteryId] = info;
                while (info.ChestStates.Count < StepsOf(lotteryId).Count) info.ChestStates.Add((int)RewardState.Closed);
                callback?.Invoke(info);
                FreshRedDots();
            }, how);

    /// <summary>
    /// The pool asked for is booked only once the reply is there, so a refused change leaves the
    /// old one in the record.
    /// </summary>
    public void C2S_ActivityLotteryChangeRewardPool(int lotteryId, int rewardPoolId, Action? callback) =>
        Act<S2C_ActivityLotteryChangeRewardPool>(
            new C2S_ActivityLotteryChangeRewardPool { LotteryId = lotteryId, RewardPoolId = rewardPoolId }, ChangePool,
            _ => Held(lotteryId)?.RewardPoolId = rewardPoolId, _ => callback?.Invoke());

    public void C2S_ActivityLotteryClaimPointReward(int lotteryId, int pointId,
        Action<S2C_ActivityLotteryClaimPointReward>? callback) =>
        Act(new C2S_ActivityLotteryClaimPointReward { LotteryId = lotteryId, PointId = pointId }, ClaimBox, reply =>
        {
            SpecialOfferProxy.Take(reply.Rewards);
            // Ids of boxes count from 1 and the list from 0: box 3 stands at index 2.
            GetLotteryPointBoxState(lotteryId)[pointId - 1] = (int)RewardState.Claimed;
        }, callback);

    public void C2S_ActivityLotteryBuyKey(int lotteryId, int keyCount, Action<S2C_ActivityLotteryBuyKey>? callback) =>
        Act(new C2S_ActivityLotteryBuyKey { LotteryId = lotteryId, KeyCount = keyCount }, BuyKey, reply =>
        {
            Player.ConsumeBags(reply.Consume);
            Player.Gain(reply.Rewards);
        }, callback);

    public void C2S_ActivityLotteryDraw(int lotteryId, int drawCount, Action<S2C_ActivityLotteryDraw>? callback) =>
        Act(new C2S_ActivityLotteryDraw { LotteryId = lotteryId, DrawCount = drawCount }, Draw, reply =>
        {
            Player.ConsumeBags(reply.Consume);
            Player.Gain(reply.Rewards);
            // The server's count is followed here without fetching the record again. Only a single
            // draw uses a free turn, and the count stops at 0.
            if (drawCount == 1 && Held(lotteryId) is { LeftFreeTimes: > 0 } info) info.LeftFreeTimes--;
            // The reply carries the new total, which replaces the old score and is not added to
            // it.
            UpdateLotteryPointScore(lotteryId, reply.LotteryPoint);
        }, callback);

    /// <summary>Boxes that the score reaches can be claimed; none goes back.</summary>
    public void UpdateLotteryPointScore(int lotteryId, int pointScore)
    {
        if (Held(lotteryId) is not { } info) return;
        info.LotteryPoint = pointScore;
        // Stops at the first step above the score, so the table must list the boxes by rising
        // points. With steps 10, 30 and 60 and a score of 35, the first two become Reached if they
        // were Closed; a Claimed one stays as it is.
        foreach (var (i, _) in StepsOf(lotteryId).TakeWhile(step => step <= pointScore).Index())
            if (info.ChestStates[i] == (int)RewardState.Closed) info.ChestStates[i] = (int)RewardState.Reached;
    }

    /// <summary>
    /// The handler is given no lottery id, so it is the Vault that is closed, whichever request was
    /// refused.
    /// </summary>
    public void ActivityLotteryEndErrorEvent()
    {
        Notify(ApplicationFacade.ACTIVITY_LOTTERY_END_ERROR_EVENT);
        Close(Vault);
    }

    S2C_ActivityLotteryInfo? Held(int lotteryId) => mActivityLotteryDataDic.GetValueOrDefault(lotteryId);

    /// <summary>
    /// Only the flag is lowered: points, boxes and version can still be read. The notifications go
    /// out even if no record is held.
    /// </summary>
    void Close(int lotteryId)
    {
        Held(lotteryId)?.IsOpen = false;
        Notify(ApplicationFacade.SPECIAL_OFFER_MENU_UI_FRESH);
        RoundRechargeProxy.Instance.ResetShowGroupList(lotteryId);
        Notify(ApplicationFacade.ROUNDRECHARGE_REFRESH_PANEL);
        FreshRedDots();
    }

    static void Opened()
    {
        // Comes before the notifications, so that what they redraw finds the recharge groups asked
        // for.
        RoundRechargeProxy.Refresh();
        Notify(ApplicationFacade.HERODRAW_UPDATE_PANEL);
        Notify(ApplicationFacade.SPECIAL_OFFER_MENU_UI_FRESH);
    }

    /// <summary>
    /// The order matters: the callback must find the record and the bag up to date, and the red
    /// dots are counted last, after whatever the callback changed.
    /// </summary>
    static void Act<TReply>(IMessage request, string key, Action<TReply> book, Action<TReply>? callback)
        where TReply : IMessage<TReply>, new() => Request.Send<TReply>(request, key, reply =>
    {
        book(reply);
        callback?.Invoke(reply);
        FreshRedDots();
    });

    static void FreshRedDots() => RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_LeftSidebar_SpecialOffer_HeroDraw);

    [OfferPage(PageName)]
    static OfferPage Page() => new(typeof(HeroDrawPanelUI), "ui_limit_hero", RedDotEnum.Root_LeftSidebar_SpecialOffer_HeroDraw)
    {
        IsOpen = () => Instance.IsLotteryOpen(Vault), Leads = true, EndsWithNotice = true,
    };

    [RedDotLeaf(RedDotEnum.Root_LeftSidebar_SpecialOffer_HeroDraw_OpenOne)]
    static int? CountOne() => Instance.CheckLotteryDrawRedDotShow(Vault, isOnce: true) ? 1 : 0;

    /// <summary>
    /// A free turn does not light this dot, only a bag that holds the price of the larger draw.
    /// </summary>
    [RedDotLeaf(RedDotEnum.Root_LeftSidebar_SpecialOffer_HeroDraw_OpenFive)]
    static int? CountMany() => Instance.CheckLotteryDrawRedDotShow(Vault, isOnce: false) ? 1 : 0;

    [RedDotLeaf(RedDotEnum.Root_LeftSidebar_SpecialOffer_HeroDraw_OpenChangePool)]
    static int? CountPools() => Instance.CheckLotteryPoolChangeRedDotShow(Vault) ? 1 : 0;

    [RedDotLeaf(RedDotEnum.Root_LeftSidebar_SpecialOffer_HeroDraw_PointReward)]
    static int? CountBoxes() => Instance.CheckLotteryPointRewardRedDotShow(Vault) ? 1 : 0;

    /// <summary>
    /// Gives 1 if a request was sent and 0 if the Vault is still locked; the same holds for
    /// AskForFreeDraw.
    /// </summary>
    [AfterEnterHome(60)]
    static int AskAfterLogin()
    {
        if (!IsLotteryUnlock(Vault)) return 0;
        Ask();
        return 1;
    }

    [OnUnlock(order: 5, StageFrom = nameof(UnlockStage))]
    static void Ask() => Instance.C2S_ActivityLotteryInfo(Vault,
        _ => RoundRechargeProxy.Instance.ResetShowGroupList(Vault), Sending.Background);

    [OnNewDay(62)]
    static int AskForFreeDraw()
    {
        if (!IsLotteryUnlock(Vault)) return 0;
        // Free turns are only counted down here, so new ones show after the whole record is
        // fetched again.
        Instance.C2S_ActivityLotteryInfo(Vault, _ =>
        {
            Notify(ApplicationFacade.HERODRAW_UPDATE_KEYS_STATE);
            Notify(ApplicationFacade.SPECIAL_OFFER_MENU_UI_FRESH);
        }, Sending.Background);
        return 1;
    }

    /// <summary>
    /// The attribute on Ask takes constants only, so it names this method instead of calling it.
    /// </summary>
    static int UnlockStage() => GetLotteryUnlockLevel(Vault);
}
