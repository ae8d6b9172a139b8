/*
 * Gives access to the tables held by mTableInstance, in pairs: one member passes a key and the
 * table's dictionary to Find, the other returns the dictionary itself. What the key means is told
 * by the dictionary's name, not by the ending ByID: TableShape files rows under the field named
 * after "By", so CompoundByLevel is asked by level. The dictionaries are handed out without a
 * copy, so callers share them and must only read. While there is no instance, the members for
 * whole tables return null in spite of their type.
 */
using OrvTable;

namespace OrvGame;

// A row by its key, and all rows of a table in the order of its file.
public static partial class TableManager
{
    /// <summary>
    /// The key field is spelled ID here, and TableShape.Key finds it by exact case. Renaming the
    /// dictionary to AbTestById alone would leave the shape without a key, and its rows would take
    /// the path meant for tables without one.
    /// </summary>
    public static Tab_AbTest? GetAbTestByID(int id) => Find(mTableInstance?.AbTestByID, id);
    /// <summary>
    /// mTableInstance is read at each call. A caller that keeps the dictionary goes on reading that
    /// of the instance it asked, even when another instance has been set since.
    /// </summary>
    public static OrderedDictionary<int, Tab_AbTest> GetAbTest() => mTableInstance?.AbTestByID!;
    public static Tab_ActivityDice? GetActivityDiceByID(int id) => Find(mTableInstance?.ActivityDiceById, id);
    public static OrderedDictionary<int, Tab_ActivityDice> GetActivityDice() => mTableInstance?.ActivityDiceById!;
    public static Tab_ActivityDiceBuyDice? GetActivityDiceBuyDiceByID(int id) =>
        Find(mTableInstance?.ActivityDiceBuyDiceById, id);
    public static OrderedDictionary<int, Tab_ActivityDiceBuyDice> GetActivityDiceBuyDice() =>
        mTableInstance?.ActivityDiceBuyDiceById!;
    public static Tab_ActivityDiceRankReward? GetActivityDiceRankRewardByID(int id) =>
        Find(mTableInstance?.ActivityDiceRankRewardById, id);
    public static OrderedDictionary<int, Tab_ActivityDiceRankReward> GetActivityDiceRankReward() =>
        mTableInstance?.ActivityDiceRankRewardById!;
    public static Tab_ActivityDiceRouletteReward? GetActivityDiceRouletteRewardByID(int id) =>
        Find(mTableInstance?.ActivityDiceRouletteRewardById, id);
    public static OrderedDictionary<int, Tab_ActivityDiceRouletteReward> GetActivityDiceRouletteReward() =>
        mTableInstance?.ActivityDiceRouletteRewardById!;
    /// <summary>
    /// The argument is a round, since the rows are filed under their field Round.
    /// </summary>
    public static Tab_ActivityDiceRoundReward? GetActivityDiceRoundRewardByID(int id) =>
        Find(mTableInstance?.ActivityDiceRoundRewardByRound, id);
    /// <summary>
    /// The order is that of the file, not that of the keys: rows for the rounds 3, 1, 2 come out as
    /// 3, 1, 2. Whoever needs rising rounds must sort them or depend on the file.
    /// </summary>
    public static OrderedDictionary<int, Tab_ActivityDiceRoundReward> GetActivityDiceRoundReward() =>
        mTableInstance?.ActivityDiceRoundRewardByRound!;
    /// <summary>
    /// VaultRules.PoolOf depends on null for an id without a row: it then asks for the first id in
    /// the group's IncludeLottery. That second row has to exist, because its result is used as not
    /// null.
    /// </summary>
    public static Tab_ActivityLottery? GetActivityLotteryByID(int id) => Find(mTableInstance?.ActivityLotteryById, id);
    public static OrderedDictionary<int, Tab_ActivityLottery> GetActivityLottery() => mTableInstance?.ActivityLotteryById!;
    /// <summary>
    /// VaultRules.GroupId is an id of this table. The row's prices are item strings: with Price
    /// "[[5,100]]", ContinuityPrice "[[5,900]]" and ContinuityTimes 10, PriceOfKeys asks 300 of
    /// item 5 for three keys and 900 for ten.
    /// </summary>
    public static Tab_ActivityLotteryGroup? GetActivityLotteryGroupByID(int id) =>
        Find(mTableInstance?.ActivityLotteryGroupById, id);
    public static OrderedDictionary<int, Tab_ActivityLotteryGroup> GetActivityLotteryGroup() =>
        mTableInstance?.ActivityLotteryGroupById!;
    /// <summary>
    /// ActivityId is text, so a number has to be formatted before it can be asked for;
    /// HallRules.SlotOf does this for its flags with the invariant culture, which keeps the text
    /// the same on every machine.
    /// </summary>
    public static Tab_ActivityRule? GetActivityRuleByID(string id) => Find(mTableInstance?.ActivityRuleByActivityId, id);
    public static OrderedDictionary<string, Tab_ActivityRule> GetActivityRule() => mTableInstance?.ActivityRuleByActivityId!;
    public static Tab_ActivitySevenTargetTask? GetActivitySevenTargetTaskByID(string id) =>
        Find(mTableInstance?.ActivitySevenTargetTaskById, id);
    public static OrderedDictionary<string, Tab_ActivitySevenTargetTask> GetActivitySevenTargetTask() =>
        mTableInstance?.ActivitySevenTargetTaskById!;
    /// <summary>
    /// Only the table with New in its name is searched. There is no way from here to
    /// ActivitySevenTargetTask, so the caller has to know to which of the two an id belongs.
    /// </summary>
    public static Tab_ActivitySevenTargetTaskNew? GetActivitySevenTargetTaskNewByID(string id) =>
        Find(mTableInstance?.ActivitySevenTargetTaskNewById, id);
    public static OrderedDictionary<string, Tab_ActivitySevenTargetTaskNew> GetActivitySevenTargetTaskNew() =>
        mTableInstance?.ActivitySevenTargetTaskNewById!;
    public static Tab_ActivitySevenTargetTaskPoint? GetActivitySevenTargetTaskPointByID(string id) =>
        Find(mTableInstance?.ActivitySevenTargetTaskPointById, id);
    public static OrderedDictionary<string, Tab_ActivitySevenTargetTaskPoint> GetActivitySevenTargetTaskPoint() =>
        mTableInstance?.ActivitySevenTargetTaskPointById!;
    /// <summary>
    /// The points are split in the same way as the tasks: an id from ActivitySevenTargetTaskPoint
    /// has to be asked there.
    /// </summary>
    public static Tab_ActivitySevenTargetTaskPointNew? GetActivitySevenTargetTaskPointNewByID(string id) =>
        Find(mTableInstance?.ActivitySevenTargetTaskPointNewById, id);
    public static OrderedDictionary<string, Tab_ActivitySevenTargetTaskPointNew> GetActivitySevenTargetTaskPointNew() =>
        mTableInstance?.ActivitySevenTargetTaskPointNewById!;
    public static Tab_ActivitySign? GetActivitySignByID(int id) => Find(mTableInstance?.ActivitySignById, id);
    public static OrderedDictionary<int, Tab_ActivitySign> GetActivitySign() => mTableInstance?.ActivitySignById!;
    public static Tab_ActivityTask? GetActivityTaskByID(string id) => Find(mTableInstance?.ActivityTaskById, id);
    public static OrderedDictionary<string, Tab_ActivityTask> GetActivityTask() => mTableInstance?.ActivityTaskById!;
    /// <summary>
    /// Filed under AreaId, so that is the number to pass.
    /// </summary>
    public static Tab_Area? GetAreaByID(int id) => Find(mTableInstance?.AreaByAreaId, id);
    public static OrderedDictionary<int, Tab_Area> GetArea() => mTableInstance?.AreaByAreaId!;
    /// <summary>
    /// Compares the row's Id. For the bonus of a sum of hero levels go through TriadRules.BonusAt,
    /// which compares NeedHeroLevel instead.
    /// </summary>
    public static Tab_Arena3v3Buff? GetArena3v3BuffByID(int id) => Find(mTableInstance?.Arena3v3BuffById, id);
    /// <summary>
    /// TriadRules.BonusAt takes the last row whose NeedHeroLevel is reached, so the file must list
    /// the needs in rising order. With needs of 10, 20 and 30, a sum of 25 gives the row of 20, and
    /// a sum of 5 gives null. It also guards against a missing instance with "?.".
    /// </summary>
    public static OrderedDictionary<int, Tab_Arena3v3Buff> GetArena3v3Buff() => mTableInstance?.Arena3v3BuffById!;
    public static Tab_Arena3v3Challenge? GetArena3v3ChallengeByID(int id) => Find(mTableInstance?.Arena3v3ChallengeById, id);
    public static OrderedDictionary<int, Tab_Arena3v3Challenge> GetArena3v3Challenge() => mTableInstance?.Arena3v3ChallengeById!;
    public static Tab_Arena3v3Match? GetArena3v3MatchByID(int id) => Find(mTableInstance?.Arena3v3MatchById, id);
    public static OrderedDictionary<int, Tab_Arena3v3Match> GetArena3v3Match() => mTableInstance?.Arena3v3MatchById!;
    /// <summary>
    /// The argument is matched with Id alone; no span of places is searched. A caller that starts
    /// from a place in a ranking has to find the row itself, from the whole table.
    /// </summary>
    public static Tab_Arena3v3RankReward? GetArena3v3RankRewardByID(int id) => Find(mTableInstance?.Arena3v3RankRewardById, id);
    public static OrderedDictionary<int, Tab_Arena3v3RankReward> GetArena3v3RankReward() =>
        mTableInstance?.Arena3v3RankRewardById!;
    public static Tab_Arena3v3Task? GetArena3v3TaskByID(int id) => Find(mTableInstance?.Arena3v3TaskById, id);
    public static OrderedDictionary<int, Tab_Arena3v3Task> GetArena3v3Task() => mTableInstance?.Arena3v3TaskById!;
    public static Tab_ArenaAdvanced? GetArenaAdvancedByID(int id) => Find(mTableInstance?.ArenaAdvancedById, id);
    public static OrderedDictionary<int, Tab_ArenaAdvanced> GetArenaAdvanced() => mTableInstance?.ArenaAdvancedById!;
    public static Tab_ArenaChallenge? GetArenaChallengeByID(int id) => Find(mTableInstance?.ArenaChallengeById, id);
    public static OrderedDictionary<int, Tab_ArenaChallenge> GetArenaChallenge() => mTableInstance?.ArenaChallengeById!;
    public static Tab_ArenaLevel? GetArenaLevelByID(int id) => Find(mTableInstance?.ArenaLevelById, id);
    public static OrderedDictionary<int, Tab_ArenaLevel> GetArenaLevel() => mTableInstance?.ArenaLevelById!;
    public static Tab_ArenaRankReward? GetArenaRankRewardByID(int id) => Find(mTableInstance?.ArenaRankRewardById, id);
    public static OrderedDictionary<int, Tab_ArenaRankReward> GetArenaRankReward() => mTableInstance?.ArenaRankRewardById!;
    /// <summary>
    /// Another key spelled ID: the dictionary's name and the row's field must agree in case.
    /// </summary>
    public static Tab_ArenaRobot? GetArenaRobotByID(int id) => Find(mTableInstance?.ArenaRobotByID, id);
    public static OrderedDictionary<int, Tab_ArenaRobot> GetArenaRobot() => mTableInstance?.ArenaRobotByID!;
    public static Tab_AttributeBuff? GetAttributeBuffByID(int id) => Find(mTableInstance?.AttributeBuffById, id);
    public static OrderedDictionary<int, Tab_AttributeBuff> GetAttributeBuff() => mTableInstance?.AttributeBuffById!;
    public static Tab_AttributeEnum? GetAttributeEnumByID(int id) => Find(mTableInstance?.AttributeEnumById, id);
    public static OrderedDictionary<int, Tab_AttributeEnum> GetAttributeEnum() => mTableInstance?.AttributeEnumById!;
    public static Tab_BattleEffect? GetBattleEffectByID(int id) => Find(mTableInstance?.BattleEffectById, id);
    public static OrderedDictionary<int, Tab_BattleEffect> GetBattleEffect() => mTableInstance?.BattleEffectById!;
    public static Tab_BeginnerEventRankReward? GetBeginnerEventRankRewardByID(int id) =>
        Find(mTableInstance?.BeginnerEventRankRewardById, id);
    public static OrderedDictionary<int, Tab_BeginnerEventRankReward> GetBeginnerEventRankReward() =>
        mTableInstance?.BeginnerEventRankRewardById!;
    public static Tab_ChallengeEnter? GetChallengeEnterByID(int id) => Find(mTableInstance?.ChallengeEnterById, id);
    public static OrderedDictionary<int, Tab_ChallengeEnter> GetChallengeEnter() => mTableInstance?.ChallengeEnterById!;
    /// <summary>
    /// The ids are text, so "7" and "07" are two different keys, though they would be one as
    /// numbers.
    /// </summary>
    public static Tab_Charge? GetChargeByID(string id) => Find(mTableInstance?.ChargeById, id);
    public static OrderedDictionary<string, Tab_Charge> GetCharge() => mTableInstance?.ChargeById!;
    public static Tab_Chest? GetChestByID(int id) => Find(mTableInstance?.ChestById, id);
    public static OrderedDictionary<int, Tab_Chest> GetChest() => mTableInstance?.ChestById!;
    /// <summary>
    /// Smelting passes a card's level here, and that is -1 for a card without a rank row. It uses
    /// the result unchecked, so each level that is offered needs a row.
    /// </summary>
    public static Tab_Compound? GetCompoundByID(int id) => Find(mTableInstance?.CompoundByLevel, id);
    /// <summary>
    /// Smelting.Chances makes a list of needs from these rows and takes a position plus one as the
    /// level, so the file must hold the levels from 1 upward without a gap. With needs of 10 and
    /// 30, an offer of 15 lies three quarters of the way toward the lower one: level 1 gets 75
    /// percent and level 2 gets 25.
    /// </summary>
    public static OrderedDictionary<int, Tab_Compound> GetCompound() => mTableInstance?.CompoundByLevel!;
    /// <summary>
    /// The key field is GetCardQuality, and Smelting.Price passes a colour for it. It takes the
    /// first pair of BaseConsume as the price of a card of level 1 and doubles it for each further
    /// level: 5 becomes 5 &lt;&lt; 2, or 20, for a card of level 3. A colour without a row makes
    /// Price throw.
    /// </summary>
    public static Tab_CompoundConsume? GetCompoundConsumeByID(int id) =>
        Find(mTableInstance?.CompoundConsumeByGetCardQuality, id);
    public static OrderedDictionary<int, Tab_CompoundConsume> GetCompoundConsume() =>
        mTableInstance?.CompoundConsumeByGetCardQuality!;
    public static Tab_DailyBoss? GetDailyBossByID(int id) => Find(mTableInstance?.DailyBossById, id);
    public static OrderedDictionary<int, Tab_DailyBoss> GetDailyBoss() => mTableInstance?.DailyBossById!;
    public static Tab_DailyChallenge? GetDailyChallengeByID(int id) => Find(mTableInstance?.DailyChallengeById, id);
    public static OrderedDictionary<int, Tab_DailyChallenge> GetDailyChallenge() => mTableInstance?.DailyChallengeById!;
    public static Tab_DailyGold? GetDailyGoldByID(int id) => Find(mTableInstance?.DailyGoldById, id);
    public static OrderedDictionary<int, Tab_DailyGold> GetDailyGold() => mTableInstance?.DailyGoldById!;
    public static Tab_DailyGoldDiff? GetDailyGoldDiffByID(int id) => Find(mTableInstance?.DailyGoldDiffById, id);
    public static OrderedDictionary<int, Tab_DailyGoldDiff> GetDailyGoldDiff() => mTableInstance?.DailyGoldDiffById!;
    public static Tab_DailyRechargeBag? GetDailyRechargeBagByID(int id) => Find(mTableInstance?.DailyRechargeBagById, id);
    public static OrderedDictionary<int, Tab_DailyRechargeBag> GetDailyRechargeBag() => mTableInstance?.DailyRechargeBagById!;
    public static Tab_Deal? GetDealByID(string id) => Find(mTableInstance?.DealById, id);
    public static OrderedDictionary<string, Tab_Deal> GetDeal() => mTableInstance?.DealById!;
    /// <summary>
    /// A lookup by text that can return null, so a caller needs an answer of its own for an id
    /// without a row.
    /// </summary>
    public static Tab_Dictionaries? GetDictionariesByID(string id) => Find(mTableInstance?.DictionariesById, id);
    public static OrderedDictionary<string, Tab_Dictionaries> GetDictionaries() => mTableInstance?.DictionariesById!;
    public static Tab_ExchangeShop? GetExchangeShopByID(int id) => Find(mTableInstance?.ExchangeShopById, id);
    public static OrderedDictionary<int, Tab_ExchangeShop> GetExchangeShop() => mTableInstance?.ExchangeShopById!;
    /// <summary>
    /// The number is a ShopId, whereas the rows of ExchangeShop are filed under Id.
    /// </summary>
    public static Tab_ExchangeShopBase? GetExchangeShopBaseByID(int id) => Find(mTableInstance?.ExchangeShopBaseByShopId, id);
    public static OrderedDictionary<int, Tab_ExchangeShopBase> GetExchangeShopBase() => mTableInstance?.ExchangeShopBaseByShopId!;
    /// <summary>
    /// Finds one row by its exact Id. The step from a count of marches bought to a row, with its
    /// limit at the last one, is made in IdleRules.NextMarch.
    /// </summary>
    public static Tab_FastIdleReward? GetFastIdleRewardByID(int id) => Find(mTableInstance?.FastIdleRewardById, id);
    /// <summary>
    /// IdleRules.NextMarch uses Count as the highest key, so the ids must run from 1 without a gap.
    /// With five rows, none bought gives row 1, and nine bought gives row 5, since 10 is cut down
    /// to 5. An empty table makes Math.Clamp throw, as its upper limit of 0 is then below 1.
    /// </summary>
    public static OrderedDictionary<int, Tab_FastIdleReward> GetFastIdleReward() => mTableInstance?.FastIdleRewardById!;
    public static Tab_FirstPurchase? GetFirstPurchaseByID(int id) => Find(mTableInstance?.FirstPurchaseById, id);
    public static OrderedDictionary<int, Tab_FirstPurchase> GetFirstPurchase() => mTableInstance?.FirstPurchaseById!;
    public static Tab_Guide? GetGuideByID(int id) => Find(mTableInstance?.GuideById, id);
    public static OrderedDictionary<int, Tab_Guide> GetGuide() => mTableInstance?.GuideById!;
    /// <summary>
    /// The id is text, while the challenge, reward, score and task tables of the guild arena take
    /// numbers.
    /// </summary>
    public static Tab_GuildArenaBase? GetGuildArenaBaseByID(string id) => Find(mTableInstance?.GuildArenaBaseById, id);
    public static OrderedDictionary<string, Tab_GuildArenaBase> GetGuildArenaBase() => mTableInstance?.GuildArenaBaseById!;
    public static Tab_GuildArenaChallenge? GetGuildArenaChallengeByID(int id) =>
        Find(mTableInstance?.GuildArenaChallengeById, id);
    public static OrderedDictionary<int, Tab_GuildArenaChallenge> GetGuildArenaChallenge() =>
        mTableInstance?.GuildArenaChallengeById!;
    public static Tab_GuildArenaRankReward? GetGuildArenaRankRewardByID(int id) =>
        Find(mTableInstance?.GuildArenaRankRewardById, id);
    public static OrderedDictionary<int, Tab_GuildArenaRankReward> GetGuildArenaRankReward() =>
        mTableInstance?.GuildArenaRankRewardById!;
    public static Tab_GuildArenaReward? GetGuildArenaRewardByID(int id) => Find(mTableInstance?.GuildArenaRewardById, id);
    public static OrderedDictionary<int, Tab_GuildArenaReward> GetGuildArenaReward() => mTableInstance?.GuildArenaRewardById!;
    public static Tab_GuildArenaScore? GetGuildArenaScoreByID(int id) => Find(mTableInstance?.GuildArenaScoreById, id);
    public static OrderedDictionary<int, Tab_GuildArenaScore> GetGuildArenaScore() => mTableInstance?.GuildArenaScoreById!;
    public static Tab_GuildArenaTask? GetGuildArenaTaskByID(int id) => Find(mTableInstance?.GuildArenaTaskById, id);
    public static OrderedDictionary<int, Tab_GuildArenaTask> GetGuildArenaTask() => mTableInstance?.GuildArenaTaskById!;
    /// <summary>
    /// Text again, unlike the number that GuildLevel and GuildShop take.
    /// </summary>
    public static Tab_GuildBase? GetGuildBaseByID(string id) => Find(mTableInstance?.GuildBaseById, id);
    public static OrderedDictionary<string, Tab_GuildBase> GetGuildBase() => mTableInstance?.GuildBaseById!;
    public static Tab_GuildDonation? GetGuildDonationByID(int id) => Find(mTableInstance?.GuildDonationById, id);
    public static OrderedDictionary<int, Tab_GuildDonation> GetGuildDonation() => mTableInstance?.GuildDonationById!;
    public static Tab_GuildDonationRankReward? GetGuildDonationRankRewardByID(int id) =>
        Find(mTableInstance?.GuildDonationRankRewardById, id);
    public static OrderedDictionary<int, Tab_GuildDonationRankReward> GetGuildDonationRankReward() =>
        mTableInstance?.GuildDonationRankRewardById!;
    public static Tab_GuildEvent? GetGuildEventByID(int id) => Find(mTableInstance?.GuildEventById, id);
    public static OrderedDictionary<int, Tab_GuildEvent> GetGuildEvent() => mTableInstance?.GuildEventById!;
    /// <summary>
    /// The key is the level itself, so asking for a level beyond the last row finds nothing.
    /// </summary>
    public static Tab_GuildLevel? GetGuildLevelByID(int id) => Find(mTableInstance?.GuildLevelByGuildLevel, id);
    public static OrderedDictionary<int, Tab_GuildLevel> GetGuildLevel() => mTableInstance?.GuildLevelByGuildLevel!;
    /// <summary>
    /// Permissions are asked for by PermissionsName; a changed name in the table has to be changed
    /// in the callers too, for the compiler cannot see the difference.
    /// </summary>
    public static Tab_GuildPermissions? GetGuildPermissionsByID(string id) =>
        Find(mTableInstance?.GuildPermissionsByPermissionsName, id);
    public static OrderedDictionary<string, Tab_GuildPermissions> GetGuildPermissions() =>
        mTableInstance?.GuildPermissionsByPermissionsName!;
    public static Tab_GuildShop? GetGuildShopByID(int id) => Find(mTableInstance?.GuildShopById, id);
    public static OrderedDictionary<int, Tab_GuildShop> GetGuildShop() => mTableInstance?.GuildShopById!;
    /// <summary>
    /// The count has to equal a row's Times. Nothing here falls back to the last row for a higher
    /// count, as IdleRules.NextMarch does for marches.
    /// </summary>
    public static Tab_GuildShopRefresh? GetGuildShopRefreshByID(int id) => Find(mTableInstance?.GuildShopRefreshByTimes, id);
    public static OrderedDictionary<int, Tab_GuildShopRefresh> GetGuildShopRefresh() => mTableInstance?.GuildShopRefreshByTimes!;
    public static Tab_GuildShopSpecial? GetGuildShopSpecialByID(int id) => Find(mTableInstance?.GuildShopSpecialById, id);
    public static OrderedDictionary<int, Tab_GuildShopSpecial> GetGuildShopSpecial() => mTableInstance?.GuildShopSpecialById!;
    /// <summary>
    /// Only the first stage of a span finds its row: with spans of 1 to 10 and 11 to 20, 11 is a
    /// key and 15 is not. For any stage within a span use IdleRules.RowAt.
    /// </summary>
    public static Tab_IdleReward? GetIdleRewardByID(int id) => Find(mTableInstance?.IdleRewardByLevelStart, id);
    /// <summary>
    /// IdleRules.RowAt takes the first row whose span holds the stage, both ends included. Should
    /// two spans overlap, the one that comes earlier in the file decides.
    /// </summary>
    public static OrderedDictionary<int, Tab_IdleReward> GetIdleReward() => mTableInstance?.IdleRewardByLevelStart!;
    public static Tab_ImproveWays? GetImproveWaysByID(int id) => Find(mTableInstance?.ImproveWaysById, id);
    public static OrderedDictionary<int, Tab_ImproveWays> GetImproveWays() => mTableInstance?.ImproveWaysById!;
    /// <summary>
    /// MappingId of the row means different things by ItemType: for a hero's fragment it is the id
    /// of another item, the card; for a card it is an id of rank_data. ItemHelper.GetSoilderByTemID
    /// takes both steps, while RankIds.OfCard takes one and so suits cards only.
    /// </summary>
    public static Tab_Item? GetItemByID(int id) => Find(mTableInstance?.ItemById, id);
    public static OrderedDictionary<int, Tab_Item> GetItem() => mTableInstance?.ItemById!;
    public static Tab_ItemUseValue? GetItemUseValueByID(int id) => Find(mTableInstance?.ItemUseValueById, id);
    public static OrderedDictionary<int, Tab_ItemUseValue> GetItemUseValue() => mTableInstance?.ItemUseValueById!;
    public static Tab_Knapsack? GetKnapsackByID(int id) => Find(mTableInstance?.KnapsackById, id);
    public static OrderedDictionary<int, Tab_Knapsack> GetKnapsack() => mTableInstance?.KnapsackById!;
    public static Tab_LegendArenaChallenge? GetLegendArenaChallengeByID(int id) =>
        Find(mTableInstance?.LegendArenaChallengeById, id);
    public static OrderedDictionary<int, Tab_LegendArenaChallenge> GetLegendArenaChallenge() =>
        mTableInstance?.LegendArenaChallengeById!;
    public static Tab_LegendArenaRankReward? GetLegendArenaRankRewardByID(int id) =>
        Find(mTableInstance?.LegendArenaRankRewardById, id);
    public static OrderedDictionary<int, Tab_LegendArenaRankReward> GetLegendArenaRankReward() =>
        mTableInstance?.LegendArenaRankRewardById!;
    public static Tab_LegendArenaTask? GetLegendArenaTaskByID(int id) => Find(mTableInstance?.LegendArenaTaskById, id);
    public static OrderedDictionary<int, Tab_LegendArenaTask> GetLegendArenaTask() => mTableInstance?.LegendArenaTaskById!;
    public static Tab_Lottery? GetLotteryByID(int id) => Find(mTableInstance?.LotteryById, id);
    public static OrderedDictionary<int, Tab_Lottery> GetLottery() => mTableInstance?.LotteryById!;
    public static Tab_LotteryPoint? GetLotteryPointByID(int id) => Find(mTableInstance?.LotteryPointById, id);
    public static OrderedDictionary<int, Tab_LotteryPoint> GetLotteryPoint() => mTableInstance?.LotteryPointById!;
    public static Tab_LuckyBonus? GetLuckyBonusByID(int id) => Find(mTableInstance?.LuckyBonusById, id);
    public static OrderedDictionary<int, Tab_LuckyBonus> GetLuckyBonus() => mTableInstance?.LuckyBonusById!;
    public static Tab_LuckyWheel? GetLuckyWheelByID(int id) => Find(mTableInstance?.LuckyWheelById, id);
    public static OrderedDictionary<int, Tab_LuckyWheel> GetLuckyWheel() => mTableInstance?.LuckyWheelById!;
    public static Tab_MasterChallenge? GetMasterChallengeByID(int id) => Find(mTableInstance?.MasterChallengeById, id);
    public static OrderedDictionary<int, Tab_MasterChallenge> GetMasterChallenge() => mTableInstance?.MasterChallengeById!;
    /// <summary>
    /// Filed under ModelId, so pass the model's number.
    /// </summary>
    public static Tab_ModelsAct? GetModelsActByID(int id) => Find(mTableInstance?.ModelsActByModelId, id);
    public static OrderedDictionary<int, Tab_ModelsAct> GetModelsAct() => mTableInstance?.ModelsActByModelId!;
    /// <summary>
    /// A hero's level is matched exactly with the row's Level; a level between two rows finds
    /// neither.
    /// </summary>
    public static Tab_NftHeroDisassemble? GetNftHeroDisassembleByID(int id) =>
        Find(mTableInstance?.NftHeroDisassembleByLevel, id);
    public static OrderedDictionary<int, Tab_NftHeroDisassemble> GetNftHeroDisassemble() =>
        mTableInstance?.NftHeroDisassembleByLevel!;
    public static Tab_Payment? GetPaymentByID(string id) => Find(mTableInstance?.PaymentById, id);
    public static OrderedDictionary<string, Tab_Payment> GetPayment() => mTableInstance?.PaymentById!;
    /// <summary>
    /// PlayerExperience.LevelOf climbs from level 1 and stops at the first level without a row, so
    /// a gap in LevelId would hide the levels above it. PlayerExp is an item string with the total
    /// of Renown at which the level begins, not the step from the level before.
    /// </summary>
    public static Tab_PlayerLevel? GetPlayerLevelByID(int id) => Find(mTableInstance?.PlayerLevelByLevelId, id);
    public static OrderedDictionary<int, Tab_PlayerLevel> GetPlayerLevel() => mTableInstance?.PlayerLevelByLevelId!;
    /// <summary>
    /// The key is text and its field is spelled ID, so both the parameter's type and the case of
    /// the dictionary's name matter.
    /// </summary>
    public static Tab_PrivilegePay? GetPrivilegePayByID(string id) => Find(mTableInstance?.PrivilegePayByID, id);
    public static OrderedDictionary<string, Tab_PrivilegePay> GetPrivilegePay() => mTableInstance?.PrivilegePayByID!;
    public static Tab_ProgramLevel? GetProgramLevelByID(int id) => Find(mTableInstance?.ProgramLevelByLevel, id);
    public static OrderedDictionary<int, Tab_ProgramLevel> GetProgramLevel() => mTableInstance?.ProgramLevelByLevel!;
    /// <summary>
    /// ID in capitals here too, to be kept when the row class or the dictionary is renamed.
    /// </summary>
    public static Tab_PvpPowerCheck? GetPvpPowerCheckByID(int id) => Find(mTableInstance?.PvpPowerCheckByID, id);
    public static OrderedDictionary<int, Tab_PvpPowerCheck> GetPvpPowerCheck() => mTableInstance?.PvpPowerCheckByID!;
    /// <summary>
    /// Ids are a unit's id times 100 plus a rank or level: unit 1110701 at rank 3 is 111070103. A
    /// hero's card leads to his first level only; for a higher one, UnitRules.RankOfHero puts the
    /// level in the last two digits.
    /// </summary>
    public static Tab_RankData? GetRankDataByID(int id) => Find(mTableInstance?.RankDataById, id);
    public static OrderedDictionary<int, Tab_RankData> GetRankData() => mTableInstance?.RankDataById!;
    /// <summary>
    /// These rows have a class and a dictionary of their own. RankIds.PowerOf and the lookups of
    /// ItemHelper read RankData only, so they do not find what is listed just here.
    /// </summary>
    public static Tab_RankDataMonster? GetRankDataMonsterByID(int id) => Find(mTableInstance?.RankDataMonsterById, id);
    public static OrderedDictionary<int, Tab_RankDataMonster> GetRankDataMonster() => mTableInstance?.RankDataMonsterById!;
    public static Tab_RoundRechargeGroup? GetRoundRechargeGroupByID(int id) => Find(mTableInstance?.RoundRechargeGroupById, id);
    public static OrderedDictionary<int, Tab_RoundRechargeGroup> GetRoundRechargeGroup() =>
        mTableInstance?.RoundRechargeGroupById!;
    /// <summary>
    /// Filed under Name, which makes the name a key: of two rows with the same name just the later
    /// one is kept.
    /// </summary>
    public static Tab_SalesTab? GetSalesTabByID(string id) => Find(mTableInstance?.SalesTabByName, id);
    public static OrderedDictionary<string, Tab_SalesTab> GetSalesTab() => mTableInstance?.SalesTabByName!;
    public static Tab_Shop? GetShopByID(int id) => Find(mTableInstance?.ShopById, id);
    public static OrderedDictionary<int, Tab_Shop> GetShop() => mTableInstance?.ShopById!;
    public static Tab_Sidebar? GetSidebarByID(int id) => Find(mTableInstance?.SidebarById, id);
    public static OrderedDictionary<int, Tab_Sidebar> GetSidebar() => mTableInstance?.SidebarById!;
    public static Tab_SkillBase? GetSkillBaseByID(int id) => Find(mTableInstance?.SkillBaseById, id);
    public static OrderedDictionary<int, Tab_SkillBase> GetSkillBase() => mTableInstance?.SkillBaseById!;
    public static Tab_SkillConfig? GetSkillConfigByID(int id) => Find(mTableInstance?.SkillConfigById, id);
    public static OrderedDictionary<int, Tab_SkillConfig> GetSkillConfig() => mTableInstance?.SkillConfigById!;
    /// <summary>
    /// Not a fallback for SkillConfig: the caller chooses the table, as with RankDataMonster.
    /// </summary>
    public static Tab_SkillConfigMonster? GetSkillConfigMonsterByID(int id) => Find(mTableInstance?.SkillConfigMonsterById, id);
    public static OrderedDictionary<int, Tab_SkillConfigMonster> GetSkillConfigMonster() =>
        mTableInstance?.SkillConfigMonsterById!;
    /// <summary>
    /// Takes text where SkillConfig takes a number, so a skill's id has to be formatted on the way
    /// from one table to the other.
    /// </summary>
    public static Tab_SkillConfigShow? GetSkillConfigShowByID(string id) => Find(mTableInstance?.SkillConfigShowById, id);
    public static OrderedDictionary<string, Tab_SkillConfigShow> GetSkillConfigShow() => mTableInstance?.SkillConfigShowById!;
    /// <summary>
    /// The argument is a CardId, the field under which the rows are filed.
    /// </summary>
    public static Tab_SoldierDrawCard? GetSoldierDrawCardByID(int id) => Find(mTableInstance?.SoldierDrawCardByCardId, id);
    public static OrderedDictionary<int, Tab_SoldierDrawCard> GetSoldierDrawCard() => mTableInstance?.SoldierDrawCardByCardId!;
    /// <summary>
    /// Ids end in two digits for the form: kind 11107 is 1110701 for the player and 1110702 for the
    /// enemy. A card's id is longer by a rank and has to go through UnitRules.OfCard, which passes
    /// -1 for an unknown card and hands on the null that it gets for it.
    /// </summary>
    public static Tab_Soldiers? GetSoldiersByID(int id) => Find(mTableInstance?.SoldiersById, id);
    /// <summary>
    /// UnitRules.All filters these rows by SoldiersType, and its filter is deferred: the whole
    /// table is walked each time the result is enumerated. Keep a list if it is needed more than
    /// once.
    /// </summary>
    public static OrderedDictionary<int, Tab_Soldiers> GetSoldiers() => mTableInstance?.SoldiersById!;
    public static Tab_Source? GetSourceByID(string id) => Find(mTableInstance?.SourceById, id);
    public static OrderedDictionary<string, Tab_Source> GetSource() => mTableInstance?.SourceById!;
    public static Tab_SpeciesDungeon? GetSpeciesDungeonByID(int id) => Find(mTableInstance?.SpeciesDungeonById, id);
    public static OrderedDictionary<int, Tab_SpeciesDungeon> GetSpeciesDungeon() => mTableInstance?.SpeciesDungeonById!;
    public static Tab_SpeciesDungeonChallenge? GetSpeciesDungeonChallengeByID(int id) =>
        Find(mTableInstance?.SpeciesDungeonChallengeById, id);
    public static OrderedDictionary<int, Tab_SpeciesDungeonChallenge> GetSpeciesDungeonChallenge() =>
        mTableInstance?.SpeciesDungeonChallengeById!;
    public static Tab_SpeciesDungeonType? GetSpeciesDungeonTypeByID(int id) => Find(mTableInstance?.SpeciesDungeonTypeById, id);
    public static OrderedDictionary<int, Tab_SpeciesDungeonType> GetSpeciesDungeonType() =>
        mTableInstance?.SpeciesDungeonTypeById!;
    public static Tab_StageLevel? GetStageLevelByID(int id) => Find(mTableInstance?.StageLevelById, id);
    public static OrderedDictionary<int, Tab_StageLevel> GetStageLevel() => mTableInstance?.StageLevelById!;
    public static Tab_Task? GetTaskByID(string id) => Find(mTableInstance?.TaskById, id);
    public static OrderedDictionary<string, Tab_Task> GetTask() => mTableInstance?.TaskById!;
    /// <summary>
    /// The row's OpenCondition is read by TaskRules.IsOpen: empty text means open, and otherwise
    /// one fulfilled pair is enough. "[[1,20],[2,3]]" opens at stage 20 or with three wallet
    /// heroes.
    /// </summary>
    public static Tab_TaskPoint? GetTaskPointByID(string id) => Find(mTableInstance?.TaskPointById, id);
    public static OrderedDictionary<string, Tab_TaskPoint> GetTaskPoint() => mTableInstance?.TaskPointById!;
    /// <summary>
    /// ResourceId is the key, not a position in the list of themes.
    /// </summary>
    public static Tab_ThemesResource? GetThemesResourceByID(int id) => Find(mTableInstance?.ThemesResourceByResourceId, id);
    public static OrderedDictionary<int, Tab_ThemesResource> GetThemesResource() => mTableInstance?.ThemesResourceByResourceId!;
    public static Tab_Tower? GetTowerByID(int id) => Find(mTableInstance?.TowerById, id);
    public static OrderedDictionary<int, Tab_Tower> GetTower() => mTableInstance?.TowerById!;
    /// <summary>
    /// Keep the spelling Sever: Table.ShapeOf finds the row class from the table's name in the
    /// file, and Deserialize skips a table for which it finds none. Respelling the class alone
    /// would lose the rows without an error.
    /// </summary>
    public static Tab_TowerSeverReward? GetTowerSeverRewardByID(int id) => Find(mTableInstance?.TowerSeverRewardById, id);
    public static OrderedDictionary<int, Tab_TowerSeverReward> GetTowerSeverReward() => mTableInstance?.TowerSeverRewardById!;
    /// <summary>
    /// Tab_Soldiers.Unlock holds such an id. UnitRules.OpensAfter reads null as stage 0, so a unit
    /// without a row here counts as open from the start.
    /// </summary>
    public static Tab_Unlock? GetUnlockByID(int id) => Find(mTableInstance?.UnlockById, id);
    /// <summary>
    /// Unlocks.StageOf searches these rows by Function, which is not the key, so names may occur
    /// twice; the first in the file counts.
    /// </summary>
    public static OrderedDictionary<int, Tab_Unlock> GetUnlock() => mTableInstance?.UnlockById!;
    public static Tab_Vip? GetVipByID(int id) => Find(mTableInstance?.VipById, id);
    public static OrderedDictionary<int, Tab_Vip> GetVip() => mTableInstance?.VipById!;
    /// <summary>
    /// The ids are the numbers of PrivilegeCategory, so the enum and the table must change
    /// together. Privileges.ValueOf turns a missing row into empty text, and for Level_Buff this
    /// means no buff at any stage.
    /// </summary>
    public static Tab_VipParam? GetVipParamByID(int id) => Find(mTableInstance?.VipParamById, id);
    public static OrderedDictionary<int, Tab_VipParam> GetVipParam() => mTableInstance?.VipParamById!;
    /// <summary>
    /// Settings by name, with the value as text in Param. HallRules.Setting gives "" for a missing
    /// row, and what follows depends on the reader: Limits is empty, SlotOf answers red for each
    /// flag, and Number throws a FormatException.
    /// </summary>
    public static Tab_WarHallBase? GetWarHallBaseByID(string id) => Find(mTableInstance?.WarHallBaseById, id);
    public static OrderedDictionary<string, Tab_WarHallBase> GetWarHallBase() => mTableInstance?.WarHallBaseById!;
    /// <summary>
    /// Times must match exactly; a count beyond the last row finds nothing, and the caller has to
    /// decide what that means.
    /// </summary>
    public static Tab_WarHallInspireBuy? GetWarHallInspireBuyByID(int id) => Find(mTableInstance?.WarHallInspireBuyByTimes, id);
    /// <summary>
    /// Rows with the Times 1, 2 and 1 again leave a Count of 2, with the later row for 1 in first
    /// place, so Count is the number of different keys, not of rows in the file.
    /// </summary>
    public static OrderedDictionary<int, Tab_WarHallInspireBuy> GetWarHallInspireBuy() =>
        mTableInstance?.WarHallInspireBuyByTimes!;
}
