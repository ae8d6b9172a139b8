using System.Numerics;

namespace OrvEngine;

/// <summary>Something of the interface that can be seen.</summary>
public abstract class Graphic : Component
{
    // Canvas units that a finger needs.
    const float LeastTouch = 88;

    public RectTransform Rect => Object.Rect;

    public Colour Colour { get; set; } = Colour.White;

    /// <summary>Catches touches that fall on it.</summary>
    public bool TakesTouch { get; set; }

    /// <summary>Drawn in moonlight: what the player lacks.</summary>
    public bool Grey
    {
        get => GreyStrength > 0;
        set => GreyStrength = value ? 1 : 0;
    }

    /// <summary>From 0, its own colours, to 1, all moonlight.</summary>
    public float GreyStrength { get; set; }

    /// <summary>The size it would have by itself.</summary>
    public virtual Vector2 NativeSize => Rect.Size;

    /// <summary>Whether a touch at this point is for this graphic. Small things are hit a little beside them, too.</summary>
    public virtual bool IsHit(Vector3 world)
    {
        // Shrunk to a point it has no inside that a place could be measured in.
        if (Rect.WorldScale is { X: 0 } or { Y: 0 }) return false;
        var local = Rect.ToLocal(world);
        var middle = Rect.Corner + Rect.Size / 2;
        var half = Vector2.Max(Rect.Size, new(LeastTouch)) / 2;
        return MathF.Abs(local.X - middle.X) <= half.X && MathF.Abs(local.Y - middle.Y) <= half.Y;
    }
}

public static class GraphicTree
{
    /// <summary>Turns everything of an object to moonlight, or back.</summary>
    public static void SetGrey(this SceneObject root, bool grey, float strength = 1)
    {
        foreach (var graphic in root.GetAllInChildren<Graphic>()) graphic.GreyStrength = grey ? strength : 0;
    }
}
