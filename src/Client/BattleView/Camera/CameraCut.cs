using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>A pose of the battle camera.</summary>
public sealed record CameraCut(Vector3 position, Vector3 euler, float fov)
{
    const float FieldMiddle = 4, Lens = 36;

    // From the nearest place three men, one above the other, fill a fifth of the picture.
    const int Nearest = 26, Farthest = 66;

    // Shares of the half picture that bars and buttons leave free, and the room that a unit takes around its feet.
    const float FreeHeight = 0.64f, FreeWidth = 0.96f, Room = 1.2f;

    // The enemy's heroes begin far out and come in by themselves.
    const float HalfField = 14;

    public Quaternion Quat
    {
        get
        {
            var turn = euler * MathF.PI / 180;
            return Quaternion.CreateFromYawPitchRoll(turn.Y, turn.X, turn.Z);
        }
    }

    /// <summary>Looks down by `pitch` degrees at the middle of the field's width.</summary>
    public static CameraCut Over(float z, float distance, float pitch)
    {
        var (sin, cos) = MathF.SinCos(pitch * MathF.PI / 180);
        return new(new(FieldMiddle, sin * distance, z - cos * distance), new(pitch, 0, 0), Lens);
    }

    /// <summary>As near as the window's shape allows while both armies are seen between bars and buttons.</summary>
    public CameraCut Framing(IReadOnlyCollection<Vector3> soldiers)
    {
        var cut = this;
        for (var distance = Nearest; distance <= Farthest && soldiers.Count > 0; distance++)
            if (IsFramed(soldiers, distance, out cut)) break;
        return cut;
    }

    // The pose from so far away that shows them best, and whether it shows them all.
    bool IsFramed(IReadOnlyCollection<Vector3> soldiers, float distance, out CameraCut cut)
    {
        var (sin, cos) = MathF.SinCos(euler.X * MathF.PI / 180);
        var (aspect, usual) = (Screen.Aspect, Screen.Reference.X / Screen.Reference.Y);
        var lens = MathF.Tan(fov * MathF.PI / 360);
        var (halfWidth, halfHeight) = (lens * MathF.Max(aspect, usual), lens * MathF.Max(1, usual / aspect));

        // The first and the last row are seen equally far from the picture's middle.
        var (near, far) = (soldiers.Min(soldier => soldier.Z), soldiers.Max(soldier => soldier.Z));
        var slope = cos * (far - near);
        var z = (near + far + (distance - MathF.Sqrt(distance * distance + slope * slope)) / cos) / 2;

        var (leftmost, rightmost) = (float.NegativeInfinity, float.PositiveInfinity);
        foreach (var soldier in soldiers)
        {
            var x = Math.Clamp(soldier.X, FieldMiddle - HalfField, FieldMiddle + HalfField);
            var reach = halfWidth * FreeWidth * (distance + (soldier.Z - z) * cos) - Room;
            (leftmost, rightmost) = (MathF.Max(leftmost, x - reach), MathF.Min(rightmost, x + reach));
        }
        cut = Over(z, distance, euler.X);
        cut = cut with { position = cut.position with { X = (leftmost + rightmost) / 2 } };
        return leftmost <= rightmost && (far - z) * sin <= halfHeight * FreeHeight * (distance + (far - z) * cos);
    }
}
