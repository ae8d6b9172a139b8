/*
 * Moves a point along a path, one Step at a time, and leaves the result in Position and Direction.
 * Mover keeps the place and the arrival callback; LinearLine, BezierLine and ParabolaLine work out
 * the way and call Arrive once their time is up. Time decides the arrival, not nearness to the
 * target.
 */
using System.Numerics;

namespace OrvGame;

/// <summary>Something that flies along a path until it arrives. What is seen of it follows.</summary>
public abstract class Mover
{
    readonly Action mArriveCallback;

    protected Mover(Vector3 start, Action arriveCallback) => (Position, mArriveCallback) = (start, arriveCallback);

    public Vector3 Position { get; protected set; }

    /// <summary>Where it is heading.</summary>
    public Vector3 Direction { get; protected set; } = Vector3.UnitZ;

    public bool Finished { get; private set; }

    public abstract void Step(float seconds);

    /// <summary>Its target has moved.</summary>
    public virtual void UpdateTargetPos(Vector3 position) { }

    /// <summary>Stops it where it is; it never arrives.</summary>
    public void ForceEnd() => Finished = true;

    protected void Arrive()
    {
        // Set before the callback runs, so the callback already finds the mover finished.
        Finished = true;
        mArriveCallback();
    }

    /// <summary>
    /// A way of 1e-5 or shorter gives zero, as dividing by its length could give NaN.
    /// </summary>
    protected static Vector3 Unit(Vector3 way) => way.Length() is > 1e-5f and var length ? way / length : Vector3.Zero;
}

/// <summary>Straight on, and after its target if that moves.</summary>
public sealed class LinearLine : Mover
{
    readonly float mSpeed;
    float mDuration;

    public LinearLine(float speed, Vector3 start, Vector3 target, Action arriveCallback) : base(start, arriveCallback)
    {
        mSpeed = speed;
        UpdateTargetPos(target);
    }

    public override void UpdateTargetPos(Vector3 position)
    {
        Direction = Unit(position - Position);
        // Time left, measured anew from the present place: 5 away at speed 10 gives 0.5 seconds.
        mDuration = Vector3.Distance(position, Position) / mSpeed;
    }

    public override void Step(float seconds)
    {
        if (Finished) return;
        mDuration -= seconds;
        Position += Direction * mSpeed * seconds;
        if (mDuration <= 0) Arrive();
    }
}

/// <summary>In a bow to the side.</summary>
public sealed class BezierLine : Mover
{
    readonly Vector3 mStart;
    readonly float mDuration;
    Vector3 mMiddle, mTarget;
    float mDeltaTime;

    public BezierLine(float speed, Vector3 start, Vector3 target, Action arriveCallback) : base(start, arriveCallback)
    {
        mStart = start;
        // The floor keeps Step from dividing by zero when start and target coincide. It is set
        // once, so a target that moves later bends the curve but doesn't change when it arrives.
        mDuration = MathF.Max(Vector3.Distance(start, target) / speed, 1e-3f);
        UpdateTargetPos(target);
    }

    public override void UpdateTargetPos(Vector3 position)
    {
        mTarget = position;
        var way = position - Position;
        // A quarter of the way along and half its length to the side: from the origin to (0, 0, 8)
        // that is (4, 0, 2).
        mMiddle = Position + way * 0.25f + Unit(new(way.Z, 0, -way.X)) * way.Length() * 0.5f;
    }

    public override void Step(float seconds)
    {
        if (Finished) return;
        mDeltaTime += seconds;
        var t = mDeltaTime / mDuration;
        Direction = Unit((2 * t - 2) * mStart + (2 - 4 * t) * mMiddle + 2 * t * mTarget);
        Position = (1 - t) * (1 - t) * mStart + 2 * t * (1 - t) * mMiddle + t * t * mTarget;
        if (t >= 1) Arrive();
    }
}

/// <summary>Thrown up, and falling.</summary>
public sealed class ParabolaLine : Mover
{
    readonly float mGravity, mDuration;
    Vector3 mSpeed;
    float mTime;

    public ParabolaLine(Vector3 start, Vector3 end, float speed, float gravity, Action arriveCallback)
        : base(start, arriveCallback)
    {
        mGravity = -gravity;
        mDuration = MathF.Max(Vector3.Distance(start, end) / speed, 1e-3f);
        // Picks the throw so that gravity brings it to the end just in time: 10 apart on level
        // ground at speed 5 and gravity 10 takes 2 seconds and needs 10 upward.
        mSpeed = (end - start) / mDuration - new Vector3(0, mGravity * mDuration / 2, 0);
    }

    public override void Step(float seconds)
    {
        if (Finished) return;
        mTime += seconds;
        var before = mSpeed;
        mSpeed.Y += mGravity * seconds;
        // The mean of the speeds before and after is exact under steady gravity, so the path
        // doesn't depend on how long the steps are.
        var way = (before + mSpeed) / 2 * seconds;
        Direction = Unit(way);
        Position += way;
        if (mTime >= mDuration) Arrive();
    }
}
