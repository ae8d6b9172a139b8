/*
 * Plays a queue of new soldier cards one at a time. Cards come in with the opening data, or by
 * notification while the panel is up; ShowNext takes the head of the queue, makes it the current
 * card and plays its entry. The button leads through GoOn: the next card, else the current card's
 * own closing action, else a fade that ends in CloseUI.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>Shows new soldiers one after the other; the button calls for the next.</summary>
public sealed class GetNewSoldierUIMediator : UIBaseMediator<GetNewSoldierUI, object>
{
    const string Entry = "anim_getnewsoldier_entry";
    const float SecondsToFade = 0.15f;

    // Soldiers with a place in the tutorial: reported when they come, and when the player goes on.
    const int Guided = 1111601;

    Queue<SoldierNewCardData> mItemDataQueue = [];
    /// <summary>
    /// Starts with id 0 so that IsGuided can be read before a card is shown.
    /// </summary>
    SoldierNewCardData mCurrentItemData = new(0);

    bool IsGuided => ItemHelper.GetSoilderByTemID(mCurrentItemData.ItemTempID) == Guided;

    public override void OnRegister()
    {
        View.claimBtn.OnClickWithSound(GoOn);
        On<SoldierNewCardData>(ApplicationFacade.GET_NEW_SOLDIER_ADD_DATA, body =>
        {
            mItemDataQueue.Enqueue(body);
            ShowNext();
        });
        On(ApplicationFacade.GET_NEW_SOLDIER_CLOSE, HideAndClose);
        On(ApplicationFacade.GUILD_PLAYER_REMOVE_PANEL_CLOSE, View.CloseUI);
    }

    protected override void OnOpened()
    {
        Tweens.Kill(View.canvasGroup);
        // HideAndClose leaves the alpha at 0, so a reopened view must be made visible again.
        View.canvasGroup.Alpha = 1;
        TrackingManager.Instance.TrackingGuide(Funnel.NewSoldierShown);
        // A queue is taken over, not copied: showing cards empties the caller's own, and cards
        // still waiting here are dropped.
        if (Data is Queue<SoldierNewCardData> all) mItemDataQueue = all;
        else if (Data is SoldierNewCardData one) mItemDataQueue.Enqueue(one);
        ShowNext();
    }

    public override void OnClose()
    {
        TrackingManager.Instance.TrackingGuide(Funnel.NewSoldierLeft);
        if (IsGuided) TrackingManager.Instance.TrackingGuide(Funnel.GuidedSoldierLeft);
    }

    void GoOn()
    {
        if (mItemDataQueue.Count > 0) ShowNext();
        else if (mCurrentItemData.CloseAction is { } next) next();
        else HideAndClose();
    }

    void ShowNext()
    {
        if (!mItemDataQueue.TryDequeue(out var next)) return;
        mCurrentItemData = next;
        View.UpdateData(next.ItemTempID);
        // Hidden until the entry has played, so that a card can't be tapped away early.
        View.claimBtnObject.Active = false;
        View.Animator.PlayToEnd(Entry, () => View.claimBtnObject.Active = true);
        if (IsGuided) TrackingManager.Instance.TrackingGuide(Funnel.GuidedSoldierShown);
    }

    void HideAndClose() => View.canvasGroup.TweenFade(0, SecondsToFade).Completed = View.CloseUI;
}
