namespace OrvEngine;

/// <summary>A node of the scene tree: a name, a place, components and children.</summary>
public sealed class SceneObject
{
    readonly List<Component> mComponents = [];
    List<IDisposable>? mBound;
    bool mActive = true;

    public SceneObject(string name, bool flat = false) : this(name, flat, created: true) { }

    // While a template is being built its components wait for each other: `created` is false until it is whole.
    internal SceneObject(string name, bool flat, bool created)
    {
        Name = name;
        Whole = created;
        Transform = flat ? new RectTransform() : new Transform();
        Attach(Transform);
        Scenes.AddRoot(this);
    }

    public string Name { get; set; }

    public Transform Transform { get; }

    /// <summary>The place of an object of the interface; fails for an object of the world.</summary>
    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>False from the end of the frame in which it was destroyed.</summary>
    public bool Alive { get; private set; } = true;

    /// <summary>Its own switch; it also needs every object above it to be on.</summary>
    public bool Active
    {
        get => mActive;
        set
        {
            if (mActive == value || !Alive) return;
            mActive = value;
            RefreshTree();
        }
    }

    public bool ActiveInTree { get; private set; } = true;

    /// <summary>What a camera or a ray picks by: "Default", or a name of the game's own.</summary>
    public string Layer { get; set; } = "Default";

    public IReadOnlyList<Component> Components => mComponents;

    internal bool Whole { get; set; }
    internal Scene? Scene { get; set; }

    public T AddComponent<T>() where T : Component, new() => (T)AddComponent(new T());

    public Component AddComponent(Type type) => AddComponent((Component)Activator.CreateInstance(type)!);

    public Component AddComponent(Component component)
    {
        Attach(component);
        if (!Whole) return component;
        Create(component);
        component.Refresh();
        return component;
    }

    /// <summary>The first component that is a T, or none.</summary>
    public T? GetComponent<T>() where T : class
    {
        foreach (var component in mComponents)
            if (component is T found) return found;
        return null;
    }

    public T GetOrAddComponent<T>() where T : Component, new() => GetComponent<T>() ?? AddComponent<T>();

    /// <summary>The first T on this object or below it, parents before their children.</summary>
    public T? GetInChildren<T>(bool inactive = true) where T : class
    {
        if (!inactive && !ActiveInTree) return null;
        if (GetComponent<T>() is { } own) return own;
        foreach (var child in Transform.Children)
            if (child.Object.GetInChildren<T>(inactive) is { } found) return found;
        return null;
    }

    /// <summary>The first T on this object or above it.</summary>
    public T? GetInParents<T>() where T : class
    {
        for (var at = Transform; at != null; at = at.Parent)
            if (at.Object.GetComponent<T>() is { } found) return found;
        return null;
    }

    /// <summary>Every T on this object and below it, in the order of the tree, which may change meanwhile.</summary>
    public IReadOnlyList<T> GetAllInChildren<T>(bool inactive = true) where T : class
    {
        var found = new List<T>();
        Gather(found, inactive);
        return found;
    }

    void Gather<T>(List<T> found, bool inactive) where T : class
    {
        if (!inactive && !ActiveInTree) return;
        foreach (var component in mComponents)
            if (component is T wanted) found.Add(wanted);
        foreach (var child in Transform.Children) child.Object.Gather(found, inactive);
    }

    /// <summary>Sets the layer of this object and of everything below it.</summary>
    public void SetLayer(string layer)
    {
        Layer = layer;
        foreach (var child in Transform.Children) child.Object.SetLayer(layer);
    }

    /// <summary>Ends with this object, without calling back.</summary>
    public void Bind(IDisposable subscription)
    {
        if (!Alive) subscription.Dispose();
        else (mBound ??= []).Add(subscription);
    }

    /// <summary>It has ended by itself.</summary>
    internal void Unbind(IDisposable subscription) => mBound?.Remove(subscription);

    /// <summary>Takes the object out at the end of the frame.</summary>
    public void Destroy() => Frames.DestroyLater(this);

    /// <summary>Takes one component off at once.</summary>
    public void RemoveComponent(Component component)
    {
        if (!mComponents.Remove(component)) return;
        Drop(component);
    }

    /// <summary>Takes the object out now. Everything is switched off before anything is destroyed.</summary>
    public void DestroyNow()
    {
        if (!Alive) return;
        Active = false;
        // Somebody who was switched off may have done the rest.
        if (!Alive) return;
        Transform.Leave();
        Scenes.RemoveRoot(this);
        EndTree();
    }

    public override string ToString() => Name;

    internal void FinishTree()
    {
        foreach (var found in Tree())
        {
            found.Whole = true;
            found.ActiveInTree = found.mActive && (found.Transform.Parent?.Object.ActiveInTree ?? true);
        }
        foreach (var found in Tree().ToArray())
            foreach (var component in found.mComponents.ToArray())
                if (!component.Created) Create(component);
        foreach (var found in Tree().ToArray())
            foreach (var component in found.mComponents.ToArray()) component.Refresh();
    }

    internal void RefreshTree()
    {
        var active = mActive && (Transform.Parent?.Object.ActiveInTree ?? true);
        if (active == ActiveInTree) return;
        ActiveInTree = active;
        // Callbacks may take out the very thing that they belong to; then the next one has moved to its place.
        for (var i = 0; i < mComponents.Count; i++)
        {
            var component = mComponents[i];
            component.Refresh();
            if (i < mComponents.Count && mComponents[i] != component) i--;
        }
        var children = Transform.Children;
        for (var i = 0; i < children.Count; i++)
        {
            var child = children[i];
            child.Object.RefreshTree();
            if (i < children.Count && children[i] != child) i--;
        }
    }

    IEnumerable<SceneObject> Tree()
    {
        yield return this;
        foreach (var child in Transform.Children)
            foreach (var below in child.Object.Tree()) yield return below;
    }

    void Attach(Component component)
    {
        component.Object = this;
        mComponents.Add(component);
    }

    static void Create(Component component)
    {
        component.Created = true;
        Faults.Guard(component, static created => created.OnCreated());
    }

    void EndTree()
    {
        if (!Alive) return;
        foreach (var child in Transform.Children.ToArray()) child.Object.EndTree();
        foreach (var component in mComponents.ToArray()) Drop(component);
        if (mBound != null)
            foreach (var bound in mBound) Faults.Guard(bound, static thing => thing.Dispose());
        mBound = null;
        Alive = false;
    }

    static void Drop(Component component)
    {
        if (!component.Alive) return;
        component.Alive = false;
        component.Refresh();
        Routines.StopAll(component);
        if (component.Created) Faults.Guard(component, static destroyed => destroyed.OnDestroyed());
    }
}
