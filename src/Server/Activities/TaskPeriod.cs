using System.Globalization;
using Logic;
using OrvGame;
using OrvTable;

namespace OrvServer;

/// <summary>The tasks of one day or one week: what was done, and which rewards were taken.</summary>
class TaskPeriod
{
    const int Running = 1, Finished = 2, Claimed = 3;
    const int BoxReached = 1, BoxClaimed = 2;

    public long Number { get; set; } // of the day or week
    public int Score { get; set; }
    public Dictionary<string, int> Counts { get; set; } = [];
    public HashSet<string> ClaimedTasks { get; set; } = [];
    public HashSet<string> ClaimedBoxes { get; set; } = [];

    // Those tasks whose count has changed.
    public List<TaskItem> Count(IEnumerable<Deed> deeds, IEnumerable<Tab_Task> tasks)
    {
        var changed = new List<TaskItem>();
        foreach (var task in tasks)
        {
            var before = Counts.GetValueOrDefault(task.Id);
            var done = deeds.Where(deed => Matches(task, deed)).Sum(deed => (long)deed.Times);
            var after = (int)Math.Min(before + done, task.ConditionTargets);
            if (after <= before) continue;
            Counts[task.Id] = after;
            changed.Add(StateOf(task));
        }
        return changed;
    }

    public int ClaimTask(Tab_Task task)
    {
        if (StateOf(task).Completed != Finished) throw new Refusal($"{task.Id} has nothing to claim");
        ClaimedTasks.Add(task.Id);
        Score += task.IntegralReward;
        return task.IntegralReward;
    }

    public void ClaimBox(Tab_TaskPoint box)
    {
        if (StateOf(box) != BoxReached) throw new Refusal($"{box.Id} has nothing to claim");
        ClaimedBoxes.Add(box.Id);
    }

    public LoopTask Describe(long beginAt, long endAt, IEnumerable<Tab_Task> tasks, IEnumerable<Tab_TaskPoint> boxes) => new()
    {
        BeginAt = beginAt, EndAt = endAt, Score = Score, Tasks = { tasks.Select(StateOf) }, Chests = { boxes.Select(StateOf) },
    };

    TaskItem StateOf(Tab_Task task)
    {
        var count = Counts.GetValueOrDefault(task.Id);
        return new TaskItem
        {
            ID = task.Id, Count = count,
            Completed = ClaimedTasks.Contains(task.Id) ? Claimed : count >= task.ConditionTargets ? Finished : Running,
        };
    }

    int StateOf(Tab_TaskPoint box) => ClaimedBoxes.Contains(box.Id) ? BoxClaimed : Score >= box.Condition ? BoxReached : 0;

    // The parameter is the least colour or rank that counts.
    static bool Matches(Tab_Task task, Deed deed) => task.ConditionType == deed.Kind
        && (task.ConditionSubtype == "" || task.ConditionSubtype == deed.Detail)
        && (task.ConditionParameter == "" || int.Parse(task.ConditionParameter, CultureInfo.InvariantCulture) <= deed.Grade);
}
