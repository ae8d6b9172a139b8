using Logic;
using OrvGame;

namespace OrvServer;

partial class Today
{
    public bool HasHeardHighRingEnd { get; set; }
}

/// <summary>The High Ring: for a week it admits whoever has had enough points in the Ring of Shields.</summary>
class LegendArenaHandlers : ShieldRingHandlers
{
    const string Function = "legend_arena";

    protected override string Name => Function;

    protected override int Size => 150;

    protected override FormationType Defence => FormationType.Legend;

    protected override ChancePrices Prices => ChancePrices.LegendArena;

    protected override (int Day, int Season) PlaceMails => (21, 22);

    protected override int BoxMail => 23;

    protected override IEnumerable<(List<int> Places, string Day, string Season)> PlaceRewards =>
        TableManager.GetLegendArenaRankReward().Values.Select(row => (row.RankRange, row.DailyReward, row.SeasonReward));

    protected override IEnumerable<ContestBox> Boxes =>
        TableManager.GetLegendArenaTask().Values.Select(row => ContestBox.Of(row.Id, row.Condition, row.Reward));

    LegendArenaStatus Status => Now < EndAt ? LegendArenaStatus.LegendArenaRun : LegendArenaStatus.LegendArenaEnded;

    public override bool IsRunning(Player player) => base.IsRunning(player) && Admits(player);

    protected override void Fought(Player player, FightLog log)
    {
        if (log.IsAttack) Push("logic-legend_arena_task_update", new S2C_LegendArenaTaskUpdate { Tasks = { TasksOf(player) } });
    }

    [Timed]
    IEnumerable<TimedEvent> SeasonEnd(Player player)
    {
        var today = player.Today;
        var end = GameDay.EndOfContests(today.LastMoment);
        if (today.HasHeardHighRingEnd || end > today.LastMoment || !Admits(player)) yield break;
        yield return new TimedEvent(end, () =>
        {
            player.Today.HasHeardHighRingEnd = true;
            TellStatus(player);
        });
    }

    [Opens(Period.Week)]
    void TellStatus(Player player)
    {
        if (Admits(player)) Push("logic-legend_arena_activity_status", new S2C_NoticeActivityLegendStatus { Status = Status });
    }

    [Handles("logic-legend_arena_activity_info", Function = Function)]
    S2C_LegendArenaActivityInfo Info(Player player, C2S_LegendArenaActivityInfo request) => new()
    {
        BeginAt = BeginAt, EndAt = EndAt, CloseAt = CloseAt, Chances = DescribeChances(player),
        SelfRank = Describe(player, RankingOf(player).Own), CanJoin = Admits(player), Status = Status,
    };

    [Handles("logic-legend_arena_task_list", Function = Function)]
    S2C_LegendArenaTaskList Tasks(Player player, C2S_LegendArenaTaskList request) => new() { Tasks = { TasksOf(player) } };

    [Handles("logic-legend_arena_task_complete", Function = Function)]
    S2C_LegendArenaTaskComplete Claim(Player player, C2S_LegendArenaTaskComplete request) =>
        new() { TaskID = request.TaskID, RewardItems = { ClaimBox(player, request.TaskID, ErrorCode.ActivityTaskClaimFailed) } };

    [Handles("logic-legend_arena_rank_list", Function = Function)]
    S2C_ArenaRankList OnRankList(Player player, C2S_ArenaRankList request) => RankList(player, request);

    [Handles("logic-legend_arena_challenge_logs", Function = Function)]
    S2C_ArenaChallengeLogs OnLogs(Player player, C2S_ArenaChallengeLogs request) => Logs(player);

    [Handles("logic-legend_arena_targets", Function = Function)]
    S2C_ArenaTargets OnTargets(Player player, C2S_ArenaTargets request) => Targets(player);

    [Handles("logic-legend_arena_buy_challenge_changes", Function = Function)]
    S2C_BuyChallengeChances OnBuy(Player player, C2S_BuyChallengeChances request) => Buy(player);

    [Handles("logic-legend_arena_target_info", Function = Function)]
    S2C_ArenaTargetInfo OnTargetInfo(Player player, C2S_ArenaTargetInfo request) => TargetInfo(player, request);

    [Handles("logic-legend_arena_challenge", Function = Function)]
    S2C_ArenaChallenge OnChallenge(Player player, C2S_ArenaChallenge request) => Challenge(player, request);

    [Handles("logic-legend_arena_challenge_end", Function = Function)]
    S2C_ArenaChallengeEnd OnEnd(Player player, C2S_ArenaChallengeEnd request) => End(player, request);

    bool Admits(Player player) =>
        Game.Feature<ArenaHandlers>().MostPointsOf(player) >= TableManager.GetConfig().LegendArenaJoinInCondition;

    IEnumerable<LegendTaskItem> TasksOf(Player player) => Boxes.Select(box =>
        new LegendTaskItem { TaskId = box.Id, TaskState = (int)StateOf(player, box), TaskScore = ProgressOf(player, box) });
}
