/*
 * Runs the window of the special offers. OnRegister builds a tab for each row of the sales table,
 * and Refresh shows those whose page is open. ShowDefaultPage selects a tab at once and shows its
 * page when the data is there, comparing mCurrentPageType to drop answers that come too late.
 * UpdateLeftRightBtnState works out from mShowActivites and the scroll position which tabs are out
 * of view, and keeps the counts in mHidden for the arrows.
 */
using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>Lists the pages that are open, shows the chosen one, and points at the tabs that have no room.</summary>
public sealed class SpecialOfferMenuUIMediator : UIBaseMediator<SpecialOfferMenuUI, string?>
{
    const float ScrollSeconds = 0.25f, NotScrolled = 0.1f;

    readonly List<SpecialOfferMenuItem> mMenuItemList = [];
    List<SpecialOfferMenuItem> mShowActivites = [];
    string mCurrentPageType = "";
    (int Left, int Right) mHidden;
    /// <summary>
    /// Limits the notice about a closed page to one for each opening, however often Refresh runs.
    /// </summary>
    bool mIsEndTold;

    static SpecialOfferProxy Offers => SpecialOfferProxy.Instance;

    public override void OnRegister()
    {
        View.closeImage.OnClickWithSound(View.CloseUI);
        View.leftBtn.OnClickWithSound(() => OnLeftRightBtnClick(-1));
        View.rightBtn.OnClickWithSound(() => OnLeftRightBtnClick(1));
        View.menuScrollRect.Moved.Subscribe(_ => UpdateLeftRightBtnState());
        var names = TableManager.GetSalesTab().Values.OrderBy(row => row.Sort).Select(row => row.Name);
        View.menuItemContent.Fill(names, (SpecialOfferMenuItem tab, string name) =>
        {
            tab.UpdateInfo(mMenuItemList.Count, name, ShowDefaultPage);
            // News on a hidden tab can change without any scrolling, so the marks on the arrows
            // are worked out again here.
            tab.redDotComponent.SetPointChangeHandler(UpdateLeftRightBtnState);
            mMenuItemList.Add(tab);
        });
        On(ApplicationFacade.SPECIAL_OFFER_MENU_UI_FRESH, Refresh);
    }

    /// <summary>Does what a tap on the tab does.</summary>
    public void ShowDefaultPage(string pageType)
    {
        if (pageType == mCurrentPageType) return;
        var before = mCurrentPageType;
        // Selected before the data is asked for, because WithData may answer at once and its
        // callbacks compare against this choice. On a failure the earlier tab is selected again,
        // as its page is still the one on view.
        Select(pageType);
        if (!Offers.Pages.TryGetValue(pageType, out var page)) return;
        // The player may have chosen another page before the server answers.
        page.WithData(() =>
        {
            if (mCurrentPageType == pageType) UIManager.Instance.ShowSubUI(page.Form.FullName!, page.Data);
        }, failed: () =>
        {
            if (mCurrentPageType == pageType) Select(before);
        });
    }

    protected override void OnOpened()
    {
        mIsEndTold = false;
        // Forgets the page of the last visit; ShowDefaultPage would otherwise return early when
        // the same page is asked for again.
        Select("");
        View.menuScrollRect.At = default;
        foreach (var page in Offers.Pages.Values) UIManager.Instance.RegisterSub(page.Form, View.subContainer);
        // The page of the last visit must not show while the chosen one waits for its data.
        foreach (var form in View.subContainer.Children) form.Object.Active = false;
        ShowDefaultPage(Data ?? "");
    }

    protected override void Refresh()
    {
        foreach (var tab in mMenuItemList) tab.Object.Active = Offers.IsShown(tab.GetMenuType);
        // Keeps the order of the row, which the arrows rely on when they take hidden tabs from
        // either end.
        mShowActivites = mMenuItemList.FindAll(tab => tab.Object.Active);
        UpdateLeftRightBtnState();
        // Only the page on view can cause the notice, and only if it is marked EndsWithNotice and
        // its IsOpen has turned false.
        if (mIsEndTold || Offers.Pages.GetValueOrDefault(mCurrentPageType) is not { EndsWithNotice: true } page || page.IsOpen())
            return;
        mIsEndTold = true;
        SpecialOfferProxy.TellEnded(View.CloseUI);
    }

    void Select(string pageType)
    {
        mCurrentPageType = pageType;
        foreach (var tab in mMenuItemList) tab.UpdateSelectState(pageType);
    }

    void UpdateLeftRightBtnState()
    {
        var row = View.menuScrollRect;
        // Five tabs in a row 1000 wide overflow by 5 * 310 - 10 - 1000 = 540. Unscrolled, that
        // gives 0 hidden on the left and 2 on the right; scrolled by 310, it gives 1 and 1.
        mHidden = OfferTabs.Hidden(mShowActivites.Count, row.ViewSize.X, row.At.X);
        // Goes by the scroll position and not by mHidden.Left, which stays 0 until more than a
        // whole tab width of 300 is scrolled away.
        View.leftBtn.Object.Active = row.Range.X > 0 && row.At.X > NotScrolled;
        View.rightBtn.Object.Active = mHidden.Right > 0;
        View.leftRedTips.Active = mShowActivites.Take(mHidden.Left).Any(tab => tab.HasNews);
        View.rightRedTips.Active = mShowActivites.TakeLast(mHidden.Right).Any(tab => tab.HasNews);
    }

    void OnLeftRightBtnClick(int direct)
    {
        var row = View.menuScrollRect;
        // With one tab hidden on the left, the right arrow aims at 2 * 310 = 620 and the left one
        // at 0. Limit handles targets past the ends, such as -310 when the row is scrolled by less
        // than a tab.
        row.TweenScroll(row.Limit(new((mHidden.Left + direct) * OfferTabs.Step, 0)), ScrollSeconds);
    }
}
