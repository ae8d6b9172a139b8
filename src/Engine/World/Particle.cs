using System.Numerics;

namespace OrvEngine;

public enum ParticleShape { Glow, Streak, Scrap, Puff, Swing }

/// <summary>Particles of one kind. Where each of them is follows from its number and the time alone.</summary>
public sealed record ParticleGroup
{
    public ParticleShape Shape { get; init; }
    public int Count { get; init; } = 1;

    /// <summary>Particles take them in turn.</summary>
    public Colour[] Colours { get; init; } = [Colour.White];

    /// <summary>When it is born and when it is gone.</summary>
    public Vector2 Size { get; init; } = Vector2.One;

    public float Length { get; init; } = 1;

    /// <summary>Seconds; 0: it stays as long as the effect.</summary>
    public float Life { get; init; }

    public float After { get; init; }
    public Vector2 Speed { get; init; }

    /// <summary>How far from straight up they fly, in degrees.</summary>
    public float Spread { get; init; }

    public float Fall { get; init; }
    public Vector3 At { get; init; }

    /// <summary>They begin within this box around their place.</summary>
    public Vector3 Within { get; init; }

    public float Power { get; init; } = 1;
}

/// <summary>One particle at one moment, in the space of its effect.</summary>
public readonly record struct Particle(
    ParticleShape Shape, Vector3 Position, Vector3 Way, float Size, float Length, float Spin, Colour Colour);
