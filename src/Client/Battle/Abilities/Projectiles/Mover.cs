using System.Numerics;

namespace OrvGame;

/// <summary>Something on the field that is no unit. What is seen of it follows.</summary>
public abstract class Mover(Vector3 start)
{
    public Vector3 Position { get; protected set; } = start;

    /// <summary>Where it is heading.</summary>
    public Vector3 Direction { get; protected set; } = Vector3.UnitZ;

    public bool Finished { get; private set; }

    /// <summary>To its own space on the ground: x to its right, z ahead.</summary>
    public Matrix4x4 ToLocal => Matrix4x4.CreateTranslation(-Position)
        * Matrix4x4.CreateRotationY(-MathF.Atan2(Direction.X, Direction.Z));

    public abstract void Step(float seconds);

    /// <summary>Stops it where it is; it never arrives.</summary>
    public virtual void ForceEnd() => Finished = true;
}

/// <summary>Flies until it arrives. It may carry a unit, which looks where it goes and which nobody can push meanwhile.</summary>
public abstract class Flight(Vector3 start, Action arrived) : Mover(start)
{
    const float Slowest = 0.5f;

    // What chases somebody faster gives up, and arrives where it is.
    const float LongestFlight = 15;

    float mTime;

    public Member? Carried { get; init; }

    /// <summary>Its target has moved.</summary>
    public virtual void UpdateTargetPos(Vector3 position) { }

    public sealed override void Step(float seconds)
    {
        if (Finished) return;
        if (Carried is { IsDead: true })
        {
            ForceEnd();
            return;
        }
        mTime += seconds;
        var there = Fly(seconds);
        Carry();
        if (Finished || !there && mTime < LongestFlight) return;
        ForceEnd();
        arrived();
    }

    public override void ForceEnd()
    {
        base.ForceEnd();
        if (Carried is { IsDead: false }) Carried.OpenRigid();
    }

    /// <summary>Moves it on; true when it is there.</summary>
    protected abstract bool Fly(float seconds);

    /// <summary>How long it takes so far; a speed of nothing would take for ever.</summary>
    protected static float SecondsFor(float distance, float speed) => distance / MathF.Max(speed, Slowest);

    void Carry()
    {
        if (Carried == null) return;
        Carried.CloseRigid();
        Carried.SetPosition(Position, PositionType.Autonomous);
        Carried.Body.LookAlong(Direction);
    }
}
