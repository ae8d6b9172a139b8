/*
 * Shows either the daily or the weekly cycle, and mType alone decides which. Clicks and
 * notifications, registered once, lead to Show or to its halves ShowPoints and ShowTasks, which
 * read the cycle afresh from TaskDataManager at each call. Claims are sent through TaskDataProxy,
 * and nothing here changes a task or a score itself. A tick each second asks for a new list once
 * the shown cycle is over.
 */
using System.Numerics;
using Logic;
using OrvEngine;
using OrvTable;
using static OrvGame.GameConstant;

namespace OrvGame;

/// <summary>Lists the orders of one cycle under its points, and claims tasks and boxes.</summary>
public sealed class TaskUIMediator : UIBaseMediator<TaskUI>
{
    const int FlyingPoints = 3, MostSecondsBetweenAsks = 30;
    const float TipAboveBox = 0.8f;

    int mType = TASK_TYPE_DAILY;
    int mSecondsToAsk, mSecondsBetweenAsks;

    static TaskDataManager Manager => TaskDataManager.Instance;

    LoopTask Cycle => Manager.GetTaskData(mType);

    public override void OnRegister()
    {
        View.closeBtn.OnClickWithSound(View.CloseUI);
        View.dailyBtn.button.OnClickWithSound(() => Switch(TASK_TYPE_DAILY, "task_daily"));
        View.weekBtn.button.OnClickWithSound(() => Switch(TASK_TYPE_WEEKLY, "task_weekliy"));
        On(ApplicationFacade.TASK_UI_REFLUSH, Refresh);
        On(ApplicationFacade.TASK_UI_UPDATE_PROGRESS_DATA, Refresh);
        On(ApplicationFacade.TASK_UI_REFLUSH_NOTBAR, () => ShowTasks(fromTop: false));
        On(ApplicationFacade.TASK_UI_REFLUSH_PROGRESS, ShowPoints);
        // Cycle is read when the callback runs, not when the points set out, so the bar fills to
        // the score held at that moment.
        On<ScoreAniData>(ApplicationFacade.TASK_UI_SCORE_ANI,
            won => won.FlyTo(View.progressBar, FlyingPoints, () => View.progressBar.FillTo(Cycle.Score), ShowPoints));
        On<NTFRewardTipsVO>(ApplicationFacade.TASK_UI_SHOW_NTF_TIPS, View.ntfRewardTips.Show);
        On(ApplicationFacade.EVERY_ONE_SECOND_NOTIFICATION, AskWhenOver);
    }

    protected override void OnOpened()
    {
        View.ntfRewardTips.Object.Active = false;
        (mSecondsToAsk, mSecondsBetweenAsks) = (0, 1);
        mType = TASK_TYPE_DAILY;
    }

    protected override void Refresh() => Show(fromTop: IsOpening);

    void Switch(int type, string clickName)
    {
        // A press on the tab already shown neither scrolls the list back to its top nor is
        // tracked.
        if (type == mType) return;
        mType = type;
        Show(fromTop: true);
        TrackingManager.Instance.TrackingClick(clickName);
    }

    void Show(bool fromTop)
    {
        View.dailyBtn.Refresh(unlocked: true, selected: mType == TASK_TYPE_DAILY);
        View.weekBtn.Refresh(unlocked: true, selected: mType == TASK_TYPE_WEEKLY);
        ShowPoints();
        ShowTasks(fromTop);
    }

    void ShowPoints()
    {
        ViewHelper.ChangeSpriteTexture(View.progressBar.iconImage, PointKind.OfCycle(mType).Icon);
        View.progressBar.Show(Cycle.Score, TaskDataManager.GetTaskPoints(mType).ConvertAll(ChestOf));
    }

    void ShowTasks(bool fromTop)
    {
        View.scrollContent.Fill(TaskInfo.InOrder(Cycle.Tasks), (TaskBar row, TaskItem task) => row.UpdateData(task, View, () =>
        {
            // Set before the request goes out, so that the place is known whenever the reply
            // comes.
            Manager.ScorePos = row.item.Transform.Position;
            TaskDataProxy.Instance.TaskComplete(task.ID);
        }), fromTop);
        if (mType == TASK_TYPE_DAILY) View.retainText.RunAsClock(Cycle.EndAt, "ui_common_end_08");
        else View.retainText.Run(Cycle.EndAt, StringHelper.FormatDynamicDHM);
    }

    PointChest ChestOf(Tab_TaskPoint box)
    {
        // Read once for the chest and its explanation together; after a change of state ShowPoints
        // must build the chests again.
        var state = TaskDataManager.StateOf(Cycle, box);
        return new(box.Condition, state, box.Reward, () => TaskDataProxy.Instance.TaskGetBoxReward(box))
        {
            ClickLog = "task_chest_" + box.Id,
            Explain = state == ClaimState.Running && box.OpenCondition != ""
                ? ShowCondition : _ => PointChest.ExplainFirst(box.Reward),
        };

        void ShowCondition(RectTransform cell) => Notify(ApplicationFacade.TASK_UI_SHOW_NTF_TIPS,
            new NTFRewardTipsVO(box.Id, cell.Position + Vector3.UnitY * TipAboveBox));
    }

    // Quietly, and less and less often while no new list comes.
    void AskWhenOver()
    {
        // While the cycle runs, both numbers are reset at each tick. The first tick after its end
        // takes 0 to -1 and asks at once; the next waits are 1, 2, 4, 8, 16 and then 30 seconds.
        if (Cycle.EndAt > PlayerProxy.Instance.GetTimeStamp()) (mSecondsToAsk, mSecondsBetweenAsks) = (0, 1);
        else if (--mSecondsToAsk <= 0)
        {
            // The wait is taken before it is doubled; the other way round, the first wait would be
            // 2 seconds.
            mSecondsToAsk = mSecondsBetweenAsks;
            mSecondsBetweenAsks = Math.Min(2 * mSecondsBetweenAsks, MostSecondsBetweenAsks);
            TaskDataProxy.Instance.FetchTask(Sending.Background);
        }
    }
}
