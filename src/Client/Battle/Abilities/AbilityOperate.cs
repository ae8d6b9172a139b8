using System.Numerics;

namespace OrvGame;

/// <summary>The kinds of steps; <see cref="AbilityEventHandlerFactory"/> says who carries out which.</summary>
public enum AbilityDo
{
    NormalAttack, ActOnTargets, ApplyModifier, RemoveModifer, AttachEffect, CreateThinker, Blink, Damage, DelayedAction,
    ActAtFrameAction, FireEffect, FireSound, Heal, Random, NormalAttackTimes, BeatOff, OrbitProjectile = 17, CreateAura = 19,
    Bullet, ClearSearchedTarget, FlyBlink, Rebound, SendEvents, SealedAbility, ActiveAbility, AttractionNear, Mix, StopSfx, Blew,
    SpawnOther, Gold, ReduceCd, SearchTarget, Laser, Boomerang, CatapultBullet, CircleBullet, CheckTargetAttr = 40, ShakeScreen,
    BeatFly,
}

public enum AnimationSpecies { Idle, Run, Attack, Skill_1, Skill_2, UI_Show, Skill_3, UI_Idle }

static class AnimationClips
{
    static readonly string[] sNames = [.. Enum.GetNames<AnimationSpecies>().Select(name => name.ToLowerInvariant())];

    public static string ClipName(this AnimationSpecies species) => sNames.ElementAtOrDefault((int)species) ?? "";
}

public enum MemberAttribute { None, Hp, Atk, Def }

public enum OrbitType { LinearLine, Parabolaline }

public enum BlinkPosition { Forward, Back, Middle, Left, Right }

public enum BlinkTarget { Position, Friend, Enemy, Target }

public enum BlinkFlyPath { Linear, Bezier }

public enum FireEffectPoint { Point, Target }

public enum FireEffectLookAt { None, Target, Caster, CasterOldPosition, CasterOldPositionReverse, CasterForward, BulletDirection }

public enum BulletDirection { LookTarget, CasterForward }

public enum BeatOffDirection { Default, CasterForward }

public enum SpawnPosition { FixedPosition, Circle }

public enum CompareAttr { ModiferCount }

/// <summary>One step: what is done, on whom, and the parameters of its kind.</summary>
public class AbilityOperate
{
    public AbilityDo abilityDo;

    /// <summary>Whom it acts on; <see cref="targetDefine"/> instead, where the flag says so.</summary>
    public AbilityTarget? target;
    public bool useNewTarget;
    public AbilityTargetDefine? targetDefine;

    public AbilityDo_ActOnTargetsParam? actOnTargetsParam;
    public AbilityDo_ApplyModifierParam? applyModifierParam;
    public AbilityDo_AttachEffectParam? attachEffectParam;
    public AbilityDo_BeatOffParam? beatOffParam;
    public AbilityDo_RandomOperateParam? randomParam;
    public AbilityDo_DamageParam? damageParam;
    public AbilityDo_DelayParam? delayParam;
    public AbilityDo_ActAtTargetFrame? actAtFrameParam;
    public AbilityDo_FireEffectParam? fireEffectParam;
    public AbilityDo_RemoveModifierParam? removeModifierParam;
    public AbilityDO_OrbitProjectileParam? orbitProjectileParam;
    public AbilityDo_CreateThinkerParam? createThinkerParam;
    public AbilityDo_NormalAttackTimesParam? normalAttackTimesParam;
    public AbilityDo_CreateAuraParam? auraParam;
    public AbilityDo_CreateBulletParam? bulletParam;
    public AbilityDo_BlinkParam? blinkParam;
    public AbilityDo_FlyBlinkParam? flyBlinkParam;
    public AbilityDo_ReboundParam? reboundParam;
    public AbilityDo_HealParam? healParam;
    public AbilityDo_SendEventParam? sendEventParam;
    public AbilityDo_SealParam? sealParam;
    public AbilityDo_ActiveParam? activeParam;
    public AbilityDo_AttractionNearParam? attractionNearParam;
    public AbilityDo_MixOperateParam? mixOperatesParam;
    public AbilityDo_FireSfxParam? fireSfxParam;
    public AbilityDo_StopFireSfxParam? stopFireSfxParam;
    public AbilityDo_SpawnParam? spawnParam;
    public AbilityDo_GoldParam? goldParam;
    public AbilityDo_ReduceCdParam? reduceCdParam;
    public AbilityDo_SearchTargetParam? searchTargetParam;
    public AbilityDo_LaserParam? laserParam;
    public AbilityDo_CreateBoomerang? boomerangParam;
    public AbilityDo_CreateCatapultBullet? catapultBullet;
    public AbilityDo_CircleBullet? circleBullet;
    public AbilityDo_CheckTargetAttr? checkTargetAttr;
    public AbilityDo_BeatFlyParam? beatFlyParam;
}

public class MVector3
{
    public float x, y, z;

    public static MVector3 One => new() { x = 1, y = 1, z = 1 };

    public Vector3 ToVector3() => new(x, y, z);
}

public class AbilityDo_ActOnTargetsParam
{
    public string actionName = "";
}

public class AbilityDo_ApplyModifierParam
{
    public List<string> modifierName = [];
}

public class AbilityDo_RemoveModifierParam
{
    public string? modifierName, modifierName2;
}

/// <summary>An effect on each target.</summary>
public class AbilityDo_AttachEffectParam
{
    public VFXAttachPoint attachPoint;

    /// <summary>The caster's kind, its side, has an effect of its own.</summary>
    public bool useStuffix, useCamp;
    public string? effectName;
    public MVector3 size = MVector3.One;

    /// <summary>As tall as the target; the size says how tall the effect is by itself.</summary>
    public bool resetEffectScale;

    /// <summary>It moves with the target.</summary>
    public bool hangup = true;
    public bool loop;
    public float duration;
}

public class AbilityDo_DamageParam
{
    /// <summary>The targets share one amount.</summary>
    public bool totalDamage;
    public IntParam? damage;
    public FloatParam? damageBaseCurrentHpPercent;
    public FloatParam? damageBaseMaxHpPercent;
    public MemberAttribute casterAttribute;
    public FloatParam? casterAttributePercent;
}

public class AbilityDo_HealParam
{
    public IntParam? hpValue;
    public FloatParam? hpBaseCurrentHpPercent;
    public FloatParam? hpBaseMaxHpPercent;
    public MemberAttribute casterAttribute;
    public FloatParam? casterAttributePercent;
}

/// <summary>Gives part of a blow back to whoever struck it.</summary>
public class AbilityDo_ReboundParam
{
    public MemberAttackDistance attackDistance;
    public FloatParam? scaleParam;
}

public class AbilityDo_DelayParam
{
    public FloatParam? duration;
    public List<AbilityOperate> operates = [];
}

/// <summary>A clip, and steps at frames of it and at its end.</summary>
public class AbilityDo_ActAtTargetFrame
{
    public AnimationSpecies animationSpe;
    public List<AbilityAnimationEvent> animationEvents = [];
    public List<AbilityOperate> animationFinishOperates = [];
}

public class AbilityAnimationEvent
{
    public int frame;

    /// <summary>It counts as one of the caster's attacks.</summary>
    public bool addNormalTimes;
    public List<AbilityOperate> operates = [];
}

/// <summary>An effect that stands by itself.</summary>
public class AbilityDo_FireEffectParam
{
    public FireEffectPoint point;
    public bool useStuffix;
    public string? effectName;
    public FireEffectLookAt lookAt;
    public MVector3 offset = new(), rotateOffset = new();
    public bool resetScale;
    public MVector3 scale = MVector3.One;
    public bool loop;
    public float duration;
}

public class AbilityDo_FireSfxParam
{
    public List<string> sfxNames = [];

    /// <summary>The chance that it is heard at all.</summary>
    public float randomValue = 1;
    public bool onlyOnceAtSameTime = true;
    public float volume = 1;
}

public class AbilityDo_StopFireSfxParam
{
    public string? sfxName;
}

/// <summary>Pushes the targets away from a centre, or the way that the caster looks.</summary>
public class AbilityDo_BeatOffParam
{
    public FloatParam? speed;
    public bool isReferCaster;
    public FloatParam? distance;
    public BeatOffDirection direction;
    public FloatParam? offset;
    public AbilityTargetCenter center;
    public AbilityTargetPoint? point;
    public bool shouldStun;
}

public class AbilityDo_BeatFlyParam
{
    public FloatParam? duration, height;
    public bool shouldStun;
}

public class AbilityDo_AttractionNearParam
{
    public FloatParam? speed;
    public bool isReferCaster;
    public FloatParam? distance;
    public AbilityTargetCenter center;
    public AbilityTargetPoint? point;
}

/// <summary>Something thrown at a place, in a line or an arc.</summary>
public class AbilityDO_OrbitProjectileParam
{
    public OrbitType orbitType;
    public string? vfxSuffix;
    public VFXAttachPoint startPoint;
    public MVector3 offset = new();
    public FloatParam? speed;
    public FloatParam? gravity;
    public bool useFixedHeight;
    public FloatParam? fixedHeight;
    public string? tag;
}

/// <summary>Steps in a rhythm, at a place or around a unit.</summary>
public class AbilityDo_CreateThinkerParam
{
    public AbilityCenterTargetType center;
    public bool follow;
    public FloatParam? duration, interval;
    public bool useStuffix;
    public string? effectName;
    public bool clearedWhenCasterDie, stopDoIntervalWhenBattleOver;
    public List<AbilityOperate> createdOperates = [], onIntervalOperates = [], finishedOperates = [];
}

public class AbilityDo_NormalAttackTimesParam
{
    public int times;
    public List<AbilityOperate> operates = [];
}

/// <summary>Steps for whoever comes near, and whoever leaves.</summary>
public class AbilityDo_CreateAuraParam
{
    public FloatParam? duration;
    public AbilityCenterTargetType position;
    public bool follow;
    public List<AbilityOperate> createdOperates = [], finishedOperates = [];
    public List<AbilityAuraOperate> auraOperates = [];
    public List<string> createdVfxNameList = [];
}

public class AbilityAuraOperate
{
    public AbilityTarget? target;
    public bool useNewTarget;
    public AbilityTargetDefine? newTarget;
    public List<AbilityOperate> onEnterOperates = [], onOutOperates = [];
}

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

public class AbilityDo_CreateDirectionBulletParam
{
    public string? prefabName;
    public bool useStuffix, useCamp;
    public VFXAttachPoint point;
    public MVector3 offset = new();
    public FloatParam? distance, speed;
    public List<AbilityOperate> operates = [];
}

public class AbilityDo_BlinkParam
{
    public BlinkTarget target;
    public BlinkPosition position;
}

public class AbilityDo_FlyBlinkParam : AbilityDo_BlinkParam
{
    public float duration;
    public BlinkFlyPath flyPath;
}

public class AbilityDo_SendEventParam
{
    public AbilityEventType eventType;
}

public class AbilityDo_SealParam
{
    public int abilityId;
}

public class AbilityDo_ActiveParam
{
    public int abilityId;
}

public class AbilityDo_MixOperateParam
{
    public List<AbilityOperate> operates = [];
}

public class AbilityDo_SpawnParam
{
    public SpawnPosition position;
    public List<SpawnParam> spawnParams = [];
    public SpawnCircleParam? circleParam;
}

/// <summary>One unit at an offset; here and below, the id is that of its kind, without its side.</summary>
public class SpawnParam
{
    public int soldierId;
    public MVector3 offset = new();
}

public class SpawnCircleParam
{
    public int soldierId;
    public IntParam? troopNum, radius;
}

public class AbilityDo_GoldParam
{
    public FloatParam? addedPercentage;
    public IntParam? addedNum;
}

public class AbilityDo_ReduceCdParam
{
    public FloatParam? percent, second;
}

public class AbilityDo_SearchTargetParam
{
    public SearchStrategy strategy;
    public IntParam? slice;
    public FloatParam? radius;
    public List<AbilityOperate> searchFinishOperate = [];
}

public class AbilityDo_LaserParam
{
    public VFXAttachPoint startPoint;
    public FloatParam? duration;
    public bool useStuffix;
    public string? laserVfxName;
}

/// <summary>Flies out and comes back.</summary>
public class AbilityDo_CreateBoomerang
{
    public VFXAttachPoint startPoint;
    public FloatParam? distance, acceleration, speed;
    public bool useStuffix, useCamp;
    public string? boomerangVfxName;
    public List<AbilityOperate> operates = [];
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

/// <summary>Bullets in all directions, or in an angle ahead; their number may hang on what the caster has counted.</summary>
public class AbilityDo_CircleBullet
{
    public bool readFromModifierCounter;
    public string? modifierName;
    public IntParam? count, minCount;
    public bool needAngle;
    public float angle = 120;
    public AbilityDo_CreateDirectionBulletParam? bulletParam;
}

/// <summary>Different steps by how many modifiers of a name a target has.</summary>
public class AbilityDo_CheckTargetAttr
{
    public CompareAttr attr;
    public IntParam? modifierCount;
    public string? modiferName;
    public List<AbilityOperate> onEqualOperates = [], onLessOperates = [], onGreaterOperates = [];
}

public class AbilityDo_RandomOperateParam
{
    public FloatParam? hitProbability;
    public List<AbilityOperate> hitOperates = [], missOperates = [];
}
