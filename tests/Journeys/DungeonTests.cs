/*
 * Plays the three daily dungeons from their entry to their reward and checks chances, pay and the
 * rows that open. Tests start from TestGame.AtHome or from AfterFirstHunt, which marks the first
 * hunt as cleared so that it can be swept. Fight takes an open dungeon page into a running battle,
 * and the test then waits for the result or ends the fight itself. Where a test changes the
 * server's record of chances in mid-game, it calls DungeonProxy.Refresh so that the client sees
 * the change.
 */
using OrvEngine;
using R3;

namespace OrvTests;

/// <summary>Toll Road, Beast Hunt and Proving Grounds, from their tiles to their pay and back.</summary>
[Collection("host")]
public class DungeonTests
{
    const int Stage = 60;

    [Fact]
    public void The_toll_road_pays_what_its_battle_showed_and_opens_the_next_gate()
    {
        using var game = TestGame.AtHome(Stage, army: true);
        var before = Owned(Coins);
        game.OpenChallenge(ChallengeEntry.DAILYMONEY);
        var shown = 0;
        // Listens before the battle starts, so that no kill is missed. The sum is what the player
        // was shown as coins from kills.
        using var listening = EventManager.GetEvent<GameEvents.KillOneEnemy>().Subscribe(kill => shown += kill.coinNum);
        Fight(game);
        // Waits for the pause between two waves, where the army stands still, and then gives it
        // time to take its place.
        game.Until(() => Battle.Instance.Round == 1, seconds: 200);
        game.Play(seconds: 4);
        // The army waits for the next wave above the buttons, not behind them.
        var button = Scenes.Find<MainBattleUI>()!.autoReinforceBtn.Transform.Position.Y;
        // Brings each member from the field to the screen and then into the space of the button,
        // so that the two heights can be compared.
        Assert.DoesNotContain(Battle.Instance.World.BlueSides, member =>
            Screen.ScreenToWorld(Camera.Main!.WorldToScreen(member.Position)!.Value).Y < button);
        game.Until<BattleResultUI>(seconds: 300);
        game.Press("nextBtn");
        Assert.Equal("Chances left: 1", game.Until<DailyMoneyMainUI>().remainTimesText.Value);
        // The coins that the waves themselves pay, added up from the table. They are taken off
        // below, so that only the pay for kills is left to compare.
        var tolls = TableManager.GetDailyGoldDiffByID(1)!.Waves.Sum(wave => ItemHelper.ParseItemStrToDict(wave.Reward)[Coins]);
        // All kills are paid at the rate of the last wave, which is the best.
        Assert.InRange(Owned(Coins) - before - tolls, shown, shown * 1.3);
        // Winning the first difficulty opens the second and no more. The ids are sorted because
        // the order in which the rows are found does not matter.
        Assert.Equal([1, 2], Scenes.FindAll<DailyListItem>().Where(row => row.challengeBtn.Object.Active)
            .Select(row => row.mLevelDiffId).Order());
        game.Press("backBtn");
        game.Until<ChallengePage>();
    }

    [Fact]
    public void A_lost_hunt_is_free_and_its_retry_is_paid_once_although_the_connection_breaks()
    {
        using var game = TestGame.AtHome(Stage, army: true);
        game.OpenChallenge(ChallengeEntry.DAILYBOSS);
        Fight(game);
        game.EndFight(won: false);
        game.PressWords("Try again");
        // Both chances are still there, so the lost hunt has cost none.
        Assert.Equal(2, DailyBossProxy.Instance.LeftChallengeTimes);
        game.UntilArmies();
        game.Press("fightBtn");
        game.Until(() => Battle.Instance.IsOver, seconds: 200);
        // The connection breaks between the end of the battle and its result page, so the result
        // has to get through by a retry.
        game.RetryAfterOutage();
        game.Until<BattleResultUI>(seconds: 60);
        game.Press("nextBtn");
        // Gives a second payment time to arrive. One hunt pays 30, so 60 would mean that the retry
        // was paid twice.
        game.Play(seconds: 10);
        Assert.Equal(("Chances left: 1", 30), (game.Until<DailyBossMainUI>().remainTimesText.Value, Owned(Tarnstone)));
    }

    [Fact]
    public void Sweeps_use_up_the_chances_one_is_bought_and_the_day_turns_under_the_open_page()
    {
        using var game = AfterFirstHunt((MarchOrder, 3), (Prisms, 50));
        var prisms = Owned(Prisms);
        ApplicationFacade.Instance.SendNotification(Commands.JUMP_PAGE_COMMAND, new JumpPageVo("DailyBossMainUI"));
        var page = game.Until<DailyBossMainUI>();
        for (var sweep = 1; sweep <= 3; sweep++)
        {
            // Pressed again before each sweep, because the choice does not outlast the last one.
            game.Press("sweepToggle");
            game.PressWords("Sweep");
            // The two chances of the day are used up by now. This press on Sweep therefore led to
            // an offer, and after buying, Sweep has to be pressed once more.
            if (sweep == 3)
            {
                game.PressWords("Buy");
                game.PressWords("Sweep");
            }
            game.Until<CommonRewardUI>().CloseUI();
        }
        // Three sweeps pay 30 each and take one march order each, and the bought chance costs all
        // 50 prisms added in the set-up.
        Assert.Equal((90, 0, prisms - 50), (Owned(Tarnstone), Owned(MarchOrder), Owned(Prisms)));
        Assert.False(Scenes.FindAll<DailyListItem>().Single(row => row.mLevelDiffId == 1).sweepToggle.Interactable);
        game.Press("sweepTicket"); // in its middle lies the dead switch
        game.Until<CommonItemDetail>().CloseUI();
        game.Press("challengeBtn");
        game.Until(() => IsWritten("ui_daily_boss_chance_nochance"));

        game.Clock.Now += TimeSpan.FromDays(1);
        ApplicationFacade.Instance.SendNotification(Commands.NEW_DAY_COME);
        // Reads the page that was opened before the sweeps, so the new chances must reach it
        // without its being opened again.
        game.Until(() => page.remainTimesText.Value == "Chances left: 2", seconds: 30);
        game.Press("backBtn");
        game.UntilHome();
    }

    [Fact]
    public void A_march_order_from_the_hunters_stall_sweeps_on_the_way_back()
    {
        using var game = AfterFirstHunt((Tarnstone, 20));
        game.OpenChallenge(ChallengeEntry.DAILYBOSS);
        game.Press("btnStoneShop");
        game.Press("buyBtn");
        game.PressWords("Buy");
        game.Until<CommonRewardUI>().CloseUI();
        game.Press("backBtn");
        game.Press("sweepToggle");
        game.PressWords("Sweep");
        game.Until<CommonRewardUI>();
        // The 20 stones of the set-up went on the march order and the sweep paid 30, so 20 - 20 +
        // 30 are left.
        Assert.Equal((30, 3), (Owned(Tarnstone), Scenes.FindAll<CoinItem>().Count()));
    }

    [Fact]
    public void A_first_trial_needs_no_chance_and_its_army_earns_a_sweep_that_is_bought_on_the_way()
    {
        using var game = TestGame.AtHome(clearedLevels: 90, army: true, record: player => player.Bag.Add([(Prisms, 20)], now: 0));
        // Uses up the chances on the server, so the trial below can only start if a first attempt
        // needs none.
        game.Change(player => player.Today.ChancesUsed["species_dungeon"] = 5);
        DungeonProxy.Instance.Refresh();
        game.OpenChallenge(ChallengeEntry.SP);
        game.Press("speciesItemList2");
        Fight(game);
        Assert.Equal(BattleType.SpDungeon2, Battle.Instance.LoadBattleInfos.battleType);
        game.Until<BattleResultUI>(seconds: 200);
        game.Press("nextBtn");
        var page = game.Until<DungeonMainUI>();
        Assert.Equal(("dungeon_bg2", 2), (page.titleBg.Scene, DungeonProxy.Instance.GetCurrentLevel(2)));

        // Row 201 holds what the sweep pays. The coins are counted after the trial, so its own
        // reward does not blur the sum.
        var (coins, pay) = (Owned(Coins), ItemHelper.ParseItemStrToDict(TableManager.GetSpeciesDungeonByID(201)!.Reward)[Coins]);
        game.PressWords("Sweep");
        game.PressWords("Buy");
        game.Until<CommonRewardUI>();
        // The chance that was bought is spent by the same sweep, which is why none is left.
        Assert.Equal(("Chances left: 0", coins + pay), (page.remainTimesText.Value, Owned(Coins)));
    }

    [Fact]
    public void The_dot_of_the_grounds_follows_their_chances_also_at_the_second_visit()
    {
        using var game = TestGame.AtHome(clearedLevels: 90);
        game.OpenChallenge(ChallengeEntry.SP);
        game.Press("backBtn");
        game.OpenChallenge(ChallengeEntry.SP);
        // Looked up after the second opening, so it is the dot of that visit which has to follow
        // the change below.
        var dot = Scenes.Find<DungeonMainUI>()!.Object.GetInChildren<RedDotComponent>()!;
        Assert.True(dot.imageRedDot.Active);
        game.Change(player => player.Today.ChancesUsed["species_dungeon"] = 5);
        DungeonProxy.Instance.Refresh();
        game.Until(() => !dot.imageRedDot.Active);
    }

    [Fact]
    public void A_sweep_whose_answer_was_lost_is_shown_and_counted_once_and_so_is_the_next()
    {
        using var game = AfterFirstHunt((MarchOrder, 3));
        game.OpenChallenge(ChallengeEntry.DAILYBOSS);
        game.Press("sweepToggle");
        // Set before the sweep is pressed, so that the server does the work and the client misses
        // the answer and has to ask again.
        game.LoseAnswerTo("logic-daily_boss_challenge");
        game.PressWords("Sweep");
        game.RetryUntil(game.Shows<CommonRewardUI>);
        game.TakeRewards();
        Assert.Equal((30, 2, 1), (Owned(Tarnstone), Owned(MarchOrder), DailyBossProxy.Instance.LeftChallengeTimes));
        game.Press("sweepToggle");
        game.PressWords("Sweep");
        game.TakeRewards();
        // A second sweep must count as one of its own and not as a repeat of the first: again 30
        // stones more, one order and one chance less.
        Assert.Equal((60, 1, 0), (Owned(Tarnstone), Owned(MarchOrder), DailyBossProxy.Instance.LeftChallengeTimes));
        game.AssertBagsAgree([Tarnstone, MarchOrder]);
    }

    /// <summary>
    /// A difficulty can be swept only after it was won, so the first one is entered as cleared
    /// without playing it.
    /// </summary>
    static TestGame AfterFirstHunt(params (int, long)[] bag) => TestGame.AtHome(Stage, player =>
    {
        player.ClearedDifficulties["daily_boss"] = 1;
        player.Bag.Add(bag, now: 0);
    });

    /// <summary>
    /// Needs a page with a challengeBtn to be open. It returns as soon as the battle runs, so
    /// waiting for its end is left to the caller.
    /// </summary>
    static void Fight(TestGame game)
    {
        game.Press("challengeBtn");
        game.UntilArmies();
        game.Press("fightBtn");
        game.Until(() => Battle.Instance.Running);
    }
}
