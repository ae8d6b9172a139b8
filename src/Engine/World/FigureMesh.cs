namespace OrvEngine;

/// <summary>The facets of a figure; what throws a shadow comes first.</summary>
public sealed class FigureMesh
{
    // Arms, legs and whatever is small hardly show in a shadow and cost half of it. The tail holds a light.
    static readonly bool[] sThrowsShadow = [true, true, false, false, false, false, true, true, true, false];
    const float SmallestInShadow = .012f;

    internal FigureMesh(IReadOnlyCollection<Facet> facets)
    {
        Mesh = new([.. facets.OrderBy(facet => !ThrowsShadow(facet))]);
        ShadowCount = facets.Count(ThrowsShadow);
    }

    public FacetMesh Mesh { get; }

    public int ShadowCount { get; }

    static bool ThrowsShadow(Facet facet) => sThrowsShadow[facet.Joint] && facet.Area >= SmallestInShadow;
}
