using System.Globalization;
using OrvTable;

namespace OrvServer;

/// <summary>What a task asks for: so many deeds of a kind, which a detail may narrow and of at least some grade.</summary>
record TaskCondition(string Kind, string Detail, int LeastGrade, int Target)
{
    public static TaskCondition Of(string kind, string detail, string leastGrade, int target) =>
        new(kind, detail, leastGrade == "" ? 0 : int.Parse(leastGrade, CultureInfo.InvariantCulture), target);

    public bool Counts(Deed deed) => deed.Kind == Kind && (Detail == "" || deed.Detail == Detail) && deed.Grade >= LeastGrade;
}

/// <summary>A task, whichever table it stands in; it can be claimed from its day of the list on.</summary>
record TaskRule(string Id, TaskCondition Condition, int Points, string Reward, int Day = 0)
{
    public static TaskRule Of(Tab_Task row) => new(row.Id,
        TaskCondition.Of(row.ConditionType, row.ConditionSubtype, row.ConditionParameter, row.ConditionTargets),
        row.IntegralReward, row.Reward);

    public static TaskRule Of(Tab_ActivityTask row) => new(row.Id,
        TaskCondition.Of(row.ConditionType, row.ConditionSubtype, row.ConditionParameter, row.ConditionTargets),
        row.IntegralReward, row.Reward);

    public static TaskRule Of(Tab_ActivitySevenTargetTask row) => new(row.Id,
        TaskCondition.Of(row.ConditionType, row.ConditionSubtype, row.ConditionParameter, row.ConditionTargets),
        row.IntegralReward, row.Reward, row.UnlockDays);

    public static TaskRule Of(Tab_ActivitySevenTargetTaskNew row) => new(row.Id,
        TaskCondition.Of(row.ConditionType, row.ConditionSubtype, row.ConditionParameter, row.ConditionTargets),
        row.IntegralReward, row.Reward, row.UnlockDaysClient);
}

/// <summary>A box for the points of a list of tasks; its position counts from 1.</summary>
record TaskBox(string Id, int Position, int Points, string Reward)
{
    public static TaskBox Of(Tab_TaskPoint row) => new(row.Id, row.Sort, row.Condition, row.Reward);

    public static TaskBox Of(Tab_ActivitySevenTargetTaskPoint row) => new(row.Id, row.Sort, row.Condition, row.Reward);

    public static TaskBox Of(Tab_ActivitySevenTargetTaskPointNew row) => new(row.Id, row.Sort, row.Condition, row.Reward);
}
