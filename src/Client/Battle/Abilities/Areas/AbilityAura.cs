/*
 * Watches who stands in an area and runs steps once when a unit comes in and once when it goes.
 * The base class's Update drives it: Follow settles the place or ends the aura, OnCreate runs
 * once, then Act searches and compares. Every AbilityAuraOperate has its own set of known units in
 * mEntities, which Check keeps current and Finish uses to send off whoever is still inside.
 */
using System.Numerics;

namespace OrvGame;

/// <summary>Steps for whoever comes near, and whoever leaves.</summary>
public class AbilityDo_CreateAuraParam
{
    /// <summary>
    /// At 0 or below, time doesn't end it; the caster's death or ForceEnd still does.
    /// </summary>
    public FloatParam? duration;
    public AbilityCenterTargetType position;
    public bool follow;
    public List<AbilityOperate> createdOperates = [], finishedOperates = [];
    public List<AbilityAuraOperate> auraOperates = [];
    public List<string> createdVfxNameList = [];
}

public class AbilityAuraOperate
{
    public AbilityTarget? target;
    public bool useNewTarget;
    public AbilityTargetDefine? newTarget;
    public List<AbilityOperate> onEnterOperates = [], onOutOperates = [];
}

/// <summary>Acts once on whoever comes into it, and on whoever leaves.</summary>
public sealed class AbilityAura : AbilityArea
{
    // It looks around in the first step, and then in every fourth.
    const int MAX_FRAMES = 4;

    readonly AbilityDo_CreateAuraParam mAuraParam;
    readonly Dictionary<AbilityAuraOperate, HashSet<Entity>> mEntities = [];
    readonly List<Entity> mInside = [], mCome = [], mGone = [];
    float mDuration;
    /// <summary>
    /// Starting at 4, the first Act counts to 5 and searches at once; from 0 it then takes four
    /// more, so the searches fall on calls 1, 5 and 9.
    /// </summary>
    int mCheckFrame = MAX_FRAMES;

    public AbilityAura(AbilityImp ability, Member caster, AbilityDo_CreateAuraParam param) : base(ability, caster)
    {
        mAuraParam = param;
        // GetPosition falls back on mPosition when the caster has no target, so the caster's own
        // place has to be set first.
        mPosition = caster.Position;
        mPosition = GetPosition();
    }

    /// <summary>It vanishes without leave.</summary>
    public override void ForceEnd() => End();

    protected override bool Follow()
    {
        if (mCaster.IsDead)
        {
            // A following aura runs the leave steps on those inside when its caster dies; one that
            // stays put runs only the finishing steps.
            Finish(leave: mAuraParam.follow);
            return false;
        }
        if (!mAuraParam.follow) return true;
        mPosition = GetPosition();
        MoveEffects();
        return true;
    }

    protected override void OnCreate()
    {
        mDuration = mAbilityImp.Read(mAuraParam.duration);
        DoOperates(mAuraParam.createdOperates);
        foreach (var name in mAuraParam.createdVfxNameList)
            if (!ShowEffect(FunctionHelper.GetVfxPath(name))) break;
    }

    protected override void Act(float dt)
    {
        if (++mCheckFrame >= MAX_FRAMES)
        {
            mCheckFrame = 0;
            foreach (var operate in mAuraParam.auraOperates) Check(operate);
        }
        // The search comes first, so a unit found in the last step still gets its enter steps, and
        // its leave steps right after.
        if (mDuration > 0 && mDt >= mDuration) Finish(leave: true);
    }

    // Where its target has gone, it stays where that was.
    Vector3 GetPosition() => mAuraParam.position switch
    {
        AbilityCenterTargetType.Caster => mCaster.Position,
        AbilityCenterTargetType.Target => mCaster.searchedTarget?.Position ?? mPosition,
        AbilityCenterTargetType.Point => mAbilityImp.position,
        _ => Vector3.Zero,
    };

    /// <summary>
    /// Compares the search with the units known to this entry. With A and B known and B and C
    /// found, C gets the enter steps, A the leave steps, and B nothing. A unit counts as gone as
    /// soon as the search doesn't return it, for whatever reason.
    /// </summary>
    void Check(AbilityAuraOperate operate)
    {
        if (operate.useNewTarget)
            AbilityTargetHelper.GetOperatorMemberTargets(mAbilityImp, mCaster, operate.newTarget!, mPosition, mFrame, mInside);
        else
            AbilityTargetHelper.GetMemberTargets(mCaster, mCaster.searchedTarget, operate.target!, mPosition, mInside);
        if (!mEntities.TryGetValue(operate, out var known)) mEntities[operate] = known = [];
        mCome.Clear();
        foreach (var entity in mInside)
            if (known.Add(entity)) mCome.Add(entity);
        mGone.Clear();
        foreach (var entity in known)
            if (!mInside.Contains(entity)) mGone.Add(entity);
        foreach (var entity in mGone) known.Remove(entity);
        mAbilityImp.RunOn(mCaster, mCome, operate.onEnterOperates, null);
        mAbilityImp.RunOn(mCaster, mGone, operate.onOutOperates, null);
    }

    void Finish(bool leave)
    {
        if (leave)
            foreach (var (operate, known) in mEntities)
                mAbilityImp.RunOn(mCaster, [.. known], operate.onOutOperates, null);
        // From here Finished is set and the effects are gone, so the finishing steps run after the
        // leave steps and without the visuals.
        End();
        DoOperates(mAuraParam.finishedOperates);
    }
}

/// <summary>Sets up an aura.</summary>
public sealed class AbilityAuraHandler : AbilityPlaceHandler
{
    protected override void Act(AbilityImp ability, Member caster, AbilityOperate operate) =>
        Battle.Instance.World.AddAbilityAura(new(ability, caster, operate.auraParam!));
}
