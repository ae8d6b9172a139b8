using Logic;
using OrvTable;
using R3;

namespace OrvGame;

/// <summary>Asks for the orders of the day and of the week, and claims their points and boxes.</summary>
[RegisteredProxy(12)]
public sealed class TaskDataProxy : Proxy<TaskDataProxy>
{
    IDisposable? mConsole;

    static TaskDataManager Manager => TaskDataManager.Instance;

    public override void OnRegister()
    {
        PlayerProxy.Instance.ReadLogin(login => Manager.SetServerData(login.UserData.Task));
        Request.Hear<S2C_TaskUpdate>("task_update", push => Manager.TaskProgressNotify(push));
        mConsole = EventManager.GetEvent<TaskScoreAdded>().Subscribe(added => Manager.AddScore(added.Type, added.Count));
    }

    public override void OnRemove() => mConsole?.Dispose();

    /// <summary>Only one such request is under way at a time.</summary>
    public void FetchTask(Sending how)
    {
        if (Manager.Requesting) return;
        Manager.Requesting = true;
        Request.Send<S2C_TaskList>(new C2S_TaskList(), "task_list", reply =>
        {
            Manager.TaskFlushResponse(reply);
            Manager.Requesting = false;
        }, how, onFail: _ => Manager.Requesting = false);
    }

    public void TaskComplete(string taskId) => Request.Send<S2C_TaskComplete>(
        new C2S_TaskComplete { TaskType = TableManager.GetTaskByID(taskId)!.TaskType, TaskID = taskId },
        "task_complete", Manager.TaskCompleteResponse);

    public void TaskGetBoxReward(Tab_TaskPoint data) => Request.Send<S2C_TaskChest>(
        new C2S_TaskChest { TaskType = data.RewardType, ChestIdx = data.Sort, ChestID = data.Id },
        "task_chest", Manager.TaskBoxRewardResponse);

    [SideButton("tast")]
    static SideFunction Door() => new(() =>
    {
        TrackingManager.Instance.TrackingGuide(Funnel.TasksOpened);
        UIManager.Instance.ShowUI<TaskUI>();
    })
    {
        IsOpen = () => Manager.HasTasks, Tracking = "home_task", GuideSteps = [GuideStep.Task],
    };

    // The list comes first, so that the login counts in the new one. The day may also have begun before the orders opened.
    [OnUnlock("task", order: 18)]
    static void Begin()
    {
        Instance.FetchTask(Sending.Background);
        PlayerProxy.Instance.C2STaskEventCollectorForLogin();
    }

    [OnNewDay(20)]
    static int BeginDay()
    {
        if (!UnlockSystemHelper.IsFunctionUnlock("task")) return 0;
        Begin();
        return 1;
    }
}
