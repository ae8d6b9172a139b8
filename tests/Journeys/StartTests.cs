using Account;
using OrvEngine;
using OrvGame;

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
    public void A_server_that_does_not_answer_can_be_asked_again()
    {
        using var game = TestGame.Begin(prepare: server => server.DisposeAsync().AsTask().Wait());
        game.Until(game.Shows<ConfirmationUI>, seconds: 30);
        game.StartServer();
        game.Press("rightBtn");
        game.Until(() => NetworkConnectionManager.Instance.UserLogined, seconds: 30);
    }

    [Fact]
    public void Nobody_enters_during_a_maintenance()
    {
        var window = new ServerMaintainInfo { StartAt = 1_700_000_000_000, EndAt = 1_700_003_600_000 };
        using var game = TestGame.Begin(prepare: server => server.Maintain(window));
        game.Until(game.Shows<ConfirmationUI>, seconds: 30);
        Assert.Contains("22:13UTC", Scenes.Find<ConfirmationUI>()!.contentPic.Value);

        game.Server.Maintain(null);
        game.Press("rightBtn");
        game.Until(() => LoadBattleSceneCommand.fighting, seconds: 30);

        game.Server.Maintain(window);
        game.UntilServer(game.Shows<ServerMaintainUI>);
    }

    [Fact]
    public void A_lost_connection_comes_back_by_itself()
    {
        using var game = TestGame.Begin(clearedLevels: 2);
        game.Until(() => ApplicationFacade.Instance.State == GlobalState.Other, seconds: 30);
        game.StopServer();
        game.UntilServer(() => !NetworkConnectionManager.Instance.UserLogined);
        game.StartServer();
        game.Until(() => NetworkConnectionManager.Instance.UserLogined, seconds: 60);
        Assert.Equal(3, PlayerProxy.Instance.CurrentLevel.Value);
    }

    [Fact]
    public void Signing_in_elsewhere_ends_the_session_and_signing_in_here_begins_a_new_one()
    {
        using var game = TestGame.Begin(clearedLevels: 2);
        game.Until(() => ApplicationFacade.Instance.State == GlobalState.Other, seconds: 30);
        game.SignInElsewhere();
        game.UntilServer(game.Shows<ConfirmationUI>);
        Assert.False(NetworkConnectionManager.Instance.UserLogined);

        game.Press("rightBtn");
        game.Until(game.Shows<LoadingContainer>, seconds: 5);
        game.Until(() => ApplicationFacade.Instance.State == GlobalState.Other, seconds: 30);
        Assert.True(NetworkConnectionManager.Instance.UserLogined);
    }

    [Fact]
    public void A_new_day_begins_while_the_game_runs()
    {
        using var game = TestGame.Begin(clearedLevels: 2);
        game.Until(() => ApplicationFacade.Instance.State == GlobalState.Other, seconds: 30);
        var player = PlayerProxy.Instance;
        player.OfflineRewardData.buyIdleRewardResidueTimes = 0;
        var endOfDay = player.NextDayTimeStamp;
        player.SetServerTime(endOfDay - 500);
        game.Until(() => player.OfflineRewardData.buyIdleRewardResidueTimes > 0, seconds: 5);
        Assert.True(player.NextDayTimeStamp > endOfDay);
    }
}
