namespace OrvGame;

/// <summary>How a fight was prepared, for the reports.</summary>
public sealed class LevelStartLog
{
    public int levelId, setFormationCount, mergeTimes, drawCardTimes, luckyCardTimes, heroRankId, isCoutinuous;
}

/// <summary>How a fight went, for the reports.</summary>
public sealed class LevelEndLog
{
    public int levelId, heroSkillTimes, reinForceTimes, heroRankId, totalSoldierCount, result, winCoin, winDiamond;
    public long selfFighting;
    public float totalTime, heroHp;
}

// What is told about a fight that somebody has played. Nothing in the battle depends on it.
public sealed partial class Battle
{
    float mBattleDeltaTime;

    public LevelStartLog startLog { get; private set; } = new();

    public LevelEndLog endLog { get; private set; } = new();

    // A calculated battle is no player's.
    bool Played => BattleView != null;

    /// <summary>The last of the report, once the result is known.</summary>
    public void EndLogSet()
    {
        endLog.winCoin = endLog.winDiamond = 0;
        endLog.totalTime = mBattleDeltaTime;
        endLog.result = Result == BattleResult.Win ? 1 : 0;
        endLog.heroHp = 0;
        if (Result == BattleResult.Timeout) return;
        endLog.winCoin = BattleStatisticsSystem.Instance.GoldCount;
        if (Result != BattleResult.Win) return;
        endLog.heroHp = BlueHeroes.Count > 0 ? MathF.Round(BlueHeroes[0].GetHpPercent, 2) : 0;
        var bonus = Level.GetLevelBounsReward(GameConstant.LEVEL_MAIN_ID_START + PlayerProxy.Instance.CurrentLevel.Value);
        endLog.winCoin += bonus.GetValueOrDefault(GameConstant.ITEM_TYPE_COIN);
        endLog.winDiamond = bonus.GetValueOrDefault(GameConstant.ITEM_TYPE_DIAMOND);
    }

    void BeginReport()
    {
        mBattleDeltaTime = 0;
        if (!Played) return;
        var level = PlayerProxy.Instance.CurrentLevel.Value;
        startLog = new() { levelId = level };
        endLog = new() { levelId = level, selfFighting = CampManager.Instance.GetCurFormationShowingPower() };
    }

    void ReportStart()
    {
        if (!Played) return;
        LoadBattleInfos.bluePower = CampManager.Instance.GetCurFormationShowingPower();
        startLog.heroRankId = endLog.heroRankId = BlueHeroes.Count > 0 ? BlueHeroes[0].RankDataId : 0;
        // The second tap of all: the player has gone straight on.
        startLog.isCoutinuous = MainContainer.ClickButtonTimes == 2 ? 1 : 0;
        endLog.totalSoldierCount = Level.GetFormationCount(mBlueFormation.formation);
    }

    void ReportResult()
    {
        if (!Played) return;
        EndLogSet();
        var data = UserDataManager.Instance.UserData;
        data.FirstTimeData.IsLastBattleLose = Result != BattleResult.Win;
        if (Kind.ReportCode is not { } code) return;
        var (info, stage) = (LoadBattleInfos, CurrentBattleType == BattleType.PVE);
        TrackingManager.Instance.LogEvent("level_result", new()
        {
            ["level_type_n"] = code,
            ["level_id_n"] = stage ? endLog.levelId : info.levelId,
            ["battle_times_n"] = stage ? data.GetLevelReplayTimes() : info.ReplayTimes,
            ["is_victory_b"] = endLog.result == 1,
            ["battle_duration_n"] = endLog.totalTime,
            ["hero_hp_n"] = endLog.heroHp * 100,
            ["hero_id_n"] = endLog.heroRankId,
            ["total_soldier_count_n"] = endLog.totalSoldierCount,
            ["hero_skill_times_n"] = endLog.heroSkillTimes,
            ["reinforce_times_n"] = endLog.reinForceTimes,
            ["pve_power_n"] = endLog.selfFighting,
            ["battle_waves_clear_n"] = info.round > 1 ? Round : endLog.result,
            ["coutinuous_battle_times"] = stage ? info.LevelIndexInAutoOneByOne + 1 : 0,
        });
    }

    /// <summary>A fight against another player, once the server has said what it changed.</summary>
    public void ReportDuel(DuelStanding own, DuelStanding opponent, int rankBefore)
    {
        EndLogSet();
        var (name, prefix, arena) = Kind.DuelReport;
        var type = LoadBattleSceneCommand.ParseFormationType(CurrentBattleType);
        var army = CampManager.Instance.GetFormation(type);
        // In these two rings the winner takes the loser's place.
        if (arena == 0 && endLog.result == 1 && own.Rank != rankBefore) opponent = opponent with { Rank = rankBefore };
        var told = new Dictionary<string, object>
        {
            ["apponent_id_s"] = LoadBattleInfos.OtherUserInfo?.UserID ?? "",
            [$"apponent_{prefix}_power_n"] = LoadBattleInfos.redPower,
            [$"apponent_{prefix}_rank_n"] = opponent.Rank,
            [$"{prefix}_power_n"] = CampManager.Instance.GetFormationShowingPower(type),
            [$"{prefix}_rank_n"] = own.Rank,
            ["is_victory_b"] = endLog.result == 1,
            ["battle_duration_n"] = endLog.totalTime,
        };
        if (arena > 0)
        {
            (told["apponent_pvp_points_n"], told["pvp_points_n"], told["pvp_type_n"]) = (opponent.Points, own.Points, arena);
            (told["hero_hp_n"], told["hero_id_n"]) = (endLog.heroHp * 100, endLog.heroRankId);
            told["total_soldier_count_n"] = endLog.totalSoldierCount;
            (told["hero_skill_times_n"], told["reinforce_times_n"]) = (endLog.heroSkillTimes, endLog.reinForceTimes);
        }
        else
        {
            told["hero_id_list"] = army.HeroCellList.Select(hero => hero.heroId).ToList();
            told["hero_level_list"] = army.HeroCellList.Select(hero => hero.level).ToList();
            told["soldier_id_list"] = army.Data.Cast<FormationBigCell?>().Select(troop => troop?.GetRankDataId() ?? 0)
                .Where(rank => rank != 0).ToList();
        }
        TrackingManager.Instance.LogEvent(name, told);
    }
}

/// <summary>Where a player stands in a ring.</summary>
public readonly record struct DuelStanding(int Rank, int Points);
