using System.Numerics;

namespace OrvEngine;

public enum Gloss { Cloth, Metal, Glow, Flow }

/// <summary>What a face is painted with: a colour, or one of the three tones that each figure brings along.</summary>
public readonly record struct Paint(Vector3 Colour, Gloss Gloss, int Tone = 0)
{
    static readonly string[] sMetals = ["steel", "steel2", "gold", "gold2", "ivory"];

    public static Paint Of(string name, Colour colour) => new(Linear(colour), GlossOf(name), ToneOf(name));

    /// <summary>Colours are lit in linear light.</summary>
    public static Vector3 Linear(Colour colour) =>
        new(MathF.Pow(colour.R, 2.2f), MathF.Pow(colour.G, 2.2f), MathF.Pow(colour.B, 2.2f));

    static Gloss GlossOf(string name)
    {
        if (name.StartsWith("glow", StringComparison.Ordinal)) return Gloss.Glow;
        if (name.StartsWith("flow", StringComparison.Ordinal)) return Gloss.Flow;
        return sMetals.Contains(name) ? Gloss.Metal : Gloss.Cloth;
    }

    static int ToneOf(string name) => name switch { "team" => 1, "team2" => 2, "team3" => 3, _ => 0 };
}

/// <summary>The three tones of a side: middle, dark, light.</summary>
public readonly record struct Tones(Vector3 Middle, Vector3 Dark, Vector3 Light)
{
    public static readonly Tones Blue = Of("2F6BE8", "1E4AB0", "6FA4FF");
    public static readonly Tones Red = Of("E03B30", "A3231F", "FF8368");
    public static readonly Tones Neither = Of("8E97A8", "666F80", "B9C2D0");

    public static Tones OfTeam(int team) => team switch { 0 => Blue, 1 => Red, _ => Neither };

    public static Tones Of(string middle, string dark, string light) =>
        new(Paint.Linear(Colour.Parse(middle)), Paint.Linear(Colour.Parse(dark)), Paint.Linear(Colour.Parse(light)));
}
