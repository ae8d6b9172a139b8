/*
 * Follows the game from its launch into the first battle or to the home screen, and on through
 * lost connections, maintenance, a sign-in elsewhere and the change of day. TestGame.Begin starts
 * a game with its own server; a new player is led into the first battle, one with cleared levels
 * comes home. The tests then stop, replace or close the server at a chosen moment, answer the
 * confirmation window and check that the same player comes out logged in. A restart replaces
 * singletons such as PlayerProxy.Instance, so they are read anew after it.
 */
using Account;
using Com;
using Google.Protobuf;
using OrvEngine;

namespace OrvTests;

/// <summary>From the first picture into the game, whatever the server does meanwhile.</summary>
[Collection("host")]
public class StartTests
{
    [Fact]
    public void A_new_player_comes_to_the_first_battle_and_is_the_same_one_the_next_time()
    {
        using var game = TestGame.Begin();
        game.Until(() => LoadBattleSceneCommand.fighting, seconds: 30);
        Assert.Equal(1, PlayerProxy.Instance.CurrentLevel.Value);
        var player = PlayerProxy.Instance.UserId;

        game.StartAgain();
        game.Until(() => LoadBattleSceneCommand.fighting, seconds: 30);
        Assert.Equal(player, PlayerProxy.Instance.UserId);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void A_login_that_breaks_off_asks_once_each_time_it_is_tried()
    {
        using var game = TestGame.Begin(clearedLevels: 2);
        game.Until(() => NetworkConnectionManager.Instance.SocketConnected, seconds: 30);
        game.StopServer();
        for (var tries = 0; tries < 3; tries++)
        {
            game.Until<ConfirmationUI>(seconds: 30);
            Assert.Single(Scenes.FindAll<ConfirmationUI>());
            // The server is back before the third answer, so the first two answers fail, and each
            // brings one new question instead of a pile of them.
            if (tries == 2) game.StartServer();
            game.Press("rightBtn");
        }
        game.UntilHome();
        Assert.False(game.Shows<ConfirmationUI>());
    }

    [Fact]
    public void A_connection_that_is_lost_with_the_answers_after_the_login_is_asked_for_each_time()
    {
        using var game = TestGame.Begin(clearedLevels: 2);
        var logins = 0;
        game.Until(() => NetworkConnectionManager.Instance.SocketConnecting);
        // The callback hears each login: it breaks the connection on the first and the second and
        // leaves the third alone, which is why two questions are answered below.
        PlayerProxy.Instance.ReadLogin(_ =>
        {
            if (++logins < 3) game.LoseConnection();
        });
        for (var losses = 0; losses < 2; losses++)
        {
            game.Until<ConfirmationUI>(seconds: 30);
            game.Play(seconds: 2); // of reading
            game.Press("rightBtn");
        }
        game.UntilHome();
        Assert.True(IsLoggedIn);
    }

    // Whoever listens at the server's address, and what it says to everything.
    [Theory]
    [InlineData("nothing", "ui_common_btn_retry")]
    [InlineData("junk", "ui_common_btn_retry")]
    [InlineData("no address", "ui_common_btn_retry")]
    [InlineData("unknown state", "ui_common_btn_retry")]
    [InlineData("error", "ui_common_btn_retry")]
    [InlineData("upgrade", "ui_common_update_btn_02")]
    public void A_server_that_leads_nowhere_keeps_the_player_at_the_door(string answer, string button)
    {
        // There is no entry for nothing, as nobody listens then. The error answer carries Errcode
        // 0, so the client cannot go by a nonzero code alone.
        var answers = new Dictionary<string, byte[]>
        {
            ["junk"] = "<html>Hello</html>"u8.ToArray(),
            ["no address"] = new S2C_ServerList { GameEnv = "local" }.ToByteArray(),
            ["unknown state"] = new S2C_ServerList { GameAddress = "castle", State = (ServerState)7 }.ToByteArray(),
            ["error"] = new CommonResWrapper { Common = new() { Errcode = 0, Errmsg = "no" } }.ToByteArray(),
            ["upgrade"] = new S2C_ServerList { IsForceUpgrade = true, UpgradeURL = "https://dunmarch.example" }.ToByteArray(),
        };
        WebPages? other = null;
        using var game = TestGame.Begin(prepare: server =>
        {
            // The real server has to give up its address before the other one can listen there.
            // The disposal runs on the thread pool because this thread is blocked by Wait and
            // could not carry it on.
            System.Threading.Tasks.Task.Run(() => server.DisposeAsync().AsTask()).Wait();
            if (answer != "nothing") other = new(_ => answers[answer], server.Address);
        });
        game.Expect("/account/server_list");
        game.Until<ConfirmationUI>(seconds: 30);
        Assert.Equal(I18N.T(button), Scenes.Find<ConfirmationUI>()!.rightBtnText.Value);

        // The address has to be free again before the server returns. The demand for an upgrade
        // keeps its window after the press, even with a working server.
        other?.Dispose();
        game.StartServer();
        game.Press("rightBtn");
        if (answer == "upgrade") Assert.True(game.Shows<ConfirmationUI>());
        else game.Until(() => LoadBattleSceneCommand.fighting, seconds: 30);
    }

    /// <summary>
    /// In turn: text cut short, a key given twice, half of a surrogate pair, and well-formed JSON
    /// with null where an object or an entry is expected.
    /// </summary>
    [Theory]
    [InlineData("""{ "half a li""")]
    [InlineData("""{ "twice": 1, "twice": 2 }""")]
    [InlineData("""{ "half a character": "\ud83d" }""")]
    [InlineData("""{ "user.data.save.key": { "FirstTimeData": null } }""")]
    [InlineData("""{ "save.soldier.auto.add_dic.key": { "0": null } }""")]
    public void A_damaged_save_file_costs_the_settings_and_not_the_account(string damaged)
    {
        using var game = TestGame.Begin(clearedLevels: 2);
        game.UntilHome();
        var player = PlayerProxy.Instance.UserId;
        // MusicOn is touched before the damage and read after it: the settings begin anew, while
        // the user id has to stay the same.
        PlayerProxy.Instance.NotifyMusicOn();
        game.DamageSaveFile(damaged);
        game.UntilHome();
        Assert.Equal(player, PlayerProxy.Instance.UserId);
        Assert.True(PlayerProxy.Instance.MusicOn);
        game.EnterBattle();
        game.BeginFight();
    }

    [Fact]
    public void A_restart_leaves_nothing_of_the_old_run()
    {
        using var game = TestGame.Begin();
        string[] Standing()
        {
            game.Until(() => LoadBattleSceneCommand.fighting, seconds: 30);
            // Sorted, as the order of creation does not matter. Names are not made distinct, so an
            // object left over from the old run shows up as a double.
            return [.. Scenes.Roots.Select(root => root.Name).Order()];
        }

        var before = Standing();
        var (container, player) = (MainContainer.Instance, PlayerProxy.Instance);
        // Stopped time must not hold up a restart, and asking twice must not leave two runs
        // standing.
        Time.Scale = 0;
        ApplicationFacade.Instance.SendNotification(Commands.RESTART_GAME);
        ApplicationFacade.Instance.SendNotification(Commands.RESTART_GAME);
        game.Until(() => !container.Alive, seconds: 1);
        Assert.Equal(before, Standing());
        Assert.NotSame(player, PlayerProxy.Instance);
        Assert.Equal(player.UserId, PlayerProxy.Instance.UserId);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void Ten_lost_connections_at_any_moment_leave_no_trace()
    {
        using var game = TestGame.AtHome(clearedLevels: 2);
        var coins = PlayerProxy.Instance.CoinCount;
        game.StartAgain();
        var moments = new Random(3);
        for (var loss = 0; loss < 10; loss++)
        {
            game.Play(moments.NextDouble() * 3);
            game.LoseConnection();
            game.Play(moments.NextDouble());
            // Asks both looks and presses, so it stands first: a question is answered on each
            // look, whether or not the login is back.
            game.Until(() => !Asks() && IsLoggedIn, seconds: 60);
        }
        // News of the last loss may still be on their way; who is answered has heard them all.
        var answered = false;
        game.Until(() =>
        {
            // A request is sent on each look, since one that goes out on a dying connection may
            // never be answered.
            if (!Asks() && IsLoggedIn)
                PlayerProxy.Instance.C2SRewardInfo(Sending.Background, _ => answered = true);
            return answered;
        }, seconds: 60);
        game.UntilHome();
        Assert.True(IsLoggedIn);
        Assert.False(game.Shows<ScreenLoading>());
        Assert.Single(Scenes.FindAll<MainContainer>(inactive: true));
        Assert.Equal((3, coins), (PlayerProxy.Instance.CurrentLevel.Value, PlayerProxy.Instance.CoinCount));

        // The player says yes to whatever the game asks.
        bool Asks() => game.Shows<ConfirmationUI>() && Hands.Press("rightBtn");
    }

    [Fact]
    public void Nobody_enters_during_a_maintenance()
    {
        // The times are Unix milliseconds: the start falls on 22:13:20 UTC, shown as 22:13, and
        // the end is 3,600,000 ms, or one hour, later.
        var window = new ServerMaintainInfo { StartAt = 1_700_000_000_000, EndAt = 1_700_003_600_000 };
        using var game = TestGame.Begin(prepare: server => server.Maintain(window));
        game.Until<ConfirmationUI>(seconds: 30);
        Assert.Contains("22:13UTC", Scenes.Find<ConfirmationUI>()!.contentPic.Value);

        game.Server.Maintain(null);
        game.Press("rightBtn");
        game.Until(() => LoadBattleSceneCommand.fighting, seconds: 30);

        game.Server.Maintain(window);
        game.UntilServer(game.Shows<ServerMaintainUI>);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_maintenance_that_begins_on_the_last_steps_in_is_told(bool duringComic)
    {
        using var game = TestGame.Begin(record: player => player.Courses.Remove(GuideStep.FirstBattle));
        game.Until(duringComic ? game.Shows<CartoonUI> : () => IsLoggedIn, seconds: 60);
        game.Server.Maintain(new() { StartAt = 1_700_000_000_000, EndAt = 1_700_003_600_000 });
        game.UntilServer(game.Shows<ConfirmationUI>);
        // The question is left standing and the screen is tapped once. Neither may carry the
        // player past it, as Retry still has to be there afterwards.
        game.Play(20);
        game.Tap(640, 300);
        game.Play(5);
        game.Server.Maintain(null);
        game.PressWords("Retry");
        game.Until<LoadingContainer>();
    }

    [Fact]
    public void A_lost_connection_comes_back_by_itself()
    {
        using var game = TestGame.Begin(clearedLevels: 2);
        game.Until(() => ApplicationFacade.Instance.State == GlobalState.Other, seconds: 30);
        game.StopServer();
        game.UntilServer(() => !IsLoggedIn);
        game.StartServer();
        // No button is pressed here: the client has to log in again unasked.
        game.Until(() => IsLoggedIn, seconds: 60);
        Assert.Equal(3, PlayerProxy.Instance.CurrentLevel.Value);
    }

    [Fact]
    public void Signing_in_elsewhere_ends_the_session_and_signing_in_here_begins_a_new_one()
    {
        using var game = TestGame.Begin(clearedLevels: 2);
        game.Expect("No session"); // the store may still be starting
        game.Until(() => ApplicationFacade.Instance.State == GlobalState.Other, seconds: 30);
        game.SignInElsewhere();
        game.UntilServer(game.Shows<ConfirmationUI>);
        // Unlike a lost connection, this end waits for the player, who is logged out while the
        // question stands.
        Assert.False(IsLoggedIn);

        game.Press("rightBtn");
        game.Until<LoadingContainer>(seconds: 5);
        game.Until(() => ApplicationFacade.Instance.State == GlobalState.Other, seconds: 30);
        Assert.True(IsLoggedIn);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_new_day_begins_while_the_game_runs_or_the_machine_sleeps(bool sleeps)
    {
        using var game = TestGame.Begin(clearedLevels: 2);
        game.Until(() => ApplicationFacade.Instance.State == GlobalState.Other, seconds: 30);
        var player = PlayerProxy.Instance;
        game.Until(() => player.OfflineRewardData.buyIdleRewardResidueTimes > 0);
        // Set to zero so that a positive count further on shows the new day's supply.
        player.OfflineRewardData.buyIdleRewardResidueTimes = 0;
        var endOfDay = player.NextDayTimeStamp;
        // The timestamps are in milliseconds, and Run is given seconds. Without sleep the clock is
        // set to 500 ms before the end, so that the day changes while frames are played.
        if (sleeps) Frames.Run(GameHost.FrameSeconds, (endOfDay - player.GetTimeStamp()) / 1000.0);
        else player.SetServerTime(endOfDay - 500);
        game.Until(() => player.OfflineRewardData.buyIdleRewardResidueTimes > 0, seconds: 5);
        Assert.True(player.NextDayTimeStamp > endOfDay);
    }
}
