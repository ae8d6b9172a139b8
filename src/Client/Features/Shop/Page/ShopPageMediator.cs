/*
 * Connects the shop's page to its data, its buttons and the notifications that change it. Refresh
 * updates the tabs, then the recruiting part, and shows the entry buttons only for sections that
 * have something active. Once a second it checks for packages that have ended and asks the server
 * for a new list. When that list arrives, it sends the purchase notification, which leads back to
 * Refresh.
 */
using System.Collections;
using OrvEngine;

namespace OrvGame;

/// <summary>Fills the sections of the shop, leads to them, and fetches new packages when the old ones have run out.</summary>
public sealed class ShopPageMediator : UIBaseMediator<ShopPage>
{
    const double SecondsAfterFailure = 20;

    Action? mFillRecruiting;
    double mNextRequestAt;

    static ShopDataManager Shop => ShopDataManager.Instance;

    public override void OnRegister()
    {
        // Each marked method gets lotteryParent to build in and returns the action that refills
        // its part. Joined, they form mFillRecruiting, which stays null if none is found.
        foreach (var (_, build) in MarkedMethods.Find<ShopSectionAttribute, Func<Transform, Action>>())
            mFillRecruiting += build(View.lotteryParent);
        View.packageBtn.OnClickWithSound(() => View.ScrollTo(0, animate: true), "shop_bundles");
        View.lotteryBtn.OnClickWithSound(() => View.ScrollTop(View.lotterySection, animate: true), "shop_recruit");
        View.chargeBtn.OnClickWithSound(ScrollToCharges, "shop_top_up");
        OnAlways(ApplicationFacade.SHOP_PURCHASE_SUCCESS, Refresh);
        OnAlways(ApplicationFacade.SHOP_LOTTERY_FLUSH, FlushRecruiting);
        OnAlways<int>(ApplicationFacade.SHOP_JUMP_TO_SCROLL_VIEW_POS, Jump);
        On(ApplicationFacade.SHOP_SPRING_SALE_REFRESH, Refresh);
        On(StoreManager.PricesListed, Refresh);
        On(ApplicationFacade.EVERY_ONE_SECOND_NOTIFICATION, RenewEndedPackages);
    }

    protected override void OnOpened()
    {
        StoreManager.Instance.Restore();
        if (UnlockSystemHelper.IsShopUnlock()) GuideManager.Instance.EndShopGuide();
    }

    protected override void Refresh()
    {
        View.greetingText.Value = UnlockSystemHelper.IsShopUnlock() ? I18N.T("shop_greeting")
            : UnlockSystemHelper.LockedText(ShopDataProxy.UnlockKey);
        foreach (var tab in View.packgeTabList.Concat(View.chargeTabList)) tab.UpdateData();
        // The tabs settle in UpdateData whether they are active, so this must come after the loop.
        View.packageBtn.Transform.Parent!.Object.Active = View.packgeTabList.Exists(tab => tab.Object.Active);
        FlushRecruiting();
    }

    void FlushRecruiting()
    {
        mFillRecruiting?.Invoke();
        View.lotterySection.Object.Active = View.lotteryBtn.Transform.Parent!.Object.Active =
            View.lotteryParent.Children.Any(child => child.Object.Active);
    }

    void ScrollToCharges()
    {
        // Tabs that are hidden are passed over; if none is active, the page stays where it is.
        if (View.chargeTabList.Find(tab => tab.Object.Active) is { } first) View.ScrollTop(first.Object.Rect, animate: true);
    }

    void Jump(int chargeType)
    {
        // Other charge types are ignored. For these two, Single throws unless exactly one tab has
        // the type.
        if (chargeType is GameConstant.STORE_CHARGE_TYPE_DIAMOND or GameConstant.STORE_CHARGE_TYPE_COIN)
            MainContainer.Instance.StartRoutine(JumpNextFrame(View.chargeTabList.Single(tab => tab.SubType == chargeType)));
    }

    // The page may only be opening.
    IEnumerator JumpNextFrame(ShopTabPage tab)
    {
        yield return null;
        View.ScrollTop(tab.Object.Rect, animate: false);
    }

    void RenewEndedPackages()
    {
        // A list under way, a wait after a failure, or no visible tab with ended packages each
        // keeps this check from sending a request.
        if (Shop.Processing || Time.RealNow < mNextRequestAt || !View.packgeTabList.Exists(tab => tab.HasEnded)) return;
        ShopDataProxy.Instance.RequestStoreList(() => Notify(ApplicationFacade.SHOP_PURCHASE_SUCCESS), failed: WaitLonger);
    }

    /// <summary>
    /// A failure at 100 seconds holds the next request back until 120.
    /// </summary>
    void WaitLonger() => mNextRequestAt = Time.RealNow + SecondsAfterFailure;
}
