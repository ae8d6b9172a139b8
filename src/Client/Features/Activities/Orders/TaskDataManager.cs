/*
 * Keeps the orders the server sent and applies claims, pushes and points to them, then tells the
 * screens by notifications and red dots. TaskDataProxy brings the replies; the handlers that alter
 * existing orders first check HasTasks, since GetTaskData and GetTaskType read Data unchecked.
 * Points go to a cycle's Score through AddScore, which then updates its Chests. Boxes come from
 * the table and meet their entry in Chests by Sort, which counts from 1.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Logic;
using OrvTable;
using static OrvGame.GameConstant;

namespace OrvGame;

/// <summary>The orders of the day (type 1) and of the week (type 2), with their points and boxes.</summary>
public sealed class TaskDataManager : Singleton<TaskDataManager>
{
    TaskDataManager() { }

    /// <summary>None until the server has opened the orders for the player.</summary>
    public Logic.Task? Data { get; private set; }

    /// <summary>
    /// Data can be there with one of its two cycles missing, so both are checked.
    /// </summary>
    [MemberNotNullWhen(true, nameof(Data))]
    public bool HasTasks => Data is { DailyTask: not null, WeeklyTask: not null };

    /// <summary>The list has been asked for.</summary>
    public bool Requesting { get; set; }

    /// <summary>From where the points of the next claim fly.</summary>
    public Vector3 ScorePos { get; set; }

    public static List<Tab_TaskPoint> GetTaskPoints(int type) =>
    [
        .. TableManager.GetTaskPoint().Values
            .Where(box => box.RewardType == (type == TASK_TYPE_DAILY ? TASK_TYPE_DAILY : TASK_TYPE_WEEKLY))
            .OrderBy(box => box.Sort),
    ];

    /// <summary>A box needs its points, and may ask for more than that.</summary>
    public static ClaimState StateOf(LoopTask cycle, Tab_TaskPoint box) => TaskLists.StateOf(
        reached: cycle.Score >= box.Condition && box.IsReachedOpenCondition(),
        claimed: cycle.Chests.ElementAtOrDefault(box.Sort - 1) == TASK_BOX_STATE_COMPLETED);

    /// <summary>
    /// Call it only after HasTasks. Any type but the daily one gives the week.
    /// </summary>
    public LoopTask GetTaskData(int type) => type == TASK_TYPE_DAILY ? Data!.DailyTask : Data!.WeeklyTask;

    /// <summary>
    /// An id found in neither cycle also counts as weekly, which is why TaskCompleteResponse still
    /// looks the task up.
    /// </summary>
    public int GetTaskType(string id) => Data!.DailyTask.Tasks.Any(task => task.ID == id) ? TASK_TYPE_DAILY : TASK_TYPE_WEEKLY;

    public void SetServerData(Logic.Task? data)
    {
        // A login without orders leaves what is held untouched.
        if (data == null) return;
        Data = data;
        Notify(ApplicationFacade.TASK_UI_UPDATE_PROGRESS_DATA);
    }

    public void TaskFlushResponse(S2C_TaskList list)
    {
        // Read before Data is replaced, so that the unlock notice goes out only when the orders
        // appear or vanish.
        var hadTasks = HasTasks;
        Data = new() { DailyTask = list.DailyTask, WeeklyTask = list.WeeklyTask };
        Notify(ApplicationFacade.TASK_UI_REFLUSH);
        Notify(ApplicationFacade.TASK_UI_REFLUSH_PROGRESS);
        FreshRedDot();
        if (hadTasks != HasTasks) Notify(ApplicationFacade.HOME_UPDATE_UNLOCK_FLUSH);
    }

    public void TaskCompleteResponse(S2C_TaskComplete reply)
    {
        if (!HasTasks) return;
        var type = GetTaskType(reply.TaskID);
        if (GetTaskData(type).Tasks.FirstOrDefault(task => task.ID == reply.TaskID) is { } task)
        {
            task.Completed = TASK_STATE_COMPLETED;
            // Adds the points and updates the boxes, so it comes before the notice that redraws
            // them.
            AddScore(type, reply.AddScore);
            Notify(ApplicationFacade.TASK_UI_REFLUSH_NOTBAR);
        }
        Notify(ApplicationFacade.TASK_UI_SCORE_ANI, new ScoreAniData(reply.AddScore, ScorePos, PointKind.OfCycle(type).Token));
        FreshRedDot();
    }

    public void TaskBoxRewardResponse(S2C_TaskChest reply)
    {
        if (!HasTasks) return;
        PlayerProxy.Instance.Gain(reply.AddItems);
        // ChestIdx is the box's Sort: the third box is Chests[2].
        GetTaskData(reply.TaskType).Chests[reply.ChestIdx - 1] = TASK_BOX_STATE_COMPLETED;
        UIManager.Instance.ShowUI<CommonRewardUI>(reply.AddItems);
        Notify(ApplicationFacade.TASK_UI_REFLUSH);
        FreshRedDot();
    }

    public void TaskProgressNotify(S2C_TaskUpdate push)
    {
        if (!HasTasks) return;
        TaskLists.MergePush(Data.DailyTask.Tasks.Concat(Data.WeeklyTask.Tasks), push.Tasks, TaskInfo.TargetOf);
        UIManager.Instance.RefreshSoon();
    }

    /// <summary>Other types than the two are somebody else's.</summary>
    public void AddScore(int type, int points)
    {
        // The same event also brings type 5, which ActivityDataProxy books for the seven-day
        // targets.
        if (!HasTasks || type is not (TASK_TYPE_DAILY or TASK_TYPE_WEEKLY)) return;
        GetTaskData(type).Score += points;
        FixChestState(type);
    }

    /// <summary>A box can be opened, or a task can be claimed whose points are still of use.</summary>
    public bool CheckTaskRedPoint(int type)
    {
        if (!HasTasks) return false;
        var (cycle, boxes) = (GetTaskData(type), GetTaskPoints(type));
        // The boxes are ordered by Sort, and the last one's condition is the limit. If it asks for
        // 100 points, a score of 100 stops tasks from lighting the dot, while an unopened box
        // still can. The table must hold at least one box of the type.
        return boxes.Exists(box => StateOf(cycle, box) == ClaimState.Claimable)
            || (cycle.Score < boxes[^1].Condition && cycle.Tasks.Any(task => task.State() == ClaimState.Claimable));
    }

    public static void FreshRedDot() => RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_RightSidebar_Task);

    [RedDotLeaf(RedDotEnum.Root_RightSidebar_Task_Daily)]
    static int? CountDaily() => Instance.CheckTaskRedPoint(TASK_TYPE_DAILY) ? 1 : 0;

    [RedDotLeaf(RedDotEnum.Root_RightSidebar_Task_Weekly)]
    static int? CountWeekly() => Instance.CheckTaskRedPoint(TASK_TYPE_WEEKLY) ? 1 : 0;

    void FixChestState(int type)
    {
        var cycle = GetTaskData(type);
        // The order by Sort pairs box and entry; Take stops where the server's list is shorter.
        // Opened boxes stay opened. Only points count here, and StateOf checks a box's further
        // condition itself.
        foreach (var (i, box) in GetTaskPoints(type).Take(cycle.Chests.Count).Index())
            if (cycle.Chests[i] != TASK_BOX_STATE_COMPLETED && cycle.Score >= box.Condition)
                cycle.Chests[i] = TASK_BOX_STATE_FINISHED;
    }
}
