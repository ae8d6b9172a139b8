using System.Security.Cryptography;
using Com;
using static OrvGame.SendMessageWhenSocketDisconnected;

namespace OrvGame;

// Requests and their replies. A reply belongs to the oldest request of its key.
public sealed partial class NetworkConnectionManager
{
    readonly Dictionary<string, Queue<NetWorkMessageRequestedRecord>> mRequestedRecordDic = [];

    // Sent again after the next login.
    readonly List<NetWorkMessageRequestedRecord> mAutoRetrySendingWhenReloginSucceedList = [];

    // Those for which the screen stays covered until they are answered, however often they are tried.
    readonly List<NetWorkMessageRequestedRecord> mPopupRetryAndShowLoadingList = [];

    readonly RetryQuestion mRetry, mRetryOrClose;

    // The server remembers numbers beyond a restart of the client, so they never begin where they did before.
    long mLastNumber = BitConverter.ToInt64(RandomNumberGenerator.GetBytes(sizeof(long)));

    bool SocketUsable => SocketConnected && mWebSocket != null && !SocketClosing;

    public static WSHeader BuildHeader(string module, string sub) => new() { Module = module, Sub = sub };

    /// <summary>For a request that the server has to know again when it comes twice.</summary>
    public long NextNumber() => ++mLastNumber;

    /// <summary>Sends a request. Without a connection it does what its policy says, and there is no record.</summary>
    public NetWorkMessageRequestedRecord? SendMessage(NetWorkMessageRequestedRecord record) =>
        Send(record, coverScreen: record.How.ShowLoading);

    /// <summary>Sends what was saved while there was no connection. What fails meanwhile waits for the next login.</summary>
    public void AutoSendSavedRequestMessages()
    {
        var saved = mAutoRetrySendingWhenReloginSucceedList.ToArray();
        mAutoRetrySendingWhenReloginSucceedList.Clear();
        // The screen may still be covered for one of these, so its reply must uncover it; it isn't covered anew.
        foreach (var record in saved)
        {
            record.How = record.How with { Policy = None };
            Send(record, coverScreen: false);
        }
    }

    /// <summary>Gives a reply to the oldest request of its key; false when nobody took it.</summary>
    public bool HandleMessageResolve(string module_sub, byte[] message)
    {
        var taken = false;
        if (mRequestedRecordDic.TryGetValue(module_sub, out var waiting) && waiting.TryDequeue(out var record))
        {
            record.Awaited?.Dispose();
            if (record.How.ShowLoading) Notify(ApplicationFacade.HIDE_SCREEN_LOADING);
            taken = record.onResolveCallback != null;
            if (record.RefreshesForms)
            {
                // What the answer leads to asking belongs to it.
                StagedRequests.Send(Answer);
                UIManager.Instance.RefreshSoon();
            }
            else Answer();

            void Answer() => UIManager.Instance.Hear(record.AskedOn, () => record.onResolveCallback?.Invoke(message));
        }
        mPopupRetryAndShowLoadingList.RemoveAll(record => record.key == module_sub);
        return taken;
    }

    /// <summary>
    /// An error reply fails every waiting request of its key. It answers the oldest alone: the others go on waiting, unnoticed,
    /// for what their own answers may still bring.
    /// </summary>
    public void CallFailCallbackWhenLogicErrorWithWsKey(string wsKey, ErrorCode errorCode)
    {
        if (mRequestedRecordDic.TryGetValue(wsKey, out var waiting))
        {
            var failed = waiting.Select(record => (record.How, record.onFailCallback)).ToArray();
            waiting.TryDequeue(out _);
            foreach (var record in waiting) (record.How, record.onFailCallback) = (Sending.Background, null);
            foreach (var (how, fail) in failed)
            {
                if (how.ShowLoading) Notify(ApplicationFacade.HIDE_SCREEN_LOADING);
                fail?.Invoke(errorCode);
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
            if (record.How.AutoRetry) mAutoRetrySendingWhenReloginSucceedList.Add(record);
            else if (record.How.Policy == ShowToast) toast = true;
            else if (!CloseSendMessage) dialog |= AskToRetry(record);
        }
        if (toast && !dialog && !EndedByFullDisk) TellOffline(); // of a full disk a notice tells
    }

    /// <summary>Whether the screen must stay covered although the connection is gone.</summary>
    public bool IsHaveRetryRequestWithLoadingTure() =>
        mAutoRetrySendingWhenReloginSucceedList.Concat(mRequestedRecordDic.Values.SelectMany(waiting => waiting))
            .Any(record => record.How is { AutoRetry: true, ShowLoading: true })
        || mPopupRetryAndShowLoadingList.Count > 0;

    /// <summary>A question to retry says it itself, so there is never a second window.</summary>
    public void TellOfFullDisk()
    {
        var isAsking = mRetry.Renew() | mRetryOrClose.Renew();
        if (!isAsking) NetworkDialogs.TellOfFullDisk();
    }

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
        record.onResolveCallback ??= ProtocolDispatcher.Instance.GetResolvedCallback(record.key);
        waiting.Enqueue(record);
        record.SendOver(mWebSocket!);
        return record;
    }

    void Refuse(NetWorkMessageRequestedRecord record)
    {
        Notify(ApplicationFacade.HIDE_SCREEN_LOADING);
        if (record.How.Policy == ShowToast) TellOffline();
        if (AskToRetry(record)) KeepCovered(record);
        else if (record.How.AutoRetry)
        {
            mAutoRetrySendingWhenReloginSucceedList.Add(record);
            if (record.How is { ShowLoading: true, Policy: None }) Notify(ApplicationFacade.SHOW_SCREEN_LOADING);
        }
        record.onFailCallback?.Invoke(InitNetworkCommand.CODE_SOCKET_DISCONNECT);
    }

    void KeepCovered(NetWorkMessageRequestedRecord record)
    {
        if (record.How is { ShowLoading: true, Policy: ShowRetryPopupDialog }) mPopupRetryAndShowLoadingList.Add(record);
    }

    // False when the request's policy has no question.
    bool AskToRetry(NetWorkMessageRequestedRecord record)
    {
        switch (record.How.Policy)
        {
            case ShowRetryPopupDialog:
                Notify(ApplicationFacade.HIDE_SCREEN_LOADING);
                mRetry.AskFor(record);
                return true;
            case ShowRetryPopupDialogAndCanClose:
                mRetryOrClose.AskFor(record);
                return true;
            default:
                return false;
        }
    }

    void TellOffline() => Toast(EndedByFullDisk ? "save_notice_not_now" : "ui_common_desc_02");
}
