/*
 * Plays the daily orders, the sign-in calendar, the seven-day targets and the prize wheel, and
 * checks that rewards are paid once although days turn, connections break and the game restarts.
 * Do writes deeds into the server's record instead of playing them, AtWheel opens the wheel with
 * two tokens, and ClaimTargets collects the targets of one day. LetPass moves the time on.
 * AssertBagsAgree then compares the Goods of client and server, which uncovers a reward that only
 * one of them has counted.
 */
using Logic;
using OrvEngine;
using OrvServer;

namespace OrvTests;

/// <summary>The reasons to come back each day: orders, sign-in, targets, the muster and the wheel.</summary>
[Collection("host")]
public class ActivityTests
{
    /// <summary>
    /// Whole names, because IsShown compares them in full.
    /// </summary>
    const string Orders = "prefab_side_btn_tast", Events = "prefab_side_btn_activity";

    /// <summary>
    /// What AssertBagsAgree counts on both sides; a reward of another kind would go unnoticed
    /// unless it is added here.
    /// </summary>
    static readonly int[] Goods = [Coins, Prisms, WheelToken, SoldierChest, HeroChest, RecruitsWrit];

    static PlayerProxy Client => PlayerProxy.Instance;

    /// <summary>
    /// Fetched at each use, so that after midnight it gives the new day's tasks.
    /// </summary>
    static LoopTask Day => TaskDataManager.Instance.GetTaskData(GameConstant.TASK_TYPE_DAILY);

    static SevenDayDataManager Targets => SevenDayDataManager.Instance;

    [Fact]
    public void A_day_of_orders_opens_five_boxes_and_the_next_day_begins_anew()
    {
        using var game = TestGame.AtHome(clearedLevels: 22);
        var (coins, prisms) = (Client.CoinCount, Client.DiamondCount);
        // Enough deeds to make the day's orders claimable without playing them. The tips then come
        // one after another, the second within two seconds of the first.
        Do(game, new("idle", Times: 2), new("fast"), new("battle", Times: 5), new("draw", Times: 10), new("merge", Times: 10),
            new("chest", "4001"), new("mode", "daily_gold"));
        Assert.Equal("Empty the War Chest 2 times", game.Until<TaskTipUI>().item.descText.Value);
        game.Until(() => Scenes.Find<TaskTipUI>()?.item.descText.Value == "Go on a Fast March", seconds: 2);

        // The strip is still busy, and keeps nothing from the finger.
        game.Press(Orders);
        for (var claimed = 1; claimed <= Day.Tasks.Count; claimed++)
        {
            game.PressWords("Claim");
            // Waits for the claim to be confirmed, so that the next press finds the button of
            // another order.
            game.Until(() => Day.Tasks.Count(task => task.State() == ClaimState.Claimed) == claimed);
        }
        game.Play(2);
        Assert.Equal("100", Scenes.Find<PointBar>()!.scoreText.Value);
        for (var box = 0; box < 5; box++)
        {
            game.Press("btnBox", skip: box);
            game.TakeRewards();
        }
        // The sum of what the orders and the five boxes pay.
        Assert.Equal((coins + 1500, prisms + 50), (Client.CoinCount, Client.DiamondCount));
        Assert.Equal(0, Dots(RedDotEnum.Root_RightSidebar_Task_Daily));
        game.AssertBagsAgree(Goods);

        game.LetPass(TimeSpan.FromDays(1));
        // Being there is the first order, so it is claimable at once on the new day, while the
        // score starts from 0.
        game.Until(() => Day.Score == 0 && Day.Tasks[0].State() == ClaimState.Claimable);
        Assert.Equal("0", Scenes.Find<PointBar>()!.scoreText.Value);
        // The weekly list goes on over midnight: yesterday and today make 2.
        Assert.Equal(2, TaskDataManager.Instance.GetTaskData(GameConstant.TASK_TYPE_WEEKLY).Tasks[0].Count);
    }

    [Fact]
    public void Orders_that_open_after_the_day_has_turned_count_that_the_player_is_there()
    {
        // Orders open with the sixteenth stage. With fifteen won, the day turns while they are
        // still closed, and the win below opens them, so the login of the new day comes before the
        // list exists.
        using var game = TestGame.AtHome(clearedLevels: 15, army: true);
        game.LetPass(TimeSpan.FromDays(1));
        game.Play(5);
        game.EnterBattle();
        game.Press("fightBtn");
        game.EndFight(won: true);
        game.Until(() => TaskDataManager.Instance.HasTasks && Day.Tasks[0].State() == ClaimState.Claimable, seconds: 20);
    }

    [Fact]
    public void Every_task_leads_to_where_it_is_done()
    {
        // The form that has to open for each link of a task. A link missing here throws at the
        // lookup below, so a new one needs its entry.
        var places = new Dictionary<string, Type>
        {
            ["HomePageGoldCollect"] = typeof(HomePageGoldCollect), ["BuyIdleRewardUI"] = typeof(BuyIdleRewardUI),
            ["PveBattle"] = typeof(MainBattleUI), ["PveBattleCamp"] = typeof(CampUI),
            ["PveBattleDrawCard"] = typeof(OpenCardBattleUI), ["CardListPage"] = typeof(CardListPage),
            ["DailyMoneyMainUI"] = typeof(DailyMoneyMainUI), ["DailyBossMainUI"] = typeof(DailyBossMainUI),
            ["SpDungeon"] = typeof(DungeonMainUI), ["ArenaPage"] = typeof(ArenaPage),
            ["LotteryUI"] = typeof(LotteryUI), ["SmeltUI"] = typeof(SmeltMainUI),
            [""] = typeof(HomePage), // chests stand on the page below the list
        };
        using var game = TestGame.AtHome(clearedLevels: 40, player => player.Draws.Times = 100);
        string[] ids =
        [
            .. TableManager.GetTask().Keys, .. TableManager.GetActivityTask().Keys,
            .. TableManager.GetActivitySevenTargetTask().Keys, .. TableManager.GetActivitySevenTargetTaskNew().Keys,
        ];
        // Tasks with the same way lead to the same place, so one of them is enough. ToList finds
        // them all before the first restart.
        foreach (var task in ids.Select(id => TaskInfo.Find(id)!).DistinctBy(task => task.Way).ToList())
        {
            game.Press(Orders);
            task.Go(game.Until<TaskUI>());
            game.Until(() => Scenes.FindAll<UIBase>().Any(places[task.Way.link].IsInstanceOfType), seconds: 30);
            game.Play(1);
            game.StartAgain();
            game.UntilHome();
        }
    }

    [Theory]
    [InlineData(16, Orders)]
    [InlineData(20, Events)]
    public void A_door_appears_with_the_stage_that_opens_it(int stage, string door)
    {
        // One stage short of the door; the finished stage reported below is the one that opens it.
        using var game = TestGame.AtHome(clearedLevels: stage - 1);
        game.Play(3);
        Assert.False(IsShown(door));
        Client.C2SLevelFinished(isSucceed: true, 0, 0, [], callback: null);
        game.Until(() => IsShown(door));
    }

    [Fact]
    public void Eight_days_of_sign_in_and_targets_pay_each_once()
    {
        using var game = TestGame.AtHome(clearedLevels: 30);
        Do(game, new Deed("merge", Times: 10));
        for (var day = 1; day <= 8; day++)
        {
            game.Until(() => Dots(RedDotEnum.Root_LeftSidebar_Activity_SignIn) == 1);
            game.Press(Events);
            // Opening the events pays the day's sign-in by itself, without a further press.
            game.TakeRewards();
            var calendar = Scenes.Find<SignUI>()!;
            // The calendar has seven cells and then starts over: day 7 gives 6 % 7 + 1 = 7 stamps,
            // day 8 gives 7 % 7 + 1 = 1.
            Assert.Equal(($"Day {day}", (day - 1) % 7 + 1),
                (calendar.dayText.Value, calendar.signItems.Count(cell => cell.completeObj.Active)));
            // The door to the targets stands for seven days and is gone on the eighth.
            Assert.Equal(day <= 7, Scenes.Find<ActivityMainUI>()!.sevenBtn.Object.Active);
            // What was done for the second day on the first waits for it.
            if (day <= 2) ClaimTargets(game, day, count: day == 1 ? 5 : 1);
            if (day == 2)
            {
                game.Press("btnBox");
                game.TakeRewards();
                Assert.Equal((60, 2), (Targets.Data!.Score, Targets.Data.Chests[0]));
            }
            game.AssertBagsAgree(Goods);
            game.Press("closeImage");
            // The clock stays on the eighth day after the last round, so that the visit after the
            // restart falls on a day already paid.
            if (day < 8) game.LetPass(TimeSpan.FromDays(1));
        }

        var coins = Client.CoinCount;
        game.StartAgain();
        game.UntilHome();
        game.Press(Events);
        game.Until<SignUI>();
        game.Play(2);
        Assert.Equal((coins, false), (Client.CoinCount, game.Shows<CommonRewardUI>()));
    }

    [Fact]
    public void A_sign_in_whose_reply_was_lost_has_its_stamp()
    {
        using var game = TestGame.AtHome(clearedLevels: 20);
        UntilSidebarStands(game);
        game.Press(Events);
        game.TakeRewards();
        game.Press("closeImage");
        game.LetPass(TimeSpan.FromDays(1));
        game.Until(() => Dots(RedDotEnum.Root_LeftSidebar_Activity_SignIn) == 1);
        // The server books the sign-in while the client still shows its dot. Only the login after
        // the broken connection can tell the client, and the dot must go without a press.
        game.SendUnheard("logic-activity_sign", new C2S_ActivitySign());
        game.Disconnect();
        game.Until(() => Dots(RedDotEnum.Root_LeftSidebar_Activity_SignIn) == 0, seconds: 30);
        game.Press(Events);
        Assert.Equal("Day 2", game.Until<SignUI>().dayText.Value);
        game.AssertBagsAgree(Goods);
    }

    [Fact]
    public void Open_targets_outlast_a_new_login_and_give_way_to_the_second_set()
    {
        // Today's sign-in counts as done, so the events open on the targets instead of paying a
        // reward first.
        using var game = TestGame.AtHome(clearedLevels: 80, player => player.LastSignDay = GameDay.DayOf(player.CreateTime));
        UntilSidebarStands(game);
        game.Press(Events);
        game.Until<SevenDayTaskUI>();
        // The page stays open while the client logs in again, and its claim button has to work
        // afterwards.
        game.Disconnect();
        game.Until(() => IsLoggedIn);
        game.PressWords("Claim");
        game.TakeRewards();
        // A mark on the second day of the first set. It must not carry over to the second set,
        // where only day 1 gets opened.
        Targets.NoteViewed(2);

        game.LetPass(TimeSpan.FromDays(7));
        game.Until(() => Targets is { isNew: true, Data.Score: 0 });
        game.Press("closeImage");
        game.Press(Events);
        game.TakeRewards();
        ClaimTargets(game, day: 1, count: 1);
        Assert.Equal((true, false), (Targets.IsViewed(1), Targets.IsViewed(2)));
        game.AssertBagsAgree(Goods);
    }

    [Fact]
    public void A_token_and_a_video_turn_the_wheel_twice_and_it_cannot_be_left_meanwhile()
    {
        using var game = AtWheel();
        game.PressWords("Spin");
        // Neither a tap beside the wheel nor Escape may close it while it turns, or the reward
        // would not appear.
        game.Tap(640, 100);
        game.Key("Escape");
        game.TakeRewards();
        game.PressWords("Spin again");
        game.TakeRewards();
        Assert.False(IsShown("btnSpinRV"));
        game.Press("btnNext");
        game.Until(() => !game.Shows<LuckyWheelUI>());
        // The first turn took one of the two tokens and the second a video, so one token is left.
        Assert.Equal(1, Owned(WheelToken));
        game.AssertBagsAgree(Goods);
    }

    [Fact]
    public void Turns_after_a_restart_are_not_taken_for_those_before_it()
    {
        using var game = AtWheel();
        TurnTwice();
        game.StartAgain();
        game.UntilHome();
        game.EnterBattle();
        TurnTwice();
        // Each round costs a token and a video: 2 - 2 = 0 tokens. Had the server taken the later
        // round for a repeat of the first, a token would be left.
        game.OnServer(player => Assert.Equal((0, 0), (player.Bag.Count(WheelToken), player.LastWheelTurn!.VideosLeft)));
        game.AssertBagsAgree(Goods);

        void TurnTwice()
        {
            game.PressWords("Spin");
            game.TakeRewards();
            game.PressWords("Spin again");
            game.TakeRewards();
        }
    }

    [Fact]
    public void A_wheel_that_has_its_answer_turns_on_through_a_lost_connection()
    {
        using var game = AtWheel();
        game.PressWords("Spin");
        // The token is gone from the client's count once the answer has arrived, while the wheel
        // is still turning.
        game.Until(() => Owned(WheelToken) == 1);
        game.Disconnect();
        Assert.True(Scenes.Find<PrizeWheel>()!.IsTurning);
        game.TakeRewards();
        game.Until(() => IsLoggedIn);
        game.AssertBagsAgree(Goods);
    }

    [Fact]
    public void The_purse_behind_a_turning_wheel_does_not_tell_what_it_will_bring()
    {
        using var game = AtWheel();
        var purse = Scenes.Find<MainBattleUI>()!.purseText;
        var before = purse.Value;
        var coins = Owned(Coins);
        game.Press("btnSpin");
        game.Until(() => Owned(WheelToken) == 1);
        // Even a refresh of the page during the turn must leave the purse as it was, though the
        // client already knows the result.
        UIManager.Instance.RefreshSoon();
        game.Play(.5);
        Assert.Equal((true, before), (Scenes.Find<PrizeWheel>()!.IsTurning, purse.Value));
        game.TakeRewards();
        // Makes sure that the turn did change the coins; otherwise an unchanged purse would prove
        // nothing.
        Assert.NotEqual(coins, Owned(Coins));
        game.Until(() => purse.Value == StringUtils.ToShort(Owned(Coins)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_spin_that_gets_no_answer_stops_and_pays_once(bool serverHasAnswered)
    {
        using var game = AtWheel();
        // Either the server books the turn and its answer is lost, or the connection is gone
        // before the request leaves.
        if (serverHasAnswered) game.LoseAnswerTo("logic-lucky_wheel");
        else game.Disconnect();
        Scenes.Find<LuckyWheelUI>()!.btnSpin.Click();
        game.Until<ConfirmationUI>();
        // While the question is open the wheel stands still and its button is back, so it can be
        // pressed again.
        Assert.Equal((false, true), (Scenes.Find<PrizeWheel>()!.IsTurning, IsShown("btnSpin")));

        // A press before the answer is there asks for no second turn.
        Scenes.Find<LuckyWheelUI>()!.btnSpin.Click();
        game.PressWords("Retry");
        game.TakeRewards();
        // One of two tokens is spent in both cases: the retry neither pays a second time for a
        // booked turn nor loses one that never arrived.
        Assert.Equal(1, Owned(WheelToken));
        game.AssertBagsAgree(Goods);
    }

    static TestGame AtWheel()
    {
        // Two tokens, so that a turn booked twice shows in the count: 0 left instead of 1.
        var game = TestGame.AtHome(clearedLevels: 22, player => player.Bag.Add([(WheelToken, 2)], 0));
        game.EnterBattle();
        game.Until<LuckyWheelUI>();
        return game;
    }

    // This button comes seconds after the login and pushes those below it down, also from under a finger.
    static void UntilSidebarStands(TestGame game) => game.Until(() => IsShown("prefab_side_btn_first_purchase"));

    // They are counted with the next request.
    static void Do(TestGame game, params Deed[] deeds)
    {
        game.Change(player => player.Deeds.AddRange(deeds));
        // The mails themselves don't matter here; any request makes the server count the deeds.
        Request.Send(new C2S_GetMails(), "get_mails");
    }

    /// <summary>
    /// Needs the events page to be open. The count has to be exact: too few leaves a button to
    /// claim, which the last line rejects, and too many waits for one that isn't there.
    /// </summary>
    static void ClaimTargets(TestGame game, int day, int count)
    {
        game.Press("sevenBtn");
        game.Press($"dayList{day}");
        for (var i = 0; i < count; i++)
        {
            game.PressWords("Claim");
            game.TakeRewards();
        }
        Assert.False(IsShown("receiveBtn"));
    }

    static bool IsShown(string name) => Scenes.FindAll<Transform>().Any(thing => thing.Name == name);
}
