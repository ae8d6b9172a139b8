using OrvEngine;
using SkiaSharp;

namespace OrvDesktop;

/// <summary>Puts many pictures side by side on a few sheets, each above its name.</summary>
static class ContactSheet
{
    const int Columns = 5, Rows = 2, PictureWidth = 392, Gap = 8, NameHeight = 26, NameSize = 17;

    /// <summary>Writes "sheet-1.png" and so on into the folder, in place of those that were there.</summary>
    public static void Save(string folder, IReadOnlyList<string> pictures)
    {
        if (pictures.Count < 2) return;
        foreach (var old in Directory.GetFiles(folder, "sheet-*.png")) File.Delete(old);
        foreach (var (number, group) in pictures.Chunk(Columns * Rows).Index())
            SaveSheet(Path.Combine(folder, $"sheet-{number + 1}.png"), group);
    }

    static void SaveSheet(string path, string[] pictures)
    {
        var size = SKBitmap.DecodeBounds(pictures[0]);
        var pictureHeight = PictureWidth * size.Height / size.Width;
        var cell = new SKSizeI(PictureWidth + Gap, pictureHeight + NameHeight);
        var rows = (pictures.Length + Columns - 1) / Columns;
        using var sheet = new SKBitmap(Math.Min(pictures.Length, Columns) * cell.Width, rows * cell.Height);
        using var canvas = new SKCanvas(sheet);
        using var font = new SKFont(FontFace.Of(TextStyle.Paper.Cut).Typeface, NameSize);
        using var ink = new SKPaint { Color = SKColors.White, IsAntialias = true };
        canvas.Clear(SKColors.Black);
        foreach (var (place, file) in pictures.Index())
        {
            using var picture = SKImage.FromEncodedData(file);
            var box = SKRect.Create(place % Columns * cell.Width, place / Columns * cell.Height, PictureWidth, pictureHeight);
            canvas.DrawImage(picture, box, new SKSamplingOptions(SKCubicResampler.Mitchell));
            var name = Path.GetFileNameWithoutExtension(file);
            canvas.DrawText(name, box.MidX, box.Bottom + NameSize, SKTextAlign.Center, font, ink);
        }
        using var output = File.Create(path);
        sheet.Encode(output, SKEncodedImageFormat.Png, 100);
    }
}
