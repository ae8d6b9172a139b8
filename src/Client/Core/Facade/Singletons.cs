using System.Reflection;

namespace OrvSDK;

/// <summary>A service that exists once in the process, from its first use to the next restart.</summary>
public interface ISingleton
{
    void OnSingletonInit();

    void Dispose();
}

/// <summary>A service without a scene object. Its class has a constructor without parameters that is not public.</summary>
public abstract class Singleton<T> : ISingleton where T : Singleton<T>
{
    static T? mInstance;

    public static T Instance => mInstance ??= SingletonCreator.CreateSingleton<T>();

    public virtual void Dispose() => mInstance = null;

    public virtual void OnSingletonInit() { }
}

/// <summary>The one T of the process, for services that already derive from something else.</summary>
public static class SingletonProperty<T> where T : class, ISingleton
{
    static readonly Lock mLock = new();
    static T? mInstance;

    public static T Instance
    {
        get
        {
            lock (mLock) return mInstance ??= SingletonCreator.CreateSingleton<T>();
        }
    }

    public static void Dispose() => mInstance = null;
}

/// <summary>Makes the plain services and disposes all of them together on a restart.</summary>
public static class SingletonCreator
{
    static readonly List<ISingleton> singletons = [];

    public static T CreateSingleton<T>() where T : class, ISingleton
    {
        var constructor = typeof(T).GetConstructor(BindingFlags.Instance | BindingFlags.NonPublic, [])
            ?? throw new InvalidOperationException("Non-Public Constructor() not found! in " + typeof(T).FullName);
        var made = (T)constructor.Invoke(null);
        singletons.Add(made);
        made.OnSingletonInit();
        return made;
    }

    public static void Dispose()
    {
        // A service may touch another one while it goes, which makes that one again: the list is walked until it is empty.
        while (singletons.Count > 0)
        {
            var ending = singletons.ToArray();
            singletons.Clear();
            foreach (var singleton in ending) singleton.Dispose();
        }
    }
}
