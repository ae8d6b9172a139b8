using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>The page of the seven-day targets.</summary>
public sealed class SevenDayTaskUI : UISubPage
{
    public Countdown timeText;
    public PointBar progressBar;
    public List<SingleToggleSevenButton> dayList;
    public LoopList scrollContent;

    /// <summary>The pictures of the first and of the second set.</summary>
    public SceneObject firstBanner, secondBanner;
}

/// <summary>A target. It pays points and items, and its numbers may be large.</summary>
public sealed class SevenDayBar : TaskRow
{
    public void UpdateData(TaskItem data, Action go, Action claim)
    {
        var task = TaskInfo.Find(data.ID)!;
        var target = StringUtils.ToShort(task.Target);
        ShowPoints(PointKind.SevenDay.Icon, PointKind.SevenDay.Quality, task.IntegralReward, task.Reward);
        ShowProgress(I18N.T(task.Name, "num", target), data.Count, task.Target);
        progressText.Value = $"{StringUtils.ToShort(Math.Min(data.Count, task.Target))}/{target}";
        ShowState(data.State(), go, claim);
    }
}
