/*
 * Supplies the prices, mails, rewards and boxes of the ring named by HighRing, and adds a
 * condition of entry to the shared ring code. Admits decides that condition from the points in the
 * other ring, and it governs whether the ring runs for a player and who is told of its status. The
 * boxes are shown to the client as tasks, sent on request and again after an attack.
 */
using Logic;

namespace OrvServer;

/// <summary>The High Ring: for a week it admits whoever has had enough points in the Ring of Shields.</summary>
class LegendArenaHandlers : ShieldRingHandlers
{
    protected override string Name => HighRing;

    protected override int Size => 150;

    protected override FormationType Defence => FormationType.Legend;

    protected override ChancePrices Prices => ChancePrices.LegendArena;

    protected override (int Day, int Season) PlaceMails => (21, 22);

    protected override int BoxMail => 23;

    protected override IEnumerable<(List<int> Places, string Day, string Season)> PlaceRewards =>
        TableManager.GetLegendArenaRankReward().Values.Select(row => (row.RankRange, row.DailyReward, row.SeasonReward));

    protected override IEnumerable<ContestBox> Boxes =>
        TableManager.GetLegendArenaTask().Values.Select(row => ContestBox.Of(row.Id, row.Condition, row.Reward));

    /// <summary>
    /// The status turns to ended at EndAt itself, whatever time remains until CloseAt.
    /// </summary>
    LegendArenaStatus Status => Now < EndAt ? LegendArenaStatus.LegendArenaRun : LegendArenaStatus.LegendArenaEnded;

    /// <summary>
    /// For a player who is not admitted the ring does not run, even in the middle of its week.
    /// </summary>
    public override bool IsRunning(Player player) => base.IsRunning(player) && Admits(player);

    protected override void Fought(Player player, FightLog log)
    {
        // Fights in which the player was only the defender push no tasks.
        if (log.IsAttack) Push("logic-legend_arena_task_update", new S2C_LegendArenaTaskUpdate { Tasks = { TasksOf(player) } });
    }

    [Timed]
    IEnumerable<TimedEvent> SeasonEnd(Player player) =>
        Admits(player) ? player.AtEndOfContests($"{Name} end", () => TellStatus(player)) : [];

    /// <summary>
    /// Called both at the opening of a week and by the event of SeasonEnd, so it checks admission
    /// itself; Status then tells the client which of the two it is.
    /// </summary>
    [Opens(Period.Week)]
    void TellStatus(Player player)
    {
        if (Admits(player)) Push("logic-legend_arena_activity_status", new S2C_NoticeActivityLegendStatus { Status = Status });
    }

    [Handles("logic-legend_arena_activity_info", Function = HighRing)]
    S2C_LegendArenaActivityInfo Info(Player player, C2S_LegendArenaActivityInfo request) => new()
    {
        BeginAt = BeginAt, EndAt = EndAt, CloseAt = CloseAt, Chances = DescribeChances(player),
        SelfRank = Describe(player, RankingOf(player).Own), CanJoin = Admits(player), Status = Status,
    };

    [Handles("logic-legend_arena_task_list", Function = HighRing)]
    S2C_LegendArenaTaskList Tasks(Player player, C2S_LegendArenaTaskList request) => new() { Tasks = { TasksOf(player) } };

    [Handles("logic-legend_arena_task_complete", Function = HighRing)]
    S2C_LegendArenaTaskComplete Claim(Player player, C2S_LegendArenaTaskComplete request) =>
        new() { TaskID = request.TaskID, RewardItems = { ClaimBox(player, request.TaskID, ErrorCode.ActivityTaskClaimFailed) } };

    /// <summary>
    /// Reaching the threshold exactly is enough, as the comparison includes it.
    /// </summary>
    bool Admits(Player player) =>
        Game.Feature<ArenaHandlers>().MostPointsOf(player) >= TableManager.GetConfig().LegendArenaJoinInCondition;

    IEnumerable<LegendTaskItem> TasksOf(Player player) => Boxes.Select(box =>
        new LegendTaskItem { TaskId = box.Id, TaskState = (int)StateOf(player, box), TaskScore = ProgressOf(player, box) });
}
