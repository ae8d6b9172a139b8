namespace OrvGame;

/// <summary>Features and soldiers open one by one as stages are won; the table "unlock" says when.</summary>
public static class UnlockSystemHelper
{
    const string Soldiers = "soldiers", StageWon = "stage_point";

    static readonly List<int> mUnlockSoilders = [];

    /// <summary>The soldiers that the player may use.</summary>
    public static List<int> UnlockSoilders => mUnlockSoilders;

    /// <summary>The stage that has to be won for it; -1 when the table does not know the feature.</summary>
    public static int GetFunctionUnlockLevel(string? functionName)
    {
        if (string.IsNullOrEmpty(functionName) || TableManager.GetUnlock() is not { } unlocks) return -1;
        foreach (var row in unlocks.Values)
            if (row.Function == functionName) return row.UnlockCondition;
        OrvEngine.Log.Warn($"No row of unlock says when {functionName} opens.");
        return -1;
    }

    /// <summary>The stage has been won. What the table does not know is open.</summary>
    public static bool IsFunctionUnlock(string functionName) =>
        GetFunctionUnlockLevel(functionName) < PlayerProxy.Instance.CurrentLevel.Value;

    /// <summary>The stage that opens it, if the table knows one.</summary>
    public static int? FindOpeningStage(string functionName) =>
        GetFunctionUnlockLevel(functionName) is >= 0 and var stage ? stage : null;

    /// <summary>What the player is told of a feature that is still closed.</summary>
    public static string LockedText(string functionName) =>
        FindOpeningStage(functionName) is { } stage ? I18N.T("unlock_lab_01", "num", stage) : I18N.T("common_tips_01");

    /// <summary>After each login: those whose stages are won, and those that no stage keeps back.</summary>
    public static void Init()
    {
        mUnlockSoilders.Clear();
        if (TableManager.GetUnlock() is not { } unlocks || TableManager.GetSoldiers() is not { } soldiers) return;
        var level = PlayerProxy.Instance.CurrentLevel.Value;
        var rows = unlocks.Values.Where(row => row.Function == Soldiers).ToArray();
        mUnlockSoilders.AddRange(rows.Where(row => row.UnlockType == StageWon && row.UnlockCondition < level)
            .Select(row => row.ContentShow));
        var keptBack = rows.Select(row => row.ContentShow).ToHashSet();
        // Other units than soldiers have ids that begin otherwise.
        mUnlockSoilders.AddRange(soldiers.Keys.Where(id => id.ToString().StartsWith('1') && !keptBack.Contains(id)));
    }

    public static List<int> GetInitUnlockSoldiers() => mUnlockSoilders;

    /// <summary>The soldier that comes with this stage, or -1.</summary>
    public static int GetCanUnlockSoldierId(int level) =>
        TableManager.GetUnlock()?.Values.FirstOrDefault(row => row.UnlockCondition == level
            && row is { Function: Soldiers, UnlockType: StageWon, ContentShow: not 0 })?.ContentShow ?? -1;

    public static bool IsSoldierUnlock(int soldierId) => mUnlockSoilders.Contains(soldierId);

    public static int GetReinforceUnlockLevel() => GetFunctionUnlockLevel("reinforce");
    public static int GetDrawCardUnlockLevel() => GetFunctionUnlockLevel("drawcard");
    public static int GetAutoBattleUnlockLevel() => GetFunctionUnlockLevel("auto");
    public static int GetArenaUnlockLevel() => GetFunctionUnlockLevel("arena");
    public static int GetLegendArenaUnlockLevel() => GetFunctionUnlockLevel("legend_arena");
    public static int GetRateUsUnlockLevel() => GetFunctionUnlockLevel("rate_us");
    public static int GetTowerUnlockLevel() => GetFunctionUnlockLevel("tower");
    public static int GetLotteryUnlockLevel() => GetFunctionUnlockLevel("lottery");
    public static int GetTaskUnlockLevel() => GetFunctionUnlockLevel("task");
    public static int GetShopUnlockLevel() => GetFunctionUnlockLevel("btn");
    public static int GetEmailUnlockLevel() => GetFunctionUnlockLevel("mail");
    public static int GetBagUnlockLevel() => GetFunctionUnlockLevel("bag");
    public static int GetFastIdleRewardUnlockLevel() => GetFunctionUnlockLevel("fast_idle_reward");
    public static int GetSpDungeonUnlockLevel() => GetFunctionUnlockLevel("species_dungeon");
    public static int GetSpDungeon01UnlockLevel() => GetFunctionUnlockLevel("species_dungeon_01");
    public static int GetSpDungeon02UnlockLevel() => GetFunctionUnlockLevel("species_dungeon_02");
    public static int GetSpDungeon03UnlockLevel() => GetFunctionUnlockLevel("species_dungeon_03");
    public static int GetSpDungeon04UnlockLevel() => GetFunctionUnlockLevel("species_dungeon_04");
    public static int GetDailyMoneyUnlockLevel() => GetFunctionUnlockLevel("daily_money");
    public static int GetDailyBossUnlockLevel() => GetFunctionUnlockLevel("daily_boss");
    public static int GetActivityDiceUnlockLevel() => GetFunctionUnlockLevel("activity_dice");
    public static int GetSmeltUnlockLevel() => GetFunctionUnlockLevel("altar");
    public static int GetMergeSoldierUnlockLevel() => GetFunctionUnlockLevel("merge");
    public static int GetIdleRewardUnlockLevel() => GetFunctionUnlockLevel("idle_reward");
    public static int GetDailyRechargeBagUnlockLevel() => GetFunctionUnlockLevel("daily_recharge_bag");
    public static int GetRoundRechargeBagUnlockLevel() => GetFunctionUnlockLevel("round_recharge_bag");
    public static int GetNFTArenaUnlockLevel() => GetFunctionUnlockLevel("nft_arena");
    public static int GetTRSExchangeEntranceUnlockLevel() => GetFunctionUnlockLevel("TRS_exchange_entrance");
    public static int GetAnnouncementUnlockLevel() => GetFunctionUnlockLevel("announcement");
    public static int GetCustomFormationUnlockLevel() => GetFunctionUnlockLevel("custom_formation");
    public static int GetBattleSpeedUpUnlockLevel() => GetFunctionUnlockLevel("battle_speedup");
    public static int GetGuildUnlockLevel() => GetFunctionUnlockLevel("guild");
    public static int GetWebActivityUnlockLevel() => GetFunctionUnlockLevel("web_activity");
    public static int GetWebActivityStatisticsUnlockLevel() => GetFunctionUnlockLevel("web_activity_statistics");
    public static int GetBattleHallUnlockLevel() => GetFunctionUnlockLevel("battle_hall");
    public static int GetMasterChallengeUnlockLevel() => GetFunctionUnlockLevel("master_challenge");

    public static bool IsReinforceUnlock() => IsFunctionUnlock("reinforce");
    public static bool IsAutoBattleUnlock() => IsFunctionUnlock("auto");
    public static bool IsArenaUnlock() => IsFunctionUnlock("arena");
    public static bool IsLegendArenaUnlock() => IsFunctionUnlock("legend_arena");
    public static bool IsTowerUnlock() => IsFunctionUnlock("tower");
    public static bool IsLotteryUnlock() => IsFunctionUnlock("lottery");
    public static bool IsShopUnlock() => IsFunctionUnlock("btn");
    public static bool IsEmailUnlock() => IsFunctionUnlock("mail");
    public static bool IsBagUnlock() => IsFunctionUnlock("bag");
    public static bool IsFastIdleUnlock() => IsFunctionUnlock("fast_idle_reward");
    public static bool IsDungeonUnlock() => IsSpeciesDungeonUnlock();
    public static bool IsSpeciesDungeonUnlock() => IsFunctionUnlock("species_dungeon");
    public static bool IsSpeciesDungen01Unlock() => IsFunctionUnlock("species_dungeon_01");
    public static bool IsSpeciesDungen02Unlock() => IsFunctionUnlock("species_dungeon_02");
    public static bool IsSpeciesDungen03Unlock() => IsFunctionUnlock("species_dungeon_03");
    public static bool IsSpeciesDungen04Unlock() => IsFunctionUnlock("species_dungeon_04");
    public static bool IsDailyMoneyUnlock() => IsFunctionUnlock("daily_money");
    public static bool IsDailyBossUnlock() => IsFunctionUnlock("daily_boss");
    public static bool IsActivityDiceUnlock() => IsFunctionUnlock("activity_dice");
    public static bool IsSmeltUnlock() => IsFunctionUnlock("altar");
    public static bool IsMergeSoldierUnlock() => IsFunctionUnlock("merge");
    public static bool IsIdleBoxUnlock() => IsIdleRewardUnlock();
    public static bool IsIdleRewardUnlock() => IsFunctionUnlock("idle_reward");
    public static bool IsDailyRechargeBagUnlock() => IsFunctionUnlock("daily_recharge_bag");
    public static bool IsRoundRechargeBagUnlock() => IsFunctionUnlock("round_recharge_bag");
    public static bool IsNFTArenaUnlock() => IsFunctionUnlock("nft_arena");
    public static bool IsTRSExchangeEntranceUnlock() => IsFunctionUnlock("TRS_exchange_entrance");
    public static bool IsAnnouncementUnlock() => IsFunctionUnlock("announcement");
    public static bool IsCustomFormationUnlock() => IsFunctionUnlock("custom_formation");
    public static bool IsBattleSpeedUpUnlock() => IsFunctionUnlock("battle_speedup");
    public static bool IsGuildUnlock() => IsFunctionUnlock("guild");
    public static bool IsWebActivityUnlock() => IsFunctionUnlock("web_activity");
    public static bool IsBattleHallUnlock() => IsFunctionUnlock("battle_hall");
    public static bool IsMasterChallengeUnlock() => IsFunctionUnlock("master_challenge");
    public static bool IsCampRecallbackUnlock() => IsFunctionUnlock("recall_all");
    public static bool IsLevelRewardUnlock() => IsFunctionUnlock("level_reward");
    public static bool IsExchangeShopUnlock() => IsFunctionUnlock("exchange_shop");
}
