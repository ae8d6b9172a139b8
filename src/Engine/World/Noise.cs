using System.Numerics;

namespace OrvEngine;

/// <summary>Numbers that look random and are always the same for the same place.</summary>
public static class Noise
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
