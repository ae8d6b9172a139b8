/*
 * Sells cards from a ring on which mSelectIndex names the chosen one and, through RowOf, its price
 * row. Swipes shift all cards together, and both the end of a swipe and a tap on a neighbour lead
 * to ChooseItem, which saves the choice, updates texts and price, and glides the ring until that
 * card is in front. Draw closes the popup before it asks the server for the card.
 */
using System.Numerics;
using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>Turns the ring by swipes and taps, tells what its front card costs and brings, and sells it.</summary>
public sealed class OpenCardBattleUIMediator : UIBaseMediator<OpenCardBattleUI>
{
    const float UnitsPerSecond = 1600, SecondsForTips = 0.1f;

    int mSelectIndex;
    EscapeButton mTips = null!; // on while they show

    static DrawCardDataManager Draws => DrawCardDataManager.Instance;

    static UserDataByID Saved => UserDataManager.Instance.UserDataByID;

    Tab_SoldierDrawCard Row => RowOf(mSelectIndex);

    public override void OnRegister()
    {
        foreach (var (i, card) in View.cardList.Index()) card.SetItemData(i);
        View.closeBtn.OnClickWithSound(View.CloseUI);
        View.selectBtnImage.OnClickWithSound(Draw);
        mTips = View.tipsBgTrans.AddComponent<EscapeButton>();
        mTips.Pressed = () => FreshTipsShow(false, SecondsForTips);
        View.tipsBtn.OnClickWithSound(() => FreshTipsShow(!mTips.Enabled, SecondsForTips));
        var swipe = View.touchArea.Object.AddComponent<Swipe>();
        swipe.Tapped += ChooseAt;
        swipe.Began += () => View.cardList[mSelectIndex].select.Active = false;
        swipe.Moved += UpdateItems;
        // Whichever card is within 225 units of the front is chosen, and ChooseItem glides it the
        // rest of the way.
        swipe.Ended += () => ChooseItem(View.cardList.FindIndex(card => card.Place.IsSelected));
        On(ApplicationFacade.SHOP_PURCHASE_SUCCESS, UpdatePrice);
    }

    protected override void OnOpened()
    {
        // The saved index may not fit the list, so it is clamped: with four cards, 7 becomes 3.
        ChooseItem(Math.Clamp(Saved.DrawCardCurrentIndex, 0, View.cardList.Count - 1));
        FreshTipsShow(false, seconds: 0);
    }

    protected override void Refresh()
    {
        var (lucky, limit) = (Draws.GetLuckyNum(), Draws.GetLuckyLimit());
        View.luckyText.Value = $"{lucky}/{limit}";
        // The cast keeps the fraction; dividing whole numbers would leave the bar at 0 until the
        // limit is reached.
        View.progressImage.Value = (float)lucky / limit;
        View.tiersText.Value = I18N.T("ui_draw_tiers",
            [.. View.cardList.Select((_, i) => ($"num{i + 1}", (object)DrawPrice.CoinsOf(RowOf(i))))]);
        UpdatePrice();
    }

    void Draw()
    {
        if (!DrawPrice.Check(Row)) return;
        View.CloseUI();
        // The popup that shows the drawn card reads this row for the price and the purchase of the
        // next one.
        Draws.CurrentTabData = Row;
        DrawCardDataProxy.Instance.DrawCard(Row.CardId, isHideLoadingBg: false);
    }

    void ChooseAt(Vector3 world)
    {
        var chosen = View.cardList.FindIndex(card => card.Place.IsBesideFront && card.touchArea.Rect.Contains(world));
        if (chosen < 0) return;
        Notify(ApplicationFacade.UI_BATTLE_CARD_CLICK, chosen);
        ChooseItem(chosen);
    }

    void ChooseItem(int index)
    {
        // A search without a hit gives -1, which becomes the first card. The index is set before
        // the updates below, as Row depends on it.
        mSelectIndex = Math.Max(0, index);
        foreach (var (i, card) in View.cardList.Index()) card.select.Active = i == mSelectIndex;
        if (Saved.DrawCardCurrentIndex != mSelectIndex)
        {
            Saved.DrawCardCurrentIndex = mSelectIndex;
            UserDataManager.Instance.SaveUserDataToLocalByID();
        }
        UpdateDescribe();
        UpdatePrice();
        MoveToTarget(View.cardList[mSelectIndex].Place.WayToFront);
    }

    void MoveToTarget(float way)
    {
        Tweens.Kill(View);
        var gone = 0f;
        // UpdateItems takes steps, not totals, so each call moves by what is new since the last.
        // For a way of -450 the glide takes about 0.28 seconds; at share 0.5 the ring has moved
        // -225, and the rest brings the other -225.
        Tweens.Run(MathF.Abs(way) / UnitsPerSecond, share =>
        {
            UpdateItems(way * share - gone);
            gone = way * share;
        }, Ease.OutQuad, View);
    }

    void UpdateItems(float way)
    {
        foreach (var card in View.cardList) card.UpdateItemPos(way);
    }

    void UpdateDescribe()
    {
        // The rates are keyed by colour from 1, the labels counted from 0, hence the + 1 below; a
        // colour without an entry shows as 0.
        var rates = ItemHelper.ParseStrToDic<int, float>(Row.ProbablyShow);
        foreach (var (colour, text) in new[] { View.commonRateText, View.rareRateText, View.epicRateText }.Index())
            text.Value = ViewHelper.PercentOf(rates.GetValueOrDefault(colour + 1));
    }

    void UpdatePrice() => DrawPrice.Show(View.priceText, Row);

    void FreshTipsShow(bool show, float seconds)
    {
        mTips.Enabled = show;
        Tweens.Kill(View.tipsBgTrans.Transform);
        View.tipsBgTrans.Transform.TweenScale(show ? 1 : 0, seconds);
    }

    static Tab_SoldierDrawCard RowOf(int tier) =>
        TableManager.GetSoldierDrawCardByID(GameConstant.CARD_BAG_BEGIN_INDEX + tier)!;
}
