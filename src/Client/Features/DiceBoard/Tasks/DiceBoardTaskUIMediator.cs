/*
 * Shows either the daily or the weekly tasks of the board, as mType says. Flush marks the chosen
 * tab and fills the list from the proxy; it runs on a switch of tabs and on each refresh. Only a
 * switch or the opening scrolls to the top, so a refresh after a claim keeps the reader's place.
 */
using Logic;
using static OrvGame.GameConstant;

namespace OrvGame;

/// <summary>Lists one kind of the board's tasks, and claims them.</summary>
public sealed class DiceBoardTaskUIMediator : BoardPopupMediator<DiceBoardTaskUI>
{
    int mType;

    public override void OnRegister()
    {
        base.OnRegister();
        View.closeBtn.OnClickWithSound(View.CloseUI);
        View.dailyBtn.button.OnClickWithSound(() => Switch(TASK_TYPE_DICE_DAILY));
        View.weekBtn.button.OnClickWithSound(() => Switch(TASK_TYPE_DICE_ACTIVITY));
        On(ApplicationFacade.DICE_BOARD_TASK_REFRESH, Refresh);
    }

    protected override void OnOpened() => mType = TASK_TYPE_DICE_DAILY;

    protected override void Refresh() => Flush(fromTop: IsOpening);

    /// <summary>
    /// The type to send comes from the task's table row. Nothing is redrawn here: the proxy sends
    /// its task news right after this callback, and that runs Refresh.
    /// </summary>
    static void Claim(TaskItem task) =>
        Board.C2S_DiceCompleteTaskClaim(TableManager.GetActivityTaskByID(task.ID)!.TaskType, task.ID, reply =>
        {
            UIManager.Instance.ShowGain<CommonRewardUI>(reply.RewardItems);
            Notify(ApplicationFacade.DICE_BOARD_DICENUMBER_INFO_FRESH);
        });

    void Switch(int type)
    {
        // A press on the tab already chosen changes nothing, so the list is not thrown back to its
        // top.
        if (type == mType) return;
        mType = type;
        Flush(fromTop: true);
    }

    void Flush(bool fromTop)
    {
        View.dailyBtn.Refresh(unlocked: true, selected: mType == TASK_TYPE_DICE_DAILY);
        View.weekBtn.Refresh(unlocked: true, selected: mType != TASK_TYPE_DICE_DAILY);
        // Here finished and claimed tasks go by their sort numbers too.
        var tasks = TaskInfo.InOrder(Board.TasksOf(mType).OrderBy(task => TaskInfo.Find(task.ID)?.Sort));
        View.scrollContent.Fill(tasks, (TaskBar row, TaskItem task) => row.UpdateData(task, View, () => Claim(task)), fromTop);
    }
}
