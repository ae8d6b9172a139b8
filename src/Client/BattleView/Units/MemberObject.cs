using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>What is seen of one unit. It follows the unit and never moves it.</summary>
public sealed class MemberObject : Component
{
    const float SecondsToFade = 0.6f, SecondsOfDeath = 1.1f;

    // As fast as whoever is knocked up comes down again.
    const float Gravity = 33;

    const float HeroSwing = 1.8f;

    // Neighbours have numbers that follow each other; this share spreads them evenly.
    const float GoldenShare = 0.618f, LongestLag = 0.24f;

    // Feet raise dust after so many metres, and not those of everybody.
    const float DustyWay = 2.4f;
    const int DustyShare = 3;

    const float SlowedTint = 0.45f, HighLight = 0.5f;

    // A troop shrinks towards the middle of its tile, most in the line-up, so that neighbours don't fuse. Size per second.
    const float LineUpSize = 0.78f, FieldSize = 0.88f, Shrinking = 0.5f;

    Figure? mFigure;
    HPAdjuster? mHpAdjuster;
    string mPath = "";
    Vector3 mDustAt;
    Colour mSlowed, mHighLight;

    public Member? Owner { get; private set; }

    /// <summary>Null for a unit without a figure.</summary>
    public VFXAttachPointList? AttachPoints { get; private set; }

    float WantedSize => Owner is not { Troop: not null, SoldierType: SoldierType.Soldier } ? 1
        : Owner.Type == EntityType.Blue && CampManager.Instance.IsOpenCampInterface ? LineUpSize : FieldSize;

    /// <summary>Shows a unit from now on.</summary>
    public void SetMember(Member member, bool haveHpBar)
    {
        Owner = member;
        if (haveHpBar && member.IsHaveHpBar) mHpAdjuster = HPAdjuster.Show(member);
        mPath = BattleView.GetSoldierPrefabPath(member.PrefabId, member.SoldierType);
        mFigure = GetComponent<Figure>();
        if (mFigure != null)
        {
            AttachPoints ??= new(mFigure);
            mFigure.Team = member.Type == EntityType.Red ? 1 : 0;
            mFigure.Alpha = 1;
            var isSoldier = member.SoldierType == SoldierType.Soldier;
            mFigure.ShowRank(isSoldier ? member.Level : 0,
                bearer: member.Troop?.cells is [_, ..] men && men[men.Count / 2].index == member.cellIndex);
            mFigure.Lag = isSoldier && member.IsMelee ? member.Id * GoldenShare % 1 * LongestLag : 0;
        }
        (mSlowed, mHighLight) = (Colour.Clear, Colour.Clear);
        ShowTint();
        Transform.LocalScale = new(WantedSize);
        mDustAt = member.Body.Position;
        Follow();
    }

    public void UpdateHpBar(float percent) => mHpAdjuster?.SetHpProgress(percent);

    public void ShowHpAdjuster(bool visible) => mHpAdjuster?.Object.Active = visible;

    public void ShowName(bool visible) => mHpAdjuster?.ShowName(visible);

    /// <summary>A blow or shot has landed: it flinches, and sparks fly where it was struck.</summary>
    public void ShowHit(Member caster, DamageType damageType)
    {
        if (Owner == null || !Object.Active) return;
        var (hero, bySkill) = (caster.unitType == MemberUnitType.Hero, damageType == DamageType.Skill);
        var lag = bySkill ? 0 : caster.View?.mFigure?.Lag ?? 0;
        if (hero && bySkill && Owner.SoldierType != SoldierType.Boss) mFigure?.Reel();
        else mFigure?.ShowHit(lag);
        var (own, other) = (Owner.Body.Position, caster.Body.Position);
        var way = own == other ? Vector3.Zero : Vector3.Normalize(other - own) * Owner.Size.X / 2;
        Effects.Show(hero && !bySkill ? "heavy_hit" : "hit", own + way + new Vector3(0, Owner.Size.Y / 2, 0), after: lag);
        if (caster.IsMelee && !bySkill)
            Effects.Show("swing", other + new Vector3(0, caster.Size.Y / 2, 0), hero ? HeroSwing : 1, caster.Body.Rotation, lag);
    }

    public void EnableAlpha(float alpha)
    {
        if (mFigure != null) mFigure.Alpha = alpha;
    }

    public void CloseAlpha() => EnableAlpha(1);

    /// <summary>Points it out for a while.</summary>
    public void StartHighLight(float seconds)
    {
        var colour = ConfigParam.Instance.soldierHighLightColor;
        Tweens.Run(seconds, share =>
        {
            mHighLight = colour.Fade(HighLight * (1 - share));
            ShowTint();
        }, Ease.InCubic, this);
    }

    /// <summary>Something slows it.</summary>
    public void ChangeToBlue()
    {
        mSlowed = ConfigParam.Instance.soldierSpeedSlowColor.Fade(SlowedTint);
        ShowTint();
    }

    public void ResetColor()
    {
        mSlowed = Colour.Clear;
        ShowTint();
    }

    public void ShowOrHideBodyPart(string partName, bool show)
    {
        if (mFigure != null && Joints.Find(partName) is >= 0 and var joint) mFigure.ShowJoint(joint, show);
    }

    public void ShowCoins(int coins)
    {
        Effects.Show(Res.VFX_DEATH_GOLD, Transform.Position);
        Coin3DText.Show(Transform.Position, coins);
    }

    /// <summary>The fight is done with the unit. Who has fallen is seen falling, and then fades.</summary>
    public void DestroyFromWorld()
    {
        var (fallen, isBlue) = (Owner is { IsDead: true }, Owner is { Type: EntityType.Blue });
        Owner = null;
        mHpAdjuster?.Recycle();
        mHpAdjuster = null;
        var clips = GetComponent<AnimationActionHelper>();
        clips?.Release();
        if (fallen && Object.Active && mFigure != null && clips != null)
        {
            if (!clips.IsPlaying("death")) clips.Play("death");
            var place = Transform.LocalPosition;
            var seconds = MathF.Sqrt(2 * MathF.Max(place.Y, 0) / Gravity);
            if (seconds > 0)
                Tweens.Run(seconds, t => Transform.LocalPosition = place with { Y = place.Y * (1 - t) }, Ease.InQuad, this);
            Effects.Show(isBlue ? Res.VFX_SOLDIER_DIE_B : Res.VFX_SOLDIER_DIE_R, place with { Y = 0 }, after: seconds);
            var fading = Tweens.Run(SecondsToFade, t => mFigure.Alpha = 1 - t, Ease.Linear, this);
            fading.Delay = SecondsOfDeath;
            fading.Completed = Recycle;
        }
        else Recycle();
    }

    protected override void OnLateUpdate()
    {
        Follow();
        if (Owner == null || Vector3.DistanceSquared(Transform.LocalPosition, mDustAt) < DustyWay * DustyWay) return;
        mDustAt = Transform.LocalPosition;
        if (Owner.Id % DustyShare == 0) Effects.Show("dust", mDustAt);
    }

    void Follow()
    {
        if (Owner == null) return;
        var (size, step) = (Transform.LocalScale.X, Shrinking * Time.Delta);
        if (size != WantedSize) Transform.LocalScale = new(size = Math.Clamp(WantedSize, size - step, size + step));
        var inCell = FormationCell.PlaceInCell(Owner.cellStyle, Owner.cellIndex);
        if (Owner.Type == EntityType.Red) inCell.Z = -inCell.Z; // Its rows face the player's.
        Transform.LocalPosition = Owner.Body.Position - inCell * (1 - size);
        Transform.LocalRotation = Owner.Body.Rotation;
    }

    // The stronger of the two.
    void ShowTint()
    {
        if (mFigure != null) mFigure.Overlay = mHighLight.A > mSlowed.A ? mHighLight : mSlowed;
    }

    void Recycle() => PoolSystem.Instance.Recycle(mPath, Object);
}
