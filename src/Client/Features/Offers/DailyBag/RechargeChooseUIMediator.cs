/*
 * Runs the popup that picks a soldier for one reward kind, which is held in Data. OnOpened fills
 * the list and selects the earlier choice; a tap on a card goes through Select, which saves the
 * soldier as seen and redraws the cards. Confirm sends the choice and, on the reply, closes the
 * popup and notifies the page of the daily bag. The card, Confirm and Refresh all read
 * mCurSelectedSoldierId, where 0 means no selection.
 */
using Logic;

namespace OrvGame;

/// <summary>Lets the player choose the soldier of the reward whose kind it is opened with.</summary>
public sealed class RechargeChooseUIMediator : UIBaseMediator<RechargeChooseUI, int>
{
    int mCurSelectedSoldierId;

    public override void OnRegister()
    {
        View.closeImage.OnClickWithSound(View.CloseUI);
        View.confirmBtn.OnClickWithSound(Confirm);
    }

    /// <summary>
    /// Closing marks the whole pool as seen, including soldiers that were not tapped.
    /// </summary>
    public override void OnClose() => RechargeProxy.SaveRewardListAll(Data);

    protected override void OnOpened()
    {
        var (pool, chosen) = (RechargeProxy.RewardsOf(Data), RechargeProxy.Instance.GetSelectSoldierIDByKind(Data));
        View.ScrollRect.Fill(pool, (BoxCardItem card, Item soldier) =>
        {
            card.UpdateData(soldier);
            card.OnPurchaseClick = tapped => Select(tapped.GetTemplateID());
            card.soilderNameObj.Active = true;
            card.DisplayRedPointTips(!RechargeProxy.HasSeen(Data, soldier.TempID));
            card.UpdateSoldierSelectedState(mCurSelectedSoldierId);
        });
        // With no earlier choice the first soldier matches; a chosen one that has left the pool
        // gives 0.
        Select(pool.Find(soldier => chosen == 0 || soldier.TempID == chosen)?.TempID ?? 0);
    }

    // The choice was sent and its answer lost: the page behind shows whom the server has.
    protected override void Refresh()
    {
        if (mCurSelectedSoldierId == 0) View.CloseUI();
    }

    void Select(int soldierId)
    {
        mCurSelectedSoldierId = soldierId;
        if (soldierId > 0) RechargeProxy.SaveRewardListItemId(Data, soldierId);
        View.ScrollRect.RefreshShown();
    }

    void Confirm()
    {
        var (kind, soldierId) = (Data, mCurSelectedSoldierId);
        if (soldierId == 0)
        {
            View.CloseUI();
            return;
        }
        // With the selection cleared, a second tap on confirm closes the popup instead of sending
        // again.
        Select(0);
        RechargeProxy.Instance.C2SRechargeSoldierSet(kind, soldierId, () =>
        {
            View.CloseUI();
            Notify(ApplicationFacade.DAILYRECHARGE_UPDATE_REWARDITEM, kind);
        });
    }
}
