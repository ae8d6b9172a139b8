using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>Plain HTTP requests that try again, by themselves or when the player says so.</summary>
public sealed class NetworkConnection : Singleton<NetworkConnection>
{
    const int MAX_RETRY_COUNT = 5;

    NetworkConnection() { }

    /// <summary>
    /// Posts the bytes. `take` gets the answer and may refuse it, which counts as a failure. A failure that nobody handles
    /// asks the player to try again, unless it is silent.
    /// </summary>
    public void DoPut(string url, byte[] body, Func<byte[], bool> take, Action<string>? onFail = null, bool autoRetry = false,
        bool silent = false) =>
        Attempt(new(url, body, take, onFail, autoRetry, silent));

    static void Attempt(Call call) => Network.Post(call.Url, call.Body, answer =>
    {
        if (!call.Take(answer)) Fail(call, "The answer is not what was asked for.");
    }, reason => Fail(call, reason));

    static void Fail(Call call, string reason)
    {
        Log.Warn($"{call.Url}: {reason}");
        if (call is { AutoRetry: true, RetryCount: < MAX_RETRY_COUNT }) Retry();
        else if (call.OnFail != null) call.OnFail(reason);
        else if (!call.Silent)
            NetworkDialogs.Ask(I18N.T("ui_common_desc_01"), I18N.T("ui_common_desc_04"), I18N.T("ui_common_btn_retry"), Retry);

        void Retry() => Attempt(call with { RetryCount = call.RetryCount + 1 });
    }

    sealed record Call(string Url, byte[] Body, Func<byte[], bool> Take, Action<string>? OnFail, bool AutoRetry, bool Silent)
    {
        public int RetryCount { get; init; }
    }
}

/// <summary>Asks the player when something about the connection went wrong.</summary>
static class NetworkDialogs
{
    public static void Ask(string content, string title, string button, Action? press, bool canClose = false,
        bool closeClickBg = false) =>
        Show(new(content, title, ConfirmationVO.ButtonMask.Right, null, press, "", button, canClose)
        {
            closeClickBg = closeClickBg,
        });

    public static void Show(ConfirmationVO dialog) =>
        ApplicationFacade.Instance.SendNotification(ApplicationFacade.SHOW_CONFIRMATION, dialog);

    /// <summary>Nothing else helps than to begin again.</summary>
    public static void AskToRestart(string content, string title, string button) =>
        Ask(content, title, button, () => ApplicationFacade.Instance.SendNotification(Commands.RESTART_GAME));
}
