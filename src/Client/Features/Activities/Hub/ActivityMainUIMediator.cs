/*
 * Decides which tabs the hub offers, which page fills its container and when the guide may point
 * at the targets. Opening sets the tabs from ActivityDataManager, and ShowSubUI then chooses by
 * the tabs' visibility, not by the data. Pages are registered and selected through ShowPage;
 * ShowSevenDay first fetches the targets if there are none.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>Offers the activities that run. Without data it begins with the targets, with "sign" with the calendar.</summary>
public sealed class ActivityMainUIMediator : UIBaseMediator<ActivityMainUI, object?>
{
    const float SecondsBeforeGuide = 0.5f;

    static ActivityDataManager Activities => ActivityDataManager.Instance;

    static UIManager Forms => UIManager.Instance;

    public override void OnRegister()
    {
        View.closeImage.OnClickWithSound(View.CloseUI, "activity_back");
        View.signBtn.button.OnClickWithSound(ShowCalendar, "activity_daily_login");
        View.sevenBtn.button.OnClickWithSound(() => ShowSevenDay(byClick: true), "activity_training_ground");
        On(ApplicationFacade.CLOSE_ONE_POPU_DIALOG, FireGuide);
        On(ApplicationFacade.HOME_ACTIVITY_BTN_VISIBLE, LeaveEndedTargets);
    }

    protected override void OnOpened()
    {
        View.sevenBtn.Object.Active = Activities.HasRunningSevenDay;
        View.signBtn.Object.Active = Activities.SignData?.Days.Count > 0;
        // Comes after the tab is hidden: the removal announces HOME_ACTIVITY_BTN_VISIBLE, and
        // LeaveEndedTargets does nothing for a hidden tab, so the first page is still chosen
        // below.
        if (Activities.HasSevenDay && !Activities.HasRunningSevenDay) Activities.RemoveSevenDay();
        View.After(SecondsBeforeGuide, FireGuide);
        if (Data is null or ActivityDataManager.SignTab) ShowSubUI(isSign: Data != null);
    }

    // Where the wanted page is missing, the other one shows.
    void ShowSubUI(bool isSign)
    {
        var (hasSign, hasSeven) = (View.signBtn.Object.Active, View.sevenBtn.Object.Active);
        if (hasSign && (isSign || !hasSeven)) ShowPage<SignUI>();
        else if (hasSeven) ShowSevenDay(byClick: false);
        else View.CloseUI();
    }

    // The day may have turned since the form was opened: then the tap signs in, and the open calendar stamps the day.
    void ShowCalendar()
    {
        ShowPage<SignUI>();
        if (Activities.CheckSignRedPoint()) ActivityDataProxy.Instance.RequestSign();
    }

    void ShowSevenDay(bool byClick)
    {
        if (SevenDayDataManager.Instance.Data == null)
        {
            // The reply leads back into this method, now with data, so the page shows only then.
            // byClick travels along, so that the guide's step counts for a tap alone.
            ActivityDataProxy.Instance.RequestSevenDay(() => ShowSevenDay(byClick),
                Sending.Covered with { AutoRetry = true });
            return;
        }
        ShowPage<SevenDayTaskUI>();
        if (byClick) Guide.CheckPoint(GuideStep.SevenDay);
    }

    void ShowPage<TPage>() where TPage : UISubPage
    {
        View.signBtn.Refresh(unlocked: true, selected: typeof(TPage) == typeof(SignUI));
        View.sevenBtn.Refresh(unlocked: true, selected: typeof(TPage) == typeof(SevenDayTaskUI));
        Forms.RegisterSub(typeof(TPage), View.subContainer);
        Forms.ShowSubUI(typeof(TPage).FullName!);
    }

    void LeaveEndedTargets()
    {
        // The notice comes with other changes of the list too; it matters only while the tab shows
        // and both sets of targets are gone.
        if (!View.sevenBtn.Object.Active || Activities.HasSevenDay) return;
        View.sevenBtn.Object.Active = false;
        // A player who is on the calendar stays there and just loses the tab.
        if (View.sevenBtn.selectedObj.Active) ShowSubUI(isSign: true);
    }

    void FireGuide()
    {
        if (View.IsActive() && Activities.HasRunningSevenDay && (!Forms.IsHasPopUpUIShow() || Forms.CurrentStackTop.Form == View))
            Guide.Fire(GuideStep.SevenDay, View);
    }
}
