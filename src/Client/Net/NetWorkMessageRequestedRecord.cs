using Com;
using Google.Protobuf;
using R3;

namespace OrvGame;

/// <summary>What a request does when there is no connection.</summary>
public enum SendMessageWhenSocketDisconnected { None, ShowToast, ShowRetryPopupDialog, ShowRetryPopupDialogAndCanClose }

/// <summary>A request that waits for its reply, or for the next connection.</summary>
public sealed class NetWorkMessageRequestedRecord(
    IMessage message, WSHeader header, SendMessageWhenSocketDisconnected handler, bool showLoading, Action<int>? onFailCallback,
    bool autoRetry)
{
    const float SecondsBeforeResend = 3;

    public IMessage message { get; } = message;

    public WSHeader header { get; } = header;

    public string key { get; } = $"{header.Module}-{header.Sub}";

    public SendMessageWhenSocketDisconnected handler { get; } = handler;

    public bool showLoading { get; } = showLoading;

    /// <summary>Called with the server's error code, or with 9999 when the connection is gone.</summary>
    public Action<int>? onFailCallback { get; set; } = onFailCallback;

    /// <summary>What the dispatcher held for the key when the request left.</summary>
    public Action<byte[]>? onResolveCallback { get; set; }

    /// <summary>Goes out again after the next login.</summary>
    public bool AutoRetry { get; } = autoRetry;

    public int timeDt { get; private set; }

    public int UpdateTick() => ++timeDt;

    /// <summary>Asks the player to try again; there is no other way out.</summary>
    public void ShowRetryDialog()
    {
        ApplicationFacade.Instance.SendNotification(ApplicationFacade.HIDE_SCREEN_LOADING);
        AskToRetry(canClose: false);
    }

    public void ShowRetryDialogAndCanClose() => AskToRetry(canClose: true);

    /// <summary>Ends when the answer is there, whatever it says.</summary>
    internal IDisposable? Awaited { get; set; }

    void AskToRetry(bool canClose) =>
        NetworkDialogs.Ask(I18N.T("ui_common_desc_01"), "", I18N.T("ui_common_btn_retry"), Resend, canClose);

    void Resend()
    {
        if (showLoading) ApplicationFacade.Instance.SendNotification(ApplicationFacade.SHOW_SCREEN_LOADING);
        var connection = NetworkConnectionManager.Instance;
        Observable.Timer(TimeSpan.FromSeconds(SecondsBeforeResend)).Subscribe(_ =>
            connection.SendMessage(message, header, handler, showLoading, onFailCallback, autoRetry: false));
    }
}
