using Logic;
using static OrvGame.GameConstant;

namespace OrvGame;

/// <summary>The activities that run, and the sign-in calendar that is one of them.</summary>
public sealed class ActivityDataManager : Singleton<ActivityDataManager>
{
    /// <summary>What the hub is opened with to show the calendar.</summary>
    public const string SignTab = "sign";

    ActivityDataManager() { }

    public S2C_Activity? Data { get; private set; }

    public S2C_ActivitySign? SignData { get; private set; }

    /// <summary>A sign-in may have been made whose reply was lost.</summary>
    public bool IsCalendarStale { get; set; }

    public bool HasAny => Data?.Activities.Count > 0;

    public bool HasSevenDay => HasActivity(ACTIVITY_SEVEN_DAY_KEY) || HasActivity(ACTIVITY_NEW_SEVEN_DAY_KEY);

    public bool HasRunningSevenDay => HasSevenDay && !SevenDay.HasOverdue;

    static SevenDayDataManager SevenDay => SevenDayDataManager.Instance;

    Activity? SignIn => GetActivity(ACTIVITY_SIGN_KEY);

    bool SignsByItself => SignIn?.Params.FirstOrDefault()?.I is not (null or 0);

    public bool HasActivity(int id) => GetActivity(id) != null;

    public Activity? GetActivity(int id) => Data?.Activities.GetValueOrDefault(id);

    /// <summary>Today's sign-in waits for the player.</summary>
    public bool CheckSignRedPoint() => SignIn is { Complete: false } && !SignsByItself;

    public void CheckActivityVisible() => Notify(ApplicationFacade.HOME_ACTIVITY_BTN_VISIBLE, HasAny);

    /// <summary>Opens the hub; where the calendar has to be asked for, its reply does.</summary>
    public void ShowActivity()
    {
        if (SignIn != null && (CheckSignRedPoint() || SignData == null || IsCalendarStale))
            ActivityDataProxy.Instance.RequestSign();
        else UIManager.Instance.ShowUI<ActivityMainUI>();
    }

    public void RemoveSevenDay()
    {
        Data?.Activities.Remove(ACTIVITY_SEVEN_DAY_KEY);
        Data?.Activities.Remove(ACTIVITY_NEW_SEVEN_DAY_KEY);
        SevenDay.OnRemove();
        Changed();
    }

    /// <summary>What the list leaves out stays.</summary>
    public void ActivityResponse(S2C_Activity list)
    {
        Data ??= new();
        Data.Activities.MergeFrom(list.Activities);
        if (SevenDay.IsActivityFinished)
        {
            RemoveSevenDay();
            // The second set may begin at the moment at which the first ends.
            if (list.Activities.ContainsKey(ACTIVITY_NEW_SEVEN_DAY_KEY))
                ActivityDataProxy.Instance.RequestActivity(Sending.Background);
        }
        if (SignIn is { Complete: false } && SignsByItself) ActivityDataProxy.Instance.RequestSign();
        if (HasSevenDay && (SevenDay.Data == null || SevenDay.IsStale))
            ActivityDataProxy.Instance.RequestSevenDay(null, Sending.Uncovered);
        Changed();
    }

    /// <summary>The reward is booked at once, since the calendar may have to wait for its turn; it only shows it.</summary>
    public void SignResponse(S2C_ActivitySign reply)
    {
        while (reply.Days.Count < TableManager.GetActivitySign().Count) reply.Days.Add(new SignDay());
        PlayerProxy.Instance.Gain(reply.RewardItems);
        IsCalendarStale = false;
        // The answer to a second tap does not take away the day that is still to be stamped.
        var isRepeated = !HasNewDays(reply) && HasNewDays(SignData);
        if (!isRepeated) SignData = reply;
        if (SignIn is { Complete: false })
        {
            var (forms, hub) = (UIManager.Instance, typeof(ActivityMainUI).FullName!);
            if (!HasNewDays(SignData)) CompleteSign();
            if (forms.IsSubUIShown<SignUI>()) forms.RefreshSoon();
            else if (!isRepeated || !(forms.IsUIShown(hub) || forms.IsInPendingInMainchrome(hub)))
                forms.ShowPopuWithPendingInMainchrome(hub, SignTab);
            return;
        }
        UIManager.Instance.ShowAnswer<ActivityMainUI>();
        CheckActivityVisible();
    }

    /// <summary>The calendar has stamped the new days.</summary>
    public void CompleteSign()
    {
        foreach (var day in SignData!.Days.Where(day => day.State == SignState.SignedNow)) day.State = SignState.Signed;
        SignIn?.Complete = true;
        RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_LeftSidebar_Activity);
    }

    [RedDotLeaf(RedDotEnum.Root_LeftSidebar_Activity_SignIn)]
    static int? CountRedDot() => Instance.CheckSignRedPoint() ? 1 : 0;

    static bool HasNewDays(S2C_ActivitySign? calendar) => calendar?.Days.Any(day => day.State == SignState.SignedNow) == true;

    void Changed()
    {
        SevenDay.isNew = HasActivity(ACTIVITY_NEW_SEVEN_DAY_KEY);
        RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_LeftSidebar_Activity);
        CheckActivityVisible();
    }
}
