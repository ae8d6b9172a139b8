/*
 * Carries out the ability steps that change where a unit is. Each handler reads its own parameters
 * from the operate, which must be set for that kind of step, and then acts on the targets. A blink
 * sets the place at once and a leap hands a path to the battle; both publish OnBlinkFinished at
 * the end. Throws, pushes and pulls only set up the unit's BeatFly or RigidSimulation, and the
 * unit moves later, as Member.UpdateMotions steps them.
 */
using System.Numerics;

namespace OrvGame;

public enum BlinkFlyPath { Linear, Bezier }

public class AbilityDo_FlyBlinkParam : AbilityDo_BlinkParam
{
    public float duration;
    public BlinkFlyPath flyPath;
}

/// <summary>Puts a unit somewhere else at once.</summary>
public sealed class AbilityDoBlinkHandler : AbilityUnitHandler
{
    protected override void Act(AbilityImp ability, Member caster, Member target, AbilityOperate operate)
    {
        // The target is the one that goes, so the place is sought from its side and by its own
        // searchedTarget. With no place there is no move and no event.
        if (AbilityBlinkPosHelper.GetPosition(target, operate.blinkParam!) is not { } place) return;
        target.SetPosition(place.Position, PositionType.Autonomous);
        target.Body.LookAlong(place.Facing);
        EventManager.Publish(new AbilityEvents.OnBlinkFinished(ability.Id));
    }
}

/// <summary>Lets a unit leap there, over the heads of all.</summary>
public sealed class AbilityDoFlyBlinkHandler : AbilityUnitHandler
{
    // It comes down before those whom it would else pass by.
    const float Before = 6;

    protected override void Act(AbilityImp ability, Member caster, Member target, AbilityOperate operate)
    {
        var leap = operate.flyBlinkParam!;
        target.AddAction(new PlayAnimationAction(target, target.AnimationRun));
        if (AbilityBlinkPosHelper.GetPosition(target, leap) is not { } place) return;
        var start = target.Position with { Y = 0 };
        var end = place.Position with { Y = 0 };
        // For a blue unit leaping behind a row at Z 10, the helper gives 13 and this makes it 7,
        // short of the row; red is mirrored.
        end.Z += target.Type == EntityType.Red ? Before : -Before;
        // A Catmull-Rom curve runs only between its inner points, so start and end stand twice to
        // be part of the flight.
        FlyFollowPath path = leap.flyPath == BlinkFlyPath.Linear
            ? new FlyFollowLinear(leap.duration, [start, end], Arrive) { Carried = target }
            : new FlyFollowCatmullRom(leap.duration,
                [start, start, GetPoint(target, start, end, 0.15f), GetPoint(target, start, end, 0.75f), end, end], Arrive)
            {
                Carried = target,
            };
        Battle.Instance.Launch(path, effectPath: null);

        void Arrive() => EventManager.Publish(new AbilityEvents.OnBlinkFinished(ability.Id));
    }

    // A point of the way round the armies, on the side that is nearer, where heroes stand.
    static Vector3 GetPoint(Member member, Vector3 start, Vector3 end, float t)
    {
        var (left, right) = (SideOf(HeroSlot.Left), SideOf(HeroSlot.Right));
        // Only Z runs from start to end: from 0 to 20, t of 0.15 and 0.75 give 3 and 15. X is the
        // same for both points, so they lie on one side of the field.
        return new(start.X < (left + right) / 2 ? left : right, end.Y, start.Z + (end.Z - start.Z) * t);

        float SideOf(HeroSlot slot) => BattleConstants.FightScene.GetHeroPosition(slot, member.Type == EntityType.Red,
            1, 6, 1, 6, 0, 0, BattleType.PVE).X;
    }
}

public class AbilityDo_BeatFlyParam
{
    public FloatParam? duration, height;
}

/// <summary>Throws a unit up.</summary>
public sealed class AbilityDoBeatFlyHandler : AbilityUnitHandler
{
    protected override void Act(AbilityImp ability, Member caster, Member target, AbilityOperate operate)
    {
        var fly = operate.beatFlyParam!;
        if (!target.beatFlyDisabled) target.BeatFly.SetParam(ability.Read(fly.duration), ability.Read(fly.height));
    }
}

public enum BeatOffDirection { Default, CasterForward }

/// <summary>Pushes the targets away from a centre, or the way that the caster looks.</summary>
public class AbilityDo_BeatOffParam
{
    public FloatParam? speed;
    public bool isReferCaster;
    public FloatParam? distance;
    public BeatOffDirection direction;
    /// <summary>
    /// Read only for CasterForward; center and point count only for the other direction.
    /// </summary>
    public FloatParam? offset;
    public AbilityTargetCenter center;
    public AbilityTargetPoint? point;
}

/// <summary>Pushes each target away from a centre, or the way that the caster looks.</summary>
public sealed class AbilityDoBeatOffHandler : AbilityOperateHandler
{
    public override void Handle(AbilityImp ability, Member caster, List<Entity> targets, AbilityOperate operate, object? param)
    {
        var push = operate.beatOffParam!;
        var (speed, distance) = (ability.Read(push.speed), ability.Read(push.distance));
        foreach (var entity in targets)
        {
            if (entity is not Member { beatOffDisabled: false } member) continue;
            var way = push.direction == BeatOffDirection.CasterForward
                ? AbilityTargetHelper.Ahead(caster, ability.Read(push.offset))
                : member.Position - CentreOf(push.center, push.point, ability, caster, member.Position, param);
            // With isReferCaster the distance is counted from the centre: at 5, a unit 2 away is
            // pushed 3 and one 6 away not at all.
            var left = push.isReferCaster ? distance - way.Length() : distance;
            if (left > 0) member.RigidSimulation.SetParam(way.Unit() with { Y = 0 } * speed, left);
        }
    }
}

public class AbilityDo_AttractionNearParam
{
    public FloatParam? speed;
    public bool isReferCaster;
    public FloatParam? distance;
    public AbilityTargetCenter center;
    public AbilityTargetPoint? point;
}

/// <summary>Pulls each target to a centre.</summary>
public sealed class AbilityDoAttractionNearHandler : AbilityOperateHandler
{
    public override void Handle(AbilityImp ability, Member caster, List<Entity> targets, AbilityOperate operate, object? param)
    {
        var pull = operate.attractionNearParam!;
        var (speed, distance) = (ability.Read(pull.speed), ability.Read(pull.distance));
        var target = caster.searchedTarget ?? caster;
        // One centre for all targets, unlike the push, which asks anew for each. Without a
        // searched target the caster's own place is handed in.
        var centre = CentreOf(pull.center, pull.point, ability, caster, target.Position, param);
        foreach (var entity in targets)
        {
            if (entity is not Member member) continue;
            var way = (centre - member.Position) with { Y = 0 };
            // With isReferCaster the distance is the gap to leave: at 3, a unit 10 away is pulled
            // 7. Otherwise it is the length of the pull, cut so that it doesn't ask for more than
            // the way to the centre.
            var left = pull.isReferCaster ? way.Length() - distance : MathF.Min(way.Length(), distance);
            if (left > 0) member.RigidSimulation.SetParam(way.Unit() * speed, left);
        }
    }
}
