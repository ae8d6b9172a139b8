namespace OrvEngine;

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
