using System.Numerics;

namespace OrvEngine;

/// <summary>A picture that code gives: a camera's view, a downloaded image.</summary>
public sealed class RawImage : Graphic
{
    public Texture? Texture { get; set; }

    public override Vector2 NativeSize => Texture?.Size ?? Rect.Size;
}
