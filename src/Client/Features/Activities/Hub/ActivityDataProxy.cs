/*
 * Sends the hub's requests and passes each reply to ActivityDataManager or SevenDayDataManager,
 * which hold the data; kept here are only a waiting callback and the subscription to added points.
 * Entering home, a new day and the three unlocks end in Ask, which fetches the activity list.
 * ActivityResponse then decides whether the calendar and the targets must be asked for as well.
 */
using Logic;
using R3;

namespace OrvGame;

/// <summary>Asks which activities run, signs in, and carries the requests of the seven-day targets.</summary>
[RegisteredProxy(4)]
public sealed class ActivityDataProxy : Proxy<ActivityDataProxy>
{
    const int SevenDayScore = 5; // as the console calls it

    Action? onGetSevenDayDataCallBack;
    IDisposable? mConsole;

    static ActivityDataManager Activities => ActivityDataManager.Instance;

    static SevenDayDataManager SevenDay => SevenDayDataManager.Instance;

    public override void OnRegister()
    {
        // Both marks make the next check ask again, even where data from before this login is
        // still held.
        PlayerProxy.Instance.ReadLogin(_ => SevenDay.IsStale = Activities.IsCalendarStale = true);
        Request.Hear<S2C_SevenTargetTaskUpdate>("seven_target_task_update", push => SevenDay.TaskProgressNotify(push));
        foreach (var key in (string[])["seven_target_task_complete", "seven_target_task_chest"])
            Request.Refusals(key, code => code == ErrorCode.ActivityEnd ? "ui_activity_seven_target_over" : null);
        // Points of other types pass by here; TaskDataManager takes those of the day and the week
        // from the same event. Without loaded targets the points are dropped.
        mConsole = EventManager.GetEvent<TaskScoreAdded>().Where(added => added.Type == SevenDayScore)
            .Subscribe(added => SevenDay.Data?.Score += added.Count);
    }

    public override void OnRemove() => mConsole?.Dispose();

    public void RequestActivity(Sending how) =>
        Request.Send<S2C_Activity>(new C2S_Activity(), "activity", Activities.ActivityResponse, how);

    /// <summary>Also when today is signed already: the reply then brings only the calendar.</summary>
    public void RequestSign() =>
        Request.Send<S2C_ActivitySign>(new C2S_ActivitySign(), "activity_sign", Activities.SignResponse, Sending.Uncovered);

    /// <summary>Only the latest request's callback runs.</summary>
    public void RequestSevenDay(Action? callBack, Sending how)
    {
        onGetSevenDayDataCallBack = callBack;
        Request.Send<S2C_SevenTargetTaskList>(new C2S_SevenTargetTaskList(), "seven_target_task_list", reply =>
        {
            // Stored before the callback runs, because ShowSevenDay looks at the targets' data
            // again and would send another request if it were still null.
            SevenDay.SetServerData(reply);
            var waiting = onGetSevenDayDataCallBack;
            // Emptied before the call: the callback may itself ask again and store a new one,
            // which emptying afterwards would wipe out.
            onGetSevenDayDataCallBack = null;
            waiting?.Invoke();
        }, how);
    }

    public void TaskComplete(string taskId) => Request.Send<S2C_SevenTargetTaskComplete>(
        new C2S_SevenTargetTaskComplete { TaskID = taskId }, "seven_target_task_complete", SevenDay.TaskCompleteResponse);

    public void TaskGetBoxReward(SevenDayChest chest) => Request.Send<S2C_SevenTargetTaskChest>(
        new C2S_SevenTargetTaskChest { ChestIdx = chest.Sort, ChestID = chest.Id }, "seven_target_task_chest",
        SevenDay.TaskBoxRewardResponse);

    [SideButton("activity")]
    static SideFunction Door() => new(() => Activities.ShowActivity())
    {
        IsOpen = () => Activities.HasAny, Tracking = "home_event", GuideSteps = [GuideStep.SignIn, GuideStep.Activity],
    };

    [AfterEnterHome(10, ShapesHome = true)]
    static int Ask()
    {
        Instance.RequestActivity(Sending.Background);
        return 1;
    }

    // What was pushed at dawn may have come while our clock still showed the day before.
    [OnNewDay(0)]
    static int BeginDay()
    {
        // Marked before asking, since ActivityResponse requests targets it already holds only when
        // they are stale.
        SevenDay.IsStale = true;
        return Ask();
    }

    [OnUnlock("sign_in", order: 19)]
    static void AskForSignIn() => Ask();

    [OnUnlock("seven_day", order: 20)]
    static void AskForFirstTargets() => Ask();

    [OnUnlock("seven_day_new", order: 21)]
    static void AskForSecondTargets() => Ask();
}
