using System.Numerics;

namespace OrvEngine;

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
