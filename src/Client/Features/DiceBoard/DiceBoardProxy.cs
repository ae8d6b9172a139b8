/*
 * Holds the player's state on the dice board and sends the requests that change it. Replies
 * overwrite the fields and mDiceCaches and pass costs and rewards to PlayerProxy before the
 * caller's callback runs, so the callback reads the new values. Control also comes in through the
 * pushes heard since OnRegister and through the static hooks for login, new day and unlock, which
 * end in Ask. The reply to C2S_GetDiceBoardInfo fills the board and, while it is running, leads on
 * to the requests for laps and tasks. When a push or a refusal ends the activity, ChangeStatus
 * clears the board.
 */
using Logic;

namespace OrvGame;

/// <summary>The client's copy of the Wayfarer's Board, and its requests. A reply is booked before anything moves.</summary>
[RegisteredProxy(27)]
public sealed partial class DiceBoardProxy : Proxy<DiceBoardProxy>
{
    /// <summary>
    /// OnRegister gives each of these keys the same two refusal handlers, one that ends the board
    /// and one that shows a tip. A new request that can be refused on those grounds needs its key
    /// here.
    /// </summary>
    static readonly string[] sRefusable =
    [
        "dice_random", "dice_bank_deposit", "dice_bank_draw", "dice_wheel", "dice_buy", "dice_round_reward_info",
        "dice_round_reward_claim", "dice_round_reward_claim_all", "dice_leaderboard_range", "dice_task_complete",
    ];

    /// <summary>
    /// The methods below keep one entry for a square: MergerCaches adds one where CacheOf finds
    /// none, and ReplaceCache removes the old one first.
    /// </summary>
    List<ActivityDiceCache> mDiceCaches = [];

    /// <summary>The square on which the piece stands; 0 while no board is held.</summary>
    public int CurrentPointId { get; private set; }

    /// <summary>Complete laps.</summary>
    public int CircleCount { get; private set; }

    public long EndAt { get; private set; }
    public int LeftBuyDiceTimes { get; private set; }
    public int LeftFreeDiceTimes { get; private set; }
    public ActiveDiceStatus DiceStatus { get; private set; }

    public bool IsDataEmpty => CurrentPointId == 0;
    public bool IsRunning => DiceStatus == ActiveDiceStatus.DiceNormal;
    public bool CanThrow => LeftFreeDiceTimes > 0 || DiceInBag > 0;

    public static long DiceInBag => Player.GetItemCountByTemplateId(GameConstant.ITEM_TYPE_DICE);

    static PlayerProxy Player => PlayerProxy.Instance;

    public static int GetBuyDiceTotalTimes() => DiceBoardRules.DiceADay;

    /// <summary>
    /// With an allowance of 5 and 3 left, 2 have been bought; NextDie takes that number to find the
    /// next price.
    /// </summary>
    public static int GetHasBuyDiceTimes() => GetBuyDiceTotalTimes() - Instance.LeftBuyDiceTimes;

    /// <summary>The price of the next die, as pairs of item and count; empty when it is free.</summary>
    public static List<List<int>> GetBuyDiceConsumeItemList() =>
        ItemHelper.ParseItemStrToIntList(DiceBoardRules.NextDie(GetHasBuyDiceTimes())?.Price);

    public override void OnRegister()
    {
        Request.Hear<S2C_NoticeActivityDiceStatus>("dice_activity_status", push => ChangeStatus(push.Status));
        // The views are told from the callback of the lap request, so IsPurchased is already up to
        // date when they refresh.
        Request.Hear<S2C_NoticeDiceRoundPurchased>("dice_round_purchased",
            _ => C2S_DiceRoundRewardInfo(() => Notify(ApplicationFacade.DICE_BOARD_PASS_REWARD_PURCHASED)));
        Request.Hear<S2C_DiceTaskUpdate>("dice_task_update", NotifyDiceTaskProgress);
        foreach (var key in sRefusable)
        {
            Request.OnRefusal(key, ErrorCode.DiceInvalidActivity, DiceActivityEnd);
            Request.OnRefusal(key, ErrorCode.DiceOptFailed,
                () => NetworkConnectionErrorCodeHandler.CommonTips("error_p2e_misstake"));
        }
    }

    public override void OnRemove() => Clear();

    public void C2S_GetDiceBoardInfo(Sending how, Action? callback = null) =>
        Request.Send<S2C_ActivityDiceInfo>(new C2S_ActivityDiceInfo(), "dice_info", reply =>
        {
            (DiceStatus, EndAt) = (reply.Status, reply.EndAt);
            (LeftBuyDiceTimes, LeftFreeDiceTimes) = (reply.LeftBuyDiceTimes, reply.LeftFreeDiceTimes);
            (CurrentPointId, CircleCount, mDiceCaches) = (reply.CurrentPlace, reply.CurrentCircles, [.. reply.Caches]);
            // Sent from here and not through ChangeStatus, which would clear the values just
            // booked if the board is not running.
            Notify(ApplicationFacade.CHECKERBOARD_STATE_CHANGED, DiceStatus);
            callback?.Invoke();
            Notify(ApplicationFacade.DICE_BOARD_RESPONSE_INFO_SUCCESS);
            FreshRedDot();
            if (IsRunning) AskForLapsAndTasks();
        }, how);

    /// <summary>
    /// The fields take the end of the move at once, before the steps are booked; views that play
    /// the move find its steps in the reply sent with the notification.
    /// </summary>
    public void C2S_ThrowDice() => Request.Send<S2C_ActivityDiceRandom>(new C2S_ActivityDiceRandom(), "dice_random", reply =>
    {
        (CurrentPointId, CircleCount, LeftFreeDiceTimes) = (reply.CurrentPlace, reply.CurrentCircles, reply.LeftFreeDiceTimes);
        Player.ConsumeBags(reply.Consumes);
        Notify(ApplicationFacade.DICE_BOARD_DICENUMBER_INFO_FRESH);
        foreach (var step in reply.Steps)
        {
            Player.Gain(step.StepRewards);
            // MergerCaches takes items out of the list it is given, so it gets a copy, and the
            // reply passed on below keeps its ExtRewards.
            MergerCaches(step.PlaceId, [.. step.ExtRewards]);
        }
        Notify(ApplicationFacade.CHECKERBOARD_MAIN_THROWDICE_COMPLETED, reply);
        FreshRedDot();
    });

    public void C2S_DiceDeposit(int placeId, int num, Action callback) => Request.Send<S2C_ActivityDiceBankDeposit>(
        new C2S_ActivityDiceBankDeposit { PlaceId = placeId, DepositNum = num }, "dice_bank_deposit", reply =>
        {
            Player.ConsumeBags(reply.Consumes);
            // Must come before the callback, which may read the new holding. A reply without a
            // cache leaves the square with no entry.
            ReplaceCache(placeId, reply.Cache);
            callback();
        });

    public void C2S_DiceWithdraw(int placeId, int num, Action callback) => Request.Send<S2C_ActivityDiceBankDraw>(
        new C2S_ActivityDiceBankDraw { PlaceId = placeId, DrawNum = num }, "dice_bank_draw", reply =>
        {
            Player.Gain(reply.Items);
            ReplaceCache(placeId, reply.Cache);
            callback();
        });

    public void C2S_DiceWheel(int rate, int placeId, Action<S2C_ActivityDiceWheel> callback) =>
        Request.Send<S2C_ActivityDiceWheel>(new C2S_ActivityDiceWheel { Rate = rate, PlaceId = placeId }, "dice_wheel", reply =>
        {
            Player.ConsumeBags(reply.Consume);
            Player.Gain(reply.Reward);
            ReplaceCache(placeId, reply.Cache);
            callback(reply);
        });

    public void C2S_DiceBuy(Action callback) => Request.Send<S2C_DiceBuy>(new C2S_DiceBuy(), "dice_buy", reply =>
    {
        Player.ConsumeBags(reply.Consume);
        Player.Gain(reply.Reward);
        // Booked before the callback, because the price of the next die is worked out from this
        // number.
        LeftBuyDiceTimes = reply.LeftBuyDiceTimes;
        callback();
    });

    /// <summary>
    /// Gives 0 both for a square without an entry and for an item that the square does not hold.
    /// </summary>
    public long GetStonesInBankByPlaceId(int tempId, int placeId) =>
        CacheOf(placeId)?.Values.FirstOrDefault(item => item.TempID == tempId)?.Count ?? 0;

    public int GetWheelLeftTimesByPlaceId(int placeId) => CacheOf(placeId)?.LeftStayTimes ?? 0;

    /// <summary>Adds items to what a square holds, and uses the list up.</summary>
    public void MergerCaches(int placeId, List<Item> items)
    {
        if (CacheOf(placeId) is not { } cache) mDiceCaches.Add(cache = new() { PlaceId = placeId });
        // Items already held are counted up and struck from the list; what is left is added after
        // the loop. If the square holds 5 of item A and gets 2 of A and 1 of B, A goes to 7 and B
        // is added with 1.
        foreach (var value in cache.Values)
        {
            if (items.Find(item => item.TempID == value.TempID) is not { } same) continue;
            value.Count += same.Count;
            items.Remove(same);
        }
        cache.Values.Add(items);
    }

    public bool CheckDiceBoardRedDotCouldShow() => IsHaveUnClaimedRoundReward() || CanThrow
        || HasFinishedDiceBoardDailyTaskToClaim() || HasFinishedDiceBoardActivityTaskToClaim();

    /// <summary>Forgets the board; its door asks for the next one.</summary>
    public void Clear()
    {
        (CurrentPointId, CircleCount, IsLoadedClaimedInfo) = (0, 0, false);
        (PlayerRankInfo, PreChampionRankInfo) = (null, null);
        // With no claims, no laps and IsLoadedClaimedInfo false, IsHaveUnClaimedRoundReward gives
        // false until lap info is loaded again.
        mRoundRewardClaimedMap.Clear();
        mDiceCaches.Clear();
        ClearRankList();
    }

    [RedDotLeaf(RedDotEnum.Root_LeftSidebar_DiceBoard)]
    static int? CountRedDot() => Instance.CheckDiceBoardRedDotCouldShow() ? 1 : 0;

    [AfterEnterHome(80, ShapesHome = true)]
    static int AskAfterLogin()
    {
        if (UnlockSystemHelper.IsActivityDiceUnlock()) Ask();
        return 0;
    }

    [OnNewDay(71)]
    static int BeginDay()
    {
        if (UnlockSystemHelper.IsActivityDiceUnlock()) Ask();
        return 1;
    }

    /// <summary>
    /// Ask does not check the unlock itself; AskAfterLogin and BeginDay do so before they call it.
    /// </summary>
    [OnUnlock("activity_dice", order: 6)]
    static void Ask() => Instance.C2S_GetDiceBoardInfo(Sending.Background);

    static void FreshRedDot() => RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_LeftSidebar_DiceBoard);

    void DiceActivityEnd() => ChangeStatus(ActiveDiceStatus.DiceEnd);

    /// <summary>
    /// Any status but DiceNormal empties the board. A running one asks for laps and tasks if no
    /// daily tasks are held yet, so a repeated push does not ask again once they are there.
    /// Listeners are told last, when the clearing is done.
    /// </summary>
    void ChangeStatus(ActiveDiceStatus status)
    {
        DiceStatus = status;
        if (!IsRunning) Clear();
        else if (dailyTaskItemList.Count == 0 && UnlockSystemHelper.IsActivityDiceUnlock()) AskForLapsAndTasks();
        Notify(ApplicationFacade.CHECKERBOARD_STATE_CHANGED, DiceStatus);
    }

    static void AskForLapsAndTasks() => StagedRequests.Send(() =>
    {
        Instance.C2S_DiceRoundRewardInfo();
        Instance.C2S_DiceTaskListInfo();
    });

    ActivityDiceCache? CacheOf(int placeId) => mDiceCaches.Find(cache => cache.PlaceId == placeId);

    void ReplaceCache(int placeId, ActivityDiceCache? cache)
    {
        // The old entry goes first, as CacheOf returns the first match and would otherwise still
        // find it.
        mDiceCaches.RemoveAll(held => held.PlaceId == placeId);
        if (cache != null) mDiceCaches.Add(cache);
    }
}
