using System.Numerics;
using OrvEngine;

namespace OrvGame;

// Units that are called onto the field during a fight.
public sealed partial class Battle
{
    const int SummonsKept = 9;

    /// <summary>Calls a unit to the side of its caster, at the caster's level. Nothing hurts it until it has risen.</summary>
    public void Summon(Member caster, int templateId, Vector3 position)
    {
        if (!Running) return;
        Member member;
        try
        {
            member = Make(caster.Type, templateId, caster.Level, MemberUnitType.Soldier);
        }
        catch (InvalidDataException problem)
        {
            Log.Error($"Nobody comes when unit {caster.TemplateId} calls: {problem.Message}");
            return;
        }
        member.FollowSummoner(caster);
        member.Body.Position = position with { Y = 0 };
        member.Body.Rotation = caster.Body.Rotation;
        member.SetNoDamaged(true, null);
        Bring(member, SummonsKept, () =>
        {
            member.OpenRigid();
            member.AddAction(new BornAction(member, () => Join(member)));
        });
    }

    // Who has come too late for the fight goes again.
    void Join(Member member)
    {
        if (IsOver)
        {
            member.NeedDestroyWhenDieAnimationPlayed = true;
            World.RemoveMember(member.Id, destroy: false);
            return;
        }
        member.Begin();
        member.SetNoDamaged(false, null);
        EventManager.Publish(new AbilityEvents.TriggerCasterBorned(member.Id));
    }
}

public abstract partial class Member
{
    /// <summary>For a summoned unit, the rank of whoever called it.</summary>
    public int ParentId { get; private set; }

    /// <summary>Takes over what makes the caster stronger than its table says.</summary>
    public void FollowSummoner(Member caster)
    {
        ParentId = caster.RankDataId;
        SetScaleFromFormationCell(new()
        {
            atkScale = caster.mAtkScale, hpScale = caster.mHpScale, defScale = caster.mDefScale, skillLv = caster.AbilityLevel,
        });
    }
}

/// <summary>Rises out of the ground, if the unit has a clip for that, and then does something else.</summary>
sealed class BornAction(Member member, Action risen) : BaseAction
{
    const string ANIMATION_BORN = "born";

    float mLeft;

    protected override void Start()
    {
        if (member.Animation.Play(ANIMATION_BORN)) mLeft = member.Animation.GetClipLength(ANIMATION_BORN);
    }

    protected override void Update(float elapsed)
    {
        if ((mLeft -= elapsed) > 0) return;
        Finished = true;
        risen();
    }
}
