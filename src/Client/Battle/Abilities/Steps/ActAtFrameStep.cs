namespace OrvGame;

/// <summary>A clip, and steps at frames of it and at its end.</summary>
public class AbilityDo_ActAtTargetFrame
{
    public AnimationSpecies animationSpe;
    public List<AbilityAnimationEvent> animationEvents = [];
    public List<AbilityOperate> animationFinishOperates = [];
}

public class AbilityAnimationEvent
{
    public int frame;

    /// <summary>It counts as one of the caster's attacks.</summary>
    public bool addNormalTimes;
    public List<AbilityOperate> operates = [];
}

/// <summary>Plays a clip and runs steps at chosen frames of it: so a blow lands when the sword does.</summary>
public sealed class AbilityActAtTargetFrameHandler : AbilityOperateHandler
{
    public override void Handle(AbilityImp ability, Member caster, List<Entity> targets, AbilityOperate operate, object? param)
    {
        var clip = operate.actAtFrameParam!;
        foreach (var entity in targets)
        {
            if (entity is not Member target) continue;
            var name = GetAnimation(target, clip.animationSpe);
            if (target == caster) ability.UpdateBackSwing(caster.Animation.GetClipLength(name));
            var action = new PlayAnimationAction(target, name);
            foreach (var evt in clip.animationEvents)
                action.SetProcess(FrameOf(name, evt), () => Strike(evt, target == caster));
            if (clip.animationFinishOperates.Count > 0) action.mFinishedCallback = () => Run(clip.animationFinishOperates);
            target.AddAction(action);
        }

        // A plain attack lands when the unit's own weapon does, whatever the ability's file says.
        int FrameOf(string name, AbilityAnimationEvent evt) =>
            clip.animationEvents.Count == 1 && name == "attack" ? caster.Table.AttackKeyframe : evt.frame;

        void Strike(AbilityAnimationEvent evt, bool own)
        {
            if (ability.Interrupted) return;
            if (evt.addNormalTimes && own)
            {
                caster.attackTimes++;
                BattleLogSystem.Instance.RecordAttackCount(caster, 1);
                caster.TellModifiers(ModifierEventType.OnAttack);
            }
            Run(evt.operates);
        }

        void Run(List<AbilityOperate> operates)
        {
            if (!ability.Interrupted) ability.RunLater(operates, param);
        }
    }

    /// <summary>The clip that a unit has for this at the moment.</summary>
    static string GetAnimation(Member member, AnimationSpecies species) => species switch
    {
        AnimationSpecies.Attack => member.AnimationAttack,
        AnimationSpecies.Run => member.AnimationRun,
        _ => species.ClipName(),
    };
}

public enum AnimationSpecies { Idle, Run, Attack, Skill_1, Skill_2, UI_Show, Skill_3, UI_Idle }

static class AnimationClips
{
    static readonly string[] sNames = [.. Enum.GetNames<AnimationSpecies>().Select(name => name.ToLowerInvariant())];

    public static string ClipName(this AnimationSpecies species) => sNames.ElementAtOrDefault((int)species) ?? "";
}
