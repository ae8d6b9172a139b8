using System.Numerics;

namespace OrvEngine;

/// <summary>Many things strewn over an area, always in the same places.</summary>
public sealed class Scatter : Scenery
{
    /// <summary>What is strewn; who stands twice comes twice as often.</summary>
    public required FigureModel[] Models { get; init; }

    public int Count { get; init; }

    public Vector2 From { get; init; }

    public Vector2 To { get; init; }

    /// <summary>Smallest and largest scale.</summary>
    public Vector2 Sizes { get; init; } = Vector2.One;

    /// <summary>An area that stays free: left, near, right, far.</summary>
    public Vector4? Except { get; init; }

    /// <summary>Sunk into the ground by this much, for slopes.</summary>
    public float Sunk { get; init; }

    public int Seed { get; init; }

    public bool ThrowsShadow { get; init; }

    public Tones Tones { get; init; } = Tones.Blue;

    /// <summary>
    /// They stand at even steps from one corner of the area to the other, all turned by this angle; none: anyhow.
    /// </summary>
    public float? InLine { get; init; }

    /// <summary>Each has a partner on the other side of the object's x = 0.</summary>
    public bool BothSides { get; init; }

    internal override void Build(SceneryMesh into)
    {
        for (var i = 0; i < Count; i++)
        {
            Add(into, i, side: 1);
            if (BothSides) Add(into, i, side: -1);
        }
    }

    void Add(SceneryMesh into, int number, int side)
    {
        float Roll(int of) => Noise.At(side > 0 ? number : Count + number, Seed * 16 + of);
        var share = InLine == null ? new(Roll(1), Roll(2)) : new Vector2(number / MathF.Max(1, Count - 1));
        var (x, z) = (side * float.Lerp(From.X, To.X, share.X), float.Lerp(From.Y, To.Y, share.Y));
        if (Except is { } free && x > free.X && x < free.Z && z > free.Y && z < free.W) return;
        var turn = side * InLine * MathF.PI / 180 ?? Roll(4) * MathF.Tau;
        var place = Matrix4x4.CreateScale(float.Lerp(Sizes.X, Sizes.Y, Roll(3))) * Matrix4x4.CreateRotationY(turn)
            * Matrix4x4.CreateTranslation(x, -Sunk, z) * Transform.World;
        place.M42 += into.HeightAt(place.M41, place.M43);
        into.AddModel(Models[(int)(Roll(5) * .999f * Models.Length)], place, Tones, ThrowsShadow);
    }
}
