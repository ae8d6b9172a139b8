namespace OrvGame;

/// <summary>Which events tell of a kind of battle. This one tells nothing.</summary>
public class BattleTracking
{
    protected static TrackingManager Events => TrackingManager.Instance;

    /// <summary>The fight is about to begin.</summary>
    public virtual void Started(Battle battle) { }

    /// <summary>The fight has ended on the field.</summary>
    public virtual void Decided(Battle battle) { }

    public static long PowerIn(Battle battle) => CampManager.Instance.GetFormationShowingPower((int)battle.Kind.Formation);
}

/// <summary>Fights against a level, which are counted for each of them.</summary>
/// <param name="fewestTaps">A player who has gone straight on from the last battle has tapped this often, or twice.</param>
public class LevelTracking(int levelType, Func<int, int> recordReplay, Func<int, int> replaysOf, int fewestTaps = 2)
    : BattleTracking
{
    const int MostTaps = 2;

    public override void Started(Battle battle)
    {
        var (level, log, taps) = (LevelOf(battle), battle.startLog, MainContainer.ClickButtonTimes);
        Events.TrackingLevelStart(levelType, level, log.setFormationCount, log.mergeTimes,
            isFirst: recordReplay(level) == 0, isCoutinuous: taps >= fewestTaps && taps <= MostTaps);
    }

    public override void Decided(Battle battle)
    {
        var (level, log, info) = (LevelOf(battle), battle.endLog, battle.LoadBattleInfos);
        Events.TrackingLevelResult(levelType, level, replaysOf(level), log.result == 1, log.totalTime,
            log.heroHp * 100, log.heroRankId, log.totalSoldierCount, log.heroSkillTimes, log.reinForceTimes, log.selfFighting,
            battle.Round, battle.Kind.CanMarchOn ? info.LevelIndexInAutoOneByOne + 1 : 0);
    }

    protected virtual int LevelOf(Battle battle) => battle.LoadBattleInfos.RowId;
}

/// <summary>Duels for points.</summary>
public sealed class PointsTracking(int pvpType) : BattleTracking
{
    public const int Arena = 1, Legend = 2;

    public override void Started(Battle battle)
    {
        var own = battle.Kind.Standing();
        Events.TrackingPvPStart(PowerIn(battle), own.Rank, own.Points, battle.startLog.setFormationCount, pvpType);
    }
}

/// <summary>Duels in which the winner takes the loser's place.</summary>
public sealed class LadderTracking(bool ofGuilds) : BattleTracking
{
    public override void Started(Battle battle)
    {
        Action<long, int> tell = ofGuilds ? Events.TrackingGuildPvPStart : Events.TrackingNFTPvPStart;
        tell(PowerIn(battle), battle.Kind.Standing().Rank);
    }
}
