using System.Numerics;

namespace OrvEngine;

/// <summary>A drawing of the game: its size in canvas units and the margins that keep its corners.</summary>
public sealed class Sprite(string name, Vector2 size, Vector4? margins)
{
    public string Name { get; } = name;

    public Vector2 Size { get; } = size;

    /// <summary>Left, top, right, bottom; none: it is drawn whole.</summary>
    public Vector4? Margins { get; } = margins;

    /// <summary>A light or a shade, without sharp edges: one small picture of it serves for every size.</summary>
    public bool IsSoft { get; init; }
}
