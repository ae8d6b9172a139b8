/*
 * Holds a side's three colours, parsed and made linear when they are created, so that painting
 * needs no conversion.
 */
using System.Numerics;

namespace OrvEngine;

/// <summary>The three tones of a side: middle, dark, light.</summary>
public readonly record struct Tones(Vector3 Middle, Vector3 Dark, Vector3 Light)
{
    public static readonly Tones Blue = Of("2F6BE8", "1E4AB0", "6FA4FF");
    public static readonly Tones Red = Of("E03B30", "A3231F", "FF8368");
    public static readonly Tones Neither = Of("8E97A8", "666F80", "B9C2D0");

    /// <summary>
    /// Numbers other than 0 and 1 give Neither, among them the 2 of a grey team.
    /// </summary>
    public static Tones OfTeam(int team) => team switch { 0 => Blue, 1 => Red, _ => Neither };

    public static Tones Of(string middle, string dark, string light) =>
        new(Paint.Linear(Colour.Parse(middle)), Paint.Linear(Colour.Parse(dark)), Paint.Linear(Colour.Parse(light)));
}
