using System.Numerics;
using System.Runtime.InteropServices;

namespace OrvEngine;

/// <summary>A corner as the graphics card reads it. Colours are linear.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct FacetVertex
{
    public Vector3 Position;
    public sbyte NormalX, NormalY, NormalZ;
    public byte Joint;
    public ushort Red, Green, Blue;
    public byte Gloss, Tone;
}

/// <summary>Facets as corners and triples of them, ready to draw flat.</summary>
/// <remarks>
/// A facet takes normal and paint from its last corner alone, so neighbours share the other ones: a third of the corners
/// that separate triangles would need, and in software each one counts.
/// </remarks>
public sealed class FacetMesh
{
    readonly List<FacetVertex> mVertices;
    readonly List<uint> mIndices;
    readonly List<bool> mIsPainted;

    // A place has a hundred thousand corners to look up, and the usual hash of a vector takes most of that time.
    readonly record struct Corner(Vector3 Place, int Joint)
    {
        public override int GetHashCode() =>
            ((Place.X.GetHashCode() * 486187739 + Place.Y.GetHashCode()) * 486187739 + Place.Z.GetHashCode()) * 31 + Joint;
    }

    public FacetMesh(IEnumerable<Facet> facets)
    {
        facets.TryGetNonEnumeratedCount(out var count);
        (mVertices, mIndices, mIsPainted) = (new(count * 3 / 2), new(count * 3), new(count * 3 / 2));

        // Only the first corner at a place is shared: a further one is made for a facet that paints it at once.
        var firstCorners = new Dictionary<Corner, int>(count);
        foreach (var facet in facets) Add(facet, firstCorners);
    }

    public ReadOnlySpan<FacetVertex> Vertices => CollectionsMarshal.AsSpan(mVertices);

    public ReadOnlySpan<uint> Indices => CollectionsMarshal.AsSpan(mIndices);

    void Add(in Facet facet, Dictionary<Corner, int> firstCorners)
    {
        Span<Vector3> corners = [facet.A, facet.B, facet.C];
        Span<int> found = [-1, -1, -1];
        var last = -1;
        for (var i = 0; i < 3; i++)
            if (firstCorners.TryGetValue(new(corners[i], facet.Joint), out var known))
            {
                found[i] = known;
                if (last < 0 && !mIsPainted[known]) last = i;
            }
        for (var i = 0; i < 3; i++)
            if (found[i] < 0 || (last < 0 && i == 2))
            {
                found[i] = AddCorner(corners[i], facet.Joint);
                firstCorners.TryAdd(new(corners[i], facet.Joint), found[i]);
                if (last < 0) last = i;
            }
        Paint(found[last], facet);
        for (var i = 1; i <= 3; i++) mIndices.Add((uint)found[(last + i) % 3]);
    }

    int AddCorner(Vector3 place, int joint)
    {
        mVertices.Add(new() { Position = place, Joint = (byte)joint });
        mIsPainted.Add(false);
        return mVertices.Count - 1;
    }

    void Paint(int corner, in Facet facet)
    {
        mIsPainted[corner] = true;
        ref var vertex = ref CollectionsMarshal.AsSpan(mVertices)[corner];
        var normal = facet.Normal * 127;
        (vertex.NormalX, vertex.NormalY, vertex.NormalZ) = ((sbyte)normal.X, (sbyte)normal.Y, (sbyte)normal.Z);
        var (paint, shade) = (facet.Paint, facet.Paint.Gloss == Gloss.Glow ? 1 : MathF.Pow(facet.Shade, 2.2f));
        var colour = (paint.Tone > 0 ? Vector3.One / 1.2f : paint.Colour) * shade * ushort.MaxValue;
        colour = Vector3.Min(colour, new(ushort.MaxValue));
        (vertex.Red, vertex.Green, vertex.Blue) = ((ushort)colour.X, (ushort)colour.Y, (ushort)colour.Z);
        (vertex.Gloss, vertex.Tone) = ((byte)paint.Gloss, (byte)paint.Tone);
    }
}
