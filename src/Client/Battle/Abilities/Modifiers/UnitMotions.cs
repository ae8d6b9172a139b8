using System.Numerics;
using OrvEngine;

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

    /// <summary>Moves it, unless something holds it fast.</summary>
    public void SetPosition(Vector3 position, PositionType type)
    {
        if (type == PositionType.Passive ? !FixedPositioned : !CannotChangePosition) Position = position;
    }

    void UpdateMotions(float dt)
    {
        (OldPosition, mLastPosition) = (mLastPosition, Position);
        mBeatFly?.Step(dt);
        mRigidSimulation?.Step(dt);
        mWandering?.Step(dt);
    }
}

/// <summary>Throws a unit up and lets it land.</summary>
public sealed class BeatFly(Member member)
{
    float mSeconds, mTime, mGravity, mStart;

    /// <summary>A new throw takes the place of an old one.</summary>
    public void SetParam(float seconds, float height)
    {
        (mSeconds, mTime) = (seconds, 0);
        mGravity = -8 * height / (seconds * seconds);
        mStart = -mGravity * seconds / 2;
    }

    public void Step(float dt)
    {
        if (mTime >= mSeconds) return;
        var place = member.Position;
        if (member.FixedPositioned)
        {
            mTime = mSeconds;
            member.Position = place with { Y = 0 };
            return;
        }
        mTime += dt;
        var height = mStart * mTime + mGravity / 2 * mTime * mTime;
        member.SetPosition(place with { Y = MathF.Max(height, 0) }, PositionType.Passive);
    }
}

/// <summary>Pushes or pulls a unit over the ground.</summary>
public sealed class RigidSimulation(Member member)
{
    Vector3 mSpeed;
    float mDuration;

    /// <summary>A new push takes the place of an old one.</summary>
    public void SetParam(Vector3 speed, float distance)
    {
        mSpeed = speed;
        mDuration = speed == Vector3.Zero ? 0 : distance / speed.Length();
    }

    public void Step(float dt)
    {
        if (mDuration <= 0) return;
        mDuration -= dt;
        member.SetPosition(member.Position + mSpeed * dt, PositionType.Passive);
    }
}

/// <summary>Lets a unit stray about the place where it lost its mind.</summary>
public sealed class Wandering(Member member)
{
    const int StepsToThink = 20;
    const float Smooth = 0.025f, TurnSpeed = 5;

    bool mEnable, mRunning;
    int mSteps;
    float mRadius, mSpeed, mSide;
    Vector3 mOrigin, mWay;
    Quaternion mFacing = member.Body.Rotation;

    public void Begin(float radius)
    {
        (mEnable, mRunning, mSteps) = (true, false, StepsToThink);
        (mRadius, mSpeed, mOrigin) = (radius, radius * 2, member.Position);
    }

    public void Stop() => mEnable = false;

    public void Step(float dt)
    {
        if (!mEnable || member.IsDead || ++mSteps >= StepsToThink && !Steer()) return;
        member.Body.Rotation = Quaternion.Slerp(member.Body.Rotation, mFacing, MathF.Min(dt * TurnSpeed, 1));
        member.SetPosition(member.Position + mWay * dt * mSpeed, PositionType.Autonomous);
    }

    // A little more to one side each time, and back when it has gone too far.
    bool Steer()
    {
        mSteps = 0;
        if (member.CannotChangePosition) return false;
        if (!mRunning) member.AddAction(new PlayAnimationAction(member, "run"));
        mRunning = true;
        var side = Math.Clamp(mSide + mSpeed * (2 * GameHost.Current.Random.NextSingle() - 1), -mSpeed, mSpeed);
        mSide += Smooth * (side - mSide);
        var back = mOrigin - member.Position;
        var right = Vector3.Transform(Vector3.UnitX, member.Body.Rotation);
        var way = back.Length() < mRadius ? right * mSide + member.Body.Forward : back;
        way.Y = 0;
        mWay = way.Unit();
        if (mWay != Vector3.Zero) mFacing = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(mWay.X, mWay.Z));
        return true;
    }
}
