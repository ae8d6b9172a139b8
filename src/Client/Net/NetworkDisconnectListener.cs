/*
 * Measures how fast connections are lost and, when it is too fast, gives up the connection and
 * asks for a restart. Init reads the limit and empties the queue, so it has to run before Enqueue.
 * Enqueue keeps the newest times up to that limit and compares the latest with the oldest.
 */
namespace OrvGame;

/// <summary>Gives up a connection that breaks too often within a minute.</summary>
public sealed class NetworkDisconnectListener : Singleton<NetworkDisconnectListener>
{
    const long Window = 60_000;

    readonly Queue<long> mDisconnectTimestamps = new();
    int disconnectedCount;

    NetworkDisconnectListener() { }

    public void Init()
    {
        disconnectedCount = TableManager.GetConfig().DisconnectedCount;
        mDisconnectTimestamps.Clear();
    }

    /// <summary>Counts a lost connection; the time is the server's, in milliseconds.</summary>
    public void Enqueue(long timeStamp)
    {
        mDisconnectTimestamps.Enqueue(timeStamp);
        while (mDisconnectTimestamps.Count > disconnectedCount) mDisconnectTimestamps.Dequeue();
        if (mDisconnectTimestamps.Count < disconnectedCount || !mDisconnectTimestamps.TryPeek(out var oldest)) return;
        // With a limit of 3, losses at 0, 20000 and 59999 end it; a third at 60000 does not.
        if (timeStamp - oldest < Window) DisconnectAndNeedRestart();
    }

    static void DisconnectAndNeedRestart()
    {
        NetworkConnectionManager.Instance.DoWhenServerMaintain();
        NetworkDialogs.AskToRestart(I18N.T("ui_common_desc_01"), I18N.T("ui_readyToFight_title_02"),
            I18N.T("ui_common_btn_relogin"));
    }
}
