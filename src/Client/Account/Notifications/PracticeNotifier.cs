namespace OrvGame;

/// <summary>Nothing is shown outside the window: what has come due meanwhile is a toast when the player returns.</summary>
public sealed class PracticeNotifier : INotifier
{
    readonly List<LocalNotification> mScheduled = [];

    public IReadOnlyList<LocalNotification> Scheduled => mScheduled;

    public void Schedule(LocalNotification notification) => mScheduled.Add(notification);

    public void CancelAll() => mScheduled.Clear();

    public void Resume(DateTimeOffset now)
    {
        foreach (var due in mScheduled.FindAll(notification => notification.DeliveryTime <= now))
        {
            mScheduled.Remove(due);
            UIManager.Instance.EnqueueMsg(due.Body);
        }
    }
}
