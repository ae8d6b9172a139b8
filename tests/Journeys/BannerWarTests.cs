/*
 * Plays the guild's war against a hosted server, from the enrolment over matching, ladder and
 * fights to the end of the season. Time is moved by hand: SkipTo sets the clock and names the
 * state that the war should then have, and GuildArenaProxy shows what the client has learnt of it.
 * The first test enrols through the pages, while the others start from AtWar, which does this on
 * the server and opens the ladder. Where client and server shall disagree, a test changes the
 * player on the server directly.
 */
using Logic;
using OrvEngine;
using OrvServer;
using static Logic.GuildArenaState;

namespace OrvTests;

/// <summary>The Banner War, from the enrolment to its mail.</summary>
[Collection("host")]
public class BannerWarTests
{
    static GuildArenaProxy War => GuildArenaProxy.Instance;

    [Fact]
    public void A_leader_takes_the_guild_from_enrolment_through_its_fights_to_the_weeks_mail()
    {
        using var game = TestGame.InGuild((server, player) => server.Lead(player));
        var tile = game.OpenActivities();
        // The dot calls a leader to enrol and has to go out once the guild is enrolled, which is
        // checked on its parent below.
        Assert.True(IsLit(RedDotEnum.Root_Territory_Guild_Activity_Arena_UnEnroll));
        game.Press("btn");
        game.PressWords("Enrol");
        game.Until(() => tile.containerObj.Active && tile.stateTxt.Value == "Enrolled");
        Assert.False(IsLit(RedDotEnum.Root_Territory_Guild_Activity));

        game.SkipTo(game.Clock.Now.AddMinutes(1), GuildArenaMatchSuccess);
        game.Until(() => War.ActivityInfo!.CanJoin);
        game.Press("btn");
        Assert.Equal("Fighters: 24", game.Until<GuildArenaMatchPanel>().memberNumTxt.Value);
        game.SkipTo(game.Clock.Now.AddMinutes(2), GuildArenaRunning);
        var page = game.UntilLadder();
        // With 24 fighters the player starts at the very bottom, so there is somebody above him
        // for each of the three fights.
        Assert.Equal((24, true), (War.SelfRank, IsLit(RedDotEnum.Root_Territory_Guild_Activity_Arena_Challenge)));

        for (var fight = 0; fight < 3; fight++)
        {
            game.MeetFighter();
            // Kept before the fight, since the win moves the player to the rank of this target and
            // the ladder is loaded anew.
            var target = War.ChallengeTargets[0];
            game.Decide(won: true);
            game.Press("nextBtn");
            game.UntilLadder();
            Assert.Equal(target.Rank, War.SelfRank);
        }
        // Three wins have paid 30 in all. The chests bring the other 50 of the 80 that are
        // expected further down.
        Assert.Equal(("Fights left: 2", 30), (page.textRemainingChance.Value, Owned(Merit)));

        // The chests stay open while the points are counted.
        game.SkipTo(PreparedRing.SeasonEnd, GuildArenaCd);
        game.Until(() => page.textEndtips.Object.Active && !page.btnChallenge.Object.Active);
        game.Press("btnBox");
        game.Until<CommonRewardUI>();
        Assert.Equal((80, false), (Owned(Merit), IsLit(RedDotEnum.Root_Territory_Guild_Activity)));
        game.TakeRewards();

        // Half an hour after the end the war is back at the enrolment. The open ladder has to give
        // way to the activities page, and the guild counts as not enrolled again.
        game.SkipTo(PreparedRing.SeasonEnd.AddMinutes(30), GuildArenaUnEnroll);
        game.Until<ConfirmationUI>();
        game.Press("rightBtn");
        game.Until<GuildActivitiesPanelUI>();
        game.Until(() => tile.containerObj.Active && tile.stateTxt.Value == "Not enrolled");
        // Read on the server, and Single also fails if the mail was sent twice.
        game.OnServer(player => Assert.Single(player.Mails, mail => mail.Title == "mail_42_title"));
    }

    [Fact]
    public void Fights_that_are_quit_or_cut_are_lost_once_and_another_can_be_bought()
    {
        using var game = AtWar(player =>
        {
            // Leaves two fights of the day: the first test still has two after fighting three. One
            // is quit and one is cut here, so the count is at 0 before one is bought.
            player.Today.ChancesUsed["guild_arena"] = 3;
            player.Bag.Add([(Prisms, 20)], now: 0);
        });
        game.MeetFighter();
        game.BeginFight();
        game.QuitDuel();
        game.UntilLadder();
        // Sets the two fights apart in time, so that the order of the log, the latest first, can
        // be checked.
        game.Clock.Now += TimeSpan.FromSeconds(5);
        game.MeetFighter();
        game.BeginFight();

        // The client goes away in the middle of the fight without reporting a result; the fight
        // must still turn up in the log as lost.
        game.StartAgain();
        game.UntilHome();
        game.Until(() => War.ChallengeLogs.Count == 2);
        Assert.DoesNotContain(War.ChallengeLogs, log => log.IsWin);
        Assert.True(War.ChallengeLogs[0].ChallengeTime > War.ChallengeLogs[1].ChallengeTime);
        var page = game.OpenWar();
        var prisms = Owned(Prisms);
        game.Press("btnAddChance");
        game.PressWords("Buy");
        game.Until(() => page.textRemainingChance.Value == "Fights left: 1");
        Assert.Equal(prisms - 20, Owned(Prisms));
    }

    [Fact]
    public void The_defence_is_saved_from_the_page_and_a_fight_that_outlasts_the_week_counts_for_nothing()
    {
        using var game = AtWar();
        game.Press("btnFormatioEditor");
        game.UntilArmies();
        game.PressWords("Save defence");
        // The power that the ladder shows after saving is compared as text with what the server
        // works out for the stored defence.
        var shown = game.UntilLadder().selfRank.card.powerText.Value;
        var rules = game.Server.Game.Feature<GuildArenaHandlers>();
        game.OnServer(player => Assert.Equal(shown, $"{rules.PowerOf(player, FormationType.GuildPvpDefense)}"));

        game.MeetFighter();
        game.BeginFight();
        // The clock passes the end of the season while the fight is still running, so the win
        // below is reported too late: it is answered with an error text and pays no merit.
        game.SkipTo(PreparedRing.SeasonEnd.AddHours(1), GuildArenaUnEnroll);
        game.EndFight(won: true);
        game.Until<ConfirmationUI>();
        game.Press("rightBtn");
        game.Until<GuildArenaPage>();
        Assert.Equal(I18N.T("error_p2e_evntend"), game.Until<ConfirmationUI>().contentPic.Value);
        game.Press("rightBtn");
        game.Until<GuildActivitiesPanelUI>();
        Assert.Equal(0, Owned(Merit));
    }

    [Theory]
    [InlineData("help")]
    [InlineData("price")]
    [InlineData("defence")]
    [InlineData("fight")]
    [InlineData("quitting")]
    [InlineData("result")]
    public void Removal_leads_out_of_the_war_and_leaves_nothing_of_it(string moment)
    {
        using var game = AtWar();
        if (moment == "help") game.Press("btnIns");
        else if (moment == "price")
        {
            game.Press("btnAddChance");
            game.Until<ConfirmationUI>();
        }
        else if (moment == "defence")
        {
            game.Press("btnFormatioEditor");
            game.UntilArmies();
        }
        else game.MeetFighter();
        // The moments "fight", "quitting" and "result" have all met a fighter above; only the
        // first two stay in the running fight.
        if (moment is "fight" or "quitting") game.BeginFight();
        if (moment == "result") game.Decide(won: true);
        if (moment == "quitting")
        {
            game.Press("pauseBtn");
            game.PressWords("Leave");
        }

        game.Command("guild_kick");
        // The question about leaving is still open here and is answered first; only then comes the
        // button that the other moments press at once.
        if (moment == "quitting")
        {
            game.PressWords("OK");
            game.Until<VenturesItem>();
        }
        game.Press("rightBtn");
        game.Until<VenturesItem>();
        GuildTests.AssertIsOut(game);
        // The proxy has to ask the server again, so that nothing of the old guild's war is shown
        // to a player who joins another.
        Assert.Equal((true, false), (War.IsNeedSendRequest, IsLit(RedDotEnum.Root_Territory_Guild_Activity)));
        Assert.False(game.Shows<GuildActivitiesPanelUI>() || game.Shows<BattleResultUI>() || game.Shows<CommonTips>());
    }

    [Fact]
    public void The_ladder_pages_on_and_a_refused_purchase_costs_nothing_and_corrects_the_counts()
    {
        using var game = AtWar(player => player.Bag.Add([(Prisms, 20)], now: 0));
        // Goes near the end of the loaded rows first, so that the drag pulls past it and fetches
        // the next page.
        game.Until<GuildArenaPage>().listView.list.MoveTo(19);
        game.Drag("listView", 0, 500, hold: .2f);
        game.Until(() => War.Ranks.Rows.Count > 20);
        // Comparing with 1 to 32 also shows that the pages join without a gap, a repeat or a
        // change of order.
        Assert.Equal(Enumerable.Range(1, 32), War.Ranks.Rows.Select(row => row.Rank));

        var prisms = Owned(Prisms);
        // Uses up the purchases on the server only. The client still offers one, is refused, and
        // must then take over the server's count without having paid.
        game.Change(player => player.Today.ChancesBought["guild_arena"] = ChancePrices.GuildArena.Buyable);
        game.Press("btnAddChance");
        game.PressWords("Buy");
        game.Until(() => War.RemainingBuyChance == 0);
        Assert.Equal(prisms, Owned(Prisms));

        GuildForms.Show<GuildArenaRewardsPanel>(GuildArenaRewardsPanelMediator.RankRewardType.Weekly);
        var bands = game.Until<GuildArenaRewardsPanel>().loopListView;
        Assert.Equal((4, true), (bands.list.Count, bands.ownRow.Object.Active));
    }

    /// <summary>
    /// Opens the ladder of a war that the player's guild is enrolled in. The optional action runs
    /// on the server's player after the enrolment and before the page is opened, so the page
    /// already shows what it has set.
    /// </summary>
    static TestGame AtWar(Action<Player>? record = null)
    {
        var game = TestGame.InGuild((server, player) =>
        {
            server.Join(player);
            server.Enrol(player);
            record?.Invoke(player);
        });
        game.OpenWar();
        return game;
    }
}
