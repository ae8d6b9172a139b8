/*
 * Moves the server's clock by hand and checks that the client follows without being asked to:
 * passes run out, daily limits hold, countdowns agree and lists survive the end of a week. A test
 * prepares the player on the server, lets the client log in, changes the clock through the game,
 * and waits until the proxies show the result. UntilServer is used where the server has to act
 * first, Until where the client's own state is enough. The class is partial because the regular
 * expression's code is generated at build time.
 */
using System.Text.RegularExpressions;
using OrvEngine;

namespace OrvTests;

/// <summary>What a connected player sees of the server's clock.</summary>
[Collection("host")]
public partial class ClockTests
{
    [Fact]
    public void What_comes_due_is_told_without_being_asked_for()
    {
        using var game = TestGame.AtHome(clearedLevels: 10,
            player => player.AddPass(1, player.CreateTime, TimeSpan.FromHours(1)));
        // The same object is read again at the end, so the smaller chest has to arrive in it and
        // not in a new one. An end timestamp other than 0 shows that the first data has come.
        var chest = PlayerProxy.Instance.OfflineRewardData;
        game.Until(() => chest.endTimestamp != 0);
        Assert.True(VipProxy.Instance.GetBattleSpeedUp() > 1);
        // The pass began with the player's creation and lasts one hour, so this step reaches its
        // end. The test sends no request afterwards; the speed must fall back to 1 by itself.
        game.Clock.Now += TimeSpan.FromHours(1);
        game.UntilServer(() => VipProxy.Instance.GetBattleSpeedUp() == 1);
        // The war chest has become smaller, and knows still for how long it has filled.
        game.Until(() => chest.GetOfflineBoxFullDeltaTime() > 0);
    }

    [Fact]
    public void What_is_used_in_the_first_seconds_of_a_day_stays_used()
    {
        const int Chest = 4001;
        using var game = TestGame.AtHome(clearedLevels: 60, player =>
        {
            player.PrivilegeEnds.Clear();
            player.Bag.Add([(Prisms, 100), (Chest, 2)], now: 0);
        });
        // One second after four o'clock, when the server's new day has just begun and the client's
        // has not.
        game.SkipTo(new(2030, 5, 2, 4, 0, 1, TimeSpan.Zero));
        var (player, toll, hunt, used) = (PlayerProxy.Instance, DailyMoneyProxy.Instance, DailyBossProxy.Instance, 0);
        player.C2SBuyIdleReward(_ => used++);
        player.C2SChestAdReward(ChestRules.OfSoldiers, _ => used++);
        toll.C2S_BuyChallengeChances(() => used++);
        hunt.C2S_BuyChallengeChances(() => used++);
        // Each answer adds one, so 4 means that all four purchases were accepted before the
        // remainders are noted.
        game.Until(() => used == 4);
        var left = Left();
        game.Play(seconds: 20); // the client's day begins a little later
        Assert.Equal(left, Left());

        string Left() => $"{player.OfflineRewardData.buyIdleRewardResidueTimes} {player.GetBoxRvRetainCount(UIBoxType.Soilder)} "
            + $"{toll.LeftChallengeTimes} {toll.LeftBuyTimes} {hunt.LeftChallengeTimes} {hunt.LeftBuyTimes}";
    }

    // From noon on a Wednesday: days begin at four, contests end half an hour before the week, and a season lasts four.
    [Fact]
    public void Every_countdown_names_the_moment_that_it_tells_of()
    {
        using var game = TestGame.AtHome(PreparedGuild.Stages + 20, player =>
        {
            player.JoinTriad();
            player.Today.FreeVaultDraws = 1;
        });
        // Twenty seconds bring the clocks just below the full hour. From noon to four is 16 hours,
        // now 15:59:40, which is shortened to "15". The contests' end on Monday at 3:30 is 4d 15h
        // 30m away and becomes "4d 15h".
        game.Play(seconds: 20);
        string[] shown =
        [
            .. from visit in game.VisitAll()
               from clock in visit.Form.Object.GetAllInChildren<Countdown>(inactive: false)
               select $"{visit.Title}: {MinutesPattern().Replace(clock.Object.GetInChildren<Text>()!.Value, "")}",
        ];
        // The order is that of the visit, and hidden clocks are left out. A new screen with a
        // visible countdown therefore needs its own entry at the right place.
        Assert.Equal(
        [
            "Orders of the Day: Ends in 15", "Daily Bag: 4d 15h", "Lord - Mordrec: Ends in 11d 15h", "Lord - Mordrec: Free in 15",
            "Wayfarer's Board: Ends in 4d 15h", "For newcomers: Ends in 6d 15h", "For newcomers: Ends in 15",
            "For newcomers: 4d 15h", "For newcomers: 30d 15h", "For newcomers: Ends in 15h", "ChallengePage: Ends in 4d 15h",
            "ChallengePage: Ends in 4d 15h", "Rings of Shields: Ends in 4d 15h", "Triad Ring: Ends in 4d 15h",
        ], shown);
    }

    [Theory]
    [InlineData("skip", 48)]
    [InlineData("set back, then put right", 0)]
    public void A_clock_that_jumps_reaches_the_client_by_a_new_login(string jump, int hoursGained)
    {
        using var game = TestGame.AtHome(clearedLevels: 10);
        // The one second added below is part of the result: "skip" gives 48 hours and one second,
        // and the clock that is set back and put right gives one second alone.
        var before = PlayerProxy.Instance.ServerTS;
        game.Clock.Now += TimeSpan.FromSeconds(1);
        // A request makes sure that the server has seen this second before the jump.
        game.Give((Coins, 1));

        if (jump == "skip")
        {
            game.Command("skip", hoursGained * 60);
            UntilNewLogin();
        }
        else
        {
            var right = game.Clock.Now;
            game.Clock.JumpTo(right.AddDays(-8));
            UntilNewLogin();
            game.Clock.JumpTo(right);
            UntilNewLogin();
        }
        var gained = TimeSpan.FromMilliseconds(PlayerProxy.Instance.ServerTS - before);
        Assert.Equal(TimeSpan.FromHours(hoursGained, seconds: 1), gained);

        void UntilNewLogin()
        {
            // The logout has to be seen first. Without it the old login would satisfy the next
            // wait at once, and the jump would not be tested.
            game.UntilServer(() => !IsLoggedIn);
            game.Until(() => IsLoggedIn);
        }
    }

    [Theory]
    [InlineData("arena")]
    [InlineData("nft_arena")]
    [InlineData("dice_board")]
    public void An_open_list_asks_for_nothing_of_a_week_that_ended_while_the_connection_was_gone(string contest)
    {
        using var game = TestGame.AtHome(clearedLevels: 70, player => player.JoinTriad(), army: true);
        // The list is opened in the last minute of the season. The two minutes added while the
        // client is disconnected carry the clock past the end, so the client comes back to a list
        // of a week that is over.
        game.SkipTo(PreparedRing.SeasonEnd.AddMinutes(-1));
        game.Play(seconds: 15);
        if (contest == "dice_board")
        {
            game.Press<HomeSidebarItem>(button => button.Name.Contains(contest));
            game.Press("btnRank");
            game.Until<LeaderboardUI>();
        }
        else
        {
            game.OpenChallenge(contest == "arena" ? ChallengeEntry.ARENA : ChallengeEntry.NFTARENA);
            game.Press("btnChallenge");
            game.Until<OpponentRow>();
        }
        game.Disconnect();
        game.Clock.Now += TimeSpan.FromMinutes(2);
        game.Until(() => IsLoggedIn, seconds: 30);
        game.Play(seconds: 15);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void All_features_catch_up_unnoticed_after_a_login_and_at_a_new_day()
    {
        using var game = TestGame.Begin(clearedLevels: 80, record: player => player.JoinTriad());
        game.Change(player => game.Server.Game.Join(player));
        game.UntilHome();
        var covers = new Covers();
        ApplicationFacade.Instance.RegisterMediator(covers);
        game.Until(() => ShopDataManager.Instance.Data != null);
        // Loading covers from the login itself do not count. From here on the counter is not reset
        // again, so it takes in both the catching up and the new day.
        covers.Count = 0;
        // The array is built anew at each poll, and the wait ends when none of the features has a
        // request left to send.
        game.Until(() => !new[]
        {
            DailyMoneyProxy.Instance.IsNeedSendRequest, DailyBossProxy.Instance.IsNeedSendRequest,
            DungeonProxy.Instance.IsNeedSendRequest, TowerProxy.Instance.IsNeedSendRequest,
            ArenaNFTProxy.Instance.IsNeedSendRequest, ExchangeShopProxy.Instance.IsNeedSendRequest,
            GuildArenaProxy.Instance.IsNeedSendRequest,
        }.Contains(true), seconds: 10);

        // The new data may equal the old, so its arrival is recognised by a different object and
        // not by its content.
        var war = GuildArenaProxy.Instance.ActivityInfo;
        Shorthand.Notify(Commands.NEW_DAY_COME);
        game.Until(() => !ReferenceEquals(war, GuildArenaProxy.Instance.ActivityInfo), seconds: 5); // here this is the last
        Assert.Equal(0, covers.Count);
    }

    /// <summary>
    /// Counts how often the loading screen is called for. It listens only once RegisterMediator has
    /// led to OnRegister.
    /// </summary>
    sealed class Covers : Mediator
    {
        public int Count { get; set; }

        public override void OnRegister() => On(ApplicationFacade.SHOW_SCREEN_LOADING, () => Count++);
    }

    /// <summary>
    /// Cuts everything from the first colon, or the minutes with the blank before them, so the
    /// expected texts do not depend on minutes and seconds: "15:59:40" becomes "15", and "4d 15h
    /// 30m" becomes "4d 15h".
    /// </summary>
    [GeneratedRegex(@":.*| \d+m")]
    private static partial Regex MinutesPattern();
}
