/*
 * Follows the contest from its entrance through the choice of a rival, the fight and the result,
 * and on to the ranking, the log and the season's mails. Most tests start from `AtPage` and call
 * `MeetTriadRival` before they begin or decide a fight; those that care about the entrance or the
 * calendar set up their own game. Results are read from the proxy, from the texts on the page and,
 * where it matters what was stored, from the player's record on the server. The proxy and the
 * battle are static, so the tests share the "host" collection and do not run side by side.
 */
using Google.Protobuf;
using Logic;
using OrvEngine;
using OrvServer;

namespace OrvTests;

/// <summary>The Triad Ring, from its tile to its mail.</summary>
[Collection("host")]
public class TriadTests
{
    /// <summary>
    /// `LastPlace` is where a player stands who has no place on record, and where a new season puts
    /// everybody's starting point in these tests. Climbs are reckoned from it.
    /// </summary>
    const int Stage = 70, LastPlace = 201;

    static ArenaNFTProxy Ring => ArenaNFTProxy.Instance;

    [Fact]
    public void The_ring_opens_with_a_defence_and_the_first_wallet_hero_joins_it()
    {
        // The record stops at 59 cleared levels and the wallet holds no heroes, so the ring comes
        // into play by a win within the test, and entering it first brings up the tips on
        // admission.
        using var game = TestGame.AtHome(clearedLevels: 59, player => player.FillWallet(heroes: 0), army: true);
        game.WinOpeningStage();
        game.Until(() => Ring.IsInPlay);
        BattleWays.LeaveHome();
        Assert.False(IsLit(RedDotEnum.Root_Challenge_NFTArena));
        game.OpenChallenge(ChallengeEntry.NFTARENA);
        game.Until<ArenaNFTAdmissibilityTips>();
        // A power above zero shows that a defence stands before the player has arranged one.
        Assert.True(Ring.ActivityInfo.SelfRank.CombatEFT > 0);

        game.Change(player => player.FillWallet());
        CardPageDataProxy.C2SWalletNFTRefresh(CardPageDataManager.ShowWalletHeroes, showLoading: true, refreshData: true);
        game.Until(() => IsLit(RedDotEnum.Root_Challenge_NFTArena));
        game.Press("btnClose");
        game.Press<ChallengeItem>(tile => tile.mChallengeType == ChallengeEntry.NFTARENA);
        // The wallet hero has joined the defence without any editing, which makes two heroes in
        // the own row.
        Assert.Equal(2, game.Until<ArenaNFTPage>().ranking.selfRank.heroItemList.Count(hero => hero.itemUI.Object.Active));

        // The army for attacks begins empty.
        game.MeetTriadRival();
        // This first press comes while no soldier has been placed. The fight is awaited only after
        // a card has been put in from the camp.
        game.Press("fightBtn");
        game.Press("campBtn");
        game.Play(seconds: 1);
        game.Press("prefab_camp_soldier_card_new");
        game.Play(seconds: 1);
        game.Press("closeBtn");
        game.Press("fightBtn");
        game.Until(() => Ring.IsBusy);
    }

    [Fact]
    public void Three_heroes_are_picked_and_their_win_takes_the_rivals_place_and_reaches_a_goal()
    {
        // With 4 wins already counted this week, the win below is the fifth and makes a goal ready
        // to be claimed.
        using var game = AtPage(player => player.Contests["nft_arena"] = new() { Week = { Wins = 4 } });
        game.MeetTriadRival();
        var rival = Ring.ChallengeTargets[0];
        Assert.Equal(rival.CombatEFT, Battle.Instance.CurrentLevelConfig.redPower);
        game.PickHeroes(3);
        Hands.TapPixel(Input.MousePosition); // who clicks twice wants him
        game.Press("confirmBtn");
        game.Until(() => Battle.Instance.BlueHeroes.Count == 3);
        Assert.Equal(3, CampManager.Instance.CurHeroCellList.DistinctBy(hero => hero.heroId).Count());
        // Swapping two heroes must exchange their slots; if only one of them moved, two would
        // share a slot and the distinct count would drop to 2.
        CampManager.Instance.ResetHeroPos(HeroSlot.Left, HeroSlot.Right);
        Assert.Equal(3, CampManager.Instance.CurHeroCellList.DistinctBy(hero => hero.slot).Count());

        game.Press("fightBtn");
        // Looked up after the swap, so the ability button on the right has to hold the skill of
        // the hero who stands there now, not of the one who was picked for that side.
        var atRight = Battle.Instance.BlueHeroes.Find(hero => hero.Slot == HeroSlot.Right)!;
        game.Until(() => Scenes.Find<MainBattleUI>()?.RightAbilityUI.AbilityImp is { } skill && skill.Caster == atRight);
        // The climb is counted from the last place: a rival at rank 190 would give 201 - 190,
        // shown as "+11".
        Assert.Equal($"+{LastPlace - rival.Rank}", game.Until<BattleResultUI>(seconds: 200).changeText.Value);
        game.Press("nextBtn");
        var page = game.Until<ArenaNFTPage>();
        Assert.True(MainContainer.ClickButtonTimes > 2, "Between the battles of an arena, taps go on counting.");
        // A win takes over the rival's rank, uses one of five fights and pays 2 Oathmarks.
        Assert.Equal(($"{rival.Rank}", "Fights left: 4", 2),
            (page.ranking.selfRank.place.number.Value, page.chances.textRemainingTimes.Value, Owned(Oathmarks)));
        game.OnServer(player => Assert.Equal(3, player.Formations[(int)FormationType.NftAttack].Heros.Count));

        var prisms = Owned(Prisms);
        game.Press("btnReward");
        game.PressWords("Claim");
        game.Until<CommonRewardUI>();
        Assert.Equal((prisms + 20, false), (Owned(Prisms), IsLit(RedDotEnum.Root_Challenge_NFTArena_Task)));
    }

    [Fact]
    public void A_fight_that_is_quit_is_lost_and_a_bought_chance_leads_straight_to_the_next()
    {
        using var game = AtPage(player =>
        {
            // Four of the five chances are gone, so the fight that is quit uses the last one and
            // the next has to be bought.
            player.Today.ChancesUsed["nft_arena"] = 4;
            player.Bag.Add([(Prisms, 20)], now: 0);
        });
        game.MeetTriadRival();
        game.BeginFight();
        game.QuitDuel();
        game.Until<ArenaNFTPage>();
        Assert.Equal((LastPlace, 1), (Ring.SelfRank, Owned(Oathmarks)));

        var prisms = Owned(Prisms);
        game.Press("btnChallenge");
        game.Until<ArenaNFTChallengePanel>();
        // The first press opened the panel with the rivals; this one asks for the fight, and with
        // no chance left it leads to the offer to buy. After "Buy" the armies come without another
        // press.
        game.Press("btnChallenge");
        game.PressWords("Buy");
        game.UntilArmies();
        game.Decide(won: true);
        game.Until<BattleResultUI>();
        // The lost fight paid 1 Oathmark and the won one pays 2, which makes 3.
        Assert.Equal((prisms - 20, 3), (Owned(Prisms), Owned(Oathmarks)));
    }

    [Theory]
    [InlineData(10)] // the client reports it
    [InlineData(600)] // the server has given up on it
    public void A_fight_that_is_cut_by_a_restart_is_lost_once(int secondsAway)
    {
        using var game = AtPage();
        game.MeetTriadRival();
        game.BeginFight();
        game.StartAgain(later: TimeSpan.FromSeconds(secondsAway));
        game.UntilHome();
        game.OpenChallenge(ChallengeEntry.NFTARENA);
        // Gives a second booking of the same defeat time to show itself before the counts are
        // read.
        game.Play(seconds: 20);
        Assert.Equal((1, 4), (Owned(Oathmarks), Ring.RemainingChance));
        // `Single` fails if the attack was logged twice or not at all, whichever side closed the
        // fight.
        game.OnServer(player => Assert.False(player.Contests["nft_arena"].Logs.Single(log => log.IsAttack).IsWon));
    }

    [Fact]
    public void An_attack_under_the_open_page_moves_the_player_voids_the_offer_and_lights_the_log_until_it_is_read()
    {
        // Far too high for this army.
        using var game = AtPage(player => player.Contests["nft_arena"] = new() { Place = 5 });
        game.MeetTriadRival();
        game.Decide(won: false);
        game.Press("nextBtn");
        var page = game.Until<ArenaNFTPage>();
        game.Press("btnChallenge");
        game.Until<ArenaNFTChallengePanel>();
        // The panel with the rivals stays open during the wait, so the attack arrives while an
        // offer is on the screen.
        game.Await(TimeSpan.FromMinutes(21),
            () => IsLit(RedDotEnum.Root_Challenge_NFTArena_BattleLog) && Ring.RankList.Rows.Count > 0);
        // The attacker has taken place 5, which pushes the player down by one.
        Assert.Equal("6", page.ranking.selfRank.place.number.Value);
        // The offer was made for the old place, so this press must neither keep the panel open nor
        // load a battle.
        game.Press("btnChallenge");
        Assert.False(game.Shows<ArenaNFTChallengePanel>() || LoadBattleSceneCommand.fighting);

        game.Press("btnBattleLog");
        game.Press("btnClose");
        Assert.False(IsLit(RedDotEnum.Root_Challenge_NFTArena_BattleLog));
    }

    [Fact]
    public void The_season_ends_during_a_fight_and_the_next_begins_under_the_open_page_with_its_mails()
    {
        using var game = TestGame.AtHome(Stage, player =>
        {
            player.JoinTriad();
            player.Contests["nft_arena"] = new() { Place = 40 };
        }, army: true);
        // The restart below lands 31 minutes before this moment. Two minutes into the fight 29
        // remain, and the further 30 minutes lead one minute into the next season.
        var close = DateTimeOffset.FromUnixTimeMilliseconds(Period.Season.EndAt(game.Clock.Now.ToUnixTimeMilliseconds()));
        game.StartAgain(later: close.AddMinutes(-31) - game.Clock.Now);
        game.UntilHome();
        game.Until(() => DiceBoardProxy.Instance.IsLoadedClaimedInfo); // once the week is over, it would be refused
        game.OpenChallenge(ChallengeEntry.NFTARENA);
        Assert.Equal("Season 1, round D", game.Until<ArenaNFTPage>().textSeasonRound.Value);
        game.MeetTriadRival();
        game.BeginFight();
        game.LetPass(TimeSpan.FromMinutes(2));
        game.EndFight(won: true);
        game.Until<ConfirmationUI>();
        game.Press("rightBtn");
        var page = game.Until<ArenaNFTPage>();
        // The win comes too late to count: the place stays at 40, and the page shows its end
        // notice in place of the button to challenge.
        Assert.Equal((40, true, false), (Ring.SelfRank, page.textEndtips.Object.Active, page.btnChallenge.Object.Active));

        game.Press("btnBattleLog");
        game.Until<ArenaNFTBattleLogPanel>();
        game.LetPass(TimeSpan.FromMinutes(30));
        game.Until(() => page.btnChallenge.Object.Active && page.btnPreRank.Object.Active);
        // The new season starts the player at the last place, keeps the old 40 as the previous
        // rank and closes the log that was open.
        Assert.Equal(("Season 2, round A", LastPlace, 40, false),
            (page.textSeasonRound.Value, Ring.SelfRank, Ring.PreSelfRankInfo!.Rank, game.Shows<ArenaNFTBattleLogPanel>()));
        // The first argument is the larger set, so other mails may lie in the box as long as these
        // three are among them.
        game.OnServer(player => Assert.Subset(player.Mails.Select(mail => mail.Title).ToHashSet(),
            new HashSet<string> { "mail_31_title", "mail_32_title", "mail_33_title" }));
    }

    [Fact]
    public void The_time_runs_out_behind_the_question_to_leave_and_the_fight_is_lost_once()
    {
        using var game = AtPage();
        game.MeetTriadRival();
        game.BeginFight();
        game.Press("pauseBtn");
        // The question this brings up is left unanswered, so the clock has to end the fight behind
        // it.
        game.PressWords("Leave");
        Time.Scale = .02f; // slows the armies, but not the fight's clock
        // At a scale of .02 the armies get 2 seconds of movement out of 100, too little to settle
        // the fight before its time is up.
        game.Until<BattleResultUI>(seconds: 100);
        Assert.Contains(Scenes.FindAll<Text>(), text => text.Value == I18N.T("ui_nft_arena_battle_over_time_out"));
        game.Press("nextBtn");
        game.Until<ArenaNFTPage>();
        Assert.Equal((LastPlace, 1, false), (Ring.SelfRank, Owned(Oathmarks), Ring.IsBusy));
    }

    [Fact]
    public void A_fight_counts_and_pays_once_when_the_answers_to_its_beginning_and_its_end_are_lost()
    {
        using var game = AtPage();
        game.MeetTriadRival();
        var rival = Ring.ChallengeTargets[0];
        game.WinWithLostAnswers("logic-nft_arena_challenge");
        // Counting the beginning twice would leave 3 chances, and paying the end twice would give
        // 4 Oathmarks.
        Assert.Equal((rival.Rank, 4, 2), (Ring.SelfRank, Ring.RemainingChance, Owned(Oathmarks)));
    }

    [Fact]
    public void The_ranking_pages_on_and_shows_the_defence_that_was_saved()
    {
        using var game = AtPage();
        // Unlike the tower's list, this one counts ranks from 1, and the two pages have to join
        // into 1 to 40.
        game.PullNextPage(game.Until<ArenaNFTPage>().ranking.rows, Ring.RankList);
        Assert.Equal(Enumerable.Range(1, 40), Ring.RankList.Rows.Select(row => row.Rank));

        game.Press("btnFormatioEditor");
        game.UntilArmies();
        game.PickHeroes(0);
        game.Press("heroChooseBtn", skip: 2);
        game.Press<BoxCardItem>();
        game.Press("confirmBtn");
        game.PressWords("Save defence");
        // Read before the data is asked for again, so the power the page shows after saving is
        // held against the one the server then reports.
        var shown = game.Until<ArenaNFTPage>().ranking.selfRank.card.powerText.Value;
        Ring.AskForAll();
        game.Until(() => Ring.ActivityInfo.SelfRank.HeroItems.Count == 2);
        Assert.Equal(shown, $"{Ring.ActivityInfo.SelfRank.CombatEFT}");
    }

    [Fact]
    public void A_pause_closes_the_panels_and_allows_no_fight_and_an_early_end_leads_away()
    {
        using var game = AtPage();
        game.Press("btnChallenge");
        game.Until<ArenaNFTChallengePanel>();
        // The notice comes while the panel is open. It must close the panel, and the press that
        // follows must not bring it back.
        Announce(NFTArenaStatus.ArenaPause);
        game.Press("btnChallenge");
        game.Play(seconds: 1);
        Assert.False(game.Shows<ArenaNFTChallengePanel>());

        Announce(NFTArenaStatus.ArenaEnded);
        game.Press("rightBtn");
        game.Until<ChallengePage>();
        Assert.False(game.Shows<ArenaNFTPage>());

        // Hands the serialized notice straight to the dispatcher, so a status can arrive at a
        // chosen moment without waiting for the calendar.
        static void Announce(NFTArenaStatus status) => ProtocolDispatcher.Instance.HandleProtocol("logic",
            "nft_arena_activity_status", new S2C_NoticeActivityNFTStatus { Status = status }.ToByteArray());
    }

    /// <summary>
    /// `record` runs after `JoinTriad`, so a test can replace what joining has set up, such as the
    /// whole "nft_arena" contest.
    /// </summary>
    static TestGame AtPage(Action<Player>? record = null)
    {
        var game = TestGame.AtHome(Stage, player =>
        {
            player.JoinTriad();
            record?.Invoke(player);
        }, army: true);
        game.OpenChallenge(ChallengeEntry.NFTARENA);
        game.Until<ArenaNFTPage>();
        return game;
    }
}
