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
    static readonly List<FontFace> sHelpers = [];
    static readonly IEnumerator<string> sFontFiles = FontFiles().GetEnumerator();

    readonly Dictionary<Rune, FontSign> mSigns = [];
    readonly SKFont mFont;

    FontFace(SKTypeface typeface)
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

    /// <summary>The sign of this font or, where it has none, of a font of the system.</summary>
    public FontSign Find(Rune rune)
    {
        if (mSigns.TryGetValue(rune, out var sign)) return sign;
        var face = Has(rune) ? this : Helper(rune) ?? this;
        var glyph = face.mFont.GetGlyph(rune.Value);
        return mSigns[rune] = new(face, glyph, face.mFont.GetGlyphWidths([glyph])[0] / MeasureSize);
    }

    bool Has(Rune rune) => mFont.ContainsGlyph(rune.Value);

    static FontFace? Helper(Rune rune)
    {
        if (sHelpers.Find(known => known.Has(rune)) is { } known) return known;
        if (SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, null, rune.Value) is { } match) sHelpers.Add(new(match));
        else
            while (sFontFiles.MoveNext())
            {
                if (SKTypeface.FromFile(sFontFiles.Current) is not { } face) continue;
                sHelpers.Add(new(face));
                if (sHelpers[^1].Has(rune)) break;
            }
        return sHelpers.Count > 0 && sHelpers[^1].Has(rune) ? sHelpers[^1] : null;
    }

    // Where the system cannot be asked by sign, its fonts are opened one by one, each only once.
    static IEnumerable<string> FontFiles()
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        var everywhere = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true };
        var folders = new[] { "/usr/share/fonts", "/usr/local/share/fonts", home + "/.local/share/fonts", home + "/.fonts" };
        return folders.Where(Directory.Exists)
            .SelectMany(folder => Directory.EnumerateFiles(folder, "*.?t?", everywhere))
            .OrderByDescending(file => file.Contains("Bold"));
    }
}

/// <summary>A sign of a font; its advance is that of a letter of size 1.</summary>
public readonly record struct FontSign(FontFace Face, ushort Glyph, float Advance);
