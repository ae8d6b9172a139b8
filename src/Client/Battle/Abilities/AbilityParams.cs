using System.Globalization;
using OrvSDK;
using OrvTable;

namespace OrvGame;

/// <summary>A whole number of an ability: as the file says, or by level from the ability's table row.</summary>
public class IntParam
{
    public bool readSheet;
    public int inputValue;
    public string? paramKey;

    public int Value(int abilityConfigId, int level, EntityType entityType) =>
        readSheet ? AbilityParamHandler.Instance.GetIntParam(abilityConfigId, level, paramKey, entityType) : inputValue;
}

/// <summary>A number of an ability: as the file says, or by level from the ability's table row.</summary>
public class FloatParam
{
    public bool readSheet;
    public float inputValue;
    public string? paramKey;

    public float Value(int abilityConfigId, int level, EntityType entityType) =>
        readSheet ? AbilityParamHandler.Instance.GetFloatParam(abilityConfigId, level, paramKey, entityType) : inputValue;
}

/// <summary>The values by level of every ability; enemies have a table of their own.</summary>
public sealed class AbilityParamHandler : Singleton<AbilityParamHandler>
{
    readonly Dictionary<int, Dictionary<string, string[]>> abilityLevelParam = [], redAbilityLevelParam = [];

    AbilityParamHandler() { }

    public int GetIntParam(int abilityId, int level, string? paramKey, EntityType entityType) =>
        int.Parse(GetStringParam(abilityId, level, paramKey, entityType), CultureInfo.InvariantCulture);

    public float GetFloatParam(int abilityId, int level, string? paramKey, EntityType entityType) =>
        float.Parse(GetStringParam(abilityId, level, paramKey, entityType), CultureInfo.InvariantCulture);

    /// <summary>Levels beyond the last value have the last; what is missing reads as 0.</summary>
    public string GetStringParam(int abilityId, int level, string? paramKey, EntityType entityType) =>
        paramKey != null && level > 0
            && GetAbilityParam(abilityId, entityType == EntityType.Red).TryGetValue(paramKey, out var values)
            && values.Length > 0 ? values[Math.Min(values.Length, level) - 1] : "0";

    public Dictionary<string, string[]> GetAbilityParam(int abilityId, bool red)
    {
        var known = red ? redAbilityLevelParam : abilityLevelParam;
        if (!known.TryGetValue(abilityId, out var values))
            known[abilityId] = values = red
                ? Read(TableManager.GetSkillConfigMonsterByID(abilityId))
                : Read(TableManager.GetSkillConfigByID(abilityId));
        return values;
    }

    static Dictionary<string, string[]> Read(Tab_SkillConfig? row) => row == null ? [] : Read(
        (row.ParamKey1, row.ParamValue1), (row.ParamKey2, row.ParamValue2), (row.ParamKey3, row.ParamValue3),
        (row.ParamKey4, row.ParamValue4), (row.ParamKey5, row.ParamValue5), (row.ParamKey6, row.ParamValue6),
        (row.ParamKey7, row.ParamValue7), (row.ParamKey8, row.ParamValue8), (row.ParamKey9, row.ParamValue9),
        (row.ParamKey10, row.ParamValue10));

    static Dictionary<string, string[]> Read(Tab_SkillConfigMonster? row) => row == null ? [] : Read(
        (row.ParamKey1, row.ParamValue1), (row.ParamKey2, row.ParamValue2), (row.ParamKey3, row.ParamValue3),
        (row.ParamKey4, row.ParamValue4), (row.ParamKey5, row.ParamValue5), (row.ParamKey6, row.ParamValue6),
        (row.ParamKey7, row.ParamValue7), (row.ParamKey8, row.ParamValue8), (row.ParamKey9, row.ParamValue9),
        (row.ParamKey10, row.ParamValue10));

    static Dictionary<string, string[]> Read(params (string Key, List<string> Values)[] slots)
    {
        var values = new Dictionary<string, string[]>();
        foreach (var slot in slots)
            if (!string.IsNullOrEmpty(slot.Key)) values[slot.Key] = [.. slot.Values];
        return values;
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
