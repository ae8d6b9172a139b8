using System.Numerics;
using OrvEngine;

namespace OrvGame;

public enum AbilityState { WaitForTriggered, CastlePoint, Spell, Finished, WaitForCdCompleted, CdCompleted }

/// <summary>One ability of one unit: waits for its cause, casts, cools down.</summary>
public class AbilityImp : BaseObject
{
    public static readonly EntityIdCreator IdCreator = new(50000);

    readonly SkillConfig mConfigTab;
    readonly List<AbilityTriggerBase> mTriggers;
    readonly bool mNeedLog;
    bool mStoped;
    float mCastPointDt, mBackSwingDt, mLifeTimingDt, mBackSwing, mLifeTiming, mCoolDownTime, mCoolTime;

    public AbilityImp(AbilityConfig config, Member caster, int level, BattleType battleType)
    {
        Id = IdCreator.GetId();
        (Config, Caster, Level) = (config, caster, level);
        Type = battleType.IsPvp() ? EntityType.Blue : caster.Type;
        mConfigTab = new(config.id, Type);
        mBackSwing = config.backSwing;
        mCoolTime = IsNormalAttack ? caster.AtkSpeed : mConfigTab.CoolTime;
        Seal = config.bSealed || battleType.IsPvp() && config.IsBehavior(AbilityBehavior.Behavior_SealedInPvp);
        // Those that a player reads about on the unit's card.
        mNeedLog = caster.Table.Showskill.Contains($"{config.id}");
        mTriggers = AbilityTriggerFactory.GetTriggerList(this);
        AbilityEventManager.Instance.Register(this);
    }

    public AbilityConfig Config { get; }
    public int TempalteId => Config.id;

    public Member Caster { get; }

    public int Level { get; }

    protected AbilityState mState { get; set; }

    /// <summary>Where its last bullet or thrown thing came down; later steps act around it.</summary>
    public Vector3 position { get; set; }

    /// <summary>It never starts.</summary>
    public bool Seal { get; private set; }

    /// <summary>Called once, when it is next over.</summary>
    public Action? onFinishCallback { get; set; }

    /// <summary>The cast was broken off: what still waits for a frame of its clip does not happen.</summary>
    public bool Interrupted { get; private set; }

    public bool IsNormalAttack => Config.IsBehavior(AbilityBehavior.NormalAttack);

    public bool IsWaitForTriggered => mState == AbilityState.WaitForTriggered;

    public bool IsCdCompleted => mState == AbilityState.CdCompleted;

    /// <summary>How much of the wait is over.</summary>
    public float CdPercent => mCoolTime > 0 ? mCoolDownTime / mCoolTime : 1;

    /// <summary>Its unit may not cast now.</summary>
    public bool IsSilented => Caster.AbilitySilented;

    bool Casting => mState is AbilityState.CastlePoint or AbilityState.Spell;

    public bool CheckDone() => !Casting;

    public bool IsCanRotateWhenCasting() => Config.rotateWhenCasting || !Casting;

    public void Sealed() => Seal = true;

    public void Active() => Seal = false;

    /// <summary>Shortens the wait by a share of the whole and by seconds.</summary>
    public void ReduceCd(float percent, float seconds) =>
        mCoolDownTime = MathF.Min(mCoolDownTime + mCoolTime * percent + seconds, mCoolTime);

    /// <summary>Forgets what would have made it start.</summary>
    public virtual void ResetTrigger()
    {
        foreach (var trigger in mTriggers) trigger.Reset();
    }

    /// <summary>Whether there is cause to cast.</summary>
    protected virtual bool Trigger()
    {
        foreach (var trigger in mTriggers)
            if (trigger.Trigger()) return true;
        return false;
    }

    /// <summary>Freezes it until it is told to go on.</summary>
    public virtual void Stop() => (mStoped, mState) = (true, AbilityState.WaitForTriggered);

    public void Continue() => mStoped = false;

    public virtual void HandleBattleStart() => RefreshCoolDownTime();

    /// <summary>A hero's skill first comes after a wait of its own.</summary>
    public void RefreshCoolDownTime()
    {
        if (!Config.IsBehavior(AbilityBehavior.HeroSkill) || mConfigTab.FirstCoolTime <= 0) return;
        mCoolDownTime = mCoolTime - mConfigTab.FirstCoolTime;
        mState = AbilityState.WaitForCdCompleted;
    }

    public void Update(float dt)
    {
        if (mStoped) return;
        switch (mState)
        {
            case AbilityState.WaitForTriggered:
                if (!Seal && Trigger() && !IsSilented && !MustWaitForOther()) Cast();
                break;
            case AbilityState.CastlePoint:
                Count(dt);
                if (Config.castPoint > 0 && (mCastPointDt += dt) < Config.castPoint) break;
                mCastPointDt = 0;
                mState = AbilityState.Spell;
                EventManager.Publish(new AbilityEvents.OnSpellStart(Id));
                break;
            case AbilityState.Spell:
                Count(dt);
                HandleSpelling(dt);
                break;
            case AbilityState.Finished:
                EventManager.Publish(new AbilityEvents.OnSpellFinish(Id));
                Caster.TellModifiers(ModifierEventType.OnOwnerAbilityFinished, Config);
                var finished = onFinishCallback;
                onFinishCallback = null;
                finished?.Invoke();
                mState = IsNormalAttack ? AbilityState.CdCompleted : AbilityState.WaitForCdCompleted;
                break;
            case AbilityState.WaitForCdCompleted:
                mCoolDownTime += dt;
                if (mCoolDownTime > mCoolTime) mState = AbilityState.CdCompleted;
                break;
            default:
                mCastPointDt = mBackSwingDt = mLifeTimingDt = mCoolDownTime = 0;
                Interrupted = false;
                mState = AbilityState.WaitForTriggered;
                break;
        }
    }

    /// <summary>Breaks off a cast; it cools down as after a whole one.</summary>
    public void Interrupt()
    {
        if (!Casting) return;
        Interrupted = true;
        mState = AbilityState.Finished;
    }

    /// <summary>A cast without a length of its own lasts as long as the caster's clip.</summary>
    public void UpdateBackSwing(float seconds)
    {
        if (mBackSwing == 0 && !Config.IsBehavior(AbilityBehavior.Behavior_WaitEventsForFinished)) mBackSwing = seconds;
    }

    /// <summary>Runs the steps of a moment.</summary>
    public void HandleEvents(AbilityEventType eventType, object? param)
    {
        foreach (var entry in Config.eventOperateList)
            if (entry.eventType == eventType) HandleOperates(entry.operates, param);
    }

    public void HandleOperates(List<AbilityOperate> operates, object? param) => this.Run(Caster, operates, param);

    /// <summary>Its channel is over, and with that the cast, unless it has a length of its own.</summary>
    public void OnChannelFinished()
    {
        HandleEvents(AbilityEventType.OnChannelFinished, null);
        if (Config.IsBehavior(AbilityBehavior.Behavior_WaitEventsForFinished) && mBackSwing == 0) mState = AbilityState.Finished;
    }

    public void Clear()
    {
        foreach (var trigger in mTriggers) trigger.Dispose();
        mTriggers.Clear();
        AbilityEventManager.Instance.UnRegister(this);
    }

    bool MustWaitForOther() => (IsNormalAttack || Config.IsBehavior(AbilityBehavior.Behavior_Passive_Act))
        && Caster.AbilityManager.NeedPausedWaitOtherFinished(AbilityBehavior.ChannelledSkill);

    void Cast()
    {
        if (IsNormalAttack) mLifeTiming = mCoolTime = Caster.AtkSpeed;
        EventManager.Publish(new AbilityEvents.OnCastlePointStart(Id));
        mState = AbilityState.CastlePoint;
        ResetTrigger();
        Caster.ChangeState(MemberStateType.Skill);
        if (mNeedLog) BattleLogSystem.Instance.RecordAbilityCastCount(Caster);
    }

    // The wait for the next cast begins with this one.
    void Count(float dt)
    {
        mCoolDownTime += dt;
        mLifeTimingDt += dt;
    }

    void HandleSpelling(float dt)
    {
        mBackSwingDt += dt;
        if (Config.researchTargetWhenTargetDie && Caster.NeedResearchTarget
            && SearchTargetStrategy.SearchTarget(Caster, Config.strategy, excludeCannotSearched: true) is Member found)
            Caster.searchedTarget = found;
        var over = IsNormalAttack ? mLifeTimingDt >= mLifeTiming
            : Config.IsBehavior(AbilityBehavior.Behavior_WaitEventsForFinished) ? mBackSwing > 0 && mBackSwingDt > mBackSwing
            : mBackSwingDt > mBackSwing;
        if (over) mState = AbilityState.Finished;
    }
}
