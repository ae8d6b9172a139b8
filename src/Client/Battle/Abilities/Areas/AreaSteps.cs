/*
 * Steps that make an aura or a thinker and put it into the world's list, from where it acts. Both
 * overloads end in the one that takes targets.
 */
using System.Numerics;

namespace OrvGame;

public sealed class AbilityAuraHandler : AbilityOperateHandler
{
    /// <summary>
    /// The targets aren't read: one aura is made, however many there are.
    /// </summary>
    public override void Handle(AbilityImp ability, Member caster, List<Entity> targets, AbilityOperate operate, object? param) =>
        Battle.Instance.World.AbilityAuras.Add(new(ability, caster, operate.auraParam!));

    public override void Handle(AbilityImp ability, Member caster, Vector4 point, AbilityOperate operate, object? param)
    {
        base.Handle(ability, caster, point, operate, param);
        Handle(ability, caster, [], operate, param);
    }
}

public sealed class AbilityCreateThinkerHandler : AbilityOperateHandler
{
    public override void Handle(AbilityImp ability, Member caster, List<Entity> targets, AbilityOperate operate, object? param) =>
        Battle.Instance.World.AbilityThinkers.Add(new(ability, caster, operate.createThinkerParam!));

    public override void Handle(AbilityImp ability, Member caster, Vector4 point, AbilityOperate operate, object? param)
    {
        // This goes before the making, because the thinker's constructor reads the ability's
        // position.
        base.Handle(ability, caster, point, operate, param);
        Handle(ability, caster, [], operate, param);
    }
}
