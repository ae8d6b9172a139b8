/*
 * Keeps the server's state of the daily bag in RechargeData and sends the requests that read or
 * change it. Refresh fetches the whole state in the background, for example after login, on a new
 * day or after a purchase, and then notifies the page. A claim or a choice of soldier instead
 * patches the one record concerned when its reply comes. Which soldiers the player has looked at
 * is kept apart, in the saved user data, and decides the red dots for the soldier pools.
 */
using Logic;
using OrvTable;
using static OrvGame.GameConstant;
using static OrvGame.RedDotEnum;

namespace OrvGame;

/// <summary>The daily bag: each day a free gift and one to buy, and a chosen soldier for three and five bought.</summary>
[RegisteredProxy(22)]
public sealed class RechargeProxy : Proxy<RechargeProxy>
{
    public const string PageName = "daily_recharge_bag";

    /// <summary>
    /// Null until the first reply. Until then the lookups by kind answer 0 or false and the updates
    /// by kind do nothing.
    /// </summary>
    public S2C_RechargeInfo? RechargeData { get; private set; }

    /// <summary>
    /// The row for this kind must exist in the table: the page and OfferGrantedCommand read its
    /// payment and deal id directly.
    /// </summary>
    public static Tab_DailyRechargeBag ChargeGift => TableManager.GetDailyRechargeBagByID(DAILY_RECHARGE_CHARGE_KIND)!;

    static UserData Seen => UserDataManager.Instance.UserData;

    /// <summary>What a gift holds, or the soldiers to choose from.</summary>
    public static List<Item> RewardsOf(int kind) =>
        ItemHelper.ParseItemStrToListItem(TableManager.GetDailyRechargeBagByID(kind)?.Reward ?? "");

    public void C2SRechargeInfo(Action? callback, Sending how, Action? failed = null) =>
        Request.Send<S2C_RechargeInfo>(new C2S_RechargeInfo(), "recharge_info", reply =>
        {
            // Stored first, because the red dots and the callback both read it.
            RechargeData = reply;
            RedDotManager.Instance.FreshRedDot(Root_LeftSidebar_SpecialOffer_DailyRechargeBag);
            callback?.Invoke();
        }, how, _ => failed?.Invoke());

    /// <summary>
    /// On success only this kind's record is changed; on failure Refresh fetches the whole bag,
    /// which brings the local state back in line with the server.
    /// </summary>
    public void C2SRechargeReward(int kindId, Action callback) =>
        Request.Send<S2C_RechargeReward>(new C2S_RechargeReward { Kind = kindId }, "recharge_reward", reply =>
        {
            SpecialOfferProxy.Take(reply.Items);
            // Must come before the callback and the red dots, which would otherwise still find the
            // reward claimable.
            UpdateRechargeKindState(kindId, (int)RewardState.Claimed);
            callback();
            RedDotManager.Instance.FreshRedDot(Root_LeftSidebar_SpecialOffer_DailyRechargeBag);
        }, onFail: _ => Refresh());

    public void C2SRechargeSoldierSet(int kindId, int soldierId, Action callback) => Request.Send<S2C_RechargeSoliderSet>(
        new C2S_RechargeSoliderSet { Kind = kindId, SoliderId = soldierId }, "recharge_solider_set", _ =>
        {
            // The reply's content is not used, so the sent id is written into the record; the
            // callback can then redraw from it.
            UpdateLastSoldierIDByKind(kindId, soldierId);
            callback();
        });

    public void UpdateRechargeKindState(int kind, int state) => RecordOf(kind)?.Status = state;

    /// <summary>
    /// 0 stands for no choice, and is also the answer when there is no data or no record of this
    /// kind.
    /// </summary>
    public int GetSelectSoldierIDByKind(int kind) => RecordOf(kind)?.LastSoliderId ?? 0;

    public void UpdateLastSoldierIDByKind(int kind, int soldierID) => RecordOf(kind)?.LastSoliderId = soldierID;

    public bool CheckCanClaimRewardPackage(int kind) => RecordOf(kind)?.Status == (int)RewardState.Reached;

    /// <summary>
    /// A kind without a saved list counts as not seen, so its whole pool is new to the player.
    /// </summary>
    public static bool HasSeen(int kind, int itemId) => Seen.GetDailyRechargeBagListByKind(kind)?.Contains(itemId) == true;

    /// <summary>There is a soldier to choose whom the player has not looked at.</summary>
    public static bool CheckChangeRewardList(int kind) => RewardsOf(kind).Exists(soldier => !HasSeen(kind, soldier.TempID));

    public static void SaveRewardListItemId(int kind, int itemId)
    {
        Seen.SetDailyRechargeBagItemByKind(kind, itemId);
        SaveSeen();
    }

    public static void SaveRewardListAll(int kind)
    {
        // Saves the ids of the pool as it is now. A soldier added to the table later is not among
        // them, so it lights the dot again.
        Seen.SetDailyRechargeBagListByKind(kind, RewardsOf(kind).ConvertAll(soldier => soldier.TempID));
        SaveSeen();
    }

    public static bool ShowSpecialOfferMenu() => SpecialOfferProxy.Instance.Show(PageName);

    /// <summary>
    /// Does nothing while the bag is locked, so callers such as the login and new day steps need
    /// not check first.
    /// </summary>
    [OnUnlock(PageName, order: 1)]
    [AfterLostPurchase]
    public static void Refresh()
    {
        if (UnlockSystemHelper.IsDailyRechargeBagUnlock())
            Instance.C2SRechargeInfo(() => Notify(ApplicationFacade.DAILYRECHARGE_STATE_UPDATE), Sending.Background);
    }

    [AfterEnterHome(50)]
    static int AskAfterLogin()
    {
        Refresh();
        return 1;
    }

    [OnNewDay(51)]
    static int BeginDay()
    {
        Refresh();
        // Refresh tests the same unlock, so 1 is returned just when the bag was asked for.
        return UnlockSystemHelper.IsDailyRechargeBagUnlock() ? 1 : 0;
    }

    /// <summary>
    /// Only the first opening without data has to wait for a fetch; after a reply HasData stays
    /// true and the page is drawn from RechargeData, which Refresh renews in the background.
    /// </summary>
    [OfferPage(PageName)]
    static OfferPage Page() => new(typeof(RechargePanelUI), "ui_deal_tab_daily_deal",
        Root_LeftSidebar_SpecialOffer_DailyRechargeBag)
    {
        Leads = true,
        HasData = () => Instance.RechargeData != null,
        Fetch = (done, failed) => Instance.C2SRechargeInfo(done, Sending.Covered, failed),
    };

    [RedDotLeaf(Root_LeftSidebar_SpecialOffer_DailyRechargeBag_FreeClaim)]
    static int? FreeGiftDot() => Instance.CheckCanClaimRewardPackage(DAILY_RECHARGE_FREE_KIND) ? 1 : 0;

    [RedDotLeaf(Root_LeftSidebar_SpecialOffer_DailyRechargeBag_ThirdClaim)]
    static int? ThirdDayDot() => Instance.CheckCanClaimRewardPackage(DAILY_RECHARGE_THIRD_KIND) ? 1 : 0;

    [RedDotLeaf(Root_LeftSidebar_SpecialOffer_DailyRechargeBag_FifthClaim)]
    static int? FifthDayDot() => Instance.CheckCanClaimRewardPackage(DAILY_RECHARGE_FIFTH_KIND) ? 1 : 0;

    [RedDotLeaf(Root_LeftSidebar_SpecialOffer_DailyRechargeBag_ThirdRewardChange)]
    static int? ThirdPoolDot() => PoolDot(DAILY_RECHARGE_THIRD_KIND);

    [RedDotLeaf(Root_LeftSidebar_SpecialOffer_DailyRechargeBag_FifthRewardChange)]
    static int? FifthPoolDot() => PoolDot(DAILY_RECHARGE_FIFTH_KIND);

    /// <summary>
    /// Depends on the table and the seen list alone, so it can be lit while the reward itself is
    /// not yet claimable.
    /// </summary>
    static int PoolDot(int kind) => UnlockSystemHelper.IsDailyRechargeBagUnlock() && CheckChangeRewardList(kind) ? 1 : 0;

    /// <summary>
    /// The pool dots are counted from the seen list, so each change to it must be followed by a new
    /// count.
    /// </summary>
    static void SaveSeen()
    {
        UserDataManager.Instance.SaveUserData();
        RedDotManager.Instance.FreshRedDot(Root_LeftSidebar_SpecialOffer_DailyRechargeBag);
    }

    /// <summary>
    /// Gives null before the first reply and for a kind the server did not list; callers rely on
    /// this to fall back or skip.
    /// </summary>
    RechargeRewardInfo? RecordOf(int kind) => RechargeData?.Rewards.FirstOrDefault(reward => reward.Kind == kind);
}
