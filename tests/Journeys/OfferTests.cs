/*
 * Plays the shops and the special offers, from opening a page over paying to taking the rewards.
 * The tests compare what the client shows with what the player owns, often again after a restart,
 * a skipped day or a lost answer, to see that client and server agree. Where a state would take
 * long to reach, game.Change sets it on the server's player, which the client may not know until
 * it asks again.
 */
using Logic;
using OrvEngine;

namespace OrvTests;

/// <summary>The markets and the special offers, played from the home page.</summary>
[Collection("host")]
public class OfferTests
{
    /// <summary>
    /// The first is the template id of an item in the bag, the second the id of a good on the
    /// shelf.
    /// </summary>
    const int Duellist = 111180103, Chests = 1000102;
    const string Pay = "choice1";

    [Fact]
    public void A_good_of_the_market_is_bought_until_it_is_sold_out_and_is_back_the_next_day()
    {
        using var game = TestGame.AtHome(40);
        game.Give((Tarnstone, 60));
        var chests = Owned(SoldierChest);
        Doors.Instance.Buildings[VenturesBuilding.exchange_shop]();
        // 60 Tarnstone are too few for the third good, but enough for the second, which costs 50.
        game.Press("buyBtn", skip: 2);
        Assert.Equal(I18N.T("common_tips_04", "num", "Tarnstone"), game.Until<UITopMessagePopup>().messageText.Value);
        game.Press("buyBtn", skip: 1);
        game.PressWords("Buy");
        game.TakeRewards();

        game.Give((Tarnstone, 500));
        game.Press("buyBtn", skip: 1);
        game.Press("btnAdd");
        // One of the day's two is bought already, so "btnAdd" cannot raise the number above one.
        Assert.Equal("1/1", game.Until<ExchangeItemDetail>().textNum.Value);
        game.PressWords("Buy");
        // A second tap on "Buy" must not buy again; the balance below would show it.
        game.PressWords("Buy");
        game.TakeRewards();
        // Two purchases at 50 each: 60 + 500 - 100 = 460, with one chest for each.
        Assert.Equal((460, chests + 2), (Owned(Tarnstone), Owned(SoldierChest)));
        Assert.True(Shelf().lockObj.Active);

        NextDay(game);
        game.Until(() => Shelf().buyBtn.Object.Active, seconds: 60);
        game.Press("buyBtn", skip: 1);
        game.Press("btnMax");
        game.PressWords("Buy");
        game.PressWords("Buy");
        game.TakeRewards();
        // The new day allows two again, and "btnMax" takes both at once: 460 - 100 = 360.
        Assert.Equal((360, chests + 4), (Owned(Tarnstone), Owned(SoldierChest)));

        static TarnstoneShopItem Shelf() => Scenes.FindAll<TarnstoneShopItem>().Single(card => card.Good.Id == Chests);
    }

    [Fact]
    public void A_purchase_whose_answer_was_lost_is_not_offered_again()
    {
        using var game = TestGame.AtHome(40);
        game.Give((Tarnstone, 500));
        Doors.Instance.Buildings[VenturesBuilding.exchange_shop]();
        game.Press("buyBtn", skip: 1);
        var offer = game.Until<ExchangeItemDetail>();
        // The purchase reaches the server, but the client never hears of it and must learn the
        // truth from its next login.
        game.LoseAnswerTo("logic-exchange_shop_buy", new C2S_ExchangeShopBuy { ExchangeGoodsID = Chests, Count = 1 });
        game.Until(() => IsLoggedIn, seconds: 30);
        game.Until(() => !offer.IsActive(), seconds: 2);
        // Two a day less the one bought unheard leaves one.
        Assert.Equal(1, ExchangeShopProxy.Instance.GetLeftBuyTimesBuyId(Chests));
    }

    [Fact]
    public void The_first_purchase_brings_gifts_on_three_days()
    {
        using var game = TestGame.AtHome(20);
        game.PressSideButton("first_purchase");
        game.PressWords("To the shop");
        game.Play(1);
        game.Press("buyBtn");
        game.Press(Pay);
        game.TakeRewards();
        game.Press(MainChromeTap.Home);
        // Taken after the purchase, so that only the gifts of the three days count below.
        var before = (Prisms: PlayerProxy.Instance.DiamondCount, HeroChests: Owned(HeroChest));

        game.PressSideButton("first_purchase");
        for (var day = 1; day <= 3; day++)
        {
            game.Until(() => Dots(RedDotEnum.Root_LeftSidebar_FirstCharge) == 1,
                seconds: 60);
            game.PressWords("Claim");
            game.TakeRewards();
            // The third gift is the last: no further claim is tried and no day skipped, and the
            // button has to vanish from the home page.
            if (day == 3) break;
            game.PressWords("Claim");
            Assert.Equal(I18N.T("value_pack_tips1"), game.Until<UITopMessagePopup>().messageText.Value);
            NextDay(game);
        }
        Assert.Equal((before.Prisms + 200, before.HeroChests + 1), (PlayerProxy.Instance.DiamondCount, Owned(HeroChest)));
        game.OnServer(player => Assert.Single(player.Bag.Items, item => item.TempID == Duellist));
        Assert.DoesNotContain(Scenes.FindAll<HomeSidebarItem>(), button => button.FuncKey == "first_purchase");
    }

    [Fact]
    public void The_third_bag_brings_the_chosen_soldier()
    {
        using var game = TestGame.AtHome(26);
        // Two bags count as bought, so the single purchase below is the third. The soldier is
        // chosen before paying.
        game.Change(player => player.DailyBag.Bought = 2);
        game.OpenOffer(RechargeProxy.PageName);
        game.Press("thirdChangeBtn");
        game.Press<BoxCardItem>(card => card.GetTemplateID() == 111170103);
        game.PressWords("Choose");
        game.Press("chargeBtn");
        game.Press(Pay);
        game.TakeRewards();
        game.PressWords("Claim");
        Assert.Equal(111170103, Assert.Single(game.Until<CommonRewardUI>().rewardDataList).TempID);
        var page = game.Until<RechargePanelUI>();
        Assert.Equal((true, true, "3/5"), (page.chargeClaimedObj.Active, page.thirdClaimedObj.Active, page.fifthTimesText.Value));
    }

    [Fact]
    public void Only_the_pack_that_was_paid_moves_on_and_the_server_agrees()
    {
        using var game = TestGame.AtHome(30);
        game.OpenOffer(RoundRechargeProxy.PageName);
        game.Press("purchaseBtn");
        game.PressWords("Cancel");
        game.Press("purchaseBtn", skip: 1);
        game.Press(Pay);
        game.TakeRewards();
        // The first pack was cancelled and keeps its deal; only the second, which was paid, stands
        // at its next one.
        Assert.Equal(["round_61", "round_12", "round_21", "round_31"], Deals());

        game.StartAgain();
        game.UntilHome();
        // Only when the client needs no more data does the list come from the server and not from
        // before the restart.
        game.Until(() => !RoundRechargeProxy.Instance.IsNeedRequestInfo);
        Assert.Equal(["round_61", "round_12", "round_21", "round_31"], Deals());

        static IEnumerable<string> Deals() => RoundRechargeProxy.Instance.mRoundRechargeGroupList!.Select(group => group.DealId);
    }

    [Fact]
    public void The_keys_are_listed_once_and_only_while_their_vault_is_open()
    {
        foreach (var (stage, listed) in new[] { (30, 0), (50, 1) })
        {
            using var game = TestGame.AtHome(stage);
            game.Play(5);
            RoundRechargeProxy.Instance.ResetShowGroupList(10001);
            // Building the list a second time must not add the keys twice.
            RoundRechargeProxy.Instance.ResetShowGroupList(10001);
            Assert.Equal(listed, RoundRechargeProxy.Instance.mRoundRechargeGroupList!.Count(group => group.DealId == "round_51"));
        }
    }

    [Fact]
    public void A_page_whose_data_fails_can_be_asked_again_and_a_late_one_stays_away()
    {
        using var game = TestGame.AtHome(33);
        var (pages, asked) = (SpecialOfferProxy.Instance.Pages, new List<(Action Done, Action Fail)>());
        // The page never has its data, and each request is only noted down, so the test itself
        // decides when an answer comes and whether it fails.
        pages["vip_charge"] = pages["vip_charge"] with { HasData = () => false, Fetch = (done, fail) => asked.Add((done, fail)) };
        game.OpenOffer("vip_charge");
        asked[0].Fail();
        game.TurnToOffer("vip_charge");
        game.TurnToOffer(RoundRechargeProxy.PageName);
        game.Until<RoundRechargePanelUI>();
        // The late answer belongs to a page the player has left; it must not bring that page back.
        asked[1].Done();
        Assert.False(game.Shows<VipChargePanelUI>());
    }

    [Fact]
    public void The_end_of_the_vault_is_told_once_and_closes_the_offers()
    {
        using var game = TestGame.AtHome(50);
        game.OpenVault();
        ActivityLotteryProxy.Instance.ActivityLotteryEndErrorEvent();
        // The end is reported in two ways, yet one press on "rightBtn" must leave no notice open.
        ApplicationFacade.Instance.SendNotification(ApplicationFacade.SPECIAL_OFFER_MENU_UI_FRESH);
        game.Press("rightBtn");
        game.Play(1);
        Assert.False(game.Shows<SpecialOfferMenuUI>() || game.Shows<ConfirmationUI>());
    }

    [Fact]
    public void A_target_that_the_server_no_longer_knows_as_reached_ends_the_visit()
    {
        using var game = TestGame.AtHome(30, player => player.Spent[CumulativePayType.CumulativeCoin] = 5000);
        game.Expect("failed with 10000160");
        ConsoleCommand.AskForCumulativePay();
        game.Until(() => CumulativePayProxy.Instance.IsHaveCanClaimTask(CumulativePayType.CumulativeCoin));
        SpecialOfferProxy.Instance.Show("cumulative_coin");
        // Only the server forgets the spending; the client still offers the claim, which the
        // server then refuses with the expected error.
        game.Change(player => player.Spent.Clear());
        game.PressWords("Claim");
        var notice = game.Until<ConfirmationUI>();
        // Found by identity, so that a button of the same name elsewhere is not pressed instead.
        game.Press<Button>(button => button == notice.rightBtn);
        game.Until(() => !game.Shows<SpecialOfferMenuUI>());
        Assert.False(CumulativePayProxy.Instance.IsHaveCanClaimTask(CumulativePayType.CumulativeCoin));
    }

    [Fact]
    public void Spending_counts_for_a_developer_until_the_week_ends()
    {
        using var game = TestGame.AtHome(26);
        game.OpenOffer(RechargeProxy.PageName);
        game.Press("chargeBtn");
        game.Press(Pay);
        game.TakeRewards();
        game.Change(player => player.ClearedLevel = 30);
        game.StartAgain();
        game.UntilHome();
        // After the restart the activity is unknown to the client until the console command asks
        // for it.
        Assert.False(CumulativePayProxy.Instance.IsHasActivity(CumulativePayType.CumulativePay));

        ConsoleCommand.AskForCumulativePay();
        game.Until(() => CumulativePayProxy.Instance.IsHaveCanClaimTask(CumulativePayType.CumulativePay));
        game.OpenOffer(RechargeProxy.PageName);
        game.Press("rightBtn");
        game.Play(1);
        game.TurnToOffer("cumulative_pay");
        game.PressWords("Claim");
        game.TakeRewards();
        Assert.Equal(0, Dots(RedDotEnum.Root_LeftSidebar_SpecialOffer_CumulativePay));

        // The command counts in minutes: 7 * 24 * 60 = 10080 is one week, after which the offer is
        // over.
        game.Command("skip", 7 * 24 * 60);
        game.Until<ConfirmationUI>(seconds: 60);
        game.Press("rightBtn");
        game.Until(() => !game.Shows<SpecialOfferMenuUI>());
    }

    /// <summary>
    /// 24 * 60 = 1440 minutes, a full day, so the date changes at whatever hour the test runs.
    /// </summary>
    static void NextDay(TestGame game) => game.Command("skip", 24 * 60);
}
