using System.Numerics;

namespace OrvGame;

/// <summary>Where on the ring a card stands, and how it looks from there. The ring is 1800 long, its front is 0.</summary>
public readonly record struct RingPlace(float Position)
{
    public const float Length = 1800, Apart = 450;

    const float Back = Length / 2, DepthOfBack = 200;

    /// <summary>From 0 in front to 1 behind.</summary>
    float Depth => (Position < 0 ? -Position : Position < Back ? Position : Length - Position) / Back;

    public Vector2 Place => new(Position < Apart ? Position : Back - Position, Depth * DepthOfBack);

    public float Scale => 1 - 0.4f * Depth;

    /// <summary>Cards at the sides are half as bright.</summary>
    public float Light => MathF.Max(0.5f, 1 - Depth);

    public float Alpha => 1 - 0.4f * Math.Clamp(2 * Depth - 1, 0, 1);

    public bool IsBehind => Depth >= 0.5f;

    /// <summary>The nearest to the front.</summary>
    public bool IsSelected => Position is > -Apart / 2 and <= Apart / 2;

    /// <summary>One of the two that a tap can reach.</summary>
    public bool IsBesideFront => !IsSelected && MathF.Abs(WayToFront) <= 1.5f * Apart;

    /// <summary>The shorter way to the front.</summary>
    public float WayToFront => -(Position > Back ? Position - Length : Position);

    public RingPlace Move(float way)
    {
        var moved = Position + way;
        return new(moved < -Apart ? moved + Length : moved > Length - Apart ? moved - Length : moved);
    }
}
