using System.Numerics;

namespace OrvGame;

/// <summary>Finds where a unit goes that leaves its place at once.</summary>
public static class AbilityBlinkPosHelper
{
    const float Apart = 0.5f, BehindRow = 3;

    /// <summary>The place and the way it looks there; null when whom it goes to is gone.</summary>
    public static (Vector3 Position, Vector3 Facing)? GetPosition(Member caster, AbilityDo_BlinkParam param) =>
        (param.target, param.position) switch
        {
            (BlinkTarget.Target, var side) => BesideTarget(caster, side),
            (BlinkTarget.Enemy, BlinkPosition.Back) => BehindEnemies(caster),
            _ => (caster.Position, caster.Body.Forward),
        };

    static (Vector3, Vector3)? BesideTarget(Member caster, BlinkPosition side)
    {
        if (caster.searchedTarget is not { IsDead: false } target) return null;
        var reach = (target.Size.Z + caster.Size.Z) / 2 + Apart;
        var place = target.Body.ToWorld(new(0, 0,
            side switch { BlinkPosition.Forward => reach, BlinkPosition.Back => -reach, _ => 0 }));
        return (place, target.Position - place);
    }

    // Behind the last of those who fight hand to hand, and looking back at them.
    static (Vector3, Vector3) BehindEnemies(Member caster)
    {
        var (enemies, back) = caster.Type == EntityType.Blue
            ? (Battle.Instance.World.RedSides, 1)
            : (Battle.Instance.World.BlueSides, -1);
        var last = caster.Position.Z;
        foreach (var enemy in enemies)
            if (!enemy.IsBack && (enemy.Position.Z - last) * back > 0) last = enemy.Position.Z;
        return (caster.Position with { Z = last + back * BehindRow }, -caster.Body.Forward);
    }
}
