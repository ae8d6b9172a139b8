using System.Numerics;

namespace OrvEngine;

public enum FillFrom { All, Left, Right, Bottom, Top, Turn }

/// <summary>A drawing: whole, or cut in nine so that its corners keep their shape.</summary>
public sealed class Image : Graphic
{
    /// <summary>From the middle of the shine to its edge, as a share of the width.</summary>
    public const float ShineWidth = .18f;

    const float ShineSeconds = .7f, ShineEvery = 2.2f;

    float? mCornerScale, mSwept;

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

    /// <summary>A band of light runs over it now and then.</summary>
    public bool Shines { get; set; }

    /// <summary>Where a band of light is, as a share of the width; null, or outside 0 to 1, when none runs.</summary>
    public float? ShineAt =>
        (mSwept ?? (Shines ? (float)(Time.RealNow % ShineEvery) / ShineSeconds : null)) * (1 + 2 * ShineWidth) - ShineWidth;

    public override Vector2 NativeSize => Sprite?.Size ?? Rect.Size;

    /// <summary>Lets that band run over it once, now.</summary>
    public void Sweep(float seconds) => Tweens.Run(seconds, share => mSwept = share < 1 ? share : null, Ease.Linear, this);
}
