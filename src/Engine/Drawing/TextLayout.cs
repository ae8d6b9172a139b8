using SkiaSharp;

namespace OrvEngine;

/// <summary>Measures and places letters.</summary>
public static class TextLayout
{
    static readonly Dictionary<FontCut, string> sFiles = new()
    {
        [FontCut.Heavy] = "OpenSans-ExtraBold.ttf",
        [FontCut.HeavyNarrow] = "OpenSans_SemiCondensed-ExtraBold.ttf",
        [FontCut.Bold] = "OpenSans-Bold.ttf",
        [FontCut.SemiBold] = "OpenSans-SemiBold.ttf",
    };

    static readonly Dictionary<FontCut, SKTypeface> sFaces = [];

    /// <summary>Width of a text on one line.</summary>
    public static float Measure(string text, FontCut cut, float size)
    {
        using var font = new SKFont(Face(cut), size) { Subpixel = true };
        return font.MeasureText(text);
    }

    public static SKTypeface Face(FontCut cut)
    {
        if (sFaces.TryGetValue(cut, out var face)) return face;
        var folder = Path.Combine(AppContext.BaseDirectory, "fonts");
        return sFaces[cut] = SKTypeface.FromFile(Path.Combine(folder, sFiles[cut])) ?? SKTypeface.Default;
    }
}
