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
    public static bool CanDraw(string text) =>
        text.EnumerateRunes().All(rune => !IsRearranged(rune.Value) && Of(FontCut.Bold).Find(rune).Glyph != 0);

    /// <summary>The sign of this font or, where it has none, of a font of the system.</summary>
    public FontSign Find(Rune rune)
    {
        if (mSigns.TryGetValue(rune, out var sign)) return sign;
        var face = Has(rune) ? this : Helper(rune) ?? this;
        var glyph = face.mFont.GetGlyph(rune.Value);
        return mSigns[rune] = new(face, glyph, face.mFont.GetGlyphWidths([glyph])[0] / MeasureSize);
    }

    public bool Has(Rune rune) => mFont.ContainsGlyph(rune.Value);

    // Texts are set sign by sign from left to right. Hebrew and Arabic run the other way. From India to Cambodia signs join and
    // change places, but not in Thai and Lao, which lie between the others.
    static bool IsRearranged(int sign) => sign is >= 0x590 and < 0xE00 or >= 0xF00 and < 0x10A0 or >= 0x1780 and < 0x1800
        or >= 0xFB1D and < 0xFE00 or >= 0xFE70 and < 0xFEFF;

    static FontFace? Helper(Rune rune)
    {
        if (Rune.IsControl(rune)) return null;
        if (!sSystemFonts.TryGetValue(sHandwriting, out var fonts)) sSystemFonts[sHandwriting] = fonts = new(sHandwriting);
        return fonts.With(rune);
    }
}

/// <summary>A sign of a font; its advance is that of a letter of size 1.</summary>
public readonly record struct FontSign(FontFace Face, ushort Glyph, float Advance);
