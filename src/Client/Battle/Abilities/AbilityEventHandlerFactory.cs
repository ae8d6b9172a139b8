/*
 * Ties each kind of step to the one object that carries it out and to the field of AbilityOperate
 * that holds its parameters. All lookups go to a single static table that is filled once and then
 * only read. A step's abilityDo is the key: Knows tells whether the table has it, Of returns the
 * handler, and HasParam applies the stored selector to the step to see whether its parameters were
 * given. Of and HasParam throw for a kind that is not in the table, so a kind of doubtful origin
 * has to go through Knows first.
 */
namespace OrvGame;

/// <summary>Which handler carries out which kind of step, and where the step has its parameters.</summary>
public static class AbilityEventHandlerFactory
{
    // Some kinds need no parameters.
    sealed record Kind(AbilityOperateHandler Handler, Func<AbilityOperate, object?>? Param = null);

    /// <summary>
    /// Each handler is created once here and shared by every ability and unit, so whatever a
    /// handler keeps in its own fields is common to them all. A new AbilityDo member needs an entry
    /// here as well as its field in AbilityOperate. Entries are set by index, so a kind listed
    /// twice raises no error: the later entry replaces the earlier one.
    /// </summary>
    static readonly Dictionary<AbilityDo, Kind> AbilityOperateDic = new()
    {
        // Damage and healing
        [AbilityDo.NormalAttack] = new(new AbilityDoNormalAttackHandler()),
        [AbilityDo.Damage] = new(new AbilityDoDamageHandler(), step => step.damageParam),
        [AbilityDo.Heal] = new(new AbilityHealHandler(), step => step.healParam),
        [AbilityDo.Rebound] = new(new AbilityReboundHandler(), step => step.reboundParam),

        // What comes next, and when
        [AbilityDo.ActAtFrameAction] = new(new AbilityActAtTargetFrameHandler(), step => step.actAtFrameParam),
        [AbilityDo.DelayedAction] = new(new AbilityDelayHandler(), step => step.delayParam),
        [AbilityDo.Random] = new(new AbilityRandomHandler(), step => step.randomParam),
        [AbilityDo.NormalAttackTimes] = new(new AbilityNormalAttackTimesHandler(), step => step.normalAttackTimesParam),
        [AbilityDo.Mix] = new(new AbilityDoMixHandler(), step => step.mixOperatesParam),
        [AbilityDo.CheckTargetAttr] = new(new AbilityCheckTargetAttrHandler(), step => step.checkTargetAttr),
        [AbilityDo.SearchTarget] = new(new AbilitySearchTargetHandler(), step => step.searchTargetParam),
        [AbilityDo.SendEvents] = new(new AbilityDoSendEventsHandler(), step => step.sendEventParam),

        // Units and their abilities
        [AbilityDo.ApplyModifier] = new(new AbilityApplyModifierHandler(), step => step.applyModifierParam),
        [AbilityDo.RemoveModifer] = new(new AbilityRemoveModifierHandler(), step => step.removeModifierParam),
        [AbilityDo.ClearSearchedTarget] = new(new AbilityClearSearchedTargetHandler()),
        [AbilityDo.SealedAbility] = new(new AbilityDoSealAbilityHandler(), step => step.sealParam),
        [AbilityDo.ActiveAbility] = new(new AbilityDoActiveAbilityHandler(), step => step.activeParam),
        [AbilityDo.ReduceCd] = new(new AbilityDoReduceCdHandler(), step => step.reduceCdParam),
        [AbilityDo.Blew] = new(new AbilityBlewHandler()),
        [AbilityDo.Gold] = new(new AbilityDoGoldHandler(), step => step.goldParam),

        // What is seen and heard
        [AbilityDo.ActOnTargets] = new(new AbilityDoActHandler(), step => step.actOnTargetsParam),
        [AbilityDo.AttachEffect] = new(new AbilityAttachEffectHandler(), step => step.attachEffectParam),
        [AbilityDo.FireEffect] = new(new AbilityFireEffectHandler(), step => step.fireEffectParam),
        [AbilityDo.FireSound] = new(new AbilityDoFireSoundHandler(), step => step.fireSfxParam),
        [AbilityDo.StopSfx] = new(new AbilityDoStopSoundHandler(), step => step.stopFireSfxParam),
        [AbilityDo.ShakeScreen] = new(new AbilityShakeScreenHandler()),

        // What flies
        [AbilityDo.OrbitProjectile] = new(new AbilityDoOrbitProjectileHandler(), step => step.orbitProjectileParam),
        [AbilityDo.Bullet] = new(new AbilityCreateBulletHandler(), step => step.bulletParam),
        [AbilityDo.CircleBullet] = new(new AbilityCreateCircleBulletHandler(), step => step.circleBullet),
        [AbilityDo.CatapultBullet] = new(new AbilityCreateCatapultBullet(), step => step.catapultBullet),
        [AbilityDo.Boomerang] = new(new AbilityCreateBoomerangHandler(), step => step.boomerangParam),
        [AbilityDo.Laser] = new(new AbilityLaserHandler(), step => step.laserParam),

        // Units that are moved, or come
        [AbilityDo.Blink] = new(new AbilityDoBlinkHandler(), step => step.blinkParam),
        [AbilityDo.FlyBlink] = new(new AbilityDoFlyBlinkHandler(), step => step.flyBlinkParam),
        [AbilityDo.BeatFly] = new(new AbilityDoBeatFlyHandler(), step => step.beatFlyParam),
        [AbilityDo.BeatOff] = new(new AbilityDoBeatOffHandler(), step => step.beatOffParam),
        [AbilityDo.AttractionNear] = new(new AbilityDoAttractionNearHandler(), step => step.attractionNearParam),
        [AbilityDo.SpawnOther] = new(new AbilityDoSpawnHandler(), step => step.spawnParam),

        // What acts around a place for a while
        [AbilityDo.CreateAura] = new(new AbilityAuraHandler(), step => step.auraParam),
        [AbilityDo.CreateThinker] = new(new AbilityCreateThinkerHandler(), step => step.createThinkerParam),
    };

    /// <summary>
    /// Throws KeyNotFoundException for a kind without an entry, such as a bare number that matches
    /// no AbilityDo member.
    /// </summary>
    public static AbilityOperateHandler Of(AbilityDo kind) => AbilityOperateDic[kind].Handler;

    /// <summary>
    /// Can be false even for a step that was read without error, because the enum converter also
    /// takes plain numbers: 16 parses, yet has no entry.
    /// </summary>
    public static bool Knows(AbilityDo kind) => AbilityOperateDic.ContainsKey(kind);

    /// <summary>
    /// True at once for a kind without a selector, such as Blew; otherwise only when the selected
    /// field is not null. A Damage step that fills just healParam gives false, since only
    /// damageParam is looked at. What the parameters contain is not examined.
    /// </summary>
    public static bool HasParam(AbilityOperate operate) =>
        AbilityOperateDic[operate.abilityDo].Param is not { } param || param(operate) != null;
}
