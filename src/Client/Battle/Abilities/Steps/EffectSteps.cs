using System.Numerics;
using OrvEngine;

namespace OrvGame;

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
                var dead = entity is Member { IsDead: true };
                PlayVfx(caster, dead ? entity.Position : entity.Body.ToWorld(effect.offset.ToVector3()), effect, param);
            }
    }

    public override void Handle(AbilityImp ability, Member caster, Vector4 point, AbilityOperate operate, object? param)
    {
        base.Handle(ability, caster, point, operate, param);
        PlayVfx(caster, ability.position, operate.fireEffectParam!, param);
    }

    static void PlayVfx(Member caster, Vector3 at, AbilityDo_FireEffectParam effect, object? param)
    {
        if (Battle.Instance.BattleView == null || string.IsNullOrEmpty(effect.effectName)) return;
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
        var ahead = way.LengthSquared() < 1e-10f ? Vector3.UnitZ : Vector3.Normalize(way);
        var turn = effect.rotateOffset.ToVector3() * (MathF.PI / 180);
        var rotation = Quaternion.CreateFromYawPitchRoll(MathF.Atan2(ahead.X, ahead.Z) + turn.Y,
            -MathF.Asin(Math.Clamp(ahead.Y, -1, 1)) + turn.X, turn.Z);
        UnitEffect.Show(UnitEffect.GetVfxPath(effect.effectName, effect.useStuffix ? caster : null), at, rotation,
            UnitEffect.ScaleFor(caster, effect.resetScale ? effect.scale : null), effect.loop ? effect.duration : 0);
    }
}

/// <summary>Plays one of several sounds, or now and then none.</summary>
public sealed class AbilityDoFireSoundHandler : AbilityOperateHandler
{
    public override void Handle(AbilityImp ability, Member caster, List<Entity> targets, AbilityOperate operate, object? param) =>
        PlaySFX(operate);

    public override void Handle(AbilityImp ability, Member caster, Vector4 point, AbilityOperate operate, object? param) =>
        PlaySFX(operate);

    public static string PathOf(string name) => $"{ResPath.SOUND_PATH_PRE}/{name}.mp3";

    static void PlaySFX(AbilityOperate operate)
    {
        var sound = operate.fireSfxParam!;
        var random = GameHost.Current.Random;
        if (sound.sfxNames.Count == 0 || random.NextSingle() > sound.randomValue) return;
        ApplicationFacade.Instance.SendNotification(ApplicationFacade.PLAY_SOUND, new SoundVO(
            PathOf(sound.sfxNames[random.Next(sound.sfxNames.Count)]), onceAtSameTime: sound.onlyOnceAtSameTime,
            volume: sound.volume));
    }
}
