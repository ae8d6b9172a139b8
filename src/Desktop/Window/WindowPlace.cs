using System.Drawing;

namespace OrvDesktop;

/// <summary>Where the window lies on the desktop, without its frame.</summary>
/// <param name="Maximized">It fills the screen; the bounds are then those that it goes back to.</param>
sealed record WindowPlace(int X, int Y, int Width, int Height, bool Maximized = false)
{
    /// <summary>Below this the smallest texts can't be read.</summary>
    public static readonly Size Least = new(300, 540);

    // The system tells the size of its frame only once the window shows. These are for a scaling of 100 %.
    const int TitleBar = 40, LowerEdge = 8;

    /// <summary>The first window: in the middle of the usable screen, as large as wanted or as fits, in the same shape.</summary>
    public static WindowPlace First(Size wanted, Rectangle usable, float scaling = 1)
    {
        var room = InsideFrame(usable, scaling);
        var scale = MathF.Min(1, MathF.Min(room.Width / (float)wanted.Width, room.Height / (float)wanted.Height));
        var (width, height) = ((int)MathF.Round(wanted.Width * scale), (int)MathF.Round(wanted.Height * scale));
        return new WindowPlace(room.X + (room.Width - width) / 2, room.Y + (room.Height - height) / 2, width, height)
            .Within(usable, scaling);
    }

    /// <summary>The same place, cut and moved until it lies on the usable screen, which may be another one by now.</summary>
    public WindowPlace Within(Rectangle usable, float scaling = 1)
    {
        if (Width >= Least.Width && Height >= Least.Height && usable.Contains(new Rectangle(X, Y, Width, Height))) return this;
        var room = InsideFrame(usable, scaling);
        var width = Math.Max(Least.Width, Math.Min(Width, room.Width));
        var height = Math.Max(Least.Height, Math.Min(Height, room.Height));
        // On a screen that is too small even for the least size, the title bar stays in reach.
        var x = Math.Max(room.Left, Math.Min(X, room.Right - width));
        var y = Math.Max(room.Top, Math.Min(Y, room.Bottom - height));
        return new(x, y, width, height, Maximized);
    }

    static Rectangle InsideFrame(Rectangle usable, float scaling)
    {
        var (above, below) = ((int)(TitleBar * scaling), (int)(LowerEdge * scaling));
        return usable with { Y = usable.Y + above, Height = usable.Height - above - below };
    }
}
