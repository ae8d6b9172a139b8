/*
 * Plays whole journeys over the home page: winning a stage, restarting, claiming, reading mail and
 * news, emptying chests. Each test begins its own TestGame, which the using declaration ends, then
 * presses buttons by name and reads the outcome from scene objects and from singletons such as
 * PlayerProxy.Instance. Until lets the game run on until a condition holds, so a plain Assert
 * right after it checks the state at that very moment. Win carries a fight from the battle screen
 * past the victory screen, and Strip turns the level strip into text that can be compared. Classes
 * in the collection "host" do not run in parallel, which the shared singletons need.
 */
using OrvEngine;

namespace OrvTests;

/// <summary>The home page between two battles.</summary>
[Collection("host")]
public class HomeTests
{
    [Fact]
    public void A_won_stage_moves_the_strip_on_and_flies_its_pay_to_the_counters()
    {
        using var game = TestGame.Begin();
        // The first two fights follow each other without a press on the home page; Win itself
        // waits for each battle screen.
        Win(game);
        Win(game);
        game.Until<HomePage>();
        Assert.Equal("[1 2] 3 (4 5 6 7 8 9 10)", Strip());
        game.Press("fightBtn");
        Win(game);

        game.Until<HomePage>();
        // The same text as before the fight, though stage 3 is now won: the page opens on the old
        // state and moves on before the player's eyes. A wait before this line would miss it.
        Assert.Equal("[1 2] 3 (4 5 6 7 8 9 10)", Strip());
        game.Until(() => Strip() == "[1 2 3] 4 (5 6 7 8 9 10)", seconds: 3);
        var player = PlayerProxy.Instance;
        // While either amount is above zero, pay is still on its way to the counters, so the text
        // can be compared with the full CoinCount only after this.
        game.Until(() => player.CoinCountAdded == 0 && player.ExpCountAdded == 0, seconds: 5);
        Assert.Equal(StringUtils.ToShort(player.CoinCount), Scenes.Find<CoinUI>()!.coinItems[1].coinCountTxt.Value);
        Assert.Equal("2", Scenes.Find<LevelInfoPanel>()!.levelText.Value);
        // Until the panel exists the left side is null, which is unequal to "2", so the wait
        // simply goes on.
        game.Until(() => Scenes.Find<LevelUpUI>()?.levelUpTitleText.Value == "2", seconds: 5);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void The_page_stands_complete_at_once_after_a_start()
    {
        using var game = TestGame.AtHome(clearedLevels: 61, player => player.HallAdditions[GameConstant.ADDITION_HP_ID] = 1);
        // The addition was set before this restart, so the value 1 below must have come with the
        // new start.
        game.StartAgain();
        var page = game.Until<HomePage>(seconds: 30);
        // Taken as soon as the page is there and compared again after ten seconds: a button that
        // comes late, or pushes others down, changes the text.
        var first = Buttons();
        Assert.Contains("dice_board", first);
        Assert.True(page.masterChallengeBtn.Object.Active);
        Assert.Equal(1, BattleHallProxy.Instance.AdditionOf(GameConstant.ADDITION_HP_ID)); // the first fight may begin now
        game.Play(seconds: 10);
        Assert.Equal(first, Buttons());

        // Both columns hold more than they show, and cut through an icon to tell so.
        foreach (var view in new[] { page.leftHomePageSidebar.scrollVeiwRect, page.rightHomePageSidebar.scrollVeiwRect })
            Assert.Contains(view.Object.GetAllInChildren<HomeSidebarItem>(inactive: false), button =>
                ClipRect.Of(button.stillObj.Rect) is var icon && ClipRect.Of(view.Object.Rect).Min.Y is var edge
                && icon.Min.Y < edge && edge < icon.Max.Y);

        // Key and height stand together, so a button that only shifts is noticed as well as one
        // that appears or goes.
        static string Buttons() => string.Join('\n', Scenes.FindAll<HomeSidebarItem>().Where(button => button.IsShown)
            .Select(button => $"{button.FuncKey} {button.Object.Rect.AnchoredPosition.Y}"));
    }

    [Fact]
    public void An_open_home_page_follows_the_stage_to_another_place()
    {
        using var game = TestGame.AtHome(clearedLevels: 20);
        var page = game.Until<HomePage>();
        // Keeps the old picture, because page.TimeLine gives another object once the place has
        // changed.
        var before = page.TimeLine;

        PlayerProxy.Instance.CurrentLevel.Value = 100;
        // Waiting for the old picture to die proves the exchange; the state checked next belongs
        // to the new one.
        game.Until(() => !before.Alive);
        Assert.NotNull(page.TimeLine.mState);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void A_new_level_is_shown_although_a_new_login_has_dropped_its_flight()
    {
        using var game = TestGame.AtHome(clearedLevels: 2, army: true);
        game.Press("fightBtn");
        // The first press leaves the home page, the second starts the fight: both screens have a
        // button of this name.
        game.Press("fightBtn");
        game.Until<BattleVictoryUI>(seconds: 120);
        game.LoseConnection();
        // The client must have noticed the loss first, or the next wait could end before the new
        // login.
        game.UntilServer(() => !NetworkConnectionManager.Instance.SocketConnected);
        // At zero no experience is left to fly, so the level on the home page has to be right
        // without the flight that would have raised it.
        game.Until(() => PlayerProxy.Instance.ExpCountAdded == 0, seconds: 20);
        game.Press("nextBtn");

        game.Until<LevelUpUI>();
        Assert.Equal("2", Scenes.Find<LevelInfoPanel>()!.levelText.Value);
    }

    [Fact]
    public void The_troops_fight_on_while_a_full_chest_is_still_locked()
    {
        using var game = TestGame.AtHome(clearedLevels: 4);
        var picture = Scenes.Find<HomePage>()!.TimeLine;
        // A chest filled for its longest time, at a stage where the page does not show it yet; the
        // picture must keep running all the same.
        picture.SetBoxState(goldNum: 500, PlayerProxy.Instance.MaxIdleChestDuration, showSoldiersIfFull: true);
        Assert.True(picture.timeLine.Active);
    }

    [Fact]
    public void The_war_chest_appears_together_with_its_button()
    {
        using var game = TestGame.AtHome(clearedLevels: 4);
        var home = Scenes.Find<HomePage>()!;
        Assert.Equal((false, false), (home.boxButton.Object.Active, home.TimeLine.rewardBox.Active));
        // The current level is one past the last cleared one, as nine cleared levels show 10 as
        // the present. Unlock level plus one therefore means that the unlocking stage is won.
        PlayerProxy.Instance.CurrentLevel.Value = UnlockSystemHelper.GetFunctionUnlockLevel("idle_reward") + 1;
        ApplicationFacade.Instance.SendNotification(ApplicationFacade.HOME_UPDATE_UNLOCK_FLUSH);
        // Nothing is played in between, so both must appear during the notification itself, not
        // one after the other.
        Assert.Equal((true, true), (home.boxButton.Object.Active, home.TimeLine.rewardBox.Active));
    }

    [Fact]
    public void After_the_tenth_level_of_a_block_the_strip_shows_the_next_ten()
    {
        using var game = TestGame.AtHome(clearedLevels: 9);
        Assert.Equal("[1 2 3 4 5 6 7 8 9] 10 ()", Strip());
        PlayerProxy.Instance.CurrentLevel.Value = 11;
        ApplicationFacade.Instance.SendNotification(ApplicationFacade.HOME_UPDATE_LEVEL_BAR);
        // Right after the notification the old block still stands; the change to 11 to 20 comes
        // only as the game plays on.
        Assert.Equal("[1 2 3 4 5 6 7 8 9] 10 ()", Strip());
        game.Until(() => Strip() == "[] 11 (12 13 14 15 16 17 18 19 20)", seconds: 3);
    }

    [Fact]
    public void The_war_chest_fills_over_night_and_pays_when_it_is_emptied()
    {
        using var game = TestGame.AtHome(clearedLevels: 10);
        Assert.Equal(OfflineBoxState.Idle_few, Scenes.Find<HomeBattleTimeLine>()!.mState);
        // Thirteen hours are more than the chest holds. The restart then makes the client learn
        // its contents anew.
        game.Clock.Now += TimeSpan.FromHours(13);
        game.StartAgain();
        game.Until<HomePage>(seconds: 30);
        game.Until(() => Scenes.Find<HomeBattleTimeLine>()!.mState == OfflineBoxState.Idle_MaxOfflineDuration, seconds: 10);

        var coins = PlayerProxy.Instance.CoinCount;
        game.Press("boxButton");
        game.PressWords("Collect");
        game.Until<CommonRewardUI>(seconds: 5);
        // Thirteen hours went by but only twelve are paid: 12 * 206 = 2472 coins.
        Assert.Equal(coins + 12 * 206, PlayerProxy.Instance.CoinCount);
        Assert.Equal(OfflineBoxState.Idle_few, Scenes.Find<HomeBattleTimeLine>()!.mState);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void A_fast_march_brings_two_hours_at_once_and_the_next_one_has_a_price()
    {
        using var game = TestGame.AtHome(clearedLevels: 13, player => player.Bag.Add([(Prisms, 50)], now: 0));
        var (coins, prisms) = (PlayerProxy.Instance.CoinCount, Owned(Prisms));
        game.Press("buyIdleBtn");
        game.Until(() => Scenes.Find<BuyIdleRewardUI>()!.getRewardBtn.Interactable);
        game.PressWords("Free");
        game.Until<CommonRewardUI>(seconds: 5);
        // Two hours at the same 206 coins an hour give 412.
        Assert.Equal(coins + 2 * 206, PlayerProxy.Instance.CoinCount);
        var form = Scenes.Find<BuyIdleRewardUI>()!;
        Assert.Equal(("50", "Left today: 2"), (form.buyCountText.Value, form.residueTimesText.Value));

        // Who taps on and on buys nothing with that.
        game.TakeRewards();
        game.PressWords("March");
        game.Play(1);
        // The first press on "March" takes nothing, even after a second of play; only the next one
        // costs the 50 prisms.
        Assert.Equal(prisms, Owned(Prisms));
        game.PressWords("March");
        game.Until(() => Owned(Prisms) == prisms - 50);
    }

    [Fact]
    public void A_milestone_is_claimed_once_and_the_next_one_shows_at_home()
    {
        using var game = TestGame.AtHome(clearedLevels: 20);
        var page = Scenes.Find<HomePage>()!;
        game.Until(() => page.masterChallengeTargetTxt.Value == "Stage 10", seconds: 5);
        var tickets = Tickets();
        game.Press("masterChallengeBtn");
        game.PressWords("Claim");
        game.Until<CommonRewardUI>(seconds: 5);
        Assert.Equal(tickets + 1, Tickets());
        Assert.Equal("Stage 20", page.masterChallengeTargetTxt.Value);
        // The claimed milestone 1 goes to the end of the list, so 2 and 3 lead it and the page can
        // show the next target.
        Assert.Equal([2, 3], MasterChallengeProxy.Instance.GetChallengeIdList()[..2]);
        Assert.Equal(1, MasterChallengeProxy.Instance.GetChallengeIdList()[^1]);

        static long Tickets() => Owned(GameConstant.ITEM_TYPE_TICKET);
    }

    [Fact]
    public void What_a_won_stage_opens_is_there_without_a_new_login()
    {
        using var game = TestGame.AtHome(clearedLevels: 14);
        var page = Scenes.Find<HomePage>()!;
        Assert.False(page.masterChallengeBtn.Object.Active);
        // Level 16 as the present one means 15 are cleared, one more than at the start. It is set
        // on the running client, with no login after it.
        PlayerProxy.Instance.CurrentLevel.Value = 16;
        game.Until(() => page.masterChallengeBtn.Object.Active, seconds: 5);
        Assert.Equal("Stage 10", page.masterChallengeTargetTxt.Value);
    }

    [Fact]
    public void New_mail_is_announced_and_gives_what_it_holds_once()
    {
        using var game = TestGame.AtHome(clearedLevels: 11);
        var mails = EmailDataManager.Instance;
        game.Until(() => mails.GetUnreadEmailCount() == 1, seconds: 5);
        Request.Send(ServerClient.Command("add_mails", 0, 1), "gm_cmd", Sending.Background);
        // The command was sent in the background, so the new mail arrives some time later.
        game.UntilServer(() => mails.GetUnreadEmailCount() == 2);
        Assert.Equal(2, Dots(RedDotEnum.Root_RightSidebar_Mail));

        game.Press("itemBtn");
        game.PressWords("Claim all");
        game.Until<CommonRewardUI>(seconds: 5);
        Assert.Equal(0, mails.GetUnreadEmailCount());
        // The reward panel refuses to close at first; Escape is pressed only once it allows that.
        game.Until(() => Scenes.Find<CommonRewardUI>()!.canCloseByClickBlackBgWhenPopu, seconds: 5);
        game.Key("Escape");
        game.Until(() => !game.Shows<CommonRewardUI>(), seconds: 1);
        game.PressWords("Claim all");
        // The second claim finds nothing left and brings a message instead of rewards.
        game.Until<UITopMessagePopup>(seconds: 5);
        game.PressWords("Clear read");
        game.Until(() => Scenes.Find<EmailMainUI>()!.emptyBoxObj.Active, seconds: 5);
    }

    [Fact]
    public void News_open_by_themselves_until_the_player_wants_to_be_spared_them()
    {
        using var game = TestGame.Begin(clearedLevels: 42);
        game.Until<AnnouncementUIPanel>(seconds: 30);
        game.Press("okBtn");
        // Closed without the toggle, the news must come back at the next start; with the toggle
        // set they stay away.
        game.StartAgain();
        game.Until<AnnouncementUIPanel>(seconds: 30);
        game.Press("notAgainToggle");
        game.Press("okBtn");
        game.StartAgain();
        game.Until<HomePage>(seconds: 30);
        Assert.False(game.Shows<AnnouncementUIPanel>());
        Assert.Equal(1, Dots(RedDotEnum.Root_RightSidebar_Announcement)); // the second tab is unread

        game.PressSideButton("announcement");
        // Opening the unread tab is what takes the dot away.
        game.Press<AnnouncementTapItem>(tab => tab.redTipsObj.Active);
        Assert.Equal(0, Dots(RedDotEnum.Root_RightSidebar_Announcement));
        game.Press("okBtn");

        // On Monday the board begins anew.
        game.Await(TimeSpan.FromDays(5), () => Dots(RedDotEnum.Root_RightSidebar_Announcement) == 1);
        var sidebar = Scenes.Find<HomePage>()!.rightHomePageSidebar;
        game.Press("hideBtn");
        game.Until(() => sidebar.scrollVeiwRect.Content.Children.Count(button => button.Object.Active) == 1, seconds: 2);
        // Folded to a single button, the sidebar shows the unread dot on that button, so the news
        // are not hidden along with the rest.
        Assert.True(sidebar.hideBtnRedDot.Active);
        game.Press("hideBtn");
        game.Until(() => sidebar.scrollVeiwRect.Content.Children.Count(button => button.Object.Active) > 1, seconds: 2);
        Assert.False(sidebar.hideBtnRedDot.Active);
        game.StartAgain();
        // The new week also ends the player's wish to be spared, so the board opens by itself
        // again.
        Assert.Equal("The board is ready", game.Until<AnnouncementUIPanel>(seconds: 30).tapItemList[0].selectTitle.Value);
    }

    [Fact]
    public void A_chest_is_opened_and_the_next_one_waits_its_time()
    {
        using var game = TestGame.AtHome(clearedLevels: 8);
        var chest = Scenes.Find<HomePage>()!.soilderButton;
        Assert.Equal(2, chest.Count);
        game.Clock.Now += TimeSpan.FromHours(3);
        game.StartAgain();
        game.Until<HomePage>(seconds: 30);
        // The restart builds a new page, so the button found before must not be used any longer.
        chest = Scenes.Find<HomePage>()!.soilderButton;
        game.Until(() => chest.IsReady, seconds: 5);
        // With the answer held back, the second press falls into the time when the client does not
        // know the result of the first.
        game.Lag = 1;
        game.Press("chestBtn");
        game.Press("chestBtn"); // the server would refuse to open the next one
        game.Lag = 0;
        game.Until(() => !chest.IsReady, seconds: 5);
        // One of two chests is gone, so the second press opened nothing.
        Assert.Equal(1, chest.Count);
        // The next chest takes two hours, 7200 seconds; up to five of them may have passed in the
        // wait above.
        Assert.InRange(PlayerProxy.Instance.GetBoxCoundAndCdTime(chest.boxType).RemainingSeconds, 7195, 7200);
    }

    /// <summary>
    /// The caller must have the battle on its way already. It returns right after "nextBtn",
    /// without waiting for the page that follows.
    /// </summary>
    static void Win(TestGame game)
    {
        game.Until<MainBattleUI>(seconds: 30);
        game.Press("fightBtn");
        game.Until<BattleVictoryUI>(seconds: 90);
        game.Press("nextBtn");
    }

    // The numbers as they look: [won] now (to come).
    static string Strip()
    {
        // Yellow is asked first, so an item with both images on counts as the present one. A
        // lookup gives an empty sequence for a missing key, hence "[]" or "()" when no item has
        // that look.
        var looks = Scenes.Find<HomeLevelStrip>()!.levelList.ToLookup(
            item => item.yelloImage.Active ? "now" : item.blueImage.Active ? "won" : "to come", item => item.yellowText.Value);
        return $"[{string.Join(' ', looks["won"])}] {string.Join(' ', looks["now"])} ({string.Join(' ', looks["to come"])})";
    }
}
