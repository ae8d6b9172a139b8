/*
 * Draws the daily bag page from RechargeProxy.RechargeData and turns its buttons into requests.
 * OnRegister wires the buttons and three notifications that lead to Refresh, which hands each
 * reward to ShowGift, or to ShowSoldier and ShowDays, by its kind. The free gift and both soldier
 * rewards are taken through Claim, while the charge gift goes through the shop's payment. The
 * mediator keeps no state of its own, so a Refresh after a change in the proxy brings the page up
 * to date.
 */
using Logic;
using OrvEngine;
using static OrvGame.GameConstant;

namespace OrvGame;

/// <summary>Shows the four rewards of the daily bag; claims three of them and sells the other.</summary>
public sealed class RechargePanelUIMediator : UIBaseMediator<RechargePanelUI>
{
    /// <summary>
    /// Bar width for each used time: 2 used times give 120 on the first bar and 128 on the second.
    /// </summary>
    const float ThirdDayStep = 60, FifthDayStep = 64;

    static RechargeProxy Bag => RechargeProxy.Instance;
    static ShopDataManager Shop => ShopDataManager.Instance;

    public override void OnRegister()
    {
        View.tipsBtn.OnClickWithSound(() =>
            CommonTips.ShowHelp(View.tipsBtn, "ui_daily_deal_help_explain", "ui_daily_deal_help_title"));
        // The outcome is not handled here: OfferGrantedCommand sees the deal id of the purchase
        // and makes the proxy fetch the bag again, which then notifies this page.
        View.chargeBtn.OnClickWithSound(() =>
            Shop.PurchaseByPayment(RechargeProxy.ChargeGift.Payment, RechargeProxy.ChargeGift.DealId));
        View.freeReceiveBtn.OnClickWithSound(() => Claim(DAILY_RECHARGE_FREE_KIND));
        View.thirdReceiveBtn.OnClickWithSound(() => Claim(DAILY_RECHARGE_THIRD_KIND));
        View.fifthReceiveBtn.OnClickWithSound(() => Claim(DAILY_RECHARGE_FIFTH_KIND));
        View.thirdChangeBtn.OnClickWithSound(() => UIManager.Instance.ShowUI<RechargeChooseUI>(DAILY_RECHARGE_THIRD_KIND));
        View.fifthChangeBtn.OnClickWithSound(() => UIManager.Instance.ShowUI<RechargeChooseUI>(DAILY_RECHARGE_FIFTH_KIND));
        On(ApplicationFacade.DAILYRECHARGE_STATE_UPDATE, Refresh);
        On(ApplicationFacade.DAILYRECHARGE_UPDATE_REWARDITEM, Refresh);
        // The price on the buy button comes from the store, so it is written again once prices are
        // listed.
        On(StoreManager.PricesListed, Refresh);
    }

    protected override void OnOpened() => Shop.ShopOpenSource = RechargeProxy.PageName;

    protected override void Refresh()
    {
        // Needs data that has already arrived; OfferPage.WithData sees to that by opening the page
        // only when HasData holds or the fetch has been answered.
        var state = Bag.RechargeData!;
        View.resetTimeTxt.Run(state.PeriodEndTime, StringHelper.FormatDynamicDHM);
        View.chargeTimesTips.Value = I18N.T("ui_daily_deal_tips2", "num", state.RechargeTimes);
        View.chargeTxt.Value = Shop.GetStorePrice(Shop.GetProductIDByShopID(RechargeProxy.ChargeGift.Payment));
        foreach (var reward in state.Rewards)
            switch (reward.Kind)
            {
                case DAILY_RECHARGE_FREE_KIND:
                    ShowGift(reward, View.freeGiftParent, View.freeReceiveBtn, View.freeClaimedObj);
                    break;
                case DAILY_RECHARGE_CHARGE_KIND:
                    ShowGift(reward, View.chargeGiftParent, View.chargeBtn, View.chargeClaimedObj);
                    break;
                case DAILY_RECHARGE_THIRD_KIND:
                    ShowSoldier(reward, View.thirdRewardItem, View.thirdReceiveBtn, View.thirdClaimedObj);
                    ShowDays(reward, View.thirdTimesText, View.thirdSilderRect, ThirdDayStep);
                    break;
                case DAILY_RECHARGE_FIFTH_KIND:
                    ShowSoldier(reward, View.fifthRewardItem, View.fifthReceiveBtn, View.fifthClaimedObj);
                    ShowDays(reward, View.fifthTimesText, View.fifthSilderRect, FifthDayStep);
                    break;
            }
    }

    static void ShowGift(RechargeRewardInfo gift, RewardRow items, Button take, SceneObject taken)
    {
        items.Show(RechargeProxy.RewardsOf(gift.Kind));
        // A gift in the closed state shows neither the button nor the claimed mark.
        var state = (RewardState)gift.Status;
        (take.Object.Active, taken.Active) = (state == RewardState.Reached, state == RewardState.Claimed);
    }

    static void ShowSoldier(RechargeRewardInfo reward, CommonItemUI1 item, Button take, SceneObject taken)
    {
        var pool = RechargeProxy.RewardsOf(reward.Kind);
        // An id that is not in the pool, such as 0 before a choice, falls back to the first
        // soldier, so the pool of a soldier reward must not be empty.
        item.UpdateData(pool.Find(soldier => soldier.TempID == reward.LastSoliderId) ?? pool[0]);
        var state = (RewardState)reward.Status;
        // Unlike a gift, a closed soldier reward keeps its button in grey; a state other than
        // these two shows the claimed mark.
        take.Object.Active = state is RewardState.Closed or RewardState.Reached;
        take.Object.SetGrey(state == RewardState.Closed);
        taken.Active = !take.Object.Active;
    }

    static void ShowDays(RechargeRewardInfo reward, Text days, RectTransform bar, float step)
    {
        // The text and the bar use the same count, so 2 of 3 reads 2/3; at zero the bar is hidden
        // altogether.
        days.Value = $"{reward.UsedTimes}/{reward.TotalTimes}";
        (bar.Object.Active, bar.Width) = (reward.UsedTimes > 0, reward.UsedTimes * step);
    }

    void Claim(int kind)
    {
        // A tap on a grey button ends here, because its record is not yet Reached. The proxy marks
        // the record as claimed before it calls Refresh, so the button then gives way to the mark.
        if (Bag.CheckCanClaimRewardPackage(kind)) Bag.C2SRechargeReward(kind, Refresh);
    }
}
