namespace OrvServer;

/// <summary>What is kept of a list of tasks: what was done in its present period, and which rewards were taken.</summary>
class TaskPeriod
{
    public long Number { get; set; } // of the day or week
    public int Score { get; set; }
    public Dictionary<string, int> Counts { get; set; } = [];
    public HashSet<string> ClaimedTasks { get; set; } = [];
    public HashSet<string> ClaimedBoxes { get; set; } = [];

    /// <summary>Itself, begun anew if its period is over.</summary>
    public TaskPeriod Within(Period period, long now)
    {
        var number = period.NumberAt(now);
        if (Number != number) (Number, Score, Counts, ClaimedTasks, ClaimedBoxes) = (number, 0, [], [], []);
        return this;
    }
}
