using Logic;

namespace OrvGame;

/// <summary>The row of an order or of a task of the board, and of any task on the strip that announces it.</summary>
public sealed class TaskBar : TaskRow
{
    /// <summary>As a row of a list. Its Go button closes the form that holds the list.</summary>
    public void UpdateData(TaskItem data, UIBase form, Action claim)
    {
        var task = Describe(data);
        ShowState(data.State(), go: () =>
        {
            task.Go(form);
            TrackingManager.Instance.TrackingClick("task_go");
        }, claim: () =>
        {
            claim();
            TrackingManager.Instance.TrackingClick("task_claim");
        });
    }

    /// <summary>Done, with the bar where it stood before.</summary>
    public void ShowAsTip(TaskAniData tip)
    {
        progressBar.Value = (float)tip.PreProgress / Describe(tip.Item).Target;
        ShowState(ClaimState.Claimed);
    }

    TaskInfo Describe(TaskItem data)
    {
        var task = TaskInfo.Find(data.ID)!;
        if (task.Points is { } points) ShowPoints(points.Icon, points.Quality, task.IntegralReward);
        else ShowReward(task.Reward);
        ShowProgress(I18N.T(task.Name, "num", task.Target), data.Count, task.Target);
        return task;
    }
}
