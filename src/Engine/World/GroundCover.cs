using System.Numerics;

namespace OrvEngine;

/// <summary>A pattern that lies flat on level ground. Of two, the one whose object stands higher covers the other.</summary>
public abstract class GroundCover : Scenery
{
    /// <summary>Darkest and lightest.</summary>
    public (Vector3 Dark, Vector3 Light) Colours { get; init; }

    /// <summary>Ripples run over it.</summary>
    public bool Flows { get; init; }

    /// <summary>How far its outlines stray, in metres.</summary>
    public float Ragged { get; init; }

    public int Seed { get; init; }

    /// <summary>How high above its object lies what is added next.</summary>
    private protected float Lift { get; set; }

    /// <summary>Adds a convex outline in one colour between the darkest, 0, and the lightest, 1.</summary>
    private protected void Add(SceneryMesh into, float light, params ReadOnlySpan<Vector2> outline)
    {
        var colour = Colour.From(new(Vector3.Lerp(Colours.Dark, Colours.Light, light), 1));
        var paint = new Paint(Paint.Linear(colour), Flows ? Gloss.Flow : Gloss.Cloth);
        for (var i = 2; i < outline.Length; i++)
        {
            var facet = new Facet(InWorld(outline[0]), InWorld(outline[i - 1]), InWorld(outline[i]), paint);
            if (facet.Area > 0) into.AddGround(facet.Normal.Y > 0 ? facet : facet with { B = facet.C, C = facet.B });
        }
    }

    /// <summary>0 to 1, always the same for the same two numbers.</summary>
    private protected float Roll(int a, int b) => Noise.At(a + Seed * 1000, b);

    private protected Vector2 Stray(int a, int b) => new Vector2(Roll(a, b + 300) - .5f, Roll(a, b + 600) - .5f) * Ragged;

    Vector3 InWorld(Vector2 place) => Vector3.Transform(new(place.X, Lift, place.Y), Transform.World);
}
