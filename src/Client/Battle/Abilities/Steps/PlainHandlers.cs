using System.Numerics;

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
public class AbilityCasterHandler(Action<AbilityImp, Member, AbilityOperate> act) : AbilityOperateHandler
{
    public sealed override void Handle(AbilityImp ability, Member caster, List<Entity> targets, AbilityOperate operate,
        object? param) => act(ability, caster, operate);
}

/// <summary>The same for what can be put at a point: the ability acts from there.</summary>
public sealed class AbilityPlaceHandler(Action<AbilityImp, Member, AbilityOperate> act) : AbilityCasterHandler(act)
{
    public override void Handle(AbilityImp ability, Member caster, Vector4 point, AbilityOperate operate, object? param)
    {
        base.Handle(ability, caster, point, operate, param);
        Handle(ability, caster, [], operate, param);
    }
}
