namespace OrvGame;

/// <summary>Runs the steps that a modifier answers an event with. As it is, it answers every time.</summary>
public class AbilityModifierEventHandler
{
    public void Handle(ModifierWrapper on, ModifierEventDo entry, object? param)
    {
        if (!Fits(on, entry, param)) return;
        UpdateModifierCounter(on, ParamOf(entry));
        if (!IsDue(on, entry)) return;
        foreach (var operate in entry.operates)
        {
            var targets = AbilityTargetHelper.Find(on.AbilityImplement, on.Owner, on.Owner.searchedTarget, operate, default);
            Run(AbilityEventHandlerFactory.Of(operate.abilityDo), on, targets, operate, param);
            AbilityTargetHelper.GiveBack(targets);
        }
    }

    /// <summary>Where an entry has the parameters of this kind of event.</summary>
    protected virtual ModifierDoParam? ParamOf(ModifierEventDo entry) => null;

    /// <summary>Whether this event is meant at all.</summary>
    protected virtual bool Fits(ModifierWrapper on, ModifierEventDo entry, object? param) => true;

    /// <summary>Whether it is answered, or only counted.</summary>
    protected virtual bool IsDue(ModifierWrapper on, ModifierEventDo entry) => true;

    /// <summary>Whoever gave the modifier acts in the place of the unit that carries it.</summary>
    protected virtual void Run(AbilityOperateHandler step, ModifierWrapper on, List<Entity> targets, AbilityOperate operate,
        object? param) => step.Handle(on.AbilityImplement, on.Caster, on.Owner, targets, operate, null);

    // Once at its most, it stays; the last step may lead beyond.
    static void UpdateModifierCounter(ModifierWrapper on, ModifierDoParam? param)
    {
        if (param is not { count: true }) return;
        if (on.Counter < on.AbilityImplement.Read(param.maxCounter)) on.Counter += on.AbilityImplement.Read(param.addedCounter);
    }
}

/// <summary>Every so many plain attacks that the unit suffers, whoever gave it the modifier acts.</summary>
sealed class ModifierNormalAttackedTimesHandler : AbilityModifierEventHandler
{
    protected override ModifierDoParam? ParamOf(ModifierEventDo entry) => entry.attackedParam;

    protected override bool IsDue(ModifierWrapper on, ModifierEventDo entry) =>
        on.IsDue(entry.eventType, (entry.attackedParam?.times ?? 0, 0));

    protected override void Run(AbilityOperateHandler step, ModifierWrapper on, List<Entity> targets, AbilityOperate operate,
        object? param) => step.Handle(on.AbilityImplement, on.Caster, targets, operate, null);
}

/// <summary>Every so many of its own attacks, the unit itself acts.</summary>
sealed class ModifierNormalTimesHandler : AbilityModifierEventHandler
{
    protected override ModifierDoParam? ParamOf(ModifierEventDo entry) => entry.attackParam;

    protected override bool IsDue(ModifierWrapper on, ModifierEventDo entry) =>
        on.IsDue(entry.eventType, (entry.attackParam?.times ?? 0, entry.attackParam?.initTimes ?? 0));

    protected override void Run(AbilityOperateHandler step, ModifierWrapper on, List<Entity> targets, AbilityOperate operate,
        object? param) => step.Handle(on.AbilityImplement, on.Owner, targets, operate, null);
}

/// <summary>Whoever gave the modifier answers a blow; only these steps know what they answer.</summary>
sealed class ModifierDamagedHandler : AbilityModifierEventHandler
{
    protected override ModifierDoParam? ParamOf(ModifierEventDo entry) => entry.damagedParam;

    protected override void Run(AbilityOperateHandler step, ModifierWrapper on, List<Entity> targets, AbilityOperate operate,
        object? param) => step.Handle(on.AbilityImplement, on.Caster, targets, operate, param);
}

/// <summary>The unit has felled an enemy.</summary>
sealed class ModifierKillHandler : AbilityModifierEventHandler
{
    protected override ModifierDoParam? ParamOf(ModifierEventDo entry) => entry.killOneEnemyParam;
}

/// <summary>Exactly so many modifiers of the name lie on the unit.</summary>
sealed class ModifierReachLayersHandler : AbilityModifierEventHandler
{
    protected override ModifierDoParam? ParamOf(ModifierEventDo entry) => entry.reachLayerParam;

    protected override bool Fits(ModifierWrapper on, ModifierEventDo entry, object? param) =>
        param is ModifierEvents.ReachLayers reached && reached.Layers == on.AbilityImplement.Read(entry.reachLayerParam?.layers);
}

/// <summary>The unit has finished an ability of a certain kind.</summary>
sealed class ModifierAbilityFinishedHandler : AbilityModifierEventHandler
{
    protected override ModifierDoParam? ParamOf(ModifierEventDo entry) => entry.ownerAbilityFinishedParam;

    protected override bool Fits(ModifierWrapper on, ModifierEventDo entry, object? param) =>
        param is AbilityConfig finished
        && (finished.abilityBehavior & entry.ownerAbilityFinishedParam?.abilityBehavior ?? 0) != 0;
}

/// <summary>Something that the unit has thrown, with a certain tag, has landed.</summary>
sealed class ModifierProjectileHitHandler : AbilityModifierEventHandler
{
    protected override ModifierDoParam? ParamOf(ModifierEventDo entry) => entry.projectileHitUnitParam;

    protected override bool Fits(ModifierWrapper on, ModifierEventDo entry, object? param) =>
        param is AbilityEvents.OnProjectileHitUnit hit && entry.projectileHitUnitParam?.projectileTag == hit.projectileTag;
}

/// <summary>A blow has brought the unit down to a share of its hit points.</summary>
sealed class ModifierHpLessThanHandler : AbilityModifierEventHandler
{
    protected override ModifierDoParam? ParamOf(ModifierEventDo entry) => entry.ownerHpLessThanParam;

    protected override bool Fits(ModifierWrapper on, ModifierEventDo entry, object? param) =>
        param is ModifierEvents.OwnerDamaged hit && on.AbilityImplement.Read(entry.ownerHpLessThanParam?.hpLessThan) is var at
        && hit.hpPercentCur <= at && at < hit.hpPercentPre;
}
