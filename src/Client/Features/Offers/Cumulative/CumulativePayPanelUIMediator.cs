/*
 * Draws one cumulative event, whose kind is given as Data on opening. Refresh reads the event from
 * CumulativePayProxy and starts its countdown; End takes over when the event is missing or its
 * time runs out. Claims go to the proxy, which updates the tasks before the rows are redrawn.
 */
using Logic;

namespace OrvGame;

/// <summary>Lists the targets of the event that it is opened with, claims their rewards, and says when it is over.</summary>
public sealed class CumulativePayPanelUIMediator : UIBaseMediator<CumulativePayPanelUI, CumulativePayType>
{
    // By the kind of activity.
    static readonly string[] sPictures =
        ["specialoffer_cumulative_coin", "specialoffer_cumulative_diamond", "specialoffer_cumulative_pay"];

    /// <summary>
    /// End can be reached from both Refresh and the countdown, and it removes the data that Refresh
    /// looks for. The flag keeps the message from being shown twice during one opening.
    /// </summary>
    bool mIsActivityEnd;

    static CumulativePayProxy Events => CumulativePayProxy.Instance;

    public override void OnRegister()
    {
        View.tipsBtn.OnClickWithSound(() => CommonTips.ShowHelp(View.tipsBtn, CumulativePayProxy.TextKey("tips", Data)));
        On(ApplicationFacade.CUMULATIVE_PAY_PANEL_UPDATE, Refresh);
    }

    protected override void OnOpened()
    {
        mIsActivityEnd = false;
        // Having opened the page counts as having seen the event, which takes away its "new" red
        // dot.
        Events.SetNewActivity2Old(Data);
    }

    protected override void Refresh()
    {
        // Both titles get the same text, and only the one belonging to the kind is visible.
        var isMoney = Data == CumulativePayType.CumulativePay;
        (View.titleTxt.Object.Active, View.payTitleTxt.Object.Active) = (!isMoney, isMoney);
        View.titleTxt.Value = View.payTitleTxt.Value = I18N.T(CumulativePayProxy.TextKey("title", Data));
        ViewHelper.ChangeSpriteTexture(View.bg, sPictures[(int)Data] + "_bg");
        ViewHelper.ChangeSpriteTexture(View.heapImg, sPictures[(int)Data] + "_heap");
        if (Events.GetCumuPayDataByType(Data) is not { } activity)
        {
            End();
            return;
        }
        View.packageListView.Fill(activity.Tasks, (CumulativePayTaskItem row, CumulativePayTask task) =>
            row.UpdateInfo(activity.Type, task, activity.CumulativeCount, ClaimTaskRewardsHandler), reset: IsOpening);
        View.countDownTxt.Run(activity.EndAt, End);
    }

    protected override void Ask() => Events.C2S_CumulativePayInfo(null, Sending.Background);

    /// <summary>
    /// The proxy sorts the tasks in place, so redrawing the shown rows is enough to bring up the
    /// new order.
    /// </summary>
    void ClaimTaskRewardsHandler(CumulativePayType type, int taskID) =>
        Events.C2S_CumulativePayTaskClaim(type, taskID, View.packageListView.RefreshShown);

    void End()
    {
        if (mIsActivityEnd) return;
        mIsActivityEnd = true;
        Events.ClearCumulativePayDataByType(Data);
        SpecialOfferProxy.TellEnded(SpecialOfferProxy.Close);
    }
}
