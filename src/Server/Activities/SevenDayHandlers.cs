using Logic;
using static OrvGame.TaskRules;

namespace OrvServer;

partial class Player
{
    public SevenDays? Targets { get; set; } // those that run, or the last that did
}

/// <summary>One set of seven-day targets, and how far a player has come with it.</summary>
record SevenDays(bool IsSecondSet, long BeganAt)
{
    public TaskPeriod Progress { get; set; } = new();
}

/// <summary>Two sets of targets that open day by day; a player gets each once. What is not claimed in time lapses.</summary>
class SevenDayHandlers : Handlers
{
    const int Days = 7;

    [Handles("logic-seven_target_task_list")]
    S2C_SevenTargetTaskList List(Player player, C2S_SevenTargetTaskList request)
    {
        var targets = player.Targets ?? throw new Refusal("There are no targets yet");
        return new() { SevenTargetTask = ListOf(targets).Describe(targets.BeganAt, EndOf(targets)), IsNew = targets.IsSecondSet };
    }

    [Handles("logic-seven_target_task_complete")]
    S2C_SevenTargetTaskComplete Claim(Player player, C2S_SevenTargetTaskComplete request)
    {
        var list = ListToClaim(player);
        var task = list.ClaimTask(request.TaskID);
        return new()
        {
            TaskID = task.Id, AddScore = task.Points, Score = list.Progress.Score,
            RewardItems = { player.Bag.Add(Rewards(task.Reward), Now) },
        };
    }

    [Handles("logic-seven_target_task_chest")]
    S2C_SevenTargetTaskChest Open(Player player, C2S_SevenTargetTaskChest request)
    {
        var box = ListToClaim(player).ClaimBox(request.ChestID);
        return new() { ChestIdx = box.Position, ChestID = box.Id, RewardItems = { player.Bag.Add(Rewards(box.Reward), Now) } };
    }

    /// <summary>The number of the activity whose targets run, if any do.</summary>
    public int? ActivityOf(Player player) =>
        Running(player) is { } targets ? targets.IsSecondSet ? LaterTargets : FirstTargets : null;

    public TaskList ListToClaim(Player player) => ListOf(Running(player) ?? throw new Refusal(ErrorCode.ActivityEnd));

    public override IEnumerable<TaskList> TaskLists(Player player) => Running(player) is { } targets ? [ListOf(targets)] : [];

    public override void Settle(Player player)
    {
        if (player.Targets == null && player.HasOpened("seven_day")) player.Targets = new(IsSecondSet: false, Now);
        if (player.Targets is { IsSecondSet: false } && Running(player) == null && player.HasOpened("seven_day_new"))
            player.Targets = new(IsSecondSet: true, Now);
    }

    // The client drops what it is told of a day that has not come, so it is told again.
    [Opens(Period.Day)]
    void OpenDay(Player player)
    {
        if (Running(player) is { } targets) Tell(ListOf(targets).Items);
    }

    static long EndOf(SevenDays targets) => GameDay.EndOfDays(targets.BeganAt, Days);

    SevenDays? Running(Player player) => player.Targets is { } targets && Now < EndOf(targets) ? targets : null;

    TaskList ListOf(SevenDays targets)
    {
        var (tasks, boxes) = targets.IsSecondSet
            ? (TableManager.GetActivitySevenTargetTaskNew().Values.Select(TaskRule.Of),
                TableManager.GetActivitySevenTargetTaskPointNew().Values.Select(TaskBox.Of))
            : (TableManager.GetActivitySevenTargetTask().Values.Select(TaskRule.Of),
                TableManager.GetActivitySevenTargetTaskPoint().Values.Select(TaskBox.Of));
        return new TaskList(targets.Progress, tasks, boxes) { Day = GameDay.DaySince(targets.BeganAt, Now), Changed = Tell };
    }

    void Tell(IEnumerable<TaskItem> tasks) =>
        Push("logic-seven_target_task_update", new S2C_SevenTargetTaskUpdate { Tasks = { tasks } });
}
