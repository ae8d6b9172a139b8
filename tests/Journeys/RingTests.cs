/*
 * Follows fights in two contests through the game's own pages: begun, won, lost, quit, cut off,
 * refused, paid for and overtaken by the end of a season. Most tests start with AtPage, which
 * prepares the player's record and opens the contest page; Fight then plays one decided fight and
 * stops on the challenge panel, so a test closes that panel to reach the page again. Ring and
 * HighRing give the client's view, while OnServer looks into the server's record, and several
 * tests compare the two. Time moves only as far as a test needs, by LetPass, the clock or a later
 * new start.
 */
using OrvEngine;
using OrvServer;

namespace OrvTests;

/// <summary>The Ring of Shields and the High Ring, from their tile to their mail.</summary>
[Collection("host")]
public class RingTests
{
    const int Stage = 60;

    static ArenaProxy Ring => ArenaProxy.Instance;

    static LegendArenaProxy HighRing => LegendArenaProxy.Instance;

    [Fact]
    public void The_first_fight_works_in_the_minute_the_ring_opens_and_gains_places()
    {
        using var game = TestGame.AtHome(clearedLevels: 34, army: true);
        game.WinOpeningStage();
        // The client needs the state of both contests before the jump to the page, which here
        // follows at once on winning the stage.
        game.Until(() => Ring.ActivityInfo != null && HighRing.ActivityInfo != null);
        BattleWays.LeaveHome();
        ApplicationFacade.Instance.SendNotification(Commands.JUMP_PAGE_COMMAND, new JumpPageVo("ArenaPage"));
        game.Until<ArenaPage>();
        var place = Ring.SelfRankIndex;

        game.MeetRival();
        // The last target is the one that MeetRival is expected to have chosen; the comparison of
        // powers below confirms it.
        var rival = Ring.ChallengeTargets[^1];
        Assert.Equal(rival.CombatEFT, Battle.Instance.CurrentLevelConfig.redPower);
        game.Press("fightBtn");
        Assert.Equal("+20", game.Until<BattleResultUI>(seconds: 200).changeText.Value);
        game.Press("battleDetailsBtn");
        var report = game.Until<BattleReportPvpUI>();
        Assert.Equal((true, false), (report.blueSide.winCup.Active, report.redSide.winCup.Active));
        Assert.Equal((AccountManager.Instance.GetUserName(), rival.Base.Name),
            (report.blueSide.playerName.Value, report.redSide.playerName.Value));
        // Whom the rival's hero has called is among the fallen, too.
        Assert.True(int.Parse(report.soldierAttrItems[^1].txtBlueValue.Value) >= int.Parse(report.redSide.soldierNumText.Value));
        game.Press("btnClose");
        game.Press("nextBtn");
        Assert.Equal("Fights left: 4", game.Until<ArenaChallengePanel>().chances.textRemainingTimes.Value);
        // The 20 points of the win on top of 1000.
        Assert.Equal("1020", game.Until<ArenaPage>().ranking.ownRow.scoreText.Value);
        // A smaller index is a better place.
        Assert.True(Ring.SelfRankIndex < place);
    }

    [Fact]
    public void A_lost_defence_can_be_paid_back_until_the_revenge_is_won_or_the_season_over()
    {
        // Far too high for this army.
        using var game = AtPage(player => player.Stand("arena", 1450));
        Fight(game, won: true);
        game.Press("btnClose");
        game.Clock.Now += TimeSpan.FromMinutes(21);
        game.Press("btnBattleLog");
        game.Until<ArenaBattleLogPanel>();
        // The lost revenge leaves both defeats owed, and the won one settles only its own, so the
        // count goes from 2 to 1.
        foreach (var (won, owed) in ((bool, int)[])[(false, 2), (true, 1)])
        {
            game.PressWords("Revenge");
            game.UntilArmies();
            game.Decide(won);
            game.Press("nextBtn");
            game.Until<ArenaBattleLogPanel>();
            Assert.Equal(owed, Ring.ChallengeLogs.Count(log => log.Revenge));
        }
        // The argument is a span and not a moment: what is left from the game's clock until one
        // hour after the season's end.
        game.StartAgain(later: PreparedRing.SeasonEnd.AddHours(1) - game.Clock.Now);
        game.UntilHome();
        game.OnServer(player => Assert.DoesNotContain(player.Contests["arena"].Logs, log => log.OffersRevenge));
    }

    [Fact]
    public void Fights_that_are_quit_or_cut_are_lost_once_and_a_bought_chance_leads_straight_on()
    {
        using var game = AtPage(player =>
        {
            // Three of five chances are used. The fight that is quit and the one that is cut take
            // the last two, so the third fight has to be bought with the 20 Prisms.
            player.Today.ChancesUsed["arena"] = 3;
            player.Bag.Add([(Prisms, 20)], now: 0);
        });
        game.MeetRival();
        game.BeginFight();
        game.QuitDuel();
        game.Until<ArenaChallengePanel>();
        game.MeetRival();
        // One defeat costs 10 points of 1000; a fight counted twice would show 980.
        Assert.Equal(990, Ring.Points);
        game.BeginFight();

        // The game starts anew in the middle of the fight, so no end of it is ever reported by the
        // player.
        game.StartAgain();
        game.UntilHome();
        game.OpenChallenge(ChallengeEntry.ARENA);
        var prisms = Owned(Prisms);
        game.Press("btnChallenge");
        game.Until<ArenaChallengePanel>();
        // The first press opened the panel; this one finds no chance left and brings up the
        // question. After Buy the armies appear without another press on the challenge.
        game.Press("btnChallenge");
        game.PressWords("Buy");
        game.UntilArmies();
        game.Decide(won: true);
        game.Until<BattleResultUI>();
        Assert.Equal(prisms - 20, Owned(Prisms));
        // The newest fight comes first: the bought win, then the cut and the quit one, each logged
        // a single time.
        game.OnServer(player => Assert.Equal([true, false, false], player.Contests["arena"].Logs.Select(log => log.IsWon)));
    }

    [Fact]
    public void A_question_about_a_price_goes_when_the_new_day_brings_free_fights()
    {
        using var game = AtPage(player => player.Today.ChancesUsed["arena"] = 5);
        game.Press("btnChallenge");
        game.Until<ArenaChallengePanel>();
        game.Press("btnChallenge");
        // Some time passes first, to show that the question does not go away by itself.
        game.Play(10);
        Assert.True(game.Shows<ConfirmationUI>());
        game.LetPass(TimeSpan.FromDays(1));
        game.Until(() => Ring.Chances.RemainingChancesToday > 0, seconds: 30);
        game.Play(1);
        Assert.False(game.Shows<ConfirmationUI>());
    }

    [Fact]
    public void Points_admit_to_the_high_ring_whose_tasks_follow_its_fights()
    {
        using var game = AtPage(player =>
        {
            // With 1299 points the choice of the high ring still leaves the first one current; the
            // win that follows lifts the player over the bar. Four wins in the week put the high
            // ring's task one win short.
            player.Stand("arena", 1299);
            player.Stand("legend_arena", 1000).Week.Wins = 4;
        });
        game.Press("btnLegendArenaChoose");
        Assert.Same(Ring, ArenasManageProxy.Instance.Current);
        Fight(game, won: true);
        game.Press("btnClose");
        Assert.True(IsLit(RedDotEnum.Root_Challenge_Arena_Legend));

        game.Press("btnLegendArenaChoose");
        game.Until(() => HighRing.Ranks.Rows.Count > 0);
        // Opening the high ring's page puts out the dot that announced it.
        Assert.False(IsLit(RedDotEnum.Root_Challenge_Arena_Legend));
        Fight(game, won: true);
        game.Press("btnClose");
        Assert.True(IsLit(HighRing.GoalDot));
        var prisms = Owned(Prisms);
        game.Press("btnReward");
        game.PressWords("Claim");
        game.Until<CommonRewardUI>();
        // The two contests keep separate dots for their tasks: claiming in the high ring puts out
        // its own and leaves the first ring's lit.
        Assert.Equal((prisms + 20, false, true), (Owned(Prisms), IsLit(HighRing.GoalDot), IsLit(Ring.GoalDot)));
    }

    [Fact]
    public void The_season_ends_during_a_fight_and_the_next_begins_under_the_open_page_with_its_mail()
    {
        using var game = TestGame.AtHome(Stage, player => player.Stand("arena", 1400), army: true);
        // The new start falls one minute before the season's end, so the two minutes that pass
        // during the fight carry it one minute beyond.
        game.StartAgain(later: PreparedRing.SeasonEnd.AddMinutes(-1) - game.Clock.Now);
        game.UntilHome();
        game.OpenChallenge(ChallengeEntry.ARENA);
        game.MeetRival();
        game.BeginFight();
        game.LetPass(TimeSpan.FromMinutes(2));
        game.EndFight(won: true);
        var result = game.Until<BattleResultUI>();
        // Even a won fight changes no points once its season is over, so the note takes the place
        // of the change.
        Assert.Equal(("This contest has ended", false), (result.noteText.Value, result.changeObj.Active));
        game.Press("nextBtn");
        var page = game.Until<ArenaPage>();
        // Between two seasons the page shows the countdown without the challenge button, and the
        // high ring halts as well.
        game.Until(() => page.endCDTips.Object.Active && !page.btnChallenge.Object.Active && HighRing.IsHalted);

        game.Press("btnBattleLog");
        game.Until<ArenaBattleLogPanel>();
        game.LetPass(TimeSpan.FromMinutes(30));
        game.Until(() => page.btnChallenge.Object.Active && !HighRing.CanJoin);
        // The 1400 points are carried into the new season as 1200, and the log opened before it is
        // closed.
        Assert.Equal(("1200", false), (page.ranking.ownRow.scoreText.Value, game.Shows<ArenaBattleLogPanel>()));
        // Subset takes the larger set first: the three titles must be among the player's mails,
        // and others may be there too.
        game.OnServer(player => Assert.Subset(player.Mails.Select(mail => mail.Title).ToHashSet(),
            new HashSet<string> { "mail_11_title", "mail_12_title", "mail_13_title" }));
    }

    [Fact]
    public void The_ranking_pages_on_and_the_line_up_is_saved_from_the_page()
    {
        using var game = AtPage();
        game.PullNextPage(game.Until<ArenaPage>().ranking.rows, Ring.Ranks);
        // Ranks 0 to 39 in order prove that the second page joins the first without a gap or a
        // repeated row.
        Assert.Equal(Enumerable.Range(0, 40), Ring.Ranks.Rows.Select(row => row.Rank));

        // After a login the rows are others, but the reader is where he was.
        var (list, before) = (game.Until<ArenaPage>().ranking.rows.list, Ring.Ranks.Rows[^1]);
        list.MoveTo(30);
        game.Play(seconds: 1);
        var at = list.At;
        game.Disconnect();
        // Comparing references tells when the rows were fetched anew, even if their contents are
        // equal.
        game.Until(() => !ReferenceEquals(before, Ring.Ranks.Rows[^1]), seconds: 30);
        game.Play(seconds: 1);
        Assert.Equal(Enumerable.Range(0, 40), Ring.Ranks.Rows.Select(row => row.Rank));
        Assert.Equal(at, list.At);

        game.Press("btnFormatioEditor");
        game.UntilArmies();
        game.PressWords("Save defence");
        var shown = game.Until<ArenaPage>().ranking.ownRow.card.powerText.Value;
        var rules = game.Server.Game.Feature<ArenaHandlers>();
        // The server works out the power from the line-up it has stored, so equal numbers mean
        // that the save arrived.
        game.OnServer(player => Assert.Equal(shown, $"{rules.PowerOf(player, Logic.FormationType.Pvp)}"));
    }

    [Fact]
    public void While_the_server_prepares_a_season_the_page_says_so_and_asks_again()
    {
        using var game = AtPage();
        var page = game.Until<ArenaPage>();
        // The test hands this answer to the client itself; the server's own season stays open, so
        // the page's next question brings the button back.
        var closed = new Com.CommonRes { Errcode = (int)ErrorCode.ArenaSeasonClosed };
        NetworkConnectionErrorCodeHandler.Instance.Handle("logic-arena_activityinfo", closed);
        Assert.Equal(("New season soon", false), (page.endCDTips.Value, page.btnChallenge.Object.Active));
        game.Until(() => page.btnChallenge.Object.Active && page.ranking.ownRow.Object.Active);
    }

    [Theory]
    [InlineData("arena", "btnArenaChoose")]
    [InlineData("legend_arena", "btnLegendArenaChoose")]
    public void A_fight_that_the_server_refuses_to_begin_costs_nothing_and_corrects_the_chances(string ring, string choose)
    {
        using var game = AtPage(player => player.Stand("arena", 1400));
        game.Press(choose);
        game.MeetRival();
        // The chances are taken away on the server only after the rival is met, so the client
        // still believes that it may fight and the refusal comes from the server.
        game.Change(player => player.Today.ChancesUsed[ring] = 5);
        game.Expect("NoChance");
        game.Press("fightBtn");
        game.Until(() => ArenasManageProxy.Instance.Current.Chances.RemainingChancesToday == 0);
        // Only the first ring leads the player back by itself.
        game.Press(ring == "arena" ? "rightBtn" : "backBtn");
        Assert.Equal("Fights left: 0", game.Until<ArenaChallengePanel>().chances.textRemainingTimes.Value);
        // No fight was noted as begun, so nothing can later be counted as lost.
        game.OnServer(player => Assert.Null(player.Contests[ring].LastFight));
    }

    [Fact]
    public void A_fight_counts_once_when_the_answers_to_its_beginning_and_its_end_are_lost()
    {
        using var game = AtPage();
        game.MeetRival();
        // What has to be sent again after a lost answer must not count again: one gain of 20, one
        // chance used, one entry in the log.
        game.WinWithLostAnswers("logic-arena_challenge");
        Assert.Equal("+20", game.Until<BattleResultUI>().changeText.Value);
        game.Press("nextBtn");
        Assert.Equal("Fights left: 4", game.Until<ArenaChallengePanel>().chances.textRemainingTimes.Value);
        game.OnServer(player => Assert.Single(player.Contests["arena"].Logs));
    }

    [Fact]
    public void A_rival_who_is_gone_is_told_of_before_the_field_is_left()
    {
        using var game = AtPage();
        game.MeetRival();
        game.BeginFight();
        game.Expect("10000126");
        Ring.ExitBattle(() => { }, BattleWays.LeaveIfRefused);
        // The refusal is raised by hand on the client's error event, as if it were the answer to
        // the fight's end.
        NetworkConnectionManager.Instance.onLogicError!("logic-arena_challenge_end", new() { Errcode = 10000126 });
        game.Until<ConfirmationUI>();
        // The player reads the message first; only the press on rightBtn leads back.
        Assert.False(game.Shows<ArenaPage>());
        game.Press("rightBtn");
        game.Until<ArenaChallengePanel>();
    }

    [Fact]
    public void The_high_ring_has_a_help_and_a_line_up_of_its_own()
    {
        using var game = AtPage(player => player.Stand("arena", 1400));
        // The high ring comes last on purpose: it remains the current contest for the line-up that
        // is edited below.
        foreach (var (choose, title) in new[] { ("btnArenaChoose", "Ring of Shields"), ("btnLegendArenaChoose", "High Ring") })
        {
            game.Press(choose);
            game.Press("btnIns");
            Assert.Equal(title, game.Until<CommonTips>().textTitle.Value);
        }
        game.Press("btnFormatioEditor");
        game.UntilArmies();
        game.Press("campBtn");
        game.Play(seconds: 1);
        // Two recalls weaken this line-up only. The lower power than that of the Pvp one shows
        // that the change did not reach the first ring's defence.
        game.PressWords("Recall");
        game.PressWords("Recall");
        game.Press("closeBtn");
        game.PressWords("Save defence");
        var shown = game.Until<ArenaPage>().ranking.ownRow.card.powerText.Value;
        Assert.Same(HighRing, ArenasManageProxy.Instance.Current);
        var rules = game.Server.Game.Feature<ArenaHandlers>();
        game.OnServer(player =>
        {
            Assert.Equal(shown, $"{rules.PowerOf(player, Logic.FormationType.Legend)}");
            Assert.True(rules.PowerOf(player, Logic.FormationType.Legend) < rules.PowerOf(player, Logic.FormationType.Pvp));
        });
    }

    /// <summary>
    /// The record action changes the player before the page opens, and null leaves the player as
    /// AtHome makes one. The caller owns the game and has to dispose of it.
    /// </summary>
    static TestGame AtPage(Action<Player>? record = null)
    {
        var game = TestGame.AtHome(Stage, record, army: true);
        game.OpenChallenge(ChallengeEntry.ARENA);
        game.Until<ArenaPage>();
        return game;
    }

    // Ends on the panel that the fight began from.
    static void Fight(TestGame game, bool won)
    {
        game.MeetRival();
        game.Decide(won);
        game.Press("nextBtn");
        game.Until<ArenaChallengePanel>();
    }
}
