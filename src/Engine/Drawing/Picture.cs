using System.Numerics;
using SkiaSharp;

namespace OrvEngine;

/// <summary>A picture that was read from a file or came over the network. Whoever reads it gives it back.</summary>
public sealed class Picture : Texture, IDisposable
{
    Picture(Vector2 size, byte[] pixels) => (Size, Pixels) = (size, pixels);

    public override Vector2 Size { get; }

    /// <summary>Red, green, blue and opacity, a byte each and premultiplied, row by row from the lowest.</summary>
    public byte[] Pixels { get; }

    /// <summary>The renderer frees its part when this is set.</summary>
    public bool Released { get; private set; }

    public static Picture White() => new(Vector2.One, [255, 255, 255, 255]);

    /// <summary>Reads a PNG, JPEG or bitmap file; none when it is no picture.</summary>
    public static Picture? Decode(byte[] file)
    {
        var shape = SKBitmap.DecodeBounds(file);
        if (shape.IsEmpty) return null;
        using var picture = SKBitmap.Decode(file, shape.WithColorType(SKColorType.Rgba8888).WithAlphaType(SKAlphaType.Premul));
        if (picture == null) return null;
        var row = picture.Width * 4;
        var pixels = new byte[row * picture.Height];
        for (var y = 0; y < picture.Height; y++)
            picture.GetPixelSpan().Slice(y * picture.RowBytes, row).CopyTo(pixels.AsSpan((picture.Height - 1 - y) * row));
        return new(new(picture.Width, picture.Height), pixels);
    }

    public void Dispose() => Released = true;
}
