namespace OrvGame;

/// <summary>A blow, arrow or bolt of the plain attack.</summary>
public sealed class AbilityDoNormalAttackHandler : AbilityOperateHandler
{
    /// <summary>Defence takes its share of the attack: as much defence as attack halves it.</summary>
    public static float GetDamage(float attack, float defence)
    {
        attack = MathF.Max(attack, 0);
        return attack + defence > 0 ? attack * attack / (attack + defence) : 0;
    }

    public override void Handle(AbilityImp ability, Member caster, List<Entity> targets, AbilityOperate operate, object? param)
    {
        foreach (var entity in targets)
        {
            if (entity is not Member { IsDead: false } target) continue;
            var damage = caster.DamageExtraValue
                + caster.NormalDamageExtraScale * caster.SuppressLevelScale * GetDamage(caster.AtkPower, target.Def);
            target.Strike(damage, caster, HpAttribute.Normal, DamageType.Normal);
            if (target.IsDead) caster.TellModifiers(ModifierEventType.KillOneEnemy);
            target.TellModifiers(ModifierEventType.OnNormalAttackedTimes);
            caster.TellModifiers(ModifierEventType.OnDamage);
        }
    }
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

/// <summary>Damage by a skill, which no defence lessens.</summary>
public sealed class AbilityDoDamageHandler : AbilityOperateHandler
{
    public override void Handle(AbilityImp ability, Member caster, List<Entity> targets, AbilityOperate operate, object? param)
    {
        if (targets.Count == 0) return;
        var damage = operate.damageParam!;
        var own = caster.ShareOf(damage.casterAttribute, ability.Read(damage.casterAttributePercent))
            + ability.Read(damage.damage);
        if (damage.totalDamage) own /= targets.Count;
        foreach (var entity in targets)
        {
            if (entity is not Member target) continue;
            var all = damage.totalDamage ? own
                : own + target.ShareOf(ability.Read(damage.damageBaseMaxHpPercent),
                    ability.Read(damage.damageBaseCurrentHpPercent));
            target.Strike((all * caster.SkillDamageExtraScale + caster.DamageExtraValue) * caster.SuppressLevelScale, caster,
                HpAttribute.Normal, DamageType.Skill);
        }
        caster.TellModifiers(ModifierEventType.OnDamage);
    }
}

public class AbilityDo_HealParam
{
    public IntParam? hpValue;
    public FloatParam? hpBaseCurrentHpPercent;
    public FloatParam? hpBaseMaxHpPercent;
    public MemberAttribute casterAttribute;
    public FloatParam? casterAttributePercent;
}

/// <summary>Gives back hit points, in whole numbers. The dead stay dead.</summary>
public sealed class AbilityHealHandler : AbilityOperateHandler
{
    public override void Handle(AbilityImp ability, Member caster, List<Entity> targets, AbilityOperate operate, object? param)
    {
        var heal = operate.healParam!;
        var own = caster.ShareOf(heal.casterAttribute, ability.Read(heal.casterAttributePercent)) + ability.Read(heal.hpValue);
        foreach (var entity in targets)
        {
            if (entity is not Member { IsDead: false } target) continue;
            var all = own + target.ShareOf(ability.Read(heal.hpBaseMaxHpPercent), ability.Read(heal.hpBaseCurrentHpPercent));
            all *= caster.HpHealScale * target.HpHealScaled;
            target.IncreaseHp((int)MathF.Max(all, 0));
            BattleLogSystem.Instance.RecordHeal(caster, all);
            BattleLogSystem.Instance.RecordHealed(target, all);
        }
    }
}

/// <summary>Gives part of a blow back to whoever struck it.</summary>
public class AbilityDo_ReboundParam
{
    public MemberAttackDistance attackDistance;
    public FloatParam? scaleParam;
}

/// <summary>Throws back part of the blow that it answers. That causes no further answers.</summary>
public sealed class AbilityReboundHandler : AbilityOperateHandler
{
    public override void Handle(AbilityImp ability, Member caster, List<Entity> targets, AbilityOperate operate, object? param)
    {
        if (param is not ModifierEvents.OwnerDamaged blow) return;
        var rebound = operate.reboundParam!;
        var damage = ability.Read(rebound.scaleParam) * blow.hp * caster.SuppressLevelScale;
        foreach (var entity in targets)
            if (entity is Member target && rebound.attackDistance.HasFlag(target.AttackDistace))
                target.Strike(damage, caster, HpAttribute.Rebound, DamageType.Skill);
    }
}

public enum MemberAttribute { None, Hp, Atk, Def }

static class MemberShares
{
    /// <summary>Deals damage, which the battle's log keeps as it was meant.</summary>
    public static void Strike(this Member target, float damage, Member caster, HpAttribute attribute, DamageType damageType)
    {
        BattleLogSystem.Instance.RecordDamage(caster, damage);
        target.DelHp(damage, caster, attribute, damageType);
    }

    /// <summary>What a share of one of its own attributes comes to.</summary>
    public static float ShareOf(this Member member, MemberAttribute attribute, float share) => share * attribute switch
    {
        MemberAttribute.Hp => member.Hp,
        MemberAttribute.Atk => member.AtkPower,
        MemberAttribute.Def => member.Def,
        _ => 0,
    };

    /// <summary>A share of all its hit points or, only where none of that is asked for, of those that are left.</summary>
    public static float ShareOf(this Member member, float ofMaximum, float ofCurrent) =>
        ofMaximum > 0 ? ofMaximum * member.MaxHp : ofCurrent > 0 ? ofCurrent * member.Hp : 0;
}
