/*
 * Fills two cards with the price of one key and of a bundle, and buys what the pressed card
 * offers. Refresh reads the group's table row and passes each card to Offer, which sets the price
 * and the buy handler together. BuyKeys sends the request, then shows the rewards of the reply and
 * fills the cards again.
 */
using OrvTable;
using static OrvGame.ActivityLotteryProxy;

namespace OrvGame;

/// <summary>Shows what keys cost, and buys them.</summary>
public sealed class HeroDrawBuyKeyUIMediator : UIBaseMediator<HeroDrawBuyKeyUI>
{
    static Tab_ActivityLotteryGroup Group => GroupOf(Vault);

    public override void OnRegister()
    {
        View.closeBtn.OnClickWithSound(View.CloseUI);
        On(ApplicationFacade.SPECIAL_OFFER_MENU_UI_FRESH, View.CloseUI);
        On(ApplicationFacade.SHOP_PURCHASE_SUCCESS, Refresh);
    }

    protected override void Refresh()
    {
        if (!ActivityLotteryProxy.Instance.IsLotteryOpen(Vault)) View.CloseUI();
        // Only the first [item, count] entry counts: "[[7,5]]" gives item 7 and a bundle of 5.
        var bundle = ItemHelper.ParseItemStrToIntList(Group.ContinuityBuyCount)[0];
        Offer(View.buyItemOne, bundle[0], 1, discount: "");
        // DiscountShow is a fraction, so 0.2 is written as 20%.
        Offer(View.buyItemFive, bundle[0], bundle[1], I18N.T("ui_common_discount_02", "num", $"{Group.DiscountShow * 100:0}%"));
    }

    void Offer(GoodsCard card, int key, int count, string discount)
    {
        var (currency, amount) = Group.PriceOfKeys(count);
        card.ShowItem(key, count);
        card.ShowTerms(bonus: discount);
        card.price.Show(currency, amount);
        card.Buy = () =>
        {
            if (Purchases.CanPay(currency, amount)) BuyKeys(count);
            else Toast("common_tips_03");
        };
    }

    void BuyKeys(int count) => ActivityLotteryProxy.Instance.C2S_ActivityLotteryBuyKey(Vault, count, reply =>
    {
        UIManager.Instance.ShowUI<CommonRewardUI>(reply.Rewards);
        Refresh();
    });
}
