namespace OrvGame;

/// <summary>Reads the numbers of steps for an ability at its level; one that is missing is 0.</summary>
public static class AbilityNumbers
{
    public static T Read<T>(this AbilityImp ability, AbilityParam<T>? param) where T : struct, IParsable<T> =>
        param?.Value(ability.TempalteId, ability.Level, ability.Type) ?? default;
}
