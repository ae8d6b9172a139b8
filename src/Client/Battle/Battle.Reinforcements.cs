using System.Numerics;
using OrvEngine;

namespace OrvGame;

// Soldiers who join a running fight from above.
public sealed partial class Battle
{
    const int ReinforcementsKept = 5;

    /// <summary>Some of the line-up still stand. Reinforcements and summoned units don't count.</summary>
    public bool ArmyStands =>
        World.BlueSides.Exists(member => member.Troop != null || member.unitType == MemberUnitType.Hero);

    /// <summary>Drops a soldier onto the field. He fights from the moment in which he lands.</summary>
    public void Reinforce(int templateId, int level, Vector3 place)
    {
        var member = Make(EntityType.Blue, templateId, level, MemberUnitType.Soldier);
        member.Body.Position = place with { Y = DropAction.Height };
        Bring(member, ReinforcementsKept, () => member.AddAction(new DropAction(member, () =>
        {
            if (IsOver) return;
            member.OpenRigid();
            member.Begin();
            Effects.Show(Res.VFX_UI_COMBAT_PLACE_ADD, member.Body.Position);
        })));
    }
}

/// <summary>Falls to the ground, and then does something else.</summary>
sealed class DropAction(Member member, Action landed) : BaseAction
{
    public const float Height = 2;

    float mTime;

    protected override void Update(float elapsed)
    {
        var (curve, duration) = ConfigParam.Instance.reinforcementAnim;
        mTime += elapsed;
        Finished = mTime >= duration;
        member.Body.Position = member.Body.Position with { Y = Finished ? 0 : Height * (1 - curve.Evaluate(mTime / duration)) };
        if (Finished) landed();
    }
}
