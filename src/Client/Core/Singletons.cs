using System.Reflection;
using OrvEngine;

namespace OrvSDK;

/// <summary>A service that exists once in the process, from its first use to the next restart.</summary>
public interface ISingleton
{
    void OnSingletonInit();

    void Dispose();
}

/// <summary>A service without a scene object. The derived class has a constructor without parameters that is not public.</summary>
public abstract class Singleton<T> : ISingleton where T : Singleton<T>
{
    static T? mInstance;

    public static T Instance => mInstance ??= SingletonCreator.CreateSingleton<T>();

    public virtual void Dispose() => mInstance = null;

    public virtual void OnSingletonInit() { }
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

/// <summary>A service that lives on a scene object, since it needs frames, routines or children.</summary>
public abstract class ComponentSingleton<T> : Component, ISingleton where T : ComponentSingleton<T>, new()
{
    static T? mInstance;

    public static T Instance => mInstance is { Alive: true } ? mInstance : mInstance = Create();

    /// <summary>Whether there is none; asking makes none.</summary>
    public static bool IsNull() => mInstance is not { Alive: true };

    /// <summary>Forgets the instance without destroying it.</summary>
    public static void DestroyInstanceValue() => mInstance = null;

    public virtual void OnSingletonInit() { }

    public virtual void Dispose() => Object.Destroy();

    protected override void OnDestroyed()
    {
        if (mInstance == this) mInstance = null;
    }

    static T Create()
    {
        var found = Scenes.Find<T>(inactive: true);
        if (found == null)
        {
            var home = new SceneObject(typeof(T).Name);
            Scenes.Keep(home);
            found = home.AddComponent<T>();
        }
        found.OnSingletonInit();
        return found;
    }
}
