/*
 * Plays purchases through the game's own screens and compares what the client shows with what the
 * server has saved. InShop brings a game to an initialised store, Tap scrolls to a good and
 * presses it, the practice page takes the payment, and TakeRewards ends a delivery; Owned reads
 * the client's count and Saved the server's record. An order advances through OrderStep from Open
 * to Closed, and several tests break off, change or plant an order at one of these steps. The game
 * works on singletons such as StoreManager.Instance, so the tests share a collection, which keeps
 * them from running side by side.
 */
using OrvEngine;
using OrvServer;

namespace OrvTests;

/// <summary>Buying in the shop, for nothing, for items and for money, and with every mishap on the way.</summary>
[Collection("host")]
public class ShopTests
{
    const int Open = 33; // stages
    const string Pay = "choice1";

    static ShopDataManager Shop => ShopDataManager.Instance;

    [Fact]
    public void Packs_are_had_once_a_day_for_nothing_for_Prisms_or_for_a_video()
    {
        using var game = InShop();
        var (prisms, free) = (Owned(Prisms), Shop.ShopRedPoint());
        Tap(game, "day_1");
        game.TakeRewards();
        Tap(game, "day_2");
        game.TakeRewards();
        Tap(game, "day_4");
        game.TakeRewards();
        // The three packs change the balance by 5 - 80 + 10 = -65 Prisms and lower the count
        // behind the shop's red point by one.
        Assert.Equal((prisms + 5 - 80 + 10, free - 1), (Owned(Prisms), Shop.ShopRedPoint()));
        Assert.Equal(Owned(Prisms), Saved(game).Bag.Count(Prisms));
        Assert.True(PackageOf("day_2").completeImage.Active);

        Tap(game, "week_2");
        Assert.Equal(I18N.T("common_tips_03"), game.Until<UITopMessagePopup>().messageText.Value);

        // 1440 minutes are one whole day, which passes a change of day whatever the time was, so
        // the daily packs come back.
        game.Command("skip", 24 * 60);
        game.Until(() => PackageOf("day_2").okBtn.Object.Active, seconds: 60);
        Assert.Equal(free, Shop.ShopRedPoint());
    }

    [Theory]
    [InlineData(StoreKind.App, "$0.99")]
    [InlineData(StoreKind.Web, "USD0.99")]
    public void Money_buys_Prisms_and_doubles_them_the_first_time(StoreKind store, string price)
    {
        using var game = InShop(store);
        var (prisms, tracked) = (Owned(Prisms), new RecordingChannel());
        Assert.Equal(price, ChargeOf("dia_1").price.amount.Value);
        // The gains are running totals: the first purchase gives 60 doubled, which is 120, and the
        // second a plain 60, which makes 180.
        foreach (var gained in new[] { 120, 180 })
        {
            Assert.Equal(gained == 120, ChargeOf("dia_1").bonusObj.Active);
            Tap(game, "dia_1");
            game.Play(30); // nobody has to hurry
            game.Press(Pay);
            game.TakeRewards();
            Assert.Equal(prisms + gained, Owned(Prisms));
        }
        Assert.Equal(["4", "5", "6", "4", "5", "6"], Steps(tracked));
        Assert.Single(tracked.Milestones, "attribution first_purchased");
        Assert.All(Saved(game).Orders, order => Assert.Equal(OrderStep.Closed, order.Step));

        game.StartAgain();
        game.UntilHome();
        // After the restart the client has these figures from the server: two purchases at 99
        // cents are 1.98 paid, and they leave 802 of the 1000 cents.
        Assert.Equal((1, 1.98f, 1000 - 198), (Shop.FirstCharge, PlayerProxy.Instance.IapAmtall, Saved(game).Purse.Cents));
    }

    [Theory]
    [InlineData(StoreKind.App)]
    [InlineData(StoreKind.Web)]
    public void A_short_purse_and_a_cancelled_payment_cost_nothing(StoreKind store)
    {
        using var game = InShop(store);
        var (prisms, tracked) = (Owned(Prisms), new RecordingChannel());
        Tap(game, "dia_6");
        var page = game.Until<PracticePageUI>();
        // The purse holds 1000 cents, less than dia_6 costs, so the page comes up with its first
        // choice disabled. Leaving it is reported as one step 2, just like leaving by Escape
        // below.
        Assert.Equal(("Not enough money", false), (page.problem.Value, page.choice[0].Interactable));
        game.PressWords("Cancel");
        Tap(game, "dia_1");
        game.Until<PracticePageUI>();
        game.Key("Escape");
        game.Until(() => !game.Shows<ScreenLoading>());
        Assert.Equal(["2", "2"], Steps(tracked));
        Assert.Equal((prisms, 1000), (Owned(Prisms), Saved(game).Purse.Cents));
    }

    public static MatrixTheoryData<StoreKind, string, bool> Mishaps =>
        new(Enum.GetValues<StoreKind>(), Enum.GetNames<OrderStep>(), [true, false]);

    // The server has reached the step, and the client has not heard of it.
    [Theory]
    [MemberData(nameof(Mishaps))]
    public void An_interrupted_purchase_arrives_exactly_once(StoreKind store, string reached, bool killed)
    {
        using var game = InShop(store);
        var (step, prisms, tracked) = (Enum.Parse<OrderStep>(reached), Owned(Prisms), new RecordingChannel());
        Tap(game, "dia_1");
        var page = game.Until<PracticePageUI>();
        // The comparisons rely on OrderStep being declared in the order in which a purchase
        // advances. Beyond Open the player has to pay, and beyond Paid the game has to run on
        // until the client has reported 5 for Granted or 6 for a later step.
        if (step > OrderStep.Open) page.choice[0].Click();
        if (step > OrderStep.Paid) game.Until(() => Steps(tracked).Contains(step == OrderStep.Granted ? "5" : "6"));
        // SpinUntil plays no frames of the game, so the server can get to the step while the
        // client stays unaware of it.
        Assert.True(SpinWait.SpinUntil(() => Saved(game).Orders.Single().Step == step, TimeSpan.FromMinutes(1)));

        if (killed) game.StartAgain();
        else game.LoseConnection();
        if (killed) game.UntilHome();
        else if (step == OrderStep.Open) game.Press(Pay);
        // One case stays unpaid: killed while the order is Open, as the payment page is gone with
        // the old run. After a mere loss of connection the page is still there, and Pay is pressed
        // above.
        var isPaid = step > OrderStep.Open || !killed;
        Recover(game);
        // Once paid, the outcome is the same at whichever step it broke off: 120 Prisms, not 240,
        // for 1000 - 99 = 901 cents left. Unpaid, the first-purchase bonus must still be on offer.
        Assert.Equal(prisms + (isPaid ? 120 : 0), Owned(Prisms));
        var saved = Saved(game);
        Assert.Equal((Owned(Prisms), isPaid ? 901 : 1000), (saved.Bag.Count(Prisms), saved.Purse.Cents));
        Assert.Equal(isPaid ? OrderStep.Closed : OrderStep.Open, saved.Orders.Single().Step);
        Assert.Equal(!isPaid, Shop.ShopTabBaseDic["dia_1"].HasExtra());
    }

    [Theory]
    [InlineData(StoreKind.App)]
    [InlineData(StoreKind.Web)]
    public void A_payment_whose_answer_was_lost_is_delivered_although_the_player_cancels(StoreKind store)
    {
        using var game = InShop(store);
        var prisms = Owned(Prisms);
        Tap(game, "dia_1");
        game.Until<PracticePageUI>();
        // Marks the order as paid on the server while the client still shows an open page, so the
        // client has to learn of the payment after Cancel.
        game.Change(player => player.Orders[0].Step = OrderStep.Paid);
        game.PressWords("Cancel");
        game.TakeRewards();
        Assert.Equal(prisms + 120, Owned(Prisms));
    }

    [Fact]
    public void A_web_payment_that_the_server_does_not_find_yet_can_be_asked_for_again()
    {
        using var game = InShop(StoreKind.Web);
        game.Expect("failed with 10000150");
        var prisms = Owned(Prisms);
        Tap(game, "dia_1");
        game.Until<PracticePageUI>();
        // While the order's Good is not dia_1, the paid order does not match and the claim ends in
        // a question. Putting the name back before Retry lets the same order be delivered.
        game.Change(player => player.Orders[0] = player.Orders[0] with { Step = OrderStep.Paid, Good = "" });
        game.Press(Pay);
        game.Until<ConfirmationUI>();
        game.Change(player => player.Orders[0] = player.Orders[0] with { Good = "dia_1" });
        game.PressWords("Retry");
        game.TakeRewards();
        Assert.Equal(prisms + 120, Owned(Prisms));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_tap_whose_connection_is_gone_buys_once_when_it_is_back(bool serverHasIt)
    {
        using var game = InShop();
        var (prisms, coins) = (Owned(Prisms), Owned(Coins));
        // Either the server carries out the purchase and its answer is lost, or the request finds
        // no connection. To the client both look alike, and both must end in one purchase.
        if (serverHasIt) game.LoseAnswerTo("logic-store_purchase");
        else game.Disconnect();
        // Clicked directly, because Tap plays frames first, in which the connection could come
        // back.
        ChargeOf("coin_1").buyBtn.Click();
        game.TakeRewards();
        Assert.Equal((prisms - 50, coins + 2500), (Owned(Prisms), Owned(Coins)));

        // Another one like it is another purchase.
        ChargeOf("coin_1").buyBtn.Click();
        game.TakeRewards();
        Assert.Equal((prisms - 100, coins + 5000), (Owned(Prisms), Owned(Coins)));
        game.AssertBagsAgree([Prisms, Coins]);
    }

    [Fact]
    public void The_bonus_of_a_sale_comes_once_and_leaves_that_of_the_first_purchase()
    {
        using var game = InShop();
        // 1497 cents pay for exactly three purchases at 499.
        game.Change(player => player.Purse.Cents = 3 * 499);
        var prisms = Owned(Prisms);
        Assert.Equal(new Sale(Prisms, 2), Shop.GetSpringSaleTips());
        // The gains are running totals: 640, then 640 more, then 320. A plain purchase is 320,
        // doubled once by the sale and once by the first purchase, and the bonus of the sale is
        // used up first.
        foreach (var (promise, gained) in new[] { ("Sale bonus", 640), ("First purchase", 1280), ("Purse of Prisms", 1600) })
        {
            Assert.Equal(promise, ChargeOf("dia_2").limitText.Value);
            Tap(game, "dia_2");
            game.Press(Pay);
            game.TakeRewards();
            Assert.Equal(prisms + gained, Owned(Prisms));
        }
    }

    [Fact]
    public void A_pass_that_was_bought_runs_out_while_its_page_is_open()
    {
        using var game = TestGame.AtHome(Open, player => player.PrivilegeEnds.Clear());
        UIManager.Instance.ShowUI<VipChargePanelUI>();
        var card = game.Until<VipChargePackageItem>();
        Assert.True(card.lockObj.Active);
        game.Until(() => card.purchaseTxtArr[0].Value == "$1.99");
        game.Press("purchaseBtnArr1");
        game.Press(Pay);
        game.Until(() => card.countDownObj.Active && card.effect.Active);
        Assert.Equal(2, VipProxy.Instance.GetBattleSpeedUp());

        // The clock jumps while the page stays open, so the card has to lock itself again without
        // being reopened.
        game.Clock.Now += TimeSpan.FromDays(7);
        game.UntilServer(() => card.lockObj.Active);
        Assert.Equal(1, VipProxy.Instance.GetBattleSpeedUp());
    }

    [Theory]
    [InlineData(Coins, "coin_1", false)]
    [InlineData(Prisms, "dia_1", true)]
    public void Quick_buy_leads_to_what_is_missing_even_out_of_a_battle(int currency, string good, bool inBattle)
    {
        using var game = TestGame.AtHome(Open);
        if (inBattle) game.EnterBattle();
        Assert.False(Purchases.Check([[currency, 1_000_000]], "notEnoughCamp"));
        game.PressWords("To the shop");
        game.Until<ShopPage>();
        game.Play(1);
        Assert.False(game.Shows<MainBattleUI>() || game.Shows<ShopQuickUI>() || game.Shows<HomePage>());
        // Tap is not used here, as it scrolls the list by itself and would hide that quick buy had
        // led to the wrong place.
        game.Press<Button>(button => button == ChargeOf(good).buyBtn);
        game.Until(() => game.Shows<PracticePageUI>() || game.Shows<CommonRewardUI>());
        PracticePageUI.Close();
        game.Play(1);
    }

    [Theory]
    [InlineData("offers", false)]
    [InlineData("hunt", false)]
    [InlineData("keys", false)]
    [InlineData("cards", false)]
    [InlineData("cards", true)]
    public void Nothing_is_left_lying_over_the_shop(string place, bool byQuickBuy)
    {
        using var game = TestGame.AtHome(50, player => player.Bag.Add([(Coins, 50_000)], now: 0));
        game.Play(5);
        GoTo(game, place);
        game.Play(4);
        if (byQuickBuy) Purchases.Check([[Prisms, 1_000_000]], "notEnoughCamp");
        game.Press(byQuickBuy ? "btnMore" : "coinAddBtn");
        game.Play(1);
        // Just these three form types count as lying over the shop; forms of another type may
        // stay.
        Assert.Equal([nameof(ShopPage)], Scenes.FindAll<UIBase>()
            .Where(form => form.currentUIType.type is UIFormType.Fixed or UIFormType.Window or UIFormType.PopUp)
            .Select(form => form.GetType().Name));
        game.Press(MainChromeTap.Home);
        game.UntilHome();
    }

    [Fact]
    public void A_newcomer_s_offer_leads_on_to_the_value_packs_and_the_shop_recruits()
    {
        using var game = InShop();
        Assert.True(game.Until<ShopPage>().lotterySection.Object.Active);
        game.Press("morePackageBtn");
        game.Until<RoundRechargePanelUI>();
        game.Press("closeImage");
        game.UntilHome();
        Assert.False(game.Shows<ShopPage>());
    }

    [Theory]
    [InlineData(StoreKind.App, 6)]
    [InlineData(StoreKind.Web, 10)]
    public void A_forgotten_payment_is_found_at_a_later_visit(StoreKind store, int visit)
    {
        using var game = InShop(store);
        var prisms = Owned(Prisms);
        // The web store counts no visit before the sign-in.
        var counted = store == StoreKind.App ? 1 : 0;
        game.Play(1);
        game.Change(player => player.Orders = [new(1, store, "dia_1", "dia_1", 99) { Step = OrderStep.Paid }]);
        while (++counted < visit) StoreManager.Instance.Restore();
        // The loop has called Restore four times for the app store (counted 2 to 5) and nine times
        // for the web store (1 to 9), and nothing has come. Entering the shop again is the sixth
        // or tenth visit, the one that finds the order.
        game.Play(3);
        Assert.Equal(prisms, Owned(Prisms));
        game.Press(MainChromeTap.Home);
        game.Press(MainChromeTap.Shop);
        game.TakeRewards();
        Assert.Equal(prisms + 120, Owned(Prisms));
    }

    [Fact]
    public void What_the_web_store_owes_since_last_week_stays_on_the_screen_and_takes_nothing_from_this_week()
    {
        using var game = InShop(StoreKind.Web);
        var (prisms, pack) = (Owned(Prisms), Shop.ShopTabBaseDic["week_3"]);
        game.Change(player => player.Orders =
        [
            .. new[] { "dia_1", "week_3" }.Select((good, i) =>
                new Order(i + 1, StoreKind.Web, good, good, 99) { Step = OrderStep.Paid }),
        ]);
        game.StartAgain();
        game.UntilHome();
        game.Until(() => Saved(game).Orders.All(order => order.Step == OrderStep.Closed));
        game.Play(5);
        var rewards = game.Until<CommonRewardUI>().rewardDataList;
        // Both deliveries stand on one reward page with their Prisms added up: 120 for a first
        // dia_1 leave 320 for week_3. The page must still be there after five seconds of play.
        Assert.Equal((440, prisms + 440), (rewards.Single(item => item.TempID == Prisms).Count, Owned(Prisms)));
        Assert.Equal(0, Shop.GetPurchaseTimes(pack));
    }

    [Fact]
    public void The_web_store_refuses_a_wrong_password_and_renews_an_old_token()
    {
        using var game = AtHome(StoreKind.Web);
        WebStoreLogin.Instance.SignUp("Osric", "black lake", "osric@dunmarch.example", () => { },
            error => Assert.Fail(error.Message));
        game.Until(() => !PracticeService.Instance.IsBusy);
        StoreManager.Instance.Init();
        game.Press("btnNamePasswordSignIn");
        // The name is typed in lower case, unlike at the sign-up. The right password then succeeds
        // with that same spelling, so capitals in a name do not matter.
        var form = game.Until<WebStoreNamePasswordLoginPanel>();
        (form.inputFieldUserName.Value, form.inputFieldPassword.Value) = ("osric", "white lake");
        game.PressWords("Sign in");
        game.Until<ConfirmationUI>();
        game.Press("rightBtn");
        form.inputFieldPassword.Value = "";
        game.TypeInto("inputFieldPassword", "black lake");
        game.Until(() => StoreManager.Instance.IsInitialized);
        Assert.False(game.Shows<WebStoreLoginPanel>() || game.Shows<ScreenLoading>());
        Assert.Equal("", form.inputFieldPassword.Value);
        // The whole save is searched as text: neither password, mail address nor token may turn up
        // in it.
        var record = System.Text.Encoding.UTF8.GetString(Saved(game).Save());
        Assert.All(["lake", "@dunmarch", WebStoreLogin.Instance.Store.Token], secret => Assert.DoesNotContain(secret, record));

        // Three days on the old token no longer serves, and the store has to initialise without
        // anyone typing a password.
        game.StartAgain(later: TimeSpan.FromDays(3));
        game.UntilHome();
        game.Until(() => StoreManager.Instance.IsInitialized);
    }

    [Fact]
    public void A_network_signs_in_to_the_web_store_unless_its_page_is_left()
    {
        using var game = AtHome(StoreKind.Web);
        StoreManager.Instance.Init();
        game.Press("btnNetwork2");
        game.PressWords("Cancel");
        Assert.False(WebStoreLogin.Instance.IsAuthInProgress || StoreManager.Instance.IsInitialized);

        game.Press("btnNetwork1");
        game.PressWords("Sign in");
        game.Until(() => StoreManager.Instance.IsInitialized);
        Assert.False(game.Shows<WebStoreLoginPanel>() || game.Shows<ScreenLoading>());
    }

    [Fact]
    public void The_web_store_uncovers_the_screen_for_who_has_left_its_sign_in()
    {
        using var game = AtHome(StoreKind.Web);
        StoreManager.Instance.Init();
        game.Until<WebStoreLoginPanel>();
        // The sign-in begins with the screen covered, and its panel is closed right after. The
        // cover has to be lifted all the same once the store is initialised.
        WebStoreLogin.Instance.RunDeviceIDAuth(showLoading: true);
        UIManager.Instance.CloseUI<WebStoreLoginPanel>();
        game.Until(() => StoreManager.Instance.IsInitialized);
        Assert.False(game.Shows<ScreenLoading>());
    }

    static TestGame AtHome(StoreKind store)
    {
        var game = TestGame.AtHome(Open);
        if (store == StoreKind.App) return game;
        // The channel is set on a game that already runs, so it takes a restart to come up with
        // the web store.
        game.Channel = GameVersion.CHANNEL_WEBSITE;
        game.StartAgain();
        game.UntilHome();
        return game;
    }

    static TestGame InShop(StoreKind store = StoreKind.App)
    {
        var game = AtHome(store);
        game.Play(3);
        game.Press(MainChromeTap.Shop);
        game.Until<ShopPage>();
        // In the web store the first tap on something for money asks for a sign-in. Going on as a
        // guest leaves no order behind, which tests that expect a single order rely on.
        if (store == StoreKind.Web)
        {
            Tap(game, "dia_1");
            game.PressWords("Continue as guest");
        }
        game.Until(() => StoreManager.Instance.IsInitialized && !PracticeService.Instance.IsBusy);
        return game;
    }

    static void GoTo(TestGame game, string place)
    {
        switch (place)
        {
            case "offers":
                game.OpenOffer(RechargeProxy.PageName);
                break;
            case "hunt":
                game.OpenChallenge(ChallengeEntry.DAILYBOSS);
                break;
            case "keys":
                game.OpenVault();
                game.Press("addKeyBtn");
                break;
            default:
                game.OpenMusterHall();
                game.PressWords("Recruit 1");
                game.Play(4);
                game.MeetAll();
                break;
        }
    }

    static void Tap(TestGame game, string good)
    {
        var button = Shop.ShopTabBaseDic[good] is ShopChargeDB ? ChargeOf(good).buyBtn : PackageOf(good).okBtn;
        var list = game.Until<ShopPage>().scrollRect;
        // A moment is played first so that the list is laid out before the place is measured. The
        // button is then matched by identity, since the other cells have buttons of the same kind.
        game.Play(0.1);
        list.At = list.PlaceOf(button.Object.Rect);
        game.Press<Button>(pressed => pressed == button);
    }

    /// <summary>
    /// The cell is found by its title, which shows the amount of the good's first reward. Single
    /// throws if no cell or more than one shows that amount, so the amounts on the page have to
    /// differ.
    /// </summary>
    static ShopCoinItem ChargeOf(string good) => Scenes.FindAll<ShopCoinItem>()
        .Single(cell => cell.titleText.Value == $"{Shop.ShopTabBaseDic[good].GetReward().Values.First()}");

    static ShopPackageItem PackageOf(string good) =>
        Scenes.FindAll<ShopPackageItem>().Single(cell => cell.nameText.Value == Shop.ShopTabBaseDic[good].GetName());

    // Waits for the connection, and says yes if the game asks whether to try again.
    static void Recover(TestGame game)
    {
        game.Play(15);
        if (game.Shows<ConfirmationUI>()) game.PressWords("Retry");
        game.Play(15);
        Assert.False(game.Shows<ScreenLoading>() || game.Shows<ConfirmationUI>());
    }

    static IEnumerable<object> Steps(RecordingChannel tracked) =>
        tracked["iap_status"].Select(told => told["category_s"]);

    /// <summary>
    /// Goes through Save and Load, so a test sees what a save would keep and holds a copy that the
    /// running server no longer changes.
    /// </summary>
    static Player Saved(TestGame game) => game.Read(player => Player.Load(player.UserId, player.Save()));
}
