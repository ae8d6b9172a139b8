using System.Numerics;

namespace OrvGame;

/// <summary>Whether a unit moves itself or is moved.</summary>
public enum PositionType { Autonomous, Passive }

// What happens to its place beside its own walk.
public abstract partial class Member
{
    Vector3 mLastPosition;
    BeatFly? mBeatFly;
    RigidSimulation? mRigidSimulation;
    Wandering? mWandering;

    /// <summary>Where it was a step ago.</summary>
    public Vector3 OldPosition { get; private set; }

    /// <summary>Knocks it up.</summary>
    public BeatFly BeatFly => mBeatFly ??= new(this);

    /// <summary>Pushes or pulls it.</summary>
    public RigidSimulation RigidSimulation => mRigidSimulation ??= new(this);

    public Wandering Wandering => mWandering ??= new(this);

    /// <summary>Moves it over the ground, unless something holds it fast. Only a knock-up changes its height.</summary>
    public void SetPosition(Vector3 position, PositionType type)
    {
        if (type == PositionType.Passive ? !FixedPositioned : !CannotChangePosition) Position = position with { Y = Position.Y };
    }

    void UpdateMotions(float dt)
    {
        (OldPosition, mLastPosition) = (mLastPosition, Position);
        mBeatFly?.Step(dt);
        mRigidSimulation?.Step(dt);
        mWandering?.Step(dt);
    }
}
