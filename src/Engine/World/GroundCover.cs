using System.Numerics;

namespace OrvEngine;

/// <summary>A pattern that lies flat on level ground. Of two, the one whose object stands higher covers the other.</summary>
public abstract class GroundCover : Scenery
{
    /// <summary>Darkest and lightest.</summary>
    public (Vector3 Dark, Vector3 Light) Colours { get; init; }

    /// <summary>Ripples run over it.</summary>
    public bool Flows { get; init; }

    /// <summary>How far its outlines stray, in metres.</summary>
    public float Ragged { get; init; }

    public int Seed { get; init; }

    /// <summary>Adds a convex outline in one colour between the darkest, 0, and the lightest, 1.</summary>
    private protected void Add(SceneryMesh into, float light, params ReadOnlySpan<Vector2> outline)
    {
        var colour = Colour.From(new(Vector3.Lerp(Colours.Dark, Colours.Light, light), 1));
        var paint = new Paint(Paint.Linear(colour), Flows ? Gloss.Flow : Gloss.Cloth);
        for (var i = 2; i < outline.Length; i++)
        {
            var facet = new Facet(InWorld(outline[0]), InWorld(outline[i - 1]), InWorld(outline[i]), paint);
            if (facet.Area > 0) into.AddGround(facet.Normal.Y > 0 ? facet : facet with { B = facet.C, C = facet.B });
        }
    }

    /// <summary>0 to 1, always the same for the same two numbers.</summary>
    private protected float Roll(int a, int b) => Noise.At(a + Seed * 1000, b);

    private protected Vector2 Stray(int a, int b) => new Vector2(Roll(a, b + 300) - .5f, Roll(a, b + 600) - .5f) * Ragged;

    Vector3 InWorld(Vector2 place) => Vector3.Transform(new(place.X, 0, place.Y), Transform.World);
}

/// <summary>Planks, cobbles or slabs in rows, with the ground showing in the joints.</summary>
public sealed class Paving : GroundCover
{
    /// <summary>What it covers: left, near, right, far.</summary>
    public Vector4 Area { get; init; }

    /// <summary>Width and depth of one stone, with its joint.</summary>
    public Vector2 Stone { get; init; }

    public float Joint { get; init; }

    /// <summary>Every other row is shifted by this share of a stone.</summary>
    public float Stagger { get; init; }

    /// <summary>How much of its corners each stone has lost, in metres.</summary>
    public float Worn { get; init; }

    /// <summary>The share of the stones that is gone, most of them in patches.</summary>
    public float Missing { get; init; }

    /// <summary>Dark and light stones take turns.</summary>
    public bool Chequered { get; init; }

    internal override void Build(SceneryMesh into)
    {
        var (columns, rows) = (MathF.Round((Area.Z - Area.X) / Stone.X), MathF.Round((Area.W - Area.Y) / Stone.Y));
        for (var row = 0; row < rows; row++)
            for (var column = row % 2 * Stagger > 0 ? -1 : 0; column < columns; column++)
            {
                var near = new Vector2(Area.X, Area.Y) + new Vector2(column + row % 2 * Stagger, row) * Stone;
                var patch = Noise.Smooth(near.X * .22f + Seed, near.Y * .22f);
                if (patch * .7f + Roll(column, row + 900) * .3f < Missing) continue;
                var light = Chequered
                    ? (column + row) % 2 * .85f + Roll(column, row) * .15f
                    : Roll(column, row) * .7f + patch * .3f;
                var far = near + Stone;
                (near.X, far.X) = (MathF.Max(near.X, Area.X), MathF.Min(far.X, Area.Z));
                Add(into, light, Outline(near + new Vector2(Joint / 2), far - new Vector2(Joint / 2), column * 4, row));
            }
    }

    Vector2[] Outline(Vector2 near, Vector2 far, int number, int row)
    {
        Vector2[] corners = [near, new(far.X, near.Y), far, new(near.X, far.Y)];
        for (var i = 0; i < corners.Length; i++) corners[i] += Stray(number + i, row);
        if (Worn == 0) return corners;
        return [.. corners.SelectMany((corner, i) => new[] { Towards(corner, i + 3), Towards(corner, i + 1) })];

        Vector2 Towards(Vector2 corner, int other) =>
            corner + Vector2.Normalize(corners[other % 4] - corner) * Worn * (.5f + Roll(number + other, row + 50));
    }
}

/// <summary>Round spots strewn over an area: snow, moss, puddles. With a hole they are rings.</summary>
public sealed class Patches : GroundCover
{
    /// <summary>Where their middles lie: left, near, right, far.</summary>
    public Vector4 Area { get; init; }

    public int Count { get; init; }

    /// <summary>Smallest and largest radius.</summary>
    public Vector2 Sizes { get; init; }

    public int Corners { get; init; }

    /// <summary>A share of the radius.</summary>
    public float Hole { get; init; }

    internal override void Build(SceneryMesh into)
    {
        for (var patch = 0; patch < Count; patch++)
        {
            var middle = new Vector2(float.Lerp(Area.X, Area.Z, Roll(patch, 1)), float.Lerp(Area.Y, Area.W, Roll(patch, 2)));
            var radius = float.Lerp(Sizes.X, Sizes.Y, Roll(patch, 3));
            for (var i = 0; i < Corners; i++)
            {
                var (from, to) = (Spoke(patch, i, radius), Spoke(patch, (i + 1) % Corners, radius));
                Add(into, Roll(patch, i + 10), middle + from * Hole, middle + from, middle + to, middle + to * Hole);
            }
        }
    }

    Vector2 Spoke(int patch, int corner, float radius)
    {
        var (sin, cos) = MathF.SinCos((corner + .5f) / Corners * MathF.Tau);
        return new Vector2(cos, sin) * radius + Stray(patch, corner) * radius / Sizes.Y;
    }
}

/// <summary>A strip that winds through some points: a stream, a path, a line of foam.</summary>
public sealed class Band : GroundCover
{
    const float Step = 1.3f;

    public required Vector2[] Points { get; init; }

    public float Width { get; init; }

    internal override void Build(SceneryMesh into)
    {
        var line = Line();
        var lanes = (int)MathF.Ceiling(Width / Step);
        for (var i = 1; i < line.Count; i++)
            for (var lane = 0; lane < lanes; lane++)
            {
                var (a, b, c, d) = (At(i - 1, lane), At(i - 1, lane + 1), At(i, lane + 1), At(i, lane));
                Add(into, Roll(i, lane * 2), a, b, c);
                Add(into, Roll(i, lane * 2 + 1), a, c, d);
            }

        Vector2 At(int i, int lane)
        {
            var way = Vector2.Normalize(line[Math.Min(i + 1, line.Count - 1)] - line[Math.Max(i - 1, 0)]);
            return line[i] + new Vector2(way.Y, -way.X) * Width * (lane / (float)lanes - .5f) + Stray(i, lane);
        }
    }

    // A Catmull-Rom curve through the points, in short steps.
    List<Vector2> Line()
    {
        var line = new List<Vector2>();
        for (var i = 0; i < Points.Length - 1; i++)
        {
            var (before, from) = (Points[Math.Max(i - 1, 0)], Points[i]);
            var (to, after) = (Points[i + 1], Points[Math.Min(i + 2, Points.Length - 1)]);
            var steps = (int)MathF.Ceiling(Vector2.Distance(from, to) / Step);
            for (var step = 0; step < steps; step++)
            {
                var t = step / (float)steps;
                var bend = (2 * before - 5 * from + 4 * to - after + (3 * (from - to) + after - before) * t) * t;
                line.Add(from + (to - before + bend) * t / 2);
            }
        }
        line.Add(Points[^1]);
        return line;
    }
}
