using OrvEngine;
using SkiaSharp;

namespace OrvDesktop;

/// <summary>A letter's shape, read once for all sizes. Several threads may draw it at once.</summary>
sealed class LetterShape : IDisposable
{
    public const float Size = 64;

    /// <summary>A share of the size.</summary>
    public const float OutlineWidth = 0.085f;

    // The largest letters are drawn so many times as large as the shape.
    const float Fineness = 4;

    readonly Lazy<SKPath> mOutline;

    public LetterShape(FontFace face, ushort glyph)
    {
        using var font = new SKFont(face.Typeface, Size) { Subpixel = true, Hinting = SKFontHinting.None };
        Path = Settled(font.GetGlyphPath(glyph));
        Bounds = Path.TightBounds;
        mOutline = new(Widen);
    }

    public SKPath Path { get; }

    public SKRect Bounds { get; }

    /// <summary>The letter with its outline around it.</summary>
    public SKPath Outline => mOutline.Value;

    public void Dispose()
    {
        Path.Dispose();
        if (mOutline.IsValueCreated) Outline.Dispose();
    }

    // A path works its bounds out when first asked, which the threads that share it must not do at once.
    static SKPath Settled(SKPath? path)
    {
        _ = path?.Bounds;
        return path ?? new();
    }

    SKPath Widen()
    {
        using var pen = new SKPaint
        {
            Style = SKPaintStyle.StrokeAndFill, StrokeJoin = SKStrokeJoin.Round, StrokeWidth = Size * OutlineWidth * 2,
        };
        return Settled(pen.GetFillPath(Path, Fineness));
    }
}
