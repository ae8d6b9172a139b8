/*
 * Holds a colour as four floats that are not clamped on the way in; arithmetic goes through
 * Vector4, text comes in through TryParse, and only Packed forces the range 0 to 1.
 */
using System.Globalization;
using System.Numerics;

namespace OrvEngine;

/// <summary>Red, green, blue and opacity from 0 to 1.</summary>
public readonly record struct Colour(float R, float G, float B, float A = 1)
{
    public static readonly Colour White = new(1, 1, 1), Black = new(0, 0, 0), Clear = new(0, 0, 0, 0);

    public Colour Fade(float alpha) => this with { A = alpha };

    public static Colour operator *(Colour a, Colour b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>
    /// A share outside 0 to 1 is not clamped, so it runs past either end.
    /// </summary>
    public static Colour Lerp(Colour from, Colour to, float share) => From(Vector4.Lerp(from, to, share));

    public static Colour From(Vector4 v) => new(v.X, v.Y, v.Z, v.W);

    public static implicit operator Vector4(Colour c) => new(c.R, c.G, c.B, c.A);

    /// <summary>Reads RRGGBB or RRGGBBAA, with or without a leading #.</summary>
    public static bool TryParse(string? text, out Colour colour)
    {
        // Every failed parse leaves white behind, null included.
        colour = White;
        var digits = text?.TrimStart('#') ?? "";
        if (digits.Length is not (6 or 8)) return false;
        if (!uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value)) return false;
        // Six digits get full opacity as their lowest byte: 336699 becomes 336699FF, whose top
        // byte 0x33 is 51, so R is 0.2.
        if (digits.Length == 6) value = value << 8 | 0xFF;
        colour = new((value >> 24) / 255f, (value >> 16 & 255) / 255f, (value >> 8 & 255) / 255f, (value & 255) / 255f);
        return true;
    }

    public static Colour Parse(string text) =>
        TryParse(text, out var colour) ? colour : throw new FormatException($"{text} is no colour.");

    /// <summary>One byte each, red lowest, as vertices carry it.</summary>
    public uint Packed => Byte(R) | Byte(G) << 8 | Byte(B) << 16 | Byte(A) << 24;

    /// <summary>
    /// Clamping comes first, so no channel spills into its neighbour's bits.
    /// </summary>
    static uint Byte(float share) => (uint)MathF.Round(Math.Clamp(share, 0, 1) * 255);
}
