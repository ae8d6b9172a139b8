/*
 * Routes an event entry of a modifier to the handler for its event type. ModifierWrapper calls it
 * from HandleEvents and from its own subscriptions to battle start and finished channels.
 */
namespace OrvGame;

/// <summary>Which handler answers which kind of event for a modifier.</summary>
public static class ModifierReactions
{
    /// <summary>
    /// Handlers are shared by all modifiers, so what is counted for one modifier belongs in its
    /// wrapper, as with Counter and IsDue.
    /// </summary>
    static readonly AbilityModifierEventHandler sPlain = new();

    /// <summary>
    /// Kinds without a row, such as OnCreated or OnIntervalThink, go to sPlain.
    /// </summary>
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
