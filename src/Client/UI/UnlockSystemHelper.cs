namespace OrvGame;

/// <summary>Features open one by one as stages are won; the table "unlock" says when.</summary>
public static class UnlockSystemHelper
{
    /// <summary>The stage that has to be won for it; -1 when the table does not know the feature.</summary>
    public static int GetFunctionUnlockLevel(string functionName) =>
        TableManager.GetUnlock()?.Values.FirstOrDefault(row => row.Function == functionName)?.UnlockCondition ?? -1;

    /// <summary>The stage has been won. What the table does not know is open.</summary>
    public static bool IsFunctionUnlock(string functionName) =>
        GetFunctionUnlockLevel(functionName) < PlayerProxy.Instance.CurrentLevel.Value;

    public static int GetShopUnlockLevel() => GetFunctionUnlockLevel("btn");
    public static int GetAutoBattleUnlockLevel() => GetFunctionUnlockLevel("auto");
    public static int GetBattleSpeedUpUnlockLevel() => GetFunctionUnlockLevel("battle_speedup");
    public static int GetCustomFormationUnlockLevel() => GetFunctionUnlockLevel("custom_formation");

    public static bool IsShopUnlock() => IsFunctionUnlock("btn");
    public static bool IsReinforceUnlock() => IsFunctionUnlock("reinforce");
    public static bool IsAutoBattleUnlock() => IsFunctionUnlock("auto");
    public static bool IsBattleSpeedUpUnlock() => IsFunctionUnlock("battle_speedup");
    public static bool IsCustomFormationUnlock() => IsFunctionUnlock("custom_formation");
    public static bool IsCampRecallbackUnlock() => IsFunctionUnlock("recall_all");
    public static bool IsMergeSoldierUnlock() => IsFunctionUnlock("merge");
    public static bool IsIdleRewardUnlock() => IsFunctionUnlock("idle_reward");
    public static bool IsFastIdleUnlock() => IsFunctionUnlock("fast_idle_reward");
    public static bool IsMasterChallengeUnlock() => IsFunctionUnlock("master_challenge");
    public static bool IsLevelRewardUnlock() => IsFunctionUnlock("level_reward");
    public static bool IsAnnouncementUnlock() => IsFunctionUnlock("announcement");
    public static bool IsEmailUnlock() => IsFunctionUnlock("mail");
    public static bool IsBagUnlock() => IsFunctionUnlock("bag");
}
