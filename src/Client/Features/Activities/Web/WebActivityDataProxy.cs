/*
 * Keeps one event record, from the login or a later call, and works out from it whether the muster
 * is open and when it ends. The side button asks IsOpen. A check each second drops the record at
 * its end and then has the visible activities checked again.
 */
using Logic;

namespace OrvGame;

/// <summary>The Newcomers' Muster runs on a page outside the game; this knows whether it does, and until when.</summary>
[RegisteredProxy(37)]
public sealed class WebActivityDataProxy : Proxy<WebActivityDataProxy>
{
    EventBase? mEventBase;

    /// <summary>
    /// Without a record the end is null and the comparison false, so no event counts as closed.
    /// </summary>
    public bool IsOpen => PlayerProxy.Instance.GetTimeStamp() < mEventBase?.EndTime;

    public long EndAt => mEventBase?.EndTime ?? 0;

    /// <summary>Whoever wins it in time is paid.</summary>
    public static int StageToReach => UnlockSystemHelper.GetFunctionUnlockLevel("web_activity_statistics");

    public override void OnRegister() => PlayerProxy.Instance.ReadLogin(login => SetWebActivityData(login.UserData.Event));

    public void SetWebActivityData(EventBase? eventBase) => mEventBase = eventBase;

    /// <summary>True once, when its time is up.</summary>
    public bool CheckActivityEnded()
    {
        if (mEventBase == null || IsOpen) return false;
        // Dropping the record is what makes the answer true only once: the next call finds null.
        mEventBase = null;
        return true;
    }

    [SideButton("web_activity")]
    static SideFunction Door() => new(() => UIManager.Instance.ShowUI<WebActivityTipsUI>())
    {
        UnlockKey = "web_activity", IsOpen = () => !Global.IsVerifiedVersion() && Instance.IsOpen,
    };

    [EverySecond(order: 20)]
    static void CloseDoorAtEnd()
    {
        if (Instance.CheckActivityEnded()) ActivityDataManager.Instance.CheckActivityVisible();
    }

    [OpensLink("/muster")]
    static void ShowPage(Uri link)
    {
        var (goal, cleared) = (StageToReach, PlayerProxy.Instance.ClearedLevel);
        // Without a record EndAt is 0 and this is negative, but it is put into words only while
        // the event is open.
        var left = TimeSpan.FromMilliseconds(Instance.EndAt - PlayerProxy.Instance.GetTimeStamp());
        var text = !Instance.IsOpen ? I18N.T("practice_muster_over")
            : cleared >= goal ? I18N.T("practice_muster_done", "num", goal)
            : I18N.T("practice_muster_text", ("num1", goal), ("num2", cleared), ("num3", StringHelper.FormatDynamicDHM(left)));
        new PracticePage(I18N.T("ui_beginner_title"), text).Show();
    }
}
