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
