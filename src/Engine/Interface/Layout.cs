namespace OrvEngine;

/// <summary>Places its children by their sizes.</summary>
public abstract class LayoutGroup : Component
{
    protected internal override void OnEnabled() => Layout.Add(this);

    protected internal override void OnDisabled() => Layout.Remove(this);

    /// <summary>Places the children now and takes their size where that is asked for.</summary>
    public abstract void Arrange();
}

/// <summary>Brings sizes and places up to date once a frame, after everything has moved, or at once on demand.</summary>
public static class Layout
{
    static readonly List<LayoutGroup> sGroups = [];

    /// <summary>Arranges this rectangle and all below it, the innermost first.</summary>
    public static void Rebuild(SceneObject root)
    {
        foreach (var group in root.GetAllInChildren<LayoutGroup>(inactive: false).Reverse().ToArray()) group.Arrange();
    }

    internal static void Add(LayoutGroup group) => sGroups.Add(group);

    internal static void Remove(LayoutGroup group) => sGroups.Remove(group);

    internal static void Step()
    {
        InterfaceTree.FitWindow();
        // Inner groups are made after outer ones, so backwards the sizes are known when the outer one asks.
        for (var i = sGroups.Count - 1; i >= 0; i--) sGroups[i].Arrange();
    }

    internal static void Clear() => sGroups.Clear();
}
