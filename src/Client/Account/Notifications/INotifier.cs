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
