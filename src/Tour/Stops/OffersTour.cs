
/*
 * Brings up the paid offers in the states before, during and after a purchase. What was bought,
 * spent or claimed earlier is written into the player during setup, and the stop then turns to the
 * offer by its page name or side button. Reward forms are tapped away before the offer behind them
 * is looked at again.
 */
namespace OrvTour;

sealed class OffersTour : Tour
{
    public void DailyBag()
    {
        AtHome(clearedLevels: 33, player => player.DailyBag.Bought = 2);
        this.OpenOffer(RechargeProxy.PageName);
        See<SpecialOfferMenuUI>();
        Press("fifthChangeBtn");
        See<RechargeChooseUI>();
        Press("confirmBtn");
        Press("chargeBtn");
        // The charge opens a page of choices; the first one pays, and the reward follows.
        Press("choice1");
        See<CommonRewardUI>(after: 2);
        Tap(640, 300);
        See<RechargePanelUI>("Bought", after: 3);
        Press("tipsBtn");
        See<CommonTips>();
    }

    public void ValuePacks()
    {
        AtHome(clearedLevels: 50, player => player.ValuePacks[1] = new(3, Clock.Now.ToUnixTimeMilliseconds()));
        this.OpenOffer(RoundRechargeProxy.PageName);
        See<RoundRechargePanelUI>();
        Press("rewardBtn");
        See<CommonRewardUI>(after: 2);
        Tap(640, 300);
        Until<RoundRechargePanelUI>().packageListView.MoveTo(2);
        See<RoundRechargePanelUI>("SoldOut", after: 3);
    }

    public void Spending()
    {
        // Set before AtHome, so that the player already starts with it.
        Developer = true;
        AtHome(clearedLevels: 50, player =>
        {
            player.Spent[Logic.CumulativePayType.CumulativeCoin] = 23500;
            player.Spent[Logic.CumulativePayType.CumulativePay] = 1.98m;
            player.ClaimedSpendingTargets = [11];
        });
        // The spending offers have to be asked for. The tabs are turned only after other offers
        // have arrived too, since a late one would shift them.
        ConsoleCommand.AskForCumulativePay();
        // Each offer that the server names moves the tabs behind its own.
        Until(() => SpecialOfferProxy.Instance.IsShown("hero_draw") && SpecialOfferProxy.Instance.IsShown("round_recharge_bag"));
        this.OpenOffer(RechargeProxy.PageName);
        Play(0.5);
        // Turns right until the button disappears, but at most six times, so the loop ends even if
        // it stays. The form is fetched anew for each test, and the half second lets the turn
        // finish.
        for (var turn = 0; turn < 6 && Until<SpecialOfferMenuUI>().rightBtn.Object.Active; turn++)
        {
            Press("rightBtn");
            Play(0.5);
        }
        foreach (var page in new[] { "coin", "diamond", "pay" })
        {
            // Builds the page name from the short one: "coin" becomes "cumulative_coin".
            this.TurnToOffer("cumulative_" + page);
            See<CumulativePayPanelUI>(page);
        }
    }

    public void FirstCharge()
    {
        AtHome(clearedLevels: 20);
        this.PressSideButton("first_purchase");
        See<FirstChargeRewardsUI>();
        Press("closeBtn");
        Open<FirstChargeUI>();
        See<FirstChargeUI>();
    }

    public void Gifts()
    {
        // Puts the first charge exactly one day back with day 1 claimed, so the second day is due
        // and the third is still to come.
        AtHome(clearedLevels: 20, player =>
            (player.FirstChargeAt, player.ClaimedFirstChargeDays) = (Clock.Now.ToUnixTimeMilliseconds() - GameDay.Day, [1]));
        this.PressSideButton("first_purchase");
        See<FirstChargeRewardsUI>("SecondDay");
        // The list counts from 0, so index 2 is the button of the third day, which can't be
        // claimed yet.
        Press<FirstChargeRewardsButton>(day => day == Until<FirstChargeRewardsUI>().dayBtnList[2]);
        See<FirstChargeRewardsUI>("Waiting");
    }
}
