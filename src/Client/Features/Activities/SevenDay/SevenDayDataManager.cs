using System.Numerics;
using Logic;

namespace OrvGame;

/// <summary>A chest of either set of targets. Those of the second set have drawings of their own.</summary>
public sealed record SevenDayChest(string Id, int Sort, int Condition, string Reward, int? RewardIcon = null);

/// <summary>The seven-day targets: tasks that open day by day, their points, and the chests that those open.</summary>
public sealed class SevenDayDataManager : Singleton<SevenDayDataManager>
{
    SevenDayDataManager() { }

    /// <summary>None before the first list and after the end.</summary>
    public LoopTask? Data { get; private set; }

    /// <summary>Something may have been missed. What is held stays on the screen until the new list is there.</summary>
    public bool IsStale { get; set; }

    /// <summary>The second set of tables is in use.</summary>
    public bool isNew { get; set; }

    /// <summary>From where the points of the next claim fly.</summary>
    public Vector3 ScorePos { get; set; }

    /// <summary>The first set tells it for both.</summary>
    public static int maxDay => TableManager.GetActivitySevenTargetTask().Values.Last().UnlockDays;

    public bool HasOverdue => Now >= Data?.EndAt;

    public bool IsActivityFinished => Now > Data?.EndAt;

    public IEnumerable<SevenDayChest> Chests => (isNew
        ? TableManager.GetActivitySevenTargetTaskPointNew().Values
            .Select(row => new SevenDayChest(row.Id, row.Sort, row.Condition, row.Reward, row.RewardIcon))
        : TableManager.GetActivitySevenTargetTaskPoint().Values
            .Select(row => new SevenDayChest(row.Id, row.Sort, row.Condition, row.Reward))).OrderBy(chest => chest.Sort);

    static long Now => PlayerProxy.Instance.GetTimeStamp();

    /// <summary>Counted from 1.</summary>
    public int GetToday() => GameDay.DaySince(Data!.BeginAt, Now);

    public bool IsViewed(int day) => UserDataManager.Instance.SevenDayHasOpened(SavedDay(day));

    public void NoteViewed(int day) => UserDataManager.Instance.SevenOpenToday(SavedDay(day));

    public bool IsTaskDayUnlocked(string taskID) => TaskInfo.Find(taskID)?.Day <= GetToday();

    public IEnumerable<TaskItem> GetTodayTask(int day) => Data!.Tasks.Where(task => TaskInfo.Find(task.ID)?.Day == day);

    public ClaimState StateOf(SevenDayChest chest) => TaskLists.StateOf(reached: Data!.Score >= chest.Condition,
        claimed: Data.Chests.ElementAtOrDefault(chest.Sort - 1) == GameConstant.TASK_BOX_STATE_COMPLETED);

    public void SetServerData(S2C_SevenTargetTaskList list)
    {
        if (list.SevenTargetTask == null) return;
        (Data, IsStale) = (list.SevenTargetTask, false);
        Changed();
    }

    public void OnRemove() => Data = null;

    public void TaskCompleteResponse(S2C_SevenTargetTaskComplete reply)
    {
        PlayerProxy.Instance.Gain(reply.RewardItems);
        Notify(ApplicationFacade.ACTIVITY_SEVEN_EXP_ANI, new ScoreAniData(reply.AddScore, ScorePos));
        if (Data?.Tasks.FirstOrDefault(task => task.ID == reply.TaskID) is { } task)
        {
            Data.Score += reply.AddScore;
            task.Completed = GameConstant.TASK_STATE_COMPLETED;
            Changed();
        }
        UIManager.Instance.ShowUI<CommonRewardUI>(reply.RewardItems);
    }

    public void TaskBoxRewardResponse(S2C_SevenTargetTaskChest reply)
    {
        PlayerProxy.Instance.Gain(reply.RewardItems);
        Data?.Chests[reply.ChestIdx - 1] = GameConstant.TASK_BOX_STATE_COMPLETED;
        UIManager.Instance.ShowUI<CommonRewardUI>(reply.RewardItems);
        Changed();
    }

    /// <summary>What belongs to a day that has not come is dropped.</summary>
    public void TaskProgressNotify(S2C_SevenTargetTaskUpdate push)
    {
        if (Data == null) return;
        TaskLists.MergePush(Data.Tasks, push.Tasks.Where(task => IsTaskDayUnlocked(task.ID)), TaskInfo.TargetOf);
        UIManager.Instance.RefreshSoon();
    }

    /// <summary>Something can be claimed, or a day has come that the player has not looked at.</summary>
    public bool CheckRedPoint()
    {
        if (Data == null || HasOverdue) return false;
        var today = GetToday();
        return Data.Tasks.Any(task => task.State() == ClaimState.Claimable && IsTaskDayUnlocked(task.ID))
            || (today <= maxDay && !Enumerable.Range(1, Math.Max(0, today)).All(IsViewed))
            || Chests.Any(chest => StateOf(chest) == ClaimState.Claimable);
    }

    // One list holds the viewed days of both sets: those of the second count on from the first.
    int SavedDay(int day) => isNew ? maxDay + day : day;

    [RedDotLeaf(RedDotEnum.Root_LeftSidebar_Activity_SevenDay)]
    static int? CountRedDot() => Instance.CheckRedPoint() ? 1 : 0;

    static void FreshRedDot() => RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_LeftSidebar_Activity_SevenDay);

    static void Changed()
    {
        Notify(ApplicationFacade.ACTIVITY_SEVEN_UI_REFLUSH);
        FreshRedDot();
    }
}
