using System.Globalization;
using System.Text.Json;
using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>The abilities of one unit.</summary>
public sealed class AbilityManager(Member caster, BattleType battleType)
{
    // The glow of units that cannot rise any further.
    const int LevelEffect = 93011;

    // Files are read once for all units; null for those that are missing.
    static readonly Dictionary<int, AbilityConfig?> AbilityConfigDic = [];

    readonly List<AbilityImp> mAbilities = new(4);

    /// <summary>Reads what a unit can do. What is wrong with a file is said in an <see cref="InvalidDataException"/>.</summary>
    public static void Prepare(Tab_Soldiers unit)
    {
        foreach (var id in unit.SkillId)
            if (!string.IsNullOrEmpty(id)) GetConfig(int.Parse(id, CultureInfo.InvariantCulture));
    }

    public void Load()
    {
        if (ShowLevelEffect()) LoadSkill(LevelEffect);
        foreach (var id in caster.SkillIds)
            if (!string.IsNullOrEmpty(id)) LoadSkill(int.Parse(id, CultureInfo.InvariantCulture));
    }

    /// <summary>Gives the unit an ability, if there is one of that id that can be read.</summary>
    public void LoadSkill(int skillId)
    {
        AbilityConfig? config = null;
        try
        {
            config = GetConfig(skillId);
        }
        catch (InvalidDataException problem)
        {
            Log.Error(problem.Message);
        }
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
            if (i < mAbilities.Count) AutoLanuchAbilityEnemy(mAbilities[i]);
        }
    }

    /// <summary>The first ability that is all of this.</summary>
    public AbilityImp? GetAbilityImp(AbilityBehavior behavior) => mAbilities.Find(ability => ability.Config.IsBehavior(behavior));

    /// <summary>The skill that a hero's button starts.</summary>
    public AbilityImp? GetManualToggledImp() => GetAbilityImp(AbilityBehavior.HeroSkill);

    public AbilityImp? GetAbilityImpByTemplateId(int abilityId) => mAbilities.Find(ability => ability.TempalteId == abilityId);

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

    /// <summary>Breaks off what this state breaks off; true when the unit has such an ability, casting or not.</summary>
    public bool InterruptAbility(AbilityInterruptAndImmunity state)
    {
        var any = false;
        foreach (var ability in mAbilities)
        {
            if (!ability.Config.IsInterruptBy(state)) continue;
            ability.Interrupt();
            any = true;
        }
        return any;
    }

    public void ResetTrigger()
    {
        foreach (var ability in mAbilities) ability.ResetTrigger();
    }

    /// <summary>Freezes all of them, until they go on.</summary>
    public void Stop()
    {
        foreach (var ability in mAbilities) ability.Stop();
    }

    /// <summary>The fight is decided: no blow or skill begins or goes on. What celebrates the victory still comes.</summary>
    public void StopFighting()
    {
        foreach (var ability in mAbilities)
            if (ability is ManualAbilityImp) ability.Stop();
    }

    public void Continue()
    {
        foreach (var ability in mAbilities) ability.Continue();
    }

    /// <summary>Leaves it nothing but its plain attack.</summary>
    public void DiscardExcludeNormalAttack() => mAbilities.RemoveAll(ability => !ability.IsNormalAttack);

    public void Clear()
    {
        foreach (var ability in mAbilities) ability.Clear();
        mAbilities.Clear();
    }

    // The enemy's heroes use their skills as soon as they can; the player's wait for a tap, unless nobody is there to tap.
    void AutoLanuchAbilityEnemy(AbilityImp ability)
    {
        if (ability is ManualAbilityImp { Toggled: true, IsWaitForTriggered: true, IsSilented: false } skill
            && skill.Config.IsBehavior(AbilityBehavior.HeroSkill)
            && (!ConfigParam.Instance.campSwitch || caster is { Type: EntityType.Red, unitType: MemberUnitType.Hero })
            && !Battle.Instance.IsOver)
            skill.Lanuch();
    }

    // Another player's soldiers show it too. A hero has levels and no ranks, and a summoned unit has its caster's.
    bool ShowLevelEffect() => caster.SoldierType == SoldierType.Soldier
        && caster.Level == TableManager.GetConfig().SoldiersMaxLevel
        && (caster.Type == EntityType.Blue || battleType.IsPvp())
        && Battle.Instance.BattleView != null && PlayerProxy.Instance.BattleEffectOn;

    public static void ForgetConfigs() => AbilityConfigDic.Clear();

    static AbilityConfig? GetConfig(int skillId)
    {
        if (AbilityConfigDic.TryGetValue(skillId, out var known)) return known;
        var address = $"{ResPath.ABILITY_PATH_PRE}/{skillId}.json";
        try
        {
            return AbilityConfigDic[skillId] =
                GameHost.Current.Content.ReadText(address) is { } json ? AbilityConfig.Parse(json) : null;
        }
        catch (JsonException problem)
        {
            throw new InvalidDataException($"{address}: {problem.Message}", problem);
        }
    }
}
