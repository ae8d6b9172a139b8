using System.Numerics;

namespace OrvEngine;

/// <summary>The ten joints of a figure, and what each hangs on.</summary>
public static class Joints
{
    public const int Count = 10, Body = 0, Head = 1, Arm = 2, Leg = 4, Main = 6, Off = 7, Tail = 9;

    public static readonly string[] Names = ["body", "head", "armR", "armL", "legR", "legL", "main", "off", "back", "tail"];

    /// <summary>Always smaller than the joint itself; the body hangs on nothing.</summary>
    public static readonly int[] Parents = [-1, 0, 0, 0, 0, 0, 2, 3, 0, 0];

    public static int Find(string name) => Array.IndexOf(Names, name);

    /// <summary>A turn by degrees: roll z first, then pitch x, then yaw y.</summary>
    public static Matrix4x4 Turn(Vector3 degrees)
    {
        var turn = degrees * (MathF.PI / 180);
        return Matrix4x4.CreateFromYawPitchRoll(turn.Y, turn.X, turn.Z);
    }
}
