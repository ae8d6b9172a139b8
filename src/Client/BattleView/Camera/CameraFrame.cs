using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>How a cut looks at the field, whoever stands on it and whatever shape the window has.</summary>
/// <param name="Pitch">Degrees downwards.</param>
/// <param name="Above">Canvas units at the top of the picture that belong to the bars and the landmark.</param>
/// <param name="Below">Those at the bottom that belong to buttons or cards.</param>
public sealed record CameraFrame(float Pitch, float Above, float Below)
{
    /// <summary>In degrees, for all cuts.</summary>
    public const float Lens = 44;

    public const float FieldMiddle = 4;

    // Metres beside a hero.
    const float HeroRoom = 1.3f;

    // Canvas units from the top of the picture to the lower edge of the way back.
    const float WayBack = 290;

    // Of the height that is left over, this share lies below what is shown.
    const float SpareBelow = 0.35f;

    // The slope of one canvas unit, seen from the camera.
    static float Unit => Camera.HalfHeight(Lens) / (Screen.Reference.Y / 2);

    static Vector2 Half => Screen.Size / Screen.Scale / 2;

    /// <summary>The step back and aside with which a camera takes in a hero and keeps the other edge.</summary>
    public static Vector3 StepToShow(Vector3 hero, Vector3 eye, Quaternion turn)
    {
        var side = Half.X * Unit;
        var seen = Vector3.Transform(hero - eye, Quaternion.Inverse(turn));
        var missing = MathF.Max(0, MathF.Abs(seen.X) + HeroRoom - side * seen.Z);
        return Vector3.Transform(new Vector3(MathF.Sign(seen.X), 0, -1 / side) * missing / 2, turn);
    }

    /// <summary>The step back after which a head is seen below the way back, which would hide it.</summary>
    public static Vector3 StepToClear(Vector3 head, Vector3 eye, Quaternion turn)
    {
        var seen = Vector3.Transform(head - eye, Quaternion.Inverse(turn));
        return Vector3.Transform(Vector3.UnitZ * MathF.Min(0, seen.Z - seen.Y / ((Half.Y - WayBack) * Unit)), turn);
    }

    /// <summary>The nearest pose that shows all these points, over the middle of the field where they allow it.</summary>
    public CameraCut Around(IEnumerable<Vector3> points)
    {
        var cut = new CameraCut(Vector3.Zero, new(Pitch, 0, 0), Lens);
        var seen = points.Select(point => Vector3.Transform(point, Quaternion.Inverse(cut.Quat))).ToList();

        // The slopes of the four planes that bound the free part of the picture.
        var (side, top, bottom) = (Half.X * Unit, (Half.Y - Above) * Unit, (Below - Half.Y) * Unit);

        // Each plane is pushed against the points; the camera stands where the wider pair meets.
        var (right, left) = (seen.Max(point => point.X - side * point.Z), seen.Min(point => point.X + side * point.Z));
        var (high, low) = (seen.Max(point => point.Y - top * point.Z), seen.Min(point => point.Y - bottom * point.Z));
        var z = MathF.Min((left - right) / (2 * side), (low - high) / (top - bottom));
        var x = MathF.Min(MathF.Max(FieldMiddle, right + side * z), left - side * z);
        var y = float.Lerp(low + bottom * z, high + top * z, SpareBelow);
        return cut with { position = Vector3.Transform(new(x, y, z), cut.Quat) };
    }
}
