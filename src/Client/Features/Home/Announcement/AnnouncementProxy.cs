/*
 * Holds the top notices of the last server reply and answers what is new among them. A push from
 * the server only triggers GetNewAnnouncement; the reply replaces the list, starts picture
 * downloads, clears saved data by the current ids, then notifies the home page and the panel and
 * refreshes the red dot. Two saved records are kept apart: notices already shown, which drive the
 * red dot, and notices the player asked to be spared, which decide the popup during loading.
 */
using Logic;

namespace OrvGame;

/// <summary>What the server has to announce: the few most important notices, and which of them the player has seen.</summary>
[RegisteredProxy(34)]
public sealed class AnnouncementProxy : Proxy<AnnouncementProxy>
{
    const int ANNOUNCEMENT_DEFAULT_MAX_COUNT = 3;

    /// <summary>None until the server has answered once.</summary>
    public IReadOnlyList<Announcement>? AnnouncementsList { get; private set; }

    static UserDataManager Saved => UserDataManager.Instance;

    /// <summary>
    /// Reads as empty before the first answer, so the queries built on it need no null check.
    /// </summary>
    IReadOnlyList<Announcement> Held => AnnouncementsList ?? [];

    public override void OnRegister() =>
        Request.Hear<S2C_NewAnnouncement>("new_announcement", _ => NewAnnouncementNotified());

    public void GetNewAnnouncement(Sending how, Action<S2C_Announcement>? callback = null)
    {
        var request = new C2S_Announcement { Language = I18N.Instance.CurrentLanguage.ToString() };
        Request.Send<S2C_Announcement>(request, "get_announcement", reply =>
        {
            // Must come first: the steps after it read the new list, most of them through Held.
            AnnouncementsList = MostImportant(reply.Annoncements);
            DownloadPicOnBackground(Held);
            Saved.ClearUnusedAnnouncementData(GetCurrentAnnounceData());
            Notify(ApplicationFacade.UPDATE_HOMEPAGE_RIGHTSIDE_STATE);
            Notify(ApplicationFacade.ANNOUNCEMENT_PANEL_UPDATE);
            FreshRedDot();
            callback?.Invoke(reply);
            // Who has just come in hears the news once the home page is there, unless the player wants to be spared these.
            if (ApplicationFacade.Instance.State == GlobalState.Loading && IsHasNewAnnounceNotRecordUserData())
                UIManager.Instance.ShowPopuWithPendingInMainchrome(typeof(AnnouncementUIPanel).FullName!);
        }, how);
    }

    /// <summary>The list has changed.</summary>
    public void NewAnnouncementNotified() => GetNewAnnouncement(Sending.Background);

    /// <summary>
    /// Ties in priority go to the higher id: (priority 5, id 1), (5, 9), (2, 20) and (1, 30) give
    /// the ids 9, 1, 20.
    /// </summary>
    public static List<Announcement> MostImportant(IEnumerable<Announcement> all) =>
    [
        .. all.OrderByDescending(notice => notice.ShowPriority).ThenByDescending(notice => notice.Id)
            .Take(ANNOUNCEMENT_DEFAULT_MAX_COUNT)
    ];

    public bool CheckHasNewAnnouncement() => Held.Any(notice => !Saved.IsShownTheAnnouncement(notice.Id));

    /// <summary>
    /// Without a list this is true, which also makes SetAnnouncementOpened return before it
    /// indexes. With a list, the index must lie within it.
    /// </summary>
    public bool IsShownAnnouncement(int index) =>
        AnnouncementsList == null || Saved.IsShownTheAnnouncement(AnnouncementsList[index].Id);

    public void SetAnnouncementOpened(int index)
    {
        // A notice is saved and the dot recounted only the first time it is opened.
        if (IsShownAnnouncement(index)) return;
        Saved.SetShownTheAnnouncement(Held[index].Id);
        FreshRedDot();
    }

    public List<long> GetCurrentAnnounceData() => [.. Held.Select(notice => notice.Id)];

    /// <summary>There is something that the player has not asked to be spared.</summary>
    public bool IsHasNewAnnounceNotRecordUserData() =>
        Held.Any(notice => !Saved.UserDataByID.AnnouncementRecodeData.Contains(notice.Id));

    public void DownloadPicOnBackground(IEnumerable<Announcement> notices)
    {
        foreach (var notice in notices)
            if (notice.PicUrl != "") AnnouncementPictures.Fetch(notice.PicUrl);
    }

    [SideButton("announcement")]
    static SideFunction SideButton() => new(() => UIManager.Instance.ShowUI<AnnouncementUIPanel>())
    {
        UnlockKey = "announcement", IsOpen = () => Instance.Held.Count > 0,
    };

    [RedDotLeaf(RedDotEnum.Root_RightSidebar_Announcement)]
    static int? CountRedDot() => Instance.CheckHasNewAnnouncement() ? 1 : 0;

    static void FreshRedDot() => RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_RightSidebar_Announcement);
}
