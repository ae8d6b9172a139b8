/*
 * Sends things through the air for an ability and starts its next steps where they land. The orbit
 * handler launches a mover and publishes OnProjectileHitUnit when it arrives. The bullet handler
 * gives the world one AbilityProjectileBullet per target, which then lives by its Update calls:
 * the first begins the flight, every fifth runs the bullet's own steps on units near it, and
 * arrival publishes OnBulletReachTarget. Both events carry a position at ground level, around
 * which later steps look for units.
 */
using System.Numerics;
using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>Throws something at a place; the ability's next steps follow where it comes down.</summary>
public sealed class AbilityDoOrbitProjectileHandler : AbilityOperateHandler
{
    public override void Handle(AbilityImp ability, List<Entity> targets, AbilityOperate operate, object? param)
    {
        foreach (var entity in targets)
        {
            // What is aimed at a giant hits it anywhere but in the feet.
            var height = entity is Member { SoldierType: SoldierType.Boss } boss
                ? boss.Size.Y * (0.2f + 0.55f * GameHost.Current.Random.NextSingle())
                : 0;
            // The aim is fixed at launch, so a unit that walks on leaves it behind. For a boss 10
            // high the added height lies between 2 and 7.5.
            PlayAttackVfx(ability, entity.Position + new Vector3(0, height, 0), operate.orbitProjectileParam!);
        }
    }

    protected override void Handle(AbilityImp ability, Vector4 point, AbilityOperate operate, object? param)
    {
        // Has to come first: it stores the point in ability.position, which the next line takes as
        // its aim.
        base.Handle(ability, point, operate, param);
        PlayAttackVfx(ability, ability.position, operate.orbitProjectileParam!);
    }

    static void PlayAttackVfx(AbilityImp ability, Vector3 aim, AbilityDO_OrbitProjectileParam param)
    {
        var caster = ability.Caster;
        var start = caster.GetAttachPosition(param.startPoint, param.offset.ToVector3());
        var speed = ability.Read(param.speed);
        Mover mover = param.orbitType == OrbitType.LinearLine
            ? new LinearLine(speed, start, aim, Arrive)
            : new ParabolaLine(start, aim, speed, Gravity(), Arrive);
        // Each kind of unit may have its own form of what it throws.
        Battle.Instance.Launch(mover, $"vfx_soldier_{caster.Table.Mob}_{param.vfxSuffix}");

        // With a fixed height, gravity grows with the square of the speed and falls with that of
        // the distance: speed 10, height 2 and distance 20 give 100 * 4 * 2 / 400 = 2. The floor
        // of 0.1 keeps a throw at one's own feet from dividing by zero.
        float Gravity() => !param.useFixedHeight ? ability.Read(param.gravity)
            : speed * speed * 4 * ability.Read(param.fixedHeight)
                / MathF.Max(Vector3.DistanceSquared(aim with { Y = 0 }, start), 0.1f);

        // The height added for a boss is dropped again, so that later steps search from the
        // ground.
        void Arrive() => EventManager.Publish(
            new AbilityEvents.OnProjectileHitUnit(ability.Id, caster.Id, aim with { Y = 0 }, param.tag));
    }
}

/// <summary>Sends a bullet after each target.</summary>
public sealed class AbilityCreateBulletHandler : AbilityOperateHandler
{
    public override void Handle(AbilityImp ability, List<Entity> targets, AbilityOperate operate, object? param)
    {
        foreach (var entity in targets)
            if (entity is Member target)
                Battle.Instance.World.AbilityBullets.Add(new AbilityProjectileBullet(ability, operate.bulletParam!, target));
    }
}

/// <summary>Where a bullet is and how it came there, for the steps that it runs.</summary>
public sealed class BulletFireParam
{
    /// <summary>
    /// One object serves a bullet for its whole life and changes at each check; a step that needs
    /// the values later must copy them. The direction is the way covered since the last check, not
    /// a unit vector.
    /// </summary>
    public Vector3 position, direction;
}

/// <summary>Something on its way that acts on whom it passes, on each of them once.</summary>
public abstract class AbilityBaseBullet(AbilityImp ability, List<AbilityOperate> operates)
{
    const int FrameInterval = 5;

    /// <summary>
    /// Kept by kind of step: two steps with the same abilityDo share one set, so whom the first has
    /// met the second does not get.
    /// </summary>
    readonly Dictionary<AbilityDo, HashSet<Entity>> mRecordList = [];
    readonly BulletFireParam fireParam = new();
    int mFrame;

    public bool Finished { get; private set; }

    protected AbilityImp mAbilityImp => ability;

    protected abstract void OnBegin();

    protected abstract Vector3 CheckPos();

    protected virtual void UpdateBullet() { }

    public void Update(float dt)
    {
        if (mFrame == 0) OnBegin();
        if (Finished) return;
        // The count goes up before Check runs, so Check sees 1, 6, 11 and so on. The interval is
        // in updates, not in seconds.
        if (mFrame++ % FrameInterval == 0) Check();
        UpdateBullet();
    }

    public virtual void ForceEnd() => Finished = true;

    protected void OnEnd()
    {
        // A bullet already ended by force publishes no arrival.
        if (Finished) return;
        Finished = true;
        var position = CheckPos();
        ability.position = position;
        // Scaled to length 1; a bullet that has had just its first check, or has not moved,
        // reports zero.
        var direction = fireParam.direction.Length() is > 1e-5f and var length ? fireParam.direction / length : Vector3.Zero;
        EventManager.Publish(new AbilityEvents.OnBulletReachTarget(ability.Id, direction, position));
    }

    void Check()
    {
        var position = CheckPos();
        // The first check has no earlier position to measure from.
        fireParam.direction = mFrame == 1 ? Vector3.Zero : position - fireParam.position;
        fireParam.position = position;
        foreach (var operate in operates)
        {
            var found = operate.useNewTarget
                ? AbilityTargetHelper.GetOperatorMemberTargets(ability, operate.targetDefine!, position, frame: null)
                : AbilityTargetHelper.GetOperatorMemberTargets(ability.Caster, operate.target!, position,
                    excludeCannotSearched: true);
            if (!mRecordList.TryGetValue(operate.abilityDo, out var met)) mRecordList[operate.abilityDo] = met = [];
            // Add is false for a unit already in the set, which drops it here: after A and B, a
            // find of B and C leaves C. The step runs even if nobody is left.
            found.RemoveAll(entity => !met.Add(entity));
            AbilityEventHandlerFactory.Find(operate.abilityDo)?.Handle(ability, found, operate, fireParam);
        }
    }
}

/// <summary>A bullet that flies to a unit.</summary>
public sealed class AbilityProjectileBullet(AbilityImp ability, AbilityDo_CreateBulletParam param, Member target)
    : AbilityBaseBullet(ability, param.operates)
{
    Mover mMover = null!;

    protected override void OnBegin()
    {
        var start = mAbilityImp.Caster.GetAttachPosition(param.point, param.offset.ToVector3());
        var speed = mAbilityImp.Read(param.speed);
        mMover = param.trackingPath == BlinkFlyPath.Bezier
            ? new BezierLine(speed, start, target.Position, OnEnd)
            : new LinearLine(speed, start, target.Position, OnEnd);
        Battle.Instance.Launch(mMover, param.prefabName);
    }

    protected override Vector3 CheckPos() => mMover.Position with { Y = 0 };

    protected override void UpdateBullet()
    {
        // Without tracking the bullet keeps flying to where the target stood on the first update.
        if (param.tracking) mMover.UpdateTargetPos(target.Position);
    }

    public override void ForceEnd()
    {
        // Finished is set before the mover is ended, so an OnEnd called from there returns at
        // once. The mover is still null before the first update.
        base.ForceEnd();
        mMover?.ForceEnd();
    }
}
