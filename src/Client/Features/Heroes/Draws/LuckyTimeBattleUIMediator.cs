/*
 * Runs an offer of cards from their entry until three are taken or none is left. A tap goes to
 * OnPurchaseClick, which checks the price and sends the request; the answer comes back as a
 * notification to PickSuccessful, which sends the card to the field, and End then unlocks the
 * popup. mLockTouch covers the entry and each pick, so a second request cannot start before the
 * first is settled, and hasPurchaseCount decides what the next card costs.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Lets the player take up to three cards of an offer and puts them on the field.</summary>
public sealed class LuckyTimeBattleUIMediator : UIBaseMediator<LuckyTimeBattleUI, S2C_LuckyDrawCard>
{
    const string Entry = "anim_prefab_fountain_entry";
    const int MostPicks = 3;
    const float Breath = 0.95f, SecondsToBreathe = 1, SecondsToGo = 0.3f;

    /// <summary>
    /// Counts the picks that succeeded since the popup opened, not the taps: at 0 the next card is
    /// free, at MostPicks nothing more is sold.
    /// </summary>
    int hasPurchaseCount;

    // Cards come in, or one is on its way.
    bool mLockTouch;

    // The one that was tapped: an offer may hold the same card twice.
    BoxCardItem? mPicked;

    static DrawCardDataManager Draws => DrawCardDataManager.Instance;

    public override void OnRegister()
    {
        foreach (var (card, price) in View.cardScriptList.Zip(View.priceList))
        {
            card.OnPurchaseClick = OnPurchaseClick;
            price.btnObject.OnClickWithSound(() => OnPurchaseClick(card));
        }
        View.touchAreaImage.OnClickWithSound(Leave);
        View.closeTipObject.AddComponent<EscapeButton>().Pressed = Leave;
        View.AniComplete += OnAniComplete;
        On<LuckPick>(ApplicationFacade.UI_LUCY_PICK_SUC, PickSuccessful);
        On(ApplicationFacade.SHOP_PURCHASE_SUCCESS, Refresh);
    }

    protected override void OnOpened()
    {
        var offer = Data.Items;
        (hasPurchaseCount, mLockTouch, mPicked) = (0, true, null);
        LetGo(false);
        foreach (var (i, card) in View.cardScriptList.Index())
        {
            // The breathing of an earlier opening is endless and would go on changing the scale,
            // so it is stopped before the scale is reset.
            Tweens.Kill(card.Transform);
            card.Transform.LocalScale = new(1);
            View.priceList[i].Object.Active = false;
            card.Object.Active = i < offer.Count;
            if (i < offer.Count) card.UpdateData(offer[i]);
        }
        View.shine.UpdateColor(CardParticleItem.Yellow);
        new SoundVO(Res.SFX_UI_LUCK).Play();
        // When the clip cannot play, nothing would call back at its end and the cards would stay
        // locked, so the end is run here.
        if (!View.Animator.Play(Entry)) OnAniComplete();
    }

    protected override void Refresh()
    {
        // During a pick the taken card is still active while it shrinks, and without this check a
        // price would appear below it.
        if (!mLockTouch) ShowPrices(picked: null);
    }

    void Leave()
    {
        if (View.closeTipObject.Active && !mLockTouch) View.CloseUI();
    }

    void OnAniComplete()
    {
        mLockTouch = false;
        foreach (var card in View.cardScriptList)
        {
            card.CardEffectVisible();
            var breathing = card.Transform.TweenScale(Breath, SecondsToBreathe, Ease.InOutSine);
            (breathing.Endless, breathing.BackAndForth) = (true, true);
        }
    }

    void OnPurchaseClick(BoxCardItem card)
    {
        if (mLockTouch || hasPurchaseCount >= MostPicks) return;
        var price = PriceOfNext(card);
        if (!ItemHelper.IsEnough(price))
        {
            MissingMoney.Offer(price, "notEnoughLuckyBonus", "common_tips_03", hideMore: true);
            return;
        }
        (mPicked, mLockTouch) = (card, true);
        // Read before sending, because the failure handler needs the state at the time of the tap:
        // without a connection the popup stays open for another try.
        var isSent = NetworkConnectionManager.Instance.SocketConnected;
        // The same cards wait for whoever comes back later.
        DrawCardDataProxy.Instance.LuckyPickCard(card.GetTemplateID(), failed: () =>
        {
            mLockTouch = false;
            LetGo(true);
            // The server may have given the card, and would take more for the next than is shown here.
            if (isSent) View.CloseUI();
        });
    }

    // The first one is free.
    Dictionary<int, int> PriceOfNext(BoxCardItem card) =>
        hasPurchaseCount == 0 ? [] : Draws.GetLuckyCardPrice(card.GetTemplateID(), hasPurchaseCount + 1);

    void PickSuccessful(LuckPick pick)
    {
        if (mPicked is not { } picked) return;
        mPicked = null;
        hasPurchaseCount++;
        Tweens.Kill(picked.Transform);
        NewCards.Place(picked.Transform, NewCards.PlaceOf(pick.items[0]), pick.items);
        picked.Transform.TweenScale(0, SecondsToGo, Ease.InQuad).Completed = () =>
        {
            End(picked);
            NewSoldiers.ShowIfNew(pick.items[0]);
        };
        // The count is already raised, so after the first pick these are the prices of the second.
        // The picked card is passed along because it stays active until its tween ends.
        ShowPrices(picked);
    }

    void End(BoxCardItem picked)
    {
        picked.Object.Active = mLockTouch = false;
        LetGo(true);
        // An offer of two cards closes here after the second pick, since no active card is left,
        // although MostPicks is not reached.
        if (hasPurchaseCount >= MostPicks || !View.cardScriptList.Exists(card => card.Object.Active)) View.CloseUI();
    }

    // Nobody leaves without a card, unless the connection is lost.
    void LetGo(bool may)
    {
        View.closeTipObject.Active = may;
        View.chooseLabelObj.Active = !may;
    }

    void ShowPrices(BoxCardItem? picked)
    {
        foreach (var (card, price) in View.cardScriptList.Zip(View.priceList))
        {
            price.Object.Active = false;
            if (card == picked || !card.Object.Active || hasPurchaseCount >= MostPicks) continue;
            foreach (var (item, count) in PriceOfNext(card)) price.Show(item, count);
        }
    }
}
