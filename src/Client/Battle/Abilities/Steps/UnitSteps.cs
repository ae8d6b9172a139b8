namespace OrvGame;

/// <summary>A step that does the same to each unit by itself.</summary>
public sealed class AbilityUnitHandler(Action<AbilityImp, Member, Member, AbilityOperate> act) : AbilityOperateHandler
{
    public override void Handle(AbilityImp ability, Member caster, List<Entity> targets, AbilityOperate operate, object? param)
    {
        foreach (var entity in targets)
            if (entity is Member target) act(ability, caster, target, operate);
    }
}

/// <summary>A step that looks at no unit but its caster.</summary>
public sealed class AbilityCasterHandler(Action<AbilityImp, Member, AbilityOperate> act) : AbilityOperateHandler
{
    public override void Handle(AbilityImp ability, Member caster, List<Entity> targets, AbilityOperate operate, object? param) =>
        act(ability, caster, operate);
}

/// <summary>What the small steps do.</summary>
static class UnitSteps
{
    /// <summary>Puts on what the ability's file describes under these names.</summary>
    public static void ApplyModifier(AbilityImp ability, Member caster, Member target, AbilityOperate operate)
    {
        foreach (var name in operate.applyModifierParam!.modifierName)
            if (!target.IsDead && ability.Config.modifierList.Find(modifier => modifier.name == name) is { } found)
                target.AddModifier(ability, caster, found);
    }

    public static void RemoveModifier(AbilityImp ability, Member caster, Member target, AbilityOperate operate)
    {
        var names = operate.removeModifierParam!;
        if (names.modifierName != null) target.RemoveModifer(names.modifierName, caster: null);
        if (names.modifierName2 != null) target.RemoveModifer(names.modifierName2, caster: null);
    }

    public static void ReduceCd(AbilityImp ability, Member caster, Member target, AbilityOperate operate) =>
        target.AbilityManager.GetAbilityImp(AbilityBehavior.HeroSkill)?.ReduceCd(
            ability.Read(operate.reduceCdParam!.percent), ability.Read(operate.reduceCdParam.second));

    public static void Gold(AbilityImp ability, Member caster, AbilityOperate operate)
    {
        var (battle, gold) = (Battle.Instance, operate.goldParam!);
        battle.Gold = new(battle.Gold.scale + ability.Read(gold.addedPercentage),
            battle.Gold.additional + ability.Read(gold.addedNum));
    }

    /// <summary>Who cheers already is not disturbed.</summary>
    public static void Act(AbilityImp ability, Member caster, Member target, AbilityOperate operate)
    {
        if (caster.State != MemberStateType.Win)
            target.AddAction(new PlayAnimationAction(target, operate.actOnTargetsParam!.actionName));
    }

    public static void AttachEffect(AbilityImp ability, Member caster, Member target, AbilityOperate operate)
    {
        var effect = operate.attachEffectParam!;
        if (target.View == null || string.IsNullOrEmpty(effect.effectName)) return;
        UnitEffect.Show(
            UnitEffect.GetVfxPath(effect.effectName, effect.useStuffix ? caster : null, effect.useCamp ? caster : null),
            target, effect.attachPoint, UnitEffect.ScaleFor(target, effect.resetEffectScale ? effect.size : null), effect.hangup,
            effect.loop ? effect.duration : 0);
    }
}
