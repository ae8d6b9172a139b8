using System.Numerics;

namespace OrvEngine;

/// <summary>Covers all but one rectangle, through which the things below are seen and touched.</summary>
public sealed class HoleMask : Graphic
{
    /// <summary>Where the hole is; it follows this rectangle. None, or one that is off: everything is covered.</summary>
    public RectTransform? Hole { get; set; }

    /// <summary>The hole's corners in the rectangle's own space, inside its edges; both the same when there is none.</summary>
    public (Vector2 Min, Vector2 Max) HoleCorners
    {
        get
        {
            var (low, high) = (Rect.Corner, Rect.Corner + Rect.Size);
            if (Hole is not { Alive: true, Object.Active: true } hole) return (low, low);
            var (min, max) = (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
            for (var i = 0; i < 4; i++)
            {
                var corner = hole.Corner + hole.Size * new Vector2(i & 1, i >> 1);
                var here = Rect.ToLocal(hole.ToWorld(new(corner, 0)));
                min = Vector2.Min(min, new(here.X, here.Y));
                max = Vector2.Max(max, new(here.X, here.Y));
            }
            return (Vector2.Clamp(min, low, high), Vector2.Clamp(max, low, high));
        }
    }

    public override bool IsHit(Vector3 world)
    {
        var (min, max) = HoleCorners;
        var at = Rect.ToLocal(world);
        return base.IsHit(world) && !(at.X > min.X && at.Y > min.Y && at.X < max.X && at.Y < max.Y);
    }
}
