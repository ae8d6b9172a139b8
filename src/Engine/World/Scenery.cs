namespace OrvEngine;

/// <summary>Part of a place that never moves. All of it is joined into one mesh when the place is first seen.</summary>
public abstract class Scenery : Component
{
    static readonly List<Scenery> sAll = [];

    public static IReadOnlyList<Scenery> All => sAll;

    /// <summary>Changes whenever scenery comes or goes.</summary>
    public static int Version { get; private set; }

    /// <summary>Adds its facets, in the space of the world.</summary>
    internal abstract void Build(SceneryMesh into);

    protected internal override void OnEnabled()
    {
        sAll.Add(this);
        Version++;
    }

    protected internal override void OnDisabled()
    {
        sAll.Remove(this);
        Version++;
    }
}
