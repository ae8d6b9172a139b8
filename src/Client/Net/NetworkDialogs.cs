namespace OrvGame;

/// <summary>Asks the player when something about the connection went wrong.</summary>
static class NetworkDialogs
{
    public static void Ask(string content, string title, string button, Action? press, bool closeClickBg = false,
        object? subject = null) =>
        Show(new(content, title, ConfirmationVO.ButtonMask.Right, null, press, "", button)
        {
            closeClickBg = closeClickBg,
            Subject = subject,
        });

    public static void Show(ConfirmationVO dialog) =>
        Notify(ApplicationFacade.SHOW_CONFIRMATION, dialog);

    /// <summary>Nothing else helps than to begin again.</summary>
    public static void AskToRestart(string content, string title, string button) =>
        Ask(content, title, button, () => Notify(Commands.RESTART_GAME));
}
