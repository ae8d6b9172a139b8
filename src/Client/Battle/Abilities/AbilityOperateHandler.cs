using System.Numerics;

namespace OrvGame;

/// <summary>Carries out all steps of one kind. It keeps nothing between them.</summary>
public abstract class AbilityOperateHandler
{
    /// <summary>Finds the units or the point that the step acts on, and does it.</summary>
    public void Handle(AbilityImp ability, Member caster, AbilityOperate operate, object? param)
    {
        var around = param switch
        {
            AbilityEvents.OnProjectileHitUnit hit => hit.position,
            AbilityEvents.OnBulletReachTarget reached => reached.position,
            _ => ability.position,
        };
        if (operate is { useNewTarget: true, targetDefine: { targetType: AbilityTargetType.Point } define })
            Handle(ability, caster, ParseTargetPoint(ability, caster, define.point!, param), operate, param);
        else HandleAround(ability, caster, around, operate, param);
    }

    /// <summary>Finds the units around a place, and acts on them.</summary>
    public void HandleAround(AbilityImp ability, Member caster, Vector3 place, AbilityOperate operate, object? param)
    {
        var targets = AbilityTargetHelper.Find(ability, caster, operate, place);
        Handle(ability, caster, targets, operate, param);
        AbilityTargetHelper.GiveBack(targets);
    }

    /// <summary>Acts on units; there may be none.</summary>
    public virtual void Handle(AbilityImp ability, Member caster, List<Entity> targets, AbilityOperate operate, object? param) { }

    /// <summary>The same as the answer of a modifier, which the owner carries and the caster has given.</summary>
    public virtual void Handle(AbilityImp ability, Member caster, Member owner, List<Entity> targets, AbilityOperate operate,
        object? param) => Handle(ability, caster, targets, operate, param);

    /// <summary>Acts on a point, or in a direction where w is 0.</summary>
    public virtual void Handle(AbilityImp ability, Member caster, Vector4 point, AbilityOperate operate, object? param) =>
        ability.position = new(point.X, point.Y, point.Z);

    /// <summary>The place that units are pushed from or pulled to.</summary>
    protected static Vector3 CentreOf(AbilityTargetCenter center, AbilityTargetPoint? point, AbilityImp ability, Member caster,
        Vector3 target, object? param) => center switch
        {
            AbilityTargetCenter.Caster => caster.Position,
            AbilityTargetCenter.Target => target,
            AbilityTargetCenter.ContextPoint => ParseTargetPoint(ability, caster, point!, param).AsVector3(),
            _ => Vector3.Zero,
        };

    protected static Vector4 ParseTargetPoint(AbilityImp ability, Member caster, AbilityTargetPoint point, object? param)
    {
        if (point.pointType == AbilityTargetPointType.CasterForwardDirection)
            return new(AbilityTargetHelper.Ahead(caster, ability.Read(point.angle)), 0);
        var context = param is BulletFireParam fired ? fired.position : ability.position;
        var target = caster.searchedTarget?.Position ?? caster.Position;
        return new(AbilityTargetHelper.PointOf(ability, caster, point, context, target), 1);
    }
}
