/*
 * Turns taps on the bottom bar into page changes and tutorial steps. OnRegister binds each tab to
 * its press method, which reports to tracking or the tutorial and asks MainContainer for the page.
 * MainContainer keeps the current page and answers a switch with MAIN_CHROME_UI_CHANGE_TOGGLE;
 * ShowTab lights the tab on that message, so a switch that is refused leaves the bar as it was.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>Leads from one main page to another, and points new players to what has opened there.</summary>
public sealed class MainChromeUIMediator : UIBaseMediator<MainChromeUI>
{
    /// <summary>
    /// Set in OnRegister, which has to run before Select is first called.
    /// </summary>
    EscapeButton mWayHome = null!;

    static MainContainer Main => MainContainer.Instance;

    public override void OnRegister()
    {
        RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_Territory_Recruit);
        Wire(MainChromeTap.Shop, PressShop);
        Wire(MainChromeTap.Card, PressCards);
        Wire(MainChromeTap.Home, PressHome);
        mWayHome = ButtonOf(MainChromeTap.Home).Object.AddComponent<EscapeButton>();
        Wire(MainChromeTap.Venture, PressVentures);
        Wire(MainChromeTap.Challenge, PressChallenge);
        On<int>(ApplicationFacade.MAIN_CHROME_UI_CHANGE_TOGGLE, ShowTab);
        On(ApplicationFacade.MAIN_CHROME_UI_RED_POINT, FreshRedDots);
        On(ApplicationFacade.CLOSE_ONE_POPU_DIALOG, CheckGuide);
        On(ApplicationFacade.SHOP_SPRING_SALE_REFRESH, UpdateSpringSaleTips);
    }

    protected override void OnOpened()
    {
        RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_Territory_ExchangeShop);
        // Before any page has been shown CurrentTap is None, whose index would be 0 - 1 = -1, so
        // Home (3 - 1 = 2) stands in. ShowMainContainer opens the bar before it switches the page;
        // ShowTab then corrects the tab lit here.
        Select(MainChromeUI.IndexOf(Main.CurrentTap == MainChromeTap.None ? MainChromeTap.Home : Main.CurrentTap));
        CheckGuide();
    }

    protected override void Refresh() => UpdateSpringSaleTips();

    static void FreshRedDots()
    {
        RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_HeroUpgrade);
        RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_Shop);
    }

    Button ButtonOf(MainChromeTap tap) => View.bottomView.buttonList[MainChromeUI.IndexOf(tap)].button;

    void Wire(MainChromeTap tap, Action press) =>
        ButtonOf(tap).OnClickWithSound(() =>
        {
            // Both steps go before the press runs, because the press may fire another step through
            // TellGuide.
            Guide.Clear(GuideStep.HomeHint);
            Guide.End(GuideStep.HeroTraining);
            press();
        });

    void ShowTab(int index)
    {
        Select(index);
        // The tip depends on the current page, which MainContainer has already set when it sends
        // the message.
        UpdateSpringSaleTips();
    }

    void Select(int index)
    {
        View.bottomView.SelectIndex(index);
        // There is no way home to offer while Home itself is lit.
        mWayHome.Enabled = index != MainChromeUI.IndexOf(MainChromeTap.Home);
    }

    void UpdateSpringSaleTips() =>
        View.ShowSale(Main.CheckIsSameCurrentTap(MainChromeTap.Shop) ? null : Doors.Instance.FindSale());

    void PressShop()
    {
        ShopDataManager.Instance.ShopOpenSource = "openShop";
        TrackingManager.Instance.TrackingClick("home_shop");
        // Comes before the check for the same page, so a tap on the open shop still moves the
        // tutorial on.
        TellGuide(MainChromeTap.Shop, GuideStep.Shop, GuideStep.ShopBackToHome);
        if (Main.CheckIsSameCurrentTap(MainChromeTap.Shop)) return;
        // With overdue goods the page switches only when the list has been requested and Show is
        // called back.
        if (ShopDataManager.Instance.HasOverDue()) ShopDataProxy.Instance.RequestStoreList(Show);
        else Show();

        static void Show() => Main.SwitchMainchromePage(MainChromeTap.Shop);
    }

    static void PressCards()
    {
        // Checked before tracking, so a repeated tap is not counted here, unlike on the shop,
        // venture and challenge tabs.
        if (Main.CheckIsSameCurrentTap(MainChromeTap.Card)) return;
        TrackingManager.Instance.TrackingClick("home_heroes");
        Main.SwitchMainchromePage(MainChromeTap.Card);
    }

    static void PressHome()
    {
        // The way back from the locked shop ends here even if the shop has never come.
        Guide.End(GuideStep.ShopBackToHome);
        if (Main.CheckIsSameCurrentTap(MainChromeTap.Home)) return;
        TrackingManager.Instance.TrackingClick("home_home");
        Guide.CheckPoint(GuideStep.VenturesBackToHome, GuideStep.ChallengeBackToHome);
        Main.SwitchMainchromePage(MainChromeTap.Home);
    }

    void PressVentures()
    {
        TrackingManager.Instance.TrackingClick("home_ventures");
        TellGuide(MainChromeTap.Venture, GuideStep.Ventures, GuideStep.VenturesBackToHome, Funnel.VenturesOpened);
        if (!Main.CheckIsSameCurrentTap(MainChromeTap.Venture)) Main.SwitchMainchromePage(MainChromeTap.Venture);
    }

    void PressChallenge()
    {
        TrackingManager.Instance.TrackingClick("home_challenge");
        TellGuide(MainChromeTap.Challenge, GuideStep.Challenge, GuideStep.ChallengeBackToHome, Funnel.ChallengesOpened);
        if (Main.CheckIsSameCurrentTap(MainChromeTap.Challenge)) return;
        // Done before the page opens, and only on arrival from another page; tapping the open tab
        // again leaves the modes alone.
        foreach (var mode in Doors.Instance.Challenges.Values) mode.Outdate();
        Main.SwitchMainchromePage(MainChromeTap.Challenge);
    }

    // A page with nothing to offer opens all the same; then a tutorial step shows the way back.
    void TellGuide(MainChromeTap tap, int stepHere, int stepBack, int? funnelStep = null)
    {
        // With no building open, for example, a tap on Venture fires VenturesBackToHome and
        // returns, so neither the funnel step nor the checkpoint counts.
        if (!MainTabs.HasOffer(tap))
        {
            Guide.Fire(stepBack, View);
            return;
        }
        if (funnelStep != null) TrackingManager.Instance.TrackingGuide(funnelStep.Value);
        Guide.CheckPoint(stepHere);
    }

    void CheckGuide() => Guide.CheckSoon(View, PointToNextStep);

    void PointToNextStep()
    {
        var page = MainTabs.PageOfNextStep();
        if (page == MainChromeTap.None)
        {
            // The hubs come first; the shop is pointed to only when they have no step left, and
            // hero training only while the shop is locked and Home is shown.
            if (UnlockSystemHelper.IsShopUnlock()) Guide.Fire(GuideStep.Shop, View);
            else if (Main.CheckIsSameCurrentTap(MainChromeTap.Home)) Guide.Fire(GuideStep.HeroTraining, View);
        }
        else if (!Main.CheckIsSameCurrentTap(page))
            Guide.Fire(page == MainChromeTap.Venture ? GuideStep.Ventures : GuideStep.Challenge, View);
    }
}
