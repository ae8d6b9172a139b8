using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>An effect of an ability, on a unit or standing by itself. Nothing in the fight depends on it.</summary>
public sealed class UnitEffect : VFXActionHelper
{
    const int Kept = 5;

    Member? mMember;
    VFXAttachPoint mPoint;

    /// <summary>Shows an effect on a unit until somebody takes it back; null when there is none, or nobody to see it.</summary>
    public static VFXActionHelper? Attach(Member member, string? name, Member? ofUnit, VFXAttachPoint point, MVector3? asTallAs)
    {
        if (string.IsNullOrEmpty(name) || member.View == null) return null;
        return Show(FunctionHelper.GetVfxPath(name, ofUnit), member, point, ScaleFor(member, asTallAs), hangup: true)
            ?.SetLoop(true, Endless);
    }

    /// <summary>Shows an effect on a unit; one that hangs there goes along with it.</summary>
    public static UnitEffect? Show(string path, Member member, VFXAttachPoint point, float scale, bool hangup)
    {
        if (Spawn(path) is not { } effect) return null;
        (effect.mMember, effect.mPoint) = (member, point);
        effect.Transform.LocalScale = new(scale);
        effect.Follow();
        if (!hangup) effect.mMember = null;
        return effect;
    }

    /// <summary>Shows an effect at a place of the field.</summary>
    public static UnitEffect? Show(string path, Vector3 position, Quaternion rotation, float scale)
    {
        if (Spawn(path) is not { } effect) return null;
        effect.Transform.LocalPosition = position;
        effect.Transform.LocalRotation = rotation;
        effect.Transform.LocalScale = new(scale);
        return effect;
    }

    /// <summary>How much larger an effect has to be for a unit, if the effect says how tall it is.</summary>
    public static float ScaleFor(Member member, MVector3? asTallAs) => asTallAs is { y: > 0 } ? member.Size.Y / asTallAs.y : 1;

    public override void Recycle()
    {
        mMember = null;
        base.Recycle();
    }

    protected override void OnLateUpdate()
    {
        if (!Showing) return;
        Follow();
        if (RunsOut() || mMember is { View: null }) Recycle();
    }

    static UnitEffect? Spawn(string path)
    {
        if (Battle.Instance.BattleView is not { IsPictured: false } view || !AssetLoader.IsAssetExist(path)
            || PoolSystem.Instance.Spawn(path, Kept) is not { } made) return null;
        made.Transform.SetParent(view.battleRoot);
        var effect = made.GetOrAddComponent<UnitEffect>();
        effect.Begin(path);
        return effect;
    }

    void Follow()
    {
        if (mMember == null) return;
        Transform.Position = mMember.View?.AttachPoints?.GetAttachPoint(mMember.GetBonePoint(mPoint))
            ?? mMember.GetAttachPosition(mPoint, mMember.GetOffset(mPoint));
        Transform.LocalRotation = mMember.Body.Rotation;
    }
}
