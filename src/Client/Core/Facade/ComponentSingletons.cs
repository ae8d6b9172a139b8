using System.Reflection;
using OrvEngine;

namespace OrvSDK;

/// <summary>A service that lives on a scene object, since it needs frames, routines or children.</summary>
public abstract class ComponentSingleton<T> : Component, ISingleton where T : ComponentSingleton<T>, new()
{
    static T? mInstance;

    public static T Instance =>
        mInstance is { Alive: true } ? mInstance : mInstance = ComponentSingletonCreator.CreateComponentSingleton<T>();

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
}

/// <summary>Names the object that carries a service: the way to it from a root, such as "Services/Input".</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ComponentSingletonPathAttribute(string pathInHierarchy) : Attribute
{
    public string PathInHierarchy { get; } = pathInHierarchy;
}

/// <summary>Finds services that scenes bring along, and makes the others on objects that survive every scene.</summary>
public static class ComponentSingletonCreator
{
    public static T CreateComponentSingleton<T>() where T : Component, ISingleton, new()
    {
        var found = Scenes.Find<T>(inactive: true);
        if (found == null)
        {
            var path = typeof(T).GetCustomAttribute<ComponentSingletonPathAttribute>()?.PathInHierarchy;
            found = FindSceneObject(path ?? typeof(T).Name, isNew: path == null).AddComponent<T>();
        }
        found.OnSingletonInit();
        return found;
    }

    // Makes what is missing on the way.
    static SceneObject FindSceneObject(string path, bool isNew)
    {
        var parts = path.Split('/');
        var at = isNew ? null : Scenes.FindRoot(parts[0]);
        if (at == null) Scenes.Keep(at = new(parts[0]));
        foreach (var part in parts.Skip(1))
        {
            var child = at.Transform.Find(part)?.Object ?? new(part);
            child.Transform.SetParent(at.Transform);
            at = child;
        }
        return at;
    }
}
