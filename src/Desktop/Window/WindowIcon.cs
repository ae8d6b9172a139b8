/*
 * Draws the crest's SVG into a square bitmap and hands that to SDL as the window's icon. Without
 * the drawing, the window keeps the icon it has.
 */
using OrvEngine;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace OrvDesktop;

/// <summary>The game's crest, as the system shows it in title bar and task bar.</summary>
static unsafe class WindowIcon
{
    const string Drawing = "art/kit/crest";
    const int Side = 128;

    public static void Set(SDL_Window* window, ContentStore content)
    {
        if (content.ReadText(Drawing + ".svg") is not { } svg) return;
        using var crest = Drawings.Read(Drawing, svg);
        using var bitmap = new SKBitmap(Side, Side, SKColorType.Bgra8888, SKAlphaType.Unpremul);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        // The width alone sets the scale: a crest 64 wide is drawn at 2.
        canvas.Scale(Side / crest.CullRect.Width);
        canvas.DrawPicture(crest);
        // The surface borrows the bitmap's pixels, so it has to go before the bitmap does.
        var surface = SDL_CreateSurfaceFrom(Side, Side, SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888, bitmap.GetPixels(),
            bitmap.RowBytes);
        SDL_SetWindowIcon(window, surface);
        SDL_DestroySurface(surface);
    }
}
