/*
 * Keeps the data of the cumulative events by kind, and supplies their offer pages and red dots.
 * C2S_CumulativePayInfo replaces what is held and notifies the menu and the panel; a claim changes
 * only the one task locally. The tasks of an event are kept sorted, with claimed ones last. Red
 * dots are worked out from this data and from what UserDataManager remembers as seen, so they must
 * be refreshed after either changes.
 */
using System.Globalization;
using Logic;
using static OrvGame.RedDotEnum;

namespace OrvGame;

/// <summary>Three events that reward what is spent. They are switched off: only the console asks for them.</summary>
[RegisteredProxy(33)]
public sealed class CumulativePayProxy : Proxy<CumulativePayProxy>
{
    // By the kind of activity.
    static readonly RedDotEnum[] sRedDots =
    [
        Root_LeftSidebar_SpecialOffer_CumulativeCoin, Root_LeftSidebar_SpecialOffer_CumulativeDiamond,
        Root_LeftSidebar_SpecialOffer_CumulativePay,
    ];

    /// <summary>
    /// At most one event per kind. A kind without an entry is treated as having no event.
    /// </summary>
    readonly Dictionary<CumulativePayType, CumulativePayData> cumulativePayDataDic = [];

    public static bool IsCumulativePayUnlock() => false;

    /// <summary>
    /// A stage no player reaches, so that Ask isn't triggered by unlocking.
    /// </summary>
    public static int GetUnlockCumulativePayMinLevel() => int.MaxValue;

    /// <summary>The texts of the kinds are numbered the other way round.</summary>
    public static string TextKey(string what, CumulativePayType type) => $"cumulative_activity_{what}_0{3 - (int)type}";

    /// <summary>Amounts travel as text; what is no number counts as nothing.</summary>
    public static decimal Amount(string text) =>
        decimal.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var amount) ? amount : 0;

    public static void FreshRedDots() => Array.ForEach(sRedDots, RedDotManager.Instance.FreshRedDot);

    public override void OnRegister()
    {
        // Heard and dropped, so that no push can switch the events on.
        Request.Hear<S2C_CumulativePayTaskNotify>("cumulative_pay_task_notify", _ => { });
        Request.Hear<S2C_CumulativePayStateNotify>("cumulative_pay_state_notify", _ => { });
        // A claim refused with this code means the event is over: the player is told, the data is
        // asked for again, and only after that reply does Leave close the offers and refresh the
        // dots.
        Request.OnRefusal("cumulative_pay_task_claim", ErrorCode.CumulativeActivity,
            () => SpecialOfferProxy.TellEnded(() => C2S_CumulativePayInfo(Leave, Sending.Covered)));

        static void Leave()
        {
            SpecialOfferProxy.Close();
            FreshRedDots();
        }
    }

    public void C2S_CumulativePayInfo(Action? callback, Sending how) =>
        Request.Send<S2C_CumulativePayInfo>(new C2S_CumulativePayInfo(), "cumulative_pay_info", reply =>
        {
            // Clearing first drops events that the reply no longer contains.
            cumulativePayDataDic.Clear();
            // The assignment yields the stored object itself, so Sort orders the very tasks that
            // the dictionary holds.
            foreach (var activity in reply.CumuPayData) Sort(cumulativePayDataDic[activity.Type] = activity);
            Notify(ApplicationFacade.SPECIAL_OFFER_MENU_UI_FRESH);
            Notify(ApplicationFacade.CUMULATIVE_PAY_PANEL_UPDATE);
            callback?.Invoke();
        }, how);

    public void C2S_CumulativePayTaskClaim(CumulativePayType cumuPayType, int taskID, Action? callback) =>
        Request.Send<S2C_CumulativePayTaskClaim>(new C2S_CumulativePayTaskClaim { CumuPayType = cumuPayType, TaskID = taskID },
            "cumulative_pay_task_claim", reply =>
            {
                SpecialOfferProxy.Take(reply.Rewards);
                // The task has to be marked before the dots are refreshed, because DotOf looks for
                // tasks still in the Reached state. The callback comes last and so draws the
                // finished state.
                UpdateTaskStateCompleted(cumuPayType, taskID);
                FreshRedDots();
                callback?.Invoke();
            });

    public bool IsHasActivity(CumulativePayType type) => cumulativePayDataDic.ContainsKey(type);

    public CumulativePayData? GetCumuPayDataByType(CumulativePayType type) => cumulativePayDataDic.GetValueOrDefault(type);

    public void ClearCumulativePayDataByType(CumulativePayType type)
    {
        cumulativePayDataDic.Remove(type);
        FreshRedDots();
    }

    /// <summary>
    /// The order of the two tests matters: SeenKey indexes the dictionary and would throw for a
    /// kind that isn't held.
    /// </summary>
    public bool IsNewActivity(CumulativePayType type) =>
        IsHasActivity(type) && UserDataManager.Instance.IsNewCumulativePayActivity(SeenKey(type));

    public void SetNewActivity2Old(CumulativePayType type)
    {
        if (!IsNewActivity(type)) return;
        UserDataManager.Instance.SetCumulativePayActivity(SeenKey(type));
        FreshRedDots();
    }

    /// <summary>
    /// Without an event the chain gives null, and null == true is false.
    /// </summary>
    public bool IsHaveCanClaimTask(CumulativePayType type) =>
        GetCumuPayDataByType(type)?.Tasks.Any(task => task.State == (int)RewardState.Reached) == true;

    public void UpdateTaskStateCompleted(CumulativePayType type, int taskID)
    {
        if (GetCumuPayDataByType(type) is not { } activity) return;
        // An unknown id changes nothing; a claimed task sinks to the end with the sort that
        // follows.
        activity.Tasks.FirstOrDefault(task => task.TaskID == taskID)?.State = (int)RewardState.Claimed;
        Sort(activity);
    }

    public void UpdateCumulativePayData(CumulativePayType type, string cumuValue)
    {
        if (GetCumuPayDataByType(type) is not { } activity) return;
        activity.CumulativeCount = cumuValue;
        // Only Closed tasks move, so claimed ones can't become claimable again. Reaching the
        // target exactly is enough: at "120", targets of "100" and "120" become Reached and "200"
        // stays Closed. No sorting is needed, as the order depends only on claims and targets.
        foreach (var task in activity.Tasks)
            if (task.State == (int)RewardState.Closed && Amount(task.TargetCount) <= Amount(cumuValue))
                task.State = (int)RewardState.Reached;
    }

    static void Sort(CumulativePayData activity)
    {
        // False sorts before true, so unclaimed tasks lead, each group by rising target: 300, 100
        // (claimed), 200 becomes 200, 300, 100. Comparing numbers rather than text puts 90 before
        // 100. ToList must run before Clear, or the lazy query would read an emptied list.
        var sorted = activity.Tasks.OrderBy(task => task.State == (int)RewardState.Claimed)
            .ThenBy(task => Amount(task.TargetCount)).ToList();
        activity.Tasks.Clear();
        activity.Tasks.Add(sorted);
    }

    [AfterEnterHome(150)]
    static int AskAfterLogin()
    {
        // While the events are locked this returns before anything is sent.
        if (!IsCumulativePayUnlock()) return 0;
        Ask();
        return 1;
    }

    [OnUnlock(order: 14, StageFrom = nameof(GetUnlockCumulativePayMinLevel))]
    static void Ask() => Instance.C2S_CumulativePayInfo(FreshRedDots, Sending.Background);

    [OfferPage("cumulative_coin")]
    static OfferPage CoinPage() => PageOf(CumulativePayType.CumulativeCoin);

    [OfferPage("cumulative_diamond")]
    static OfferPage DiamondPage() => PageOf(CumulativePayType.CumulativeDiamond);

    [OfferPage("cumulative_pay")]
    static OfferPage PayPage() => PageOf(CumulativePayType.CumulativePay);

    /// <summary>
    /// IsOpen is a function, so the page comes and goes with the held data instead of being fixed
    /// when it is built. The kind travels as Data to the panel's mediator.
    /// </summary>
    static OfferPage PageOf(CumulativePayType type) => new(typeof(CumulativePayPanelUI), TextKey("title", type),
        sRedDots[(int)type])
    {
        Data = type, IsOpen = () => Instance.IsHasActivity(type),
    };

    [RedDotLeaf(Root_LeftSidebar_SpecialOffer_CumulativeCoin)]
    static int? CoinDot() => DotOf(CumulativePayType.CumulativeCoin);

    [RedDotLeaf(Root_LeftSidebar_SpecialOffer_CumulativeDiamond)]
    static int? DiamondDot() => DotOf(CumulativePayType.CumulativeDiamond);

    [RedDotLeaf(Root_LeftSidebar_SpecialOffer_CumulativePay)]
    static int? PayDot() => DotOf(CumulativePayType.CumulativePay);

    /// <summary>
    /// One dot at most, even if the event is both new and has rewards to claim.
    /// </summary>
    static int DotOf(CumulativePayType type) => Instance.IsNewActivity(type) || Instance.IsHaveCanClaimTask(type) ? 1 : 0;

    /// <summary>
    /// The end time is part of the key, so a later event of the same kind with another end counts
    /// as new again. The kind must be held.
    /// </summary>
    string SeenKey(CumulativePayType type) => $"{type}:{cumulativePayDataDic[type].EndAt}";
}
