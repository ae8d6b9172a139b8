/*
 * Keeps the daily and weekly orders and turns deeds into task counts. Deeds gather in player.Deeds
 * until CountDeeds hands them to the lists that the features offer through TaskLists. Claiming one
 * of these orders yields only points; the points open boxes, and the boxes give the items. The
 * lists themselves are not stored: OrdersOf builds one from the tables for each call, around the
 * TaskPeriod kept in the player's record.
 */
using Logic;
using static OrvGame.TaskRules;

namespace OrvServer;

partial class Player
{
    public TaskPeriod DailyTasks { get; set; } = new();
    public TaskPeriod WeeklyTasks { get; set; } = new();
}

partial class Today
{
    public bool HasCountedLogin { get; set; }
}

/// <summary>The daily and weekly orders, and the counting of what the player does for the tasks of all features.</summary>
class TaskHandlers : Handlers
{
    /// <summary>Conditions that ask for something to be reached, not done.</summary>
    public const string Stage = "stage", Power = "power";

    const string LoginEvent = "player:log_in";

    // What only the client knows of.
    static readonly Dictionary<string, Deed> Events = new()
    {
        [LoginEvent] = new("login"), ["stage:battle"] = new("battle", "stage"), ["tower:battle"] = new("battle", "tower"),
    };

    [Handles("logic-task_event_collector")]
    S2C_TaskEventCollector Count(Player player, C2S_TaskEventCollector request)
    {
        if (!Events.TryGetValue(request.EventType, out var deed)) throw new Refusal("There is no such event");
        var isLogin = request.EventType == LoginEvent;
        // The login counts once for each Today record, while the battle events add a deed at every
        // call.
        if (!isLogin || !player.Today.HasCountedLogin) player.Deeds.Add(deed);
        player.Today.HasCountedLogin |= isLogin;
        return new S2C_TaskEventCollector();
    }

    [Handles("logic-task_list")]
    S2C_TaskList List(Player player, C2S_TaskList request) =>
        new() { DailyTask = Describe(player, Daily), WeeklyTask = Describe(player, Weekly) };

    [Handles("logic-task_complete", Function = "task")]
    S2C_TaskComplete Claim(Player player, C2S_TaskComplete request)
    {
        var type = TableManager.GetTaskByID(request.TaskID)?.TaskType ?? throw new Refusal("There is no such task");
        var orders = OrdersOf(player, type);
        var task = orders.ClaimTask(request.TaskID);
        return new S2C_TaskComplete { TaskID = task.Id, TaskType = type, AddScore = task.Points, Score = orders.Progress.Score };
    }

    [Handles("logic-task_chest", Function = "task")]
    S2C_TaskChest Open(Player player, C2S_TaskChest request)
    {
        var row = TableManager.GetTaskPointByID(request.ChestID) ?? throw new Refusal("There is no such box");
        // Checked before ClaimBox marks the box as claimed, so a refusal here leaves it to be
        // claimed later.
        if (!row.IsOpen(player.CurrentLevel, player.WalletHeroes().Count))
            throw new Refusal("The box asks for more than points");
        var type = row.RewardType;
        var box = OrdersOf(player, type).ClaimBox(request.ChestID);
        return new S2C_TaskChest
        {
            TaskType = type, ChestIdx = box.Position, ChestID = box.Id, AddItems = { player.Bag.Add(Rewards(box.Reward), Now) },
        };
    }

    [GameMaster("set_task_score")]
    void AddScore(Player player, int type, int score)
    {
        var list = type switch
        {
            Daily or Weekly => OrdersOf(player, type),
            Targets => Game.Feature<SevenDayHandlers>().ListToClaim(player),
            _ => throw new Refusal($"There are no tasks of type {type}"),
        };
        // Adds to the score rather than replacing it: 30 on top of 20 makes 50.
        list.Progress.Score += score;
    }

    // The client shows the orders as soon as it has them. What is done before they open counts all the same.
    public override void Describe(Player player, UserData data)
    {
        if (player.HasOpened("task"))
            data.Task = new Logic.Task { DailyTask = Describe(player, Daily), WeeklyTask = Describe(player, Weekly) };
    }

    public override IEnumerable<TaskList> TaskLists(Player player) => [OrdersOf(player, Daily), OrdersOf(player, Weekly)];

    /// <summary>Runs last in every change, when all its deeds are known.</summary>
    public void CountDeeds(Player player)
    {
        // Shared by all the lists, so the power is worked out at most once in a call, and not at
        // all if no unfinished task asks for it.
        int? power = null;
        foreach (var list in Game.Features.SelectMany(feature => feature.TaskLists(player))) list.Count(player.Deeds, Reached);
        // Cleared only after the last list, since all of them read the same deeds; left in place,
        // they would count again next time.
        player.Deeds.Clear();

        // A number replaces the stored count if it is higher, while null makes the list add up the
        // matching deeds. With 3 stored and a target of 10, a ClearedLevel of 5 gives 5; two
        // matching deeds of one time each give 3 + 2 = 5. A hero_level task without a least grade
        // falls through to null.
        int? Reached(TaskCondition condition) => condition switch
        {
            { Kind: Stage } => player.ClearedLevel,
            { Kind: Power } => power ??= PowerOf(player, FormationType.Pve),
            // A hero who has the level already could not be trained to it again.
            { Kind: "hero_level", LeastGrade: > 0 } => player.Bag.Items.Count(item => item.Count > 0
                && ItemHelper.GetItemType(item.TempID) == ItemHelper.ITEM_TYPE_HERO && item.Level >= condition.LeastGrade),
            _ => null,
        };
    }

    TaskList OrdersOf(Player player, int type)
    {
        var progress = type == Daily ? player.DailyTasks : player.WeeklyTasks;
        var tasks = TableManager.GetTask().Values.Where(task => task.TaskType == type).Select(TaskRule.Of);
        var boxes = TableManager.GetTaskPoint().Values.Where(box => box.RewardType == type).Select(TaskBox.Of);
        // Within empties the stored progress once the day or week has changed, so a period begins
        // anew when its list is first built, and points and unclaimed boxes of the old one are
        // gone.
        return new TaskList(progress.Within(PeriodOf(type), Now), tasks, boxes)
        {
            Changed = changed => Push("logic-task_update", new S2C_TaskUpdate { Tasks = { changed } }),
        };
    }

    LoopTask Describe(Player player, int type) =>
        OrdersOf(player, type).Describe(PeriodOf(type).StartAt(Now), PeriodOf(type).EndAt(Now));

    static Period PeriodOf(int type) => type == Daily ? Period.Day : Period.Week;
}
