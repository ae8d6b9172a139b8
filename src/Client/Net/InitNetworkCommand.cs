using Com;
using OrvEngine;

namespace OrvGame;

/// <summary>Sets the connection up, and decides what follows when it ends or an error comes back.</summary>
[CommandFor(Commands.INIT_NETWORK_COMMAND)]
public sealed class InitNetworkCommand : SimpleCommand
{
    // The server ends sessions by these words.
    public const int CODE_CANNOT_SAVE = (int)ErrorCode.CannotSave, CODE_SESSION_EXPIRED = (int)ErrorCode.SessionExpired,
        CODE_BAN = (int)ErrorCode.Banned;

    /// <summary>Comes from no server: a request could not be sent, or its connection broke.</summary>
    public const ErrorCode CODE_SOCKET_DISCONNECT = (ErrorCode)9999;

    // So many lost connections in a row may mean that the server lets nobody in.
    const int LossesBeforeDoubt = 3;

    static NetworkConnectionManager Connection => NetworkConnectionManager.Instance;

    public override void Execute(Notification notification)
    {
        Connection.Init();
        Connection.onSocketClosed = OnSocketClosed;
        Connection.onLogicError = OnLogicError;
        Request.QuietRefusals("base-breath", ErrorCode.InvalidRequest);
    }

    public static int GetNetworkCode(string reason) => int.TryParse(reason, out var code) ? code : 0;

    public static void OnSocketClosed(string reason)
    {
        if (!Connection.IsHaveRetryRequestWithLoadingTure())
            Notify(ApplicationFacade.HIDE_SCREEN_LOADING);
        if (ApplicationFacade.Instance.State == GlobalState.Loading)
        {
            ClosedWhileLoading();
            return;
        }
        TrackingManager.Instance.Logout();
        HelpDesk.Instance.Logout();
        if (GetNetworkCode(reason) is CODE_BAN or CODE_SESSION_EXPIRED) EndSession(GetNetworkCode(reason) == CODE_BAN);
        else FindBack();
        if (Connection.EndedByFullDisk) Connection.TellOfFullDisk();
    }

    public static void OnLogicError(string key, CommonRes commonRes)
    {
        Log.Warn($"{key} failed with {commonRes.Errcode}: {commonRes.Errmsg}");
        // While loading, the connection's watch ends what got no good answer, and loading offers to try again.
        if (ApplicationFacade.Instance.State == GlobalState.Loading) return;
        Connection.CallFailCallbackWhenLogicErrorWithWsKey(key, (ErrorCode)commonRes.Errcode);
        if (key == PlayerProxy.LoginKey) TryAnotherConnection();
        if (NetworkConnectionErrorCodeHandler.Instance.Handle(key, commonRes)) return;
        if (TableManager.GetConfig().RestartWhenError == 1) OfferRestart($"{key}_{commonRes.Errcode}");
        else Toast("ui_common_refused");
    }

    // Without a player this one is as good as lost.
    static void TryAnotherConnection()
    {
        NetworkDisconnectListener.Instance.Enqueue(PlayerProxy.Instance.GetTimeStamp());
        Connection.CloseWebSocketAsync();
    }

    static void OfferRestart(string errorKey)
    {
        if (I18N.Has(errorKey)) NetworkDialogs.Ask(I18N.T(errorKey), "", "", null, closeClickBg: true);
        else
            NetworkDialogs.Show(ConfirmationVO.Question(I18N.T("ui_common_lab_error"), () => Notify(Commands.RESTART_GAME)));
    }

    static void FindBack()
    {
        // A full disk is no fault of the connection, however often it ends one.
        if (Connection is { NeedListenerThisDisconnect: true, EndedByFullDisk: false })
            NetworkDisconnectListener.Instance.Enqueue(PlayerProxy.Instance.GetTimeStamp());
        Connection.CallFailCallbackWhenSocketClosed();
        Connection.StartRetryAuto();
        if (++Connection.RetryCount == LossesBeforeDoubt)
            ContentVersionManager.CheckServerState(() => Connection.RetryCount = 0, () => Connection.RetryCount = 0);
        TrackingManager.Instance.TrackAutoRetryLogin();
    }

    static void EndSession(bool banned)
    {
        Connection.DoWhenServerMaintain();
        var content = banned
            ? I18N.T("checkout_tip2", "num1", PlayerProxy.Instance.UserId)
            : I18N.T("ui_common_desc_07");
        NetworkDialogs.AskToRestart(content, I18N.T("ui_readyToFight_title_02"),
            I18N.T(banned ? "checkout_btn_ok" : "ui_common_btn_relogin"));
    }

    static void ClosedWhileLoading()
    {
        Connection.CallFailCallbackWhenSocketClosed();
        if (!Connection.autoRetryConnectWhenDisconnect) return; // a maintenance, of which the player knows
        if (LoadingDataProxy.Instance.ServerResponseCompleted)
        {
            Connection.StartRetryAuto();
            return;
        }
        NetworkDialogs.AskToEnterAgain(Connection.EndedByFullDisk, () =>
        {
            LoadingDataProxy.Instance.StartAuthWhenSocketDisconnectOnLoading();
            Notify(ApplicationFacade.LOADING_SET_PROGRESS_AND);
        });
    }
}
