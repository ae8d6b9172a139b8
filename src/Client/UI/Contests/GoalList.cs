using OrvEngine;

namespace OrvGame;

/// <summary>The goals of a season.</summary>
public sealed class GoalList : Component
{
    public LoopList list;

    /// <summary>While the player takes no part in a running season, the rows offer nothing.</summary>
    public void Show(IEnumerable<ContestGoal> goals, bool isRunning, Action go, Action<int> claim,
        bool fromTop = true) =>
        list.Fill(ContestGoal.InOrder(goals), (TaskRow row, ContestGoal goal) =>
        {
            row.ShowReward(goal.Reward);
            row.ShowProgress(goal.Text, goal.State == ClaimState.Running ? goal.Count : goal.Target, goal.Target);
            row.ShowState(isRunning ? goal.State : null, go, () => claim(goal.Id));
        }, fromTop);
}
