using Logic;

namespace OrvGame;

/// <summary>What screens need of a task's row, whichever table it stands in. No id stands in two of them.</summary>
/// <param name="Points">How its points look; none for a task that pays only items.</param>
public sealed record TaskInfo(
    string Name, int Target, int Sort, int IntegralReward, string Reward, JumpPageVo Way, PointKind? Points)
{
    /// <summary>The day of the seven-day targets on which it opens.</summary>
    public int Day { get; init; }

    public static TaskInfo? Find(string id)
    {
        if (TableManager.GetTaskByID(id) is { } order)
            return new(order.TaskName, order.ConditionTargets, order.Sort, order.IntegralReward, "",
                new(order.AdvanceView, order.AdvanceViewParm), PointKind.OfCycle(order.TaskType));
        if (TableManager.GetActivityTaskByID(id) is { } board)
            return new(board.TaskName, board.ConditionTargets, board.Sort, board.IntegralReward, board.Reward,
                new(board.AdvanceView, board.AdvanceViewParm), Points: null);
        if (TableManager.GetActivitySevenTargetTaskByID(id) is { } first)
            return new(first.TaskName, first.ConditionTargets, first.Sort, first.IntegralReward, first.Reward,
                new(first.AdvanceView, first.AdvanceViewParm), PointKind.SevenDay)
            { Day = first.UnlockDays };
        if (TableManager.GetActivitySevenTargetTaskNewByID(id) is { } second)
            return new(second.TaskName, second.ConditionTargets, second.Sort, second.IntegralReward, second.Reward,
                new(second.AdvanceView, second.AdvanceViewParm), PointKind.SevenDay)
            { Day = second.UnlockDaysClient };
        return null;
    }

    /// <summary>A task without a row is never reached.</summary>
    public static int TargetOf(TaskItem task) => Find(task.ID)?.Target ?? int.MaxValue;

    /// <summary>As every list shows them; tasks without a row are left out.</summary>
    public static List<TaskItem> InOrder(IEnumerable<TaskItem> tasks) =>
        TaskLists.InOrder([.. tasks.Where(task => Find(task.ID) != null)], task => Find(task.ID)!.Sort);

    /// <summary>Closes the screen that lists the task, and leads to where it is done.</summary>
    public void Go(UIBase from)
    {
        from.CloseUI();
        if (Way.link != "") Notify(Commands.JUMP_PAGE_COMMAND, Way);
    }
}
