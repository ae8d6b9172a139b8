using R3;

namespace OrvGame;

/// <summary>A modifier on one unit: it changes the unit, answers to what happens, and gives everything back at its end.</summary>
public sealed class ModifierWrapper : BaseObject
{
    public static readonly EntityIdCreator IdCreator = new(100000);

    readonly float mThinkInterval, mDuration;
    readonly List<ModifierStateMediator> stateMediators = [];
    readonly List<IDisposable> eventListenersList = [];
    float mThinkIntervalDt, mRecord;
    bool mSilent;
    Dictionary<ModifierEventType, int>? mTimes;
    HpProtectedShield? mHpProtectedShield;
    VFXActionHelper? mEffect;

    public ModifierWrapper(AbilityImp ability, Member owner, Member caster, Modifier modifier)
    {
        Id = IdCreator.GetId();
        (AbilityImplement, Owner, Caster, Modifier) = (ability, owner, caster, modifier);
        mThinkInterval = ability.Read(modifier.thinkInterval);
        mDuration = ability.Read(modifier.duration);
        (Share, Value) = (ability.Read(modifier.addPercentage), ability.Read(modifier.addValue));
    }

    public AbilityImp AbilityImplement { get; }

    public Member Owner { get; }

    public Member Caster { get; }

    public Modifier Modifier { get; }

    public string Name => Modifier.name;

    /// <summary>By how much it changes its unit: a share of what the unit has, and something on top.</summary>
    public float Share { get; }

    public float Value { get; }

    /// <summary>Seconds that count towards its end.</summary>
    public float Dt { get; set; }

    /// <summary>What its answers have counted.</summary>
    public int Counter { get; set; }

    public bool Finished { get; private set; }

    public void Begin()
    {
        mRecord = ModifierProperties.Apply(this);
        ModifierImmunities.Apply(Owner, Modifier.immunity);
        ApplyStates();
        AttachVfx();
        InitEventListeners();
        HandleEvents(ModifierEventType.OnCreated, null);
    }

    public void Update(float dt)
    {
        if (Finished) return;
        if (mThinkInterval > 0 && (mThinkIntervalDt += dt) >= mThinkInterval)
        {
            mThinkIntervalDt -= mThinkInterval;
            HandleEvents(ModifierEventType.OnIntervalThink, null);
        }
        // Its own steps may have ended it.
        if (Finished || Lasting) return;
        Dt += dt;
        if (mDuration <= Dt) ForceRemove();
    }

    /// <summary>Put on again: it starts anew, and its shield is mended.</summary>
    public void Refresh(Modifier modifier)
    {
        if (modifier.property == ModifierProperty.AddProtectedShieldHp)
            mHpProtectedShield?.Refresh(Owner.MaxHp * AbilityImplement.Read(modifier.addPercentage)
                + AbilityImplement.Read(modifier.addValue));
        if (!modifier.noNeedResetDuration) Dt = 0;
    }

    public void ForceRemove()
    {
        if (Finished) return;
        Finished = true;
        HandleEvents(ModifierEventType.OnFinished, null);
        ModifierProperties.Undo(this, mRecord);
        if (Modifier.Immunity(AbilityInterruptAndImmunity.Positioned)) Owner.FixedPositioned = false;
        ResetStates();
        mEffect?.Recycle();
        ForceRemoveEventListeners();
    }

    /// <summary>It answers to nothing any more.</summary>
    public void ForceRemoveEventListeners()
    {
        mSilent = true;
        foreach (var listener in eventListenersList) listener.Dispose();
        eventListenersList.Clear();
    }

    /// <summary>One of its states has been ended from outside.</summary>
    public void RemoveState(ModifierState state)
    {
        if (stateMediators.Find(mediator => mediator.State == state) is not { } found) return;
        stateMediators.Remove(found);
        found.OnRemove();
    }

    /// <summary>Runs its answers to an event that concerns it.</summary>
    /// <remarks>Of several entries of a kind the first one runs, once for each of them.</remarks>
    public void HandleEvents(ModifierEventType kind, object? param)
    {
        ModifierEventDo? first = null;
        foreach (var entry in Modifier.eventDo)
        {
            if (mSilent) return;
            if (entry.eventType != kind) continue;
            ModifierReactions.Handle(this, first ??= entry, param);
            if (kind == ModifierEventType.OnFinished) return;
        }
    }

    /// <summary>Gives its unit a shield of so many hit points.</summary>
    internal void Shield(float hp) => Owner.AddHpProtectedShield(mHpProtectedShield = new(this, hp));

    internal void BreakShield() => mHpProtectedShield?.ForceZero();

    /// <summary>Counts an event; true for each last one of a row, of which the first row may be shorter.</summary>
    internal bool IsDue(ModifierEventType kind, (int Every, int Earlier) times)
    {
        mTimes ??= [];
        var count = mTimes.GetValueOrDefault(kind, times.Earlier) + 1;
        var due = count >= times.Every;
        mTimes[kind] = due ? 0 : count;
        return due;
    }

    bool Lasting => MathF.Abs(mDuration + 1) < 1e-6f;

    // A unit is in a state once: whoever brings it again makes it last longer there, or ends it.
    void ApplyStates()
    {
        foreach (var operate in Modifier.stateOperates)
        {
            if (Owner.ModifierStates.TryGetValue(operate.state, out var holder))
            {
                if (operate.operate == ModifierStateValue.Enable) holder.Dt -= MathF.Max(mDuration, 0);
                else Owner.RemoveModifierState(operate.state);
                continue;
            }
            if (operate.operate != ModifierStateValue.Enable) continue;
            Owner.ModifierStates[operate.state] = this;
            if (ModifierStateMediator.Make(operate, this, AbilityImplement.Read(operate.fParam)) is not { } mediator) continue;
            stateMediators.Add(mediator);
            mediator.OnRegister();
        }
    }

    void ResetStates()
    {
        foreach (var operate in Modifier.stateOperates) Owner.ModifierStates.Remove(operate.state);
        foreach (var mediator in stateMediators) mediator.OnRemove();
        stateMediators.Clear();
    }

    void AttachVfx() => mEffect = UnitEffect.Attach(Owner, Modifier.effectName, Modifier.effectNameUseStuffix ? Caster : null,
        Modifier.attachPoint, Modifier.resetEffectScale ? Modifier.effectOriginScale : null);

    // What concerns its own unit reaches it through the unit; these two come from elsewhere.
    void InitEventListeners()
    {
        foreach (var entry in Modifier.eventDo)
            if (entry.eventType == ModifierEventType.BattleStart)
                eventListenersList.Add(EventManager.GetEvent<GameEvents.BattleStart>()
                    .Subscribe(_ => ModifierReactions.Handle(this, First(ModifierEventType.BattleStart), null)));
            else if (entry.eventType == ModifierEventType.OnCasterAbilityFinished)
                eventListenersList.Add(EventManager.GetEvent<AbilityEvents.OnChannelFinished>()
                    .Where(evt => evt.abilityImpId == AbilityImplement.Id)
                    .Subscribe(_ => ModifierReactions.Handle(this, First(ModifierEventType.OnCasterAbilityFinished), null)));
    }

    ModifierEventDo First(ModifierEventType kind) => Modifier.eventDo.Find(entry => entry.eventType == kind)!;
}
