/*
 * Builds a winding strip as a grid of triangles. Line turns Points into a dense middle line, and
 * Build lays lanes across it, cutting each cell between two line points into two triangles. Points
 * needs at least one entry; a single one gives no triangles.
 */
using System.Numerics;

namespace OrvEngine;

/// <summary>A strip that winds through some points: a stream, a path, a line of foam.</summary>
public sealed class Band : GroundCover
{
    const float Step = 1.3f;

    public required Vector2[] Points { get; init; }

    public float Width { get; init; }

    internal override void Build(SceneryMesh into)
    {
        var line = Line();
        // A width of 4 gives 4 lanes, with corners at -2, -1, 0, 1 and 2 from the middle before
        // Stray moves them.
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
            // Stops short of t = 1, since that point is the next stretch's first; the very last is
            // added after the loop.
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
