using Com;
using Google.Protobuf;

namespace OrvGame;

// Requests and their replies. A reply belongs to the oldest request of its key.
public sealed partial class NetworkConnectionManager
{
    readonly Dictionary<string, Queue<NetWorkMessageRequestedRecord>> mRequestedRecordDic = [];

    // Sent again after the next login.
    readonly List<NetWorkMessageRequestedRecord> mAutoRetrySendingWhenReloginSucceedList = [];

    // Those for which the screen stays covered until they are answered, however often they are tried.
    readonly List<NetWorkMessageRequestedRecord> mPopupRetryAndShowLoadingList = [];

    bool SocketUsable => SocketConnected && mWebSocket != null && !SocketClosing;

    public static WSHeader BuildHeader(string module, string sub) => new() { Module = module, Sub = sub };

    /// <summary>Sends a request. Without a connection it does what its policy says, and there is no record.</summary>
    public NetWorkMessageRequestedRecord? SendMessage(IMessage protocol, WSHeader header,
        SendMessageWhenSocketDisconnected handler, bool showLoading = false, Action<int>? onFailCallback = null,
        bool autoRetry = false) =>
        Send(new(protocol, header, handler, showLoading, onFailCallback, autoRetry), coverScreen: showLoading);

    /// <summary>Sends what was saved while there was no connection. What fails meanwhile waits for the next login.</summary>
    public void AutoSendSavedRequestMessages()
    {
        var saved = mAutoRetrySendingWhenReloginSucceedList.ToArray();
        mAutoRetrySendingWhenReloginSucceedList.Clear();
        // The screen may still be covered for one of these, so its reply must uncover it; it isn't covered anew.
        foreach (var record in saved)
            Send(new(record.message, record.header, SendMessageWhenSocketDisconnected.None, record.showLoading,
                record.onFailCallback, record.AutoRetry), coverScreen: false);
    }

    /// <summary>Gives a reply to the oldest request of its key; false when nobody took it.</summary>
    public bool HandleMessageResolve(string module_sub, byte[] message)
    {
        var taken = false;
        if (mRequestedRecordDic.TryGetValue(module_sub, out var waiting) && waiting.TryDequeue(out var record))
        {
            record.Awaited?.Dispose();
            if (record.showLoading) Notify(ApplicationFacade.HIDE_SCREEN_LOADING);
            taken = record.onResolveCallback != null;
            record.onResolveCallback?.Invoke(message);
        }
        mPopupRetryAndShowLoadingList.RemoveAll(record => record.key == module_sub);
        return taken;
    }

    /// <summary>An error reply fails every waiting request of its key.</summary>
    public void CallFailCallbackWhenLogicErrorWithWsKey(string wsKey, int errorCode)
    {
        if (mRequestedRecordDic.TryGetValue(wsKey, out var waiting))
        {
            var failed = waiting.ToArray();
            waiting.Clear();
            foreach (var record in failed)
            {
                if (record.showLoading) Notify(ApplicationFacade.HIDE_SCREEN_LOADING);
                record.onFailCallback?.Invoke(errorCode);
            }
        }
        mPopupRetryAndShowLoadingList.RemoveAll(record => record.key == wsKey);
    }

    public void CallFailCallbackWhenSocketClosed()
    {
        var failed = mRequestedRecordDic.Values.SelectMany(waiting => waiting).ToArray();
        mRequestedRecordDic.Clear();
        bool toast = false, dialog = false;
        foreach (var record in failed)
        {
            record.onFailCallback?.Invoke(InitNetworkCommand.CODE_SOCKET_DISCONNECT);
            if (record.AutoRetry) mAutoRetrySendingWhenReloginSucceedList.Add(record);
            else if (record.handler == SendMessageWhenSocketDisconnected.ShowToast) toast = true;
            else dialog |= ShowRetry(record);
        }
        if (toast && !dialog) ShowToast();
    }

    /// <summary>Whether the screen must stay covered although the connection is gone.</summary>
    public bool IsHaveRetryRequestWithLoadingTure() =>
        mAutoRetrySendingWhenReloginSucceedList.Concat(mRequestedRecordDic.Values.SelectMany(waiting => waiting))
            .Any(record => record is { AutoRetry: true, showLoading: true })
        || mPopupRetryAndShowLoadingList.Count > 0;

    NetWorkMessageRequestedRecord? Send(NetWorkMessageRequestedRecord record, bool coverScreen)
    {
        if (CloseSendMessage) return null;
        if (!SocketUsable)
        {
            Refuse(record);
            return null;
        }
        if (coverScreen) Notify(ApplicationFacade.SHOW_SCREEN_LOADING);
        KeepCovered(record);
        if (!mRequestedRecordDic.TryGetValue(record.key, out var waiting)) mRequestedRecordDic[record.key] = waiting = new();
        record.onResolveCallback = ProtocolDispatcher.Instance.GetResolvedCallback(record.key);
        waiting.Enqueue(record);
        record.Awaited = mWebSocket!.AwaitAnswer();
        mWebSocket.Send(record.message.ToByteArray());
        return record;
    }

    void Refuse(NetWorkMessageRequestedRecord record)
    {
        Notify(ApplicationFacade.HIDE_SCREEN_LOADING);
        if (record.handler == SendMessageWhenSocketDisconnected.ShowToast) ShowToast();
        if (ShowRetry(record)) KeepCovered(record);
        else if (record.AutoRetry)
        {
            mAutoRetrySendingWhenReloginSucceedList.Add(record);
            if (record is { showLoading: true, handler: SendMessageWhenSocketDisconnected.None })
                Notify(ApplicationFacade.SHOW_SCREEN_LOADING);
        }
        record.onFailCallback?.Invoke(InitNetworkCommand.CODE_SOCKET_DISCONNECT);
    }

    void KeepCovered(NetWorkMessageRequestedRecord record)
    {
        if (record is { showLoading: true, handler: SendMessageWhenSocketDisconnected.ShowRetryPopupDialog })
            mPopupRetryAndShowLoadingList.Add(record);
    }

    static bool ShowRetry(NetWorkMessageRequestedRecord record)
    {
        switch (record.handler)
        {
            case SendMessageWhenSocketDisconnected.ShowRetryPopupDialog:
                record.ShowRetryDialog();
                return true;
            case SendMessageWhenSocketDisconnected.ShowRetryPopupDialogAndCanClose:
                record.ShowRetryDialogAndCanClose();
                return true;
            default:
                return false;
        }
    }

    static void ShowToast() => UIManager.Instance.EnqueueMsg(I18N.T("ui_common_desc_02"));

    static void Notify(string name) => ApplicationFacade.Instance.SendNotification(name);
}
