/*
 * Steers a projectile along a chain of units. Flight.Step drives Fly, which takes the height from
 * the subclass and tests for a touch over the ground alone. A touch reports the hit and picks the
 * next unit; once Fly returns true, Flight runs the finished callback.
 */
using System.Numerics;

namespace OrvGame;

/// <summary>Flies from unit to unit, until it has hit so many, finds no other, or its target dies.</summary>
public abstract class CatapultLine(float speed, Vector3 start, Member target, int times, Func<Member, Member?> getNextMember,
    Action<Member> onHit, Action finished) : Flight(start, finished)
{
    const float Touching = 1;

    int mTimes = times;

    protected Member mCurrentTarget { get; private set; } = target;

    protected sealed override bool Fly(float seconds)
    {
        if (mCurrentTarget.IsDead) return true;
        Direction = (mCurrentTarget.Position - Position).Unit();
        // HeightAfter must run just once a step, since the parabola adds up its time in there.
        Position = (Position + Direction * speed * seconds) with { Y = HeightAfter(seconds) };
        var left = (mCurrentTarget.Position - Position) with { Y = 0 };
        return left.Length() <= Touching && CheckOneHitAndFinish();
    }

    protected abstract float HeightAfter(float seconds);

    protected virtual void TargetChanged() { }

    bool CheckOneHitAndFinish()
    {
        onHit(mCurrentTarget);
        // The count falls before the test, so 3 gives up to three hits, and 0 or 1 gives one.
        // After the last hit no next unit is looked for.
        if (--mTimes < 1 || getNextMember(mCurrentTarget) is not { } next) return true;
        mCurrentTarget = next;
        TargetChanged();
        return false;
    }
}

/// <summary>At the height of its targets' middles.</summary>
public sealed class CatapultLinearLine(float speed, Vector3 start, Member target, int times,
    Func<Member, Member?> getNextMember, Action<Member> onHit, Action finished)
    : CatapultLine(speed, start, target, times, getNextMember, onHit, finished)
{
    protected override float HeightAfter(float seconds) => mCurrentTarget.Size.Y / 2;
}

/// <summary>In a high leap to each target.</summary>
public sealed class CatapulParabolaLine(float speed, Vector3 start, Member target, int times,
    Func<Member, Member?> getNextMember, Action<Member> onHit, Action finished)
    : CatapultLine(speed, start, target, times, getNextMember, onHit, finished)
{
    const float originV = 10, gravity = -10;

    float mDt;

    protected override float HeightAfter(float seconds)
    {
        mDt += seconds;
        // The height is 5 after one second and 0 again after two; a longer leap goes on along the
        // ground.
        return MathF.Max(originV * mDt + gravity * mDt * mDt / 2, 0);
    }

    protected override void TargetChanged() => mDt = 0;
}
