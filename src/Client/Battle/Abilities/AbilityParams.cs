using System.Globalization;
using OrvTable;

namespace OrvGame;

/// <summary>A number of an ability: as the file says, or by level from the ability's table row.</summary>
public abstract class AbilityParam<T> where T : IParsable<T>
{
    public bool readSheet;
    public T inputValue = default!;
    public string? paramKey;

    public T Value(int abilityConfigId, int level, EntityType entityType) => !readSheet ? inputValue : T.Parse(
        AbilityParamHandler.Instance.GetStringParam(abilityConfigId, level, paramKey, entityType), CultureInfo.InvariantCulture);
}

public sealed class IntParam : AbilityParam<int>;

public sealed class FloatParam : AbilityParam<float>;

/// <summary>The values by level of every ability; enemies have a table of their own.</summary>
public sealed class AbilityParamHandler : Singleton<AbilityParamHandler>
{
    const int Slots = 10;

    readonly Dictionary<int, Dictionary<string, string[]>> abilityLevelParam = [], redAbilityLevelParam = [];

    AbilityParamHandler() { }

    /// <summary>Levels beyond the last value have the last; what is missing reads as 0.</summary>
    public string GetStringParam(int abilityId, int level, string? paramKey, EntityType entityType) =>
        paramKey != null && level > 0
            && GetAbilityParam(abilityId, entityType == EntityType.Red).TryGetValue(paramKey, out var values)
            && values.Length > 0 ? values[Math.Min(values.Length, level) - 1] : "0";

    public Dictionary<string, string[]> GetAbilityParam(int abilityId, bool red)
    {
        var known = red ? redAbilityLevelParam : abilityLevelParam;
        if (!known.TryGetValue(abilityId, out var values))
            known[abilityId] = values =
                Read(red ? TableManager.GetSkillConfigMonsterByID(abilityId) : TableManager.GetSkillConfigByID(abilityId));
        return values;
    }

    // Both tables have the same pairs of columns.
    static Dictionary<string, string[]> Read(ITableSerializable? row)
    {
        var values = new Dictionary<string, string[]>();
        for (var slot = 1; row != null && slot <= Slots; slot++)
            if (Column($"ParamKey{slot}") is string { Length: > 0 } key)
                values[key] = [.. (List<string>)Column($"ParamValue{slot}")];
        return values;

        object Column(string name) => row.GetType().GetField(name)!.GetValue(row)!;
    }
}

/// <summary>How long an ability waits before its first cast and between casts, for the side that has it.</summary>
public readonly struct SkillConfig
{
    public float CoolTime { get; }

    public float FirstCoolTime { get; }

    public SkillConfig(int id, EntityType side) => (CoolTime, FirstCoolTime) = side == EntityType.Red
        ? TableManager.GetSkillConfigMonsterByID(id) is { } monster ? (monster.CoolTime, monster.FirstCoolTime) : default
        : TableManager.GetSkillConfigByID(id) is { } row ? (row.CoolTime, row.FirstCoolTime) : default;
}
