using System.Numerics;

namespace OrvEngine;

/// <summary>A band of light between two points of the world, turned to whoever looks at it.</summary>
public sealed class Beam : Component
{
    static readonly List<Beam> sAll = [];

    public static IReadOnlyList<Beam> All => sAll;

    public Vector3 From { get; set; }

    public Vector3 To { get; set; }

    public float StartWidth { get; set; } = .2f;

    public float EndWidth { get; set; } = .2f;

    public Colour Colour { get; set; } = Colour.White;

    protected internal override void OnEnabled() => sAll.Add(this);

    protected internal override void OnDisabled() => sAll.Remove(this);
}
