using OrvEngine;

namespace OrvGame;

/// <summary>Asks the player when something about the connection went wrong.</summary>
static class NetworkDialogs
{
    public const string FullDisk = "save_notice_full";

    public static void Ask(string content, string title, string button, Action? press, bool closeClickBg = false,
        object? subject = null) =>
        Show(new(content, title, ConfirmationVO.ButtonMask.Right, null, press, "", button)
        {
            closeClickBg = closeClickBg,
            Subject = subject,
        });

    public static void Show(ConfirmationVO dialog) =>
        Notify(ApplicationFacade.SHOW_CONFIRMATION, dialog);

    /// <summary>Says what has failed; the one button tries it again.</summary>
    public static void AskToRetry(string textKey, Action retry, object? subject = null) =>
        Ask(I18N.T(textKey), I18N.T("ui_common_desc_04"), I18N.T("ui_common_btn_retry"), retry, subject: subject);

    /// <summary>Nobody gets in; the one button tries it again.</summary>
    public static void AskToEnterAgain(bool isDiskFull, Action retry) =>
        AskToRetry(isDiskFull ? FullDisk : "ui_common_desc_03", retry);

    /// <summary>Told once, however often the server has to say it.</summary>
    public static void TellOfFullDisk() => Show(ConfirmationVO.Notice(I18N.T(FullDisk), subject: FullDisk));

    /// <summary>Says why the game cannot run; the one button ends it.</summary>
    public static void AskToQuit(string textKey) =>
        Ask(I18N.T(textKey), "", I18N.T("ui_common_update_btn_04"), GameHost.Current.Quit);

    /// <summary>Nothing else helps than to begin again.</summary>
    public static void AskToRestart(string content, string title, string button) =>
        Ask(content, title, button, () => Notify(Commands.RESTART_GAME));
}
