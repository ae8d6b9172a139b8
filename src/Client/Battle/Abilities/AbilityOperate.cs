/*
 * Describes one step of an ability as plain data that the JSON reader fills: abilityDo picks the
 * kind, and of the many parameter fields the one that AbilityEventHandlerFactory links to that
 * kind counts. AbilityManager keeps each parsed configuration for all units, so a step must be
 * treated as read-only while abilities run.
 */
using System.Numerics;

namespace OrvGame;

/// <summary>The kinds of steps; <see cref="AbilityEventHandlerFactory"/> says who carries out which.</summary>
public enum AbilityDo
{
    /// <summary>
    /// Values count up from 0 except where one is set, so 16, 18 and 39 are unused: BeatOff is 15,
    /// OrbitProjectile 17, CreateAura 19, Bullet 20. Inserting a member midway shifts those after
    /// it and changes the meaning of files that give numbers.
    /// </summary>
    NormalAttack, ActOnTargets, ApplyModifier, RemoveModifer, AttachEffect, CreateThinker, Blink, Damage, DelayedAction,
    ActAtFrameAction, FireEffect, FireSound, Heal, Random, NormalAttackTimes, BeatOff, OrbitProjectile = 17, CreateAura = 19,
    Bullet, ClearSearchedTarget, FlyBlink, Rebound, SendEvents, SealedAbility, ActiveAbility, AttractionNear, Mix, StopSfx, Blew,
    SpawnOther, Gold, ReduceCd, SearchTarget, Laser, Boomerang, CatapultBullet, CircleBullet, CheckTargetAttr = 40, ShakeScreen,
    BeatFly,
}

/// <summary>One step: what is done, on whom, and the parameters of its kind.</summary>
public class AbilityOperate
{
    /// <summary>
    /// A step that leaves this out becomes NormalAttack, the kind with value 0, which needs no
    /// parameters.
    /// </summary>
    public AbilityDo abilityDo;

    /// <summary>Whom it acts on; <see cref="targetDefine"/> instead, where the flag says so.</summary>
    public AbilityTarget? target;
    public bool useNewTarget;
    public AbilityTargetDefine? targetDefine;

    /// <summary>
    /// Field names are the JSON keys, matched by case; after a renaming, the old key is skipped
    /// silently and the field stays null.
    /// </summary>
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
    /// <summary>
    /// Lower case matters to the case-sensitive reader, as Vector3 itself has X, Y and Z. An
    /// omitted axis stays 0.
    /// </summary>
    public float x, y, z;

    /// <summary>
    /// A new object on each call, so changing one result leaves others alone.
    /// </summary>
    public static MVector3 One => new() { x = 1, y = 1, z = 1 };

    public Vector3 ToVector3() => new(x, y, z);
}
