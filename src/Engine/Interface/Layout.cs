using System.Numerics;

namespace OrvEngine;

/// <summary>Places things by their sizes.</summary>
public abstract class LayoutGroup : Component
{
    public RectTransform Rect => Object.Rect;

    /// <summary>Places the children now and takes their size where that is asked for.</summary>
    public abstract void Arrange();

    /// <summary>A number that changes with everything the arrangement depends on.</summary>
    protected internal abstract int State();

    /// <summary>The most room that it takes when it is as large as its content; 0 is no limit.</summary>
    public Vector2 MaxSize
    {
        get;
        set
        {
            field = value;
            Arranged = 0;
        }
    }

    internal int Arranged { get; set; }

    protected internal override void OnEnabled()
    {
        Arranged = 0;
        Layout.Add(this);
    }

    protected internal override void OnDisabled() => Layout.Remove(this);

    /// <summary>Takes a new size; the edge that it hangs on stays where it is.</summary>
    protected void Take(Vector2 size)
    {
        var rect = Rect;
        if (MaxSize.X > 0) size.X = MathF.Min(size.X, MaxSize.X);
        if (MaxSize.Y > 0) size.Y = MathF.Min(size.Y, MaxSize.Y);
        var change = size - rect.Size;
        if (change == Vector2.Zero) return;
        var hangs = (rect.AnchorMin + rect.AnchorMax) / 2;
        rect.Size = size;
        rect.AnchoredPosition += (rect.Pivot - hangs) * change;
    }
}

/// <summary>Brings sizes and places up to date once a frame, after everything has moved, or at once on demand.</summary>
public static class Layout
{
    // A group may change the size of another one that stood still before; deeper chains settle in the next frame.
    const int MostRounds = 4;

    static readonly List<LayoutGroup> sGroups = [];

    /// <summary>Arranges this rectangle and all below it, the innermost first.</summary>
    public static void Rebuild(SceneObject root)
    {
        var groups = root.GetAllInChildren<LayoutGroup>(inactive: false).Reverse().ToArray();
        for (var round = 0; round < MostRounds && Settle(groups); round++) { }
    }

    internal static void Add(LayoutGroup group) => sGroups.Add(group);

    internal static void Remove(LayoutGroup group) => sGroups.Remove(group);

    internal static void Step()
    {
        InterfaceTree.FitWindow();
        for (var round = 0; round < MostRounds; round++)
        {
            var changed = false;
            // Inner groups are made after outer ones, so backwards the sizes are known when the outer one asks.
            for (var i = sGroups.Count - 1; i >= 0; i--)
                if (i < sGroups.Count) changed |= Settle(sGroups[i]);
            if (!changed) return;
        }
    }

    internal static void Clear() => sGroups.Clear();

    static bool Settle(LayoutGroup[] groups)
    {
        var changed = false;
        foreach (var group in groups) changed |= Settle(group);
        return changed;
    }

    static bool Settle(LayoutGroup group)
    {
        try
        {
            if (group.State() == group.Arranged) return false;
            group.Arrange();
            group.Arranged = group.State();
            return true;
        }
        catch (Exception fault)
        {
            Faults.Report(fault);
            return false;
        }
    }
}
