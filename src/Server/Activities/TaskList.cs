using Logic;

namespace OrvServer;

/// <summary>Tasks with their boxes, and how far one player has come with them.</summary>
sealed class TaskList(TaskPeriod progress, IEnumerable<TaskRule> tasks, IEnumerable<TaskBox> boxes)
{
    /// <summary>Tells the client of the tasks whose count has changed.</summary>
    public Action<List<TaskItem>> Changed { get; init; } = _ => { };

    /// <summary>The present day of a list whose tasks open day by day. Those of later days count already.</summary>
    public int Day { get; init; }

    public TaskPeriod Progress => progress;

    public IEnumerable<TaskItem> Items => tasks.Select(StateOf);

    /// <summary>Counts deeds. For what is reached rather than done, such as a stage, the function gives the count.</summary>
    public void Count(IReadOnlyList<Deed> deeds, Func<TaskCondition, int?> reached)
    {
        var changed = new List<TaskItem>();
        foreach (var task in tasks)
        {
            var (condition, before) = (task.Condition, progress.Counts.GetValueOrDefault(task.Id));
            if (before >= condition.Target) continue;
            var after = reached(condition) ?? before + deeds.Where(condition.Counts).Sum(deed => (long)deed.Times);
            if (after <= before) continue;
            progress.Counts[task.Id] = (int)Math.Min(after, condition.Target);
            changed.Add(StateOf(task));
        }
        if (changed.Count > 0) Changed(changed);
    }

    public IEnumerable<TaskRule> Claimable =>
        tasks.Where(task => task.Day <= Day && StateOf(task).Completed == (int)ClaimState.Claimable);

    public bool CanClaim(string id) => Claimable.Any(task => task.Id == id);

    /// <summary>Adds the task's points; its items are the caller's to give.</summary>
    public TaskRule ClaimTask(string id)
    {
        if (!CanClaim(id)) throw new Refusal("The task has nothing to claim");
        var task = tasks.First(task => task.Id == id);
        progress.ClaimedTasks.Add(task.Id);
        progress.Score += task.Points;
        return task;
    }

    public TaskBox ClaimBox(string id)
    {
        var box = boxes.FirstOrDefault(box => box.Id == id);
        if (box == null || StateOf(box) != RewardState.Reached) throw new Refusal("The box has nothing to claim");
        progress.ClaimedBoxes.Add(box.Id);
        return box;
    }

    public LoopTask Describe(long beginAt, long endAt) => new()
    {
        BeginAt = beginAt, EndAt = endAt, Score = progress.Score, Tasks = { Items },
        Chests = { boxes.OrderBy(box => box.Position).Select(box => (int)StateOf(box)) },
    };

    TaskItem StateOf(TaskRule task)
    {
        var count = progress.Counts.GetValueOrDefault(task.Id);
        return new TaskItem
        {
            ID = task.Id, Count = count,
            Completed = (int)(progress.ClaimedTasks.Contains(task.Id) ? ClaimState.Claimed
                : count >= task.Condition.Target ? ClaimState.Claimable : ClaimState.Running),
        };
    }

    RewardState StateOf(TaskBox box) => RewardState.Of(progress.Score >= box.Points, progress.ClaimedBoxes.Contains(box.Id));
}
