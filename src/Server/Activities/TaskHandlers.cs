using Logic;
using OrvGame;
using OrvTable;

namespace OrvServer;

partial class Player
{
    public TaskPeriod DailyTasks { get; set; } = new();
    public TaskPeriod WeeklyTasks { get; set; } = new();
}

/// <summary>Daily and weekly tasks, counted here from what the player does.</summary>
class TaskHandlers : Handlers
{
    const int Daily = 1, Weekly = 2;

    // What only the client knows of.
    static readonly Dictionary<string, Deed> Events = new()
    {
        ["player:log_in"] = new("login"), ["stage:battle"] = new("battle", "stage"), ["tower:battle"] = new("battle", "tower"),
    };

    [Handles("logic-task_event_collector")]
    S2C_TaskEventCollector Count(Player player, C2S_TaskEventCollector request)
    {
        if (!Events.TryGetValue(request.EventType, out var deed)) throw new Refusal($"No event {request.EventType}");
        if (!player.Resends.IsRepeated(request, Now)) player.Deeds.Add(deed);
        return new S2C_TaskEventCollector();
    }

    [Handles("logic-task_list")]
    S2C_TaskList List(Player player, C2S_TaskList request)
    {
        var tasks = Tasks(player);
        return new S2C_TaskList { DailyTask = tasks.DailyTask, WeeklyTask = tasks.WeeklyTask };
    }

    [Handles("logic-task_complete", Function = "task")]
    S2C_TaskComplete Claim(Player player, C2S_TaskComplete request)
    {
        var task = TableManager.GetTaskByID(request.TaskID) ?? throw new Refusal($"No task {request.TaskID}");
        var period = PeriodOf(player, task.TaskType);
        var points = period.ClaimTask(task);
        return new S2C_TaskComplete { TaskID = task.Id, TaskType = task.TaskType, AddScore = points, Score = period.Score };
    }

    [Handles("logic-task_chest", Function = "task")]
    S2C_TaskChest Open(Player player, C2S_TaskChest request)
    {
        var box = TableManager.GetTaskPointByID(request.ChestID) ?? throw new Refusal($"No box {request.ChestID}");
        PeriodOf(player, box.RewardType).ClaimBox(box);
        return new S2C_TaskChest
        {
            TaskType = box.RewardType, ChestIdx = box.Sort, ChestID = box.Id,
            AddItems = { player.Bag.Add(Rewards(box.Reward), Now) },
        };
    }

    public override void Describe(Player player, UserData data) => data.Task = Tasks(player);

    public override void Settle(Player player)
    {
        if (player.Deeds.Count == 0) return;
        var changed = new S2C_TaskUpdate();
        foreach (var type in (int[])[Daily, Weekly])
            changed.Tasks.Add(PeriodOf(player, type).Count(player.Deeds, TasksOf(type)));
        if (changed.Tasks.Count > 0) Push("logic-task_update", changed);
    }

    // Everything begins anew with the day and the week.
    public TaskPeriod PeriodOf(Player player, int type)
    {
        var isDaily = type == Daily;
        var number = isDaily ? GameDay.DayOf(Now) : GameDay.WeekOf(Now);
        var period = isDaily ? player.DailyTasks : player.WeeklyTasks;
        if (period.Number == number) return period;
        return isDaily ? player.DailyTasks = new() { Number = number } : player.WeeklyTasks = new() { Number = number };
    }

    Logic.Task Tasks(Player player)
    {
        var (day, week) = (GameDay.DayOf(Now), GameDay.WeekOf(Now));
        return new Logic.Task
        {
            DailyTask = PeriodOf(player, Daily)
                .Describe(GameDay.StartOfDay(day), GameDay.StartOfDay(day + 1), TasksOf(Daily), BoxesOf(Daily)),
            WeeklyTask = PeriodOf(player, Weekly)
                .Describe(GameDay.StartOfWeek(week), GameDay.StartOfWeek(week + 1), TasksOf(Weekly), BoxesOf(Weekly)),
        };
    }

    static IEnumerable<Tab_Task> TasksOf(int type) => TableManager.GetTask().Values.Where(task => task.TaskType == type);

    static IEnumerable<Tab_TaskPoint> BoxesOf(int type) =>
        TableManager.GetTaskPoint().Values.Where(box => box.RewardType == type).OrderBy(box => box.Sort);
}
