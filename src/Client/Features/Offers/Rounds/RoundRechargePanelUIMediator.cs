/*
 * Joins the value pack page to RoundRechargeProxy. Refresh redraws the free reward and the cards
 * from the proxy's lists and counts, and keeps nothing of its own. A tap on a card comes back here
 * with the deal's id, which is looked up for its payment.
 */
using Logic;

namespace OrvGame;

/// <summary>Lists the deal that each group offers now, sells it, and claims the free reward.</summary>
public sealed class RoundRechargePanelUIMediator : UIBaseMediator<RoundRechargePanelUI>
{
    static RoundRechargeProxy Packs => RoundRechargeProxy.Instance;

    public override void OnRegister()
    {
        View.tipsBtn.OnClickWithSound(() => CommonTips.ShowHelp(View.tipsBtn, "ui_value_pack_tips"));
        View.rewardBtn.OnClickWithSound(() => Packs.C2S_ClaimFreeRoundReward(ShowFreeReward));
        On(ApplicationFacade.ROUNDRECHARGE_REFRESH_PANEL, Refresh);
        // The cards read their store prices while being filled, so they are filled again once the
        // prices are known.
        On(StoreManager.PricesListed, Refresh);
    }

    protected override void OnOpened() => ShopDataManager.Instance.ShopOpenSource = RoundRechargeProxy.PageName;

    protected override void Refresh()
    {
        ShowFreeReward();
        // The list is null before the server's first answer and is then shown as empty.
        View.packageListView.Fill(Packs.mRoundRechargeGroupList ?? [],
            (RoundRechargePackageItem card, RoundRechargeGroup group) => card.UpdateInfo(group, PurchaseRechargeHandler),
            reset: IsOpening);
    }

    static void PurchaseRechargeHandler(string dealId) =>
        ShopDataManager.Instance.PurchaseByPayment(TableManager.GetDealByID(dealId)!.Payment, dealId);

    void ShowFreeReward()
    {
        View.rewardBtn.Object.Active = Packs.CheckHasFreeRewardToClaim();
        View.rewardOpenObj.Active = !View.rewardBtn.Object.Active;
    }
}
