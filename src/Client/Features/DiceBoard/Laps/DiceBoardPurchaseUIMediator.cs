namespace OrvGame;

/// <summary>Sells the lap pass as a good of the shop, and closes when the server says that it is owned.</summary>
public sealed class DiceBoardPurchaseUIMediator : BoardPopupMediator<DiceBoardPurchaseUI>
{
    static ShopDataManager Shop => ShopDataManager.Instance;

    static ShopDB LapPass => Shop.ShopTabBaseDic[GameConstant.PRIVILEGE_PAY_DICE_ID];

    public override void OnRegister()
    {
        base.OnRegister();
        View.backBtn.OnClickWithSound(View.CloseUI);
        View.purchaseBtn.OnClickWithSound(() => Shop.Purchase(LapPass));
        On(ApplicationFacade.DICE_BOARD_PASS_REWARD_PURCHASED, View.CloseUI);
    }

    protected override void Refresh()
    {
        if (Board.IsPurchased) View.CloseUI();
        PassRewardMainUI.ShowWorth(View.tipsTxt);
        View.purchaseTxt.Value = Shop.GetStorePrice(LapPass);
    }
}
