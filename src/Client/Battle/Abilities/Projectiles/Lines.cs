/*
 * Four ways for a Flight to move, each returning true from Fly once it is there. The first three
 * work out a duration from distance and speed and arrive when it has run out, not when they touch
 * something. The boomerang only times its way out and ends close to its caster. LinearLine and
 * BezierLine react to UpdateTargetPos; the other two ignore it.
 */
using System.Numerics;

namespace OrvGame;

/// <summary>Straight on, and after its target if that moves.</summary>
public sealed class LinearLine : Flight
{
    readonly float mSpeed;
    float mDuration;

    public LinearLine(float speed, Vector3 start, Vector3 target, Action arrived) : base(start, arrived)
    {
        // Must be set before UpdateTargetPos, which works out the duration from it.
        mSpeed = speed;
        UpdateTargetPos(target);
    }

    /// <summary>So far in a direction.</summary>
    public LinearLine(float speed, Vector3 start, Vector3 direction, float distance, Action arrived) : base(start, arrived)
    {
        mSpeed = speed;
        Direction = direction;
        mDuration = SecondsFor(distance, speed);
    }

    public override void UpdateTargetPos(Vector3 position)
    {
        Direction = (position - Position).Unit();
        // The time starts afresh from the present position: 5 units at speed 10 leave half a
        // second.
        mDuration = SecondsFor(Vector3.Distance(position, Position), mSpeed);
    }

    protected override bool Fly(float seconds)
    {
        mDuration -= seconds;
        Position += Direction * mSpeed * seconds;
        return mDuration <= 0;
    }
}

/// <summary>In a bow to the side.</summary>
public sealed class BezierLine : Flight
{
    readonly Vector3 mStart;
    readonly float mDuration;
    Vector3 mMiddle, mTarget;
    float mDeltaTime;

    public BezierLine(float speed, Vector3 start, Vector3 target, Action arrived) : base(start, arrived)
    {
        mStart = start;
        mDuration = SecondsFor(Vector3.Distance(start, target), speed);
        UpdateTargetPos(target);
    }

    public override void UpdateTargetPos(Vector3 position)
    {
        mTarget = position;
        var way = position - Position;
        // The bend lies a quarter along the way and half its length to the side: from (0,0,0) to
        // (0,0,8) it is at (4,0,2).
        mMiddle = Position + way * 0.25f + new Vector3(way.Z, 0, -way.X).Unit() * way.Length() * 0.5f;
    }

    protected override bool Fly(float seconds)
    {
        mDeltaTime += seconds;
        var t = mDeltaTime < mDuration ? mDeltaTime / mDuration : 1;
        Position = Spline.BezierInterpolation(mStart, mMiddle, mTarget, t, out var tan);
        Direction = tan;
        return t >= 1;
    }
}

/// <summary>Thrown up, and falling.</summary>
public sealed class ParabolaLine : Flight
{
    const float ShortestFlight = 1 / 30f;

    readonly float mGravity, mDuration;
    Vector3 mSpeed;
    float mTime;

    public ParabolaLine(Vector3 start, Vector3 end, float speed, float gravity, Action arrived) : base(start, arrived)
    {
        mGravity = -gravity;
        mDuration = MathF.Max(SecondsFor(Vector3.Distance(start, end), speed), ShortestFlight);
        // The upward part is what gravity uses up by half time: a level throw over 10 units at
        // speed 10 under gravity 10 takes 1 second and starts upwards at 5.
        mSpeed = (end - start) / mDuration - new Vector3(0, mGravity * mDuration / 2, 0);
    }

    protected override bool Fly(float seconds)
    {
        mTime += seconds;
        var before = mSpeed;
        mSpeed.Y += mGravity * seconds;
        // The mean of the old and new speed is exact under steady gravity, so the arc does not
        // hang on the frame rate.
        var way = (before + mSpeed) / 2 * seconds;
        Direction = way.Unit();
        Position += way;
        return mTime >= mDuration;
    }
}

/// <summary>Out, ever slower, and back to whoever threw it, ever faster.</summary>
public sealed class FlyBoomerangLinear : Flight
{
    const float SPEED_MIN = 4, ShortestWay = 0.5f, Caught = 1;

    readonly Member mCaster;
    readonly float mSpeedValue, mHalfDuration, mAcceleration;
    float mDt;

    public FlyBoomerangLinear(Vector3 start, Vector3 direction, float distance, float speed, Member caster, Action arrived)
        : base(start, arrived)
    {
        Direction = direction;
        mCaster = caster;
        mSpeedValue = MathF.Max(speed, SPEED_MIN);
        // The mean speed on the way out is (speed + 4) / 2, so speed 12 over 8 units turns after 1
        // second, slowing by 8 a second.
        mHalfDuration = MathF.Max(distance, ShortestWay) * 2 / (mSpeedValue + SPEED_MIN);
        mAcceleration = (mSpeedValue - SPEED_MIN) / mHalfDuration;
    }

    protected override bool Fly(float seconds)
    {
        mDt += seconds;
        var back = mDt - mHalfDuration;
        if (back > 0)
        {
            var way = (mCaster.Position - Position) with { Y = 0 };
            if (way.LengthSquared() < Caught * Caught) return true;
            Direction = way.Unit();
        }
        // Speed is lowest at the turn, where back is 0. The cap matters when the way home takes
        // longer than the way out.
        Position += Direction * seconds * MathF.Min(SPEED_MIN + MathF.Abs(back) * mAcceleration, mSpeedValue);
        return false;
    }
}
