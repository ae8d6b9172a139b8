using System.Collections;
using OrvEngine;

namespace OrvGame;

/// <summary>A hero of the fight: his health, and his skill, which comes at a tap.</summary>
public sealed class MainBattleHeroAbilityUI : Component
{
    const float SecondsOfLaunch = 1;

    public Image heroAbilityCdProgressImage;
    public Button heroAbilityButton;
    public SceneObject heroAbilityRootObject, heroAblityIdleEffectObj, heroAbilityPlayEffectObj;
    public RawImage heroImage;
    public Slider heroHpPercent;

    bool mAbilityCdRun, mLeftWaiting, mHeroDead, mHeroAbilityAutoLaunch;
    Action? mAbilityCdCompletedCallback;

    /// <summary>The skill that a tap starts; none for a hero without one, and after the fight.</summary>
    public ManualAbilityImp? AbilityImp { get; private set; }

    // The tutorial stops the clock at the very step in which the wait ends, one before the skill listens again.
    bool IsRested => AbilityImp is { IsWaitForTriggered: true } or { IsCdCompleted: true };

    bool IsReady => IsRested && !AbilityImp!.IsSilented && !mAbilityCdRun;

    public void SetBtnEvent() => heroAbilityButton.OnClickWithSound(() =>
    {
        Guide.CheckPoint();
        if (mHeroAbilityAutoLaunch || !IsReady) return;
        LaunchHeroAbilityAnim();
        TrackingManager.Instance.TrackingGuide(Funnel.SkillUsed);
    }, "skill_card");

    /// <summary>Shows a hero. The first one's skill glows as soon as it is ready, others only after they were used.</summary>
    public void SetAbility(Member blueHero, bool autoLaunch, bool isFirst)
    {
        (mHeroDead, mHeroAbilityAutoLaunch) = (false, autoLaunch);
        Object.Active = true;
        AbilityImp = blueHero.AbilityManager.GetManualToggledImp() as ManualAbilityImp;
        heroImage.Texture = UnitFigures.Portrait(blueHero.TemplateId, PortraitCut.Face);
        heroAbilityRootObject.Active = AbilityImp != null;
        if (AbilityImp is { } skill) DoHeroAbilityFillAnim(skill, isFirst ? BecomeReadyFirst : LaunchIfAuto);
    }

    /// <summary>From now on skills start by themselves, or wait for a tap again.</summary>
    public void UpdateHeroAbilityState(bool auto)
    {
        mHeroAbilityAutoLaunch = auto;
        // A hero may be held just now, or between two waves: his skill comes as soon as he can.
        if (auto && !mAbilityCdRun && AbilityImp is { } skill) DoHeroAbilityFillAnim(skill, BecomeReady);
    }

    /// <summary>Another wave comes: the skill has to get ready anew.</summary>
    public void SetCdShow()
    {
        if (AbilityImp is not { } skill) return;
        skill.RefreshCoolDownTime();
        if (mHeroAbilityAutoLaunch) return;
        heroAbilityPlayEffectObj.Active = false;
        DoHeroAbilityFillAnim(skill, mAbilityCdCompletedCallback);
    }

    public void DoHeroAbilityFillAnim(ManualAbilityImp abilityImp, Action? callback)
    {
        AbilityImp = abilityImp;
        mAbilityCdCompletedCallback = callback;
        mAbilityCdRun = true;
        heroAblityIdleEffectObj.Active = false;
        // Before the first cast it may be waiting already.
        mLeftWaiting = true;
    }

    public void SetHeroGray(bool gray)
    {
        Object.SetGrey(gray);
        heroAblityIdleEffectObj.Active = heroAbilityPlayEffectObj.Active = false;
        heroAbilityCdProgressImage.Fill = 0;
    }

    public void SetUIWhenHeroDead()
    {
        SetUIWhenBattleOver();
        mHeroDead = true;
        SetHeroGray(true);
    }

    public void SetUIWhenBattleOver()
    {
        AbilityImp = null;
        mAbilityCdRun = mHeroAbilityAutoLaunch = false;
    }

    public void InitWhenBattleStart() => heroHpPercent.Value = 1;

    public void UpdateHeroHpPercent(float percent) => heroHpPercent.Value = percent;

    protected override void OnUpdate()
    {
        if (!mAbilityCdRun || AbilityImp is not { } skill) return;
        heroAbilityCdProgressImage.Fill = 1 - skill.CdPercent;
        // A skill that was just launched rests a moment longer.
        mLeftWaiting |= !IsRested;
        if (!mLeftWaiting || !IsRested) return;
        if (Battle.Instance.FightState != FightingState.Fighting) return;
        heroAbilityCdProgressImage.Fill = 0;
        mAbilityCdRun = false;
        mAbilityCdCompletedCallback?.Invoke();
    }

    protected override void OnDisabled() => mAbilityCdRun = mHeroDead = false;

    void LaunchHeroAbilityAnim()
    {
        var skill = AbilityImp!;
        skill.Lanuch();
        if (!mHeroAbilityAutoLaunch) Battle.Instance.endLog.heroSkillTimes++;
        StartRoutine(ShowLaunch());
        DoHeroAbilityFillAnim(skill, BecomeReady);
        mLeftWaiting = false;
    }

    void BecomeReady()
    {
        if (mHeroAbilityAutoLaunch) LaunchHeroAbilityAnim();
        else if (!mHeroDead && !Battle.Instance.IsOver) heroAblityIdleEffectObj.Active = true;
    }

    void BecomeReadyFirst()
    {
        BecomeReady();
        if (heroAblityIdleEffectObj.Active) Guide.Fire(GuideStep.FirstSkill, Object.GetInParents<MainBattleUI>()!);
    }

    void LaunchIfAuto()
    {
        if (mHeroAbilityAutoLaunch) LaunchHeroAbilityAnim();
    }

    IEnumerator ShowLaunch()
    {
        heroAbilityPlayEffectObj.Active = true;
        yield return Wait.Seconds(SecondsOfLaunch);
        heroAbilityPlayEffectObj.Active = false;
    }
}
