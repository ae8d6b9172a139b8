/*
 * Plays the dice board through its screen with a server behind it, and checks what the player
 * owns, where the piece stands and which windows show. Each test begins with OnBoard, which fills
 * the bag, applies the test's own preparation and enters by the sidebar button. Throw fixes the
 * next roll by a command, presses the button and leaves the waiting to UntilMoved, which compares
 * both the proxy's place and the piece's position. Rewards, purchases and lost connections are
 * then judged by Owned and by the texts on the screen.
 */
using System.Numerics;
using Logic;
using OrvEngine;
using OrvServer;

namespace OrvTests;

/// <summary>A week on the Wayfarer's Board.</summary>
[Collection("host")]
public class BoardTests
{
    /// <summary>
    /// The place id of the bank's square. Tests that need the bank start at Bank - 1 and throw a 1.
    /// </summary>
    const int Bank = 15;

    // From the clock's Wednesday noon.
    static readonly TimeSpan ToTheEnd = new(4, 15, 30, 0);

    static DiceBoardProxy Board => DiceBoardProxy.Instance;

    /// <summary>
    /// Looked up anew at each use, so it still finds the right object after a restart. It may be
    /// used only while the board shows.
    /// </summary>
    static CheckerboardMain World => Scenes.Find<CheckerboardMain>()!;

    static DiceBoardMainUI Main => Scenes.Find<DiceBoardMainUI>()!;

    /// <summary>
    /// The piece starts on square 1. The five free throws give 1+1=2, 2+4=6, 6+3=9 and on to 12,
    /// 12+3=15, 15+1=16. Two more dice, one claimed and one given, end the lap: 16+6=22, then
    /// 22+3=25, which wraps after 24 to 1.
    /// </summary>
    [Fact]
    public void A_lap_leads_past_every_kind_of_square_and_pays_at_its_end()
    {
        using var game = OnBoard();
        var (coins, stones) = (Owned(Coins), Owned(Tarnstone));
        Throw(game, 1, lands: 2);
        Throw(game, 4, lands: 6);
        LeaveSquare<StoneWheelUI>(game);
        Throw(game, 3, lands: 12); // by ferry
        Throw(game, 3, lands: Bank);
        LeaveSquare<DiceBoardBankPanel>(game);
        Throw(game, 1, lands: 16);

        // The free throws are gone; the task of the day's login gives a die.
        Assert.True(Main.objDiceAdd.Active);
        game.Press("btnTask");
        game.PressWords("Claim");
        game.TakeRewards();
        game.Press("closeBtn");
        Assert.Equal((true, "1"), (Main.objDiceCount.Active, Main.txtDiceCount.Value));
        Throw(game, 6, lands: 22);
        game.Give((Die, 1));
        Throw(game, 3, lands: 1);

        game.Until(() => Main.objPassReward.Active);
        game.Press("btnPassReward");
        game.PressWords("Claim");
        game.TakeRewards();
        game.Press("backBtn");
        Assert.Equal(("2", "0/24"), (Main.txtNextCircle.Value, Main.txtCircleProgress.Value));
        // The dice are back at 0 because the claimed one and the given one both went into the last
        // two throws.
        Assert.Equal((coins + 1000, stones + 20 + 5, 0), (Owned(Coins), Owned(Tarnstone), Owned(Die)));
        game.Press("btnClose");
        game.UntilHome();
        Assert.False(game.Shows<CheckerboardMain>());
    }

    /// <summary>
    /// 101 stones go in and 104 are counted at the next visit, so the player ends 3 above the
    /// start.
    /// </summary>
    [Fact]
    public void A_deposit_earns_interest_at_the_next_visit()
    {
        using var game = OnBoard(player => player.Board.Place = Bank - 1);
        var stones = Owned(Tarnstone);
        Throw(game, 1, lands: Bank);
        game.PressWords("Deposit");
        game.Press("numInput");
        var amount = game.Until<DiceBoardBankPanel>().numInput.Label.Rect;
        Hands.TapPixel(Screen.WorldToScreen(amount.ToWorld(new(amount.Corner.X, 0, 0)))); // before the 0
        game.Play(.2);
        // Typed in front of a 0 that is already there, the number must still count as 101 and not
        // as 1010; the check of the stones below settles it.
        game.Type("101");
        game.PressWords("Deposit");
        game.Until(() => game.Until<DiceBoardBankPanel>().txtItemNum2.Value == "3");
        Assert.Equal((stones - 101, "+101"), (Owned(Tarnstone), Scenes.Find<CheckerboardBankDeposit>()!.addText.Value));

        // The place is set back so that a 1 reaches the bank a second time. The restart must
        // follow, for the client has to load the changed player.
        game.Change(player => player.Board.Place = Bank - 1);
        game.StartAgain();
        Enter(game);
        Throw(game, 1, lands: Bank);
        Assert.Equal("104", Scenes.Find<CheckerboardBankDeposit>()!.countText.Value);
        game.PressWords("Withdraw");
        game.Press("btnMax");
        game.PressWords("Withdraw");
        game.Until(() => Owned(Tarnstone) == stones + 3);
    }

    [Fact]
    public void The_roulette_stops_on_what_is_paid_and_closes_after_its_last_spin()
    {
        using var game = OnBoard(player => player.Board.Place = 17);
        Throw(game, 1, lands: 18);
        var wheel = game.Until<StoneWheelUI>().transTable;
        game.Press("btnRate");
        for (var spin = 0; spin < 3; spin++)
        {
            // What the player should hold once the spin is paid for: 50 Tarnstone less, the rest
            // as it was. The prize is added to this below, whichever of the three items it is.
            var before = new[] { Coins, Prisms, Tarnstone }
                .ToDictionary(item => item, item => Owned(item) - (item == Tarnstone ? 50 : 0));
            game.PressWords("Spin");
            game.Until(() => wheel.IsTurning);
            // While the wheel turns, the purses must show the sums without the prize, or they
            // would give the result away.
            if (spin == 0) Assert.All(Scenes.FindAll<CoinItem>(), purse => // later, the last prize still flies in
                Assert.Equal(StringUtils.ToShort(before[purse.CoinId]), purse.coinCountTxt.Value));
            // Close is pressed in the middle of the spin, and the prize must be marked and paid
            // all the same.
            game.Press("btnClose");
            game.Until(() => !wheel.IsTurning);
            var prize = Scenes.FindAll<PrizeSector>().Single(sector => sector.wonGlow.Active).item.mItem!;
            Assert.Equal(before[prize.TempID] + prize.Count, Owned(prize.TempID));
        }
        // Nothing more is pressed here: after the third spin the window has to go by itself.
        game.Until(() => !game.Shows<StoneWheelUI>());
        game.Press("btnClose");
    }

    /// <summary>
    /// Five free throws are used and four of five dice bought, so one purchase is left. It costs 70
    /// of the 100 Prisms and moves the piece from 1 to 3 with no second press of the throw button,
    /// hence UntilMoved without Throw.
    /// </summary>
    [Fact]
    public void A_die_that_is_bought_is_thrown_at_once_until_the_day_has_no_more()
    {
        using var game = OnBoard(player => (player.Today.FreeThrows, player.Today.DiceBought) = (5, 4));
        var prisms = Owned(Prisms);
        game.Command("set_dice_num", 2);
        game.PressWords("Throw");
        game.PressWords("Buy");
        UntilMoved(game, lands: 3);
        Assert.Equal((prisms - 70, 0, false), (Owned(Prisms), Owned(Die), Main.objDiceAdd.Active));
        // With nothing left, a press may neither offer a die nor move the piece. The second that
        // is played gives a late window time to show itself.
        game.PressWords("Throw");
        game.Play(1);
        Assert.False(game.Shows<ConfirmationUI>() || World.IsMoving);

        // A new day brings back five free throws and five purchases, but the piece stays on 3.
        game.StartAgain(later: TimeSpan.FromDays(1));
        Enter(game);
        Assert.Equal((5, 5, 3), (Board.LeftFreeDiceTimes, Board.LeftBuyDiceTimes, Board.CurrentPointId));
    }

    /// <summary>
    /// Laps 1 to 15 are claimed, so 16 and 17 are open and the end item pays 75 for each, 150
    /// together. The bought track then adds 1800 for the listed laps and 225 for each of the two
    /// beyond, 2250 in all.
    /// </summary>
    [Fact]
    public void The_bought_track_pays_the_laps_already_run_also_beyond_the_list()
    {
        using var game = OnBoard(player => (player.Board.Laps, player.Board.ClaimedFree) = (17, [.. Enumerable.Range(1, 15)]));
        var stones = Owned(Tarnstone);
        game.Press("btnPassReward");
        var end = game.Until<EndRewardListItem>();
        // Picked by reference, since the rows of the list have a freeReceiveBtn of their own.
        game.Press<Button>(button => button == end.freeReceiveBtn);
        game.TakeRewards();
        Assert.Equal(stones + 2 * 75, Owned(Tarnstone));

        game.PressWords("Golden Track");
        var offer = game.Until<DiceBoardPurchaseUI>();
        Assert.Equal("$4.99", offer.purchaseTxt.Value);
        game.Press<Button>(button => button == offer.purchaseBtn);
        game.Until<PracticePageUI>();
        game.Press("choice1");
        // Both are awaited: the proxy must know of the purchase, and the offer must be gone before
        // the track behind it is pressed.
        game.Until(() => Board.IsPurchased && !game.Shows<DiceBoardPurchaseUI>());
        game.PressWords("Claim all");
        game.TakeRewards();
        var track = game.Until<PassRewardMainUI>();
        Assert.Equal(stones + 2 * 75 + 1800 + 2 * 225, Owned(Tarnstone));
        Assert.False(track.buyArea.Active || track.receiveAllObj.Active);
    }

    [Fact]
    public void The_open_track_learns_of_a_claim_whose_reply_was_lost()
    {
        using var game = OnBoard(player => player.Board.Laps = 1);
        game.Press("btnPassReward");
        var track = game.Until<PassRewardMainUI>();
        Assert.True(track.receiveAllObj.Active);
        // Marking the lap as claimed behind the client's back leaves the same state as a claim
        // that was carried out and never answered. Only the login after the lost connection can
        // tell the open window.
        game.Change(player => player.Board.ClaimedFree = [1]);
        game.LoseConnection();
        game.Until(() => !track.receiveAllObj.Active, seconds: 30);
        Assert.DoesNotContain(Scenes.FindAll<PassRewardListItem>(), row => row.freeReceiveBtn.Object.Active);
    }

    [Fact]
    public void The_open_track_stays_where_its_reader_is_and_begins_anew_with_a_week_that_came_offline()
    {
        using var game = OnBoard(player => (player.Board.Laps, player.Board.ClaimedFree) = (17, [.. Enumerable.Range(1, 13)]));
        game.Press("btnPassReward");
        var list = game.Until<PassRewardMainUI>().listView;
        game.Play(1);
        // Laps 14 to 17 are still unclaimed, yet a refresh must leave the list where it was put by
        // hand.
        list.MoveTo(3);
        var place = list.At;
        UIManager.Instance.RefreshSoon();
        game.Play(.1);
        Assert.Equal(place, list.At);

        // The server is down while five days pass, more than the 4 days and 15.5 hours that the
        // week had left. The client can learn of the new week only by logging in again, and then
        // all rows must be locked, as no lap has been run.
        game.StopServer();
        game.Until(() => !IsLoggedIn);
        game.Clock.Now += TimeSpan.FromDays(5);
        game.StartServer();
        game.Until(() => Scenes.FindAll<PassRewardListItem>().All(row => row.lockMaskObj.Active), seconds: 60);
    }

    [Fact]
    public void The_ranking_is_paged_to_its_end_even_after_a_page_has_failed()
    {
        using var game = OnBoard();
        game.Press("btnRank");
        var list = game.Until<LeaderboardUI>().listView.rows.list;
        Assert.Equal(50, Board.GetRankCount());
        game.Play(.5);
        game.Press("scoreObj");
        Assert.Matches(@"^2030/0[45]/\d\d \d\d:\d\d:\d\d UTC$", game.Until<LeaderboardUI>().txtTimerTips.Value);
        game.Disconnect();
        // This pull finds no connection. It must not stand in the way of the next one, which
        // brings the count from 50 to 100 after the login.
        Pull();
        game.Until(() => IsLoggedIn, seconds: 30);
        Pull();
        game.Until(() => Board.GetRankCount() == 100);
        list.MoveTo(int.MaxValue);
        Assert.Equal("100", list.Shown.Last().Row.GetComponent<RankRow>()!.place.number.Value);

        // Goes to the end of the list first and then drags it and holds, which is how the next
        // page is asked for.
        void Pull()
        {
            game.Play(.5);
            list.MoveTo(int.MaxValue);
            game.Drag("list", 0, 400, hold: .2f);
        }
    }

    /// <summary>
    /// A 6 leads from 9 to the bank on 15, whose window must give way to the notice that the week
    /// is over.
    /// </summary>
    [Fact]
    public void The_week_ending_during_a_move_is_told_after_it_and_loses_nothing()
    {
        using var game = OnBoard(player => (player.Board.Place, player.Board.Savings[Bank]) = (9, 100));
        game.Command("set_dice_num", 6);
        game.PressWords("Throw");
        game.Until(() => World.IsMoving);
        game.Clock.Now += ToTheEnd;
        // The week is over here while the piece still runs, so the notice has to wait until it has
        // stopped.
        game.UntilServer(() => !Board.IsRunning);
        Assert.True(World.IsMoving);
        game.Until<ConfirmationUI>();
        Assert.False(World.IsMoving || game.Shows<DiceBoardBankPanel>());
        game.Press("rightBtn");
        game.UntilHome();
        Assert.DoesNotContain(Scenes.FindAll<HomeSidebarItem>(), IsDoor);

        // An hour later a new week is open and its door is back in the sidebar. The piece stands
        // on 1, and the 100 savings have come by mail with 2 of interest.
        game.StartAgain(later: TimeSpan.FromHours(1));
        Enter(game);
        Assert.Equal(1, Board.CurrentPointId);
        game.OnServer(player => Assert.Equal(102, player.Mails.Single(mail => mail.Title == "mail_53_title").Items[0].Count));
    }

    [Fact]
    public void Neither_news_nor_leaving_in_the_middle_of_a_move_holds_the_input()
    {
        using var game = OnBoard();
        game.Command("set_dice_num", 6);
        game.PressWords("Throw");
        game.Until(() => World.IsMoving);
        // The answer to this arrives during the move. It must not set the piece down early, so the
        // occupied square is still 1 a second later and the move ends on 7 as thrown.
        Board.C2S_GetDiceBoardInfo(Sending.Background);
        game.Play(1);
        Assert.Equal(1, World.Occupied!.placeId);
        UntilMoved(game, lands: 7);

        game.Command("set_dice_num", 1);
        var prisms = Owned(Prisms);
        game.Press("btnThrowDice");
        game.Until(() => World.IsMoving);
        // The page is left while the piece is on its way from 7 to 8. The 10 Prisms must be there
        // nevertheless, and pointer input must come on again.
        Shorthand.Notify(Commands.JUMP_PAGE_COMMAND, new JumpPageVo("CardListPage"));
        Assert.False(game.Shows<CheckerboardMain>());
        Assert.Equal(prisms + 10, Owned(Prisms));
        game.Until(() => PointerEvents.Enabled);
    }

    [Fact]
    public void The_board_rests_behind_the_market_and_is_left_whole_for_the_shop()
    {
        using var game = OnBoard(player => player.Board.Place = Bank - 1);
        game.Press("btnStoneShop");
        game.Until<TarnstoneShopUI>();
        Assert.False(game.Shows<CheckerboardMain>());
        game.Press("backBtn");
        Assert.False(game.Shows<TarnstoneShopUI>());
        // A whole throw proves that the board can still be played after its rest.
        Throw(game, 1, lands: Bank);
        game.Press("coinAddBtn");
        // The button only asks at first, so the bank's window stays. Once rightBtn agrees, the
        // board and both of its windows must be gone.
        Assert.True(game.Shows<DiceBoardBankPanel>());
        game.Press("rightBtn");
        game.Until(() => MainContainer.Instance.CurrentTap == MainChromeTap.Shop);
        Assert.False(game.Shows<CheckerboardMain>() || game.Shows<DiceBoardMainUI>() || game.Shows<DiceBoardBankPanel>());
    }

    [Fact]
    public void The_ranking_over_the_board_comes_back_with_it_from_a_market_that_came_late()
    {
        using var game = OnBoard();
        game.Press("btnRank");
        game.Until<LeaderboardUI>();
        // Opened by code while the ranking is in front, as a market that answers late would be.
        UIManager.Instance.ShowUI<ExchangeShopMenuUI>(0);
        game.Press("backBtn");
        Assert.True(game.Shows<CheckerboardMain>());
        Assert.IsType<LeaderboardUI>(Front);
        game.Press("btnClose");
        Throw(game, 1, lands: 2);
    }

    [Fact]
    public void The_week_ending_behind_the_market_is_told_on_the_way_back()
    {
        using var game = OnBoard();
        game.Press("btnStoneShop");
        game.Until<TarnstoneShopUI>();
        game.Clock.Now += ToTheEnd;
        game.UntilServer(() => !Board.IsRunning);
        // Has to stand before the throw that brings it about. The throw goes past the screen,
        // which is hidden behind the market, after the week has ended.
        game.Expect("10000140");
        Board.C2S_ThrowDice();
        game.Until(() => Board.DiceStatus == ActiveDiceStatus.DiceEnd);
        game.Press("backBtn");
        game.Press("rightBtn");
        game.UntilHome();
        Assert.False(game.Shows<CheckerboardMain>() || game.Shows<ExchangeShopMenuUI>() || game.Shows<ConfirmationUI>());
    }

    [Fact]
    public void A_login_builds_the_board_anew_without_a_flicker()
    {
        using var game = OnBoard();
        Throw(game, 3, lands: 4);
        game.Play(1);
        var marks = CountMarks();
        game.LoseConnection();
        game.Until(() => !IsLoggedIn);
        game.Until(() =>
        {
            // Checked inside the condition, so the marks are compared throughout the login and not
            // just after it. Each of the next 300 frames is compared as well, in case the board is
            // rebuilt later.
            Assert.Equal(marks, CountMarks());
            return IsLoggedIn;
        }, seconds: 30);
        for (var frame = 0; frame < 300; frame++)
        {
            game.Play(GameHost.FrameSeconds);
            Assert.Equal(marks, CountMarks());
        }

        // A mark scaled to zero can't be seen and doesn't count.
        static int CountMarks() => Scenes.FindAll<BoardMark>().Count(mark => mark.body.LocalScale != Vector3.Zero);
    }

    // No square of the present board pays in passing or gives dice, but the table may say so.
    [Fact]
    public void Rewards_on_the_way_are_counted_and_dice_fly_to_the_button()
    {
        using var game = OnBoard();
        TableManager.GetActivityDiceByID(4)!.ItemReward = $"[[{Die},2]]";
        var passed = new ActivityDiceStep { PlaceId = 3, StepRewards = { new Item { TempID = Tarnstone, Count = 9 } } };
        // The notification only tells of a throw, so the 9 stones must be gained by hand first.
        // Its steps lead past square 3, which pays them, to square 4, whose table entry has just
        // been made to pay two dice.
        PlayerProxy.Instance.Gain(passed.StepRewards);
        Shorthand.Notify(ApplicationFacade.CHECKERBOARD_MAIN_THROWDICE_COMPLETED,
            new S2C_ActivityDiceRandom { DiceNum = 2, Steps = { passed, new ActivityDiceStep { PlaceId = 4 } } });
        game.Until<CheckerboardAwardOre>();
        Assert.Equal(0, PlayerProxy.Instance.TarnstoneCountAdded);
        game.Until<CollectGoldVfx>();
    }

    static bool IsDoor(HomeSidebarItem button) => button.Name.Contains("dice_board");

    static TestGame OnBoard(Action<Player>? prepare = null)
    {
        var game = TestGame.AtHome(clearedLevels: 42, player =>
        {
            // The bag is filled before prepare runs, and both come before the board is entered, so
            // the board opens with the test's values.
            player.Bag.Add([(Tarnstone, 500), (Prisms, 100)], player.CreateTime);
            prepare?.Invoke(player);
        });
        Enter(game);
        return game;
    }

    static void Enter(TestGame game)
    {
        game.UntilHome();
        game.Press<HomeSidebarItem>(IsDoor);
        // Waits for the claimed rewards and the day's tasks, because tests press buttons that rely
        // on them.
        game.Until(() => Board.IsLoadedClaimedInfo && Board.dailyTaskItemList.Count > 0);
    }

    /// <summary>
    /// Points must be 1 to 6 and a throw must be left. Lands is the place id where the piece stops,
    /// which isn't always the plain sum, as with the ferry and the end of a lap. The last check
    /// turns the face's direction by the die's rotation and wants it to point up: after a 2, the
    /// die's -X must have become +Y.
    /// </summary>
    static void Throw(TestGame game, int points, int lands)
    {
        // Where each number of points lies on the die.
        Vector3[] faces = [Vector3.UnitY, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ, Vector3.UnitX, -Vector3.UnitY];
        game.Command("set_dice_num", points);
        game.PressWords("Throw");
        UntilMoved(game, lands);
        Assert.Equal(1, Vector3.Transform(faces[points - 1], World.diceCtrl.diceModel.Transform.Rotation).Y, tolerance: .001f);
    }

    static void UntilMoved(TestGame game, int lands)
    {
        // Without this first wait, the second would be met at once, before the piece had left its
        // square.
        game.Until(() => World.IsMoving);
        game.Until(() => !World.IsMoving);
        Assert.Equal(lands, Board.CurrentPointId);
        Assert.True(Vector3.Distance(World.GetPlaceById(lands).Top, World.checkerItem.Transform.Position) < .01f);
    }

    /// <summary>
    /// Closes a square's window by its button and agrees with rightBtn to the question that
    /// follows.
    /// </summary>
    static void LeaveSquare<TForm>(TestGame game) where TForm : UIBase
    {
        game.Until<TForm>();
        game.Play(.5);
        game.Press("btnClose");
        game.Press("rightBtn");
        game.Until(() => !game.Shows<TForm>());
    }
}
