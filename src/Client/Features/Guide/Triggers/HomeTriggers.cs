/*
 * Builds the triggers for the home page, its sidebars and the bottom bar. Most steps need no
 * condition of their own and differ only by factory, while Signpost and BackToHome hold the
 * settings that several share. Conditions and text values are lambdas, so unlock levels and
 * sidebar state are read when asked for, not when the trigger is built.
 */
namespace OrvGame;

/// <summary>The steps of the home page, its sidebars, and the bar at the lower edge.</summary>
static class HomeTriggers
{
    [GuideTrigger]
    static AbstractTrigger FirstBoxOpenTrigger() => new ForceGuideTrigger();

    [GuideTrigger]
    static AbstractTrigger FirstHeroBoxOpenTrigger() => new ForceGuideTrigger();

    [GuideTrigger]
    static AbstractTrigger FirstCollectGoldBoxTrigger() =>
        new ForceGuideTrigger { When = _ => UnlockSystemHelper.IsIdleRewardUnlock() };

    [GuideTrigger]
    static AbstractTrigger FirstClickGoldBoxCollectTrigger() => new SoftTipsTrigger();

    [GuideTrigger]
    static AbstractTrigger UnlockFastIdleTrigger() => new ForceGuideTrigger();

    [GuideTrigger]
    static AbstractTrigger ShowFirstPurchaseTrigger() => new PopupWindowTrigger
    {
        When = step => Gates.IsStageListed(step) && ShopDataManager.Instance.FirstCharge == 0
            && FirstChargeRewardsProxy.Instance.IsHasFirstChargeInfo(),
    };

    /// <summary>
    /// Asking this condition has an effect: while the right sidebar is folded it sends the
    /// notification that offers to open it and answers false, so this step cannot start until a
    /// later check finds the sidebar unfolded.
    /// </summary>
    [GuideTrigger]
    static AbstractTrigger UnlockBagTrigger() => new ForceGuideTrigger
    {
        When = _ =>
        {
            var isUnfolded = PlayerProxy.Instance.GetHomeRightSideBtnsShow();
            // The step that unfolds the sidebar comes first.
            if (!isUnfolded) Notify(ApplicationFacade.HOME_SHOW_OPEN_SIDEBAR_RIGHT);
            return isUnfolded;
        },
    };

    [GuideTrigger]
    static AbstractTrigger UnlockEmailTrigger() => new ForceGuideTrigger();

    [GuideTrigger]
    static AbstractTrigger UnlockTaskTrigger() => new ForceGuideTrigger();

    [GuideTrigger]
    static AbstractTrigger UnlockSignInTrigger() => new ForceGuideTrigger();

    [GuideTrigger]
    static AbstractTrigger UnlockSevenDayTrigger() => new ForceGuideTrigger();

    [GuideTrigger]
    static AbstractTrigger UnlockShopTrigger() => Signpost();

    [GuideTrigger]
    static AbstractTrigger ShowRightSideBarTrigger() => Signpost();

    [GuideTrigger]
    static AbstractTrigger ShowLeftSideBarTrigger() => Signpost();

    [GuideTrigger]
    static AbstractTrigger ShowActivityTrigger() => Signpost();

    [GuideTrigger]
    static AbstractTrigger ShowChallengeTrigger() => Signpost();

    [GuideTrigger]
    static AbstractTrigger ShowVenturesTrigger() => Signpost();

    [GuideTrigger]
    static AbstractTrigger ShopBackToHomeTrigger() => BackToHome(ShopDataProxy.UnlockKey);

    [GuideTrigger]
    static AbstractTrigger VenturesBackToHomeTrigger() => BackToHome("lottery", "exchange_shop", "altar");

    /// <summary>
    /// BackToHome puts the smallest unlock level of the named functions into the text: if these
    /// five opened at 5, 8, 12, 15 and 20, num would be 5. Min needs at least one name, and a name
    /// added here can lower the number shown.
    /// </summary>
    [GuideTrigger]
    static AbstractTrigger ChallengeBackToHomeTrigger() =>
        BackToHome("arena", "tower", "species_dungeon", "daily_money", "daily_boss");

    /// <summary>
    /// Makes a new trigger at each call, so the steps that use it share no instance.
    /// </summary>
    static ForceGuideTrigger Signpost() => new() { Leads = true };

    // The text says when the first of these features opens.
    static ForceGuideTrigger BackToHome(params string[] functions) => new()
    {
        Answers = true,
        TextValues = () => new() { ["num"] = $"{functions.Min(UnlockSystemHelper.GetFunctionUnlockLevel)}" },
    };
}
