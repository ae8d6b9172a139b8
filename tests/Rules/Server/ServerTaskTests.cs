using Logic;
using OrvGame;
using OrvServer;

namespace OrvTests;

/// <summary>What counts for a task, and when its points and boxes can be claimed.</summary>
public class ServerTaskTests
{
    static readonly TaskRule Merges = new("merges", new("merge", "", LeastGrade: 3, Target: 2), Points: 0, "");
    static readonly TaskRule Fights = new("fights", new("battle", "tower", LeastGrade: 0, Target: 1), Points: 20, "", Day: 2);
    static readonly TaskBox Box = new("box", Position: 1, Points: 20, "");

    [Theory]
    [InlineData("merge", "", 3, 1, "merges 1 1")]
    [InlineData("merge", "", 4, 5, "merges 2 2")] // no more than the task asks for
    [InlineData("merge", "", 2, 1, "")]
    [InlineData("battle", "tower", 0, 1, "fights 1 2")]
    [InlineData("battle", "stage", 0, 1, "")]
    public void Deeds_count_for_the_tasks_that_name_them(string kind, string detail, int grade, int times, string changed)
    {
        List<TaskItem> told = [];
        var list = new TaskList(new TaskPeriod(), [Merges, Fights], []) { Changed = told.AddRange };
        list.Count([new Deed(kind, detail, grade, times)], _ => null);
        Assert.Equal(changed, string.Join(", ", told.Select(task => $"{task.ID} {task.Count} {task.Completed}")));
    }

    [Fact]
    public void Points_and_boxes_are_claimed_in_turn_and_once()
    {
        var progress = new TaskPeriod();
        var list = new TaskList(progress, [Fights], [Box]) { Day = 2 };
        Assert.Throws<Refusal>(() => list.ClaimTask("fights"));
        list.Count([new Deed("battle", "tower")], _ => null);
        Assert.Throws<Refusal>(() => new TaskList(progress, [Fights], [Box]) { Day = 1 }.ClaimTask("fights"));
        Assert.Throws<Refusal>(() => list.ClaimBox("box"));
        Assert.Equal(20, list.ClaimTask("fights").Points);
        Assert.Throws<Refusal>(() => list.ClaimTask("fights"));
        list.ClaimBox("box");
        Assert.Throws<Refusal>(() => list.ClaimBox("box"));
        var shown = list.Describe(0, 1);
        Assert.Equal((20, 3, 2), (shown.Score, shown.Tasks[0].Completed, shown.Chests[0]));
    }

    [Fact]
    public void A_login_counts_once_a_day()
    {
        using var game = new ServerGame();
        foreach (var hours in (int[])[0, 0, 1, 24, 0])
        {
            game.Clock.Now += TimeSpan.FromHours(hours);
            game.Login();
            game.Refusal("logic-task_event_collector", new C2S_TaskEventCollector { EventType = "player:log_in" });
        }
        Assert.Equal(2, game.Saved.WeeklyTasks.Counts["tw_01"]);
    }

    [Fact]
    public void A_feature_only_declares_its_list_and_stage_and_power_count_as_they_stand()
    {
        const int AllThreeShares = 30; // of 1 % each
        using var game = new ServerGame(player =>
        {
            player.ClearedLevel = 4;
            player.Bag.Add([(2400001, AllThreeShares)], 0);
        }, with: [typeof(Targets)]);
        game.Ask("logic-finish_level", new C2S_FinishLevel { LevelIdx = 5, IsSucessed = true }, S2C_FinishLevel.Parser);

        var counts = game.Feature<Targets>().Progress.Counts;
        Assert.Equal((5, 110, 1), (counts["stage"], counts["power"], counts["win"]));
    }

    [Fact]
    public void Every_authored_task_asks_for_something_that_is_counted()
    {
        using var tables = TableManager.Use(PackedContent.ServerTables.Rules);
        TaskRule[] tasks =
        [
            .. TableManager.GetTask().Values.Select(TaskRule.Of),
            .. TableManager.GetActivityTask().Values.Select(TaskRule.Of),
            .. TableManager.GetActivitySevenTargetTask().Values.Select(TaskRule.Of),
            .. TableManager.GetActivitySevenTargetTaskNew().Values.Select(TaskRule.Of),
        ];
        string[] counted = [.. Deed.Kinds, TaskHandlers.Stage, TaskHandlers.Power];
        Assert.All(tasks, task => Assert.Contains(task.Condition.Kind, counted));
    }

    class Targets : Handlers
    {
        static readonly string[] Kinds = ["stage", "power", "win"];

        public TaskPeriod Progress { get; } = new();

        public override IEnumerable<TaskList> TaskLists(Player player) =>
            [new(Progress, Kinds.Select(kind => new TaskRule(kind, new(kind, "", 0, Target: 1000), 0, "")), [])];
    }
}
