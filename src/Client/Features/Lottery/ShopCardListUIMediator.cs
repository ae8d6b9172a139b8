/*
 * Runs the reveal of drawn cards from the deal to the buttons, then hands control to whatever the
 * caller queued. OnOpened fills the layout and starts RunAction; that routine, or Skip cutting it
 * short, ends in End, which shows the buttons and calls ContinueQueue. These paths share mPending:
 * it holds the caller's CloseAction, is taken once, and while set also tells Skip that there is
 * still something to cut short. DrawAgain starts another draw of the same lottery from the open
 * popup.
 */
using System.Collections;
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Deals the drawn cards and turns them one by one; a tap shows the end. All of it is in the bag already.</summary>
public sealed class ShopCardListUIMediator : UIBaseMediator<ShopCardListUI, ShopCardsData>
{
    const float DealSeconds = 0.05f, EntrySeconds = 0.3f, FlipSeconds = 0.3f, GoldFlipSeconds = 0.6f, LookSeconds = 2;
    const int Ten = 10;

    List<DrawnCard> mCurrentList = [];

    // What follows the reveal; none once that has been called for.
    Action? mPending;

    public override void OnRegister()
    {
        View.closeBtn.OnClickWithSound(View.CloseUI);
        View.okBtn.OnClickWithSound(View.CloseUI);
        View.getBtn.OnClickWithSound(() =>
        {
            ReportFunnel();
            View.CloseUI();
        });
        View.nextBtn.OnClickWithSound(DrawAgain);
        View.skipArea.OnClickWithSound(Skip);
        On(ApplicationFacade.SHOP_PURCHASE_SUCCESS, Refresh);
        On<Item>(ApplicationFacade.SHOP_CARD_SHOW_NEW_SOLDIER, card =>
        {
            if (Data.ItemList.Count == 1) NewSoldiers.ShowIfNew(card);
        });
        On(ApplicationFacade.SHOP_CARD_FRAGMENT_BREAK_UPDATE, FlushBreakDownHeroCardShow);

        // Heroes and new soldiers are introduced also to who leaves early.
        OnAlways<string>(ApplicationFacade.CLOSE_ONE_POPU_DIALOG, form =>
        {
            // Closing before End still runs the pending action; after End mPending is null and
            // this does nothing.
            if (form == View.GetClassName()) ContinueQueue();
        });
    }

    protected override void OnOpened()
    {
        View.StopAllRoutines();
        View.Hide();
        mPending = Data.CloseAction;
        mCurrentList = View.LayOut(Data.ItemList.Count);
        foreach (var (cell, item) in mCurrentList.Zip(Data.ItemList)) cell.Prepare(item, mCurrentList.Count == Ten);
        if (mCurrentList.Count == Ten) new SoundVO(Res.SFX_UI_DRAW_CARD_START).Play();
        View.skipText.Active = true;
        View.StartRoutine(RunAction());
    }

    public override void OnClose() => View.StopAllRoutines();

    protected override void Refresh()
    {
        if (Data.lotteryId == 0) return;
        var (item, count) = LotteryProxy.Instance.GetLotteryConsumeById(Data.lotteryId);
        View.price.Show(item, count);
    }

    /// <summary>
    /// With ten cards and no gold one, End comes after 10 × 0.05 + 0.3 + 10 × 0.3 + 2 = 5.8
    /// seconds; each gold card adds 0.3.
    /// </summary>
    IEnumerator RunAction()
    {
        foreach (var cell in mCurrentList)
        {
            cell.Enter();
            yield return Wait.Seconds(DealSeconds);
        }
        yield return Wait.Seconds(EntrySeconds);
        foreach (var cell in mCurrentList)
        {
            cell.Flip();
            yield return Wait.Seconds(cell.IsGold ? GoldFlipSeconds : FlipSeconds);
        }
        yield return Wait.Seconds(LookSeconds);
        End();
    }

    void Skip()
    {
        if (mPending == null) return;
        View.StopAllRoutines();
        foreach (var cell in mCurrentList) cell.ShowFace();
        End();
    }

    void End()
    {
        View.skipText.Active = false;
        // Only a single card with a lotteryId gets towBtnNode; three cards, or a lotteryId of 0,
        // get oneBtnNode.
        View.towBtnNode.Active = Data is { ItemList.Count: 1, lotteryId: not 0 };
        View.oneBtnNode.Active = !View.towBtnNode.Active;
        Refresh();
        ContinueQueue();
    }

    void ContinueQueue()
    {
        // Cleared before the call, so that an action which closes this form, and so leads back
        // here, can't run twice.
        var next = mPending;
        mPending = null;
        next?.Invoke();
    }

    void DrawAgain()
    {
        ReportFunnel();
        // When the check fails the popup stays as it is, buttons included, since Hide comes only
        // after it.
        if (!LotteryProxy.Instance.CheckCost(Data.lotteryId)) return;
        View.Hide();
        LotteryProxy.Instance.DrawAndReveal(Data.lotteryId, showLoading: false, _ => View.CloseUI());
    }

    void FlushBreakDownHeroCardShow()
    {
        foreach (var (cell, item) in mCurrentList.Zip(Data.ItemList))
            if (item.IsBreak) cell.card.UpdateHeroFragmentShow(item, isBreakChange: true);
    }

    void ReportFunnel()
    {
        if (Data.lotteryId == LotteryProxy.OneHero) TrackingManager.Instance.TrackingGuide(Funnel.LotteryLeft);
    }
}
