using System.Numerics;

namespace OrvEngine;

/// <summary>Rotations from what people think in: degrees and directions.</summary>
public static class Rotations
{
    /// <summary>By degrees about each axis: roll z first, then pitch x, then yaw y.</summary>
    public static Quaternion FromDegrees(Vector3 degrees)
    {
        var turn = degrees * MathF.PI / 180;
        return Quaternion.CreateFromYawPitchRoll(turn.Y, turn.X, turn.Z);
    }

    /// <summary>About the upright axis, to the right.</summary>
    public static Quaternion Yaw(float degrees) => Quaternion.CreateFromAxisAngle(Vector3.UnitY, degrees * MathF.PI / 180);

    /// <summary>In the plane of the interface.</summary>
    public static Quaternion Clockwise(float degrees) => FromDegrees(new(0, 0, -degrees));

    /// <summary>Stays upright, and points +z where a way leads over the ground.</summary>
    public static Quaternion Heading(Vector3 way) => Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(way.X, way.Z));

    /// <summary>Points +z in a direction of length 1.</summary>
    public static Quaternion Along(Vector3 direction) => Quaternion.CreateFromYawPitchRoll(
        MathF.Atan2(direction.X, direction.Z), -MathF.Asin(Math.Clamp(direction.Y, -1, 1)), 0);
}
