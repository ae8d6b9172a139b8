/*
 * Plays a client through its buttons against a test server, then checks cards and chests both on
 * the screen and in the managers that hold the player's data. A test starts its game through
 * AtBattle or TestGame, notes the counts it will compare, presses, and waits with Until, because
 * answers come some time after the press. Welcome follows a draw or an opened chest, since the
 * introduction of a new soldier may stand before the next button. The managers are singletons, and
 * xUnit does not run tests of one collection in parallel.
 */
using Logic;
using OrvEngine;
using Task = System.Threading.Tasks.Task;

namespace OrvTests;

/// <summary>Cards and chests as a player meets them: from the button to the field.</summary>
[Collection("host")]
public class CardTests
{
    /// <summary>
    /// Counting the troops again after a restart shows that the soldier was saved with the player,
    /// not only added on the screen. The price is left open: at least one coin must be gone, and
    /// the balance may not fall below zero.
    /// </summary>
    [Fact]
    public void A_drawn_card_flies_to_the_field_and_stays_there()
    {
        using var game = AtBattle(clearedLevels: 2, (Coins, 1000));
        var (troops, coins) = (Camp.GetSoldierCount(), PlayerProxy.Instance.CoinCount);
        game.Press("cardBtn");
        game.Until<OpenCardEffectBattleUI>(seconds: 5);
        Welcome(game);
        game.Press("confirmBtnImage");
        // Confirming closes the card and starts the flight, so both windows must be gone before
        // the troops are counted.
        game.Until(() => !game.Shows<OpenCardEffectBattleUI>() && !game.Shows<FlySoldiersToFormation>(), seconds: 5);
        Assert.Equal(troops + 1, Camp.GetSoldierCount());
        Assert.InRange(PlayerProxy.Instance.CoinCount, 0, coins - 1);

        game.StartAgain();
        game.UntilHome();
        Assert.Equal(troops + 1, Camp.GetSoldierCount());
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void The_first_draw_shows_what_is_left_of_the_first_victorys_pay()
    {
        using var game = TestGame.Begin();
        BattleScreenTests.Fight(game);
        game.Until<BattleVictoryUI>(seconds: 90);
        game.Press("nextBtn");
        // As long as there is no battle screen the left side is null, and null == true is false,
        // so the wait lasts through the change of screens.
        game.Until(() => Scenes.Find<MainBattleUI>()?.SoldierLoadCompleted == true);
        game.PressWords("Draw");
        game.Until<OpenCardEffectBattleUI>(seconds: 5);
        // Single throws unless exactly one coin counter is on the screen, so a second one left
        // over from another page fails the test too.
        Assert.Equal("60", Scenes.FindAll<CoinItem>().Single(counter => counter.CoinId == Coins).coinCountTxt.Value);
    }

    [Fact]
    public void One_card_after_the_other_is_paid_once_and_stands_on_the_field()
    {
        using var game = TestGame.Begin(clearedLevels: 2, server => TestGame.AsPlayer(server, DrawAsBeginner));
        game.UntilHome();
        game.EnterBattle();
        var (troops, coins) = (Camp.GetSoldierCount(), PlayerProxy.Instance.CoinCount);
        game.Press("cardBtn");
        var page = game.Until<OpenCardBattleUI>();
        Assert.Equal(("70%", "27%", "3%"), (page.commonRateText.Value, page.rareRateText.Value, page.epicRateText.Value));
        game.Press("tipsBtn");
        game.Key("Escape"); // closes the explanation alone
        game.PressWords("Draw");
        Welcome(game);
        game.PressWords("Again");
        // DrawAsBeginner made thirty draws, Draw and Again one each: 30 + 1 + 1 = 32. Waiting for
        // that count makes sure that the second draw has been answered before Welcome looks for
        // its soldier.
        game.Until(() => DrawCardDataManager.Instance.GetDarwCardTimes() == 32, seconds: 5);
        Welcome(game);
        game.Press("confirmBtnImage");
        game.Until(() => !game.Shows<OpenCardEffectBattleUI>() && !game.Shows<FlySoldiersToFormation>(), seconds: 5);
        // Both draws together cost 2000 coins. Troops and coins are compared as a pair, so a card
        // that is paid twice, or paid and not delivered, fails here.
        Assert.Equal((troops + 2, coins - 2000), (Camp.GetSoldierCount(), PlayerProxy.Instance.CoinCount));
        Assert.Empty(game.Problems);
    }

    /// <summary>
    /// The fight starts while the card is still flying. No wait stands between the press and the
    /// checks, so the soldiers must already belong to the blue side by then. One card may bring one
    /// to nine members, hence the range.
    /// </summary>
    [Fact]
    public void A_card_in_the_air_lands_when_the_fight_begins()
    {
        using var game = AtBattle(clearedLevels: 2, (Coins, 1000));
        var before = Battle.Instance.GetMemberCount(EntityType.Blue);
        game.PressWords("Draw");
        game.Until<OpenCardEffectBattleUI>(seconds: 5);
        Welcome(game);
        game.Press("confirmBtnImage");
        game.Until<FlySoldiersToFormation>(seconds: 5);
        game.Press("fightBtn");
        Assert.True(Battle.Instance.Running);
        Assert.InRange(Battle.Instance.GetMemberCount(EntityType.Blue), before + 1, before + 9);
    }

    [Fact]
    public void A_lost_connection_leaves_nothing_covered_and_the_card_can_be_drawn_again()
    {
        using var game = AtBattle(clearedLevels: 2, (Coins, 1000));
        game.StopServer();
        game.PressWords("Draw");
        game.Play(1);
        Assert.False(game.Shows<OpenCardEffectBattleUI>());
        game.StartServer();
        // How long the client needs to connect again is not fixed, so the condition itself presses
        // Draw at each poll until the card shows. It stops pressing once the window is there, or
        // it would draw a second card.
        game.Until(() =>
        {
            if (!game.Shows<OpenCardEffectBattleUI>()) Hands.PressWords("Draw");
            return game.Shows<OpenCardEffectBattleUI>();
        }, seconds: 60);
        // Had the press without a server been kept and carried out later as well, the count would
        // be 2.
        Assert.Equal(1, DrawCardDataManager.Instance.GetDarwCardTimes());
    }

    [Fact]
    public void A_full_bar_offers_three_cards_of_which_the_first_is_free()
    {
        // 100 Fortune fills the bar, and Draw then opens the lucky offer instead of an ordinary
        // card. The Prisms pay for the later picks.
        using var game = AtBattle(clearedLevels: 2, (Fortune, 100), (Prisms, 5000));
        var diamonds = PlayerProxy.Instance.DiamondCount;
        game.PressWords("Draw");
        game.Until<LuckyTimeBattleUI>(seconds: 5);
        game.Play(1);
        // The list counts from 0 and the button names from 1, so index 0 is the card behind
        // "cardScriptList1". Its id is kept to check below that this very soldier was received.
        var first = Scenes.Find<LuckyTimeBattleUI>()!.cardScriptList[0].GetTemplateID();
        game.Press("cardScriptList1");
        game.Until(() => DrawCardDataManager.Instance.Data.LuckyTimes == 1, seconds: 5);
        // The first pick leaves the diamonds as they were and empties the bar.
        Assert.Equal((diamonds, 0), (PlayerProxy.Instance.DiamondCount, DrawCardDataManager.Instance.GetLuckyNum()));
        Welcome(game);
        Assert.False(UserDataManager.Instance.SoldierNotGot(ItemHelper.GetSoilderByTemID(first)));
        game.Press("priceList2");
        game.Until(() => PlayerProxy.Instance.DiamondCount < diamonds, seconds: 5);
        Welcome(game);
        game.Press("priceList3");
        game.Until(() => !game.Shows<LuckyTimeBattleUI>(), seconds: 5);
        Assert.Empty(game.Problems);
    }

    /// <summary>
    /// With true, the client has noticed the loss before the pick, so the offer stays open and the
    /// player closes it himself. With false, the pick is made while the client may still believe it
    /// is connected, and the offer must go away on its own.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_cannot_pick_a_lucky_card_may_leave_and_finds_the_same_cards_later(bool knowsOfLoss)
    {
        using var game = AtBattle(clearedLevels: 2, (Fortune, 100));
        game.PressWords("Draw");
        game.Until<LuckyTimeBattleUI>(seconds: 5);
        game.Play(1);
        // Only the ids are copied out, so the comparison at the end does not depend on a window
        // that has been closed meanwhile. Assert.Equal compares them in order, so the same cards
        // in other places would fail.
        var offer = Scenes.Find<LuckyTimeBattleUI>()!.cardScriptList.ConvertAll(card => card.GetTemplateID());
        game.StopServer();
        if (knowsOfLoss) game.UntilServer(() => !NetworkConnectionManager.Instance.SocketConnected);
        var first = Scenes.Find<LuckyTimeBattleUI>()!.cardScriptList[0];
        first.OnPurchaseClick!(first);
        game.Play(1);
        // A pick that was sent may have been taken, so the offer does not stay open with its old prices.
        if (knowsOfLoss) game.Press("closeTipObject");
        Assert.False(game.Shows<LuckyTimeBattleUI>());
        game.StartServer();
        game.Until(() =>
        {
            if (!game.Shows<LuckyTimeBattleUI>()) Hands.PressWords("Draw");
            return game.Shows<LuckyTimeBattleUI>();
        }, seconds: 60);
        Assert.Equal(offer, Scenes.Find<LuckyTimeBattleUI>()!.cardScriptList.ConvertAll(card => card.GetTemplateID()));
    }

    [Fact]
    public void A_chest_that_is_not_ready_opens_sooner_for_a_video_and_at_once_for_prisms()
    {
        using var game = TestGame.AtHome(clearedLevels: 8);
        // The first chest opens at once. It is used up here so that the one given next has to wait
        // and shows its details instead.
        OpenFirst(game);
        game.Give((GameConstant.ITEM_TYPE_SOLDIER_BOX, 1), (Prisms, 5000));
        game.Press("soilderButton");
        game.Until<DisplayBoxDetailUI>(seconds: 5);
        int Remaining() => PlayerProxy.Instance.GetBoxCoundAndCdTime(GameConstant.BOX_TYPE_SOLDIER).RemainingSeconds;
        var wait = Remaining();
        game.PressWords("-1 hour");
        // Time runs on during the wait, so the remainder may be less than an hour shorter: from
        // 7200 seconds, 3600 or fewer will do.
        game.Until(() => Remaining() <= wait - 3600, seconds: 10);
        Assert.Equal("2/3", game.Until<DisplayBoxDetailUI>().rvRetainCountText.Value);

        var diamonds = PlayerProxy.Instance.DiamondCount;
        game.PressWords("Open now");
        game.Until<OpenBoxUI>(seconds: 5);
        Assert.InRange(PlayerProxy.Instance.DiamondCount, 0, diamonds - 1);
    }

    /// <summary>
    /// The draw goes straight to the proxy, because the pause window is in front of the button.
    /// Falling coins prove that the server has answered, and two more seconds give a late card the
    /// time to appear. The pause must still be in front after that.
    /// </summary>
    [Fact]
    public void A_card_that_is_drawn_too_late_does_not_cover_the_paused_fight()
    {
        using var game = TestGame.AtHome(clearedLevels: 20, player => player.Bag.Add([(Coins, 5000)], 0), army: true);
        game.EnterBattle();
        game.Press("fightBtn");
        game.Press("pauseBtn");
        game.Until<BattlePauseUI>();
        var coins = Owned(Coins);
        DrawCardDataProxy.Instance.DrawCard(id: 1001, isHideLoadingBg: true);
        game.Until(() => Owned(Coins) < coins);
        game.Play(2);
        Assert.IsType<BattlePauseUI>(Front);
    }

    [Fact]
    public void A_chest_that_a_window_has_covered_while_it_opened_can_still_be_left()
    {
        using var game = TestGame.AtHome(clearedLevels: 50);
        game.Press("heroButton");
        var chest = game.Until<OpenBoxUI>();
        UIManager.Instance.ShowUI<ExchangeShopMenuUI>(0);
        game.Play(3);
        Assert.False(chest.Running);
        // Escape takes away the shop that covered the chest. The two presses after it are the
        // check: the chest can be confirmed, and the home screen's fight button is within reach
        // again.
        game.Key("Escape");
        game.Press("confirmBtnImage");
        game.Press("fightBtn");
    }

    [Fact]
    public void A_hero_of_the_collection_tells_when_he_can_be_summoned()
    {
        const int Fragments = 211110100;
        using var game = TestGame.AtHome(clearedLevels: 2);
        Templates.AddScreen("Trial", "<Form><BankCard name='made' view='CardPageItem'/></Form>");
        var card = Templates.OfView("Trial")!.Instantiate().GetInChildren<CardPageItem>()!;
        // The hero's id is one above that of his fragments: 211110101 needs 211110100.
        var hero = new Item { TempID = Fragments + 1 };
        List<string> shown = [];
        // The gifts add up: 29 fragments show "29/30", and one more makes 30, which replaces the
        // count by the words for summoning.
        foreach (var more in new[] { 29, 1 })
        {
            game.Give((Fragments, more));
            card.UpdateCardPageData(UICardAppendType.HeroUnActive, hero, (_, _) => { });
            shown.Add(card.progressText.Value);
        }
        Assert.Equal(["29/30", I18N.T("ui_card_bank_btn_make")], shown);
        // The test built this form itself, outside the pages of the game, so it also removes it,
        // from the parent down.
        card.Transform.Parent!.Object.DestroyNow();
    }

    [Fact]
    public void Reinforcements_are_counted_and_come_where_the_flag_stands()
    {
        using var game = AtBattle(clearedLevels: 9);
        game.Press("fightBtn");
        // Delivers until the manager refuses, which gives the number that is ready when the fight
        // starts.
        var (sent, manager) = (0, ReinforcementManager.Instance);
        while (manager.StartDeliverReinforce()) sent++;
        Assert.Equal(2, sent);
        // Another one comes every three seconds, as long as nobody has won.
        game.Until(() => manager.HasSpawnReinforceNum == 1 || Battle.Instance.IsOver, seconds: 5);
        // Placing the flag sends the waiting reinforcement, so the count falls from 1 to 0, and
        // the place is kept for later ones.
        EventManager.Publish(new GameEvents.PlaceReinforceFlag(new(2, 0, -9)));
        Assert.Equal((0, new(2, 0, -9)), (manager.HasSpawnReinforceNum, manager.LoadReinforcePos()));
        // When the line-up has fallen, Auto sends nobody after it. The player may.
        var world = Battle.Instance.World;
        // ToArray makes a copy, because removing members changes the collection that is being
        // walked. Soldiers without a Troop stay and can no longer be hurt, so the blue side is not
        // empty when the line-up is gone.
        foreach (var member in world.BlueSides.ToArray())
            if (member is { Troop: null, unitType: MemberUnitType.Soldier }) member.SetNoDamaged(true, null);
            else world.RemoveMember(member.Id, destroy: true);
        manager.AutoDeliver = true;
        game.Play(5);
        // The tuple is evaluated from left to right: the count is read first, and only then does
        // the player's own delivery use up the one that waited.
        Assert.Equal((1, true), (manager.HasSpawnReinforceNum, manager.StartDeliverReinforce()));
    }

    [Fact]
    public void Double_speed_is_for_those_who_have_it_and_how_the_player_fights_is_remembered()
    {
        using var game = AtBattle(clearedLevels: 22);
        game.Press("fightBtn");
        // AtBattle has taken all privileges away, so this press must change nothing. The button is
        // named after the speed that is on: X1 switches to 2, and X2 back to 1.
        game.Press("btnSpeedUpX1");
        Assert.Equal(1, Time.Scale);
        VipProxy.Instance.SetPrivileges([new() { Id = (int)PrivilegeCategory.Battle_speed_up }]);
        game.Press("btnSpeedUpX1");
        Assert.Equal(2, Time.Scale);
        Assert.True(ReinforcementManager.Instance.LoadDoubleSpeedUp());
        game.Press("btnSpeedUpX2");
        Assert.Equal(1, Time.Scale);
        game.Press("autoReinforceBtn");
        Assert.True(ReinforcementManager.Instance.LoadAutoReinforceState());
    }

    // The first soldier of each kind is introduced before the game goes on.
    static void Welcome(TestGame game)
    {
        // Two seconds let the introduction appear. If the soldier is known already there is none,
        // and nothing is pressed.
        game.Play(2);
        if (game.Shows<GetNewSoldierUI>()) game.Press("claimBtn");
    }

    static void OpenFirst(TestGame game)
    {
        game.Press("soilderButton");
        game.Until<OpenBoxUI>(seconds: 5);
        Welcome(game);
        game.Press("confirmBtnImage");
    }

    /// <summary>
    /// Looked up anew at each use, so a count taken after a restart does not come from the
    /// formation of the earlier run.
    /// </summary>
    static CampFormation Camp => CampManager.Instance.GetFormation(0);

    static TestGame AtBattle(int clearedLevels, params (int Item, int Count)[] gifts)
    {
        var game = TestGame.AtHome(clearedLevels);
        game.Give(gifts);
        // Privileges are emptied before the battle is entered, so that a test which needs one
        // grants it itself.
        VipProxy.Instance.SetPrivileges([]);
        game.EnterBattle();
        return game;
    }

    // All the cards that a beginner gets for less. Fortune begins anew, and there are coins for dearer ones.
    static async Task DrawAsBeginner(ServerClient player)
    {
        await player.CommandAsync("add_items", Coins, 50000);
        // Rows 1001 to 1030 are thirty draws, each awaited before the next, so they reach the
        // server in order and are paid from the coins added above.
        for (var row = 1001; row <= 1030; row++)
            await player.AskAsync("logic-draw_card", new C2S_DrawCard { TemID = row }, S2C_DrawCard.Parser);
        await player.CommandAsync("del_items", Fortune, 300);
    }
}
