global using static OrvGame.Shorthand;

namespace OrvGame;

/// <summary>What nearly every screen and proxy does; these calls need no class before them.</summary>
public static class Shorthand
{
    /// <summary>Sends a notification through the facade.</summary>
    public static void Notify(string notification, object? body = null) =>
        ApplicationFacade.Instance.SendNotification(notification, body);

    /// <summary>Shows the text of a key as a short message above everything.</summary>
    public static void Toast(string key) => UIManager.Instance.EnqueueMsg(I18N.T(key));

    public static void Toast(string key, string name, object value) => UIManager.Instance.EnqueueMsg(I18N.T(key, name, value));
}
