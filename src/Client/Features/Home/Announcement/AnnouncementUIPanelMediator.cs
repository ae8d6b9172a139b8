/*
 * Fills the panel from the proxy's list through Show, which both tab taps and list updates lead
 * to. Showing a tab marks its notice as seen; confirming saves the current ids, or null if the
 * toggle is off, and then closes.
 */
namespace OrvGame;

/// <summary>Shows the announcements, and remembers which were seen and which are not to come up by themselves again.</summary>
public sealed class AnnouncementUIPanelMediator : UIBaseMediator<AnnouncementUIPanel>
{
    int mShown; // the tab

    static AnnouncementProxy News => AnnouncementProxy.Instance;

    public override void OnRegister()
    {
        View.okBtn.OnClickWithSound(Confirm);
        On(ApplicationFacade.ANNOUNCEMENT_PANEL_UPDATE, Refresh);
    }

    protected override void OnOpened()
    {
        View.notAgainToggle.SetWithoutNotice(UserDataManager.Instance.UserDataByID.AnnouncementRecode == 1);
        mShown = 0;
        View.ResetScrollValue();
    }

    /// <summary>
    /// Keeps the tab within a list that has shrunk: tab 2 with one notice left gives min(2, 0) = 0.
    /// An empty list gives -1, which Show doesn't use because it closes first.
    /// </summary>
    protected override void Refresh() => Show(Math.Min(mShown, (News.AnnouncementsList?.Count ?? 1) - 1));

    void Confirm()
    {
        UserDataManager.Instance.RecodeAnnouncementNotShowDate(
            View.notAgainToggle.IsOn ? News.GetCurrentAnnounceData() : null);
        View.CloseUI();
    }

    void Choose(int index)
    {
        View.ResetScrollValue();
        Show(index);
    }

    void Show(int index)
    {
        if (News.AnnouncementsList is not { Count: > 0 } notices)
        {
            View.CloseUI();
            return;
        }
        mShown = index;
        // Comes before the loop so that the chosen tab is drawn without its mark.
        News.SetAnnouncementOpened(index);
        for (var i = 0; i < View.tapItemList.Count; i++)
        {
            var tab = View.tapItemList[i];
            tab.Object.Active = i < notices.Count;
            if (i >= notices.Count) continue;
            tab.Init(i, notices[i].Title, !News.IsShownAnnouncement(i), Choose);
            tab.UpdateSelect(index);
        }
        var notice = notices[index];
        // The text may hold a backslash and an n as two characters; they become a real line break.
        View.contentTxtPic.Value = notice.Content.Replace("\\n", "\n") + "\n";
        View.countdownTxt.Value = AgeTexts.GetBeginString(notice.StartAt);
        View.ShowPicture(notice.PicUrl, notice.PicWidth, notice.PicHight);
    }
}
