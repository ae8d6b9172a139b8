/*
 * Builds the reports of play. The public methods put their arguments under fixed keys and hand
 * them to LogEvent, which adds the player's own state unless told not to and passes the result to
 * the current channel. Fights between players take their common keys from Standings, which also
 * reads pvpApponentInfo. That object must therefore be filled before a fight's start is reported,
 * and must still describe the same opponent when its result is. TrackingGuide alone changes saved
 * data, to remember which steps have been reported.
 */
namespace OrvGame;

// The events of analytics. Their keys are those that the reports are built on, odd spellings included.
public sealed partial class TrackingManager
{
    /// <summary>
    /// Ad revenue is multiplied by this before it is reported, so 0.0125 goes out as 12.5. A change
    /// here would make new figures incomparable with those already collected.
    /// </summary>
    const int RevenueScale = 1000;

    /// <summary>The screen that challenges another player writes here who it is; start and result report it.</summary>
    public TrackingParams.PvpLogInfo pvpApponentInfo { get; } = new();

    /// <summary>A step of the first minutes, once for each player.</summary>
    public void TrackingGuide(int step)
    {
        // The list is part of the player's saved data, not of this object, so what counts as
        // reported differs from player to player.
        var steps = UserDataManager.Instance.UserDataByID.GuideFunnelSteps;
        if (steps.Contains(step)) return;
        LogEvent("guide", new() { ["user_step_id"] = step });
        // The step is noted only after it was reported. If LogEvent throws, the step stays open
        // and the next call reports it again; noted first, it would be lost.
        steps.Add(step);
        UserDataManager.Instance.SaveUserDataToLocalByID();
    }

    /// <summary>
    /// The count passed as stepTimes is reported as set_formation_n, the same key that the start of
    /// a PvP fight uses for setFormationCount.
    /// </summary>
    public void TrackingLevelStart(int levelType, int levelID, int stepTimes, int mergeTimes, bool isFirst, bool isCoutinuous) =>
        LogEvent("level_start", new()
        {
            ["level_type_n"] = levelType, ["level_id_n"] = levelID, ["set_formation_n"] = stepTimes,
            ["merge_times_n"] = mergeTimes, ["is_first_b"] = isFirst, ["is_coutinuous_b"] = isCoutinuous,
        });

    /// <summary>
    /// Some keys differ from the parameters that fill them: soldierForce becomes
    /// total_soldier_count_n and selfFighting becomes pve_power_n. Follow the key, not the
    /// parameter, when comparing this with the PvP result.
    /// </summary>
    public void TrackingLevelResult(int levelType, int levelID, int battleTimes, bool isWin, float duration, float heroHP,
        int heroID, int soldierForce, int skillTimes, int reinforceTimes, long selfFighting, int clearWave,
        int vipCoutinueIndex) => LogEvent("level_result", new()
        {
            ["level_type_n"] = levelType, ["level_id_n"] = levelID, ["battle_times_n"] = battleTimes, ["is_victory_b"] = isWin,
            ["battle_duration_n"] = duration, ["hero_hp_n"] = heroHP, ["hero_id_n"] = heroID,
            ["total_soldier_count_n"] = soldierForce, ["hero_skill_times_n"] = skillTimes, ["reinforce_times_n"] = reinforceTimes,
            ["pve_power_n"] = selfFighting, ["battle_waves_clear_n"] = clearWave, ["coutinuous_battle_times"] = vipCoutinueIndex,
        });

    /// <summary>
    /// PointStandings supplies the keys of both sides, and the initializer adds two more to a copy
    /// of them. The opponent is whoever pvpApponentInfo describes at the moment of the call.
    /// </summary>
    public void TrackingPvPStart(long playerPower, int playerRank, int playerPoint, int setFormationCount, int pvpType) =>
        LogEvent("pvp_start", new(PointStandings(playerPower, playerRank, playerPoint))
        {
            ["set_formation_n"] = setFormationCount, ["pvp_type_n"] = pvpType,
        });

    /// <summary>
    /// Reads the opponent again instead of remembering the one from the start, so pvpApponentInfo
    /// must not be overwritten while the fight is on.
    /// </summary>
    public void TrackingPvPResult(long playerPower, int playerRank, int playerPoint, bool isWin, float duration, float heroHp,
        int heroId, int soldierPower, int skillTimes, int reinforceTimes, int pvpType) =>
        LogEvent("pvp_result", new(PointStandings(playerPower, playerRank, playerPoint))
        {
            ["is_victory_b"] = isWin, ["battle_duration_n"] = duration, ["hero_hp_n"] = heroHp, ["hero_id_n"] = heroId,
            ["total_soldier_count_n"] = soldierPower, ["hero_skill_times_n"] = skillTimes, ["reinforce_times_n"] = reinforceTimes,
            ["pvp_type_n"] = pvpType,
        });

    /// <summary>
    /// The ring "3v3" becomes part of the keys, such as 3v3_power_n and apponent_3v3_rank_n. This
    /// ladder reports no points.
    /// </summary>
    public void TrackingNFTPvPStart(long playerPower, int playerRank) =>
        LogEvent("3v3_start", Standings("3v3", playerPower, playerRank));

    public void TrackingNFTPvPResult(long playerPower, int playerRank, bool isWin, float duration, List<int> heroIdList,
        List<int> heroLevelList, List<int> soldierIdList) => LogLadderResult("3v3_result",
        Standings("3v3", playerPower, playerRank), isWin, duration, heroIdList, heroLevelList, soldierIdList);

    /// <summary>
    /// The event is named after the guild arena, but its keys are built from the shorter ring name,
    /// as in guild_power_n. Start and result must pass the same ring, or their keys no longer
    /// match.
    /// </summary>
    public void TrackingGuildPvPStart(long playerPower, int playerRank) =>
        LogEvent("guild_arena_start_client", Standings("guild", playerPower, playerRank));

    public void TrackingGuildPvPResult(long playerPower, int playerRank, bool isWin, float duration, List<int> heroIdList,
        List<int> heroLevelList, List<int> soldierIdList) => LogLadderResult("guild_arena_result_client",
        Standings("guild", playerPower, playerRank), isWin, duration, heroIdList, heroLevelList, soldierIdList);

    /// <summary>
    /// The list itself becomes the value, not a copy. A channel that holds events back would see
    /// later changes to it.
    /// </summary>
    public void TrackingSoldierSnapshot(List<int> list) => LogEvent("soldiers_snapshot", new() { ["soldier_list"] = list });

    /// <summary>
    /// Describes one item, so a whole inventory takes one call for each item id.
    /// </summary>
    public void TrackingItemsSnapshot(int itemId, long count) =>
        LogEvent("items_snapshot", new() { ["item_id"] = itemId, ["item_quantity"] = count });

    public void TrackingHeroSnapshot(int heroId, int heroLv, int debrisCount) => LogEvent("heros_snapshot", new()
    {
        ["hero_id"] = heroId, ["hero_level_n"] = heroLv, ["hero_debris_quantity_n"] = debrisCount,
    });

    /// <summary>
    /// Both enums are reported as their numbers. Renumbering their members would change the meaning
    /// of reports without any error here.
    /// </summary>
    public void TrackingAdsReward(GameAdManager.RvAdsStatus status, GameAdManager.RvAdsPlacementType situation, string adUnitId,
        double revenue) => LogEvent("ads_reward", new()
        {
            ["status_n"] = (int)status, ["situation_n"] = (int)situation, ["ad_id_s"] = adUnitId,
            ["ad_revenue_n"] = revenue * RevenueScale,
        });

    /// <summary>Any step of a purchase, whether it has succeeded or not; the category says which.</summary>
    public void TrackingPurchaseSuccess(string situation, string productID, string price, string orderID, string currencyType,
        string category, string purchase, string orderDate, string productIDInStore) => LogEvent("iap_status", new()
        {
            ["situation_s_n"] = situation, ["product_id_s"] = productID, ["price_s"] = price, ["order_id_s"] = orderID,
            ["currency_type_s"] = currencyType, ["category_s"] = category, ["purchase_s"] = purchase,
            ["original_purchase_date_s"] = orderDate, ["product_id_in_store_s"] = productIDInStore,
        });

    /// <summary>A level of a dungeon was swept instead of fought.</summary>
    public void TrackLootLevel(int levelType, int levelID, long power) => LogEvent("loot", new()
    {
        ["loot_level_type_n"] = levelType, ["loot_level_id_n"] = levelID, ["loot_power_n"] = power,
    });

    /// <summary>The player has left the request for a rating; without stars if it was only closed.</summary>
    public void TrackUserRate(int isForce, int rateStar) =>
        LogEvent("user_rate", new() { ["is_force"] = isForce, ["rate_star"] = rateStar });

    /// <summary>The connection was lost, and the game finds its way back.</summary>
    public void TrackAutoRetryLogin() => LogEvent("retry_loginIn", new()
    {
        ["playerId"] = PlayerProxy.Instance.UserId, ["game_version"] = Version,
    }, includeBaseData: false);

    /// <summary>
    /// Builds the keys from the ring: for "3v3" with power 5000 and rank 12 it gives 3v3_power_n =
    /// 5000 and 3v3_rank_n = 12, beside the opponent's apponent_3v3_power_n and
    /// apponent_3v3_rank_n. Only apponent_id_s is the same for every ring. If nobody has filled
    /// pvpApponentInfo, the opponent's power and rank go out as zero.
    /// </summary>
    Dictionary<string, object> Standings(string ring, long playerPower, int playerRank) => new()
    {
        ["apponent_id_s"] = pvpApponentInfo.apponentId,
        [$"apponent_{ring}_power_n"] = pvpApponentInfo.apponentPower,
        [$"apponent_{ring}_rank_n"] = pvpApponentInfo.apponentRank,
        [$"{ring}_power_n"] = playerPower,
        [$"{ring}_rank_n"] = playerRank,
    };

    /// <summary>
    /// Adds the points of both sides to the standings of the ring "pvp", the one ring here that has
    /// them.
    /// </summary>
    Dictionary<string, object> PointStandings(long playerPower, int playerRank, int playerPoint) =>
        new(Standings("pvp", playerPower, playerRank))
        {
            ["apponent_pvp_points_n"] = pvpApponentInfo.apponentPoint, ["pvp_points_n"] = playerPoint,
        };

    /// <summary>
    /// Shared by the 3v3 and guild results, so that both keep the same keys apart from the ring.
    /// The standings are copied into a new dictionary before the outcome is added.
    /// </summary>
    void LogLadderResult(string eventName, Dictionary<string, object> standings, bool isWin, float duration,
        List<int> heroIdList, List<int> heroLevelList, List<int> soldierIdList) => LogEvent(eventName, new(standings)
        {
            ["is_victory_b"] = isWin, ["battle_duration_n"] = duration, ["hero_id_list"] = heroIdList,
            ["hero_level_list"] = heroLevelList, ["soldier_id_list"] = soldierIdList,
        });
}
