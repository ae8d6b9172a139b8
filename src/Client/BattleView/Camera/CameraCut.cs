using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>A pose of the battle camera.</summary>
public sealed record CameraCut(Vector3 position, Vector3 euler, float fov)
{
    public Quaternion Quat => Rotations.FromDegrees(euler);
}
