using System.Numerics;

namespace OrvEngine;

/// <summary>Uneven triangles of grass with a worn road, flat in the middle and rising outside; a sea may end them.</summary>
public sealed class Ground : Scenery
{
    const float Uneven = .7f;

    // A tile has no sea, only a narrow edge of wet sand.
    const float RimWidth = 1.2f;

    /// <summary>What it covers: left, near, right, far.</summary>
    public Vector4 Area { get; init; }

    /// <summary>
    /// Metres that it reaches on at the left and the right, for wide windows. Its triangles there are larger, not more.
    /// </summary>
    public float Sides { get; init; }

    /// <summary>Cuts it to a tile with six equal sides, which are this far from the middle; 0: it fills its area.</summary>
    public float Hexagon { get; init; }

    /// <summary>Width of its triangles.</summary>
    public float Cell { get; init; } = 1.7f;

    /// <summary>Where it stays level.</summary>
    public Vector4 Flat { get; init; }

    /// <summary>How it rises outside: factor, power of the distance, greatest height.</summary>
    public Vector3 Rise { get; init; }

    /// <summary>Hills instead of an even slope.</summary>
    public bool Rolls { get; init; }

    /// <summary>All of it is water, in the colours of the grass.</summary>
    public bool Flows { get; init; }

    public float RoadAt { get; init; }

    public float RoadWidth { get; init; }

    /// <summary>Darkest and lightest.</summary>
    public (Vector3 Dark, Vector3 Light) Grass { get; init; }

    public (Vector3 Dark, Vector3 Light) Road { get; init; }

    /// <summary>Where the sea begins, away from the player; the beach before it is this wide.</summary>
    public float? Shore { get; init; }

    public float Beach { get; init; }

    public (Vector3 Dark, Vector3 Light) Sand { get; init; }

    public (Vector3 Dark, Vector3 Light) Water { get; init; }

    internal bool Covers(float x, float z) => x >= Area.X && x <= Area.Z && z >= Area.Y && z <= Area.W;

    internal float HeightAt(float x, float z)
    {
        var outside = MathF.Max(0, MathF.Max(MathF.Max(Flat.X - x, x - Flat.Z), MathF.Max(Flat.Y - z, z - Flat.W)));
        if (outside == 0 || Rise.X == 0) return 0;
        var height = MathF.Min(Rise.X * MathF.Pow(outside, Rise.Y), Rise.Z);
        if (!Rolls) return height;
        var hill = .3f + .8f * MathF.Abs(MathF.Sin(x * .07f + 1.3f) * MathF.Cos(z * .06f));
        return height * hill * Math.Clamp(MathF.Abs(x - RoadAt) / 9, .25f, 1);
    }

    internal override void Build(SceneryMesh into)
    {
        var (columns, rows) = ((int)((Area.Z - Area.X) / Cell), (int)((Area.W - Area.Y) / Cell));
        var corners = new Vector3[columns + 1, rows + 1];
        for (var i = 0; i <= columns; i++)
            for (var j = 0; j <= rows; j++)
            {
                var x = Widen(Area.X + (i + (Noise.At(i, j) - .5f) * Uneven) * Cell);
                var z = Area.Y + (j + (Noise.At(j, i + 77) - .5f) * Uneven) * Cell;
                var place = Hexagon > 0 ? new Vector2(x, z) * MathF.Min(1, Hexagon / Outwards(x, z)) : new(x, z);
                corners[i, j] = new(place.X, Transform.Position.Y + HeightAt(place.X, place.Y), place.Y);
            }
        foreach (var strip in Enumerable.Range(0, columns).Chunk(Math.Max(1, SceneryMesh.FacetsInPiece / (2 * rows + 1))))
            into.AddGround(() => FacetsOf(strip, rows, corners));
    }

    float Widen(float x)
    {
        var aside = (2 * x - Area.X - Area.Z) / (Area.Z - Area.X);
        return x + Sides * MathF.Pow(aside, 7);
    }

    List<Facet> FacetsOf(int[] columns, int rows, Vector3[,] corners)
    {
        var facets = new List<Facet>(columns.Length * rows * 2);
        foreach (var i in columns)
            for (var j = 0; j < rows; j++)
            {
                var (a, b, c, d) = (corners[i, j], corners[i + 1, j], corners[i + 1, j + 1], corners[i, j + 1]);
                var slanted = (i + j) % 2 == 0;
                Add(a, d, slanted ? c : b, Noise.At(i * 2 + 1, j + 5));
                Add(slanted ? a : d, c, b, Noise.At(i * 2, j + 5));
            }
        return facets;

        void Add(Vector3 a, Vector3 b, Vector3 c, float chance)
        {
            // What lay beyond the edge has no area any more.
            if (Hexagon > 0 && Vector3.Cross(b - a, c - a).LengthSquared() < 1e-4f) return;
            var middle = (a + b + c) / 3;
            var colour = Colour.From(new(ColourAt(middle, chance), 1));
            var isWater = Flows || Hexagon == 0 && middle.Z > Shore + Wave(middle.X);
            facets.Add(new(a, b, c, new(Paint.Linear(colour), isWater ? Gloss.Flow : Gloss.Cloth)));
        }
    }

    Vector3 ColourAt(Vector3 at, float chance)
    {
        var patches = Noise.Smooth(at.X * .16f, at.Z * .16f) * .75f + chance * .25f;
        var grass = Mix(Grass, Math.Clamp(patches * 1.5f - .25f, 0, 1));
        var inland = Hexagon > 0 ? Hexagon - Outwards(at.X, at.Z) + RimWidth : Shore - at.Z + Wave(at.X);
        if (Shore != null && AtShore(inland!.Value, patches, grass) is { } coast) return coast;
        if (RoadWidth <= 0) return grass;
        var fromRoad = MathF.Abs(at.X - RoadAt + (Noise.Smooth(at.Z * .12f, 3) - .5f) * 6) / RoadWidth
            + (Noise.Smooth(at.X * .4f, at.Z * .4f) - .5f) * .8f;
        return fromRoad < .6f ? Mix(Road, patches) : fromRoad < .95f ? Mix((Road.Light, grass), .6f) : grass;
    }

    // How far a point lies from the middle towards the nearest of six sides.
    static float Outwards(float x, float z)
    {
        var slanted = MathF.Abs(x) / 2 + MathF.Abs(z) * MathF.Sqrt(3) / 2;
        return MathF.Max(MathF.Max(MathF.Abs(x), slanted), float.Epsilon);
    }

    // From the sea inland: deep water, shallows, foam, wet sand, sand, and patches of it in the grass.
    Vector3? AtShore(float inland, float patches, Vector3 grass)
    {
        if (inland < -1.2f) return Mix(Water, Math.Clamp(1.1f + inland / 9 + (patches - .5f) * .5f, 0, 1));
        if (inland < 0) return Mix((Water.Light, Vector3.One), .75f);
        if (inland < 2.2f) return Sand.Dark;
        if (inland < Beach + (patches - .5f) * 8) return Mix(Sand, patches);
        return inland < Beach + 3 + (patches - .5f) * 9 ? Mix((Sand.Light, grass), .5f) : null;
    }

    static float Wave(float x) => MathF.Sin(x * .21f + .6f) * 1.6f + MathF.Sin(x * .53f) * .7f;

    static Vector3 Mix((Vector3 From, Vector3 To) colours, float share) => Vector3.Lerp(colours.From, colours.To, share);
}
