/*
 * Gives each kind of bullet its flight and its own way of looking around and ending.
 * AbilityBaseBullet.Update calls OnBegin on the first step, looks for targets around CheckPos
 * every FrameInterval steps and then calls UpdateBullet. The flight that OnBegin returns is kept
 * as mMover, which the other overrides may use only after that. OnEnd is handed to the flight as
 * its callback; the base form publishes OnBulletReachTarget, while the catapult and the boomerang
 * end in their own way.
 */
using System.Numerics;

namespace OrvGame;

/// <summary>Flies to a unit.</summary>
public sealed class AbilityProjectileBullet(AbilityImp ability, Member caster, AbilityDo_CreateBulletParam param, Member target)
    : AbilityBaseBullet(ability, caster, param.operates)
{
    protected override Mover OnBegin()
    {
        var start = mCaster.GetAttachPosition(param.point, param.offset.ToVector3());
        var speed = mAbilityImp.Read(param.speed);
        Flight flight = param.trackingPath == BlinkFlyPath.Bezier
            ? new BezierLine(speed, start, target.Position, OnEnd)
            : new LinearLine(speed, start, target.Position, OnEnd);
        Battle.Instance.Launch(flight, FunctionHelper.GetVfxPath(param.prefabName ?? ""));
        return flight;
    }

    protected override void UpdateBullet()
    {
        // Runs on each update, also on those without a search. Without tracking the flight is left
        // heading for where the target stood at launch.
        if (param.tracking) ((Flight)mMover).UpdateTargetPos(target.Position);
    }
}

/// <summary>Flies so far towards a point or, where its w is 0, in a direction.</summary>
public sealed class AbilityDistanceBullet(AbilityImp ability, Member caster, AbilityDo_CreateDirectionBulletParam param,
    Vector4 point) : AbilityBaseBullet(ability, caster, param.operates)
{
    protected override Matrix4x4? Frame => mMover.ToLocal;

    protected override Mover OnBegin()
    {
        var start = mCaster.GetAttachPosition(param.point, param.offset.ToVector3());
        // A place when w is 1: from a start at (2, 1, 0) to (2, 0, 10) it becomes (0, 0, 1). Else
        // x, y and z are taken as the direction as they stand.
        var direction = new Vector3(point.X, point.Y, point.Z);
        // Level, unless the point itself lies high.
        if (point.W == 1) direction = (direction - start with { Y = 0 }).Unit();
        var flight = new LinearLine(mAbilityImp.Read(param.speed), start, direction, mAbilityImp.Read(param.distance), OnEnd);
        // Update looks at Finished right after OnBegin, so a dead caster's bullet runs no steps
        // and publishes no arrival.
        if (mCaster.IsDead) Finished = true;
        else Battle.Instance.Launch(flight, PathOf(param.prefabName, param.useStuffix, param.useCamp));
        return flight;
    }
}

/// <summary>The caster itself, dashing so far; nobody on its way is missed.</summary>
public sealed class AbilityCasterBullet(AbilityImp ability, Member caster, AbilityDo_CreateBulletParam param)
    : AbilityBaseBullet(ability, caster, param.operates)
{
    protected override int FrameInterval => 1;

    protected override Mover OnBegin()
    {
        // The target gives only the direction; the length of the dash comes from the distance
        // parameter, so it may stop short of the target or pass it.
        var way = param.bulletDirection == BulletDirection.LookTarget && mCaster.searchedTarget is { } target
            ? target.Position - mCaster.Position
            : mCaster.Body.Forward;
        way.Y = 0;
        var (speed, distance) = (mAbilityImp.Read(param.speed), mAbilityImp.Read(param.distance));
        var flight = new LinearLine(speed, mCaster.Position, way.Unit(), distance, OnEnd) { Carried = mCaster };
        Battle.Instance.Launch(flight, effectPath: null);
        return flight;
    }

    /// <summary>
    /// Asks the caster and not the mover, so targets are sought around where the unit really
    /// stands.
    /// </summary>
    protected override Vector3 CheckPos() => mCaster.Position with { Y = 0 };

    protected override void UpdateBullet()
    {
        // ForceEnd skips OnEnd, so a dash cut off by death publishes no OnBulletReachTarget.
        if (mCaster.IsDead) ForceEnd();
    }
}

/// <summary>The caster itself, flying to a unit.</summary>
public sealed class AbilityCasterTrackingBullet(AbilityImp ability, Member caster, AbilityDo_CreateBulletParam param,
    Member target) : AbilityBaseBullet(ability, caster, param.operates)
{
    protected override Mover OnBegin()
    {
        var (start, speed) = (mCaster.Position, mAbilityImp.Read(param.speed));
        Flight flight = param.trackingPath == BlinkFlyPath.Bezier
            ? new BezierLine(speed, start, target.Position, OnEnd) { Carried = mCaster }
            : new LinearLine(speed, start, target.Position, OnEnd) { Carried = mCaster };
        Battle.Instance.Launch(flight, effectPath: null);
        return flight;
    }

    protected override Vector3 CheckPos() => mCaster.Position with { Y = 0 };

    // A decided battle brings it down where it is.
    protected override void UpdateBullet()
    {
        if (mCaster.IsDead || Battle.Instance.IsOver)
        {
            // Called by hand so that the ability still goes on from here, unlike the dash. The
            // mover is then stopped, as nothing is left for it to carry out.
            OnEnd();
            mMover.ForceEnd();
        }
        else if (param.tracking) ((Flight)mMover).UpdateTargetPos(target.Position);
    }
}

/// <summary>Bounces from unit to unit, with steps for each that it hits and others for whom it passes.</summary>
public sealed class AbilityCatapultBullet(AbilityImp ability, Member caster, AbilityDo_CreateCatapultBullet param, Member target)
    : AbilityBaseBullet(ability, caster, param.operates)
{
    /// <summary>
    /// Shared by OnHit and GetNextTarget, which both fill it, so what it holds counts only until
    /// the next search.
    /// </summary>
    readonly List<Entity> mHit = [];

    protected override Mover OnBegin()
    {
        var start = mCaster.GetAttachPosition(param.startPoint, Vector3.Zero);
        var (speed, times) = (mAbilityImp.Read(param.speed), mAbilityImp.Read(param.times));
        Flight flight = param.orbitType == OrbitType.Parabolaline
            ? new CatapulParabolaLine(speed, start, target, times, GetNextTarget, OnHit, OnEnd)
            : new CatapultLinearLine(speed, start, target, times, GetNextTarget, OnHit, OnEnd);
        Battle.Instance.Launch(flight, PathOf(param.vfxName, param.useStuffix, param.useCamp));
        return flight;
    }

    protected override Vector3 CheckPos() => mMover.Position;

    protected override void OnEnd()
    {
        // Takes the place of the base form: no OnBulletReachTarget and no new ability.position,
        // only the finishing steps through RunLater.
        Finished = true;
        mAbilityImp.RunLater(param.onFinishOperates, null);
    }

    void OnHit(Member hitTarget)
    {
        // These steps don't go through the base class's record of whom it met, so a unit that is
        // hit again gets them again.
        foreach (var operate in param.onHitOneTargetOperates)
        {
            AbilityTargetHelper.GetOperatorMemberTargets(mAbilityImp, mCaster, hitTarget, operate.targetDefine!, Vector3.Zero,
                mMover.ToLocal, mHit);
            AbilityEventHandlerFactory.Of(operate.abilityDo).Handle(mAbilityImp, mCaster, mHit, operate, null);
        }
    }

    Member? GetNextTarget(Member hitTarget)
    {
        AbilityTargetHelper.GetOperatorMemberTargets(mAbilityImp, mCaster, hitTarget, param.targetDefine!, mMover.Position,
            mMover.ToLocal, mHit);
        // The first one found is next; null when nobody is found or the first is no Member.
        return mHit.Count > 0 ? mHit[0] as Member : null;
    }
}

/// <summary>Flies out and back to the caster. Whom it has hit on the way out is safe on the way back.</summary>
public sealed class AbilityBoomerangNormal(AbilityImp ability, Member caster, AbilityDo_CreateBoomerang param, Member target)
    : AbilityBaseBullet(ability, caster, param.operates)
{
    protected override int FrameInterval => 10;

    protected override object? Param => null;

    protected override Mover OnBegin()
    {
        var start = mCaster.GetAttachPosition(param.startPoint, Vector3.Zero);
        // Level, and only a direction: the distance parameter is handed to the flight, not how far
        // away the target is.
        var way = (target.Position - start) with { Y = 0 };
        var (speed, distance) = (mAbilityImp.Read(param.speed), mAbilityImp.Read(param.distance));
        var flight = new FlyBoomerangLinear(start, way.Unit(), distance, speed, mCaster, OnEnd);
        Battle.Instance.Launch(flight, PathOf(param.boomerangVfxName, param.useStuffix, param.useCamp));
        return flight;
    }

    // The ability doesn't wait for it.
    protected override void OnEnd() => Finished = true;
}
