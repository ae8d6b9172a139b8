namespace OrvGame;

/// <summary>What modifiers are told of, for the steps that they answer with.</summary>
public static class ModifierEvents
{
    /// <summary>A blow has landed; the shares are those of its hit points before and after.</summary>
    public sealed record OwnerDamaged(float hp, float hpPercentPre, float hpPercentCur);

    /// <summary>So many modifiers of this name are on the unit now.</summary>
    public sealed record ReachLayers(int Layers);
}

/// <summary>How modifiers answer: whether an event counts for them at all, and who then acts.</summary>
public static class ModifierReactions
{
    /// <summary>The rules of one kind of event.</summary>
    /// <param name="Param">Where an entry has the parameters of this kind.</param>
    /// <param name="Fits">Whether this event is meant.</param>
    /// <param name="Times">Answers every so many times, the first time earlier by so many.</param>
    /// <param name="Actor">Who acts.</param>
    sealed record Kind(Func<ModifierEventDo, ModifierDoParam?>? Param = null,
        Func<ModifierWrapper, ModifierEventDo, object?, bool>? Fits = null,
        Func<ModifierEventDo, (int Every, int Earlier)>? Times = null, Actor Actor = Actor.CasterForOwner);

    /// <summary>The unit itself, whoever gave it the modifier, or the latter in the unit's place.</summary>
    enum Actor { CasterForOwner, Caster, Owner }

    static readonly Kind sPlain = new();

    static readonly Dictionary<ModifierEventType, Kind> sKinds = new()
    {
        [ModifierEventType.OnNormalAttackedTimes] = new(entry => entry.attackedParam,
            Times: entry => (entry.attackedParam?.times ?? 0, 0), Actor: Actor.Caster),
        [ModifierEventType.OnAttack] = new(entry => entry.attackParam,
            Times: entry => (entry.attackParam?.times ?? 0, entry.attackParam?.initTimes ?? 0), Actor: Actor.Owner),
        [ModifierEventType.OnDamaged] = new(entry => entry.damagedParam, Actor: Actor.Caster),
        [ModifierEventType.KillOneEnemy] = new(entry => entry.killOneEnemyParam),
        [ModifierEventType.OnReachLayers] = new(entry => entry.reachLayerParam, (on, entry, param) =>
            param is ModifierEvents.ReachLayers reached
            && reached.Layers == on.AbilityImplement.Read(entry.reachLayerParam?.layers)),
        [ModifierEventType.OnOwnerAbilityFinished] = new(entry => entry.ownerAbilityFinishedParam, (_, entry, param) =>
            param is AbilityConfig finished
            && (finished.abilityBehavior & entry.ownerAbilityFinishedParam?.abilityBehavior ?? 0) != 0),
        [ModifierEventType.OnOwnerProjectileHitUnit] = new(entry => entry.projectileHitUnitParam, (_, entry, param) =>
            param is AbilityEvents.OnProjectileHitUnit hit && entry.projectileHitUnitParam?.projectileTag == hit.projectileTag),
        [ModifierEventType.OnOwnerHpLessThan] = new(entry => entry.ownerHpLessThanParam, (on, entry, param) =>
            param is ModifierEvents.OwnerDamaged hit && on.AbilityImplement.Read(entry.ownerHpLessThanParam?.hpLessThan) is var at
            && hit.hpPercentCur <= at && at < hit.hpPercentPre),
    };

    /// <summary>Answers an event as an entry of the modifier says.</summary>
    public static void Handle(ModifierWrapper on, ModifierEventDo entry, object? param)
    {
        var kind = sKinds.GetValueOrDefault(entry.eventType, sPlain);
        if (kind.Fits != null && !kind.Fits(on, entry, param)) return;
        Count(on, kind.Param?.Invoke(entry));
        if (kind.Times != null && !on.IsDue(entry.eventType, kind.Times(entry))) return;
        var (ability, owner) = (on.AbilityImplement, on.Owner);
        // Only the answer to a blow knows the blow.
        var context = entry.eventType == ModifierEventType.OnDamaged ? param : null;
        foreach (var operate in entry.operates)
        {
            var targets = AbilityTargetHelper.Find(ability, owner, owner.searchedTarget, operate, default);
            var handler = AbilityEventHandlerFactory.Of(operate.abilityDo);
            if (kind.Actor == Actor.CasterForOwner) handler.Handle(ability, on.Caster, owner, targets, operate, context);
            else handler.Handle(ability, kind.Actor == Actor.Owner ? owner : on.Caster, targets, operate, context);
            AbilityTargetHelper.GiveBack(targets);
        }
    }

    // Once at its most, it stays; the last step may lead beyond.
    static void Count(ModifierWrapper on, ModifierDoParam? param)
    {
        if (param is not { count: true }) return;
        if (on.Counter < on.AbilityImplement.Read(param.maxCounter)) on.Counter += on.AbilityImplement.Read(param.addedCounter);
    }
}
