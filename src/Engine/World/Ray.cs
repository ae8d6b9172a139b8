using System.Numerics;

namespace OrvEngine;

public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => Origin + Direction * distance;

    /// <summary>Where it meets the ground at this height; none when it looks away from it.</summary>
    public Vector3? OnGround(float height = 0)
    {
        var distance = (height - Origin.Y) / Direction.Y;
        return float.IsFinite(distance) && distance > 0 ? At(distance) : null;
    }
}
