/*
 * Keeps the top three notices of the last server reply, by priority and then by higher id. On a
 * server push, or when called, it sends the current language, replaces the list and then notifies
 * the home page's right side and the announcement panel.
 */
using Logic;
using OrvSDK;

namespace OrvGame;

/// <summary>What the server has to announce: the few most important notices.</summary>
[RegisteredProxy(34)]
public sealed class AnnouncementProxy() : Proxy(NAME)
{
    const string NAME = "AnnouncementProxy";
    const int ANNOUNCEMENT_DEFAULT_MAX_COUNT = 3;

    public static AnnouncementProxy Instance => ApplicationFacade.Proxy<AnnouncementProxy>(NAME);

    /// <summary>None until the server has answered once.</summary>
    public IReadOnlyList<Announcement>? AnnouncementsList { get; private set; }

    /// <summary>
    /// The content of the push is ignored; it only prompts a fresh request, without a loading
    /// display.
    /// </summary>
    public override void OnRegister() => ProtocolDispatcher.Instance.Register("logic-new_announcement",
        _ => GetNewAnnouncement(SendMessageWhenSocketDisconnected.None, showLoading: false, null));

    public void GetNewAnnouncement(SendMessageWhenSocketDisconnected handler, bool showLoading,
        Action<S2C_Announcement>? callback)
    {
        var request = new C2S_Announcement { Language = I18N.Instance.CurrentLanguage.ToString() };
        Request.Send<S2C_Announcement>(request, "get_announcement", handler, showLoading, reply =>
        {
            // Set before the notifications and the callback, so that listeners find the new list.
            AnnouncementsList =
            [
                .. reply.Annoncements.OrderByDescending(notice => notice.ShowPriority).ThenByDescending(notice => notice.Id)
                    .Take(ANNOUNCEMENT_DEFAULT_MAX_COUNT)
            ];
            ApplicationFacade.Instance.SendNotification(ApplicationFacade.UPDATE_HOMEPAGE_RIGHTSIDE_STATE);
            ApplicationFacade.Instance.SendNotification(ApplicationFacade.ANNOUNCEMENT_PANEL_UPDATE);
            callback?.Invoke(reply);
        });
    }
}
