namespace OrvGame;

/// <summary>The ways in which a step runs further steps.</summary>
public static class AbilitySteps
{
    /// <summary>Each finds its own units or point.</summary>
    public static void Run(this AbilityImp ability, Member caster, List<AbilityOperate> operates, object? param)
    {
        foreach (var operate in operates)
            AbilityEventHandlerFactory.Of(operate.abilityDo).Handle(ability, caster, operate, param);
    }

    /// <summary>Each finds its own units, from the caster or the ability's own point; it cannot aim at a point.</summary>
    public static void RunAround(this AbilityImp ability, Member caster, List<AbilityOperate> operates, object? param)
    {
        foreach (var operate in operates)
            AbilityEventHandlerFactory.Of(operate.abilityDo).HandleAround(ability, caster, ability.position, operate, param);
    }

    /// <summary>All act on the same units.</summary>
    public static void RunOn(this AbilityImp ability, Member caster, List<Entity> targets, List<AbilityOperate> operates,
        object? param)
    {
        foreach (var operate in operates)
            AbilityEventHandlerFactory.Of(operate.abilityDo).Handle(ability, caster, targets, operate, param);
    }

    /// <summary>As the ability itself would, if it is still there: for steps that come later.</summary>
    public static void RunLater(this AbilityImp ability, List<AbilityOperate> operates, object? param)
    {
        if (operates.Count > 0) EventManager.Publish(new AbilityEvents.OnDoSomeOperate(ability.Id, operates, param));
    }
}
