using System.Numerics;

namespace OrvGame;

/// <summary>Carries out all steps of one kind. It keeps nothing between them.</summary>
public abstract class AbilityOperateHandler
{
    /// <summary>Finds the units or the point that the step acts on, and does it.</summary>
    public void Handle(AbilityImp ability, AbilityOperate operate, object? param)
    {
        var around = param switch
        {
            AbilityEvents.OnProjectileHitUnit hit => hit.position,
            AbilityEvents.OnBulletReachTarget reached => reached.position,
            _ => ability.position,
        };
        if (!operate.useNewTarget)
            Handle(ability, AbilityTargetHelper.GetOperatorMemberTargets(ability.Caster, operate.target!, around,
                excludeCannotSearched: true), operate, param);
        else if (operate.targetDefine is { targetType: AbilityTargetType.Point } define)
            Handle(ability, ParseTargetPoint(ability, define.point!, param), operate, param);
        else
            Handle(ability, AbilityTargetHelper.GetOperatorMemberTargets(ability, operate.targetDefine!, around, frame: null),
                operate, param);
    }

    /// <summary>Acts on units; there may be none.</summary>
    public virtual void Handle(AbilityImp ability, List<Entity> targets, AbilityOperate operate, object? param) { }

    /// <summary>Acts on a point, or in a direction where w is 0.</summary>
    protected virtual void Handle(AbilityImp ability, Vector4 point, AbilityOperate operate, object? param) =>
        ability.position = new(point.X, point.Y, point.Z);

    protected static Vector4 ParseTargetPoint(AbilityImp ability, AbilityTargetPoint point, object? param)
    {
        if (point.pointType == AbilityTargetPointType.CasterForwardDirection)
            return new(AbilityTargetHelper.Ahead(ability.Caster, ability.Read(point.angle)), 0);
        var context = param is BulletFireParam fired ? fired.position : ability.position;
        var target = ability.Caster.searchedTarget?.Position ?? ability.Caster.Position;
        return new(AbilityTargetHelper.PointOf(ability, point, context, target), 1);
    }
}

/// <summary>Reads the numbers of steps for an ability at its level.</summary>
public static class AbilityNumbers
{
    public static float Read(this AbilityImp ability, FloatParam? param) =>
        param?.Value(ability.Config.id, ability.Level, ability.Type) ?? 0;

    public static int Read(this AbilityImp ability, IntParam? param) =>
        param?.Value(ability.Config.id, ability.Level, ability.Type) ?? 0;
}

/// <summary>Which handler carries out which kind of step.</summary>
public static class AbilityEventHandlerFactory
{
    static readonly Dictionary<AbilityDo, AbilityOperateHandler> AbilityOperateDic = new()
    {
        [AbilityDo.NormalAttack] = new AbilityDoNormalAttackHandler(),
        [AbilityDo.Damage] = new AbilityDoDamageHandler(),
        [AbilityDo.ActAtFrameAction] = new AbilityActAtTargetFrameHandler(),
        [AbilityDo.Heal] = new AbilityHealHandler(),
        [AbilityDo.OrbitProjectile] = new AbilityDoOrbitProjectileHandler(),
        [AbilityDo.Bullet] = new AbilityCreateBulletHandler(),
    };

    public static AbilityOperateHandler? Find(AbilityDo kind) => AbilityOperateDic.GetValueOrDefault(kind);
}
