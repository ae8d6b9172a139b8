/*
 * Walks through the tutorial with a `Newcomer`, who does what the running step asks and keeps the
 * steps met in `Seen`. A step is due while it is missing from the player's `Courses`, so tests
 * choose their lessons by taking steps out: `BeginAnew` clears them all, `AtHomeBefore` removes a
 * few and leaves the rest as done. Checks then look at `Guide.Running`, at `Guide.IsCompleted` and
 * at whether input, camera and time are free again. Guide, battle and time are static state, which
 * is why the class belongs to the "host" collection and its tests do not run side by side.
 */
using OrvEngine;
using OrvServer;
using static OrvGame.GuideStep;

namespace OrvTests;

/// <summary>The real steps, met by somebody who follows the hand.</summary>
[Collection("host")]
public class TutorialTests
{
    const int LastStage = 23, Flag = 3100001;

    // All that the road to the last stage brings, whatever the cards.
    static readonly int[] sStepsOfTheRoad =
    [
        FirstBattle, FirstDraw, SecondBattle, FirstSkill, HomeHint, SoldierChangePos, GuideStep.DrawCard, SoldierBox,
        HomeBattle, FirstMerge, HeroChangePos, Reinforce, HeroBox, CollectGoldBox, CollectGold, Email,
        GuideStep.Bag, FastIdle, GuideStep.Task, Shop, GuideStep.Ventures, GuideStep.Lottery, LotteryByGold, LotteryByDiamond,
        SignIn, GuideStep.Activity, SevenDay, Challenge, DailyMoney, FirstChallengeDailyMoney, FirstBattleDailyMoney,
        HeroTraining,
    ];

    [Fact]
    public void A_new_player_is_led_from_the_comic_to_the_Toll_Road()
    {
        using var game = BeginAnew();
        game.Until<CartoonUI>(seconds: 60);
        // One tap must not be enough to skip the comic.
        game.Press("blackImg");
        Assert.True(game.Shows<CartoonUI>());

        // The advice of a defeat may cost Prisms, and is left again with the next step.
        var (step, prisms) = ((int?)null, 0L);
        var newcomer = new Newcomer(game)
        {
            Looks = () =>
            {
                // Compares with the look before, so it has to come ahead of the line that stores
                // the new values. `Guide.Running ?? step` keeps blaming the last step after it has
                // ended: if step 7 was seen with 100 Prisms and the next look finds 80, the test
                // fails and names step 7.
                Assert.True(step == null || Owned(Prisms) >= prisms, $"Step {step} makes the player spend Prisms.");
                (step, prisms) = (Front is BattleLoseUI ? null : Guide.Running ?? step, Owned(Prisms));
            },
        };
        newcomer.PlayTo(LastStage);
        // Looks for missing steps only; others that a defeat or a card brings up may be in `Seen`
        // as well.
        Assert.Empty(sStepsOfTheRoad.Except(newcomer.Seen));
        Assert.True(UnlockSystemHelper.IsSoldierUnlock(UnlockSystemHelper.GetCanUnlockSoldierId(18)));
        Assert.True(Hands.Press("prefab_side_btn_level_reward"), "A door that opened on the way needs no restart.");
        AssertNothingComesAgain(game);
    }

    [Fact]
    public void The_tap_that_the_hand_asks_for_lets_the_skill_loose()
    {
        using var game = BeginAnew();
        var newcomer = new Newcomer(game);
        newcomer.PlayUntil(() => Guide.Running == FirstSkill);

        // Whoever leaves the window here comes back to a fight that still waits, and that has no way home.
        GameHost.Current.Interrupt(true);
        GameHost.Current.Interrupt(false);
        // Without a button to quit, the player cannot leave the first battles for a home that is
        // not open yet.
        Assert.False(game.Until<BattlePauseUI>().btnQuit.Object.ActiveInTree);
        game.Play(3);
        game.Press("btnResume");
        // Closing the pause must not set time going, because the step still holds the fight until
        // its tap.
        Assert.Equal((FirstSkill, 0), (Guide.Running, Time.Scale));

        // A single move has to be enough: the tap on the highlighted button also casts the skill,
        // and once only.
        newcomer.Move();
        Assert.Equal(1, Battle.Instance.endLog.heroSkillTimes);
        Assert.False(game.Until<MainBattleHeroAbilityUI>().heroAblityIdleEffectObj.Active);
    }

    [Fact]
    public void Who_has_lost_the_save_is_led_as_before()
    {
        using var game = BeginAnew();
        // Two newcomers, so that each has a `Seen` of its own and the two walks can be compared
        // step by step, order included.
        var (first, second) = (new Newcomer(game) { Hurries = true }, new Newcomer(game) { Hurries = true });
        first.PlayTo(4);
        game.LoseServersSave();
        second.PlayTo(4);
        Assert.Equal(first.Seen, second.Seen);
    }

    [Theory, InlineData(1), InlineData(2)]
    public void Nothing_that_befalls_the_game_locks_a_new_player_in(int seed)
    {
        using var game = BeginAnew();
        // Seeded, so that a failing run can be repeated with the same mishaps.
        var chance = new Random(seed);
        // The lost connection stands here twice and so comes up in two of six draws, while each
        // other mishap has one.
        Action[] mishaps =
        [
            () => game.StartAgain(), () => game.StartAgain(later: TimeSpan.FromDays(1)), game.LoseConnection, game.LoseConnection,
            () => game.Key("Escape"), () => Screen.Size = new(chance.Next(500, 1400), chance.Next(700, 1200)),
        ];
        void Befall()
        {
            // Mishaps crowd where they hurt most: about one look in 4 while a step is running, one
            // in 25 otherwise.
            if (chance.Next(Guide.Running == null ? 25 : 4) > 0) return;
            mishaps[chance.Next(mishaps.Length)]();
            // A restart takes the screens away for a while, and the newcomer needs something to
            // look at before going on.
            game.Until(() => game.Shows<UICanvas>(), seconds: 60);
        }

        new Newcomer(game) { Hurries = true, Looks = Befall }.PlayTo(LastStage);
        // Whatever was interrupted, time must run at its normal pace, and neither the mask nor the
        // camera lock may be left behind.
        Assert.Equal(1, Time.Scale);
        Assert.False(UIManager.Instance.guideMask.IsShow() || GuideManager.Instance.IsLockCameraRotate);
    }

    [Theory]
    [InlineData(19, GuideStep.Ventures, GuideStep.Lottery, LotteryByDiamond)]
    [InlineData(46, GuideStep.Ventures, BattleHall, HallInspire, GuideStep.HallMorale)]
    public void A_restart_while_a_step_holds_the_input_leaves_a_game_that_can_be_played(int clearedLevels, params int[] steps)
    {
        using var game = AtHomeBefore(clearedLevels, steps);
        var newcomer = new Newcomer(game) { Hurries = true };
        // The last but one step is the one to be cut short, `Lottery` in the first row and
        // `HallInspire` in the second. Following its hand leads to a moment at which pointer
        // events are off, and the restart falls into that moment.
        newcomer.PlayUntil(() => Guide.Running == steps[^2]);
        FollowHand(game);
        game.Until(() => !PointerEvents.Enabled);
        // What has outlived one game does its harm after the next.
        for (var start = 0; start < 2; start++)
        {
            game.StartAgain();
            game.UntilHome();
        }
        // Getting two stages further proves that taps arrive again.
        newcomer.PlayTo(clearedLevels + 2);
    }

    [Theory]
    [InlineData(19, GuideStep.Ventures, GuideStep.Lottery, LotteryByGold, LotteryByDiamond)]
    [InlineData(24, GuideStep.Ventures, Smelt)]
    [InlineData(26, Challenge, SpDungeon)]
    [InlineData(28, Challenge, Tower)]
    [InlineData(35, Challenge, Arena)]
    [InlineData(37, Challenge, DailyBoss)]
    [InlineData(46, GuideStep.Ventures, BattleHall, HallWelcome, HallInspire, GuideStep.HallMorale, HallMoraleNext,
        HallSetFlag, HallFlagChooseDes, HallFlagChoose)]
    [InlineData(60, Challenge, NFTArena, NFTArenaDesFirst, NFTArenaChallenge, NFTArenaLineUp, NFTArenaDesEnd)]
    public void A_feature_is_shown_once_when_it_has_opened(int clearedLevels, params int[] steps)
    {
        using var game = TestGame.AtHome(clearedLevels, army: true, record: player =>
        {
            // Takes out the steps of this row alone, so any other step that appears makes the
            // comparison below fail.
            player.Courses.ExceptWith(steps);
            player.Bag.Add([(Flag, 1), (RecruitsWrit, 1), (HeraldsWrit, 1)], now: 0);
            if (steps.Contains(NFTArena)) player.JoinTriad();
        });
        if (steps.Contains(Arena)) game.Press(MainChromeTap.Challenge);
        var newcomer = new Newcomer(game);
        newcomer.PlayTo(clearedLevels + 1);
        // The first step may be missed if the player gets to the page without it. For `Challenge,
        // Tower` both the full pair and `Tower` alone pass, but from the first step seen onwards
        // the order must be complete.
        Assert.Equal(steps.SkipWhile(step => step != newcomer.Seen.FirstOrDefault()), newcomer.Seen);
        // Two empty lists would satisfy the line above, so the second step is demanded by name.
        Assert.Contains(steps[1], newcomer.Seen);
        AssertNothingComesAgain(game);
    }

    [Theory]
    [InlineData(10, CollectGoldBox)]
    [InlineData(11, Email)]
    [InlineData(12, GuideStep.Bag)]
    [InlineData(13, FastIdle)]
    [InlineData(16, GuideStep.Task)]
    [InlineData(17, Shop)]
    [InlineData(24, Smelt, MainChromeTap.Venture)]
    [InlineData(28, Tower, MainChromeTap.Challenge)]
    public void A_hint_after_the_tenth_stage_takes_nothing_away_and_comes_until_it_is_followed(
        int clearedLevels, int step, MainChromeTap page = MainChromeTap.Home)
    {
        using var game = AtHomeBefore(clearedLevels, step);
        // Two ways of ignoring the hint, by key and by turning to another page. Each round ends
        // with a restart, which makes the hint due again for the next round.
        foreach (var goesAway in new Action[] { () => game.Key("Escape"), () => game.Press(MainChromeTap.Card) })
        {
            if (page != MainChromeTap.Home) game.Press(page);
            game.Until(() => Guide.Running == step);
            game.Play(1);
            goesAway();
            Assert.Null(Guide.Running);
            // Coming back to the page in the same session must not wake the hint that was just
            // dismissed.
            game.Press(MainChromeTap.Card);
            game.Press(page);
            game.Play(1);
            Assert.True(Guide.Running == null, "It rests for now.");
            game.StartAgain();
            game.UntilHome();
        }
        // The third showing is followed at last, and only that completes the step.
        if (page != MainChromeTap.Home) game.Press(page);
        game.Until(() => Guide.Running == step);
        FollowHand(game);
        game.Until(() => Guide.IsCompleted(step));
    }

    [Fact]
    public void Whoever_goes_another_way_meets_the_lesson_after_a_battle_and_others_meanwhile()
    {
        // Three steps are due at once, and `FastIdle` comes first. Opening the mail ends it
        // without completing it, and completes `Email` instead although its hint was never shown.
        using var game = AtHomeBefore(13, FastIdle, GuideStep.Bag, Email);
        game.Until(() => Guide.Running == FastIdle);
        game.Play(1);
        game.Press("prefab_side_btn_mail");
        Assert.True(Guide.IsCompleted(Email), "He has found it by himself.");
        game.Key("Escape");
        game.Until(() => Guide.Running == GuideStep.Bag);
        // Leaves the hint for the bag unfollowed, so after the battle both that step and
        // `FastIdle` are still open.
        game.EnterBattle();
        game.Decide(won: true);
        // Created after the battle, so `Seen` starts empty and records just what comes from here
        // on: the lesson that was passed over first, then the bag.
        var newcomer = new Newcomer(game) { Hurries = true };
        newcomer.PlayTo(15);
        Assert.Equal([FastIdle, GuideStep.Bag], newcomer.Seen);
        AssertNothingComesAgain(game);
    }

    [Fact]
    public void The_Muster_Hall_lets_go_whoever_wants_no_second_recruit()
    {
        using var game = TestGame.AtHome(19, player =>
        {
            player.Courses.ExceptWith([GuideStep.Ventures, GuideStep.Lottery, LotteryByGold, LotteryByDiamond]);
            player.Bag.Add([(RecruitsWrit, 1), (HeraldsWrit, 1)], now: 0);
        });
        // Played up to the second recruit, so the first one has already been made when the player
        // turns away.
        new Newcomer(game).PlayUntil(() => Guide.Running == LotteryByDiamond);
        game.Key("Escape");
        // The first Escape ends the step but leaves the window open; a second one is needed to
        // close the window itself.
        Assert.True(Guide.Running == null && game.Shows<LotteryUI>());
        game.Play(1);
        game.Key("Escape");
        game.Press(MainChromeTap.Home);
        game.Play(1);
        Assert.Null(Guide.Running);
        // Leaving is allowed but does not count as having followed the step.
        Assert.False(Guide.IsCompleted(LotteryByDiamond));
    }

    [Theory]
    [InlineData("buttonList1", ShopBackToHome, "stage 17")]
    [InlineData("buttonList4", VenturesBackToHome, "stage 19")]
    [InlineData("buttonList5", ChallengeBackToHome, "stage 22")]
    public void A_locked_tab_says_when_it_opens_and_leads_home_each_time(string tab, int step, string words)
    {
        using var game = AtHomeBefore(5, step);
        // The step is taken out of the record once, yet the tip has to come on each of the three
        // taps, so completing it must not silence it.
        for (var time = 0; time < 3; time++)
        {
            game.Press(tab);
            Assert.Contains(words, game.Until<SoftTipsUI>().speakerText.Value);
            game.Press(MainChromeTap.Home);
            Assert.True(Guide.Running == null && game.Shows<HomePage>());
        }
    }

    [Fact]
    public void The_way_back_from_the_locked_shop_ends_even_if_the_shop_never_came()
    {
        using var game = AtHomeBefore(5, ShopBackToHome);
        game.Play(1);
        // Starts the step by hand, without the tap on the shop's tab that normally comes before
        // it. Going home must end it all the same.
        Guide.Fire(ShopBackToHome, game.Until<MainChromeUI>());
        Assert.Equal(ShopBackToHome, Guide.Running);
        game.Press(MainChromeTap.Home);
        Assert.Null(Guide.Running);
    }

    [Fact]
    public void A_folded_sidebar_is_unfolded_before_its_button_is_shown()
    {
        using var game = AtHomeBefore(11, RightSidebar, GuideStep.Bag);
        // Folds the sidebar away, so the button of the bag is out of sight and `RightSidebar` has
        // to come before `Bag`.
        game.Press(nameof(HomePageSidebar.hideBtn));
        var newcomer = new Newcomer(game) { Hurries = true };
        newcomer.PlayTo(13);
        Assert.Equal([RightSidebar, GuideStep.Bag], newcomer.Seen);
    }

    [Fact]
    public void The_hint_to_change_heroes_comes_again_until_it_is_followed()
    {
        using var game = TestGame.AtHome(12, army: true, record: player =>
        {
            player.Courses.Remove(HeroExchange);
            // Gives the player another hero, so that there is somebody to exchange.
            player.Bag.Add([(Grusk, 1)], now: 0);
        });
        game.EnterBattle();
        Assert.True(Guide.Running == HeroExchange && GuideManager.Instance.IsLockCameraRotate);
        game.Decide(won: false);
        // A battle that ends under the hint must release the camera, and must leave the step open
        // for the retry.
        Assert.False(Guide.IsCompleted(HeroExchange) || GuideManager.Instance.IsLockCameraRotate);
        game.Press("retryBtn");
        game.Until(() => Guide.Running == HeroExchange);
        new Newcomer(game) { Hurries = true }.PlayTo(14);
        Assert.True(Guide.IsCompleted(HeroExchange));
    }

    [Fact]
    public void The_popups_about_cards_and_the_first_purchase_come_once()
    {
        // Begins without going straight to the home page, because the offer of a first purchase
        // comes up before it.
        using var game = TestGame.Begin(25, record: player => player.Courses.ExceptWith([CardUnlock, FirstPurchase]));
        game.Until<FirstChargeUI>(seconds: 30);
        game.Press("backBtn");
        game.UntilHome();
        game.Press(MainChromeTap.Card);
        game.Until<UnlockAllCardGuideUI>();
        game.Tap(640, 200);
        Assert.Equal(CardUnlock, Guide.Running);
        game.Key("Escape");
        game.Press(MainChromeTap.Home);
        // Time enough at home for the offer to return if it had not been marked as shown.
        game.Play(3);
        Assert.False(game.Shows<FirstChargeUI>());
        Assert.True(Guide.IsCompleted(CardUnlock) && Guide.IsCompleted(FirstPurchase) && Guide.Running == null);
    }

    [Fact]
    public void Whoever_cannot_pay_for_a_recruit_is_only_shown_the_buttons()
    {
        using var game = TestGame.AtHome(19, player =>
        {
            player.Courses.ExceptWith([GuideStep.Ventures, GuideStep.Lottery, LotteryByGold, LotteryByDiamond]);
            // Takes away the currencies and both writs, so neither kind of recruit can be paid
            // for.
            player.Bag.Items.RemoveAll(item => item.TempID is Coins or Prisms
                or RecruitsWrit or HeraldsWrit);
        });
        // Checks at each look that no step pushes the player into the window for buying what is
        // missing. The steps still have to be completed, or they would keep coming.
        new Newcomer(game) { Looks = () => Assert.False(game.Shows<ShopQuickUI>()) }.PlayTo(20);
        Assert.True(Guide.IsCompleted(LotteryByGold) && Guide.IsCompleted(LotteryByDiamond));
    }

    [Fact]
    public void Steps_that_lead_to_one_that_cannot_be_shown_stop_coming()
    {
        using var game = AtHomeBefore(22, Challenge, DailyMoney, FirstChallengeDailyMoney);
        // Points the last step at a form that does not exist. The two steps before it lead to
        // something that never appears, and reaching stage 23 shows that they do not hold the
        // player back.
        GuideManager.Instance.GetTriggerById(FirstChallengeDailyMoney)!.SetTriggerEntity(new(new() { RelateUiName = "none" }));
        new Newcomer(game).PlayTo(23);
        Assert.False(Guide.IsCompleted(FirstChallengeDailyMoney));
    }

    [Fact]
    public void Whoever_has_played_without_the_tutorial_is_shown_only_what_has_just_opened()
    {
        using var game = TestGame.AtHome(40, player => player.Courses.Clear(), army: true);
        var newcomer = new Newcomer(game) { Hurries = true };
        newcomer.PlayTo(42);
        // All steps are missing from the record, but those for features opened long before level
        // 40 must stay silent.
        Assert.Equal([Challenge, DailyBoss], newcomer.Seen);
    }

    [Fact]
    public void Every_row_has_its_trigger_form_and_target()
    {
        using var game = TestGame.AtHome(5);
        // Keyed by the method's name, which is what a row of the table gives as its trigger. Two
        // methods with one name would make `ToDictionary` throw.
        var triggers = MarkedMethods.Find<GuideTriggerAttribute, Func<AbstractTrigger>>()
            .ToDictionary(found => found.Call.Method.Name, found => found.Call());
        var rows = TableManager.GetGuide().Values;
        // Works in both directions: a row without a trigger method fails, and so does a trigger
        // method that no row uses.
        Assert.Equal(triggers.Keys.Order(), rows.Select(row => row.Trigger).Distinct().Order());
        Assert.All(rows, row =>
        {
            var kind = (GuideType)row.GuideType;
            // The kinds of guide that a trigger can display. A description has to be a forced
            // guide, while the triggers of the last case may be soft or forced.
            GuideType[] kinds = triggers[row.Trigger] switch
            {
                PopupWindowTrigger => [GuideType.SingleWindow],
                SoftTipsTrigger => [GuideType.SoftTips],
                DescriptionTrigger => [GuideType.ForceGuide],
                _ => [GuideType.SoftTips, GuideType.ForceGuide],
            };
            Assert.Contains(kind, kinds);
            Assert.Equal(kind == GuideType.SingleWindow, row.TipsMsg == "");
            // Two steps may share a text, which is named after one of them.
            if (row.TipsMsg != "")
                Assert.Equal(row.TipsMsg, TableManager.GetGuideByID(int.Parse(row.TipsMsg.Split('_')[2]))!.TipsMsg);
            // The home page is already open and is searched as it stands; other forms are built
            // for the check.
            var form = row.RelateUiName == nameof(HomePage) ? game.Until<HomePage>() : Make(row.RelateUiName);
            // For a single window the path holds the name of another form, so building that form
            // is the check. Otherwise the path must lead to a target within the row's own form,
            // unless the description highlights nothing.
            if (kind == GuideType.SingleWindow) Make(row.RelateComponentPath);
            else if (triggers[row.Trigger] is not DescriptionTrigger { Highlights: false })
                Assert.NotNull(GuideHelper.FindTarget(form, row.RelateComponentPath));
        });

        // Builds the form from its template under `transNormal`, so its tree can be searched
        // without playing to the point where it opens.
        static UIBase Make(string form) =>
            Templates.OfView(form)!.Instantiate(UIManager.Instance.transNormal).GetComponent<UIBase>()!;
    }

    /// <summary>
    /// Waits for the tip and reckons the pixel from its spot at that moment, so the tap lands right
    /// at any size of the screen.
    /// </summary>
    static void FollowHand(TestGame game) =>
        Hands.TapPixel(Screen.WorldToScreen(game.Until<SoftTipsUI>().spot.Position));

    static TestGame BeginAnew() => TestGame.Begin(record: player => player.Courses.Clear());

    /// <summary>
    /// Only the given steps become due. The others remain done, which keeps them from getting in
    /// the way of the ones under test.
    /// </summary>
    static TestGame AtHomeBefore(int clearedLevels, params int[] steps) =>
        TestGame.AtHome(clearedLevels, player => player.Courses.ExceptWith(steps), army: true);

    /// <summary>
    /// The restart makes the game rely on what was saved, so a step that was completed on the
    /// screen but not recorded would show up again at home.
    /// </summary>
    static void AssertNothingComesAgain(TestGame game)
    {
        game.StartAgain();
        game.UntilHome();
        game.Play(5);
        Assert.Null(Guide.Running);
    }
}
