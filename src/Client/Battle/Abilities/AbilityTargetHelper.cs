/*
 * Turns the target description of a step into a list of units. Both forms go the same way: find
 * the unit or point in the centre, gather a region around it with AddRegion, drop unfit units with
 * Keep, narrow the rest by flag with Pick, and cut the list to its greatest number. Select does
 * this for the newer form, whose second selection repeats it around each unit found, and
 * GetMemberTargets for the older. The filling methods clear the list they are given before they
 * add to it. Lists returned by Find come from a shared stack and go back through GiveBack once the
 * step is done.
 */
using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Finds whom a step acts on.</summary>
public static class AbilityTargetHelper
{
    /// <summary>Makes every area larger, in battles against an enemy that is itself large.</summary>
    public static float distanceExtra { get; set; }

    // Steps cause further steps, each of which needs a list of its own meanwhile.
    static readonly Stack<List<Entity>> sSpareLists = [];

    /// <summary>The units of a step, with the caster's own enemy as its target. The list is to be given back.</summary>
    public static List<Entity> Find(AbilityImp ability, Member caster, AbilityOperate operate, Vector3 position)
    {
        // A nested step takes another list, so the one that the outer step is still walking
        // through stays as it is.
        var found = TakeList();
        Find(ability, caster, operate, position, null, found);
        return found;
    }

    /// <summary>The same with another unit as its target.</summary>
    public static List<Entity> Find(AbilityImp ability, Member caster, Member? target, AbilityOperate operate, Vector3 position)
    {
        var found = TakeList();
        // Unlike the overload without a target, this one lets a unit appear twice after a second
        // selection, and steps that act per entry then act on it twice.
        if (operate.useNewTarget) GetOperatorMemberTargets(ability, caster, target, operate.targetDefine!, position, null, found);
        else GetMemberTargets(caster, target, operate.target!, position, found);
        return found;
    }

    /// <summary>Takes back a list whose units have been dealt with.</summary>
    public static void GiveBack(List<Entity> found)
    {
        // Emptied first, because TakeList hands the list out as it is. The giver must not use it
        // afterwards, nor give it back twice, or two steps would share it.
        found.Clear();
        sSpareLists.Push(found);
    }

    /// <summary>Into a list of the asker's, for what looks around it again and again.</summary>
    public static void Find(AbilityImp ability, Member caster, AbilityOperate operate, Vector3 position, Matrix4x4? frame,
        List<Entity> found)
    {
        // The frame matters to the newer form alone; the older one works out its own.
        if (operate.useNewTarget) GetOperatorMemberTargets(ability, caster, operate.targetDefine!, position, frame, found);
        else GetMemberTargets(caster, caster.searchedTarget, operate.target!, position, found);
    }

    /// <summary>By the newer definition. Rectangles and sectors lie in the frame, else before the unit in the centre.</summary>
    public static void GetOperatorMemberTargets(AbilityImp ability, Member caster, AbilityTargetDefine target, Vector3 position,
        Matrix4x4? frame, List<Entity> found)
    {
        Select(ability, caster, caster.searchedTarget, target.centerUnits, position, frame, found);
        // The second selection replaces the first: the units of the first stay only if they are
        // found again.
        if (target.needSecondTarget) SelectAround(ability, target.secondUnits!, position, frame, once: true, found);
    }

    /// <summary>The same with a target of one's choice. Whom a second selection finds twice, is there twice.</summary>
    public static void GetOperatorMemberTargets(AbilityImp ability, Member caster, Member? memberTarget,
        AbilityTargetDefine target, Vector3 position, Matrix4x4? frame, List<Entity> found)
    {
        Select(ability, caster, memberTarget, target.centerUnits, position, frame, found);
        if (target.needSecondTarget) SelectAround(ability, target.secondUnits!, position, frame, once: false, found);
    }

    /// <summary>By the older definition, which knows no levels. Too many: the last ones stay.</summary>
    public static void GetMemberTargets(Member caster, Member? memberTarget, AbilityTarget target, Vector3 position,
        List<Entity> found)
    {
        found.Clear();
        // Point and Formation have no unit in the centre, so Single finds nobody with them.
        var centre = target.pointTargetType switch
        {
            AbilityCenterTargetType.Caster => caster,
            AbilityCenterTargetType.Target => memberTarget,
            AbilityCenterTargetType.Attacker => caster.attacker,
            _ => null,
        };
        var point = target.pointTargetType switch
        {
            AbilityCenterTargetType.Point => position,
            AbilityCenterTargetType.Formation => GetFormationPos(target.formationTarget, caster),
            _ => centre?.Position ?? Vector3.Zero,
        };
        // Takes the centre unit without any region. One that cannot be searched counts only if it
        // is on the caster's own side.
        if (target.targetType == AbilityTargetNumType.Single)
        {
            if (centre != null && (!centre.CannotSearched || centre.Type == caster.Type)) found.Add(centre);
        }
        else
            AddRegion(target.regionType, Sides(caster, target.targetTeam), target.targetTeam, point,
                FrameOf(caster, centre, point),
                target.regionType == AbilityRegionType.Rectangle ? target.width : target.radius,
                target.regionType == AbilityRegionType.Rectangle ? target.height : target.angle, found);
        // The older form has no fields for species, profession or attack distance, so these
        // filters are left wide open.
        Keep(found, target.targetUnitType, MemberSpecies.All, MemberProfession.All, MemberAttackDistance.All);
        // This form never took the farthest one.
        if (target.targetFlag != AbilityTargetFlag.Farest) Pick(found, target.targetFlag, caster, point);
        // With five found and maxNum 2, the first three go. The default of -1 sets no limit.
        if (target.maxNum > 0 && found.Count > target.maxNum) found.RemoveRange(0, found.Count - target.maxNum);
    }

    public static Vector3 GetFormationPos(AbilityFormationTarget formationTarget, Member caster)
    {
        // Friend and enemy are meant from the caster's side: for a red caster the enemy formation
        // is the one that is not red.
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
        Vector3.Transform(member.Body.Forward, Rotations.Yaw(degrees));

    /// <summary>A point as a file names it; the context is where the ability has last acted.</summary>
    public static Vector3 PointOf(AbilityImp ability, Member caster, AbilityTargetPoint point, Vector3 context, Vector3 target) =>
        point.pointType switch
        {
            AbilityTargetPointType.Target => target,
            AbilityTargetPointType.Formation => GetFormationPos(point.formationPoint, caster),
            AbilityTargetPointType.CasterForward =>
                caster.Position + Ahead(caster, ability.Read(point.angleOffset)) * ability.Read(point.distance),
            _ => context,
        };

    /// <summary>
    /// A new list is made only when no spare is left, so the stack grows with the depth of nested
    /// steps.
    /// </summary>
    static List<Entity> TakeList() => sSpareLists.TryPop(out var spare) ? spare : [];

    static void SelectAround(AbilityImp ability, AbilityTargetCenterUnit define, Vector3 position, Matrix4x4? frame, bool once,
        List<Entity> found)
    {
        // A copy, since found is about to be emptied and filled with the result.
        var first = found.ToArray();
        var around = new List<Entity>();
        found.Clear();
        foreach (var entity in first)
        {
            if (entity is not Member member) continue;
            // Each unit found first now stands as the caster, so sides are seen from it: if it is
            // an enemy of the real caster, Enemy means the real caster's side and Friendly its own
            // comrades. Its own searchedTarget and attacker count as well, while position stays
            // that of the step.
            Select(ability, member, member.searchedTarget, define, position, frame, around);
            foreach (var one in around)
                if (!once || !found.Contains(one)) found.Add(one);
        }
    }

    static void Select(AbilityImp ability, Member caster, Member? target, AbilityTargetCenterUnit define, Vector3 position,
        Matrix4x4? frame, List<Entity> found)
    {
        found.Clear();
        // Worked out once, so that a random enemy is the same unit for the centre, the point and
        // the frame.
        var centre = define.center switch
        {
            AbilityTargetCenter.Caster => caster,
            AbilityTargetCenter.Target => target,
            AbilityTargetCenter.Attacker => caster.attacker,
            AbilityTargetCenter.EnemyRandom => Battle.Instance.World.GetRandomOne(caster.EnemySide),
            _ => null,
        };
        // The centre unit is taken as it is, past all filters, flags and limits. Without one the
        // list stays empty.
        if (!define.needRegion)
        {
            if (centre != null) found.Add(centre);
            return;
        }
        var units = define.units!;
        // A context point may be described further by define.point; otherwise it is the position
        // handed in. Centres that are units give their own position, or the origin if there is no
        // such unit.
        var point = define.center switch
        {
            AbilityTargetCenter.ContextPoint when define.point != null =>
                PointOf(ability, caster, define.point, position, target?.Position ?? Vector3.Zero),
            AbilityTargetCenter.ContextPoint or AbilityTargetCenter.Projectile => position,
            _ => centre?.Position ?? Vector3.Zero,
        };
        // The order of each pair must match what AddRegion expects for that region.
        var (first, second) = units.regionType switch
        {
            AbilityRegionType.Rectangle => (units.rectange.widthParam, units.rectange.heightParam),
            AbilityRegionType.Sector => (units.sector.radiusParam, units.sector.angleParam),
            AbilityRegionType.CirceInCircle => (units.circeInCirce.minRadiusParam, units.circeInCirce.maxRadiusParam),
            _ => (units.radiusParam, null),
        };
        // A frame from the asker goes before the one worked out here, which lets it turn
        // rectangles and sectors its own way.
        AddRegion(units.regionType, Sides(caster, units.targetTeam), units.targetTeam, point,
            frame ?? FrameOf(caster, centre, point), ability.Read(first), ability.Read(second), found);
        Keep(found, units.targetUnitType, units.targetSpecies, units.profession, units.attackDistance);
        Pick(found, units.targetFlag, caster, point);
        // Surplus units leave at random, whereas the older form keeps the last ones: with five
        // found and a limit of 3, two random ones go. This comes after Pick, so the flag chooses
        // among all.
        var most = ability.Read(units.maxNumParam);
        while (most > 0 && found.Count > most) found.RemoveAt(GameHost.Current.Random.Next(found.Count));
    }

    // Around a bare point, areas lie as the caster looks.
    static Matrix4x4 FrameOf(Member caster, Member? centre, Vector3 point) => centre?.Body.ToLocal
        ?? Matrix4x4.CreateTranslation(-point) * Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(caster.Body.Rotation));

    /// <summary>
    /// Joins the sides as bits: All gives the caster's side and the enemy's together.
    /// </summary>
    static EntityType Sides(Member caster, AbilityTargetTeam team) =>
        ((team & AbilityTargetTeam.Enemy) != 0 ? caster.EnemySide : 0)
        | ((team & AbilityTargetTeam.Friendly) != 0 ? caster.Type : 0);

    // The two numbers are width and height, radius and angle, or the radii of a ring.
    static void AddRegion(AbilityRegionType region, EntityType sides, AbilityTargetTeam team, Vector3 point, Matrix4x4 frame,
        float first, float second, List<Entity> found)
    {
        var (helper, world) = (BattleHelper.Instance, Battle.Instance.World);
        // Whoever helps its own side also finds those who hide.
        var exclude = (team & AbilityTargetTeam.Friendly) == 0;
        // A region of None has no case and adds nobody.
        switch (region)
        {
            case AbilityRegionType.Circle:
                found.AddRange(helper.GetNearestEntitiesInRadius(sides, point, first + distanceExtra, exclude));
                break;
            case AbilityRegionType.Rectangle:
                found.AddRange(helper.GetNearestEntitiesInRect(frame, sides, first + distanceExtra, second + distanceExtra,
                    exclude));
                break;
            case AbilityRegionType.Sector:
                // Only the radius grows by distanceExtra; the angle stays as given.
                found.AddRange(helper.GetNearestEntitiesInSector(frame, sides, first + distanceExtra, second, exclude));
                break;
            case AbilityRegionType.CirceInCircle:
                // The ring keeps its radii without distanceExtra, and leaves out units that cannot
                // be searched even when the step helps its own side.
                found.AddRange(helper.GetEntitiesInCircleInCircle(sides, point, first, second, excludeCannotSearched: true));
                break;
            case AbilityRegionType.Total:
                // Goes by side alone: point, distances and exclude play no part.
                if (sides.HasFlag(EntityType.Blue)) found.AddRange(world.BlueSides);
                if (sides.HasFlag(EntityType.Red)) found.AddRange(world.RedSides);
                break;
        }
    }

    static void Keep(List<Entity> found, AbilityTargetUnitType unitType, MemberSpecies species, MemberProfession profession,
        MemberAttackDistance distance)
    {
        // Moves the kept units to the front and cuts off the rest, so their order stays and no
        // second list is needed. Entities that are not members pass unchecked.
        var kept = 0;
        for (var i = 0; i < found.Count; i++)
            if (found[i] is not Member member || Fits(member)) found[kept++] = found[i];
        found.RemoveRange(kept, found.Count - kept);

        bool Fits(Member member)
        {
            // Every member that is not a hero counts as a soldier. Each mask must share at least
            // one bit with the member.
            var kind = member.unitType == MemberUnitType.Hero ? AbilityTargetUnitType.Hero : AbilityTargetUnitType.Soldier;
            return (unitType & kind) != 0 && (member.Species & species) != 0 && (member.Professions & profession) != 0
                && (member.AttackDistace & distance) != 0;
        }
    }

    // Of equals the first one.
    static void Pick(List<Entity> found, AbilityTargetFlag flag, Member caster, Vector3 point)
    {
        // The choices below read an element of the list, which would fail on an empty one.
        if (found.Count == 0) return;
        if (flag == AbilityTargetFlag.ExculdeTarget)
        {
            // This is the caster's own searchedTarget, even if the selection was made with another
            // target.
            if (caster.searchedTarget != null) found.Remove(caster.searchedTarget);
            return;
        }
        // None gives null and so leaves the whole list. The two HP choices cast to Member, so they
        // need a list of members. For the farthest the squared distance is negated: 4 and 25
        // become -4 and -25, and the least of these is the farther unit. It is measured from the
        // centre of the region, not from the caster.
        var picked = flag switch
        {
            AbilityTargetFlag.HpMin => Least(found, point, static (entity, _) => ((Member)entity).Hp),
            AbilityTargetFlag.HpScaleMin => Least(found, point, static (entity, _) => ((Member)entity).GetHpPercent),
            AbilityTargetFlag.Farest =>
                Least(found, point, static (entity, from) => -Vector3.DistanceSquared(entity.Position, from)),
            AbilityTargetFlag.RandomOne => found[GameHost.Current.Random.Next(found.Count)],
            _ => null,
        };
        if (picked == null) return;
        found.Clear();
        found.Add(picked);
    }

    /// <summary>
    /// Needs at least one unit. The point is passed to the measure so that the static lambdas need
    /// not capture it.
    /// </summary>
    static Entity Least(List<Entity> found, Vector3 point, Func<Entity, Vector3, float> measure)
    {
        var (least, value) = (found[0], measure(found[0], point));
        for (var i = 1; i < found.Count; i++)
            if (measure(found[i], point) is var other && other < value) (least, value) = (found[i], other);
        return least;
    }
}
