using OrvEngine;
using OrvSDK;
using R3;

namespace OrvGame;

/// <summary>What makes an ability start by itself.</summary>
public abstract class AbilityTriggerBase
{
    public abstract bool Trigger();

    /// <summary>The ability starts, or is to forget that it would have.</summary>
    public abstract void Reset();

    public virtual void Dispose() { }
}

/// <summary>Makes the triggers of an ability, by their kinds.</summary>
public static class AbilityTriggerFactory
{
    static readonly Dictionary<AbilityTriggerType, Func<AbilityImp, AbilityTriggerParam?, AbilityTriggerBase>> sKinds = new()
    {
        [AbilityTriggerType.NormalAttack] =
            (ability, param) => new AttackTimesTrigger(ability.Caster, ability.Read(param?.iValueParam)),
        [AbilityTriggerType.HpLessThan] =
            (ability, param) => new HpLessThanTrigger(ability.Caster, ability.Read(param?.fValueParam)),
        [AbilityTriggerType.TimeInterval] = (ability, param) => new TimeIntervalTrigger(ability.Read(param?.fValueParam)),
        [AbilityTriggerType.BattleStart] = On<AbilityEvents.TriggerBattleStart>(),
        [AbilityTriggerType.ButtonToggled] = On<AbilityEvents.TriggerButtonToggled>(),
        [AbilityTriggerType.ReLineUp] = On<AbilityEvents.TriggerReLineUp>(),
        [AbilityTriggerType.CasterBorn] = On<AbilityEvents.TriggerCasterBorn>((caster, evt) => evt.casterId == caster.Id),
        [AbilityTriggerType.CasterBorned] = On<AbilityEvents.TriggerCasterBorned>((caster, evt) => evt.casterId == caster.Id),
        [AbilityTriggerType.UiIdle] = On<AbilityEvents.TriggerUiIdle>((caster, evt) => evt.casterId == caster.Id),
        [AbilityTriggerType.UIShow] = On<AbilityEvents.TriggerUiShow>((caster, evt) => evt.casterId == caster.Id),
        [AbilityTriggerType.BattleWin] = (ability, _) => ability.Caster.Type == EntityType.Red
            ? new EventTrigger<GameEvents.BattleFailed>(ability.Caster, null)
            : new EventTrigger<GameEvents.BattleWin>(ability.Caster, null),
    };

    /// <summary>Those of an ability that somebody launches are none of its business.</summary>
    public static List<AbilityTriggerBase> GetTriggerList(AbilityImp ability)
    {
        var list = ability.Config.triggerList;
        var triggers = new List<AbilityTriggerBase>(list.Count);
        foreach (var entry in list)
            if (sKinds.TryGetValue(entry.triggerType, out var make))
                triggers.Add(make(ability, list.Find(first => first.triggerType == entry.triggerType)!.triggerParam));
        return triggers;
    }

    static Func<AbilityImp, AbilityTriggerParam?, AbilityTriggerBase> On<T>(Func<Member, T, bool>? concerns = null) =>
        (ability, _) => new EventTrigger<T>(ability.Caster, concerns);
}

/// <summary>An event that concerns the caster has happened. It is remembered until the ability can start.</summary>
sealed class EventTrigger<T> : AbilityTriggerBase
{
    readonly IDisposable mSubscription;
    bool mTriggered;

    public EventTrigger(Member caster, Func<Member, T, bool>? concerns) =>
        mSubscription = EventManager.GetEvent<T>().Subscribe(evt => mTriggered |= concerns == null || concerns(caster, evt));

    public override bool Trigger() => mTriggered;

    public override void Reset() => mTriggered = false;

    public override void Dispose() => mSubscription.Dispose();
}

/// <summary>The caster has struck so many times since the last cast.</summary>
sealed class AttackTimesTrigger(Member caster, int times) : AbilityTriggerBase
{
    int mAttackTimes;

    public override bool Trigger() => caster.attackTimes - mAttackTimes >= times;

    public override void Reset() => mAttackTimes = caster.attackTimes;
}

/// <summary>The caster's hit points have fallen below a share of them all.</summary>
sealed class HpLessThanTrigger : AbilityTriggerBase
{
    const float AboveAll = 2;

    readonly Member mCaster;
    readonly float mPercent;
    float mOldPercent;

    public HpLessThanTrigger(Member caster, float percent)
    {
        (mCaster, mPercent) = (caster, percent);
        Reset();
    }

    public override bool Trigger() => mCaster.GetHpPercent < mPercent && mPercent < mOldPercent;

    public override void Reset() => mOldPercent = mCaster.GetHpPercent is var now && now > 0.999f ? AboveAll : now;
}

/// <summary>So many seconds have passed, as the player's clock counts them: at every speed, and during a pause.</summary>
sealed class TimeIntervalTrigger(float duration) : AbilityTriggerBase
{
    double? mLastTime;

    public override bool Trigger() => Time.RealNow - (mLastTime ??= Time.RealNow) > duration;

    public override void Reset() => mLastTime = Time.RealNow;
}
