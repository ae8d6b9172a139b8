using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>What is seen of one unit. It follows the unit and never moves it.</summary>
public sealed class MemberObject : Component
{
    const float SecondsToFade = 0.6f, SecondsOfDeath = 1.1f;

    // The fewer stand in a cell, the larger they are. Heroes have the size of their model.
    const float LoneScale = 1.8f, HeroSwing = 1.8f;

    static readonly Dictionary<FormationCellStyle, float> sScales = new()
    {
        [FormationCellStyle.Nine] = 1.1f, [FormationCellStyle.Six] = 1.24f, [FormationCellStyle.Four] = 1.5f,
        [FormationCellStyle.Two] = 1.8f,
    };

    Figure? mFigure;
    HPAdjuster? mHpAdjuster;
    string mPath = "";

    public Member? Owner { get; private set; }

    /// <summary>Shows a unit from now on.</summary>
    public void SetMember(Member member, bool haveHpBar)
    {
        Owner = member;
        if (haveHpBar && member.unitType == MemberUnitType.Hero) mHpAdjuster = HPAdjuster.Show(member);
        mPath = BattleView.GetSoldierPrefabPath(member.PrefabId, member.SoldierType);
        mFigure = GetComponent<Figure>();
        if (mFigure != null)
        {
            mFigure.Team = member.Type == EntityType.Red ? 1 : 0;
            mFigure.Alpha = 1;
        }
        Transform.LocalScale = new(member switch
        {
            { unitType: MemberUnitType.Hero } => 1,
            { Troops: 1, cellStyle: FormationCellStyle.Nine } => LoneScale,
            _ => sScales[member.cellStyle],
        });
        Follow();
    }

    public void UpdateHpBar(float percent) => mHpAdjuster?.SetHpProgress(percent);

    public void ShowHpAdjuster(bool visible)
    {
        if (mHpAdjuster != null) mHpAdjuster.Object.Active = visible;
    }

    /// <summary>A blow or shot has landed: it flinches, and sparks fly where it was struck.</summary>
    public void ShowHit(Member caster)
    {
        if (Owner == null) return;
        mFigure?.ShowHit();
        var (own, other) = (Owner.Body.Position, caster.Body.Position);
        var way = own == other ? Vector3.Zero : Vector3.Normalize(other - own) * Owner.Size.X / 2;
        var hero = caster.unitType == MemberUnitType.Hero;
        Effects.Show(hero ? "heavy_hit" : "hit", own + way + new Vector3(0, Owner.Size.Y / 2, 0));
        if (caster.IsMelee)
            Effects.Show("swing", other + new Vector3(0, caster.Size.Y / 2, 0), hero ? HeroSwing : 1, caster.Body.Rotation);
    }

    public void ShowCoins(int coins) => CoinText.Show(Transform.Position, coins);

    /// <summary>The fight is done with the unit. Who has fallen is seen falling, and then fades.</summary>
    public void DestroyFromWorld()
    {
        var fallen = Owner is { IsDead: true };
        Owner = null;
        mHpAdjuster?.Recycle();
        mHpAdjuster = null;
        var clips = GetComponent<AnimationActionHelper>();
        clips?.Release();
        if (fallen && mFigure != null && clips != null)
        {
            if (!clips.IsPlaying("death")) clips.Play("death");
            Effects.Show("death", Transform.Position);
            var fading = Tweens.Run(SecondsToFade, t => mFigure.Alpha = 1 - t, Ease.Linear, this);
            fading.Delay = SecondsOfDeath;
            fading.Completed = Recycle;
        }
        else Recycle();
    }

    protected override void OnLateUpdate() => Follow();

    void Follow()
    {
        if (Owner == null) return;
        Transform.LocalPosition = Owner.Body.Position;
        Transform.LocalRotation = Owner.Body.Rotation;
    }

    void Recycle() => PoolSystem.Instance.Recycle(mPath, Object);
}
