/*
 * Draws a shop package from its data and sends a tap on its button on to the purchase. UpdateData
 * may run again on the same cell, for another package or after a purchase, so nothing may be left
 * over from the state before. The base class fills the shared parts and keeps the package for the
 * tap. Both subclasses call it first, then add a card's colours and video state, or a wide offer's
 * link to more packages.
 */
using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>A package: its picture, what it holds, how often it can still be had, and what it saves.</summary>
public abstract class ShopPackageCell : Component, IShopCell
{
    public Text nameText, limitText, discountText;
    public Image contentImage;
    public RewardRow rewardContent;
    public Button okBtn;
    public PriceLabel price;
    public SceneObject goods, discountObj, completeImage;

    ShopDB? mData;

    /// <summary>The texts for a share of the price that is taken off, and for a multiple of its worth.</summary>
    protected abstract (string Off, string Worth) DiscountKeys { get; }

    public virtual void UpdateData(ShopDB data)
    {
        mData = data;
        var (limit, discount) = (data.GetPurchaseLimit(), data.GetDiscount());
        var left = limit - ShopDataManager.Instance.GetPurchaseTimes(data);
        // A negative limit must be ruled out here: with limit -1 and no purchases, left is -1 and
        // would look sold out. With limit 3 and 2 purchases, left is 1 and the package can still
        // be had; a third purchase makes it 0.
        var isSoldOut = limit >= 0 && left < 1;
        nameText.Value = data.GetName();
        ViewHelper.ChangeSpriteTexture(contentImage, data.GetImagePath());
        rewardContent.Show([.. data.GetReward().Select(reward => new Logic.Item { TempID = reward.Key, Count = reward.Value })]);
        limitText.Value = limit < 0 ? "" : I18N.T("ui_shop_lab_42", "num", Math.Max(0, left));
        discountObj.Active = discount >= 0 && !isSoldOut;
        // The border is 1: a discount of 0.3 takes the text for a share off, one of 2.5 the text
        // for a multiple.
        discountText.Value =
            I18N.T(discount < 1 ? DiscountKeys.Off : DiscountKeys.Worth, "num", ViewHelper.PercentOf(discount));
        price.ShowPriceOf(data);
        (okBtn.Object.Active, completeImage.Active) = (!isSoldOut, isSoldOut);
        goods.SetGrey(isSoldOut);
    }

    /// <summary>
    /// The handler is bound once and reads mData at the tap, so a cell that was given other data
    /// buys what it shows now.
    /// </summary>
    protected override void OnCreated() => okBtn.OnClickWithSound(() =>
    {
        if (mData != null) GoodsPrices.Buy(mData);
    });
}

/// <summary>A package on a card.</summary>
public sealed class ShopPackageItem : ShopPackageCell
{
    public Image bgImage, frameImage;
    public SceneObject redPoint;

    IDisposable? mADReadyChange;

    protected override (string Off, string Worth) DiscountKeys => ("ui_common_discount_02", "ui_common_discount_01");

    public override void UpdateData(ShopDB data)
    {
        base.UpdateData(data);
        // The longer its period, the rarer its colour.
        var background = data.GetBgImagePath();
        ViewHelper.ChangeSpriteTexture(bgImage, background != "" ? background : ViewHelper.GetCardBg(data.GetSubType()));
        ViewHelper.ChangeSpriteTexture(frameImage, ViewHelper.GetCardFrame(data.GetSubType()));
        redPoint.Active = data.GetBuyType() == Deals.Free;
        ViewHelper.ChangeSpriteTexture(okBtn.GetComponent<Image>(), redPoint.Active ? "btn_green" : "btn_blue");
        // The earlier subscription must end before the cell takes on other data, or it would go on
        // greying the button of a package that needs no video.
        mADReadyChange?.Dispose();
        mADReadyChange = null;
        okBtn.Object.SetGrey(false);
        if (data.GetBuyType() == Deals.ForVideo)
            mADReadyChange = GameAdManager.Instance.RvAdsReady.Subscribe(ready => okBtn.Object.SetGrey(!ready));
    }

    protected override void OnDestroyed() => mADReadyChange?.Dispose();
}

/// <summary>A package as a wide offer, with the way to more of them.</summary>
public sealed class ShopNewPackageItem : ShopPackageCell
{
    public Button morePackageBtn;

    protected override (string Off, string Worth) DiscountKeys => ("ui_common_discount_04", "ui_common_discount_03");

    public override void UpdateData(ShopDB data)
    {
        base.UpdateData(data);
        morePackageBtn.Object.Active = UnlockSystemHelper.IsRoundRechargeBagUnlock();
    }

    protected override void OnCreated()
    {
        // Without the base call the buy button would have no handler.
        base.OnCreated();
        morePackageBtn.OnClickWithSound(() => Notify(Commands.JUMP_PAGE_COMMAND, new JumpPageVo("RoundRecharge")));
    }
}
