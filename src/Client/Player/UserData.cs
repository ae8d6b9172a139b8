using System.Text.Json.Serialization;
using R3;

namespace OrvGame;

/// <summary>What this machine remembers, whoever plays on it.</summary>
public sealed class UserData
{
    /// <summary>Stands for this machine. It is a digest of the device's id, since that one opens the account.</summary>
    public ReactiveProperty<string> UserId = new("");

    public string InstallVersion = "";
    public int Times24HourSinceRegisteration;
    public bool HasPurchasedNewPackage;

    /// <summary>Packages that were bought, by their id in the shop.</summary>
    public ShopData ShopData = new();

    /// <summary>How often each stage was fought again.</summary>
    public Dictionary<int, int> LevelRetryCount = [];

    // The same for the floors of the tower and the levels of each dungeon.
    public Dictionary<int, int> TowerRetryCount = [];
    public Dictionary<int, int> SpRetryCount = [];
    public Dictionary<int, int> DailyMoneyRetryCount = [];
    public Dictionary<int, int> DailyBossRetryCount = [];

    /// <summary>Rewards that the player has seen, for each kind of daily offer.</summary>
    public Dictionary<int, List<int>> DailyRechargeBagRewardPool = [];

    /// <summary>For each limited draw, the version of its prizes that the player has looked at.</summary>
    public Dictionary<int, int> ActivityLotteryChangePoolOpenDic = [];

    public TimeData TimeData = new();
    public FirstTimeData FirstTimeData = new();
    public UnlockData UnlockData = new();
    public BoxData HBoxData = new();
    public BoxData SBoxData = new();

    /// <summary>Cards that a new player has drawn.</summary>
    public int NewPlayerCardTimes;

    /// <summary>Days in a row with a login.</summary>
    public int ContinuousLoginTimes;

    /// <summary>Videos watched to double a battle's reward.</summary>
    public int LevelRvTimes;

    public List<int>? GetDailyRechargeBagListByKind(int kind) => DailyRechargeBagRewardPool.GetValueOrDefault(kind);

    public void SetDailyRechargeBagListByKind(int kind, List<int> rewards) => DailyRechargeBagRewardPool[kind] = rewards;

    public void SetDailyRechargeBagItemByKind(int kind, int itemId)
    {
        if (!DailyRechargeBagRewardPool.TryGetValue(kind, out var seen)) DailyRechargeBagRewardPool[kind] = seen = [];
        if (!seen.Contains(itemId)) seen.Add(itemId);
    }

    /// <summary>-1 before the first look.</summary>
    public int GetActivityLotteryChangePoolOpenedVersion(int lotteryId) =>
        ActivityLotteryChangePoolOpenDic.GetValueOrDefault(lotteryId, -1);

    public void OpenedActivityLotteryChangePool(int lotteryId, int version) =>
        ActivityLotteryChangePoolOpenDic[lotteryId] = version;
}

/// <summary>Soldiers that were unlocked on this machine.</summary>
public sealed class UnlockData
{
    public List<int> HasUnlockIds = [];

    public void UnlockNewSoldierId(int soldierId)
    {
        HasUnlockIds.Add(soldierId);
        UserDataManager.Instance.SaveUserData();
    }
}

/// <summary>How long the player has played as a beginner.</summary>
public sealed class TimeData
{
    public long NewPhrasePlaySeconds;
    public long LastHeroBoxTime, LastSoilderBoxTime;
}

/// <summary>A box of the home page, as far as this machine has a say in it.</summary>
public sealed class BoxData
{
    public int RvRetainCount = 3;
    public string RVKey = "";
    public long LastOpenTimestamp, LastResetRvTimestamp;
    public bool Lock;
    public List<int> BoxList = [];

    [JsonIgnore]
    public int Count => BoxList.Count;
}

/// <summary>Packages that were bought on this machine.</summary>
public sealed class ShopData
{
    public Dictionary<int, PurchaseData> PurchaseDictionary = [];

    /// <summary>Draws since the last sure rare card.</summary>
    public ReactiveProperty<int> SeniorBagTicker = new();
}

/// <summary>When a package was last bought, by this machine's own clock, and how often.</summary>
public sealed class PurchaseData
{
    public long PurchaseTimestamp;
    public int PurchaseTimes;
}
