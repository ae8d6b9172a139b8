using OrvEngine;

namespace OrvGame;

/// <summary>Something to reach within a contest's season, and what it pays.</summary>
public sealed record ContestGoal(int Id, string Text, int Count, int Target, string Reward, ClaimState State)
{
    /// <summary>From a task, whose states count from 0, and its row, whose condition is "[[kind,target]]".</summary>
    public static ContestGoal OfTask(int id, int state, int count, string textKey, string condition, string reward)
    {
        var target = ItemHelper.ParseItemStrToIntList(condition)[0][1];
        return new(id, I18N.T(textKey, "num", target), count, target, reward, ClaimState.Running + state);
    }

    /// <summary>What can be claimed comes first, what has been claimed last.</summary>
    public static List<ContestGoal> InOrder(IEnumerable<ContestGoal> goals) =>
        [.. goals.OrderBy(goal => (goal.State == ClaimState.Claimed, goal.State != ClaimState.Claimable, goal.Id))];
}
