using System.Text;
using SkiaSharp;

namespace OrvEngine;

/// <summary>A font whose signs are looked up and measured once.</summary>
public sealed class FontFace
{
    // Advances are measured large and scaled, so a text of any size has the same shape.
    const float MeasureSize = 256;

    static readonly Dictionary<FontCut, string> sFiles = new()
    {
        [FontCut.Heavy] = "OpenSans-ExtraBold.ttf",
        [FontCut.HeavyNarrow] = "OpenSans_SemiCondensed-ExtraBold.ttf",
        [FontCut.Bold] = "OpenSans-Bold.ttf",
        [FontCut.SemiBold] = "OpenSans-SemiBold.ttf",
    };

    // Texts are set sign by sign from left to right. These scripts run the other way, or their signs join and change places:
    // the parts of Korean syllables, Hebrew to Sinhala, Tibetan and Burmese, Khmer and Mongolian, and smaller ones of Asia and
    // Africa. Thai, Lao and whole Korean syllables lie between them.
    static readonly (int First, int Behind)[] sRearranged =
    [
        (0x590, 0xE00), (0xF00, 0x10A0), (0x1100, 0x1200), (0x1700, 0x18B0), (0x1900, 0x1950), (0x1A00, 0x1AB0),
        (0x1B00, 0x1C50), (0xA800, 0xA900), (0xA930, 0xAA80), (0xAAE0, 0xAB00), (0xABC0, 0xAC00), (0xD7B0, 0xD800),
        (0xFB1D, 0xFE00), (0xFE70, 0xFEFF), (0x10800, 0x12000), (0x1E800, 0x1F000),
    ];

    static readonly Dictionary<FontCut, FontFace> sCuts = [];
    static readonly Dictionary<Handwriting, SystemFonts> sSystemFonts = [];
    static Handwriting sHandwriting = Handwriting.Simplified;

    readonly Dictionary<Rune, FontSign> mSigns = [];
    readonly SKFont mFont;

    internal FontFace(SKTypeface typeface)
    {
        Typeface = typeface;
        mFont = new(typeface, MeasureSize) { Subpixel = true, Hinting = SKFontHinting.None };
    }

    public SKTypeface Typeface { get; }

    public static FontFace Of(FontCut cut)
    {
        if (sCuts.TryGetValue(cut, out var face)) return face;
        var file = Path.Combine(AppContext.BaseDirectory, "fonts", sFiles[cut]);
        return sCuts[cut] = new(SKTypeface.FromFile(file) ?? throw new FileNotFoundException("A font is missing.", file));
    }

    /// <summary>Decides which of the system's fonts help out in texts that are laid from now on.</summary>
    public static void Prefer(Handwriting handwriting)
    {
        if (handwriting == sHandwriting) return;
        sHandwriting = handwriting;
        foreach (var face in sCuts.Values) face.mSigns.Clear();
    }

    /// <summary>Every sign of the text is in some font of this machine and can be read where a text puts it.</summary>
    public static bool CanDraw(string text) => text.EnumerateRunes().All(rune => !IsRearranged(rune.Value)
        && Of(FontCut.Bold).Find(rune) is { Glyph: not 0 } sign && (Rune.IsWhiteSpace(rune) || sign.Face.HasOutline(sign.Glyph)));

    /// <summary>The sign of this font or, where it has none, of a font of the system.</summary>
    public FontSign Find(Rune rune)
    {
        if (mSigns.TryGetValue(rune, out var sign)) return sign;
        var face = Has(rune) ? this : Helper(rune) ?? this;
        var glyph = face.mFont.GetGlyph(rune.Value);
        return mSigns[rune] = new(face, glyph, face.mFont.GetGlyphWidths([glyph])[0] / MeasureSize);
    }

    public bool Has(Rune rune) => mFont.ContainsGlyph(rune.Value);

    static bool IsRearranged(int sign) => Array.Exists(sRearranged, script => sign >= script.First && sign < script.Behind);

    // Coloured pictures and fillers have none, and leave a gap.
    bool HasOutline(ushort glyph)
    {
        using var outline = mFont.GetGlyphPath(glyph);
        return outline is { IsEmpty: false };
    }

    static FontFace? Helper(Rune rune)
    {
        if (Rune.IsControl(rune)) return null;
        if (!sSystemFonts.TryGetValue(sHandwriting, out var fonts)) sSystemFonts[sHandwriting] = fonts = new(sHandwriting);
        return fonts.With(rune);
    }
}

/// <summary>A sign of a font; its advance is that of a letter of size 1.</summary>
public readonly record struct FontSign(FontFace Face, ushort Glyph, float Advance);
