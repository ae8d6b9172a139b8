namespace OrvGame;

/// <summary>Holds a unit in one state, from a modifier's beginning to its end.</summary>
/// <remarks>Its marks on the unit are set and cleared, not counted: the first of two that ends frees the unit of both.</remarks>
public sealed class ModifierStateMediator
{
    /// <summary>What a state does to its unit; true or false says whether it begins or ends.</summary>
    /// <param name="Interrupts">The casts that it breaks off, by the state that they name.</param>
    /// <param name="Immune">Who is immune to this is spared, and so is whoever nothing can hold; 0: nobody is.</param>
    /// <param name="Still">The unit stands frozen in its motion when one of its abilities can be broken off.</param>
    /// <param name="Idle">Or it only forgets what it was doing. It may go on at once.</param>
    sealed record Kind(Action<ModifierStateMediator, bool> Set, AbilityInterruptAndImmunity Interrupts = 0,
        AbilityInterruptAndImmunity Immune = 0, bool Still = false, bool Idle = false);

    static readonly Dictionary<ModifierState, Kind> sKinds = new()
    {
        [ModifierState.Stunned] =
            new(Hold, AbilityInterruptAndImmunity.Stunned, AbilityInterruptAndImmunity.Stunned, Still: true),
        // Frost breaks off exactly what a stun does.
        [ModifierState.Frozen] = new(Hold, AbilityInterruptAndImmunity.Stunned, AbilityInterruptAndImmunity.Frozen, Still: true),
        [ModifierState.CannotSearched] = new(Hide),
        [ModifierState.Frightened] =
            new((_, _) => { }, AbilityInterruptAndImmunity.Frightened, AbilityInterruptAndImmunity.Frightened, Idle: true),
        [ModifierState.Silented] =
            new((_, _) => { }, AbilityInterruptAndImmunity.Silented, AbilityInterruptAndImmunity.Silented, Idle: true),
        [ModifierState.Invulneralble] = new(MakeInvulnerable),
        [ModifierState.Tyrants] = new(MakeUnstoppable),
        [ModifierState.Suppress] = new((on, active) =>
        {
            Hold(on, active);
            on.mMember.FixedPositioned = active;
        }, AbilityInterruptAndImmunity.Suppress, AbilityInterruptAndImmunity.Suppress, Still: true),
        [ModifierState.Wander] = new(Wander, AbilityInterruptAndImmunity.Wander, AbilityInterruptAndImmunity.Wander),
        [ModifierState.Imprison] =
            new((on, active) => on.mMember.CannotChangePosition = active, Immune: AbilityInterruptAndImmunity.Imprison),
        [ModifierState.ShieldPassivePos] = new((on, active) => on.mMember.FixedPositioned = active),
    };

    readonly Kind mKind;
    readonly Member mMember;
    readonly ModifierStateParam? mParam;
    readonly float mValue;
    readonly List<VFXActionHelper> mEffects = [];
    bool mInterrupted;

    ModifierStateMediator(Kind kind, Member member, ModifierStateOperate operate, float value) =>
        (mKind, mMember, State, mParam, mValue) = (kind, member, operate.state, operate.param, value);

    public ModifierState State { get; }

    /// <summary>Null when the unit is spared.</summary>
    public static ModifierStateMediator? Make(ModifierStateOperate operate, ModifierWrapper modifier, float value)
    {
        var kind = sKinds[operate.state];
        var spared = kind.Immune != 0 && (modifier.Owner.Tyrants || modifier.Modifier.Immunity(kind.Immune));
        return spared ? null : new(kind, modifier.Owner, operate, value);
    }

    public void OnRegister()
    {
        foreach (var effect in mParam?.effects ?? [])
            if (UnitEffect.Attach(mMember, effect.effectName, effect.effectNameUseSuffix ? mMember : null, effect.attachPoint,
                effect.resetEffectScale ? effect.effectOriginScale : null) is { } shown) mEffects.Add(shown);
        mKind.Set(this, true);
        mInterrupted = mKind.Interrupts != 0 && mMember.AbilityManager.InterruptAbility(mKind.Interrupts);
        if (!mInterrupted) return;
        if (mKind.Still) mMember.Animation.Pause();
        if (mKind.Idle) GoOn();
    }

    public void OnRemove()
    {
        foreach (var effect in mEffects) effect.Recycle();
        mKind.Set(this, false);
        if (!mInterrupted || !mKind.Still) return;
        mMember.Animation.Resume();
        GoOn();
    }

    // It walks or stands, unless it has fallen, or cheers.
    void GoOn()
    {
        if (mMember is { IsDead: false, State: not MemberStateType.Win })
            mMember.AddAction(new PlayAnimationAction(mMember, mMember.OnItsWay ? mMember.AnimationRun : Member.AnimationIdle));
    }

    static void Hold(ModifierStateMediator on, bool active) =>
        on.mMember.DonotRunUpdate = on.mMember.AbilitySilented = on.mMember.CannotChangePosition = active;

    static void Hide(ModifierStateMediator on, bool active)
    {
        on.mMember.CannotSearched = active;
        BattleHelper.Instance.Changed();
        if (on.mParam is not { needTransparent: true } param) return;
        if (active) on.mMember.View?.EnableAlpha(param.alphaValue);
        else on.mMember.View?.CloseAlpha();
    }

    static void MakeUnstoppable(ModifierStateMediator on, bool active)
    {
        var member = on.mMember;
        member.Tyrants = member.beatOffDisabled = member.beatFlyDisabled = active;
        if (active) member.RemoveDebufferModifierState();
    }

    static void MakeInvulnerable(ModifierStateMediator on, bool active)
    {
        MakeUnstoppable(on, active);
        on.mMember.SetNoDamaged(active, null);
        on.mMember.Invulneralble = active;
        if (active) on.mMember.RemoveDebuffer(ingoreIsPurgable: true);
    }

    static void Wander(ModifierStateMediator on, bool active)
    {
        on.mMember.DonotRunUpdate = on.mMember.AbilitySilented = on.mMember.Wander = active;
        if (active) on.mMember.Wandering.Begin(on.mValue);
        else on.mMember.Wandering.Stop();
    }
}
