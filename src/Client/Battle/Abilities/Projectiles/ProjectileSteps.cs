/*
 * Turns the projectile steps of an ability into things in flight. Each handler takes the parameter
 * object for its step from the AbilityOperate, where it must be set, and builds its projectiles
 * from it. Bullets and boomerangs go to the battle's World, while lasers and thrown objects go to
 * Battle.Launch with the path of their effect. The parameter classes hold only data. For a thrown
 * object the arrival is published as an event from here; the bullets are given their parameters
 * and the ability instead.
 */
using System.Numerics;
using OrvEngine;

namespace OrvGame;

public enum BulletDirection { LookTarget, CasterForward }

/// <summary>Something that flies to a unit or ahead and acts on whom it passes; it may be the caster itself.</summary>
public class AbilityDo_CreateBulletParam
{
    public bool bCaster;
    public bool direction;
    public BulletDirection bulletDirection;
    public string? prefabName;
    public VFXAttachPoint point;
    public MVector3 offset = new();
    public FloatParam? distance;

    /// <summary>It follows its target.</summary>
    public bool tracking;
    public BlinkFlyPath trackingPath;
    public FloatParam? speed;
    public List<AbilityOperate> operates = [];
}

/// <summary>Sends a bullet after each target, or one towards a point. It may be the caster itself.</summary>
public sealed class AbilityCreateBulletHandler : AbilityOperateHandler
{
    public override void Handle(AbilityImp ability, Member caster, List<Entity> targets, AbilityOperate operate, object? param)
    {
        var bullet = operate.bulletParam!;
        // The cases go from narrow to wide. A caster bullet with a direction is given no target, a
        // directed one only the place where the target stands now, and the other two the target
        // itself.
        foreach (var entity in targets)
            if (entity is Member target)
                Battle.Instance.World.AddAbilityBullet(bullet switch
                {
                    { bCaster: true, direction: true } => new AbilityCasterBullet(ability, caster, bullet),
                    { bCaster: true } => new AbilityCasterTrackingBullet(ability, caster, bullet, target),
                    { direction: true } =>
                        new AbilityDistanceBullet(ability, caster, Directed(bullet), new(target.Position, 1)),
                    _ => new AbilityProjectileBullet(ability, caster, bullet, target),
                });
    }

    public override void Handle(AbilityImp ability, Member caster, Vector4 point, AbilityOperate operate, object? param)
    {
        base.Handle(ability, caster, point, operate, param);
        var bullet = operate.bulletParam!;
        // A point offers no unit to chase, so without direction no bullet is made here.
        if (bullet.direction)
            Battle.Instance.World.AddAbilityBullet(new AbilityDistanceBullet(ability, caster, Directed(bullet), point));
    }

    /// <summary>
    /// Carries over the fields that AbilityDistanceBullet's parameter type shares with this one.
    /// The operates list is the same object, not a copy, so a change to it shows in both.
    /// useStuffix and useCamp stay false.
    /// </summary>
    static AbilityDo_CreateDirectionBulletParam Directed(AbilityDo_CreateBulletParam bullet) => new()
    {
        operates = bullet.operates, point = bullet.point, offset = bullet.offset, prefabName = bullet.prefabName,
        speed = bullet.speed, distance = bullet.distance,
    };
}

/// <summary>Bullets in all directions, or in an angle ahead; their number may hang on what the caster has counted.</summary>
public class AbilityDo_CircleBullet
{
    public bool readFromModifierCounter;
    public string? modifierName;
    /// <summary>
    /// minCount is added to the other number and is no lower limit: a minCount of 2 and a counter
    /// of 3 send 5. count is read only when the counter is not.
    /// </summary>
    public IntParam? count, minCount;
    public bool needAngle;
    /// <summary>
    /// Also used without needAngle: half of it shifts where the full circle begins.
    /// </summary>
    public float angle = 120;
    public AbilityDo_CreateDirectionBulletParam? bulletParam;
}

public class AbilityDo_CreateDirectionBulletParam
{
    public string? prefabName;
    public bool useStuffix, useCamp;
    public VFXAttachPoint point;
    public MVector3 offset = new();
    public FloatParam? distance, speed;
    public List<AbilityOperate> operates = [];
}

/// <summary>Sends bullets from the caster as the rays around each target lie.</summary>
public sealed class AbilityCreateCircleBulletHandler : AbilityOperateHandler
{
    // Only the direction counts.
    const float Ahead = 5;

    public override void Handle(AbilityImp ability, Member caster, List<Entity> targets, AbilityOperate operate, object? param)
    {
        var circle = operate.circleBullet!;
        var count = ability.Read(circle.minCount)
            + (circle.readFromModifierCounter ? caster.GetModifierCounter(circle.modifierName) : ability.Read(circle.count));
        // Divided by the count and not by one less, so that on a full circle the last ray does not
        // fall on the first: 4 rays lie 90 degrees apart. With a count of 0 the loop below never
        // runs.
        var step = (circle.needAngle ? circle.angle : 360) / count;
        foreach (var entity in targets)
            for (var i = 0; entity is Member target && i < count; i++)
            {
                // The angle is taken from the target, not the caster. With an angle of 120 but no
                // needAngle, four rays get -60, 30, 120 and 210.
                var direction = AbilityTargetHelper.Ahead(target, step * i - circle.angle / 2);
                Battle.Instance.World.AddAbilityBullet(new AbilityDistanceBullet(ability, caster, circle.bulletParam!,
                    new(target.Position + direction * Ahead, 1)));
            }
    }
}

/// <summary>Jumps from unit to unit.</summary>
public class AbilityDo_CreateCatapultBullet
{
    public VFXAttachPoint startPoint;
    public IntParam? times;
    public FloatParam? speed;
    public OrbitType orbitType;
    public bool useStuffix, useCamp;
    public string? vfxName;
    public AbilityTargetDefine? targetDefine;
    public List<AbilityOperate> operates = [], onHitOneTargetOperates = [], onFinishOperates = [];
}

/// <summary>Sends a bullet after each target that jumps on from there.</summary>
public sealed class AbilityCreateCatapultBullet : AbilityUnitHandler
{
    protected override void Act(AbilityImp ability, Member caster, Member target, AbilityOperate operate) =>
        Battle.Instance.World.AddAbilityBullet(new AbilityCatapultBullet(ability, caster, operate.catapultBullet!, target));
}

/// <summary>Flies out and comes back.</summary>
public class AbilityDo_CreateBoomerang
{
    public VFXAttachPoint startPoint;
    public FloatParam? distance, speed;
    public bool useStuffix, useCamp;
    public string? boomerangVfxName;
    public List<AbilityOperate> operates = [];
}

/// <summary>Throws a boomerang at each target.</summary>
public sealed class AbilityCreateBoomerangHandler : AbilityUnitHandler
{
    protected override void Act(AbilityImp ability, Member caster, Member target, AbilityOperate operate) =>
        Battle.Instance.World.AddAbilityBoomerang(new AbilityBoomerangNormal(ability, caster, operate.boomerangParam!, target));
}

public class AbilityDo_LaserParam
{
    public VFXAttachPoint startPoint;
    /// <summary>
    /// In seconds; -1 keeps the beam up until one of the two units is dead.
    /// </summary>
    public FloatParam? duration;
    public bool useStuffix;
    public string? laserVfxName;
}

/// <summary>Draws a ray from the caster to each target.</summary>
public sealed class AbilityLaserHandler : AbilityUnitHandler
{
    protected override void Act(AbilityImp ability, Member caster, Member target, AbilityOperate operate)
    {
        var laser = operate.laserParam!;
        Battle.Instance.Launch(new Laser(caster, laser.startPoint, target, ability.Read(laser.duration)),
            FunctionHelper.GetVfxPath(laser.laserVfxName ?? "", laser.useStuffix ? caster : null));
    }
}

public enum OrbitType { LinearLine, Parabolaline }

/// <summary>Something thrown at a place, in a line or an arc.</summary>
public class AbilityDO_OrbitProjectileParam
{
    public OrbitType orbitType;
    public string? vfxSuffix;
    public VFXAttachPoint startPoint;
    public MVector3 offset = new();
    public FloatParam? speed;
    /// <summary>
    /// Pulls down when positive. It is read only for an arc without useFixedHeight; a straight line
    /// uses neither this nor fixedHeight.
    /// </summary>
    public FloatParam? gravity;
    public bool useFixedHeight;
    public FloatParam? fixedHeight;
    public string? tag;
}

/// <summary>Throws something at a place; the ability's next steps follow where it comes down.</summary>
public sealed class AbilityDoOrbitProjectileHandler : AbilityOperateHandler
{
    public override void Handle(AbilityImp ability, Member caster, List<Entity> targets, AbilityOperate operate, object? param)
    {
        var thrown = operate.orbitProjectileParam!;
        // A step aimed at a formation place throws once at that place, however many targets there
        // are, even none.
        if (operate is { useNewTarget: false, target: { pointTargetType: AbilityCenterTargetType.Formation } place })
        {
            PlayAttackVfx(ability, caster, AbilityTargetHelper.GetFormationPos(place.formationTarget, caster), thrown);
            return;
        }
        foreach (var entity in targets)
        {
            // What is aimed at a giant hits it anywhere but in the feet.
            var height = entity is Member { SoldierType: SoldierType.Boss } boss
                ? boss.Size.Y * (0.2f + 0.55f * GameHost.Current.Random.NextSingle())
                : 0;
            // A boss 4 units high is aimed at between 0.8 and 3 up. Other entities, members or
            // not, are aimed at where they stand.
            PlayAttackVfx(ability, caster, entity.Position + new Vector3(0, height, 0), thrown);
        }
    }

    public override void Handle(AbilityImp ability, Member caster, Vector4 point, AbilityOperate operate, object? param)
    {
        base.Handle(ability, caster, point, operate, param);
        // Aims at ability.position, not at the point passed in, and reads it only after the base
        // call.
        PlayAttackVfx(ability, caster, ability.position, operate.orbitProjectileParam!);
    }

    static void PlayAttackVfx(AbilityImp ability, Member caster, Vector3 aim, AbilityDO_OrbitProjectileParam param)
    {
        var start = caster.GetAttachPosition(param.startPoint, param.offset.ToVector3());
        var speed = ability.Read(param.speed);
        Flight flight = param.orbitType == OrbitType.LinearLine
            ? new LinearLine(speed, start, aim, Arrive)
            : new ParabolaLine(start, aim, speed, Gravity(), Arrive);
        // Each kind of unit may have its own form of what it throws.
        Battle.Instance.Launch(flight, FunctionHelper.GetVfxPath(param.vfxSuffix ?? "", caster));

        // For a fixed height, gravity grows with the square of the speed and falls with that of
        // the distance, so that a throw at the ground bows as high when short as when long: speed
        // 10, 10 units and a height of 4 give 16. The floor of 0.1 avoids a division by zero.
        float Gravity() => !param.useFixedHeight ? ability.Read(param.gravity)
            : speed * speed * 4 * ability.Read(param.fixedHeight)
                / MathF.Max(Vector3.DistanceSquared(aim with { Y = 0 }, start), 0.1f);

        // Reports the place aimed at, brought down to the ground, and not where the flight ended.
        // ForceEnd does not run this, so a flight stopped early publishes nothing.
        void Arrive() => EventManager.Publish(
            new AbilityEvents.OnProjectileHitUnit(ability.Id, caster, aim with { Y = 0 }, param.tag));
    }
}
