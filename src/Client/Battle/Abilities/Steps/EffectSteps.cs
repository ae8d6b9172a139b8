/*
 * Carries out the steps of an ability that are seen or heard: effects on units or at a place,
 * sounds, and the shake of the camera. Each handler takes its settings from its own field of the
 * AbilityOperate and hands them to UnitEffect, SoundVO, a notification or BattleCamera. Where
 * there is no view or no camera, the visible steps do nothing. Playing and stopping a sound meet
 * only through its path, which both build in the same way.
 */
using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>An effect on each target.</summary>
public class AbilityDo_AttachEffectParam
{
    public VFXAttachPoint attachPoint;

    /// <summary>Whether the caster's kind, and whether its side, has a form of its own.</summary>
    public bool useStuffix, useCamp;
    public string? effectName;
    /// <summary>
    /// Read only with resetEffectScale; without it ScaleFor gets null in place of a size.
    /// </summary>
    public MVector3 size = MVector3.One;

    /// <summary>As tall as the target; the size says how tall the effect is by itself.</summary>
    public bool resetEffectScale;

    /// <summary>It moves with the target.</summary>
    public bool hangup = true;
    public bool loop;
    public float duration;
}

/// <summary>Shows an effect on a unit.</summary>
public sealed class AbilityAttachEffectHandler : AbilityUnitHandler
{
    protected override void Act(AbilityImp ability, Member caster, Member target, AbilityOperate operate)
    {
        var effect = operate.attachEffectParam!;
        if (target.View == null || string.IsNullOrEmpty(effect.effectName)) return;
        var path = FunctionHelper.GetVfxPath(effect.effectName,
            effect.useStuffix ? caster : null, effect.useCamp ? caster : null);
        var scale = UnitEffect.ScaleFor(target, effect.resetEffectScale ? effect.size : null);
        // Show can return null, and then loop and duration are dropped with it.
        UnitEffect.Show(path, target, effect.attachPoint, scale, effect.hangup)?.SetLoop(effect.loop, effect.duration);
    }
}

public enum FireEffectPoint { Point, Target }

public enum FireEffectLookAt { None, Target, Caster, CasterOldPosition, CasterOldPositionReverse, CasterForward, BulletDirection }

/// <summary>An effect that stands by itself.</summary>
public class AbilityDo_FireEffectParam
{
    public FireEffectPoint point;
    public bool useStuffix;
    public string? effectName;
    public FireEffectLookAt lookAt;
    /// <summary>
    /// The offset is counted along the target's own axes and turns with its body; it plays no part
    /// for a dead target or for an effect at the ability's point. The rotation is in degrees: X is
    /// pitch, Y yaw and Z roll.
    /// </summary>
    public MVector3 offset = new(), rotateOffset = new();
    public bool resetScale;
    public MVector3 scale = MVector3.One;
    public bool loop;
    public float duration;
}

/// <summary>Shows an effect where the ability acts.</summary>
public sealed class AbilityFireEffectHandler : AbilityOperateHandler
{
    public override void Handle(AbilityImp ability, Member caster, List<Entity> targets, AbilityOperate operate, object? param)
    {
        var effect = operate.fireEffectParam!;
        if (effect.point == FireEffectPoint.Point) PlayVfx(caster, ability.position, effect, param);
        else
            foreach (var entity in targets)
            {
                // Only a Member can count as dead here, so any other entity gets the offset as a
                // living unit does.
                var dead = entity is Member { IsDead: true };
                PlayVfx(caster, dead ? entity.Position : entity.Body.ToWorld(effect.offset.ToVector3()), effect, param);
            }
    }

    public override void Handle(AbilityImp ability, Member caster, Vector4 point, AbilityOperate operate, object? param)
    {
        // The base call has to come first, because the effect goes to ability.position as it
        // stands afterwards, not to the point passed in. It is shown once, whatever effect.point
        // says.
        base.Handle(ability, caster, point, operate, param);
        PlayVfx(caster, ability.position, operate.fireEffectParam!, param);
    }

    static void PlayVfx(Member caster, Vector3 at, AbilityDo_FireEffectParam effect, object? param)
    {
        if (Battle.Instance.BattleView == null || string.IsNullOrEmpty(effect.effectName)) return;
        // Target means the unit the caster is fighting, not the entity the effect is shown on. A
        // case whose condition fails, such as BulletDirection without a bullet's event, falls
        // through to zero.
        var way = effect.lookAt switch
        {
            FireEffectLookAt.Target when caster.searchedTarget != null => caster.searchedTarget.Position - at,
            FireEffectLookAt.Caster => caster.Position - at,
            FireEffectLookAt.CasterOldPosition => caster.OldPosition - at,
            FireEffectLookAt.CasterOldPositionReverse => at - caster.OldPosition,
            FireEffectLookAt.CasterForward => caster.Body.Forward,
            FireEffectLookAt.BulletDirection when param is AbilityEvents.OnBulletReachTarget reached => reached.direction,
            _ => Vector3.Zero,
        };
        // A way shorter than 0.00001 has no usable direction, as when an effect at the caster's
        // own place looks at the caster. Normalizing zero would give NaN, so it faces along +Z
        // instead.
        var ahead = way.LengthSquared() < 1e-10f ? Vector3.UnitZ : Vector3.Normalize(way);
        var turn = effect.rotateOffset.ToVector3() * (MathF.PI / 180);
        // Unturned, an effect faces +Z. A way of (1, 0, 0) gives a yaw of 90 degrees; (0, 1, 0)
        // gives a pitch of -90, which tips +Z upwards. The clamp keeps a rounding error just
        // beyond 1 from making Asin return NaN.
        var rotation = Quaternion.CreateFromYawPitchRoll(MathF.Atan2(ahead.X, ahead.Z) + turn.Y,
            -MathF.Asin(Math.Clamp(ahead.Y, -1, 1)) + turn.X, turn.Z);
        UnitEffect.Show(FunctionHelper.GetVfxPath(effect.effectName, effect.useStuffix ? caster : null), at, rotation,
            UnitEffect.ScaleFor(caster, effect.resetScale ? effect.scale : null))?.SetLoop(effect.loop, effect.duration);
    }
}

public class AbilityDo_FireSfxParam
{
    public List<string> sfxNames = [];

    /// <summary>The chance that it is heard at all.</summary>
    public float randomValue = 1;
    public bool onlyOnceAtSameTime = true;
    public float volume = 1;

    /// <summary>The share of its pitch by which it is higher or lower each time.</summary>
    public float vary;
}

public class AbilityDo_StopFireSfxParam
{
    public string? sfxName;
}

/// <summary>Plays one of several sounds, or now and then none.</summary>
public sealed class AbilityDoFireSoundHandler : AbilityOperateHandler
{
    // The fight has a chance of its own: how something sounds changes nothing in it.
    static readonly Random sPitches = new(1);

    public override void Handle(AbilityImp ability, Member caster, List<Entity> targets, AbilityOperate operate, object? param) =>
        PlaySFX(operate);

    public override void Handle(AbilityImp ability, Member caster, Vector4 point, AbilityOperate operate, object? param) =>
        PlaySFX(operate);

    public static void StopSFX(string? name)
    {
        if (!string.IsNullOrEmpty(name))
            Notify(ApplicationFacade.STOP_SOUND, PathOf(name));
    }

    static void PlaySFX(AbilityOperate operate)
    {
        var sound = operate.fireSfxParam!;
        var random = GameHost.Current.Random;
        // With a randomValue of 0.3, a draw of 0.25 is heard and one of 0.5 is not; 1 is always
        // heard, since draws stay below 1. An empty list returns before anything is drawn.
        // AbilityRandomHandler draws from GameHost.Current.Random too, so another draw here would
        // shift its results.
        if (sound.sfxNames.Count == 0 || random.NextSingle() > sound.randomValue) return;
        var name = sound.sfxNames[random.Next(sound.sfxNames.Count)];
        // A vary of 0.1 spreads the pitch from 0.9 up to just under 1.1, and 0 leaves it at 1.
        var pitch = 1 + sound.vary * (2 * sPitches.NextSingle() - 1);
        new SoundVO(PathOf(name), onceAtSameTime: sound.onlyOnceAtSameTime, volume: sound.volume, pitch: pitch).Play();
    }

    /// <summary>
    /// StopSFX has to name a sound by the very path it was played with, so both go through here.
    /// </summary>
    static string PathOf(string name) => $"{ResPath.SOUND_PATH_PRE}/{name}.mp3";
}

/// <summary>Ends a sound that goes on.</summary>
public sealed class AbilityDoStopSoundHandler : AbilityCasterHandler
{
    protected override void Act(AbilityImp ability, Member caster, AbilityOperate operate) =>
        AbilityDoFireSoundHandler.StopSFX(operate.stopFireSfxParam!.sfxName);
}

/// <summary>Lets the picture tremble.</summary>
public sealed class AbilityShakeScreenHandler : AbilityCasterHandler
{
    protected override void Act(AbilityImp ability, Member caster, AbilityOperate operate) =>
        Scenes.Find<BattleCamera>()?.ShakeScreen();
}
