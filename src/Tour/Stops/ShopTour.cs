
/*
 * Shows the shop from top to bottom, on sale, locked, as the quick form that appears when
 * something can't be paid for, and with the pass. Cleared levels, the clock and the player's
 * earlier purchases decide which of these comes up. Where a purchase opens a page of choices, a
 * press on one of them has to close it before the stop goes on.
 */
namespace OrvTour;

sealed class ShopTour : Tour
{
    public void Browse()
    {
        AtHome(clearedLevels: 33);
        Press(MainChromeTap.Shop);
        See<ShopPage>("Newcomers");
        var page = Until<ShopPage>();
        // Jumps to the section without animation, so that the next press doesn't meet a page still
        // in motion.
        page.ScrollTop(page.packgeTabList[1].Object.Rect, animate: false);
        Press("okBtn");
        See<CommonRewardUI>("FreePack", after: 2);
        Tap(640, 300);
        See<ShopPage>("Daily", after: 3);
        page.ScrollTop(page.packgeTabList[2].Object.Rect, animate: false);
        See<ShopPage>("Weekly");
        Press("chargeBtn");
        See<ShopPage>("Prisms");
        Press("buyBtn", skip: 1);
        See<PracticePageUI>("Payment");
        // The second choice leaves the payment without buying, and the shop is free again for the
        // next press.
        Press("choice2");
        Press("buyBtn", skip: 5);
        See<PracticePageUI>("ShortPurse");
        Press("choice2");
        Press("coinAddBtn", skip: 1);
        See<ShopPage>("Crowns");
        Press("lotteryBtn");
        See<ShopPage>("Recruit");
    }

    public void Sale()
    {
        // Takes the end of the running season and sets the clock one hour past it, into the first
        // hours of the next. This happens before AtHome, so the player enters with the sale
        // already on.
        var nextSeason = Period.Season.EndAt(Clock.Now.ToUnixTimeMilliseconds());
        Clock.Now = DateTimeOffset.FromUnixTimeMilliseconds(nextSeason + GameDay.Hour);
        AtHome(clearedLevels: 18, player => player.UsedFirstBonuses = ["dia_1", "dia_2"]);
        See<HomePage>("Tip", after: 3);
        Press("coinAddBtn");
        See<ShopPage>();
    }

    public void Locked()
    {
        AtHome(clearedLevels: 5);
        Press(MainChromeTap.Shop);
        See<ShopPage>();
    }

    public void QuickBuy()
    {
        AtHome(clearedLevels: 18);
        // Asks for 600 prisms, more than the prepared player has, and the check itself opens the
        // quick form. No feature has to be visited for it.
        Purchases.Check([[Prisms, 600]], "notEnoughChest");
        See<ShopQuickUI>("Prisms");
        Press("closeBtn");
        Purchases.Check([[Coins, 200000]], "notEnoughLevelUp");
        See<ShopQuickUI>("Crowns");
    }

    public void Pass()
    {
        // Clearing the privileges takes away a pass the player may already hold, so the page
        // offers it for sale first.
        AtHome(clearedLevels: 33, player => player.PrivilegeEnds.Clear());
        this.OpenOffer("vip_charge");
        See<VipChargePanelUI>("Offered");
        Press("purchaseBtnArr1");
        Press("choice1");
        See<VipChargePanelUI>("Bought", after: 0.5);
        Press("btnTips");
        See<CommonTips>();
    }
}
