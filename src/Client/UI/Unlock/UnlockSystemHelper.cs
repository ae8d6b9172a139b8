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
        if (string.IsNullOrEmpty(functionName) || TableManager.GetUnlock() == null) return -1;
        if (Unlocks.StageOf(functionName) is { } stage) return stage;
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

    // What several places ask about has a name here; anything else goes by its key.
    public static bool IsReinforceUnlock() => IsFunctionUnlock("reinforce");
    public static bool IsAutoBattleUnlock() => IsFunctionUnlock("auto");
    public static bool IsArenaUnlock() => IsFunctionUnlock("arena");
    public static bool IsTowerUnlock() => IsFunctionUnlock("tower");
    public static bool IsLotteryUnlock() => IsFunctionUnlock("lottery");
    public static bool IsShopUnlock() => IsFunctionUnlock("btn");
    public static bool IsFastIdleUnlock() => IsFunctionUnlock("fast_idle_reward");
    public static bool IsActivityDiceUnlock() => IsFunctionUnlock("activity_dice");
    public static bool IsMergeSoldierUnlock() => IsFunctionUnlock("merge");
    public static bool IsIdleRewardUnlock() => IsFunctionUnlock("idle_reward");
    public static bool IsDailyRechargeBagUnlock() => IsFunctionUnlock("daily_recharge_bag");
    public static bool IsRoundRechargeBagUnlock() => IsFunctionUnlock("round_recharge_bag");
    public static bool IsNFTArenaUnlock() => IsFunctionUnlock("nft_arena");
    public static bool IsGuildUnlock() => IsFunctionUnlock("guild");
    public static bool IsBattleHallUnlock() => IsFunctionUnlock("battle_hall");
    public static bool IsMasterChallengeUnlock() => IsFunctionUnlock("master_challenge");
    public static bool IsExchangeShopUnlock() => IsFunctionUnlock("exchange_shop");
}
