/*
 * Shows the targets of one day at a time, and mCurrentDay is the only state kept here. Tabs,
 * notifications and Refresh all lead to Choose, which draws the points, the tabs and the list from
 * SevenDayDataManager. Claims go out through ActivityDataProxy. When the manager has booked a
 * change it sends ACTIVITY_SEVEN_UI_REFLUSH, which draws the chosen day again.
 */
using Logic;

namespace OrvGame;

/// <summary>Lists the targets of the chosen day under the points of all, and claims tasks and chests.</summary>
public sealed class SevenDayTaskUIMediator : UIBaseMediator<SevenDayTaskUI>
{
    int mCurrentDay = 1;

    static SevenDayDataManager Manager => SevenDayDataManager.Instance;

    /// <summary>
    /// ShowDays has no check of its own, and GetToday would throw without data.
    /// </summary>
    protected override bool IsListening => base.IsListening && Manager.Data != null;

    public override void OnRegister()
    {
        foreach (var (index, tab) in View.dayList.Index())
        {
            // Tabs are counted from 0 and days from 1: the tab at index 0 chooses day 1.
            var day = index + 1;
            tab.button.OnClickWithSound(() => Choose(day, fromTop: true), "training_ground_daily_routine_" + day);
            tab.disableBtn.OnClickWithSound(() => Toast("ui_activity_seven_target_tips_01"));
        }
        // A notification that names no day keeps the chosen one and the place in the list.
        On<int?>(ApplicationFacade.ACTIVITY_SEVEN_UI_REFLUSH, day => Choose(day ?? mCurrentDay, fromTop: false));
        On(ApplicationFacade.ACTIVITY_SEVEN_RED_REFLUSH, ShowDays);
        On<ScoreAniData>(ApplicationFacade.ACTIVITY_SEVEN_EXP_ANI, won => won.FlyTo(View.progressBar, won.Score));
    }

    protected override void OnOpened() => mCurrentDay = 1;

    protected override void Refresh() => Choose(mCurrentDay, fromTop: IsOpening);

    void Choose(int day, bool fromTop)
    {
        // The manager drops its data when the activity is removed; the page then stays as it was
        // last drawn.
        if (Manager.Data is not { } targets) return;
        mCurrentDay = day;
        // Noted before ShowDays runs, which would otherwise still put a red dot on the tab just
        // chosen.
        Manager.NoteViewed(day);
        (View.firstBanner.Active, View.secondBanner.Active) = (!Manager.isNew, Manager.isNew);
        View.timeText.Run(targets.EndAt);
        View.progressBar.evenSteps = Manager.isNew;
        View.progressBar.Show(targets.Score, [.. Manager.Chests.Select(ChestOf)]);
        ShowDays();
        View.scrollContent.Fill(TaskInfo.InOrder(Manager.GetTodayTask(day)),
            (SevenDayBar row, TaskItem task) => row.UpdateData(task, () => Go(task), () => Claim(task, row)), fromTop);
    }

    void ShowDays()
    {
        foreach (var (index, tab) in View.dayList.Index())
        {
            var day = index + 1;
            // On day 3 the tabs 1 to 3 have come; later ones show no red dot, even if a task of
            // theirs could be claimed.
            var hasCome = day <= Manager.GetToday();
            tab.SetText(I18N.T("activity_seven_target_lab_02", "num", $" {day}"));
            tab.Refresh(hasCome, day == mCurrentDay);
            if (day == mCurrentDay) tab.Selected();
            else tab.UnSelected();
            tab.RedPointVisible(hasCome && (!Manager.IsViewed(day)
                || Manager.GetTodayTask(day).Any(task => task.State() == ClaimState.Claimable)));
        }
    }

    // The chests of the first set explain their first item, those of the second show all in a bubble.
    static PointChest ChestOf(SevenDayChest chest) =>
        new(chest.Condition, Manager.StateOf(chest), chest.Reward, () => ActivityDataProxy.Instance.TaskGetBoxReward(chest))
        {
            ClickLog = "training_ground_chest_" + chest.Id,
            Look = chest.RewardIcon is { } icon ? ($"activity_day7_chest{icon}_close", $"activity_day7_chest{icon}_open") : null,
            Item = chest.RewardIcon == null ? ItemHelper.ParseItemStrToListItem(chest.Reward)[0] : null,
            Explain = chest.RewardIcon == null ? _ => PointChest.ExplainFirst(chest.Reward) : null,
        };

    void Go(TaskItem task)
    {
        TrackingManager.Instance.TrackingClick("training_ground_go");
        Guide.CheckPoint(GuideStep.SevenDay);
        // The row is there, because InOrder leaves out tasks without one.
        TaskInfo.Find(task.ID)!.Go(View.Object.GetInParents<ActivityMainUI>()!);
    }

    static void Claim(TaskItem task, SevenDayBar row)
    {
        TrackingManager.Instance.TrackingClick("training_ground_claim");
        Guide.CheckPoint(GuideStep.SevenDay);
        // TaskCompleteResponse reads this when the reply comes, so it must be set before the
        // request is sent.
        Manager.ScorePos = row.item.Transform.Position;
        ActivityDataProxy.Instance.TaskComplete(task.ID);
    }
}
