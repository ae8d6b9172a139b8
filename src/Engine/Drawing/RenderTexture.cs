using System.Numerics;

namespace OrvEngine;

/// <summary>A picture that a camera draws into and an image of the interface shows.</summary>
public sealed class RenderTexture(int width, int height) : Texture, IDisposable
{
    public override Vector2 Size { get; } = new(width, height);

    /// <summary>The renderer frees its part when this is set.</summary>
    public bool Released { get; private set; }

    /// <summary>For a picture that is drawn once and stays: this large in a large window, and smaller in a small one.</summary>
    public static RenderTexture ForKeeping(int width, int height)
    {
        var detail = Math.Clamp(Screen.Scale * 4 / 3, .5f, 1);
        return new((int)MathF.Round(width * detail), (int)MathF.Round(height * detail));
    }

    public void Dispose() => Released = true;
}
