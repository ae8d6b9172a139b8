/*
 * Runs lists of steps at a place: once when it starts, then at each interval, and once at the end.
 * The base class's Update asks Follow first, which may hold it back, move it or finish it; then
 * come OnCreate, once, and Act. Duration, a lost unit and ForceEnd all lead to Finish, which lets
 * the finishing steps run a single time.
 */
using System.Numerics;

namespace OrvGame;

/// <summary>Steps in a rhythm, at a place or around a unit.</summary>
public class AbilityDo_CreateThinkerParam
{
    public AbilityCenterTargetType center;
    public bool follow;
    public FloatParam? duration, interval;
    public bool useStuffix;
    public string? effectName;
    public bool clearedWhenCasterDie, stopDoIntervalWhenBattleOver;
    public List<AbilityOperate> createdOperates = [], onIntervalOperates = [], finishedOperates = [];
}

/// <summary>Acts in a rhythm, where it was made or around whom it follows.</summary>
public sealed class AbilityThinker : AbilityArea
{
    /// <summary>
    /// Only exactly -1 means no end; a duration of 0 is over in the first Act.
    /// </summary>
    const float Unlimited = -1;

    readonly AbilityDo_CreateThinkerParam mThinkerParam;
    float mInterval, mIntervalDt, mDuration;

    public AbilityThinker(AbilityImp ability, Member caster, AbilityDo_CreateThinkerParam param) : base(ability, caster)
    {
        mThinkerParam = param;
        mPosition = ability.position;
        // Only the frame comes from the unit here; the place is the ability's until Follow moves
        // it. Anchor reads mThinkerParam, so that is set before.
        mFrame = Anchor?.Body.ToLocal;
    }

    /// <summary>
    /// Looked up afresh at each use, so a thinker that follows the target moves over when the
    /// caster turns to another.
    /// </summary>
    Member? Anchor => mThinkerParam.center switch
    {
        AbilityCenterTargetType.Caster => mCaster,
        AbilityCenterTargetType.Target => mCaster.searchedTarget,
        _ => null,
    };

    /// <summary>It belongs to the whole battle: only weariness works like this.</summary>
    public bool IsWeariness => mCaster is WorldSide;

    /// <summary>
    /// Unlike an aura's, this end still runs the finishing steps.
    /// </summary>
    public override void ForceEnd() => Finish();

    protected override bool Follow()
    {
        // A caster's death is looked at before the end of the battle, so it can finish a thinker
        // that would otherwise wait with its clocks stopped.
        var lost = mThinkerParam.clearedWhenCasterDie && mCaster.IsDead;
        // After the battle it waits for the field to be cleared.
        if (!lost && mThinkerParam.stopDoIntervalWhenBattleOver && Battle.Instance.IsOver) return false;
        if (!lost && mThinkerParam is { follow: true, center: AbilityCenterTargetType.Caster or AbilityCenterTargetType.Target })
        {
            // No unit at all counts as lost, just like a dead one. A thinker that follows its
            // caster therefore ends with it, even without clearedWhenCasterDie.
            lost = Anchor is not { IsDead: false };
            if (!lost) (mPosition, mFrame) = (Anchor!.Position, Anchor.Body.ToLocal);
        }
        if (lost) Finish();
        return !lost;
    }

    protected override void OnCreate()
    {
        mDuration = mAbilityImp.Read(mThinkerParam.duration);
        mInterval = mAbilityImp.Read(mThinkerParam.interval);
        if (!string.IsNullOrEmpty(mThinkerParam.effectName))
            ShowEffect(FunctionHelper.GetVfxPath(mThinkerParam.effectName, mThinkerParam.useStuffix ? mCaster : null));
        DoOperates(mThinkerParam.createdOperates);
    }

    protected override void Act(float dt)
    {
        if (mInterval > 0 && (mIntervalDt += dt) >= mInterval)
        {
            // The remainder is kept so that the rhythm doesn't drift: with an interval of 0.5 and
            // steps of 0.3, the second reaches 0.6, acts and leaves 0.1. The first beat comes a
            // full interval after the start.
            mIntervalDt -= mInterval;
            DoOperates(mThinkerParam.onIntervalOperates);
        }
        if (mDuration != Unlimited && mDt >= mDuration) Finish();
    }

    // A step that acts on this very place is the last of its list.
    protected override void DoOperates(List<AbilityOperate> operates)
    {
        foreach (var operate in operates)
        {
            if (operate is
                {
                    useNewTarget: true,
                    targetDefine: { targetType: AbilityTargetType.Point, point.pointType: AbilityTargetPointType.Context },
                })
            {
                // Such a step is handed the place itself, and no units are searched for.
                AbilityEventHandlerFactory.Of(operate.abilityDo)
                    .Handle(mAbilityImp, mCaster, new Vector4(mPosition, 1), operate, null);
                return;
            }
            DoOperate(operate);
        }
    }

    void Finish()
    {
        // End sets Finished before the finishing steps run, so one that leads back here doesn't
        // start them again.
        if (Finished) return;
        End();
        DoOperates(mThinkerParam.finishedOperates);
    }
}

/// <summary>Sets up a thinker.</summary>
public sealed class AbilityCreateThinkerHandler : AbilityPlaceHandler
{
    protected override void Act(AbilityImp ability, Member caster, AbilityOperate operate) =>
        Battle.Instance.World.AddAbilityThinker(new(ability, caster, operate.createThinkerParam!));
}
