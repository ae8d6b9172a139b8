/*
 * Feeds the pass cards with their goods and the end of the player's pass, and passes the tick of
 * each second on to their countdowns. After a purchase it refreshes the cards, then plays the
 * animation on the card that sells the bought good.
 */
namespace OrvGame;

/// <summary>Shows each pass with its goods and its time, and celebrates the one that was just bought.</summary>
public sealed class VipChargePanelUIMediator : UIBaseMediator<VipChargePanelUI>
{
    /// <summary>
    /// The order decides which button sells which good. An id that is missing from the tables is
    /// left out, so a later good moves up.
    /// </summary>
    public static List<ShopDB> GetChargeDBByType(VipChargeType type) => type != VipChargeType.Battle ? [] :
    [
        .. new[] { GameConstant.VIP_CHARGE_01, GameConstant.VIP_CHARGE_02 }
            .Select(id => ShopDataManager.Instance.ShopTabBaseDic.GetValueOrDefault(id)).OfType<ShopDB>(),
    ];

    public override void OnRegister()
    {
        On(ApplicationFacade.VIP_CHARGE_PANEL_UPDATE, Refresh);
        On(StoreManager.PricesListed, Refresh);
        On<string?>(ApplicationFacade.SHOP_PURCHASE_SUCCESS, bought =>
        {
            Refresh();
            // Sells looks through the goods that Refresh has just set; a purchase that is no pass
            // finds no card.
            View.vipChargeItemArr.Find(card => card.Sells(bought))?.ShowChargeAnim();
        });
        On(ApplicationFacade.EVERY_ONE_SECOND_NOTIFICATION,
            () => View.vipChargeItemArr.ForEach(card => card.UpdateTimeCountdown()));
    }

    /// <summary>
    /// PurchaseTracking reports this source with the purchases made from here.
    /// </summary>
    protected override void OnOpened() => ShopDataManager.Instance.ShopOpenSource = "round_vip_bag";

    protected override void Refresh()
    {
        // Without the privilege the end is 0, which lies in the past and so locks the card.
        var endTime = VipProxy.Instance.GetPrivilege(PrivilegeCategory.Level_Keep_On_Battle)?.EndTime ?? 0;
        foreach (var card in View.vipChargeItemArr)
            card.UpdateItemState(GetChargeDBByType(card.vipType), card.vipType == VipChargeType.Battle ? endTime : 0);
        UserDataManager.Instance.RecodeVipChargeDate(VipProxy.Today);
        RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_LeftSidebar_SpecialOffer_VipCharge);
    }

    [OfferPage("vip_charge")]
    static OfferPage Page() =>
        new(typeof(VipChargePanelUI), "ui_vip_deal_title", RedDotEnum.Root_LeftSidebar_SpecialOffer_VipCharge);
}
