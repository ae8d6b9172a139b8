using Logic;

namespace OrvGame;

/// <summary>A task that has just reached its target, and its count before that.</summary>
public sealed record TaskAniData(TaskItem Item, int PreProgress);

/// <summary>What all lists of tasks have in common.</summary>
public static class TaskLists
{
    public static ClaimState State(this TaskItem task) => (ClaimState)task.Completed;

    /// <summary>For what is claimed by reaching a number.</summary>
    public static ClaimState StateOf(bool reached, bool claimed) =>
        claimed ? ClaimState.Claimed : reached ? ClaimState.Claimable : ClaimState.Running;

    /// <summary>
    /// What can be claimed, then what is running, then what was claimed. Running ones go by their sort number, the others keep
    /// their order; any other state is left out.
    /// </summary>
    public static List<T> InOrder<T>(IReadOnlyCollection<T> tasks, Func<T, ClaimState> stateOf, Func<T, int> sortOf) =>
    [
        .. tasks.Where(task => stateOf(task) == ClaimState.Claimable),
        .. tasks.Where(task => stateOf(task) == ClaimState.Running).OrderBy(sortOf),
        .. tasks.Where(task => stateOf(task) == ClaimState.Claimed),
    ];

    public static List<TaskItem> InOrder(IReadOnlyCollection<TaskItem> tasks, Func<TaskItem, int> sortOf) =>
        InOrder(tasks, State, sortOf);

    /// <summary>
    /// Merges pushed progress into the tasks that are held, and announces each one that reaches its target by it.
    /// </summary>
    public static void MergePush(IEnumerable<TaskItem> held, IEnumerable<TaskItem> pushed, Func<TaskItem, int> targetOf)
    {
        foreach (var update in pushed)
        {
            if (held.FirstOrDefault(task => task.ID == update.ID) is not { } task) continue;
            var target = targetOf(task);
            if (task.Count < target && update.Count >= target)
                Notify(ApplicationFacade.TASK_UI_TIP, new TaskAniData(update, task.Count));
            task.MergeFrom(update);
        }
    }
}
