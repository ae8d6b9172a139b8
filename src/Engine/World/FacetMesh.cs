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

    internal readonly bool IsPainted => (NormalX, NormalY, NormalZ) != (0, 0, 0);

    internal Vector3 Normal
    {
        readonly get => new Vector3(NormalX, NormalY, NormalZ) / sbyte.MaxValue;
        set
        {
            value *= sbyte.MaxValue;
            (NormalX, NormalY, NormalZ) = ((sbyte)value.X, (sbyte)value.Y, (sbyte)value.Z);
        }
    }

    internal Vector3 Colour
    {
        readonly get => new Vector3(Red, Green, Blue) / ushort.MaxValue;
        set
        {
            value = Vector3.Min(value, Vector3.One) * ushort.MaxValue;
            (Red, Green, Blue) = ((ushort)value.X, (ushort)value.Y, (ushort)value.Z);
        }
    }
}

/// <summary>Facets as corners and triples of them, ready to draw flat.</summary>
/// <remarks>
/// A facet takes normal and paint from its last corner alone, so neighbours share the other ones: a third of the corners
/// that separate triangles would need, and in software each one counts.
/// </remarks>
public sealed class FacetMesh
{
    // What takes a side's tone is kept darker by this, so that a facet may be lighter than its tone.
    const float ToneHeadroom = 1.2f;

    readonly List<FacetVertex> mVertices;
    readonly List<uint> mIndices;

    // A ground has tens of thousands of corners to look up, and the usual hash of a vector takes most of that time.
    readonly record struct Corner(Vector3 Place, int Joint)
    {
        public override int GetHashCode() =>
            ((Place.X.GetHashCode() * 486187739 + Place.Y.GetHashCode()) * 486187739 + Place.Z.GetHashCode()) * 31 + Joint;
    }

    public FacetMesh(IReadOnlyCollection<Facet> facets)
    {
        var count = facets.Count;
        mVertices = new(count * 3 / 2);
        mIndices = new(count * 3);

        // Only the first corner at a place is shared: a further one is made for a facet that paints it at once.
        var firstCorners = new Dictionary<Corner, int>(count);
        foreach (var facet in facets) Add(facet, firstCorners);
        mVertices.TrimExcess();
    }

    public ReadOnlySpan<FacetVertex> Vertices => CollectionsMarshal.AsSpan(mVertices);

    public ReadOnlySpan<uint> Indices => CollectionsMarshal.AsSpan(mIndices);

    /// <summary>Copies the corners of a figure that stands still in this pose and these tones.</summary>
    internal void CopyPosed(ReadOnlySpan<Matrix4x4> joints, in Tones tones, Span<FacetVertex> into)
    {
        for (var i = 0; i < mVertices.Count; i++)
        {
            var vertex = mVertices[i];
            ref readonly var joint = ref joints[vertex.Joint];
            vertex.Position = Vector3.Transform(vertex.Position, joint);
            vertex.Normal = Turned(vertex.Normal, joint);
            if (vertex.Tone > 0)
                vertex.Colour *= ToneHeadroom * (vertex.Tone == 1 ? tones.Middle : vertex.Tone == 2 ? tones.Dark : tones.Light);
            (vertex.Joint, vertex.Tone) = (0, 0);
            into[i] = vertex;
        }
    }

    // Stays upright on its facet, also where a thing is stretched. A corner that paints nothing has none.
    static Vector3 Turned(Vector3 normal, in Matrix4x4 by)
    {
        Vector3 x = new(by.M11, by.M12, by.M13), y = new(by.M21, by.M22, by.M23), z = new(by.M31, by.M32, by.M33);
        var turned = Vector3.Cross(y, z) * normal.X + Vector3.Cross(z, x) * normal.Y + Vector3.Cross(x, y) * normal.Z;
        return turned == Vector3.Zero ? turned : Vector3.Normalize(turned);
    }

    void Add(in Facet facet, Dictionary<Corner, int> firstCorners)
    {
        Span<Vector3> corners = [facet.A, facet.B, facet.C];
        Span<int> found = [-1, -1, -1];
        var last = -1;
        for (var i = 0; i < 3; i++)
            if (firstCorners.TryGetValue(new(corners[i], facet.Joint), out var known))
            {
                found[i] = known;
                if (last < 0 && !mVertices[known].IsPainted) last = i;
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
        return mVertices.Count - 1;
    }

    void Paint(int corner, in Facet facet)
    {
        ref var vertex = ref CollectionsMarshal.AsSpan(mVertices)[corner];
        var (paint, shade) = (facet.Paint, facet.Paint.Gloss == Gloss.Glow ? 1 : MathF.Pow(facet.Shade, 2.2f));
        vertex.Normal = facet.Normal;
        vertex.Colour = (paint.Tone > 0 ? Vector3.One / ToneHeadroom : paint.Colour) * shade;
        (vertex.Gloss, vertex.Tone) = ((byte)paint.Gloss, (byte)paint.Tone);
    }
}
