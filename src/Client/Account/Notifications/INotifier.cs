namespace OrvGame;

/// <summary>A reminder that is to reach the player outside the game.</summary>
public sealed record LocalNotification(int Id, string Body, DateTimeOffset DeliveryTime);

/// <summary>Whatever shows reminders while the game is not in front.</summary>
public interface INotifier
{
    void Schedule(LocalNotification notification);

    void CancelAll();

    /// <summary>The game is in front again.</summary>
    void Resume(DateTimeOffset now);
}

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
