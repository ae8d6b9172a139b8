using System.Text.Json.Serialization;
using R3;

namespace OrvGame;

/// <summary>Settings of this machine.</summary>
public sealed class SettingData
{
    public ReactiveProperty<bool> MUsicOn = new(true);
    public bool SoundOn = true;
    public bool NotificationOn = true;
    public bool VibrateOn = true;
    public bool BattleEffectOn = true;

    /// <summary>Descriptions of hero skills also tell what the next level brings.</summary>
    public bool ShowHeroSkillMoreInfo;
}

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

/// <summary>What happened here for the first time. A change is saved at once.</summary>
public sealed class FirstTimeData
{
    public bool mIsFirstPurchasedWithinADay;
    public bool mIsFirstMerge;
    public bool mIsFirstOpenBox;
    public bool mIsFirstHeroOpenBox;
    public bool mIsLastBattleLose;
    public bool mIsFirstAutoBattle = true;
    public bool mIsEverOpenApp;
    public bool mIsThisDayFirstPayLoged;
    public bool mIsFirstPayLoged;
    public bool mIsFirstFinishLoadingLoged;
    public bool mIsFirstSkillCd;
    public bool mIsFirstExchangeHero;
    public bool mIsThisDayLoginLoged;
    public bool mIsFirstClickFight = true;
    public bool mIsFirstClickCard = true;
    public bool mIsFirstLevelClickFight = true;
    public bool mIsFirstEnterLevel1 = true;
    public bool mIsFirstEnterLevel2 = true;
    public bool mIsFirstVictory = true;

    [JsonIgnore]
    public bool IsFirstPurchasedWithinADay
    {
        get => mIsFirstPurchasedWithinADay;
        set => Keep(out mIsFirstPurchasedWithinADay, value);
    }

    [JsonIgnore]
    public bool IsFirstMerge { get => mIsFirstMerge; set => Keep(out mIsFirstMerge, value); }

    [JsonIgnore]
    public bool IsFirstOpenBox { get => mIsFirstOpenBox; set => Keep(out mIsFirstOpenBox, value); }

    [JsonIgnore]
    public bool IsFirstHeroOpenBox { get => mIsFirstHeroOpenBox; set => Keep(out mIsFirstHeroOpenBox, value); }

    [JsonIgnore]
    public bool IsLastBattleLose { get => mIsLastBattleLose; set => Keep(out mIsLastBattleLose, value); }

    /// <summary>The hint that battles can run by themselves has not been seen.</summary>
    [JsonIgnore]
    public bool IsFirstAutoBattle { get => mIsFirstAutoBattle; set => Keep(out mIsFirstAutoBattle, value); }

    [JsonIgnore]
    public bool IsEverOpenApp { get => mIsEverOpenApp; set => Keep(out mIsEverOpenApp, value); }

    [JsonIgnore]
    public bool IsThisDayFirstPayLoged { get => mIsThisDayFirstPayLoged; set => Keep(out mIsThisDayFirstPayLoged, value); }

    [JsonIgnore]
    public bool IsFirstPayLoged { get => mIsFirstPayLoged; set => Keep(out mIsFirstPayLoged, value); }

    [JsonIgnore]
    public bool IsFirstFinishLoadingLoged
    {
        get => mIsFirstFinishLoadingLoged;
        set => Keep(out mIsFirstFinishLoadingLoged, value);
    }

    [JsonIgnore]
    public bool IsFirstSkillCd { get => mIsFirstSkillCd; set => Keep(out mIsFirstSkillCd, value); }

    [JsonIgnore]
    public bool IsFirstExchangeHero { get => mIsFirstExchangeHero; set => Keep(out mIsFirstExchangeHero, value); }

    [JsonIgnore]
    public bool IsThisDayLoginLoged { get => mIsThisDayLoginLoged; set => Keep(out mIsThisDayLoginLoged, value); }

    [JsonIgnore]
    public bool IsFirstClickFight { get => mIsFirstClickFight; set => Keep(out mIsFirstClickFight, value); }

    [JsonIgnore]
    public bool IsFirstClickCard { get => mIsFirstClickCard; set => Keep(out mIsFirstClickCard, value); }

    [JsonIgnore]
    public bool IsFirstLevelClickFight { get => mIsFirstLevelClickFight; set => Keep(out mIsFirstLevelClickFight, value); }

    [JsonIgnore]
    public bool IsFirstEnterLevel1 { get => mIsFirstEnterLevel1; set => Keep(out mIsFirstEnterLevel1, value); }

    [JsonIgnore]
    public bool IsFirstEnterLevel2 { get => mIsFirstEnterLevel2; set => Keep(out mIsFirstEnterLevel2, value); }

    [JsonIgnore]
    public bool IsFirstVictory { get => mIsFirstVictory; set => Keep(out mIsFirstVictory, value); }

    static void Keep(out bool flag, bool value)
    {
        flag = value;
        UserDataManager.Instance.SaveUserData();
    }
}

/// <summary>What an account has seen on this machine. Lists called "new" hold what no longer is.</summary>
public sealed class UserDataByID
{
    /// <summary>Avatars and frames that the player has looked at.</summary>
    public List<int> AvatarList = [2000001, 2100001];

    /// <summary>The card last chosen for drawing in battles.</summary>
    public int DrawCardCurrentIndex;

    /// <summary>Steps of the tutorial that were reported.</summary>
    public List<int> GuideFunnelSteps = [];

    public List<ulong> HeroIsNew = [];
    public List<int> SoilderIsNew = [];
    public List<int> SevenDayHasKnow = [];

    /// <summary>Soldiers that were won at least once.</summary>
    public List<int> SoilderIsGot = [];

    public List<int> OpenedExchangeShopID = [];

    /// <summary>Battles whose report was read.</summary>
    public List<string> NFTArenaBattleLog = [];

    /// <summary>Of each kind of activity the last one that was opened.</summary>
    public List<string> OpenedCumulatives = [];

    public List<long> OpenedAnnouncements = [];

    /// <summary>Lap whose rewards were shown in advance.</summary>
    public int PassRewardPreShownRound;

    /// <summary>End of the season that the player knows of.</summary>
    public long CurrentLegendArenaCode;

    /// <summary>Announcements that the player doesn't want to see again.</summary>
    public List<long> AnnouncementRecodeData = [];

    /// <summary>Day of the last visit, as 20231224.</summary>
    public int VipChargeRecodeDate;

    public long guildShopRefreshTimeRecord;

    /// <summary>1: the player asked not to be shown the same announcements again.</summary>
    public int AnnouncementRecode;

    public List<ulong> FlagItemIsNew = [];
}
