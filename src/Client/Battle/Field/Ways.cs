using System.Numerics;

namespace OrvGame;

public static class Ways
{
    /// <summary>The way as a direction of length 1; no way, no direction.</summary>
    public static Vector3 Unit(this Vector3 way) => way.Length() is > 1e-5f and var length ? way / length : Vector3.Zero;
}
