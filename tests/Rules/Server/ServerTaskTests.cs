using OrvServer;
using OrvTable;

namespace OrvTests;

/// <summary>What counts for a task, and when its points and boxes can be claimed.</summary>
public class ServerTaskTests
{
    static readonly Tab_Task Merges = new()
    {
        Id = "merges", ConditionType = "merge", ConditionParameter = "3", ConditionTargets = 2,
    };
    static readonly Tab_Task Fights = new()
    {
        Id = "fights", ConditionType = "battle", ConditionSubtype = "tower", ConditionTargets = 1, IntegralReward = 20,
    };
    static readonly Tab_TaskPoint Box = new() { Id = "box", Condition = 20 };

    [Theory]
    [InlineData("merge", "", 3, 1, "merges 1 1")]
    [InlineData("merge", "", 4, 5, "merges 2 2")] // no more than the task asks for
    [InlineData("merge", "", 2, 1, "")]
    [InlineData("battle", "tower", 0, 1, "fights 1 2")]
    [InlineData("battle", "stage", 0, 1, "")]
    public void Deeds_count_for_the_tasks_that_name_them(string kind, string detail, int grade, int times, string changed)
    {
        var tasks = new TaskPeriod().Count([new Deed(kind, detail, grade, times)], [Merges, Fights]);
        Assert.Equal(changed, string.Join(", ", tasks.Select(task => $"{task.ID} {task.Count} {task.Completed}")));
    }

    [Fact]
    public void Points_and_boxes_are_claimed_in_turn_and_once()
    {
        var period = new TaskPeriod();
        Assert.Throws<Refusal>(() => period.ClaimTask(Fights));
        period.Count([new Deed("battle", "tower")], [Fights]);
        Assert.Throws<Refusal>(() => period.ClaimBox(Box));
        Assert.Equal(20, period.ClaimTask(Fights));
        Assert.Throws<Refusal>(() => period.ClaimTask(Fights));
        period.ClaimBox(Box);
        Assert.Throws<Refusal>(() => period.ClaimBox(Box));
        var shown = period.Describe(0, 1, [Fights], [Box]);
        Assert.Equal((20, 3, 2), (shown.Score, shown.Tasks[0].Completed, shown.Chests[0]));
    }

    [Theory]
    [InlineData("2030-05-01T03:59:59Z", "2030-05-01T04:00:00Z", "2030-05-06T04:00:00Z")] // a Wednesday
    [InlineData("2030-05-01T04:00:00Z", "2030-05-02T04:00:00Z", "2030-05-06T04:00:00Z")]
    [InlineData("2030-05-06T03:59:59Z", "2030-05-06T04:00:00Z", "2030-05-06T04:00:00Z")]
    [InlineData("2030-05-06T04:00:00Z", "2030-05-07T04:00:00Z", "2030-05-13T04:00:00Z")]
    public void Days_and_weeks_turn_at_four(string now, string nextDay, string nextWeek)
    {
        var time = At(now);
        Assert.Equal(At(nextDay), GameDay.StartOfDay(GameDay.DayOf(time) + 1));
        Assert.Equal(At(nextWeek), GameDay.StartOfWeek(GameDay.WeekOf(time) + 1));

        static long At(string text) => DateTimeOffset.Parse(text).ToUnixTimeMilliseconds();
    }
}
