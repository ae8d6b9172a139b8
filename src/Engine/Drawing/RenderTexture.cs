using System.Numerics;

namespace OrvEngine;

/// <summary>A picture that a camera draws into and an image of the interface shows.</summary>
public sealed class RenderTexture(int width, int height) : Texture, IDisposable
{
    public override Vector2 Size { get; } = new(width, height);

    /// <summary>The renderer frees its part when this is set.</summary>
    public bool Released { get; private set; }

    public void Dispose() => Released = true;
}
