using System.Globalization;
using System.Text.Json;
using OrvEngine;

namespace OrvGame;

/// <summary>The abilities of one unit.</summary>
public sealed class AbilityManager(Member caster, BattleType battleType)
{
    // Files are read once for all units; null for those that are missing or broken.
    static readonly Dictionary<int, AbilityConfig?> AbilityConfigDic = [];

    readonly List<AbilityImp> mAbilities = new(4);

    public void Load()
    {
        foreach (var id in caster.Table.SkillId)
            if (!string.IsNullOrEmpty(id)) LoadSkill(int.Parse(id, CultureInfo.InvariantCulture));
    }

    public void LoadSkill(int skillId)
    {
        if (!AbilityConfigDic.TryGetValue(skillId, out var config)) AbilityConfigDic[skillId] = config = Read(skillId);
        if (config == null) return;
        mAbilities.Add(config.IsBehavior(AbilityBehavior.Behavior_Manual)
            ? new ManualAbilityImp(config, caster, caster.AbilityLevel, battleType)
            : new AbilityImp(config, caster, caster.AbilityLevel, battleType));
    }

    public void Update(float dt)
    {
        var count = mAbilities.Count;
        for (var i = 0; i < count && i < mAbilities.Count; i++)
        {
            mAbilities[i].Update(dt);
            AutoLanuchAbilityEnemy(mAbilities[i]);
        }
    }

    /// <summary>The first ability that is all of this.</summary>
    public AbilityImp? GetAbilityImp(AbilityBehavior behavior) => mAbilities.Find(ability => ability.Config.IsBehavior(behavior));

    public AbilityImp? GetNormalAttack()
    {
        foreach (var ability in mAbilities)
            if (ability is { IsNormalAttack: true, Seal: false }) return ability;
        return null;
    }

    /// <summary>Whether nothing is being cast.</summary>
    public bool CheckDone()
    {
        foreach (var ability in mAbilities)
            if (!ability.CheckDone()) return false;
        return true;
    }

    public bool IsCanRotateWhenCasting()
    {
        foreach (var ability in mAbilities)
            if (!ability.IsCanRotateWhenCasting()) return false;
        return true;
    }

    public bool NeedPausedWaitOtherFinished(AbilityBehavior behavior)
    {
        if (caster.State != MemberStateType.Skill) return false;
        foreach (var ability in mAbilities)
            if (!ability.CheckDone() && ability.Config.IsBehavior(behavior)) return true;
        return false;
    }

    public void Clear()
    {
        foreach (var ability in mAbilities) ability.Clear();
        mAbilities.Clear();
    }

    // The enemy's heroes use their skills as soon as they can; the player's wait for a tap.
    void AutoLanuchAbilityEnemy(AbilityImp ability)
    {
        if (ability is ManualAbilityImp { Toggled: true, IsWaitForTriggered: true } skill
            && skill.Config.IsBehavior(AbilityBehavior.HeroSkill)
            && caster is { Type: EntityType.Red, unitType: MemberUnitType.Hero }
            && !Battle.Instance.IsOver)
            skill.Lanuch();
    }

    static AbilityConfig? Read(int skillId)
    {
        var address = $"{ResPath.ABILITY_PATH_PRE}/{skillId}.json";
        if (GameHost.Current.Content.ReadText(address) is not { } json) return null;
        try
        {
            return AbilityConfig.Parse(json);
        }
        catch (JsonException problem)
        {
            Log.Error($"{address}: {problem.Message}");
            return null;
        }
    }
}
