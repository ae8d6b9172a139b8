/*
 * Summons soldiers for an ability, either at listed offsets or evenly on a ring. Both Handle
 * overloads end in Generate with a body to place them around: that of a living target, or a bare
 * one at the ability's position. Battle.Summon then makes each unit and sets it on the ground, or
 * does nothing when no fight is running.
 */
using System.Numerics;

namespace OrvGame;

public enum SpawnPosition { FixedPosition, Circle }

public class AbilityDo_SpawnParam
{
    public SpawnPosition position;
    public List<SpawnParam> spawnParams = [];
    /// <summary>
    /// Needed only for Circle; without it that choice summons nobody.
    /// </summary>
    public SpawnCircleParam? circleParam;
}

/// <summary>One unit at an offset; here and below, the id is that of its kind, without its side.</summary>
public class SpawnParam
{
    public int soldierId;
    public MVector3 offset = new();
}

public class SpawnCircleParam
{
    public int soldierId;
    public IntParam? troopNum, radius;
}

/// <summary>Calls soldiers around each target, or around a point.</summary>
public sealed class AbilityDoSpawnHandler : AbilityOperateHandler
{
    public override void Handle(AbilityImp ability, Member caster, List<Entity> targets, AbilityOperate operate, object? param)
    {
        foreach (var entity in targets)
            if (entity is Member { IsDead: false }) Generate(ability, caster, operate.spawnParam!, entity.Body);
    }

    public override void Handle(AbilityImp ability, Member caster, Vector4 point, AbilityOperate operate, object? param)
    {
        base.Handle(ability, caster, point, operate, param);
        Generate(ability, caster, operate.spawnParam!, new() { Position = ability.position });
    }

    static void Generate(AbilityImp ability, Member caster, AbilityDo_SpawnParam spawn, OrvEngine.Body around)
    {
        if (spawn.position == SpawnPosition.FixedPosition)
            foreach (var one in spawn.spawnParams) Call(one.soldierId, one.offset.ToVector3());
        else if (spawn.circleParam is { } circle)
        {
            var (count, radius) = (ability.Read(circle.troopNum), ability.Read(circle.radius));
            for (var i = 1; i <= count; i++)
            {
                // Four soldiers at radius 3 get the offsets (3,0,0), (0,0,-3), (-3,0,0) and
                // (0,0,3). Counting from 1 puts the last one straight ahead, and a count of 0
                // calls nobody.
                var (sin, cos) = MathF.SinCos(MathF.Tau / count * i);
                Call(circle.soldierId, new(sin * radius, 0, cos * radius));
            }
        }

        // A Blue caster gets the player's form of the soldier, any other caster the enemy's.
        void Call(int soldierId, Vector3 offset) => Battle.Instance.Summon(caster,
            caster.Type == EntityType.Blue ? UnitForms.Player(soldierId) : UnitForms.Enemy(soldierId), around.ToWorld(offset));
    }
}
