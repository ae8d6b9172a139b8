using OrvEngine;

namespace OrvGame;

/// <summary>The orders of the day and of the week.</summary>
public sealed class TaskUI : UIPopup
{
    public Button closeBtn;
    public SingleToggleButton dailyBtn, weekBtn;
    public PointBar progressBar;
    public LoopList scrollContent;
    public Countdown retainText;
    public NTFRewardTips ntfRewardTips;

    public override void Close()
    {
        TrackingManager.Instance.TrackingGuide(Funnel.TasksLeft);
        TrackingManager.Instance.TrackingClick("task_back");
    }

    // The touch that sends the bubble away does not close the screen as well.
    protected override void OnLateUpdate()
    {
        if (ntfRewardTips.Object.Active) canCloseByClickBlackBgWhenPopu = false;
        else if (Input.Touches.Count == 0) canCloseByClickBlackBgWhenPopu = true;
    }
}
