/*
 * Scales pictures into equal cells of a grid and writes them as PNG sheets. Save picks the number
 * of columns and cuts the list into chunks. SaveSheet lays out one chunk, and can also be called
 * by itself.
 */
using OrvEngine;
using SkiaSharp;

namespace OrvDesktop;

/// <summary>Puts many pictures side by side on a few sheets, each above its name.</summary>
static class ContactSheet
{
    const int TallColumns = 5, WideColumns = 2, Rows = 2, SheetWidth = 2000, Gap = 8, NameHeight = 26, NameSize = 17;

    /// <summary>Writes "sheet-1.png" and so on into the folder, in place of those that were there.</summary>
    public static void Save(string folder, IReadOnlyList<string> pictures)
    {
        // Returns before the deletion, so with fewer than two pictures the old sheets stay.
        if (pictures.Count < 2) return;
        foreach (var old in Directory.GetFiles(folder, "sheet-*.png")) File.Delete(old);
        var size = SKBitmap.DecodeBounds(pictures[0]).Size;
        // The first picture decides for all: upright ones go ten to a sheet, others four.
        var columns = size.Width < size.Height ? TallColumns : WideColumns;
        foreach (var (number, group) in pictures.Chunk(columns * Rows).Index())
            SaveSheet(Path.Combine(folder, $"sheet-{number + 1}.png"), group, columns);
    }

    /// <summary>All of them on one sheet.</summary>
    public static void SaveSheet(string path, string[] pictures, int columns)
    {
        // Five columns give 2000 / 5 - 8 = 392 pixels; a picture of other proportions than the
        // first is stretched to the same box.
        var (whole, width) = (SKBitmap.DecodeBounds(pictures[0]).Size, SheetWidth / columns - Gap);
        var size = new SKSizeI(width, width * whole.Height / whole.Width);
        var cell = new SKSizeI(size.Width + Gap, size.Height + NameHeight);
        // Rounds up: seven pictures in five columns take (7 + 4) / 5 = 2 rows.
        var rows = (pictures.Length + columns - 1) / columns;
        using var sheet = new SKBitmap(Math.Min(pictures.Length, columns) * cell.Width, rows * cell.Height);
        using var canvas = new SKCanvas(sheet);
        using var font = new SKFont(FontFace.Of(TextStyle.Paper.Cut).Typeface, NameSize);
        using var ink = new SKPaint { Color = SKColors.White, IsAntialias = true };
        canvas.Clear(SKColors.Black);
        foreach (var (place, file) in pictures.Index())
        {
            using var picture = SKImage.FromEncodedData(file);
            var box = SKRect.Create(place % columns * cell.Width, place / columns * cell.Height, size.Width, size.Height);
            canvas.DrawImage(picture, box, new SKSamplingOptions(SKCubicResampler.Mitchell));
            var name = Path.GetFileNameWithoutExtension(file);
            // The height given is the baseline, so the letters stand below the picture, within
            // NameHeight.
            canvas.DrawText(name, box.MidX, box.Bottom + NameSize, SKTextAlign.Center, font, ink);
        }
        using var output = File.Create(path);
        sheet.Encode(output, SKEncodedImageFormat.Png, 100);
    }
}
