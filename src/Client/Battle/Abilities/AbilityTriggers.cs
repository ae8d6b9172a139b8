using OrvEngine;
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
        [AbilityTriggerType.BattleStart] = (_, _) => new StartBattleTrigger(),
        [AbilityTriggerType.ButtonToggled] = (_, _) => new ButtonToggledTrigger(),
        [AbilityTriggerType.ReLineUp] = (_, _) => new ReLineupTrigger(),
        [AbilityTriggerType.CasterBorn] = (ability, _) => new CasterBordTrigger(ability.Caster),
        [AbilityTriggerType.CasterBorned] = (ability, _) => new CasterBordedTrigger(ability.Caster),
        [AbilityTriggerType.UiIdle] = (ability, _) => new UiIdleTrigger(ability.Caster),
        [AbilityTriggerType.UIShow] = (ability, _) => new UiShowTrigger(ability.Caster),
        [AbilityTriggerType.BattleWin] = (ability, _) => ability.Caster.Type == EntityType.Red
            ? new EventTrigger<GameEvents.BattleFailed>()
            : new EventTrigger<GameEvents.BattleWin>(),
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
}

/// <summary>An event that concerns the caster has happened. It is remembered until the ability can start.</summary>
class EventTrigger<T> : AbilityTriggerBase
{
    readonly IDisposable mSubscription;
    bool mTriggered;

    public EventTrigger(Func<T, bool>? concerns = null) =>
        mSubscription = EventManager.GetEvent<T>().Subscribe(evt => mTriggered |= concerns == null || concerns(evt));

    public override bool Trigger() => mTriggered;

    public override void Reset() => mTriggered = false;

    public override void Dispose() => mSubscription.Dispose();
}

/// <summary>The fight, or its next wave, has begun.</summary>
sealed class StartBattleTrigger : EventTrigger<AbilityEvents.TriggerBattleStart>;

/// <summary>A button has been switched.</summary>
sealed class ButtonToggledTrigger : EventTrigger<AbilityEvents.TriggerButtonToggled>;

/// <summary>Most are back in their places between two waves.</summary>
sealed class ReLineupTrigger : EventTrigger<AbilityEvents.TriggerReLineUp>;

/// <summary>The caster joins its side.</summary>
sealed class CasterBordTrigger(Member caster)
    : EventTrigger<AbilityEvents.TriggerCasterBorn>(evt => evt.casterId == caster.Id);

/// <summary>The caster was summoned, and has risen.</summary>
sealed class CasterBordedTrigger(Member caster)
    : EventTrigger<AbilityEvents.TriggerCasterBorned>(evt => evt.casterId == caster.Id);

/// <summary>The caster is only shown, and stands there.</summary>
sealed class UiIdleTrigger(Member caster)
    : EventTrigger<AbilityEvents.TriggerUiIdle>(evt => evt.casterId == caster.Id);

/// <summary>The caster is only shown, and shows off.</summary>
sealed class UiShowTrigger(Member caster)
    : EventTrigger<AbilityEvents.TriggerUiShow>(evt => evt.casterId == caster.Id);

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
