namespace OrvGame;

/// <summary>What modifiers are told of, for the steps that they answer with.</summary>
public static class ModifierEvents
{
    /// <summary>A blow has landed; the shares are those of its hit points before and after.</summary>
    public sealed record OwnerDamaged(float hp, float hpPercentPre, float hpPercentCur);

    /// <summary>So many modifiers of this name are on the unit now.</summary>
    public sealed record ReachLayers(int Layers);
}

/// <summary>Which handler answers which kind of event for a modifier.</summary>
public static class ModifierReactions
{
    static readonly AbilityModifierEventHandler sPlain = new();

    static readonly Dictionary<ModifierEventType, AbilityModifierEventHandler> sHandlers = new()
    {
        [ModifierEventType.OnNormalAttackedTimes] = new ModifierNormalAttackedTimesHandler(),
        [ModifierEventType.OnAttack] = new ModifierNormalTimesHandler(),
        [ModifierEventType.OnDamaged] = new ModifierDamagedHandler(),
        [ModifierEventType.KillOneEnemy] = new ModifierKillHandler(),
        [ModifierEventType.OnReachLayers] = new ModifierReachLayersHandler(),
        [ModifierEventType.OnOwnerAbilityFinished] = new ModifierAbilityFinishedHandler(),
        [ModifierEventType.OnOwnerProjectileHitUnit] = new ModifierProjectileHitHandler(),
        [ModifierEventType.OnOwnerHpLessThan] = new ModifierHpLessThanHandler(),
    };

    /// <summary>Answers an event as an entry of the modifier says.</summary>
    public static void Handle(ModifierWrapper on, ModifierEventDo entry, object? param) =>
        sHandlers.GetValueOrDefault(entry.eventType, sPlain).Handle(on, entry, param);
}
