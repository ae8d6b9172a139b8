using System.Numerics;

namespace OrvEngine;

/// <summary>One flat triangle of a figure or of the ground. Seen from outside its corners run clockwise.</summary>
public readonly record struct Facet(Vector3 A, Vector3 B, Vector3 C, Paint Paint, int Joint = 0)
{
    public Vector3 Normal => Vector3.Normalize(Vector3.Cross(B - A, C - A));

    public Vector3 Middle => (A + B + C) / 3;

    public float Area => Vector3.Cross(B - A, C - A).Length() / 2;

    /// <summary>Each facet is a little lighter or darker than its paint, by its place: that makes them live.</summary>
    public float Shade
    {
        get
        {
            var at = (A + B + C) * 3.1f;
            return .955f + .09f * Chance.At(at);
        }
    }

    public Facet Moved(in Matrix4x4 by) =>
        this with { A = Vector3.Transform(A, by), B = Vector3.Transform(B, by), C = Vector3.Transform(C, by) };
}

/// <summary>Numbers that look random and are always the same for the same place.</summary>
public static class Chance
{
    /// <summary>0 to 1 for two whole numbers.</summary>
    public static float At(int a, int b = 0)
    {
        var hash = unchecked((uint)(a * 374761393 + b * 668265263));
        hash = unchecked((hash ^ hash >> 13) * 1274126177);
        return ((hash ^ hash >> 16) & 0xFFFF) / 65535f;
    }

    public static float At(Vector3 place)
    {
        var wave = MathF.Sin(place.X * 12.9898f + place.Y * 78.233f + place.Z * 37.719f) * 43758.5453f;
        return wave - MathF.Floor(wave);
    }

    /// <summary>0 to 1, changing softly from place to place.</summary>
    public static float Smooth(float x, float z)
    {
        var (left, near) = ((int)MathF.Floor(x), (int)MathF.Floor(z));
        var (u, v) = (Soft(x - left), Soft(z - near));
        return float.Lerp(
            float.Lerp(Corner(left, near), Corner(left + 1, near), u),
            float.Lerp(Corner(left, near + 1), Corner(left + 1, near + 1), u), v);

        static float Soft(float share) => share * share * (3 - 2 * share);
        static float Corner(int x, int z) => At(x, z + 9000);
    }
}
