/*
 * Describes whom a step acts on, as plain data that AbilityTargetHelper reads. A step uses either
 * the flat AbilityTarget with fixed numbers or, when useNewTarget is set, AbilityTargetDefine,
 * whose numbers are read through the ability. Several fields count only for certain enum values,
 * and some that may be null must then be filled.
 */
namespace OrvGame;

public enum AbilityTargetNumType { Single, Multiple }

public enum AbilityCenterTargetType { Caster, Target, Point, Attacker, Formation }

/// <summary>
/// Sides tests the bits one by one, so the values must stay powers of two.
/// </summary>
[Flags]
public enum AbilityTargetTeam { Enemy = 1, Friendly = 2, All = 3 }

[Flags]
public enum AbilityTargetUnitType { Hero = 1, Soldier = 2, All = 3 }

/// <summary>Which of the found units are taken; never combined.</summary>
public enum AbilityTargetFlag { None = 1, HpMin = 2, RandomOne = 4, ExculdeTarget = 8, HpScaleMin = 16, Farest = 32 }

public enum AbilityRegionType { None, Circle, Rectangle, Sector, Total, CirceInCircle }

public enum AbilityFormationTarget { FirendFormationCenter, EnemyFormationCenter, Center, FriendFormationFirstRowMiddle }

/// <summary>
/// Point takes effect only in a step with useNewTarget.
/// </summary>
public enum AbilityTargetType { Units, Point }

/// <summary>
/// ContextPoint and Projectile name a place, not a unit, so without needRegion they find nobody.
/// </summary>
public enum AbilityTargetCenter { Caster, Target, Attacker, ContextPoint, Projectile, EnemyRandom }

/// <summary>
/// CasterForwardDirection yields a direction with w 0 where a step aims at a point; the others
/// yield a place with w 1.
/// </summary>
public enum AbilityTargetPointType { Context, Formation, CasterForward, CasterForwardDirection, Target }

/// <summary>Whom a step acts on, in the older, flat form.</summary>
public class AbilityTarget
{
    public AbilityTargetNumType targetType;
    public AbilityCenterTargetType pointTargetType;
    public AbilityFormationTarget formationTarget;
    public AbilityRegionType regionType;
    /// <summary>
    /// Rectangles use width and height, circles the radius, sectors radius and angle.
    /// </summary>
    public float radius, width, height, angle;
    public AbilityTargetTeam targetTeam;
    /// <summary>
    /// 0 or less sets no limit.
    /// </summary>
    public int maxNum = -1;
    public AbilityTargetUnitType targetUnitType = AbilityTargetUnitType.All;
    public AbilityTargetFlag targetFlag = AbilityTargetFlag.None;
}

/// <summary>Whom a step acts on: units around a centre, perhaps again around each of those; or a point.</summary>
public class AbilityTargetDefine
{
    public AbilityTargetType targetType;
    public AbilityTargetCenterUnit centerUnits = new();
    public bool needSecondTarget;
    /// <summary>
    /// Must be set when needSecondTarget is.
    /// </summary>
    public AbilityTargetCenterUnit? secondUnits;
    /// <summary>
    /// Must be set when targetType is Point.
    /// </summary>
    public AbilityTargetPoint? point;
}

public class AbilityTargetCenterUnit
{
    public AbilityTargetCenter center;

    /// <summary>Off: the unit in the centre alone.</summary>
    public bool needRegion;
    /// <summary>
    /// Read only for the centre ContextPoint; null there means the position of the step itself.
    /// </summary>
    public AbilityTargetPoint? point;
    /// <summary>
    /// Must be set when needRegion is.
    /// </summary>
    public AbilityTargetUnits? units;
}

public class AbilityTargetUnits
{
    public AbilityRegionType regionType;
    public AbilityRectangle rectange = new();
    public AbilitySector sector = new();
    /// <summary>
    /// For circles; sectors and rings have radii of their own.
    /// </summary>
    public FloatParam? radiusParam;
    public AbilityCirceInCirce circeInCirce = new();
    public AbilityTargetTeam targetTeam = AbilityTargetTeam.Enemy;

    /// <summary>0 or less: all of them.</summary>
    public IntParam? maxNumParam;
    public AbilityTargetUnitType targetUnitType = AbilityTargetUnitType.All;
    public MemberSpecies targetSpecies = MemberSpecies.All;
    public MemberProfession profession = MemberProfession.All;
    public MemberAttackDistance attackDistance = MemberAttackDistance.All;
    public AbilityTargetFlag targetFlag = AbilityTargetFlag.None;
}

public class AbilityTargetPoint
{
    public AbilityTargetPointType pointType;
    public AbilityFormationTarget formationPoint;
    /// <summary>
    /// CasterForward goes by angleOffset and distance, CasterForwardDirection by angle alone.
    /// </summary>
    public FloatParam? angleOffset, distance, angle;
}

public class AbilityRectangle
{
    public FloatParam? widthParam, heightParam;
}

public class AbilitySector
{
    public FloatParam? radiusParam, angleParam;
}

public class AbilityCirceInCirce
{
    /// <summary>
    /// Units are sought between these two, which distanceExtra leaves unchanged.
    /// </summary>
    public FloatParam? minRadiusParam, maxRadiusParam;
}
