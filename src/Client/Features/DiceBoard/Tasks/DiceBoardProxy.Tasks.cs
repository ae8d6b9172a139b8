/*
 * Holds the board's daily and weekly tasks and keeps them current in three ways: a full list from
 * the server, a claim, and pushed progress. Each way changes the held tasks first and ends in
 * TellOfTasks, which notifies listeners and renews the red dots. The dots are worked out from
 * these same lists.
 */
using Logic;

namespace OrvGame;

// The board's own tasks: those of the day, and those of the whole week.
public sealed partial class DiceBoardProxy
{
    /// <summary>
    /// Ids of the tasks whose claim is under way. An id must leave the set on success and on
    /// failure alike, or that task could not be claimed again.
    /// </summary>
    readonly HashSet<string> mClaiming = [];

    public List<TaskItem> dailyTaskItemList { get; private set; } = [];
    public List<TaskItem> activityTaskItemList { get; private set; } = [];

    public void C2S_DiceTaskListInfo() => Request.Send<S2C_DiceTaskList>(new C2S_DiceTaskList(), "dice_task_list", reply =>
    {
        // An empty list in the reply leaves the held one standing.
        if (reply.DailyTasks.Count > 0) dailyTaskItemList = [.. reply.DailyTasks];
        if (reply.ActivityTasks.Count > 0) activityTaskItemList = [.. reply.ActivityTasks];
        TellOfTasks();
    }, Sending.Uncovered);

    /// <summary>Nothing covers the screen meanwhile, so a second press for the same task is passed over.</summary>
    public void C2S_DiceCompleteTaskClaim(int taskType, string taskId, Action<S2C_DiceTaskComplete> callBack)
    {
        if (!mClaiming.Add(taskId)) return;
        var request = new C2S_DiceTaskComplete { TaskType = taskType, TaskID = taskId };
        Request.Send<S2C_DiceTaskComplete>(request, "dice_task_complete", reply =>
        {
            mClaiming.Remove(taskId);
            Player.Gain(reply.RewardItems);
            // The task is found by the reply's type and id and marked before the callback and the
            // news, so both already see it as claimed. A task no longer in the list is passed
            // over.
            TasksOf(reply.TaskType).Find(task => task.ID == reply.TaskID)?.Completed = (int)ClaimState.Claimed;
            callBack(reply);
            TellOfTasks();
        }, Sending.Uncovered, onFail: _ => mClaiming.Remove(taskId));
    }

    /// <summary>
    /// Any type other than the daily one yields the weekly list.
    /// </summary>
    public List<TaskItem> TasksOf(int taskType) =>
        taskType == GameConstant.TASK_TYPE_DICE_DAILY ? dailyTaskItemList : activityTaskItemList;

    public bool HasFinishedDiceBoardDailyTaskToClaim() => dailyTaskItemList.Exists(IsClaimable);

    public bool HasFinishedDiceBoardActivityTaskToClaim() => activityTaskItemList.Exists(IsClaimable);

    /// <summary>
    /// The dot counts 1 for any number of claimable tasks, and 0 for none.
    /// </summary>
    [RedDotLeaf(RedDotEnum.Root_DiceBoard_Task_Daily)]
    static int? CountDailyRedDot() => Instance.HasFinishedDiceBoardDailyTaskToClaim() ? 1 : 0;

    [RedDotLeaf(RedDotEnum.Root_DiceBoard_Task_Activity)]
    static int? CountActivityRedDot() => Instance.HasFinishedDiceBoardActivityTaskToClaim() ? 1 : 0;

    static bool IsClaimable(TaskItem task) => task.State() == ClaimState.Claimable;

    static void TellOfTasks()
    {
        Notify(ApplicationFacade.DICE_BOARD_TASK_REFRESH);
        RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_DiceBoard_Task);
        FreshRedDot();
    }

    void NotifyDiceTaskProgress(S2C_DiceTaskUpdate push)
    {
        // The joined list is temporary but holds the same task objects as the two lists, so
        // progress written into those objects shows in both.
        TaskLists.MergePush([.. dailyTaskItemList, .. activityTaskItemList], push.Tasks, TaskInfo.TargetOf);
        TellOfTasks();
    }
}
