using System.Numerics;

namespace OrvEngine;

/// <summary>A box that rays can hit. It moves, turns and grows with its object.</summary>
public sealed class BoxCollider : Component
{
    static readonly List<BoxCollider> sAll = [];

    /// <summary>All that can be hit now.</summary>
    public static IReadOnlyList<BoxCollider> All => sAll;

    /// <summary>Its middle and its extent in the object's own space.</summary>
    public Vector3 Centre { get; set; }

    public Vector3 Size { get; set; } = Vector3.One;

    /// <summary>How far along the ray it is hit; none beside it. From inside it is hit at once.</summary>
    public float? Hit(Ray ray)
    {
        if (!Matrix4x4.Invert(Transform.World, out var inverse)) return null;
        // In the box's own space the way is measured in the same steps, so distances stay what they are.
        var from = Vector3.Transform(ray.Origin, inverse) - Centre;
        var way = Vector3.TransformNormal(ray.Direction, inverse);
        var (near, far) = (0f, float.PositiveInfinity);
        for (var axis = 0; axis < 3; axis++)
        {
            var half = Size[axis] / 2;
            if (MathF.Abs(way[axis]) < 1e-9f)
            {
                if (MathF.Abs(from[axis]) > half) return null;
                continue;
            }
            var (a, b) = ((-half - from[axis]) / way[axis], (half - from[axis]) / way[axis]);
            near = MathF.Max(near, MathF.Min(a, b));
            far = MathF.Min(far, MathF.Max(a, b));
        }
        return near <= far ? near : null;
    }

    protected internal override void OnEnabled() => sAll.Add(this);

    protected internal override void OnDisabled() => sAll.Remove(this);
}
