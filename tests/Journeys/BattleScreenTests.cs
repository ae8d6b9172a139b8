/*
 * Plays stages of the road through the real screens, with a server that can be stopped, cut off,
 * refused or left without disk space. Most tests enter a battle, start it with Fight, let it end
 * by itself or by EndFight, and follow the result to the next stage or home. StartAgain begins a
 * new client, so values compared across it come from the server and not from memory. Marches start
 * from OnMarch, which has already won one stage and is fighting the next.
 */
using OrvEngine;

namespace OrvTests;

/// <summary>Fights as a player sees them: from the button to what comes after the result.</summary>
[Collection("host")]
public class BattleScreenTests
{
    const int StrongMilitia = 111070106;

    [Fact]
    public void A_new_player_wins_two_stages_comes_home_and_is_still_there_the_next_time()
    {
        using var game = TestGame.Begin();
        Fight(game);
        game.Until<BattleVictoryUI>(seconds: 90);
        game.Press("nextBtn");
        // CurrentLevel is the stage to be played next, so one win makes it 2.
        Assert.Equal(2, PlayerProxy.Instance.CurrentLevel.Value);

        // The hero that the first stage has paid fights in the second.
        Fight(game);
        Assert.NotNull(Assert.Single(Battle.Instance.BlueHeroes));
        game.Until<BattleVictoryUI>(seconds: 90);
        // A finger that is still busy with the hero doesn't go past it.
        for (var taps = 0; taps < 3; taps++)
        {
            game.Tap(700, 2112);
            game.Play(.1);
        }
        Assert.True(game.Shows<BattleVictoryUI>());
        // Read before leaving, to be compared with what the server tells the restarted client.
        var coins = PlayerProxy.Instance.CoinCount;
        game.Press("nextBtn");
        game.UntilHome();

        game.StartAgain();
        game.UntilHome();
        Assert.Equal(coins, PlayerProxy.Instance.CoinCount);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void A_fight_that_is_won_on_a_full_disk_counts_once_there_is_room()
    {
        using var game = TestGame.Begin();
        game.Expect("The save file is not written");
        Fight(game);
        using (game.FillDisk())
        {
            // Written while there is no room. The value must be kept and reach the file later,
            // which the last line of the test checks after a restart.
            GameHost.Current.Save.Set("told", "while full");
            game.Until(() => Battle.Instance.IsOver, seconds: 90);
            // A result that can't be saved must not be confirmed, so the connection ends instead
            // of a victory being shown.
            game.Until(() => !IsLoggedIn);
            // Each retry closes the question, fails again on the full disk and brings the question
            // back; repeating it shows that the client doesn't give up or pile up questions.
            for (var tries = 0; tries < 5; tries++)
            {
                Assert.Equal(I18N.T("save_notice_full"), game.Until<ConfirmationUI>().contentPic.Value);
                game.PressWords("Retry");
                game.Play(1);
                Assert.False(game.Shows<ConfirmationUI>());
            }
            // Waits for the question once more before the disk is freed, so that the next retry is
            // the first one to find room.
            game.Until<ConfirmationUI>();
        }
        game.PressWords("Retry");
        game.Until<BattleVictoryUI>(seconds: 60);
        Assert.False(game.Shows<ConfirmationUI>());

        game.StartAgain();
        Fight(game);
        Assert.Equal(2, PlayerProxy.Instance.CurrentLevel.Value);
        Assert.Equal("while full", GameHost.Current.Save.Get("told", ""));
    }

    [Fact]
    public void A_lost_stage_can_be_tried_again_with_advice_or_left()
    {
        // Won without the client, so that the new hero waits in the bag.
        using var game = TestGame.Begin(clearedLevels: 1);
        Fight(game);
        game.Until<BattleLoseUI>(seconds: 90);
        game.Press("retryBtn");
        Fight(game);
        // The hero isn't among the three members, which is why the advice to send him is still
        // given below.
        Assert.Equal(3, Battle.Instance.GetMemberCount(EntityType.Blue));
        game.Until<BattleLoseUI>(seconds: 90);

        // The hero of the first stage still waits: the battle opens again, and an arrow shows where he would stand.
        Assert.Equal(I18N.T("improve_1002"), Scenes.Find<BattleLoseItem>()!.nameText.Value);
        game.Press("adviceBtn");
        game.Until<SoftTipsUI>(seconds: 20);
        Fight(game);
        // Starting the fight ends the guide just as a tap would.
        Assert.False(FailedGuideManager.Instance.IsGuiding);
        game.Until<BattleLoseUI>(seconds: 90);
        game.Press("nextBtn");
        game.UntilHome();
        // Three defeats have moved nothing: the next stage is still the second.
        Assert.Equal(2, PlayerProxy.Instance.CurrentLevel.Value);
        Assert.Empty(game.Problems);
    }

    /// <summary>
    /// The stage pays at most 300 coins a day for defeats. With 290 paid before, 10 of the 50
    /// earned are left; with 300 none are, and with 0 all 50 are paid and the notice stays away.
    /// </summary>
    [Theory]
    [InlineData(0, 50, false)]
    [InlineData(290, 10, true)]
    [InlineData(300, 0, true)]
    public void A_defeat_whose_pay_was_cut_says_so(long paidBefore, long pay, bool says)
    {
        // Twelve cleared levels make 13 the stage that is fought, so the earlier pay is noted
        // under that key.
        using var game = TestGame.AtHome(clearedLevels: 12, player => player.Today.CoinsInVain[13] = paidBefore);
        game.EnterBattle();
        Fight(game);
        // Copied into an array first, so that the fall of an enemy can't disturb the list while it
        // is being walked.
        foreach (var enemy in Battle.Instance.World.RedSides.Take(5).ToArray()) enemy.Blew();
        game.EndFight(won: false);
        var screen = game.Until<BattleLoseUI>(seconds: 10);
        // The fight itself still counts the full 50; the cut is made only in the rewards of the
        // result.
        Assert.Equal(50, BattleStatisticsSystem.Instance.GoldCount);
        Assert.Equal((pay, says), (((BattleResultInfo)screen.uiData!).rewards.Sum(reward => reward.Count),
            screen.rewardToLimitTxt.Object.ActiveInTree));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_result_counts_once_though_the_connection_breaks(bool serverHasIt)
    {
        using var game = TestGame.Begin();
        Fight(game);
        // The server has counted the win, but the client doesn't know and reports it again. The
        // second report must bring the same reward without paying it twice.
        if (serverHasIt) game.LoseAnswerTo("logic-finish_level");
        game.Until(() => Battle.Instance.IsOver, seconds: 90);
        if (serverHasIt) game.RetryUntil(game.Shows<BattleVictoryUI>);
        else
        {
            game.RetryAfterOutage();
            game.Until<BattleVictoryUI>(seconds: 60);
        }
        var shown = (BattleResultInfo)Scenes.Find<BattleVictoryUI>()!.uiData!;
        Assert.Equal(100, shown.rewards.Single(reward => reward.TempID == Coins).Count);
        Assert.Equal(2, PlayerProxy.Instance.CurrentLevel.Value);
        // A new player starts without coins, so exactly 100 shows that the stage was paid once.
        Assert.Equal(100, PlayerProxy.Instance.CoinCount);
    }

    [Theory]
    [InlineData("line-up")]
    [InlineData("fight")]
    [InlineData("cheering")]
    [InlineData("reward")]
    public void A_break_at_any_moment_leads_home_with_the_reward_once(string moment)
    {
        using var game = AtHomeWithArmy();
        // Breaks the connection only at the moment the test was given; the calls at the other
        // moments do nothing.
        void Reach(string name)
        {
            if (name == moment) game.LoseConnection();
        }

        game.EnterBattle();
        Reach("line-up");
        Fight(game);
        Reach("fight");
        game.Until(() => Battle.Instance.IsOver, seconds: 90);
        // Once the fight is decided there is nothing to pause or quit, so the button must not
        // answer.
        Assert.False(Hands.Press("pauseBtn"));
        Reach("cheering");
        // The condition also acts: if the break has brought up a question, it presses the right
        // button. The wait ends with that press or with the victory, and the next line then waits
        // for the victory in both cases.
        game.Until(() => game.Shows<BattleVictoryUI>() || Hands.Press("rightBtn"), seconds: 60);
        game.Until<BattleVictoryUI>(seconds: 60);
        Reach("reward");
        game.Press("nextBtn");
        game.UntilHome();
        var (level, coins) = (PlayerProxy.Instance.CurrentLevel.Value, PlayerProxy.Instance.CoinCount);
        game.StartAgain();
        game.UntilHome();
        // Two levels were cleared and the third is won here, so 4 comes next, and the restarted
        // client must hear the same from the server.
        Assert.Equal((4, coins), (PlayerProxy.Instance.CurrentLevel.Value, PlayerProxy.Instance.CoinCount));
        Assert.Equal(4, level);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_win_counts_though_the_window_is_left_while_the_winners_cheer(bool isClosed)
    {
        using var game = AtHomeWithArmy();
        var stage = PlayerProxy.Instance.CurrentLevel.Value;
        game.EnterBattle();
        game.Decide(won: true);
        game.Until(() => Battle.Instance.IsOver, seconds: 60);
        // One second into the cheering: the fight is decided, but the victory screen isn't up yet.
        game.Play(1);
        if (isClosed)
        {
            game.StartAgain();
            game.UntilHome();
        }
        else
        {
            GameHost.Current.Interrupt(true);
            game.Play(1);
            GameHost.Current.Interrupt(false);
            game.Until<BattleVictoryUI>();
            // Coming back must show the victory and no pause, since no fight is left to go on
            // with.
            Assert.False(game.Shows<BattlePauseUI>());
        }
        Assert.Equal(stage + 1, PlayerProxy.Instance.CurrentLevel.Value);
    }

    [Fact]
    public void A_refused_result_leads_home()
    {
        using var game = AtHomeWithArmy();
        game.Expect("finish_level failed");
        // The first press leads from home to the line-up; the one in Fight starts the battle.
        game.Press("fightBtn");
        Fight(game);
        // The server knows of another stage.
        game.Change(player => player.ClearedLevel = 8);
        game.Until(() => Battle.Instance.IsOver, seconds: 90);
        game.UntilHome();
    }

    [Fact]
    public void A_pause_keeps_the_speed_however_often_the_window_is_left()
    {
        using var game = TestGame.AtHome(clearedLevels: 2);
        game.EnterBattle();
        Fight(game);
        Time.Scale = 2;
        LeaveWindow();
        // The second leaving happens while the battle already stands still. It must not take that
        // standstill for the speed to return to, which would lose the 2.
        LeaveWindow();
        var before = Battle.Instance.Timer;
        game.Press("btnResume");
        Assert.Equal(2, Time.Scale);
        // The timer may move on only a little with the press, so no time has passed during the
        // pause.
        Assert.InRange(Battle.Instance.Timer, before, before + .2f);

        // Quitting is the other way out of a pause and must bring the speed back to 1 for the home
        // page.
        LeaveWindow();
        game.Press("btnQuit");
        game.UntilHome();
        Assert.Equal(1, Time.Scale);
    }

    [Theory]
    [InlineData("stunned")]
    [InlineData("between waves")]
    public void Auto_takes_over_a_hero_who_cannot_cast_at_that_moment(string hero)
    {
        using var game = TestGame.AtHome(clearedLevels: 40, army: true);
        game.EnterBattle();
        game.Press("fightBtnInOneByOneMode");
        var world = Battle.Instance.World;
        // Nobody can be hurt, so the fight lasts until the hero's skill is ready and beyond.
        foreach (var member in world.RedSides.Concat(world.BlueSides)) member.SetNoDamaged(true, null);
        var skill = Battle.Instance.BlueHeroes[0].AbilityManager.GetManualToggledImp()!;
        game.Until(() => skill.IsWaitForTriggered, seconds: 20);
        game.Play(.1);
        // Auto is switched on just while the hero can't cast, either silenced or with his skill
        // stopped. After both are lifted the skill has to start by itself, so auto must keep
        // trying and not ask only once.
        skill.Caster.AbilitySilented = hero == "stunned";
        if (hero == "between waves") skill.Stop();
        game.Press("autoReinforceBtn");
        game.Play(.5);
        skill.Caster.AbilitySilented = false;
        skill.Continue();
        game.Until(() => !skill.CheckDone(), seconds: 20);
    }

    [Fact]
    public void What_tells_of_a_bonus_goes_when_the_fight_is_decided()
    {
        using var game = TestGame.AtHome(clearedLevels: 60, army: true);
        game.EnterBattle();
        game.Press("fightBtnInOneByOneMode");
        game.Press("attributeContainerBtn");
        game.Press("attributeImg");
        game.Until<CommonTips>();
        // The tip is left open on purpose; the end of the fight has to close it together with the
        // list it belongs to.
        game.Until(() => Battle.Instance.IsOver, seconds: 90);
        game.Play(.1);
        Assert.False(game.Shows<BattleAttributeAdditionUI>() || game.Shows<CommonTips>());
    }

    [Fact]
    public void A_march_that_the_player_leaves_was_stopped_by_no_stage()
    {
        using var game = OnMarch();
        LeaveWindow();
        game.Press("btnQuit");
        // The title names no stage, because the player ended the march himself and no defeat did.
        Assert.Equal("Well marched", game.Until<BattleVictoryUI>(seconds: 20).txtTitle.Value);
        game.Press("nextBtn");
        game.UntilHome();
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void A_march_goes_no_further_than_to_its_next_stage_while_the_window_is_left()
    {
        using var game = OnMarch();
        game.EndFight(won: true);
        game.Until(() => Battle.Instance.IsOver);
        // Comes between the win of stage 4 and the start of stage 5. The march may go on to the
        // next stage but has to stop there, so the level is 5 while the timer stands at about 0.
        GameHost.Current.Interrupt(true);
        game.Until<BattlePauseUI>();
        game.Play(5);
        GameHost.Current.Interrupt(false);
        Assert.Equal(5, PlayerProxy.Instance.CurrentLevel.Value);
        Assert.InRange(Battle.Instance.Timer, 0, .1f);
        game.Press("btnResume");
        game.Play(1);
        Assert.False(game.Shows<BattlePauseUI>());
    }

    [Fact]
    public void A_march_that_a_stage_has_stopped_names_it_and_gives_the_advice_of_a_defeat()
    {
        using var game = OnMarch();
        game.EndFight(won: false);
        var screen = game.Until<BattleVictoryUI>(seconds: 20);
        // Stage 4 is in the list although it was lost: the list holds the stages fought on this
        // march.
        Assert.Equal([3, 4], Battle.Instance.LoadBattleInfos.levelFinished);
        Assert.Equal("Stage 4 held out", screen.txtTitle.Value);

        // A second level joins the one that waits for the home page, and its tap is none on the advice.
        PlayerLevelDataManager.Instance.PlayerLevelNotify(new() { PreLevel = 2, CurrentLevel = 3 });
        game.PressWords(I18N.T("improve_1004"));
        // The waiting rise from level 1 and the new one from 2 to 3 are shown as a single rise
        // from 1 to 3.
        Assert.Equal(new LevelUpInfo(1, 3), game.Until<LevelUpUI>().uiData);
        game.Play(2);
        // This tap closes the level-up and must not count as the tap that ends the advice, whose
        // tip is still to come.
        game.Tap(640, 2100);
        game.Until(() => Scenes.Find<SoftTipsUI>() is { content.Active: true });
        Assert.False(game.Shows<LevelUpUI>());
        Assert.Empty(game.Problems);
    }

    // Stronger than the next stages.
    internal static TestGame AtHomeWithArmy()
    {
        var game = TestGame.AtHome(clearedLevels: 2);
        game.Give((StrongMilitia, 4));
        CampManager.Instance.AddSoldierToAllFormationByItems(PlayerProxy.Instance.GetItemListByTemplateId(StrongMilitia));
        return game;
    }

    // One stage is won, and the fight for the next one has begun.
    static TestGame OnMarch()
    {
        var game = AtHomeWithArmy();
        // The march depends on this privilege, so it is set before the battle is entered.
        VipProxy.Instance.SetPrivileges([new() { Id = (int)PrivilegeCategory.Level_Keep_On_Battle }]);
        game.Press("fightBtn");
        game.Press("fightBtnOneByOne");
        // Waits for both: level 4 shows that stage 3 is won, and Running that the next fight has
        // really begun.
        game.Until(() => PlayerProxy.Instance.CurrentLevel.Value == 4 && Battle.Instance.Running, seconds: 120);
        return game;
    }

    /// <summary>
    /// Expects the line-up to be open. A stage of the road needs no challenge to be answered, so
    /// the battle must be running as soon as the button is pressed.
    /// </summary>
    internal static void Fight(TestGame game)
    {
        game.Press("fightBtn");
        Assert.True(Battle.Instance.Running);
    }

    /// <summary>
    /// Sends the notice that pauses the battle without interrupting the host, so the game goes on
    /// playing and its buttons can be pressed.
    /// </summary>
    static void LeaveWindow() => ApplicationFacade.Instance.SendNotification(ApplicationFacade.BATTLE_PANEL_PAUSE);
}
