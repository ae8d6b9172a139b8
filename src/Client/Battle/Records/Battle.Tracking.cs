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

    /// <summary>Tells of a duel, once the server has said what it changed. Its verdict holds where it has one.</summary>
    public void ReportDuel(int rankBefore = 0, bool? won = null)
    {
        if (won != null) endLog.result = won.Value ? 1 : 0;
        Kind.Tracking.Settled(this, rankBefore);
    }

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

    void TrackBattleResultLog()
    {
        if (!Played) return;
        EndLogSet();
        UserDataManager.Instance.UserData.FirstTimeData.IsLastBattleLose = Result != BattleResult.Win;
        GuideManager.Instance.EndBattle(won: Result == BattleResult.Win);
        Kind.Tracking.Decided(this);
    }
}
