/*
 * Draws one good as a card and starts its purchase. UpdateInfo stores the good, its stock and the
 * buy callback, which Buy uses on a tap. Buy compares the player's money with the price and takes
 * one of three ways: the picker popup, a direct question for one, or the notice of missing money.
 * The direct question ends in the card's callback, while the picker sends its own request.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>A good on a shelf of the market. Who can pay for several is asked how many.</summary>
public sealed class TarnstoneShopItem : Component
{
    public Button buyBtn;
    public CommonItemUI1 commonItem;
    public Text nameTxt, leftBuyTimesTxt, moneyCountTxt;
    public Image moneyIconImg;
    public SceneObject goodsObj, lockObj, itemBGObj, itemFragBGObj;

    int mLeftTimes;
    Action<int>? mItemClickCallBack;

    public ExchangeShopItem Good { get; private set; } = new();

    public void UpdateInfo(ExchangeShopItem good, int leftBuyTimes, Action<int> actionClick)
    {
        (Good, mLeftTimes, mItemClickCallBack) = (good, leftBuyTimes, actionClick);
        var (row, isSoldOut) = (TableManager.GetItemByID(good.ItemID)!, leftBuyTimes == 0);
        nameTxt.Value = I18N.T(row.Name);
        commonItem.UpdateData(good.ItemID, good.ItemNum);
        itemFragBGObj.Active = row.ItemType == ItemHelper.ITEM_TYPE_HERO_FRAGMENT;
        itemBGObj.Active = !itemFragBGObj.Active;
        leftBuyTimesTxt.Value = I18N.T("ui_exchange_shop_stone_tips1")
            + I18N.T(isSoldOut ? "ui_exchange_shop_stone_tips3" : "ui_exchange_shop_stone_tips2",
                ("num1", leftBuyTimes), ("num2", good.Times));
        (buyBtn.Object.Active, lockObj.Active) = (!isSoldOut, isSoldOut);
        goodsObj.SetGrey(isSoldOut);
        ViewHelper.SetItemIcon(moneyIconImg, good.MoneyID);
        moneyCountTxt.Value = PriceLabel.WriteShort(good.MoneyID, good.MoneyNum);
    }

    protected override void OnCreated() => buyBtn.OnClickWithSound(Buy);

    void Buy()
    {
        // Held locally, so the question's callback still buys the tapped good if the card is
        // refilled meanwhile.
        var good = Good;
        var owned = PlayerProxy.Instance.GetItemCountByTemplateId(good.MoneyID);
        // With 350 owned at a price of 100, 3 are affordable; with 2 in stock the offer is capped
        // at 2. A price of 0 would divide by zero, so the stock counts instead.
        var affordable = good.MoneyNum > 0 ? owned / good.MoneyNum : mLeftTimes;
        var offer = new ExchangeItemDetailVO(new() { TempID = good.ItemID, Count = good.ItemNum },
            new() { TempID = good.MoneyID, Count = good.MoneyNum }, good.Id, (int)Math.Min(mLeftTimes, affordable));
        if (affordable > 1) UIManager.Instance.ShowUI<ExchangeItemDetail>(offer);
        else if (affordable == 1) offer.Confirm(1, () => mItemClickCallBack?.Invoke(good.Id));
        else MissingMoney.Tell(good.MoneyID);
    }
}
