using System.Collections.Concurrent;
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

    const int Gap = Shelves.Gap, LargestSide = 8192;
    const float OutlineDrop = 0.075f;

    // A larger drawing is drawn in bands, so that several cores share it.
    const int PixelsInBand = 32 << 10;

    readonly record struct LetterKey(FontFace Face, ushort Glyph, float Size, int Phase, bool Outline);

    readonly record struct DrawingKey(Sprite Sprite, int Width, int Height);

    // What has its place and is not drawn yet: a drawing, the shape of a letter, or else plain white.
    readonly record struct Fresh(
        Spot Spot, SKMatrix Place, SKPicture? Drawing = null, LetterShape? Shape = null, bool Outline = false);

    // Rows of something fresh, counted with the gap around it.
    readonly record struct Band(Fresh Of, int Top, int Height);

    static readonly SKPaint sWhite = new() { Color = SKColors.White, IsAntialias = true };

    readonly GL mGl;
    readonly DrawingStore mStore;
    readonly Dictionary<LetterKey, Spot> mLetters = [];
    readonly Dictionary<DrawingKey, Spot> mDrawings = [];
    readonly Dictionary<(FontFace, ushort), LetterShape> mShapes = [];
    readonly List<Band> mFresh = [];
    Shelves mShelves = null!;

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

    /// <summary>Forgets everything, and goes on at this size.</summary>
    public void Restart(int side) => Begin(Math.Min(side, LargestSide));

    public Spot Letter(FontFace face, ushort glyph, float size, int phase, bool outline)
    {
        var key = new LetterKey(face, glyph, size, phase, outline);
        if (!mLetters.TryGetValue(key, out var spot)) mLetters[key] = spot = AddLetter(key);
        return spot;
    }

    public Spot Drawing(Sprite sprite, int width, int height)
    {
        var key = new DrawingKey(sprite, Math.Max(width, 1), Math.Max(height, 1));
        if (!mDrawings.TryGetValue(key, out var spot)) mDrawings[key] = spot = AddDrawing(key);
        return spot;
    }

    /// <summary>Draws what is new, on all cores, and hands it to the graphics card.</summary>
    public void Upload()
    {
        if (mFresh.Count == 0) return;
        var pictures = new SKBitmap[mFresh.Count];
        DrawFresh(pictures);
        mGl.BindTexture(TextureTarget.Texture2D, Texture);
        for (var i = 0; i < pictures.Length; i++)
        {
            using var picture = pictures[i];
            var (spot, top) = (mFresh[i].Of.Spot, mFresh[i].Top);
            mGl.TexSubImage2D(TextureTarget.Texture2D, 0, spot.X - Gap, spot.Y - Gap + top,
                (uint)picture.Width, (uint)picture.Height, PixelFormat.Rgba, PixelType.UnsignedByte, (void*)picture.GetPixels());
        }
        mFresh.Clear();
    }

    public void Dispose()
    {
        foreach (var shape in mShapes.Values) shape.Dispose();
        mGl.DeleteTexture(Texture);
    }

    void Begin(int side)
    {
        mLetters.Clear();
        mDrawings.Clear();
        mFresh.Clear();
        (mShelves, Full) = (new(side), false);
        if (side != Side)
        {
            Side = side;
            if (Texture != 0) mGl.DeleteTexture(Texture);
            Texture = mGl.MakeTexture((uint)side, (uint)side);
        }
        var white = Place(4, 4);
        Add(new(white, SKMatrix.Identity));
        White = new(white.X + 1, white.Y + 1, 2, 2, default);
    }

    void Add(Fresh fresh)
    {
        var (height, rows) = (fresh.Spot.Height + 2 * Gap, PixelsInBand / (fresh.Spot.Width + 2 * Gap));
        for (var top = 0; top < height; top += rows) mFresh.Add(new(fresh, top, Math.Min(rows, height - top)));
    }

    Spot AddLetter(LetterKey key)
    {
        if (!mShapes.TryGetValue((key.Face, key.Glyph), out var shape))
            mShapes[(key.Face, key.Glyph)] = shape = new(key.Face, key.Glyph);
        if (shape.Path.IsEmpty) return default;
        var outlineSize = key.Outline ? key.Size : 0;
        var (line, drop) = (outlineSize * LetterShape.OutlineWidth, outlineSize * OutlineDrop);
        var (shift, scale) = (key.Phase / (float)Phases, key.Size / LetterShape.Size);
        var bounds = SKMatrix.CreateScale(scale, scale).MapRect(shape.Bounds);
        var left = (int)MathF.Floor(bounds.Left + shift - line);
        var top = (int)MathF.Floor(bounds.Top - line);
        var width = (int)MathF.Ceiling(bounds.Right + shift + line) - left;
        var height = (int)MathF.Ceiling(bounds.Bottom + line + drop) - top;
        var spot = Place(width, height);
        if (spot.Width == 0) return spot;
        Add(new(spot, SKMatrix.CreateScaleTranslation(scale, scale, shift - left, -top), Shape: shape, Outline: key.Outline));
        return spot with { Offset = new(left, -top - height) };
    }

    Spot AddDrawing(DrawingKey key)
    {
        var spot = Place(key.Width, key.Height);
        var scale = SKMatrix.CreateScale(key.Width / key.Sprite.Size.X, key.Height / key.Sprite.Size.Y);
        if (spot.Width > 0) Add(new(spot, scale, mStore.PictureOf(key.Sprite)));
        return spot;
    }

    // One at a time, since some take a thousand times as long as others.
    void DrawFresh(SKBitmap[] pictures) => Parallel.ForEach(
        Partitioner.Create(Enumerable.Range(0, pictures.Length), EnumerablePartitionerOptions.NoBuffering),
        i => pictures[i] = Draw(mFresh[i]));

    // With the clear gap around it, which wipes out what lay there before.
    static SKBitmap Draw(Band band)
    {
        var fresh = band.Of;
        var (width, height) = (fresh.Spot.Width, fresh.Spot.Height);
        var picture = new SKBitmap(width + 2 * Gap, band.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(picture);
        canvas.Clear();
        canvas.Translate(Gap, Gap - band.Top);
        canvas.ClipRect(new(0, 0, width, height));
        canvas.Concat(fresh.Place);
        if (fresh.Drawing != null) canvas.DrawPicture(fresh.Drawing);
        else if (fresh.Shape != null) DrawLetter(canvas, fresh.Shape, fresh.Outline);
        else canvas.DrawColor(SKColors.White);
        return picture;
    }

    static void DrawLetter(SKCanvas canvas, LetterShape shape, bool outline)
    {
        canvas.DrawPath(outline ? shape.Outline : shape.Path, sWhite);
        if (!outline) return;
        canvas.Translate(0, LetterShape.Size * OutlineDrop);
        canvas.DrawPath(shape.Outline, sWhite);
    }

    Spot Place(int width, int height)
    {
        if (mShelves.Place(width, height) is var (x, y)) return new(x, y, width, height, default);
        Full = true;
        return default;
    }
}
