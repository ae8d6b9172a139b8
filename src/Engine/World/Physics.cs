using System.Numerics;

namespace OrvEngine;

/// <summary>What a ray has met first.</summary>
public readonly record struct RayHit(SceneObject Object, Vector3 Point);

/// <summary>Finds things of the world by looking along a ray.</summary>
public static class Physics
{
    /// <summary>The nearest box on the way, of any layer or of this one.</summary>
    public static RayHit? Raycast(Ray ray, float distance = float.PositiveInfinity, string? layer = null)
    {
        RayHit? nearest = null;
        for (var i = 0; i < BoxCollider.All.Count; i++)
        {
            var box = BoxCollider.All[i];
            if (layer != null && box.Object.Layer != layer) continue;
            if (box.Hit(ray) is not { } found || found > distance) continue;
            distance = found;
            nearest = new(box.Object, ray.At(found));
        }
        return nearest;
    }
}
