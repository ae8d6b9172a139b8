using System.Numerics;

namespace OrvEngine;

/// <summary>Light, haze and sky of a world. What hangs on the same root belongs to that world and is seen only in it.</summary>
public sealed class Air : Component
{
    public static readonly Air Plain = new();

    /// <summary>Towards the sun.</summary>
    public Vector3 Sun { get; init; } = Vector3.Normalize(new(-.55f, .95f, -.42f));

    /// <summary>Tints the light of the sun; white: a summer afternoon.</summary>
    public Colour Sunlight { get; init; } = Colour.White;

    /// <summary>Tints the light that comes from the sky and the ground.</summary>
    public Colour Shade { get; init; } = Colour.White;

    /// <summary>How far off it begins and is full.</summary>
    public Vector2 Haze { get; init; } = new(200, 600);

    public Colour HazeColour { get; init; } = Colour.Parse("C7DBED");

    /// <summary>Top, middle and horizon; none: only haze.</summary>
    public Colour[]? Sky { get; init; }

    /// <summary>Where the sky ends, in canvas units from the top.</summary>
    public float Horizon { get; init; } = 1000;

    public bool Clouds { get; init; }

    public bool Rays { get; init; }

    /// <summary>How dark the corners of the picture are.</summary>
    public float Vignette { get; init; }

    /// <summary>The air of the world in which something stands; none: it is seen in every world.</summary>
    public static Air? Around(Component thing)
    {
        var root = thing.Transform;
        while (root.Parent != null) root = root.Parent;
        return root.GetComponent<Air>();
    }
}
