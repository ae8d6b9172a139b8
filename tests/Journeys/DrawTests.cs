/*
 * Plays recruiting and the vault through the game's own pages and compares what they show with the
 * bag, the proxies and the server's record of the player. AtHeroPool prepares a player with a
 * chosen count of misses and chosen goods and opens the second pool, while the vault tests set up
 * their own player and enter through OpenVault. From there a test presses buttons, waits with
 * Until for the page that should follow, and reads the outcome through Owned, Dots and Draws. The
 * order of the steps matters, because a press needs the page that the step before it has opened.
 */
using OrvEngine;
using static OrvGame.ActivityLotteryProxy;

namespace OrvTests;

/// <summary>Recruiting in the Muster Hall, and the Vault of Heroes.</summary>
[Collection("host")]
public class DrawTests
{
    const int Sorrel = 211230101, SorrelsFragment = 211230100, HeroPool = 2;

    /// <summary>
    /// These are the item ids handed to AssertBagsAgree. A test that moves another item has to add
    /// it here, or its count is not compared.
    /// </summary>
    static readonly int[] Goods =
        [Coins, Prisms, RecruitsWrit, VaultKey, HeraldsWrit, Laurel, SoldierChest, HeroChest, Sorrel, SorrelsFragment];

    /// <summary>
    /// Read anew at each use, so a test does not hold on to an instance from before a restart.
    /// </summary>
    static ActivityLotteryProxy Draws => ActivityLotteryProxy.Instance;

    [Fact]
    public void Ten_recruits_bring_the_sure_hero_and_a_box_and_both_outlast_a_restart()
    {
        // The hero is sure on the twentieth recruit, so 19 misses leave 20 - 19 = 1 to go, which
        // is the number the page has to show.
        using var game = AtHeroPool(misses: 19, (HeraldsWrit, 10));
        Assert.Contains(">1<", game.Until<LotteryTabPage>().textInstruction.Value);
        game.PressWords("Recruit 10");
        var cards = game.Until<ShopCardListUI>().tenList.ConvertAll(cell => cell.card.mData!);
        // A hero counts under either flag, so both are asked here and in the search below.
        Assert.True(cards[0].IsHero() || cards[0].IsBreak);
        game.Press("skipArea");
        // The short limit demands that skipping leads to the hero at once, without the rest of the
        // cards being played out.
        game.Until<OpenBoxUI>(seconds: 0.5);
        game.MeetAll();
        game.Press("okBtn");

        // Counts the cards after the last hero. With heroes at 0 and 6 of ten cards it is 9 - 6 =
        // 3, and the page must show 17. The first card was just proved to be a hero, so the index
        // is not -1 and the result is at most 9.
        var sinceHero = cards.Count - 1 - cards.FindLastIndex(card => card.IsHero() || card.IsBreak);
        Assert.Contains($">{20 - sinceHero}<", game.Until<LotteryTabPage>().textInstruction.Value);
        // Ten writs are spent and each recruit brings two laurels. The one dot stands for the box
        // that is waiting, and it must go out when the box is taken below.
        Assert.Equal((0, 20, 1), (Owned(HeraldsWrit), Owned(Laurel), Dots(RedDotEnum.Root_Territory_Recruit)));
        game.Press("btnBox");
        game.Until<CommonRewardUI>();
        Assert.Equal(0, Dots(RedDotEnum.Root_Territory_Recruit));
        game.AssertBagsAgree(Goods);

        game.StartAgain();
        game.UntilHome();
        // After the restart both values have to come back from what was saved: the claimed box and
        // the misses since the last hero.
        Assert.Equal([1], LotteryProxy.Instance.Lottery.claimedIdxes);
        Assert.Equal(sinceHero, LotteryProxy.Instance.Lottery.lotteryTypeLeastDic[HeroPool]);
    }

    [Fact]
    public void A_reveal_that_is_closed_early_introduces_its_hero_once()
    {
        // With 19 misses the single recruit is sure to be a hero, so there is somebody to
        // introduce when the reveal is closed.
        using var game = AtHeroPool(misses: 19, (HeraldsWrit, 1));
        game.PressWords("Recruit 1");
        game.Until<ShopCardListUI>();
        game.Press("closeBtn");
        game.Until<OpenBoxUI>();
        game.MeetAll();
        // Leaves time for a second introduction to come up. If one did, it would be in front
        // instead of the lottery page.
        game.Play(5);
        Assert.IsType<LotteryUI>(Front);
    }

    [Fact]
    public void Drawing_again_pays_again_and_closes_the_reveal_when_it_fails()
    {
        using var game = AtHeroPool(misses: 0, (HeraldsWrit, 3));
        foreach (var words in new[] { "Recruit 1", "Again" })
        {
            game.PressWords(words);
            // The skip text must first appear and then go. Waiting only for its absence could
            // succeed before the reveal has begun.
            game.Until(() => Scenes.Find<ShopCardListUI>()?.skipText.Active == true);
            game.Until(() => !Scenes.Find<ShopCardListUI>()!.skipText.Active);
            game.MeetAll();
        }
        // Two of three writs are spent at two laurels each. The writ that is left matters for the
        // next step: that draw must fail for want of a connection, not of a writ.
        Assert.Equal((1, 4), (Owned(HeraldsWrit), Owned(Laurel)));
        game.Disconnect();
        Scenes.Find<ShopCardListUI>()!.nextBtn.Click();
        game.Until(() => !game.Shows<ShopCardListUI>());
        game.AssertBagsAgree(Goods);
    }

    [Fact]
    public void A_draw_whose_reply_was_lost_shows_on_the_open_page()
    {
        using var game = AtHeroPool(misses: 0, (HeraldsWrit, 3));
        // The server carries out this draw, but the client does not hear of it. Only what it
        // learns after the connection is lost can turn the 3 tickets on the page into 2.
        game.SendUnheard("logic-lottery_draw", new Logic.C2S_LotteryDraw { LotteryID = LotteryProxy.OneHero });
        game.LoseConnection();
        game.Until(() => Scenes.Find<LotteryTabPage>()?.textTickets.Value == "2", seconds: 30);
        game.AssertBagsAgree(Goods);
    }

    [Fact]
    public void The_strip_goes_round_and_the_page_follows()
    {
        using var game = AtHeroPool(misses: 0);
        var page = game.Until<LotteryTabPage>();
        // The page starts on theme 2, where AtHeroPool left it. There are two themes, so each move
        // must change the theme, and going left from either one shows that the strip has no end.
        foreach (var (move, theme) in new (Action, int)[]
        {
            (() => game.Drag("listView", -180, 0), 1), (() => game.Press("btnLeft"), 2), (() => game.Press("btnLeft"), 1),
            (() => game.Press("btnLeft"), 2), (() => game.Tap(140, 405), 1), // the end of the neighbour
        })
        {
            move();
            // Gives the strip time to settle before the theme is read.
            game.Play(1);
            Assert.Equal($"lottery_theme_{theme}", page.imageTheme.Scene);
        }
        game.Press("btnClose");
        game.Until<VenturesPage>();
    }

    [Fact]
    public void A_vault_runs_from_its_first_key_to_its_end()
    {
        using var game = TestGame.AtHome(clearedLevels: 50, player =>
        {
            player.Bag.Add([(Prisms, 1080), (Sorrel, 1)], 0);
            // One short of the fortieth draw, which is what makes the free one below sure to bring
            // the hero.
            player.Vault.Misses = 39;
        });
        // Taken after the set-up, so it includes the 1080 added there and anything the player held
        // besides.
        var prisms = Owned(Prisms);
        game.OpenVault();
        game.Press("lotteryTipBtn");
        game.Key("Escape");
        // Escape may close only the tips on top; the panel beneath has to stay.
        Assert.Equal((false, true), (game.Shows<LotteryTips>(), game.Shows<HeroDrawPanelUI>()));
        game.Press("changeHeroBtn");
        game.Press("cardTouchImage", skip: 1);
        game.Press("confirmBtn");
        // Choosing a hero puts out the dot that asks for the choice. It must be lit again when the
        // next vault opens, which the last assertion checks.
        Assert.Equal(0, Dots(RedDotEnum.Root_LeftSidebar_SpecialOffer_HeroDraw_OpenChangePool));

        game.PressWords("Free"); // free, and sure to be the hero, whom the player has already
        game.Until<OpenBoxUI>();
        game.MeetAll();
        Assert.True(game.Until<HeroDrawRewardUI>().onceCardItem.fragCountText.Object.Active);
        game.Press("continueBtn");
        game.Press("okBtn");
        // The hero is owned already and so arrives as 30 fragments, and the free draw is used up.
        Assert.Equal((30, 0), (Owned(SorrelsFragment), Draws.GetFreeTimes(Vault)));

        game.Press("openFiveBtn");
        game.PressWords("Buy");
        game.Press("jumpBtn");
        game.Press("okBtn");
        game.Play(3);
        Assert.Equal(("110", prisms - 1080), (game.Until<HeroDrawProgress>().scoreText.Value, Owned(Prisms)));
        game.Press("btnBox");
        // Escape would do nothing while the popup cannot be closed yet, so this waits for the
        // popup to allow it.
        game.Until(() => Scenes.Find<CommonRewardUI>()?.canCloseByClickBlackBgWhenPopu == true);
        game.Key("Escape");
        // The score of 110 has reached two boxes. The press on btnBox claimed the first, and the
        // second must still be waiting.
        Assert.Equal([RewardState.Claimed, RewardState.Reached, RewardState.Closed, RewardState.Closed, RewardState.Closed],
            Draws.GetLotteryPointBoxState(Vault).Select(state => (RewardState)state));
        game.AssertBagsAgree(Goods);

        // Moves the clock exactly to the end of the vault; the client then has to learn from the
        // server that it has closed.
        game.Clock.Now = DateTimeOffset.FromUnixTimeMilliseconds(Draws.GetEndAt(Vault));
        game.UntilServer(() => !Draws.IsLotteryOpen(Vault));
        game.Press("rightBtn"); // the notice of the end
        game.Until(() => !game.Shows<SpecialOfferMenuUI>());
        game.OnServer(player => Assert.Single(player.Mails, mail => mail.Title == "mail_61_title"));
        game.Clock.Now += TimeSpan.FromHours(1);
        game.UntilServer(() => Draws.IsLotteryOpen(Vault));
        // The new vault begins afresh: the score falls from 110 to 0, the free draw is back and
        // another reward pool is in use.
        Assert.Equal((0, 1, 1000102),
            (Draws.GetLotteryPointSorce(Vault), Draws.GetFreeTimes(Vault), Draws.GetLotteryRewardPoolId(Vault)));
        Assert.Equal(1, Dots(RedDotEnum.Root_LeftSidebar_SpecialOffer_HeroDraw_OpenChangePool));
    }

    [Fact]
    public void A_vault_whose_end_was_missed_closes_with_the_first_refusal()
    {
        using var game = TestGame.AtHome(clearedLevels: 50, player => player.Bag.Add([(Prisms, 1000)], 0));
        game.OpenVault();
        game.Play(10); // until nothing that follows the login is left to ask
        // Announced before the press that causes it, since the refusal is part of what is tested.
        game.Expect("failed with 10000130");
        game.Change(player => player.Vault.EndsAt = 0); // so its end is not announced
        game.Clock.Now = DateTimeOffset.FromUnixTimeMilliseconds(Draws.GetEndAt(Vault));
        game.PressWords("Free");
        game.Press("rightBtn");
        game.Until(() => !game.Shows<SpecialOfferMenuUI>());
        Assert.Equal((false, 0), (Draws.IsLotteryOpen(Vault), Dots(RedDotEnum.Root_LeftSidebar_SpecialOffer_HeroDraw)));
    }

    /// <summary>
    /// Opens the Muster Hall at the second pool with exactly the given writs; with no goods given
    /// the player has none. The caller owns the returned game and has to dispose of it.
    /// </summary>
    static TestGame AtHeroPool(int misses, params (int, long)[] owned)
    {
        var game = TestGame.AtHome(clearedLevels: 20, player =>
        {
            // Must come before the Add below, or it would take away the writs that the test asked
            // for as well.
            player.Bag.Take([(HeraldsWrit, player.Bag.Count(HeraldsWrit))]); // the road's gift
            player.Bag.Add(owned, 0);
            player.RecruitMisses[HeroPool] = misses;
        });
        game.OpenMusterHall();
        game.Press("btnRight");
        game.Play(1);
        return game;
    }
}
