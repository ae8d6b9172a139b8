using System.Numerics;

namespace OrvEngine;

public enum FillFrom { All, Left, Right, Bottom, Top, Turn }

/// <summary>A drawing: whole, or cut in nine so that its corners keep their shape.</summary>
public sealed class Image : Graphic
{
    float? mCornerScale;

    public Sprite? Sprite { get; set; }

    /// <summary>Size of the corners. Strips, which are cut only from left to right, take it from their height.</summary>
    public float CornerScale
    {
        get => mCornerScale ?? (Sprite is { Margins: { Y: 0, W: 0 } } strip ? Rect.Size.Y / strip.Size.Y : 1);
        set => mCornerScale = value;
    }

    /// <summary>Which share of it shows.</summary>
    public float Fill { get; set; } = 1;

    public FillFrom FillFrom { get; set; }

    public override Vector2 NativeSize => Sprite?.Size ?? Rect.Size;
}
