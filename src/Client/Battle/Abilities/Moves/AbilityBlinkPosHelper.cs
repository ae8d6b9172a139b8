using System.Numerics;
using OrvTable;

namespace OrvGame;

public enum BlinkTarget { Position, Friend, Enemy, Target }

public enum BlinkPosition { Forward, Back, Middle, Left, Right }

public class AbilityDo_BlinkParam
{
    public BlinkTarget target;
    public BlinkPosition position;
}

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

    // Behind the last troop of those who fight hand to hand, as the enemy has lined up, and looking back at it. A troop that
    // goes there keeps its own order.
    static (Vector3, Vector3) BehindEnemies(Member caster)
    {
        var blue = caster.Type == EntityType.Blue;
        var row = blue ? Battle.Instance.CurrentBattleInfo.redMaxRowIndex : Battle.Instance.CurrentBattleInfo.blueMaxRowIndex;
        var place = BattleConstants.FightScene.GetPositionInOneCell(row, 1, blue, caster.cellIndex, caster.cellStyle, 0);
        return (caster.Position with { Z = place.Z + (blue ? BehindRow : -BehindRow) }, -caster.Body.Forward);
    }
}
