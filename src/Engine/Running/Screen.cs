using System.Numerics;

namespace OrvEngine;

/// <summary>Distances from the edges of the window, in pixels.</summary>
public readonly record struct Insets(float Left, float Top, float Right, float Bottom);

/// <summary>The window, and how the canvas of the interface lies in it.</summary>
/// <remarks>
/// The canvas is 1280 x 2304 units, taller in a tall window and a little wider in a wide one; in a window that is wider
/// still it stands in the middle.
/// </remarks>
public static class Screen
{
    public static readonly Vector2 Reference = new(1280, 2304);

    const float WidestShape = 0.75f;

    /// <summary>Pixels; y counts from the lower edge.</summary>
    public static Vector2 Size { get; set; } = new(640, 1152);

    /// <summary>What lies outside the safe area: behind a notch, a round corner or a bar of the system.</summary>
    public static Insets Unsafe { get; set; }

    public static float Aspect => Size.X / Size.Y;

    /// <summary>Pixels of one canvas unit.</summary>
    public static float Scale => Aspect < Reference.X / Reference.Y ? Size.X / Reference.X : Size.Y / Reference.Y;

    /// <summary>Canvas units that the interface may fill.</summary>
    public static Vector2 CanvasSize => new Vector2(MathF.Min(Size.X, Size.Y * WidestShape), Size.Y) / Scale;

    /// <summary>Interface and world share one space in which 100 canvas units are 1; the canvas lies around its origin.</summary>
    public const float UnitsPerWorld = 100;

    public static Vector2 WorldToScreen(Vector3 onCanvas) =>
        new Vector2(onCanvas.X, onCanvas.Y) * UnitsPerWorld * Scale + Size / 2;

    public static Vector3 ScreenToWorld(Vector2 pixel) => new((pixel - Size / 2) / (UnitsPerWorld * Scale), 0);
}
