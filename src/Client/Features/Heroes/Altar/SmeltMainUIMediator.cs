/*
 * Runs the altar screen around two pieces of state, the colour index and the slots. The wheel's
 * event sets the index and empties the slots, taps in the list fill them through Put, and Confirm
 * opens a popup with a copy of the choice. Once the reply has been booked, Flush empties the slots
 * and starts the animation, whose clip calls back to show the new card. AnimationEnd then leaves
 * the busy state and makes up for any Refresh that was skipped during it.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Lets the player choose a colour and three soldiers, and shows what has become of them.</summary>
public sealed class SmeltMainUIMediator : UIBaseMediator<SmeltMainUI>
{
    /// <summary>
    /// Null marks a free slot. Gaps may arise anywhere: after the middle card is cancelled, the
    /// next one chosen goes into the middle.
    /// </summary>
    readonly Item?[] mergeCardData = new Item?[Smelting.Cards];
    int mCurrentIndex;

    int Quality => SmeltData.QualityOf(mCurrentIndex);

    /// <summary>
    /// Builds a new list on each call, so a popup that holds one is not changed by later taps on
    /// the slots.
    /// </summary>
    SmeltData Choice => new([.. mergeCardData.OfType<Item>()], mCurrentIndex);

    bool IsEnough => !mergeCardData.Contains(null);

    /// <summary>Why this colour cannot be made yet, if so.</summary>
    string? LockText => Smelting.StageOf(Quality) is var stage && stage >= PlayerProxy.Instance.CurrentLevel.Value
        ? I18N.T("ui_altar_locked", "num", stage) : null;

    public override void OnRegister()
    {
        mCurrentIndex = View.scrollView.startCenterIndex;
        // An empty slot is hidden by ShowSlots, so a slot that can be tapped has been given a
        // card.
        foreach (var card in View.mergeCards) card.OnPurchaseClick = tapped => Cancel(tapped.mData!);
        View.confirmBtn.OnClickWithSound(Confirm, "ascension_go");
        View.successBtn.OnClickWithSound(AnimationEnd);
        // The new card lies in the middle of that button, where a finger goes first.
        View.NewCardSript.OnPurchaseClick = _ => AnimationEnd();
        View.backBtn.OnClickWithSound(View.CloseToPrevious, "ascension_back");
        View.tipBtn.OnClickWithSound(() =>
            CommonTips.Explain(View.tipBtn, "ui_altar_lab_9", I18N.T("ui_altar_lab_8"), below: true));
        On<int>(ApplicationFacade.SMELT_UI_SELECT_COLOR, index =>
        {
            // The wheel also reports an item when a drag falls back to the same one; ignoring that
            // keeps the chosen cards.
            if (index < 0 || index == mCurrentIndex) return;
            ChangeColorIndex(index);
            Refresh();
            View.loopGridView.MoveTo(0);
        });
        On<Item>(ApplicationFacade.SMELT_UI_SELECT_CARD, Select);
        On<Item>(ApplicationFacade.SMELT_UI_CANCEL_CARD, Cancel);
        On(ApplicationFacade.SMELT_UI_ANIMATION_FLUSH, Flush);
        On(ApplicationFacade.SMELT_UI_ANIMATION_CALLBACK, View.ShowResult);
        View.aniObj.AddComponent<EscapeButton>().Pressed = AnimationEnd;
        On(ApplicationFacade.SHOP_PURCHASE_SUCCESS, UpdatePriceBtn);
    }

    protected override void OnOpened()
    {
        View.ExitState();
        // Empties the slots, so each opening starts without chosen soldiers but with the last
        // colour.
        ChangeColorIndex(mCurrentIndex);
    }

    protected override void Refresh()
    {
        // During the animation the slots are already empty in the data, and ShowSlots would hide
        // the cards that are still being shown.
        if (View.busyObj.Active) return;
        // The altar may have worked without its reply coming through.
        foreach (var (slot, card) in mergeCardData.Index())
            if (card != null && PlayerProxy.Instance.GetItemCountById(card.ID) == 0) mergeCardData[slot] = null;
        ShowSlots();
        UpdateCardList(resetPos: IsOpening);
    }

    void ChangeColorIndex(int index)
    {
        mCurrentIndex = index;
        Array.Clear(mergeCardData);
        View.ChangeParticleColor(Quality);
        // The hint names the colour to give, one below the colour to be made: index 0 makes
        // quality 2 from quality 1.
        View.hintText.Value = LockText ?? I18N.T("ui_altar_choose", "num", ViewHelper.GetQualityText(Quality - 1));
        TrackingManager.Instance.TrackingClick($"ascension_target_0{Quality}");
    }

    void UpdateCardList(bool resetPos)
    {
        var cards = SmeltDataManager.GetMergeSoilders(mCurrentIndex);
        View.emptyObj.Active = cards.Count == 0;
        View.loopGridView.Fill(cards, (SoldierCardUI cell, Item card) =>
            cell.UpdateSmeltStyle(card, chosen: SlotOf(card) >= 0), resetPos);
    }

    /// <summary>
    /// Gives -1 if the card is in no slot; a free slot never matches, as its ID is null.
    /// </summary>
    int SlotOf(Item card) => Array.FindIndex(mergeCardData, chosen => chosen?.ID == card.ID);

    void Select(Item card)
    {
        TrackingManager.Instance.TrackingClick("ascension_soldier");
        // A locked colour explains itself and takes no card. With all slots full a tap changes
        // nothing, so IndexOf is only reached when there is a null to find.
        if (LockText is { } why) UIManager.Instance.EnqueueMsg(why);
        else if (!IsEnough) Put(Array.IndexOf(mergeCardData, null), card);
    }

    void Cancel(Item card)
    {
        // A card that is no longer in a slot is ignored, such as one tapped after Flush has
        // emptied them.
        if (SlotOf(card) is >= 0 and var slot) Put(slot, null);
    }

    void Put(int slot, Item? card)
    {
        PointerEvents.ForgetClicked(); // who clicks twice wants it there, not back
        mergeCardData[slot] = card;
        ShowSlots();
        View.loopGridView.RefreshShown();
    }

    void ShowSlots()
    {
        foreach (var (slot, card) in View.mergeCards.Zip(mergeCardData))
        {
            slot.Object.Active = card != null;
            if (card != null) slot.UpdateDataSmelt(card, showInCamp: true);
        }
        UpdatePriceBtn();
    }

    void UpdatePriceBtn()
    {
        View.confirmGroup.Active = IsEnough;
        // The price depends on the templates of the chosen soldiers, so it is reckoned only for a
        // full set.
        if (!IsEnough) return;
        var (item, amount) = Smelting.Price(Quality, Choice.Templates);
        View.comfirmBtnScript.UpdateData(item, amount);
    }

    void Confirm()
    {
        var (item, amount) = Smelting.Price(Quality, Choice.Templates);
        if (!PlayerProxy.Instance.CheckItemCountEnough(item, amount, showNoEnoughTipsIf: true, "notEnoughFusion")) return;
        // One soldier in a formation is enough to bring up the warning first; confirming that
        // leads on to the same popup as below.
        if (Choice.SmeltList.Exists(card => CampManager.Instance.IsUniqueIdInFormation(card.ID)))
            UIManager.Instance.ShowUI<SmeltRareTipUI>(Choice);
        else UIManager.Instance.ShowUI<SmelCommonTipUI>(Choice);
    }

    // The slots are free again, but their cards stay in sight for the animation.
    void Flush()
    {
        Array.Clear(mergeCardData);
        // Updates only the button, since ShowSlots would also hide the cards. SmeltReponse stores
        // Reply before it notifies, so it is set by the time it is read below.
        UpdatePriceBtn();
        UpdateCardList(resetPos: false);
        View.PlayCompound(mCurrentIndex, SmeltDataManager.Instance.Reply!.AddItems.FirstOrDefault());
    }

    void AnimationEnd()
    {
        // Must come before Refresh, which returns early while busyObj is active.
        View.ExitState();
        Refresh();
        if (View.NewCardSript.mData is { } made) NewSoldiers.ShowIfNew(made);
    }
}
