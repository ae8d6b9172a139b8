using System.Numerics;

namespace OrvGame;

/// <summary>Points on curves, and where the curves lead there.</summary>
public static class Spline
{
    public static Vector3 LinearInterpolation(Vector3 a, Vector3 b, float t, out Vector3 tan)
    {
        tan = (b - a).Unit();
        return a + (b - a) * t;
    }

    /// <summary>From a to c, drawn towards b.</summary>
    public static Vector3 BezierInterpolation(Vector3 a, Vector3 b, Vector3 c, float t, out Vector3 tan)
    {
        tan = BezierTanDirection(a, b, c, t);
        return (1 - t) * (1 - t) * a + 2 * t * (1 - t) * b + t * t * c;
    }

    /// <summary>Where that curve is heading.</summary>
    public static Vector3 BezierTanDirection(Vector3 a, Vector3 b, Vector3 c, float t) =>
        ((2 * t - 2) * a + (2 - 4 * t) * b + 2 * t * c).Unit();

    /// <summary>From a to d, drawn towards b and then c.</summary>
    public static Vector3 BezierInterpolation(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t, out Vector3 tan)
    {
        var u = 1 - t;
        tan = (3 * u * u * (b - a) + 6 * u * t * (c - b) + 3 * t * t * (d - c)).Unit();
        return u * u * u * a + 3 * t * u * u * b + 3 * t * t * u * c + t * t * t * d;
    }

    /// <summary>From b to c, as if it came from a and went on to d.</summary>
    public static Vector3 CatmullRomInterpolation(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t, out Vector3 tan)
    {
        var (m1, m2) = ((c - a) / 2, (d - b) / 2);
        var (t2, t3) = (t * t, t * t * t);
        tan = (6 * t2 - 6 * t) * (b - c) + (3 * t2 - 4 * t + 1) * m1 + (3 * t2 - 2 * t) * m2;
        return (2 * t3 - 3 * t2 + 1) * b + (t3 - 2 * t2 + t) * m1 + (t3 - t2) * m2 + (3 * t2 - 2 * t3) * c;
    }
}
