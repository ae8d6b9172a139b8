using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Finds whom a step acts on.</summary>
public static class AbilityTargetHelper
{
    /// <summary>Makes every area larger, in battles against an enemy that is itself large.</summary>
    public static float distanceExtra { get; set; }

    /// <summary>By the newer definition. Rectangles and sectors turn with the frame, else with the unit in the centre.</summary>
    public static List<Entity> GetOperatorMemberTargets(AbilityImp ability, AbilityTargetDefine target, Vector3 position,
        Matrix4x4? frame)
    {
        var first = Select(ability, ability.Caster, ability.Caster.searchedTarget, target.centerUnits, position, frame);
        if (!target.needSecondTarget || target.secondUnits == null) return first;
        var second = new List<Entity>();
        foreach (var around in first.OfType<Member>())
            foreach (var found in Select(ability, around, around.searchedTarget, target.secondUnits, position, frame))
                if (!second.Contains(found)) second.Add(found);
        return second;
    }

    /// <summary>By the older definition.</summary>
    public static List<Entity> GetOperatorMemberTargets(Member caster, AbilityTarget target, Vector3 position,
        bool excludeCannotSearched)
    {
        Entity? centre = target.pointTargetType switch
        {
            AbilityCenterTargetType.Caster => caster,
            AbilityCenterTargetType.Target => caster.searchedTarget,
            AbilityCenterTargetType.Attacker => caster.attacker,
            _ => null,
        };
        var point = target.pointTargetType switch
        {
            AbilityCenterTargetType.Point => position,
            AbilityCenterTargetType.Formation => GetFormationPos(target.formationTarget, caster),
            _ => centre?.Position ?? Vector3.Zero,
        };
        if (target.targetType == AbilityTargetNumType.Single)
        {
            var hidden = excludeCannotSearched && centre is { CannotSearched: true } && centre.Type != caster.Type;
            return Keep(centre == null || hidden ? [] : [centre], caster, point, target.targetUnitType, target.targetFlag,
                _ => true);
        }
        var (sides, exclude) = Sides(caster, target.targetTeam, excludeCannotSearched);
        var found = InRegion(target.regionType, sides, exclude, point, centre?.Body.ToLocal ?? caster.Body.ToLocal,
            target.regionType == AbilityRegionType.Rectangle ? target.width : target.radius,
            target.regionType == AbilityRegionType.Rectangle ? target.height : target.angle);
        // This form never took the farthest one.
        var flag = target.targetFlag == AbilityTargetFlag.Farest ? AbilityTargetFlag.None : target.targetFlag;
        var kept = Keep(found, caster, point, target.targetUnitType, flag, _ => true);
        if (target.maxNum > 0 && kept.Count > target.maxNum) kept.RemoveRange(0, kept.Count - target.maxNum);
        return kept;
    }

    public static Vector3 GetFormationPos(AbilityFormationTarget formationTarget, Member caster)
    {
        var red = caster.Type == EntityType.Red;
        return formationTarget switch
        {
            AbilityFormationTarget.FirendFormationCenter => BattleConstants.FightScene.GetFormationCenterPos(red),
            AbilityFormationTarget.EnemyFormationCenter => BattleConstants.FightScene.GetFormationCenterPos(!red),
            AbilityFormationTarget.Center => BattleConstants.FightScene.GetBattleCenter(),
            AbilityFormationTarget.FriendFormationFirstRowMiddle => BattleConstants.FightScene.GetFormationFirstRowMiddle(red),
            _ => Vector3.Zero,
        };
    }

    /// <summary>Where a unit looks, turned to the right by so many degrees.</summary>
    public static Vector3 Ahead(Member member, float degrees) =>
        Vector3.Transform(member.Body.Forward, Quaternion.CreateFromAxisAngle(Vector3.UnitY, degrees * MathF.PI / 180));

    public static Vector3 PointOf(AbilityImp ability, AbilityTargetPoint point, Vector3 context, Vector3 target) =>
        point.pointType switch
    {
        AbilityTargetPointType.Target => target,
        AbilityTargetPointType.Formation => GetFormationPos(point.formationPoint, ability.Caster),
        AbilityTargetPointType.CasterForward =>
            ability.Caster.Position + Ahead(ability.Caster, ability.Read(point.angleOffset)) * ability.Read(point.distance),
        _ => context,
    };

    static List<Entity> Select(AbilityImp ability, Member caster, Member? target, AbilityTargetCenterUnit define,
        Vector3 position, Matrix4x4? frame)
    {
        Entity? centre = define.center switch
        {
            AbilityTargetCenter.Caster => caster,
            AbilityTargetCenter.Target => target,
            AbilityTargetCenter.Attacker => caster.attacker,
            AbilityTargetCenter.EnemyRandom => Battle.Instance.World.GetRandomOne(caster.EnemySide),
            _ => null,
        };
        if (!define.needRegion || define.units is not { } units) return centre == null ? [] : [centre];
        var point = define.center switch
        {
            AbilityTargetCenter.ContextPoint when define.point != null =>
                PointOf(ability, define.point, position, target?.Position ?? Vector3.Zero),
            AbilityTargetCenter.ContextPoint or AbilityTargetCenter.Projectile => position,
            _ => centre?.Position ?? Vector3.Zero,
        };
        var (sides, exclude) = Sides(caster, units.targetTeam, excludeCannotSearched: true);
        var (first, second) = units.regionType switch
        {
            AbilityRegionType.Rectangle => (units.rectange.widthParam, units.rectange.heightParam),
            AbilityRegionType.Sector => (units.sector.radiusParam, units.sector.angleParam),
            AbilityRegionType.CirceInCircle => (units.circeInCirce.minRadiusParam, units.circeInCirce.maxRadiusParam),
            _ => (units.radiusParam, null),
        };
        var found = InRegion(units.regionType, sides, exclude, point, frame ?? (centre ?? caster).Body.ToLocal,
            ability.Read(first), ability.Read(second));
        var kept = Keep(found, caster, point, units.targetUnitType, units.targetFlag, member =>
            (member.Species & units.targetSpecies) != 0 && (member.Professions & units.profession) != 0
                && (member.AttackDistace & units.attackDistance) != 0);
        var most = ability.Read(units.maxNumParam);
        while (most > 0 && kept.Count > most) kept.RemoveAt(GameHost.Current.Random.Next(kept.Count));
        return kept;
    }

    // Whoever helps its own side also finds those who hide.
    static (EntityType Sides, bool ExcludeCannotSearched) Sides(Member caster, AbilityTargetTeam team, bool excludeCannotSearched)
    {
        EntityType sides = 0;
        if (team.HasFlag(AbilityTargetTeam.Enemy)) sides |= caster.EnemySide;
        if (!team.HasFlag(AbilityTargetTeam.Friendly)) return (sides, excludeCannotSearched);
        return (sides | caster.Type, false);
    }

    // The two numbers are width and height, radius and angle, or the radii of a ring. The list is the caller's own.
    static List<Entity> InRegion(AbilityRegionType region, EntityType sides, bool exclude, Vector3 point, Matrix4x4 frame,
        float first, float second)
    {
        var (helper, world) = (BattleHelper.Instance, Battle.Instance.World);
        return region switch
        {
            AbilityRegionType.Circle => [.. helper.GetNearestEntitiesInRadius(sides, point, first + distanceExtra, exclude)],
            AbilityRegionType.Rectangle =>
                [.. helper.GetNearestEntitiesInRect(frame, sides, first + distanceExtra, second + distanceExtra, exclude)],
            AbilityRegionType.Sector =>
                [.. helper.GetNearestEntitiesInSector(frame, sides, first + distanceExtra, second, exclude)],
            AbilityRegionType.CirceInCircle =>
                [.. helper.GetEntitiesInCircleInCircle(sides, point, first, second, excludeCannotSearched: true)],
            AbilityRegionType.Total =>
            [
                .. sides.HasFlag(EntityType.Blue) ? world.BlueSides : [],
                .. sides.HasFlag(EntityType.Red) ? world.RedSides : [],
            ],
            _ => [],
        };
    }

    static List<Entity> Keep(List<Entity> found, Member caster, Vector3 point, AbilityTargetUnitType unitType,
        AbilityTargetFlag flag, Func<Member, bool> fits)
    {
        found.RemoveAll(entity => entity is Member member && !(fits(member)
            && unitType.HasFlag(
                member.unitType == MemberUnitType.Hero ? AbilityTargetUnitType.Hero : AbilityTargetUnitType.Soldier)));
        if (found.Count == 0) return found;
        switch (flag)
        {
            case AbilityTargetFlag.HpMin:
                return [found.MinBy(entity => ((Member)entity).Hp)!];
            case AbilityTargetFlag.HpScaleMin:
                return [found.MinBy(entity => ((Member)entity).GetHpPercent)!];
            case AbilityTargetFlag.Farest:
                return [found.MaxBy(entity => Vector3.DistanceSquared(entity.Position, point))!];
            case AbilityTargetFlag.RandomOne:
                return [found[GameHost.Current.Random.Next(found.Count)]];
            case AbilityTargetFlag.ExculdeTarget:
                if (caster.searchedTarget != null) found.Remove(caster.searchedTarget);
                return found;
            default:
                return found;
        }
    }
}
