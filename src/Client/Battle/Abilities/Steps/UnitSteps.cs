namespace OrvGame;

public class AbilityDo_ApplyModifierParam
{
    public List<string> modifierName = [];
}

public class AbilityDo_RemoveModifierParam
{
    public string? modifierName, modifierName2;
}

public class AbilityDo_SealParam
{
    public int abilityId;
}

public class AbilityDo_ActiveParam
{
    public int abilityId;
}

public class AbilityDo_ReduceCdParam
{
    public FloatParam? percent, second;
}

public class AbilityDo_GoldParam
{
    public FloatParam? addedPercentage;
    public IntParam? addedNum;
}

public class AbilityDo_ActOnTargetsParam
{
    public string actionName = "";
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
}
