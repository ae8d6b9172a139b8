/*
 * Collects the figures of a played battle and passes them on to tracking. BeginReport replaces
 * both logs, ReportStart adds what is known once the army stands, and TrackBattleResultLog
 * completes the end log before Kind.Tracking hears of the result. The duel reports read endLog, so
 * they have to come after that.
 */
namespace OrvGame;

/// <summary>How a fight was prepared, for the reports.</summary>
public sealed class LevelStartLog
{
    public int levelId, setFormationCount, mergeTimes, drawCardTimes, luckyCardTimes, heroRankId, isCoutinuous;
}

/// <summary>How a fight went, for the reports.</summary>
public sealed class LevelEndLog
{
    /// <summary>
    /// The result is 1 for a win and 0 for anything else; winCoin and winDiamond are worked out in
    /// EndLogSet.
    /// </summary>
    public int levelId, heroSkillTimes, reinForceTimes, heroRankId, totalSoldierCount, result, winCoin, winDiamond;
    public long selfFighting;
    public float totalTime, heroHp;
}

// What is told about a fight that somebody has played. Nothing in the battle depends on it.
public sealed partial class Battle
{
    /// <summary>
    /// Ends up as totalTime in the end log. BeginReport zeroes it even for a battle that nobody
    /// plays.
    /// </summary>
    float mBattleDeltaTime;

    public LevelStartLog startLog { get; private set; } = new();

    public LevelEndLog endLog { get; private set; } = new();

    /// <summary>This and the next three tell of a duel, once the server has said what it changed.</summary>
    public void TrackPVPBattleResultLog() => TrackPoints(PointsTracking.Arena);

    public void TrackLegendPVPBattleResultLog() => TrackPoints(PointsTracking.Legend);

    public void TrackNFTPVPBattleResultLog(int beforeRank) =>
        TrackPlace(beforeRank, TrackingManager.Instance.TrackingNFTPvPResult);

    /// <summary>Between guilds the server's verdict holds, whatever happened on the field.</summary>
    public void TrackGuildPVPBattleResultLog(int beforeRank, bool won)
    {
        // Must come before TrackPlace, which reads the win back from endLog.result.
        endLog.result = won ? 1 : 0;
        TrackPlace(beforeRank, TrackingManager.Instance.TrackingGuildPvPResult);
    }

    void TrackPoints(int pvpType)
    {
        // The end log keeps the hero's health rounded to two decimals, and the factor 100 below
        // turns 0.57 into 57.
        var (own, log) = (Kind.Standing(), endLog);
        TrackingManager.Instance.TrackingPvPResult(BattleTracking.PowerIn(this), own.Rank, own.Points, log.result == 1,
            log.totalTime, log.heroHp * 100, log.heroRankId, log.totalSoldierCount, log.heroSkillTimes, log.reinForceTimes,
            pvpType);
    }

    void TrackPlace(int beforeRank, Action<long, int, bool, float, List<int>, List<int>, List<int>> tell)
    {
        var (rank, won) = (Kind.Standing().Rank, endLog.result == 1);
        // After a win that moved the player, the opponent is noted with the rank that the player
        // held before; this is set ahead of the tell call.
        if (won && rank != beforeRank) TrackingManager.Instance.pvpApponentInfo.apponentRank = beforeRank;
        var army = CampManager.Instance.GetFormation((int)Kind.Formation);
        // Empty cells of the formation are null; they become 0 and are then filtered out, so the
        // list holds just the ids of real troops.
        var troops = army.Data.Cast<FormationBigCell?>().Select(troop => troop?.GetRankDataId() ?? 0).Where(id => id != 0);
        tell(BattleTracking.PowerIn(this), rank, won, endLog.totalTime, army.HeroCellList.ConvertAll(hero => hero.heroId),
            army.HeroCellList.ConvertAll(hero => hero.level), [.. troops]);
    }

    /// <summary>
    /// Fills the log in stages and leaves early. With 30 gold collected and a level bonus of 50
    /// coins, a timeout reports 0, a defeat 30 and a win 80. The hero's health and diamonds stay 0
    /// unless the battle is won.
    /// </summary>
    void EndLogSet()
    {
        endLog.winCoin = endLog.winDiamond = 0;
        endLog.totalTime = mBattleDeltaTime;
        endLog.result = Result == BattleResult.Win ? 1 : 0;
        endLog.heroHp = 0;
        if (Result == BattleResult.Timeout) return;
        endLog.winCoin = BattleStatisticsSystem.Instance.GoldCount;
        if (Result != BattleResult.Win) return;
        endLog.heroHp = BlueHeroes.Count > 0 ? MathF.Round(BlueHeroes[0].GetHpPercent, 2) : 0;
        // The bonus is keyed by item type, and a type that it lacks counts as 0.
        var bonus = Level.GetLevelBounsReward(GameConstant.LEVEL_MAIN_ID_START + PlayerProxy.Instance.CurrentLevel.Value);
        endLog.winCoin += bonus.GetValueOrDefault(GameConstant.ITEM_TYPE_COIN);
        endLog.winDiamond = bonus.GetValueOrDefault(GameConstant.ITEM_TYPE_DIAMOND);
    }

    /// <summary>
    /// Has to run before ReportStart, because the logs made here replace the ones that it writes
    /// to.
    /// </summary>
    void BeginReport()
    {
        mBattleDeltaTime = 0;
        if (!Played) return;
        var level = PlayerProxy.Instance.CurrentLevel.Value;
        startLog = new() { levelId = level };
        endLog = new() { levelId = level, selfFighting = CampManager.Instance.GetCurFormationShowingPower() };
    }

    /// <summary>
    /// Needs the blue heroes and the blue formation in place; without a hero the rank id is
    /// reported as 0.
    /// </summary>
    void ReportStart()
    {
        if (!Played) return;
        LoadBattleInfos.bluePower = CampManager.Instance.GetCurFormationShowingPower();
        startLog.heroRankId = endLog.heroRankId = BlueHeroes.Count > 0 ? BlueHeroes[0].RankDataId : 0;
        // The second tap of all: the player has gone straight on.
        startLog.isCoutinuous = MainContainer.ClickButtonTimes == 2 ? 1 : 0;
        endLog.totalSoldierCount = Level.GetFormationCount(mBlueFormation.formation);
    }

    /// <summary>
    /// EndLogSet goes first so that the end log is complete when Decided is handed this battle.
    /// </summary>
    void TrackBattleResultLog()
    {
        if (!Played) return;
        EndLogSet();
        Kind.Tracking.Decided(this);
    }
}
