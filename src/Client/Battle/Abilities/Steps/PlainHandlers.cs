using System.Numerics;

namespace OrvGame;

/// <summary>A step that does the same to each unit by itself.</summary>
public abstract class AbilityUnitHandler : AbilityOperateHandler
{
    public sealed override void Handle(AbilityImp ability, Member caster, List<Entity> targets, AbilityOperate operate,
        object? param)
    {
        foreach (var entity in targets)
            if (entity is Member target) Act(ability, caster, target, operate);
    }

    protected abstract void Act(AbilityImp ability, Member caster, Member target, AbilityOperate operate);
}

/// <summary>A step that looks at no unit but its caster.</summary>
public abstract class AbilityCasterHandler : AbilityOperateHandler
{
    public sealed override void Handle(AbilityImp ability, Member caster, List<Entity> targets, AbilityOperate operate,
        object? param) => Act(ability, caster, operate);

    protected abstract void Act(AbilityImp ability, Member caster, AbilityOperate operate);
}

/// <summary>The same for what can be put at a point: the ability acts from there.</summary>
public abstract class AbilityPlaceHandler : AbilityCasterHandler
{
    public sealed override void Handle(AbilityImp ability, Member caster, Vector4 point, AbilityOperate operate, object? param)
    {
        base.Handle(ability, caster, point, operate, param);
        Act(ability, caster, operate);
    }
}
