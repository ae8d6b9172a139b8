using System.Numerics;

namespace OrvEngine;

/// <summary>A picture in memory or on the graphics card.</summary>
public abstract class Texture
{
    public abstract Vector2 Size { get; }
}
