/*
 * Keeps the player's legend season: admission, status and tasks. C2S_LegendActivityInfo stores the
 * reply, hands end, chances and own rank to the base class, asks for the tasks if the player is
 * admitted, and then announces the change. Between such replies, server notices patch the status
 * and the tasks in place and freshen GoalDot. The red dot counters read this stored state and send
 * no request, so it has to be written before a dot is freshened.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>The High Ring: whether it admits the player, whether it runs, and its tasks.</summary>
[RegisteredProxy(30)]
public sealed class LegendArenaProxy() : ArenaSeason(sKind)
{
    const int TaskClaimed = 2;

    static readonly RingKind sKind = new(ArenaType.Legend, "legend_arena", BattleType.LEGEND, BattleType.LEGENDFormationEditor,
        "arena_legend_trophy", Colour.Parse("F4EEFF"))
    {
        RanksKey = "legend_arena_rank_list", LogsKey = "legend_arena_challenge_logs",
        BuyKey = "legend_arena_buy_challenge_changes", HelpKeys = ("ui_peak_arena_title", "ui_peak_arena_explain"),
    };

    public static LegendArenaProxy Instance => Registered<LegendArenaProxy>();

    /// <summary>Until the first reply, the player counts as not admitted.</summary>
    public S2C_LegendArenaActivityInfo? ActivityInfo { get; private set; }

    /// <summary>Null for a player who is not admitted.</summary>
    public List<LegendTaskItem>? TaskList { get; private set; }

    public override bool CanJoin => ActivityInfo is { CanJoin: true };

    /// <summary>
    /// Before the first reply the status reads as null, which differs from the running one, so the
    /// ring counts as halted until the server says otherwise.
    /// </summary>
    public override bool IsHalted => ActivityInfo?.Status != LegendArenaStatus.LegendArenaRun;

    public override RedDotEnum GoalDot => RedDotEnum.Root_Challenge_Arena_Reward_Legend;

    /// <summary>
    /// While TaskList is null, each id of the task table gets a fresh item, so that the goals can
    /// be listed without admission. A task without a table row is left out.
    /// </summary>
    public override IEnumerable<ContestGoal> Goals =>
        from task in TaskList ?? TableManager.GetLegendArenaTask().Keys.Select(id => new LegendTaskItem { TaskId = id })
        let row = TableManager.GetLegendArenaTaskByID(task.TaskId)
        where row is { Reward: not "" }
        select ContestGoal.OfTask(task.TaskId, task.TaskState, task.TaskScore, row.Desc, row.Condition, row.Reward);

    public override IEnumerable<(List<int> Places, string Day, string Season)> PlaceRewards =>
        TableManager.GetLegendArenaRankReward().Values.Select(row => (row.RankRange, row.DailyReward, row.SeasonReward));

    public override int LastCountedPlace => TableManager.GetConfig().LegendArenaMaxRank;

    protected override ChancePrices Prices => ChancePrices.LegendArena;

    // A season is known by its end.
    bool WasVisited => UserDataManager.Instance.UserDataByID.CurrentLegendArenaCode == EndAt;

    public override void OnRegister()
    {
        base.OnRegister();
        Request.Refusals("legend_arena_task_complete", _ => "logic_arena_stage_reward_2100");
        Request.Hear<S2C_NoticeActivityLegendStatus>("legend_arena_activity_status", notice =>
        {
            // Before the first reply there is nothing to patch; that reply brings the status
            // itself.
            if (ActivityInfo == null || ActivityInfo.Status == notice.Status) return;
            ActivityInfo.Status = notice.Status;
            Fresh(GoalDot);
        });
        Request.Hear<S2C_LegendArenaTaskUpdate>("legend_arena_task_update", update =>
        {
            // An id that TaskList does not hold is passed over, as is every id while the list is
            // null.
            foreach (var task in update.Tasks) GetTaskItemById(task.TaskId)?.MergeFrom(task);
            Fresh(GoalDot);
        });
    }

    /// <summary>For a player who is admitted, the tasks follow.</summary>
    public void C2S_LegendActivityInfo(Sending how, Action? stored = null, Action<ErrorCode>? failed = null) =>
        Request.Send<S2C_LegendArenaActivityInfo>(new C2S_LegendArenaActivityInfo(), "legend_arena_activity_info", reply =>
        {
            ActivityInfo = reply;
            // For a player who is not admitted, the empty page makes Store clear the ranking. Null
            // lets it keep the rows of an unchanged season and renew them.
            Store(reply.EndAt, reply.Chances, reply.SelfRank, reply.CanJoin ? null : []);
            if (reply.CanJoin) C2S_GetLegendTaskList();
            else TaskList = null;
            // The task reply is still on its way here, so a caller can rely on CanJoin but not yet
            // on TaskList.
            stored?.Invoke();
            Announce();
        }, how, failed);

    public override void Refresh() => C2S_LegendActivityInfo(Sending.Background);

    public override void Claim(int goal, Action<IList<Item>> paid) => Request.Send<S2C_LegendArenaTaskComplete>(
        new C2S_LegendArenaTaskComplete { TaskID = goal }, "legend_arena_task_complete", reply =>
        {
            Player.Gain(reply.RewardItems);
            // The dot is counted from the stored states, so the task is marked before the dot is
            // freshened.
            GetTaskItemById(goal)?.TaskState = TaskClaimed;
            Fresh(GoalDot);
            paid(reply.RewardItems);
        }, onFail: Request.IfRefused(Refresh));

    /// <summary>The player has come to see this season; its red dot stays off until the next.</summary>
    public void NoteVisit()
    {
        // The page calls this at each refresh while the ring shows; only the first call in a
        // season writes the mark.
        if (WasVisited) return;
        UserDataManager.Instance.SetLegendArenaOpened(EndAt);
        Fresh(RedDotEnum.Root_Challenge_Arena_Legend);
    }

    public bool CheckLegendTaskCanClaim() => HasGoalToClaim;

    /// <summary>
    /// Invites players who are admitted or have the points for it in the other ring, until
    /// NoteVisit marks the season.
    /// </summary>
    public bool CheckLegendArenaOpened() => !IsHalted && !WasVisited && (CanJoin || ArenaProxy.Instance.HasPointsForLegend);

    [RedDotLeaf(RedDotEnum.Root_Challenge_Arena_Reward_Legend, HasDeadline = true)]
    static int? CountTasks() => UnlockSystemHelper.IsArenaUnlock() ? Instance.CheckLegendTaskCanClaim() ? 1 : 0 : null;

    [RedDotLeaf(RedDotEnum.Root_Challenge_Arena_Legend, HasDeadline = true)]
    static int? CountInvitation() => UnlockSystemHelper.IsArenaUnlock() ? Instance.CheckLegendArenaOpened() ? 1 : 0 : null;

    LegendTaskItem? GetTaskItemById(int taskId) => TaskList?.Find(task => task.TaskId == taskId);

    /// <summary>
    /// Until the reply comes, TaskList stays as it was. After a first admission that is null, so
    /// Goals meanwhile lists the table's tasks without progress.
    /// </summary>
    void C2S_GetLegendTaskList() =>
        Request.Send<S2C_LegendArenaTaskList>(new C2S_LegendArenaTaskList(), "legend_arena_task_list", reply =>
        {
            TaskList = [.. reply.Tasks];
            Fresh(GoalDot);
            Notify(ApplicationFacade.ARENA_REFRESH_REWARD_STAGE_REDTIPS);
        }, Sending.Uncovered);
}
