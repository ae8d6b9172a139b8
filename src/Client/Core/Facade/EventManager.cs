using System.Reflection;
using R3;

namespace OrvSDK;

/// <summary>Gives the events of a class a number, from 1 on, by which they can be published too.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class EventIdAttribute(int identifier) : Attribute
{
    public int Identifier { get; } = identifier;
}

/// <summary>Events by their class: subscribers hear what is published after they came, before publishing returns.</summary>
public static class EventManager
{
    static readonly Dictionary<Type, IDisposable> mManagers = [];
    static readonly Dictionary<int, Action<object>> mManagersById = [];

    public static Observable<T> GetEvent<T>()
    {
        if (!mManagers.TryGetValue(typeof(T), out var subject))
        {
            mManagers[typeof(T)] = subject = new Subject<T>();
            if (typeof(T).GetCustomAttribute<EventIdAttribute>() is { Identifier: > 0 } id)
                mManagersById[id.Identifier] = evt => Publish((T)evt);
        }
        return (Subject<T>)subject;
    }

    /// <summary>Delivers to the subscribers of exactly this class; nobody has asked for it: nothing happens.</summary>
    public static void Publish<T>(T evt)
    {
        if (mManagers.TryGetValue(typeof(T), out var subject)) ((Subject<T>)subject).OnNext(evt);
    }

    /// <summary>The same for an event that is known by its number alone.</summary>
    public static void PublishById(int eventId, object data)
    {
        if (mManagersById.TryGetValue(eventId, out var publish)) publish(data);
    }

    /// <summary>Cuts off every subscriber.</summary>
    public static void Clear()
    {
        mManagers.Clear();
        mManagersById.Clear();
    }
}
