/*
 * Declares plain data rows for the game's global settings and its texts, with no logic of their
 * own. Tab_Config and Tab_Constant carry OneRow and stand for a single row each, while
 * Tab_Dictionaries has a row for each text, told apart by Id. Strings start as "" and lists as
 * empty, so a fresh row holds no null before it is filled. Declaration order matters: the
 * FieldIndex numbers in Tab_Config continue a count of its fields from 0, so inserting, removing
 * or moving a field shifts the places of those after it, up to the next FieldIndex.
 */
namespace OrvTable;

// The settings of the game, one row. A source may name a field, whose address its button opens.
[OneRow]
public class Tab_Config : ITableSerializable
{
    public int LockTime; // seconds before a unit looks for another target
    /// <summary>
    /// Packed text, not a list: whoever reads it must split it at each bar. Other settings pack
    /// pairs in double brackets instead, so the two forms need different parsing.
    /// </summary>
    public string FormationsConfig = ""; // levels at which the field grows: a|b|c
    public int HeroMaxLevel, SoldiersMaxLevel, PushTimer;
    public int IdleChestTimer; // seconds
    public int IdleChestAnima01, LuckyMaxBegin, LuckyMaxCommon, SoldiersKillCoins, MaxSignDays, SoldierChestOpenCount;
    public int SoldierChestOpenTime, HeroChestOpenCount, HeroChestOpenTime;
    public string SoldierChestOpenPrice = ""; // [[item,count],…]
    public string HeroChestOpenPrice = ""; // [[item,count],…]
    public string ArenaWinReward = "", ArenaLoseReward = "";
    public int ArenaInitialIntegral, ArenaIntegralCoefficient;
    public float ArenaRiseRank, ArenaReduceRank;
    public int ArenaMatchCount, ArenaDailyRankMail, ArenaSeasonRankMail, ArenaStageRewardMail, TowerMaxMember;
    /// <summary>
    /// Matches Tab_ThemesResource.ResourceId, so a new value needs a row there.
    /// </summary>
    public int ArenaSceneId; // Tab_ThemesResource
    public int TowerNormalSceneId, TowerHardSceneId, SocialHead, ActivitySevenTargetTime, MaxLevel;
    public int InitialThemesResource; // Tab_ThemesResource
    public string SoldierChestTips = "", HeroChestTips = "";
    public float StageLevelDamageCoefficient;
    public int StageLevelMaxSuppress, AdvertOpenLevel;
    public string UnlockAdvanceLevel = ""; // a|b|c
    public int KillBonusMax;
    public int RestartWhenError; // 1: an error that nobody handles offers a restart
    public string IdleChestRate = "";
    public int GetHeroNeedPiece, GuideHand;
    public string HeroPieceUpgradeDate = "";
    public int ChestOpen, CanCloseLuckywheel;
    public string NewUserGroup = "", RegtimeUserGroup = "", AreaUserGroup = "", OldUserGroupSwitch = "";
    public string AreaOldUserGroup = "";
    public int LuckywheelAdTime, IdleRewardLevelOpen, AttributePvp, NewActivitySevenTargetTime;
    public float PvpFightingAdjustBase, PvpFightingAdjustParam;
    public string ActivityDiceWheelBet = ""; // [[item,count],…]
    public string ActivityDiceWheelBetTimes = ""; // a|b|c
    public int ActivityDiceDuration, ActivityDiceCDTime, ActivityDiceMailEnd, ActivityDiceMailPass, ActivityDiceMailBank;
    public int ActivityDiceStatisticsMoney, ActivityDiceThrowForFree, ActivityDicePassShowReward, ActivityDiceRankMax;
    public string LegendArenaWinReward = "", LegendArenaLoseReward = "";
    public int LegendArenaInitialIntegral, LegendArenaIntegralCoefficient, LegendArenaMatchCount, LegendArenaDailyRankMail;
    public int LegendArenaSeasonRankMail, LegendArenaStageRewardMail;
    public int LegendArenaSceneId; // Tab_ThemesResource
    public int LegendArenaCD, LegendArenaJoinInCondition, Arena3v3CD;
    public string Arena3v3LoseReward = "";
    public int Arena3v3MailDaily, Arena3v3MailDailyTask, Arena3v3MailSeason, Arena3v3MailWeekly, Arena3v3MaxTimeClient;
    public int Arena3v3MaxTimeServer, Arena3v3NftOpen;
    public int Arena3v3Themes; // Tab_ThemesResource
    public string Arena3v3WinReward = "";
    public int Arena3v3MaxBattleLogCount, Arena3v3TimeoutMail;
    /// <summary>
    /// Counted from 0, the field before this has place 94, so this one would get 95; the attribute
    /// moves it to 96 and leaves 95 unused. The next three fields follow on as 97, 98 and 99.
    /// </summary>
    [FieldIndex(96)] public int DailyRechargeBagCD;
    public int DailyRechargeBagPeriod, DailyRechargeBagVer, DailyRechargeMail;
    public string PrivatePolicy = "", TermsOfService = "", NftHeroForTest = "";
    public int TokenExchange;
    public int SyncDataTimeForToken; // minutes; 0: never
    public int ChainId;
    public string Appurl = "";
    public int LegendArenaMaxRank, Arena3v3MaxRank;
    public List<string> LanguageTitle = [];
    public List<int> BlockPlayerTime = [];
    /// <summary>
    /// BlockPlayerTime has place 110, so the attribute skips 111 and the count goes on from 112.
    /// </summary>
    [FieldIndex(112)] public int DeleteSigninTime;
    public string DeleteCheckText = "", DeleteName = "";
    public List<int> LanguageUse = [];
    public int ForbidDeleteTime;
    public string NftUrl = "";
    public List<string> LanguageButtonName = [];
    public string TRTAddress = "", ContractAddress = "";
    public int TRSToTRTExchangeLimit, TRTToTRSExchangeLimit, TRSToTRTExchangeUp, TRTToTRSExchangeUp;
    public string WebsitePackageUrl = "";
    public int WebStoreOrderReissueMail;
    public string TRTToTRSExchangeAddress = "";
    public int Arena3v3NFTHeroLimit;
    /// <summary>
    /// Units differ between the time settings: 90 means a minute and a half here, but an hour and a
    /// half in NftHeroExchangeCD, which counts minutes.
    /// </summary>
    public int IdleMinGetTime; // seconds
    public int BattleTimeLimit, AutoMergeLimit, PowerChecking, WheelChecking;
    /// <summary>
    /// WheelChecking has place 133, so 134 is skipped.
    /// </summary>
    [FieldIndex(135)] public List<int> MailNftheroBreakdown = [];
    public int MailNftheroMerge, NftheroMergeMaxLevel;
    /// <summary>
    /// Tab_Source.SourceLink refers to ChatUrl by its words, as "chat_url", so renaming a field
    /// that a source names also means changing that table's data.
    /// </summary>
    public string NFTHeroComposeAddress = "", ChatUrl = "", GuidelineUrl = "";
    /// <summary>
    /// GuidelineUrl has place 140, so two places, 141 and 142, are skipped.
    /// </summary>
    [FieldIndex(143)] public int PvpPowerCheckTimes;
    public List<int> PvpPowerCheckLosureTime = [];
    public int SameIpLoginLimit, NftFormationRow;
    public int RepeatMaxLevel; // 0: the last stage cannot be fought again
    public int NftHeroExchangeCD; // minutes
    public int Arena3v3SameNFTHeroCheck, MiniArena3v3NFTHeroLimit, MiniArena3v3NftOpen, MiniArena3v3SameNFTHeroCheck;
    public int MiniArena3v3MaxHeroLevel, MailNftGift, MailNftInherit;
    /// <summary>
    /// MailNftInherit has place 155, so 156 and 157 are skipped; the two fields below take 159 and
    /// 160.
    /// </summary>
    [FieldIndex(158)] public int MailCumulative01;
    public int MailCumulative02, MailCumulative03;
    public int DisconnectedCount; // closed sockets within a minute that end the connection
    public int Arena3v3BattleEffect, ArenaIntegralCoefficientLose, ArenaIntegralCoefficientWin;
    public List<string> ItemRankColor = [];
    public string BeginnerEventUrl = "";
    public int BeginnerEventMail, IdentityIdUse, IdentityMail;
    public int GuildCodeReviseTimes; // minutes
    public int ArenaTopNameNumber;
    public string WarFlagValue = "";
    public int WarFlagValueInterval;
    public List<int> HeroS4Id = [];
    public int HeroPapaId;
    /// <summary>
    /// Takes place 176, the last. A setting added after it leaves the earlier places as they are.
    /// </summary>
    public string NftUrlPapa = "";
}

// Further settings of the arenas and the tower, one row.
[OneRow]
public class Tab_Constant : ITableSerializable
{
    /// <summary>
    /// ArenaInitialIntegral also exists in Tab_Config. The two are separate values, so changing one
    /// leaves the other as it was.
    /// </summary>
    public int TowerMaxPopulation, ArenaMaxCapacity, ArenaMaxPopulation, ArenaNoviceRobotCount, ArenaInitialIntegral;
    public int ContestArenaMaxCapacity, ContestArenaNoviceRobotCount, ContestArenaInitialIntegral;
    public int ContestArenaChallengeTimes, ContestArenaMinCapacity;
}

// A text in every language; an empty one shows its key.
public class Tab_Dictionaries : ITableSerializable
{
    /// <summary>
    /// Tab_HotDictionaries, whose texts replace these, has the same fields in the same order; a
    /// language added here needs its counterpart there.
    /// </summary>
    public string Id = "", Remarks = "", CHS = "", EN = "", KR = "", ES = "", VN = "", IDO = "", CHT = "";
}
