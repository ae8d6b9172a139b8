/*
 * Checks that the boxes of the task bars are in order and can be reached with the points that
 * tasks give, and that sign-in and the seven-day targets have the rows their readers count on.
 */
namespace OrvTests;

// Tasks and their points, and the sign-in.
public sealed partial class ContentTests
{
    const string Points = "nobody can earn so many points.";

    [Fact]
    public void The_rows_of_tasks_fit_their_readers()
    {
        Forbid("activity_sign", Gap, Uncounted(sTable.ActivitySignById));
        Forbid("task_point", "the boxes of a bar are sorted 1, 2, 3 .. by their points.", sTable.TaskPointById.Values
            .GroupBy(row => row.RewardType)
            .SelectMany(bar => bar.OrderBy(row => row.Condition).Where((row, index) => row.Sort != index + 1)));
        // Only tasks of the bar's own type count. If they give 100 points together, a box at 100
        // passes and one at 110 is reported.
        Forbid("task_point", Points, sTable.TaskPointById.Values.Where(row => row.Condition
            > sTable.TaskById.Values.Where(task => task.TaskType == row.RewardType).Sum(task => task.IntegralReward)));
        Forbid("activity_seven_target_task_point", Points, sTable.ActivitySevenTargetTaskPointById.Values
            .Where(row => row.Condition > sTable.ActivitySevenTargetTaskById.Values.Sum(task => task.IntegralReward)));
        // TakeLast depends on the order of rows; an empty table reports nothing.
        Forbid("activity_seven_target_task", "the last row tells how many days there are.",
            sTable.ActivitySevenTargetTaskById.Values.TakeLast(1).Where(row => row.UnlockDays != 7));
    }
}
