/*
 * Checks the ways that lead from the main screens into the features: the tabs, the challenge
 * tiles, the buildings, the side buttons and the sale mark above the shop. What lies behind a door
 * is registered in Doors.Instance, and the tests put their own modes, actions and conditions
 * there, while OpenAfter moves the stage that unlocks a feature. These changes come before the
 * page is shown or told to refresh, so that the press or check that follows meets them. Mode
 * stands in for a challenge whose answer arrives just when the test calls Answer.
 */
using OrvEngine;
using R3;

namespace OrvTests;

[Collection("host")]
public class DoorTests
{
    const long Hour = 3_600_000;

    /// <summary>
    /// The selected index counts from 0 and the first tab is Shop, so adding it to Shop gives the
    /// value of the lit tab: index 0 is Shop, index 1 the value after it.
    /// </summary>
    static MainChromeTap LitTab => MainChromeTap.Shop + Scenes.Find<BottomViewUI>()!.SelectedIndex;

    [Fact]
    public void The_lit_tab_follows_the_page_and_a_locked_one_opens_with_its_hint()
    {
        using var game = TestGame.AtHome(clearedLevels: 2);
        game.Play(seconds: 1); // the home page has offered its own steps
        List<int> steps = [];
        using var heard = EventManager.GetEvent<GameEvents.TriggerDirect>().Subscribe(step => steps.Add(step.entityId));
        game.Press(MainChromeTap.Venture);
        Assert.True(game.Shows<VenturesPage>() && !game.Shows<HomePage>());
        Assert.Equal(MainChromeTap.Venture, LitTab);
        game.Press(MainChromeTap.Challenge);
        game.Press(MainChromeTap.Challenge);
        // A press offers its step again even when the tab is already lit, which is why the
        // challenge step stands here twice.
        Assert.Equal([GuideStep.VenturesBackToHome, GuideStep.ChallengeBackToHome, GuideStep.ChallengeBackToHome], steps);

        MainContainer.Instance.HideMainContainer();
        // None names no tab of its own: the page that was open before the container was hidden
        // comes back.
        MainContainer.Instance.ShowMainContainer(MainChromeTap.None);
        Assert.True(game.Shows<ChallengePage>());
        MainContainer.Instance.BackMain();
        Assert.Equal(MainChromeTap.Home, LitTab);
    }

    [Fact]
    public void A_tile_waits_for_its_mode_counts_down_and_leads_in_only_when_the_mode_agrees()
    {
        using var game = TestGame.AtHome(clearedLevels: 2);
        // The spare 30 seconds keep the countdown at two hours while the test plays. With exactly
        // two hours, the first second gone would turn the text to one hour.
        var mode = new Mode { EndAt = PlayerProxy.Instance.GetTimeStamp() + 2 * Hour + 30_000 };
        Doors.Instance.Challenges[ChallengeEntry.ARENA] = mode;
        OpenAfter("arena", stage: 2);
        List<int> steps = [];
        using var heard = EventManager.GetEvent<GameEvents.TriggerDirect>().Subscribe(step => steps.Add(step.entityId));
        game.Press(MainChromeTap.Challenge);
        var tile = Tile(ChallengeEntry.ARENA);
        // The notifications alone must not open the tiles. Mode still reports NeedsRequest, so the
        // arena tile stays disabled and its guide step is held back.
        ApplicationFacade.Instance.SendNotification(ApplicationFacade.REFRESH_ARENA_ACTIVITY_DATA);
        ApplicationFacade.Instance.SendNotification(ApplicationFacade.REFRESH_SP_ACTIVITY_DATA);
        Assert.False(tile.btnEnter.Enabled || Tile(ChallengeEntry.SP).btnEnter.Enabled);
        Assert.DoesNotContain(GuideStep.Arena, steps);

        mode.Answer();
        game.Until(() => steps.Contains(GuideStep.Arena), seconds: 1);
        Assert.Equal("Place 7", tile.txtPlayInfo.Value);
        Assert.StartsWith("Ends in 2h", TimeOf(tile));

        // The lock scrolls the list to the tile and stops it from moving, hence the disabled list
        // at a height above 0.
        ApplicationFacade.Instance.SendNotification(ApplicationFacade.CHALLENGE_SCROLL_LOCK, ChallengeEntry.ARENA);
        var list = Scenes.Find<ChallengePage>()!.scrollRect;
        Assert.True(list is { Enabled: false, At.Y: > 0 });
        // Admits is still false, so Enter refuses: the press frees the list but the page stays.
        // The same press leads in once Admits is true.
        game.Press(tile.Name);
        Assert.True(list.Enabled && game.Shows<ChallengePage>());
        mode.Admits = true;
        game.Press(tile.Name);
        Assert.False(game.Shows<ChallengePage>() || game.Shows<MainChromeUI>());

        // Coming back from the mode shows what is known until the answer is there; coming by the tab waits for it.
        mode.EndAt = 0;
        MainContainer.Instance.ShowMainContainer(MainChromeTap.None);
        Assert.Equal((ChallengeItem.State.Loaded, I18N.T("ui_arena_lab_14")), (tile.mState, TimeOf(tile)));
        mode.Place = 5;
        // The first Answer cleared the stored callback, so this one works only because coming back
        // has made a new request, although the tile already shows the old standing.
        mode.Answer();
        Assert.Equal("Place 5", tile.txtPlayInfo.Value);
        game.Press(MainChromeTap.Home);
        game.Press(MainChromeTap.Challenge);
        Assert.Equal(ChallengeItem.State.Loading, tile.mState);
        // The tile is still waiting for its answer here, and the closing has to replace the
        // waiting text all the same.
        ApplicationFacade.Instance.SendNotification(ApplicationFacade.CHALLENGE_ITEM_CLOSED_NOTIFICATION, ChallengeEntry.ARENA);
        Assert.Equal(I18N.T("arena_new_season_create_tips"), TimeOf(tile));

        static ChallengeItem Tile(string type) => Scenes.FindAll<ChallengeItem>().First(tile => tile.mChallengeType == type);
        static string TimeOf(ChallengeItem tile) => tile.txtCountDownTime.Object.GetInChildren<Text>()!.Value;
    }

    [Theory]
    [InlineData(2, null)]
    [InlineData(3, "Opens when stage 3 is won")]
    [InlineData(-1, "Not open yet")]
    public void A_building_opens_once_its_stage_is_won(int stage, string? toast)
    {
        // The course is taken out of the finished ones so that its guide step is still to come.
        // PageOfNextStep then points to the ventures only if the building is open.
        using var game = TestGame.AtHome(clearedLevels: 2, player => player.Courses.Remove(GuideStep.Smelt));
        var entered = false;
        Doors.Instance.Buildings[VenturesBuilding.altar] = () => entered = true;
        // Two stages are won, so 2 is open, 3 is one stage away and is named in the toast, and -1
        // gives a feature that no stage opens.
        OpenAfter("altar", stage);
        Assert.Equal(toast == null ? MainChromeTap.Venture : MainChromeTap.None, MainTabs.PageOfNextStep());
        game.Press(MainChromeTap.Venture);
        game.Press("venturesItems1");
        Assert.Equal(toast == null, entered);
        if (toast != null) Assert.Equal(toast, game.Until<UITopMessagePopup>().Object.GetInChildren<Text>()!.Value);
    }

    [Fact]
    public void Every_door_leads_to_the_screen_that_it_names()
    {
        using var game = TestGame.AtHome(clearedLevels: 70, player => player.JoinTriad());
        game.Play(seconds: 20);
        // ToList takes the tour to its end before the side buttons are pressed, and leaves a list
        // to which their titles can be added.
        var titles = game.VisitAll().Select(visit => visit.Title).ToList();
        string[] atTheSides =
            ["mail", "announcement", "level_reward", "bag", "setting", "buy_trs", "web_activity", "first_purchase"];
        foreach (var key in atTheSides)
        {
            game.PressSideButton(key);
            game.Play(seconds: 2);
            titles.Add(Visits.TitleOf(Front!));
            // The side buttons lie on the home page, so each screen is closed again before the
            // next button is pressed.
            game.Key("Escape");
            game.UntilHome();
        }
        // The order counts. The last eight titles belong to the side buttons in the order of
        // atTheSides, so "mail" gives "Mail" and "buy_trs" gives "Tarnstone".
        Assert.Equal(
        [
            "Home", "Bar", "Orders of the Day", "Daily Bag", "Lord - Mordrec", "Wayfarer's Board", "For newcomers", "CardListPage",
            "VenturesPage", "Muster Hall", "Hall of Banners", "GuildMenuUI", "ChallengePage", "Proving Grounds", "Beacon Tower 1",
            "Rings of Shields", "Triad Ring", "Mail", "News", "Road of Renown", "Bag", "Settings", "Tarnstone",
            "Newcomers' Muster", "Starter's Gifts",
        ], titles);
    }

    [Fact]
    public void Side_buttons_come_with_their_features_and_fill_columns_in_their_order()
    {
        using var game = TestGame.AtHome(clearedLevels: 2);
        var (buttons, bar) = (Doors.Instance.SideButtons, Scenes.Find<HomePage>()!.leftHomePageSidebar);
        var opened = "";
        // Each round captures its own key, so the text in opened tells which button was pressed
        // and how often.
        foreach (var key in new[] { "special_offer", "activity", "tast", "dice_board", "web_activity" })
            buttons[key] = buttons[key] with
            {
                Open = () => opened += key,
                IsOpen = () => key != "web_activity",
                IsLively = () => key == "activity",
            };
        // The stage would let this button in, which leaves its own IsOpen as the reason for it to
        // stay away.
        OpenAfter("web_activity", stage: 1);
        bar.rowMaxCount = 2;
        bar.InitSidebarState(true);

        var shown = bar.Object.GetAllInChildren<HomeSidebarItem>(inactive: false).ToList();
        // Two buttons fill a column, 148 apart, at -76 and -224. The third starts the next column
        // 148 to the right, back at -76. Only the second is lively, as that is the activity
        // button.
        Assert.Equal([(0, -76, false), (0, -224, true), (148, -76, false)], shown.Select(item =>
            ((int)item.Object.Rect.AnchoredPosition.X, (int)item.Object.Rect.AnchoredPosition.Y, item.effectObj.Active)));
        game.Press("prefab_side_btn_activity");
        Assert.Equal("activity", opened);
    }

    [Fact]
    public void Side_buttons_wait_for_the_stage_that_opens_their_feature()
    {
        using var game = TestGame.AtHome(clearedLevels: 70);
        var buttons = Doors.Instance.SideButtons;
        // Without IsOpen the stage alone decides. The keys are copied first because the loop
        // writes to the dictionary they come from.
        foreach (var key in buttons.Keys.ToArray()) buttons[key] = buttons[key] with { IsOpen = null };
        var closed = Scenes.FindAll<HomeSidebarItem>(inactive: true).ToList();
        var opened = new List<string>();
        for (var won = 0; won <= 60; won++)
        {
            // The current stage is the one after the last that was won: with 11 won it is 12, and
            // mail and level_reward open.
            PlayerProxy.Instance.CurrentLevel.Value = won + 1;
            foreach (var button in closed) button.CheckItemOpen();
            opened.AddRange(closed.Where(button => button.IsOpen).Select(button => $"{button.FuncKey} {won}").Order());
            // An opened button is dropped, so it is listed once, with the first stage that opened
            // it.
            closed.RemoveAll(button => button.IsOpen);
        }
        Assert.Equal(
        [
            "activity 0", "setting 0", "special_offer 0", "tast 0", "level_reward 11", "mail 11", "bag 12", "first_purchase 17",
            "announcement 20", "web_activity 30", "dice_board 42", "buy_trs 60",
        ], opened);
    }

    [Fact]
    public void A_sale_shows_above_the_shops_tab_while_it_lasts()
    {
        using var game = TestGame.AtHome(clearedLevels: 2);
        var chrome = Scenes.Find<MainChromeUI>()!;
        foreach (var sale in new[] { new Sale(Prisms, 1.5f), null })
        {
            Doors.Instance.FindSale = () => sale;
            ApplicationFacade.Instance.SendNotification(ApplicationFacade.SHOP_SPRING_SALE_REFRESH);
            // Without a sale the mark is hidden but its text is left as it was, so "x1.5" is
            // expected in both rounds.
            Assert.Equal((sale != null, "x1.5"), (chrome.springSaleTips.Active, chrome.springSaleExtraTxt.Value));
        }
    }

    [Fact]
    public void Every_door_has_its_feature_and_every_feature_its_stage()
    {
        using var game = TestGame.AtHome(clearedLevels: 2);
        Assert.Equal(TableManager.GetSidebar().Values.Select(row => row.Function).Order(),
            Doors.Instance.SideButtons.Keys.Order());
        Assert.Equal(ChallengeEntry.All.Select(entry => entry.Type).Order(), Doors.Instance.Challenges.Keys.Order());
        Assert.Equal(Enum.GetValues<VenturesBuilding>(), Doors.Instance.Buildings.Keys.Order());
        Assert.Equal(Enum.GetValues<MainChromeTap>().Skip(1), Doors.Instance.Pages.Keys.Order());
        Assert.All(MarkedMethods.Find<OnUnlockAttribute, Action>(),
            found => Assert.True(found.Mark.StageOf(found.Call.Method.DeclaringType!) >= 0));
        // With two stages cleared the current one is 3, and WonStages makes 2 of it. This covers a
        // stage that comes from a named method and not from the table.
        Assert.Equal(2, new OnUnlockAttribute(order: 1) { StageFrom = nameof(WonStages) }.StageOf(typeof(DoorTests)));
    }

    /// <summary>
    /// Reached through its name in StageFrom, so nothing but the attribute calls it.
    /// </summary>
    static int WonStages() => PlayerProxy.Instance.CurrentLevel.Value - 1;

    /// <summary>
    /// Changes the loaded row that the game itself reads. First throws if the function has no row,
    /// so a mistyped name fails at once.
    /// </summary>
    static void OpenAfter(string function, int stage) =>
        TableManager.GetUnlock().Values.First(row => row.Function == function).UnlockCondition = stage;

    sealed class Mode : ChallengeMode
    {
        bool mIsKnown;
        Action? mStored;

        public int Place { get; set; } = 7;

        public long EndAt { get; set; }

        public bool Admits { get; set; }

        public override bool NeedsRequest => !mIsKnown;

        public override bool IsMovedByRivals => true;

        public override ChallengeStanding Standing => new(Place, EndAt);

        /// <summary>
        /// Only keeps the callback. The tile goes on waiting until the test calls Answer, and a
        /// newer request takes the place of an older one.
        /// </summary>
        public override void Request(Action stored) => mStored = stored;

        public override bool Enter() => Admits;

        public override void Outdate() => mIsKnown = false;

        /// <summary>
        /// The mode has to count as known before the callback runs, since the tile that is
        /// refreshed by it would otherwise find NeedsRequest still true. A request must have come
        /// before, or there is no callback to run.
        /// </summary>
        public void Answer()
        {
            mIsKnown = true;
            mStored!();
            mStored = null;
        }
    }
}
