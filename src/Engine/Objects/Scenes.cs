namespace OrvEngine;

/// <summary>A loaded scene: the objects that leave together.</summary>
public sealed class Scene(string name)
{
    public string Name { get; } = name;

    public bool Loaded { get; internal set; } = true;
}

/// <summary>All objects that hang on nothing, scene by scene. Kept ones belong to no scene and survive every load.</summary>
public static class Scenes
{
    static readonly List<SceneObject> sRoots = [];

    public static IReadOnlyList<SceneObject> Roots => sRoots;

    /// <summary>The scene that new objects join.</summary>
    public static Scene? Current { get; private set; }

    /// <summary>After a scene stands, with its name.</summary>
    public static event Action<string>? SceneLoaded;

    /// <summary>Opens a scene: as the only one it ends all others, except for what is kept.</summary>
    public static Scene Open(string name, Action build, bool additive = false)
    {
        if (!additive)
            foreach (var scene in sRoots.Select(root => root.Scene).OfType<Scene>().Distinct().ToArray()) Close(scene);
        var opened = new Scene(name);
        var before = Current;
        Current = opened;
        build();
        if (additive && before is { Loaded: true }) Current = before;
        SceneLoaded?.Invoke(name);
        return opened;
    }

    public static void Close(Scene scene)
    {
        scene.Loaded = false;
        foreach (var root in sRoots.Where(root => root.Scene == scene).ToArray()) root.DestroyNow();
        if (Current == scene) Current = null;
    }

    /// <summary>Lets an object and all below it survive every scene.</summary>
    public static void Keep(SceneObject root)
    {
        root.Transform.SetParent(null, keepWorld: true);
        root.Scene = null;
    }

    public static SceneObject? FindRoot(string name) => sRoots.Find(root => root.Name == name);

    /// <summary>The first T in the loaded scenes.</summary>
    public static T? Find<T>(bool inactive = false) where T : class => FindAll<T>(inactive).FirstOrDefault();

    public static IReadOnlyList<T> FindAll<T>(bool inactive = false) where T : class =>
        [.. sRoots.SelectMany(root => root.GetAllInChildren<T>(inactive))];

    internal static void AddRoot(SceneObject root)
    {
        if (sRoots.Contains(root)) return;
        root.Scene = Current;
        sRoots.Add(root);
    }

    internal static void RemoveRoot(SceneObject root) => sRoots.Remove(root);

    internal static void Clear()
    {
        foreach (var root in sRoots.ToArray()) root.DestroyNow();
        sRoots.Clear();
        Current = null;
        SceneLoaded = null;
    }
}
