/*
 * Keeps the window's place in a file of the data folder between runs. Restore reads it, fits it to
 * a display and notes the result in mOpenedAt; Remember falls back on that note and writes nothing
 * until Restore has set it.
 */
using System.Drawing;
using System.Numerics;
using OrvEngine;
using SDL;
using static SDL.SDL3;

namespace OrvDesktop;

/// <summary>Puts the window where the player left it, or where it fits the first time.</summary>
sealed unsafe class WindowMemory(string dataFolder)
{
    const string Key = "place";

    readonly SaveFile mFile = new(Path.Combine(dataFolder, "window.json"));
    WindowPlace? mOpenedAt;

    public void Restore(SDL_Window* window, Vector2 wanted)
    {
        var left = mFile.Get<WindowPlace?>(Key, null);
        var display = left == null ? SDL_GetPrimaryDisplay() : DisplayOf(left);
        SDL_Rect bounds;
        if (!SDL_GetDisplayUsableBounds(display, &bounds)) return;
        var usable = new Rectangle(bounds.x, bounds.y, bounds.w, bounds.h);
        // SDL gives 0 when it can't tell the scale, which becomes 1 here. A wanted size of 400 x
        // 720 at 1.5 asks for 600 x 1080; a remembered place isn't multiplied again.
        var scaling = MathF.Max(1, SDL_GetDisplayContentScale(display));
        wanted *= scaling;
        mOpenedAt = left?.Within(usable, scaling) ?? WindowPlace.First(new((int)wanted.X, (int)wanted.Y), usable, scaling);
        SDL_SetWindowSize(window, mOpenedAt.Width, mOpenedAt.Height);
        SDL_SetWindowPosition(window, mOpenedAt.X, mOpenedAt.Y);
        if (mOpenedAt.Maximized) SDL_MaximizeWindow(window);
        // Window systems may carry out these requests later, so this waits for them.
        SDL_SyncWindow(window);
    }

    public void Remember(SDL_Window* window)
    {
        var flags = SDL_GetWindowFlags(window);
        if (mOpenedAt == null || flags.HasFlag(SDL_WindowFlags.SDL_WINDOW_MINIMIZED)) return;
        int x, y, width, height;
        SDL_GetWindowPosition(window, &x, &y);
        SDL_GetWindowSize(window, &width, &height);
        // Wayland tells nobody where a window lies.
        if (SDL_GetCurrentVideoDriver() == "wayland") (x, y) = (mOpenedAt.X, mOpenedAt.Y);
        var fillsScreen = (flags & (SDL_WindowFlags.SDL_WINDOW_MAXIMIZED | SDL_WindowFlags.SDL_WINDOW_FULLSCREEN)) != 0;
        // A window that fills the screen would report the screen's bounds, so those from its
        // opening are kept. Full screen comes back as maximized.
        mFile.Set(Key, fillsScreen ? mOpenedAt with { Maximized = true } : new(x, y, width, height));
    }

    // The nearest one, if the place lies on none any more.
    static SDL_DisplayID DisplayOf(WindowPlace place)
    {
        var bounds = new SDL_Rect { x = place.X, y = place.Y, w = place.Width, h = place.Height };
        return SDL_GetDisplayForRect(&bounds);
    }
}
