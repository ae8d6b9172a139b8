/*
 * Changes the state of single units, or of the battle's gold: modifiers, locks on abilities,
 * cooldowns, targets, death and clips. Handlers built on AbilityUnitHandler have Act called for
 * each Member among the targets, those built on AbilityCasterHandler once for the caster, however
 * many targets there are. Settings come from the handler's own field of the AbilityOperate, which
 * must be filled in wherever Act reads it.
 */
namespace OrvGame;

public class AbilityDo_ApplyModifierParam
{
    public List<string> modifierName = [];
}

/// <summary>Puts on what the ability's file describes under these names.</summary>
public sealed class AbilityApplyModifierHandler : AbilityUnitHandler
{
    protected override void Act(AbilityImp ability, Member caster, Member target, AbilityOperate operate)
    {
        // Death is checked anew for each name, so a target that dies partway gets none of the
        // rest. A name missing from the ability's modifierList is passed over silently, and of
        // several entries with one name the first counts.
        foreach (var name in operate.applyModifierParam!.modifierName)
            if (!target.IsDead && ability.Config.modifierList.Find(modifier => modifier.name == name) is { } found)
                target.AddModifier(ability, caster, found);
    }
}

public class AbilityDo_RemoveModifierParam
{
    public string? modifierName, modifierName2;
}

/// <summary>Takes off the modifiers of one or two names, whoever has given them.</summary>
public sealed class AbilityRemoveModifierHandler : AbilityUnitHandler
{
    protected override void Act(AbilityImp ability, Member caster, Member target, AbilityOperate operate)
    {
        var names = operate.removeModifierParam!;
        // Either name may be left null, which skips it.
        if (names.modifierName != null) target.RemoveModifer(names.modifierName, caster: null);
        if (names.modifierName2 != null) target.RemoveModifer(names.modifierName2, caster: null);
    }
}

/// <summary>Makes a unit forget whom it fights.</summary>
public sealed class AbilityClearSearchedTargetHandler : AbilityUnitHandler
{
    protected override void Act(AbilityImp ability, Member caster, Member target, AbilityOperate operate) =>
        target.searchedTarget = null;
}

public class AbilityDo_SealParam
{
    /// <summary>
    /// The template's id, not that of the unit's own instance; a unit without such an ability is
    /// passed over.
    /// </summary>
    public int abilityId;
}

/// <summary>Locks one of a unit's abilities.</summary>
public sealed class AbilityDoSealAbilityHandler : AbilityUnitHandler
{
    protected override void Act(AbilityImp ability, Member caster, Member target, AbilityOperate operate) =>
        target.AbilityManager.GetAbilityImpByTemplateId(operate.sealParam!.abilityId)?.Sealed();
}

public class AbilityDo_ActiveParam
{
    public int abilityId;
}

/// <summary>Frees an ability that was locked.</summary>
public sealed class AbilityDoActiveAbilityHandler : AbilityUnitHandler
{
    protected override void Act(AbilityImp ability, Member caster, Member target, AbilityOperate operate) =>
        target.AbilityManager.GetAbilityImpByTemplateId(operate.activeParam!.abilityId)?.Active();
}

public class AbilityDo_ReduceCdParam
{
    public FloatParam? percent, second;
}

/// <summary>Shortens the wait for a hero's skill.</summary>
public sealed class AbilityDoReduceCdHandler : AbilityUnitHandler
{
    /// <summary>
    /// Percent and second are read from the ability that runs this step, not from the one whose
    /// wait is shortened. A unit without a manually toggled ability is left alone.
    /// </summary>
    protected override void Act(AbilityImp ability, Member caster, Member target, AbilityOperate operate) =>
        target.AbilityManager.GetManualToggledImp()?.ReduceCd(
            ability.Read(operate.reduceCdParam!.percent), ability.Read(operate.reduceCdParam.second));
}

/// <summary>Ends the caster's life.</summary>
public sealed class AbilityBlewHandler : AbilityCasterHandler
{
    protected override void Act(AbilityImp ability, Member caster, AbilityOperate operate) =>
        caster.Blew();
}

public class AbilityDo_GoldParam
{
    public FloatParam? addedPercentage;
    public IntParam? addedNum;
}

/// <summary>Raises what each fallen enemy is worth.</summary>
public sealed class AbilityDoGoldHandler : AbilityCasterHandler
{
    protected override void Act(AbilityImp ability, Member caster, AbilityOperate operate)
    {
        var (battle, gold) = (Battle.Instance, operate.goldParam!);
        // Both parts are put in together as a new value and add to what is there. From a scale of
        // 1, two steps of 0.2 make 1.4, not 1.44.
        battle.Gold = new(battle.Gold.scale + ability.Read(gold.addedPercentage),
            battle.Gold.additional + ability.Read(gold.addedNum));
    }
}

public class AbilityDo_ActOnTargetsParam
{
    public string actionName = "";
}

/// <summary>Plays a clip on a unit. Who cheers already is not disturbed.</summary>
public sealed class AbilityDoActHandler : AbilityUnitHandler
{
    protected override void Act(AbilityImp ability, Member caster, Member target, AbilityOperate operate)
    {
        // Each target gets an action object of its own, bound to that target.
        if (caster.State != MemberStateType.Win)
            target.AddAction(new PlayAnimationAction(target, operate.actOnTargetsParam!.actionName));
    }
}
