using OrvSDK;

namespace OrvGame;

/// <summary>Plays a clip and runs steps at chosen frames of it: so a blow lands when the sword does.</summary>
public sealed class AbilityActAtTargetFrameHandler : AbilityOperateHandler
{
    public override void Handle(AbilityImp ability, List<Entity> targets, AbilityOperate operate, object? param)
    {
        var caster = ability.Caster;
        var clip = operate.actAtFrameParam!;
        var name = clip.animationSpe.ToString().ToLowerInvariant();
        foreach (var entity in targets)
        {
            if (entity is not Member target) continue;
            if (target == caster) ability.UpdateBackSwing(caster.Animation.GetClipLength(name));
            var action = new PlayAnimationAction(target, name);
            foreach (var evt in clip.animationEvents)
                action.SetProcess(FrameOf(evt), () => Strike(evt, target == caster));
            if (clip.animationFinishOperates.Count > 0) action.mFinishedCallback = () => Run(clip.animationFinishOperates);
            target.AddAction(action);
        }

        // A plain attack lands when the unit's own weapon does, whatever the ability's file says.
        int FrameOf(AbilityAnimationEvent evt) =>
            clip.animationEvents.Count == 1 && clip.animationSpe == AnimationSpecies.Attack
                ? caster.Table.AttackKeyframe
                : evt.frame;

        void Strike(AbilityAnimationEvent evt, bool own)
        {
            if (evt.addNormalTimes && own && !ability.Interrupted) caster.attackTimes++;
            Run(evt.operates);
        }

        void Run(List<AbilityOperate> operates)
        {
            if (!ability.Interrupted) EventManager.Publish(new AbilityEvents.OnDoSomeOperate(ability.Id, operates, param));
        }
    }
}
