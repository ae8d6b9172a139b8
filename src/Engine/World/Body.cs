using System.Numerics;

namespace OrvEngine;

/// <summary>Something round that stands on the ground and turns about its own axis.</summary>
public class Body
{
    public Vector3 Position;
    public Quaternion Rotation = Quaternion.Identity;

    /// <summary>What others that pushed against it have given it.</summary>
    public Vector3 Velocity;

    public float Radius = 0.4f;
    public float Mass = 1;

    /// <summary>Off: others pass through it and nothing pushes it.</summary>
    public bool Solid;

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    /// <summary>Turns it to look that way, as far as the way leads over the ground.</summary>
    public void LookAlong(Vector3 way)
    {
        if (way.X != 0 || way.Z != 0) Rotation = Rotations.Heading(way);
    }

    public Vector3 ToWorld(Vector3 local) => Position + Vector3.Transform(local, Rotation);

    public Matrix4x4 ToLocal =>
        Matrix4x4.CreateTranslation(-Position) * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Rotation));
}
