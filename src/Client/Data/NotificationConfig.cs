/*
 * Holds the notifications as pairs of text keys and finds one by its type, walking the list from
 * the front.
 */
namespace OrvGame;

/// <summary>Words that the system shows while nobody plays.</summary>
public sealed record NotificationConfig
{
    public enum NotificationType { None, Box, Recall }

    public sealed record Notification(NotificationType type, string TitleKey, string ContentKey);

    public List<Notification> Notifications { get; init; } = [];

    public Notification? GetNotificationBox() => GetNotification(NotificationType.Box);

    public Notification? GetRecallNotification() => GetNotification(NotificationType.Recall);

    /// <summary>
    /// The first match in list order wins, so this lookup never returns a second entry of the same
    /// type; null when there is none.
    /// </summary>
    public Notification? GetNotification(NotificationType type) => Notifications.Find(notification => notification.type == type);
}
