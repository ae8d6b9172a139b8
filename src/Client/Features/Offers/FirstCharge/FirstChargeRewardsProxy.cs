/*
 * Holds the server's list of first purchase rewards and answers from it which day to show, what
 * can be claimed and whether the home button is still needed. Refresh fetches the list, for
 * example after login or after the first purchase, and then tells the home page and the form. A
 * claim marks its record locally when the reply comes, and only a failed one fetches the list
 * again. FirstChargeInfo is null until the first reply, and the queries allow for that.
 */
using Logic;
using static OrvGame.FirstChargeState;

namespace OrvGame;

/// <summary>The first purchase for money brings a reward on each of three days; this knows and claims them.</summary>
[RegisteredProxy(24)]
public sealed class FirstChargeRewardsProxy : Proxy<FirstChargeRewardsProxy>
{
    public S2C_FirstChargeRewardsInfo? FirstChargeInfo { get; private set; }

    public bool IsHasFirstChargeInfo() => FirstChargeInfo != null;

    /// <summary>
    /// No data or an unknown id counts as NotCharged, so the form offers the way to the shop.
    /// </summary>
    public int GetRewardStateById(int rewardId) => RewardOf(rewardId)?.State ?? NotCharged;

    /// <summary>
    /// False before the first reply, but true for an empty list, since All holds when there is
    /// nothing to test.
    /// </summary>
    public bool IsAllRewardsClaimed() => FirstChargeInfo?.RewardDatas.All(reward => reward.State == Claimed) == true;

    public bool HasRewardsCanClaim() => FirstChargeInfo?.RewardDatas.Any(reward => reward.State == Claimable) == true;

    public void ChangeRewardClaimData(int id) => RewardOf(id)?.State = Claimed;

    /// <summary>The day to show: one that can be claimed, else the next to come, else the one that shows.</summary>
    public static int DayToShow(IEnumerable<FirstChargeRewardData> rewards, int shown)
    {
        // The first record speaks for the purchase as a whole. An empty list passes this test and
        // ends with the day already shown.
        if (rewards.FirstOrDefault()?.State == NotCharged) return 1;
        // Claimable must be the greater number for it to come before Waiting. With day 1 claimed,
        // day 2 claimable and day 3 waiting the result is 2; once day 2 is claimed it is 3; with
        // all claimed it is the day shown.
        return rewards.Where(reward => reward.State is Claimable or Waiting).OrderByDescending(reward => reward.State)
            .ThenBy(reward => reward.RewardId).FirstOrDefault()?.RewardId ?? shown;
    }

    public void C2S_FirstChargeRewardsInfo(Action? callback, Sending how) =>
        Request.Send<S2C_FirstChargeRewardsInfo>(new C2S_FirstChargeRewardsInfo(), "first_charge_rewards_info", reply =>
        {
            FirstChargeInfo = reply;
            // The reply to the purchase itself may have been lost.
            if (reply.RewardDatas.Any(reward => reward.State != NotCharged)) ShopDataManager.Instance.FirstCharge = 1;
            callback?.Invoke();
            RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_LeftSidebar_FirstCharge);
        }, how);

    public void C2S_ClaimFirstChargeReward(int rewardId, Action? callback) => Request.Send<S2C_FirstChargeRewardsClaim>(
        new C2S_FirstChargeRewardsClaim { RewardId = rewardId }, "first_charge_rewards_claim", reply =>
        {
            // Marked before everything else, because the callback, the red dot and the check for
            // the last reward all read this state.
            ChangeRewardClaimData(rewardId);
            SpecialOfferProxy.Take(reply.Rewards);
            callback?.Invoke();
            RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_LeftSidebar_FirstCharge);
            // The last claim makes the side button's IsOpen false, so the home page has to look at
            // its buttons again.
            if (IsAllRewardsClaimed()) Notify(ApplicationFacade.HOME_ACTIVITY_BTN_VISIBLE);
        }, onFail: _ => Refresh());

    /// <summary>Leaves a form for the shop, where the first purchase can be made.</summary>
    public static void GoShopping(UIBase from)
    {
        ShopDataManager.Instance.ShopOpenSource = "firstPurchase";
        from.CloseUI();
        MainContainer.Instance.ShowMainContainer(MainChromeTap.Shop);
        Notify(ApplicationFacade.MAIN_CHROME_UI_CHANGE_TOGGLE, MainChromeUI.IndexOf(MainChromeTap.Shop));
    }

    /// <summary>
    /// Both notifications wait for the reply, since the home button and the form are drawn from the
    /// list it brings.
    /// </summary>
    [OnUnlock(ShopDataProxy.UnlockKey, order: 4)]
    [AfterFirstCharge]
    [AfterLostPurchase]
    static void Refresh() => Instance.C2S_FirstChargeRewardsInfo(() =>
    {
        Notify(ApplicationFacade.HOME_ACTIVITY_BTN_VISIBLE);
        Notify(ApplicationFacade.FIRSTCHARGEREWARDS_REFRESH_PANEL);
    }, Sending.Background);

    [AfterEnterHome(32, ShapesHome = true)]
    static int AskAfterLogin()
    {
        if (UnlockSystemHelper.IsShopUnlock()) Refresh();
        return 1;
    }

    [OnNewDay(61)]
    static int BeginDay()
    {
        // A new day matters only between the purchase and the last claim. Without loaded data
        // IsAllRewardsClaimed is false, so the list is fetched then too.
        if (UnlockSystemHelper.IsShopUnlock() && ShopDataManager.Instance.FirstCharge == 1 && !Instance.IsAllRewardsClaimed())
            Refresh();
        return 0;
    }

    /// <summary>
    /// The button needs a loaded list, so it appears after the first reply at the earliest and goes
    /// once the rewards are all claimed. It is lively only until the first purchase.
    /// </summary>
    [SideButton("first_purchase")]
    static SideFunction SideButton() => new(() => UIManager.Instance.ShowUI<FirstChargeRewardsUI>())
    {
        UnlockKey = ShopDataProxy.UnlockKey,
        IsOpen = () => !Global.IsClosePurchase() && Instance.IsHasFirstChargeInfo() && !Instance.IsAllRewardsClaimed(),
        IsLively = () => ShopDataManager.Instance.FirstCharge == 0,
        Tracking = "home_first_purchase",
    };

    [RedDotLeaf(RedDotEnum.Root_LeftSidebar_FirstCharge)]
    static int? CountRedDot() => Instance.HasRewardsCanClaim() ? 1 : 0;

    FirstChargeRewardData? RewardOf(int id) => FirstChargeInfo?.RewardDatas.FirstOrDefault(reward => reward.RewardId == id);
}
