using System.Numerics;

namespace OrvEngine;

/// <summary>Those from the ring on are cut from paper: they grow at once, last, and are seen in the world only.</summary>
public enum ParticleShape { Glow, Streak, Scrap, Puff, Swing, Ring, Wall, Spike, Star, Crescent, Bolt, Shell }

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

    /// <summary>They stand evenly on a circle: its radius when they are born and when they are gone.</summary>
    public Vector2 Circle { get; init; }

    /// <summary>How much of a circle they fill, around straight ahead; in radians, like the next two.</summary>
    public float Arc { get; init; } = MathF.Tau;

    /// <summary>How the first one is turned in the picture, and how much further each next one; null: by chance.</summary>
    public Vector2? Turn { get; init; }

    /// <summary>How far they turn in a second, and their circle too.</summary>
    public float Whirl { get; init; }

    /// <summary>Seconds from the birth of one to that of the next.</summary>
    public float Apart { get; init; }

    public float Power { get; init; } = 1;
}

/// <summary>One particle at one moment, in the space of its effect.</summary>
public readonly record struct Particle(
    ParticleShape Shape, Vector3 Position, Vector3 Way, float Size, float Length, float Spin, Colour Colour, float Arc);
