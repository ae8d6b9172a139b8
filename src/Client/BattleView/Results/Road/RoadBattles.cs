namespace OrvGame;

/// <summary>
/// What the stages of the road add to a battle: their report, their result screens, and the march over several.
/// </summary>
static class RoadBattles
{
    static PlayerProxy Player => PlayerProxy.Instance;

    [ExtendsBattle(BattleType.PVE)]
    static BattleKind Extend(BattleKind kind) => kind with
    {
        Entered = kind.Entered + StageTracking.Entered,
        Started = kind.Started + (_ => Player.C2SLevelStart(BattleType.PVE)),
        Report = Report,
    };

    static void Report(BattleResultInfo result, Action<ErrorCode> failed) =>
        Player.C2SLevelFinished(result.IsWon, result.killedRewardAddition, result.killedRewardBase, result.killedUnits, reply =>
        {
            result.AddRewards(reply.Items, reply.ChapterRewards);
            result.IsPayCut = DayLimit.Cuts(result);
            if (!CheckAutoOneByOne(result)) OpenVictoryOrFailedInterface(result);
        }, failed);

    static void OpenVictoryOrFailedInterface(BattleResultInfo result)
    {
        // A march that has won something ends well, even with a defeat.
        if (result.IsWon || result.battleInfo.levelFinished.Count > 1) UIManager.Instance.ShowUI<BattleVictoryUI>(result);
        else UIManager.Instance.ShowUI<BattleLoseUI>(result);
        if (result.IsWon) TrackingManager.TrackOtherLevel(Player.CurrentLevel.Value - 1);
    }

    // One of a row of stages: true when the next one has begun. At the end the result tells of all of them.
    static bool CheckAutoOneByOne(BattleResultInfo result)
    {
        var march = result.battleInfo;
        if (march.resultType != BattleResultType.Auto_OneByOne) return false;
        march.AddRewards(result.rewards);
        march.AddKillUnits(result.killedUnits);
        march.FinishLevel(march.levelId - GameConstant.LEVEL_MAIN_ID_START);
        if (result is { IsWon: true, chapterRewards.Count: 0 } && !march.InterruptAutoWhenFinishLevel
            && !Player.IsLevelCompleted && march.LevelIndexInAutoOneByOne < march.MaxLevelCountInAutoOneByOne - 1
            && VipProxy.Instance.GetMaxKeepOnBattleCount() > 0)
        {
            march.levelId = GameConstant.LEVEL_MAIN_ID_START + Player.CurrentLevel.Value;
            BattleWays.Fight(march);
            return true;
        }
        result.rewards.Clear();
        result.rewards.AddRange(march.Rewards);
        result.killedUnits = march.KilledUnits;
        return false;
    }
}
