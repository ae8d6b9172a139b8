/*
 * Keeps the value packs from the server's answer and works out which of them to list. The answer
 * is split into the number of free rewards and mPaidGroups, and PickOut derives the visible list
 * from the latter. Both lists hold the same group objects, so when MoveOnFrom advances a group the
 * visible list shows it without a new pick. Those who change the data here then send
 * ROUNDRECHARGE_REFRESH_PANEL or run a callback, and the page reads the proxy again.
 */
using Logic;
using OrvTable;

namespace OrvGame;

/// <summary>The value packs: groups of deals that are sold one after the other, and a free reward.</summary>
[RegisteredProxy(23)]
public sealed class RoundRechargeProxy : Proxy<RoundRechargeProxy>
{
    public const string PageName = "round_recharge_bag";
    public const int FREE_RECHARGE_TYPE = Deals.FreeGroup, ACTIVITY_LOTTERY_TYPE = Deals.GroupOfVault;

    // Also those that wait for their lottery.
    List<RoundRechargeGroup> mPaidGroups = [];

    /// <summary>The groups to list, in their order; null until the server has answered.</summary>
    public List<RoundRechargeGroup>? mRoundRechargeGroupList { get; private set; }

    /// <summary>
    /// Only null counts as unanswered; an empty list is an answer and is not asked for again on
    /// this account.
    /// </summary>
    public bool IsNeedRequestInfo => mRoundRechargeGroupList == null;

    public int LeftClaimFreeTimes { get; private set; }

    public bool CheckHasFreeRewardToClaim() => LeftClaimFreeTimes > 0;

    public int GetGroupCount() => mRoundRechargeGroupList?.Count ?? 0;

    public RoundRechargeGroup? GetRoundRechargeByIndex(int index) => mRoundRechargeGroupList?.ElementAtOrDefault(index);

    public void C2S_RoundRechargeInfo(Action? callback, Sending how, Action? failed = null) =>
        Request.Send<S2C_RoundRechargeInfo>(new C2S_RoundRechargeInfo(), "round_recharge_info", reply =>
        {
            // Groups that the client's table does not know are dropped here. RowOf and the cards
            // use the row without a null check and depend on this.
            var known = reply.GroupList.Where(group => TableManager.GetRoundRechargeGroupByID(group.GroupId) != null).ToList();
            // If there are several free groups the last one counts, and without one nothing can be
            // claimed.
            LeftClaimFreeTimes = known.FindLast(group => group.DealType == FREE_RECHARGE_TYPE)?.LeftBuyTimes ?? 0;
            // The sort is stable, so groups with equal Sort stay in the server's order.
            mPaidGroups = [.. known.Where(group => group.DealType != FREE_RECHARGE_TYPE).OrderBy(group => RowOf(group).Sort)];
            // Has to come before the callback, which may redraw the page from the picked list.
            PickOut();
            RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_LeftSidebar_SpecialOffer_RoundRechargeBag);
            callback?.Invoke();
        }, how, _ => failed?.Invoke());

    public void C2S_ClaimFreeRoundReward(Action? callback) =>
        Request.Send<S2C_ClaimFreeRoundRecharge>(new C2S_ClaimFreeRoundRecharge(), "claim_free_round_recharge", reply =>
        {
            // Lowered here instead of asking the server again, and before the callback and the red
            // dot, which both read it. When the claim fails, Refresh fetches the count anew.
            LeftClaimFreeTimes--;
            SpecialOfferProxy.Take(reply.Rewards);
            callback?.Invoke();
            RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_LeftSidebar_SpecialOffer_RoundRechargeBag_FreeClaim);
        }, onFail: _ => Refresh());

    /// <summary>A deal was granted: the group that offers it goes on, without asking the server.</summary>
    public void MoveOnFrom(string dealId)
    {
        if (mPaidGroups.Find(group => group.DealId == dealId) is not { } bought) return;
        UpgradeRoundRechargeGroup(bought, RowOf(bought));
        Notify(ApplicationFacade.ROUNDRECHARGE_REFRESH_PANEL);
    }

    /// <summary>Each deal of a chain is sold once, and the last as often as the group's row says.</summary>
    public static void UpgradeRoundRechargeGroup(RoundRechargeGroup group, Tab_RoundRechargeGroup row)
    {
        // Only the first list in the text is used; a text without one gives an empty chain, and
        // the group stays as it is.
        var chain = ItemHelper.ParseItemStrToStringList(row.IncludeRoundRecharge).FirstOrDefault() ?? [];
        // IndexOf gives -1 for a deal outside the chain, so 0 here means not found. For a chain A,
        // B, C with a limit of 3, buying A leads to B with 1 purchase left, buying B leads to C
        // with 3, and each purchase of C then lowers that to 2, 1 and 0. The last deal's count
        // never drops below 0 here.
        var next = chain.IndexOf(group.DealId) + 1;
        if (next == 0) return;
        if (next < chain.Count)
            (group.DealId, group.LeftBuyTimes) = (chain[next], next == chain.Count - 1 ? row.PurchaseLimit : 1);
        else if (row.PurchaseLimit > 0 && group.LeftBuyTimes > 0) group.LeftBuyTimes--;
    }

    /// <summary>A lottery has opened or closed, and its group comes or goes with it.</summary>
    public void ResetShowGroupList(int lotteryId)
    {
        // Before the first answer there are no groups to pick from, and that answer will pick for
        // itself.
        if (IsNeedRequestInfo) return;
        PickOut();
        if (mRoundRechargeGroupList!.Exists(group => RowOf(group).MappingId == lotteryId))
            Notify(ApplicationFacade.ROUNDRECHARGE_REFRESH_PANEL);
    }

    public static bool ShowSpecialOfferMenu() => SpecialOfferProxy.Instance.Show(PageName);

    [OnUnlock(PageName, order: 2)]
    [AfterLostPurchase]
    public static void Refresh()
    {
        if (UnlockSystemHelper.IsRoundRechargeBagUnlock())
            Instance.C2S_RoundRechargeInfo(() => Notify(ApplicationFacade.ROUNDRECHARGE_REFRESH_PANEL), Sending.Background);
    }

    [AfterEnterHome(70)]
    static int AskAfterLogin()
    {
        Refresh();
        return UnlockSystemHelper.IsRoundRechargeBagUnlock() ? 1 : 0;
    }

    [OnNewDay(60)]
    static int BeginDay()
    {
        Refresh();
        return 0;
    }

    /// <summary>
    /// HasData turns true with the first answer, even an empty one. Until then Fetch sends the
    /// request and passes on both its success and its failure.
    /// </summary>
    [OfferPage(PageName)]
    static OfferPage Page() =>
        new(typeof(RoundRechargePanelUI), "ui_value_pack", RedDotEnum.Root_LeftSidebar_SpecialOffer_RoundRechargeBag)
        {
            Leads = true,
            HasData = () => !Instance.IsNeedRequestInfo,
            Fetch = (done, failed) => Instance.C2S_RoundRechargeInfo(done, Sending.Covered, failed),
        };

    [JumpLink("RoundRecharge")]
    static void Jump(string param)
    {
        MainContainer.Instance.SwitchMainchromePage(MainChromeTap.Home);
        Notify(ApplicationFacade.MAIN_CHROME_UI_CHANGE_TOGGLE, MainChromeUI.IndexOf(MainChromeTap.Home));
        UIManager.Instance.ShowUI<SpecialOfferMenuUI>(PageName);
    }

    /// <summary>
    /// Gives 1 however many free claims are left.
    /// </summary>
    [RedDotLeaf(RedDotEnum.Root_LeftSidebar_SpecialOffer_RoundRechargeBag_FreeClaim)]
    static int? CountRedDot() => Instance.CheckHasFreeRewardToClaim() ? 1 : 0;

    static Tab_RoundRechargeGroup RowOf(RoundRechargeGroup group) => TableManager.GetRoundRechargeGroupByID(group.GroupId)!;

    /// <summary>
    /// Lottery groups pass only while the lottery in their row's MappingId is open; the other types
    /// always pass. mPaidGroups itself is not shortened, so a group can come back when its lottery
    /// opens, without a request.
    /// </summary>
    void PickOut() => mRoundRechargeGroupList = mPaidGroups.FindAll(group =>
        group.DealType != ACTIVITY_LOTTERY_TYPE || ActivityLotteryProxy.Instance.IsLotteryOpen(RowOf(group).MappingId));
}
