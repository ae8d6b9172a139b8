/*
 * Ties a shop entry to one lottery: UpdateData stores its id and cost, and the buttons wired in
 * OnCreated read these fields only when clicked. So UpdateData can be called again for another
 * lottery without wiring anew. A draw passes the lock check, then the cost check, and the reply to
 * its request feeds the card reveal.
 */
using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>One draw of a lottery as a good of the shop.</summary>
public sealed class ShopCardItem : Component
{
    const string Function = "lottery";
    const int DrawsToSureCard = 10;

    public Button okBtn, descBtn;
    public Text priceText, descText;
    public Image typeImage;

    int purchaseID, mConsumeItemId;
    long mConsumeItemCount;

    static bool IsLocked => PlayerProxy.Instance.CurrentLevel.Value < UnlockSystemHelper.GetFunctionUnlockLevel(Function);

    public void UpdateData(int lotteryId)
    {
        purchaseID = lotteryId;
        (mConsumeItemId, mConsumeItemCount) = LotteryProxy.Instance.GetLotteryConsumeById(lotteryId);
        ViewHelper.SetItemIcon(typeImage, mConsumeItemId);
        priceText.Value = $"{mConsumeItemCount}";
    }

    /// <summary>
    /// The grey shows the level at the time of this call, so it has to be called again after a
    /// change; Draw tests the lock itself.
    /// </summary>
    public void SetOKButtonEnable() => okBtn.Object.SetGrey(IsLocked);

    protected override void OnCreated()
    {
        // With 3 draws counted, the text gets 10 - 3 = 7.
        UserDataManager.Instance.UserData.ShopData.SeniorBagTicker
            .Subscribe(draws => descText.Value = I18N.T("ui_shop_lab_11", "num", DrawsToSureCard - draws)).AddTo(this);
        descBtn.OnClickWithSound(() => Notify(ApplicationFacade.SHOP_CLICK_BAG_DESC, purchaseID));
        okBtn.OnClickWithSound(Draw);
        SetOKButtonEnable();
    }

    void Draw()
    {
        if (IsLocked) JumpPageCommand.TellLocked(Function);
        else if (PlayerProxy.Instance.CheckItemCountEnough(mConsumeItemId, mConsumeItemCount, showNoEnoughTipsIf: true))
            LotteryProxy.Instance.C2SLotteryDraw(purchaseID, true,
                reply => RewardReveals.Instance.GeneratorCardAnimation([.. reply.AddItems], purchaseID));
    }
}
