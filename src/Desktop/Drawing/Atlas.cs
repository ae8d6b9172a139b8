using System.Numerics;
using OrvEngine;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace OrvDesktop;

/// <summary>Where something lies in the atlas, in pixels from its upper left corner.</summary>
/// <param name="Offset">For a letter: from its place on the baseline to the lower left corner of its picture.</param>
readonly record struct Spot(int X, int Y, int Width, int Height, Vector2 Offset);

/// <summary>One picture of all drawings and letters in use, each drawn for the size at which it is shown.</summary>
sealed unsafe class Atlas : IDisposable
{
    /// <summary>Letters stand at quarters of a pixel, so that words keep their spacing when they are small.</summary>
    public const int Phases = 4;

    const int Gap = 1, LargestSide = 8192;
    const float OutlineWidth = 0.085f, OutlineDrop = 0.075f;

    readonly record struct LetterKey(FontFace Face, ushort Glyph, float Size, int Phase, bool Outline);

    readonly record struct DrawingKey(Sprite Sprite, int Width, int Height);

    sealed class Shelf(int y, int height)
    {
        public readonly int Y = y, Height = height;
        public int Used = Gap;
    }

    readonly GL mGl;
    readonly DrawingStore mStore;
    readonly Dictionary<LetterKey, Spot> mLetters = [];
    readonly Dictionary<DrawingKey, Spot> mDrawings = [];
    readonly List<Shelf> mShelves = [];
    readonly SKPaint mFill = new() { Color = SKColors.White, IsAntialias = true };
    readonly SKPaint mStroke = new()
    {
        Color = SKColors.White, IsAntialias = true, Style = SKPaintStyle.StrokeAndFill, StrokeJoin = SKStrokeJoin.Round,
    };

    SKBitmap mBitmap = null!;
    SKCanvas mCanvas = null!;
    int mBottom;
    SKRectI mFresh;

    public Atlas(GL gl, DrawingStore store, int side)
    {
        (mGl, mStore) = (gl, store);
        Begin(side);
    }

    public uint Texture { get; private set; }

    public int Side { get; private set; }

    /// <summary>A plain white place, for surfaces of one colour.</summary>
    public Spot White { get; private set; }

    /// <summary>Something found no place; the frame has to be painted again after a new beginning.</summary>
    public bool Full { get; private set; }

    /// <summary>Forgets everything; larger, if that was not enough before.</summary>
    public void Restart(bool larger) => Begin(larger ? Math.Min(Side * 2, LargestSide) : Side);

    public Spot Letter(FontFace face, ushort glyph, float size, int phase, bool outline)
    {
        var key = new LetterKey(face, glyph, size, phase, outline);
        if (!mLetters.TryGetValue(key, out var spot)) mLetters[key] = spot = DrawLetter(key);
        return spot;
    }

    public Spot Drawing(Sprite sprite, int width, int height)
    {
        var key = new DrawingKey(sprite, Math.Max(width, 1), Math.Max(height, 1));
        if (!mDrawings.TryGetValue(key, out var spot)) mDrawings[key] = spot = DrawDrawing(key);
        return spot;
    }

    /// <summary>Hands what is new to the graphics card.</summary>
    public void Upload()
    {
        if (mFresh.IsEmpty) return;
        mCanvas.Flush();
        mGl.BindTexture(TextureTarget.Texture2D, Texture);
        mGl.PixelStore(PixelStoreParameter.UnpackRowLength, Side);
        var first = (byte*)mBitmap.GetPixels() + (mFresh.Top * Side + mFresh.Left) * 4;
        mGl.TexSubImage2D(TextureTarget.Texture2D, 0, mFresh.Left, mFresh.Top, (uint)mFresh.Width, (uint)mFresh.Height,
            PixelFormat.Rgba, PixelType.UnsignedByte, first);
        mGl.PixelStore(PixelStoreParameter.UnpackRowLength, 0);
        mFresh = SKRectI.Empty;
    }

    public void Dispose()
    {
        mGl.DeleteTexture(Texture);
        mCanvas.Dispose();
        mBitmap.Dispose();
        mFill.Dispose();
        mStroke.Dispose();
    }

    void Begin(int side)
    {
        mLetters.Clear();
        mDrawings.Clear();
        mShelves.Clear();
        (mBottom, Full) = (Gap, false);
        if (side != Side)
        {
            Side = side;
            mCanvas?.Dispose();
            mBitmap?.Dispose();
            mBitmap = new(new SKImageInfo(side, side, SKColorType.Rgba8888, SKAlphaType.Premul));
            mCanvas = new(mBitmap);
            if (Texture != 0) mGl.DeleteTexture(Texture);
            Texture = mGl.MakeTexture((uint)side, (uint)side);
        }
        mCanvas.Clear();
        mFresh = new(0, 0, side, side);
        var white = Place(4, 4);
        mCanvas.DrawRect(white.X, white.Y, white.Width, white.Height, mFill);
        White = new(white.X + 1, white.Y + 1, 2, 2, default);
    }

    Spot DrawLetter(LetterKey key)
    {
        using var font = new SKFont(key.Face.Typeface, key.Size) { Subpixel = true, Hinting = SKFontHinting.None };
        using var path = font.GetGlyphPath(key.Glyph);
        if (path == null || path.IsEmpty) return default;
        var line = key.Outline ? key.Size * OutlineWidth : 0;
        var drop = key.Outline ? key.Size * OutlineDrop : 0;
        var shift = key.Phase / (float)Phases;
        var bounds = path.TightBounds;
        var left = (int)MathF.Floor(bounds.Left + shift - line);
        var top = (int)MathF.Floor(bounds.Top - line);
        var width = (int)MathF.Ceiling(bounds.Right + shift + line) - left;
        var height = (int)MathF.Ceiling(bounds.Bottom + line + drop) - top;
        var spot = Place(width, height);
        if (spot.Width == 0) return spot;
        mCanvas.Save();
        mCanvas.Translate(spot.X - left + shift, spot.Y - top);
        if (key.Outline)
        {
            mStroke.StrokeWidth = line * 2;
            mCanvas.DrawPath(path, mStroke);
            mCanvas.Translate(0, drop);
            mCanvas.DrawPath(path, mStroke);
        }
        else mCanvas.DrawPath(path, mFill);
        mCanvas.Restore();
        return spot with { Offset = new(left, -top - height) };
    }

    Spot DrawDrawing(DrawingKey key)
    {
        var spot = Place(key.Width, key.Height);
        if (spot.Width == 0) return spot;
        mCanvas.Save();
        mCanvas.ClipRect(new(spot.X, spot.Y, spot.X + spot.Width, spot.Y + spot.Height));
        mCanvas.Translate(spot.X, spot.Y);
        mCanvas.Scale(key.Width / key.Sprite.Size.X, key.Height / key.Sprite.Size.Y);
        mCanvas.DrawPicture(mStore.PictureOf(key.Sprite));
        mCanvas.Restore();
        return spot;
    }

    // Things of similar height share a shelf.
    Spot Place(int width, int height)
    {
        var shelf = mShelves.Find(shelf => shelf.Height >= height && shelf.Height <= height * 5 / 4 + 2 && Fits(shelf));
        if (shelf == null && mBottom + height + Gap <= Side && width + 2 * Gap <= Side)
        {
            mShelves.Add(shelf = new(mBottom, height));
            mBottom += height + Gap;
        }
        shelf ??= mShelves.Find(shelf => shelf.Height >= height && Fits(shelf));
        if (shelf == null)
        {
            Full = true;
            return default;
        }
        var spot = new Spot(shelf.Used, shelf.Y, width, height, default);
        shelf.Used += width + Gap;
        var box = new SKRectI(spot.X, spot.Y, spot.X + width, spot.Y + height);
        mFresh = mFresh.IsEmpty ? box : SKRectI.Union(mFresh, box);
        return spot;

        bool Fits(Shelf shelf) => shelf.Used + width + Gap <= Side;
    }
}
