namespace OrvGame;

// The blessings and burdens that a unit carries.
public abstract partial class Member
{
    static readonly ModifierState[] sHolding =
    [
        ModifierState.Frightened, ModifierState.Frozen, ModifierState.Silented, ModifierState.Stunned, ModifierState.Suppress,
        ModifierState.Imprison,
    ];

    readonly List<ModifierWrapper> mModifierList = [];
    readonly HashSet<string> mOwnedOnceModifiers = [];

    /// <summary>The states that it is in, each with the modifier that holds it.</summary>
    public Dictionary<ModifierState, ModifierWrapper> ModifierStates { get; } = [];

    /// <summary>Puts a modifier on; what becomes of one that is there already, the modifier itself says.</summary>
    public void AddModifier(AbilityImp ability, Member caster, Modifier modifier)
    {
        if (Invulneralble && modifier.isDeBuff || modifier.checkOnlyOnce && !mOwnedOnceModifiers.Add(modifier.name)) return;
        var layers = GetModifierCount(modifier.name);
        if (layers == 0 || modifier.attribute == ModifierExistType.Multiple) Begin(0);
        else if (modifier.attribute == ModifierExistType.Refresh) Find(modifier.name)!.Refresh(modifier);
        else if (modifier.attribute == ModifierExistType.Overlay)
        {
            var elapsed = 0f;
            foreach (var wrapper in GetModifiers(modifier.name))
            {
                if (elapsed == 0) elapsed = wrapper.Dt;
                wrapper.Refresh(modifier);
            }
            if (layers < ability.Read(modifier.maxLayers)) Begin(modifier.noNeedResetDuration ? elapsed : 0);
        }

        void Begin(float elapsed)
        {
            var wrapper = new ModifierWrapper(ability, this, caster, modifier) { Dt = elapsed };
            mModifierList.Add(wrapper);
            wrapper.Begin();
            if (modifier.attribute == ModifierExistType.Overlay)
                wrapper.HandleEvents(ModifierEventType.OnReachLayers, new ModifierEvents.ReachLayers(layers + 1));
        }
    }

    /// <summary>Takes off all of a name: those of one caster, or everybody's.</summary>
    public void RemoveModifer(string name, Member? caster) =>
        RemoveModifiers(wrapper => wrapper.Name == name && (caster == null || wrapper.Caster == caster));

    /// <summary>Takes off burdens: all, or those that can be taken off.</summary>
    public void RemoveDebuffer(bool ingoreIsPurgable) =>
        RemoveModifiers(wrapper => wrapper.Modifier.isDeBuff && (ingoreIsPurgable || wrapper.Modifier.isPurgable));

    /// <summary>Takes off everything; without its answers, where nothing is to follow.</summary>
    public void RemoveAllModifier(bool excludeStandby, bool silently)
    {
        if (silently)
            foreach (var wrapper in mModifierList)
                if (!excludeStandby || !wrapper.Modifier.isStandBy) wrapper.ForceRemoveEventListeners();
        RemoveModifiers(wrapper => !excludeStandby || !wrapper.Modifier.isStandBy);
    }

    public List<ModifierWrapper> GetModifiers(string name) => mModifierList.FindAll(wrapper => wrapper.Name == name);

    public int GetModifierCount(string? name)
    {
        var count = 0;
        foreach (var wrapper in mModifierList)
            if (wrapper.Name == name) count++;
        return count;
    }

    /// <summary>What its modifiers of a name have counted together.</summary>
    public int GetModifierCounter(string? name)
    {
        var counted = 0;
        foreach (var wrapper in mModifierList)
            if (wrapper.Name == name) counted += wrapper.Counter;
        return counted;
    }

    /// <summary>Ends a state, whoever holds it; the rest of that modifier goes on.</summary>
    public void RemoveModifierState(ModifierState state)
    {
        if (ModifierStates.Remove(state, out var holder)) holder.RemoveState(state);
    }

    /// <summary>Ends every state that holds it back.</summary>
    public void RemoveDebufferModifierState()
    {
        foreach (var state in sHolding) RemoveModifierState(state);
    }

    /// <summary>Something has happened to it that its modifiers may answer.</summary>
    public void TellModifiers(ModifierEventType kind, object? param = null)
    {
        // An answer may take off any of them, so the walk goes by their numbers, which rise along the list.
        for (var i = 0; i < mModifierList.Count;)
        {
            var told = mModifierList[i];
            told.HandleEvents(kind, param);
            i = Math.Min(i + 1, mModifierList.Count);
            while (i > 0 && mModifierList[i - 1].Id > told.Id) i--;
        }
    }

    // Modifiers end one another, so the walk goes backwards and looks again each time.
    void UpdateModifier(float dt)
    {
        for (var i = mModifierList.Count - 1; i >= 0; i--)
        {
            if (i >= mModifierList.Count) continue;
            var wrapper = mModifierList[i];
            wrapper.Update(dt);
            if (wrapper.Finished) mModifierList.Remove(wrapper);
        }
    }

    ModifierWrapper? Find(string? name)
    {
        foreach (var wrapper in mModifierList)
            if (wrapper.Name == name) return wrapper;
        return null;
    }

    void RemoveModifiers(Func<ModifierWrapper, bool> which)
    {
        foreach (var wrapper in mModifierList.ToArray())
            if (which(wrapper) && mModifierList.Remove(wrapper)) wrapper.ForceRemove();
    }
}
