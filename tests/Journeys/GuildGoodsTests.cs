/*
 * Drives the guild house of a running client against a server in the same process: donations,
 * shop, sign-in cards and rankings. The tests begin with AtHouse, which gives the player a
 * standing in a guild and fills the bag, then press controls and wait with Until for the proxies
 * or the open form to follow. The proxies show what the client believes, while Change and OnServer
 * reach the player as the server keeps him. Sums run on from step to step within a test, so a step
 * moved or left out changes the numbers expected later.
 */
using OrvEngine;
using OrvServer;

namespace OrvTests;

/// <summary>
/// xUnit runs the classes of one collection one after another, which these need because they share
/// singletons such as GuildProxy.Instance.
/// </summary>
[Collection("host")]
public sealed class GuildGoodsTests
{
    /// <summary>
    /// Asked anew at each use, so no test holds on to an instance across StartAgain.
    /// </summary>
    static GuildProxy Guild => GuildProxy.Instance;

    static PlayerProxy Player => PlayerProxy.Instance;

    [Fact]
    public void A_leader_signs_in_donates_restocks_and_buys()
    {
        using var game = AtHouse((server, player) => server.Lead(player));
        var coins = Owned(Coins);
        game.Press("btnDonation");
        // Skipping two takes the third button, the gift of 50,000 coins. The test of lost answers
        // reaches the same sums with DonationId 3.
        game.Press("donateBtn", skip: 2);
        game.Until(() => Guild.leftDonationTimes == 2);
        Hands.TapPixel(Input.MousePosition); // who clicks twice gives once
        // Leaves time for a second order to go through; a gift given twice would show in the sums
        // below.
        game.Play(.2);
        Assert.Equal((coins - 50_000, 820), (Owned(Coins), Owned(Merit)));
        game.PressTab("btnFragment");
        game.Press("donateBtn");
        game.Press<GuildDonateChooseItem>(); // takes them back
        game.Play(.5);
        game.Press<GuildDonateChooseItem>();
        Hands.TapPixel(Input.MousePosition); // who clicks twice wants to give them
        game.PressWords("Donate");
        // Waits for the choice to close as well as for the count, because the label read next
        // belongs to the form beneath it.
        game.Until(() => Guild.leftFregmentDonationTimes == 2 && !game.Shows<GuildDonateChooseUI>());
        Assert.EndsWith("2/3", game.Until<GuildDonateUI>().donateLeftTimesTxt.Value);
        game.Press("btnClose");

        game.Press("btnShop");
        var shop = game.Until<GuildShopUI>();
        game.PressWords("Restock");
        // The first press opens the question GuildShopStockTipsUI and this one answers it.
        game.PressWords("Restock");
        game.Until(() => shop.stockConumeTxt.Value == "400");
        Assert.Equal((40, 0), (Guild.guildPoint, Dots(RedDotEnum.Root_Territory_Guild_Shop)));

        // A copy, so that the stock and price from before the purchase can still be compared when
        // the list has changed.
        var goods = Guild.guildShopGoodsList[0].Clone();
        var before = Owned(goods.Item.TempID);
        game.Press("buyBtn");
        game.TakeRewards();
        // Merit stood at 820 and the gift of fragments made it 860. At a price of 60, for example,
        // the label must read 800.
        Assert.Equal((before + goods.Item.Count, $"{860 - goods.Consume.Count}", goods.ShopStock - 1),
            (Owned(goods.Item.TempID), shop.contributeCountTxt.Value, Guild.guildShopGoodsList[0].ShopStock));

        var writs = Owned(HeraldsWrit);
        game.PressTab("btnRateMenu");
        game.Press("buyBtn", skip: 4);
        // Raises the number from one to two. The two writs cost 300 together, which is why 860
        // becomes 560 in the sum below.
        game.Press("btnAdd");
        game.PressWords("Buy");
        game.PressWords("Buy");
        game.TakeRewards();
        Assert.Equal((writs + 2, $"{560 - goods.Consume.Count}"), (Owned(HeraldsWrit), shop.contributeCountTxt.Value));
        game.Press("btnClose");

        game.PressWords("Sign in");
        game.Press("signBtn");
        game.PressWords("Claim");
        // The points were 40 after the restock, so the sign-in is worth ten.
        Assert.Equal((50, 0), (Guild.guildPoint, Dots(RedDotEnum.Root_Territory_Guild_Sign)));
    }

    [Fact]
    public void The_prize_of_the_sign_in_reaches_its_counter_after_a_tap_beside_the_cards()
    {
        using var game = AtHouse((server, player) => server.Join(player));
        // Repeats the server's own draw for this player and day to learn which of the five cards
        // holds the coins. If the shuffle puts them at index 2, skip is 2 and the third card is
        // pressed.
        var card = game.Read(player =>
            player.Lot.For("guild cards", player.Today.Day).Shuffle([0, 0, 0, Coins, 0]).IndexOf(Coins));
        game.PressWords("Sign in");
        game.Play(.5);
        game.Press("signBtn", skip: card);
        // The 1000 coins are won but still counted as added; the tap beside the cards must close
        // the form and bring this number back to 0.
        game.Until(() => Player.GetItemCountAddedByTemplateId(Coins) == 1000);
        game.Tap(640, 2200);
        game.Until(() => !game.Shows<GuildSignInUI>() && Player.GetItemCountAddedByTemplateId(Coins) == 0);
    }

    [Fact]
    public void Escape_closes_the_details_of_a_card_although_the_button_below_them_came_later()
    {
        using var game = AtHouse((server, player) => server.Join(player));
        game.PressWords("Sign in");
        game.Press("signBtn");
        var cards = game.Until<GuildSignInUI>();
        game.Until(() => cards.signItemList[0].frontObj.Active);
        UIManager.Instance.ShowUI<CommonItemDetail>(new CommonItemDetailVO(new() { TempID = Coins, Count = 1 }, false));
        // Proves that the close button is still hidden while the details are already open. Without
        // this the button might have come first, and the test would pass without trying the order
        // it is about.
        Assert.False(cards.btnClose.Object.Active);
        game.Until(() => cards.btnClose.Object.Active);
        game.Key("Escape");
        // One Escape may close only the topmost form, so the cards must still be there.
        Assert.Equal((false, true), (game.Shows<CommonItemDetail>(), game.Shows<GuildSignInUI>()));
    }

    [Fact]
    public void A_card_that_is_tapped_without_a_connection_can_be_drawn_afterwards()
    {
        using var game = AtHouse((server, player) => server.Join(player));
        game.PressWords("Sign in");
        var cards = game.Until<GuildSignInUI>();
        game.StopServer();
        game.Until(() => !IsLoggedIn);
        // Clicks the button itself once the login is gone, so the request cannot be answered.
        cards.signItemList[0].signBtn.Click();
        game.StartServer();
        game.Until(() => IsLoggedIn, seconds: 60);
        // The tap must not count as a draw: the flag is still down, and the same button has to
        // work again.
        Assert.False(Guild.isSigned);
        game.Press("signBtn");
        game.Until(() => Guild.isSigned && cards.btnClose.Object.Active);
    }

    [Fact]
    public void What_a_lost_answer_has_told_counts_once_and_shows_in_the_open_form()
    {
        using var game = AtHouse((server, player) => server.Join(player));
        var coins = Owned(Coins);
        game.Press("btnDonation");
        var donations = game.Until<GuildDonateUI>();
        // The server carries out the gift but the client does not hear the answer. The open form
        // must reach 2/3 all the same, with the 50,000 coins taken only once.
        game.LoseAnswerTo("logic-guild_donation", new Logic.C2S_GuildDonation { DonationId = 3 });
        game.Until(() => donations.donateLeftTimesTxt.Value.EndsWith("2/3"), seconds: 30);
        Assert.Equal((coins - 50_000, 820), (Owned(Coins), Owned(Merit)));
        game.Press("btnClose");

        game.Press("btnShop");
        var shop = game.Until<GuildShopUI>();
        var goods = Guild.guildShopGoodsList[0].Clone();
        var before = Owned(goods.Item.TempID);
        game.LoseAnswerTo("logic-guild_shop_buy", new Logic.C2S_GuildShopBuy { GoodsId = goods.GoodsId, GoodsCount = 1 });
        game.Until(() => Guild.guildShopGoodsList[0].ShopStock == goods.ShopStock - 1, seconds: 30);
        // The wait above ends with the stock; this gives the bag and the label a moment to follow.
        game.Play(.1);
        Assert.Equal((before + goods.Item.Count, $"{820 - goods.Consume.Count}"),
            (Owned(goods.Item.TempID), shop.contributeCountTxt.Value));
        game.Press("btnClose");

        game.PressWords("Sign in");
        game.Until<GuildSignInUI>();
        game.LoseAnswerTo("logic-guild_sign_draw", new Logic.C2S_GuildSignDraw { Index = 1 });
        // The draw has taken place on the server, so the form has nothing left to offer and must
        // close without a press.
        game.Until(() => !game.Shows<GuildSignInUI>(), seconds: 30);
        Assert.True(Guild.isSigned);
    }

    [Fact]
    public void Donations_and_goods_are_renewed_when_the_day_turns_over_the_open_shop()
    {
        using var game = AtHouse((server, player) => server.Lead(player));
        var now = game.Server.Game.Now;
        // Moves the start to 30 seconds before the day ends. With ten hours left, that is
        // 36,000,000 - 30,000 = 35,970,000 ms ahead.
        game.StartAgain(TimeSpan.FromMilliseconds(Period.Day.EndAt(now) - now - 30_000));
        game.UntilHome();
        game.OpenGuildHouse();
        game.PressWords("Donate");
        game.Press("donateBtn");
        game.Until(() => Guild.leftDonationTimes == 2);
        game.Press("btnClose");
        game.Press("btnShop");
        game.Until<GuildShopUI>();
        // Both are kept from before the turn: the first must change, and the second is the moment
        // against which the renewal is timed.
        var (stockedAt, dawn) = (Guild.shopLastRefreshTime, Guild.donateRefreshTime);

        game.Until(() => Player.GetTimeStamp() >= dawn - 100, seconds: 30);
        // Takes the game's clock past the end of the day while the client still stands within 100
        // ms of it. The range checked at the end holds only if the client's own time does not make
        // this jump of 30 seconds too.
        game.Clock.Now += TimeSpan.FromSeconds(30);
        game.Until(() => Guild.leftDonationTimes == 3 && Guild.shopLastRefreshTime != stockedAt);

        // Before the client's own new day, which comes six seconds late at the least.
        Assert.InRange(Player.GetTimeStamp() - dawn, 0, 5_900);
    }

    [Fact]
    public void What_is_ordered_after_the_day_has_turned_is_ordered_once()
    {
        using var game = AtHouse((server, player) =>
        {
            server.Lead(player);
            player.Guild!.Stores = 1000;
            (player.Today.FragmentDonations, player.Today.GuildRestocks) = (1, 1);
        });
        game.Press("btnDonation");
        game.PressTab("btnFragment");
        game.Press("donateBtn");
        // The day turns on the server alone while the choice is open, so the client orders with a
        // count that is out of date.
        game.Change(player => player.Today.FragmentDonations = 0);
        game.PressWords("Donate");
        game.Until(() => !game.Shows<GuildDonateChooseUI>());
        game.Press("btnClose");

        game.Press("btnShop");
        game.PressWords("Restock");
        game.Change(player => player.Today.GuildRestocks = 0);
        game.PressWords("Restock");
        game.Until(() => !game.Shows<GuildShopStockTipsUI>());
        // Both counts began at 1 and were set back to 0. One order brings them to 1 again; an
        // order refused would leave 0 and one carried out twice would give 2.
        game.OnServer(player => Assert.Equal((1, 1), (player.Today.FragmentDonations, player.Today.GuildRestocks)));
    }

    [Fact]
    public void The_shop_follows_its_characters_and_closes_for_a_removed_member()
    {
        using var game = AtHouse((server, player) => server.Join(player));
        game.Press("btnShop");
        var shop = game.Until<GuildShopUI>();
        // Somebody who has merely joined is offered no restock, so the one awaited next must be
        // the work of another member.
        Assert.False(shop.btnRefresh.Object.Active);
        game.Await(PreparedGuild.DaysEvents, () => Guild.curStockTimes == 1);
        game.Play(1);
        // Compares the order too: each cell must show the goods at its own place in the restocked
        // list, not those drawn before.
        Assert.Equal(Guild.guildShopGoodsList.Select(goods => goods.Item.TempID),
            shop.loopGrid.Shown.Select(cell => cell.Row.GetComponent<GuildShopItem>()!.item.mItem!.TempID));

        game.Press("btnRecord");
        Assert.Equal(2, game.Until<GuildShopRecordUI>().records.loopList.Count);
        game.Command("guild_kick");
        game.Until(() => !game.Shows<GuildShopUI>() && !game.Shows<GuildShopRecordUI>());
    }

    [Fact]
    public void A_ranking_lists_no_page_twice_and_is_dropped_with_its_panel()
    {
        const GuildLeaderboardType Power = GuildLeaderboardType.Power;
        using var game = AtHouse((server, player) => server.Lead(player));
        var (rankings, answers) = (GuildLeaderboardProxy.Instance, 0);
        game.Press("btnRank");
        rankings.RequestRankList(Power, start: 1, count: 20, () => answers++);
        game.Until(() => answers == 1);
        // Both calls go out before either is answered. If the same page were added for each, ranks
        // 21 and 22 would stand there twice and make 24 rows instead of 22.
        for (var i = 0; i < 2; i++) rankings.LoadMoreData(Power, 20, () => answers++);
        game.Until(() => answers == 3);
        Assert.Equal(Enumerable.Range(1, 22), rankings.GetRankList(Power).Select(row => row.Rank));
        Assert.Contains("Rowanguard", Scenes.Find<UIGuildLeaderboardPower>()!.leaderboardSelf.txtGuildName.Value);

        game.Press("btnBack");
        game.Until<GuildPageUI>();
        Assert.Equal(0, rankings.GetRankCount(Power));
    }

    /// <summary>
    /// The callback runs first and decides whether the player leads or has joined; the belongings
    /// and 50,000 coins then come on top of what he has. The caller owns the game and must dispose
    /// of it.
    /// </summary>
    static TestGame AtHouse(Action<Game, Player> enter)
    {
        var game = TestGame.InGuild((server, player) =>
        {
            enter(server, player);
            player.Bag.Add([.. PreparedGuild.Belongings, (Coins, 50_000)], server.Now);
        });
        game.OpenGuildHouse();
        return game;
    }
}
