namespace OrvSDK;

/// <summary>One step that a notification triggers; a new object each time.</summary>
public abstract class SimpleCommand
{
    public abstract void Execute(Notification notification);
}

/// <summary>The commands that notifications trigger.</summary>
public class Controller
{
    readonly Dictionary<string, Func<SimpleCommand>> mCommands = [];

    public static Controller? Instance { get; protected set; }

    public Controller() => Instance = this;

    public void Register(string notification, Func<SimpleCommand> make) => mCommands[notification] = make;

    public void Execute(Notification notification)
    {
        if (mCommands.TryGetValue(notification.Name, out var make)) make().Execute(notification);
    }
}
