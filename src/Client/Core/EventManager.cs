using R3;

namespace OrvSDK;

/// <summary>Events by their class: each subscriber hears what is published after it subscribed, before publishing returns.</summary>
public static class EventManager
{
    static readonly Dictionary<Type, IDisposable> mManagers = [];

    public static Observable<T> GetEvent<T>()
    {
        if (!mManagers.TryGetValue(typeof(T), out var subject)) mManagers[typeof(T)] = subject = new Subject<T>();
        return (Subject<T>)subject;
    }

    /// <summary>Delivers to the subscribers of exactly this class; nobody has asked for it: nothing happens.</summary>
    public static void Publish<T>(T evt)
    {
        if (mManagers.TryGetValue(typeof(T), out var subject)) ((Subject<T>)subject).OnNext(evt);
    }

    /// <summary>Cuts off every subscriber.</summary>
    public static void Clear() => mManagers.Clear();
}
