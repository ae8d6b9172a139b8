using System.Numerics;

namespace OrvEngine;

/// <summary>Round spots strewn over an area: snow, moss, puddles. With a hole they are rings.</summary>
public sealed class Patches : GroundCover
{
    // Enough for the farthest pixels, and so little that a handful stays below the next pattern.
    const float LayerHeight = .002f;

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
        var spots = new List<(Vector2 Middle, float Reach, int Layer)>();
        for (var patch = 0; patch < Count; patch++)
        {
            var middle = new Vector2(float.Lerp(Area.X, Area.Z, Roll(patch, 1)), float.Lerp(Area.Y, Area.W, Roll(patch, 2)));
            var radius = float.Lerp(Sizes.X, Sizes.Y, Roll(patch, 3));
            // Of two that overlap, one has to cover the other.
            var reach = radius * (1 + Ragged / Sizes.Y);
            var taken = spots.Where(spot => Vector2.Distance(spot.Middle, middle) < spot.Reach + reach).Select(spot => spot.Layer);
            var layer = Enumerable.Range(0, Count).Except(taken).First();
            spots.Add((middle, reach, layer));
            Lift = layer * LayerHeight;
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
