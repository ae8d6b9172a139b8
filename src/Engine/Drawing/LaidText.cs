using System.Numerics;

namespace OrvEngine;

/// <summary>Everything that decides where the letters of a text stand. One that is being typed grows at its end.</summary>
public readonly record struct TextShape(
    string Value, FontCut Cut, float Size, Vector2 Box, int Align, int Lines, float Lead, bool Markup,
    IReadOnlyDictionary<string, float>? Icons = null, bool Typed = false);

/// <summary>A letter in its place: the left end of its baseline, from the lower left corner of the text's box.</summary>
public readonly record struct Letter(FontFace Face, ushort Glyph, float Size, Vector2 Base, Colour? Colour);

/// <summary>A drawing that stands between letters.</summary>
public readonly record struct InlineIcon(Sprite Sprite, Vector2 Corner, Vector2 Size);

/// <summary>The room of one sign on its line, spaces included, from the lower left corner of the text's box.</summary>
public readonly record struct LetterRoom(float Left, float Right, float Middle);

/// <summary>A text whose letters have their places.</summary>
public sealed class LaidText
{
    public required TextShape Shape { get; init; }

    public required IReadOnlyList<Letter> Letters { get; init; }

    public required IReadOnlyList<InlineIcon> Icons { get; init; }

    public required int LineCount { get; init; }

    /// <summary>A word was longer than a line, even in the smallest letters.</summary>
    public required bool SplitsWord { get; init; }

    /// <summary>How much it had to shrink.</summary>
    public required float Scale { get; init; }

    /// <summary>What it covers.</summary>
    public required Vector2 Size { get; init; }
}
