using OrvEngine;

namespace OrvGame;

/// <summary>Which handler carries out which kind of step, and where the step has its parameters.</summary>
public static class AbilityEventHandlerFactory
{
    // Some kinds need no parameters.
    sealed record Kind(AbilityOperateHandler Handler, Func<AbilityOperate, object?>? Param = null);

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
        [AbilityDo.ApplyModifier] = new(new AbilityUnitHandler(UnitSteps.ApplyModifier), step => step.applyModifierParam),
        [AbilityDo.RemoveModifer] = new(new AbilityUnitHandler(UnitSteps.RemoveModifier), step => step.removeModifierParam),
        [AbilityDo.ClearSearchedTarget] = new(new AbilityUnitHandler((_, _, target, _) => target.searchedTarget = null)),
        [AbilityDo.SealedAbility] = new(new AbilityUnitHandler((_, _, target, step) =>
            target.AbilityManager.GetAbilityImpByTemplateId(step.sealParam!.abilityId)?.Sealed()), step => step.sealParam),
        [AbilityDo.ActiveAbility] = new(new AbilityUnitHandler((_, _, target, step) =>
            target.AbilityManager.GetAbilityImpByTemplateId(step.activeParam!.abilityId)?.Active()), step => step.activeParam),
        [AbilityDo.ReduceCd] = new(new AbilityUnitHandler(UnitSteps.ReduceCd), step => step.reduceCdParam),
        [AbilityDo.Blew] = new(new AbilityCasterHandler((_, caster, _) => caster.Blew())),
        [AbilityDo.Gold] = new(new AbilityCasterHandler(UnitSteps.Gold), step => step.goldParam),

        // What is seen and heard
        [AbilityDo.ActOnTargets] = new(new AbilityUnitHandler(UnitSteps.Act), step => step.actOnTargetsParam),
        [AbilityDo.AttachEffect] = new(new AbilityUnitHandler(EffectSteps.AttachEffect), step => step.attachEffectParam),
        [AbilityDo.FireEffect] = new(new AbilityFireEffectHandler(), step => step.fireEffectParam),
        [AbilityDo.FireSound] = new(new AbilityDoFireSoundHandler(), step => step.fireSfxParam),
        [AbilityDo.StopSfx] = new(new AbilityCasterHandler((_, _, step) =>
            AbilityDoFireSoundHandler.StopSFX(step.stopFireSfxParam!.sfxName)), step => step.stopFireSfxParam),
        [AbilityDo.ShakeScreen] = new(new AbilityCasterHandler((_, _, _) => Scenes.Find<BattleCamera>()?.ShakeScreen())),

        // What flies
        [AbilityDo.OrbitProjectile] = new(new AbilityDoOrbitProjectileHandler(), step => step.orbitProjectileParam),
        [AbilityDo.Bullet] = new(new AbilityCreateBulletHandler(), step => step.bulletParam),
        [AbilityDo.CircleBullet] = new(new AbilityCreateCircleBulletHandler(), step => step.circleBullet),
        [AbilityDo.CatapultBullet] = new(new AbilityUnitHandler(ProjectileSteps.Catapult), step => step.catapultBullet),
        [AbilityDo.Boomerang] = new(new AbilityUnitHandler(ProjectileSteps.Boomerang), step => step.boomerangParam),
        [AbilityDo.Laser] = new(new AbilityUnitHandler(ProjectileSteps.Laser), step => step.laserParam),

        // Units that are moved, or come
        [AbilityDo.Blink] = new(new AbilityUnitHandler(MoveSteps.Blink), step => step.blinkParam),
        [AbilityDo.FlyBlink] = new(new AbilityUnitHandler(MoveSteps.FlyBlink), step => step.flyBlinkParam),
        [AbilityDo.BeatFly] = new(new AbilityUnitHandler(MoveSteps.BeatFly), step => step.beatFlyParam),
        [AbilityDo.BeatOff] = new(new AbilityDoBeatOffHandler(), step => step.beatOffParam),
        [AbilityDo.AttractionNear] = new(new AbilityDoAttractionNearHandler(), step => step.attractionNearParam),
        [AbilityDo.SpawnOther] = new(new AbilityDoSpawnHandler(), step => step.spawnParam),

        // What acts around a place for a while
        [AbilityDo.CreateAura] = new(new AbilityPlaceHandler((ability, caster, step) =>
            Battle.Instance.World.AbilityAuras.Add(new(ability, caster, step.auraParam!))), step => step.auraParam),
        [AbilityDo.CreateThinker] = new(new AbilityPlaceHandler((ability, caster, step) =>
            Battle.Instance.World.AbilityThinkers.Add(new(ability, caster, step.createThinkerParam!))),
            step => step.createThinkerParam),
    };

    public static AbilityOperateHandler Of(AbilityDo kind) => AbilityOperateDic[kind].Handler;

    public static bool Knows(AbilityDo kind) => AbilityOperateDic.ContainsKey(kind);

    public static bool HasParam(AbilityOperate operate) =>
        AbilityOperateDic[operate.abilityDo].Param is not { } param || param(operate) != null;
}
