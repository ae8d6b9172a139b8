namespace OrvSDK;

/// <summary>The registered mediators and what each of them listens to.</summary>
public class View
{
    readonly Dictionary<string, Mediator> mMediators = [];
    readonly Dictionary<string, List<Mediator>> mInterests = [];

    public static View? Instance { get; protected set; }

    public View() => Instance = this;

    public void Register(Mediator mediator)
    {
        if (mMediators.TryAdd(mediator.MediatorName, mediator)) mediator.OnRegister();
    }

    public void AddInterest(string notification, Mediator mediator)
    {
        if (!mInterests.TryGetValue(notification, out var listeners)) mInterests[notification] = listeners = [];
        if (!listeners.Contains(mediator)) listeners.Add(mediator);
    }

    public Mediator? Retrieve(string name) => mMediators.GetValueOrDefault(name);

    public Mediator? Remove(string name)
    {
        if (!mMediators.Remove(name, out var mediator)) return null;
        foreach (var listeners in mInterests.Values) listeners.Remove(mediator);
        mediator.OnRemove();
        return mediator;
    }

    public void RemoveAll()
    {
        foreach (var name in mMediators.Keys.Reverse().ToArray()) Remove(name);
    }

    // Mediators may come and go while they are told, so the list is copied; who has gone meanwhile is passed over.
    public void Notify(Notification notification)
    {
        if (!mInterests.TryGetValue(notification.Name, out var listeners) || listeners.Count == 0) return;
        foreach (var mediator in listeners.ToArray())
            if (mMediators.GetValueOrDefault(mediator.MediatorName) == mediator) mediator.HandleNotification(notification);
    }
}
