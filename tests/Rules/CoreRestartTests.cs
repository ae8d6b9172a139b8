/*
 * Restarts a running game and compares the names of the scene roots in battle before and after,
 * while the player must be a new object with the same UserId.
 */
using OrvEngine;
using OrvGame;

namespace OrvTests;

[Collection("host")]
public class CoreRestartTests
{
    [Fact]
    public void A_restart_leaves_nothing_of_the_old_run()
    {
        using var game = TestGame.Begin();
        string[] Standing()
        {
            game.Until(() => LoadBattleSceneCommand.fighting, seconds: 30);
            return [.. Scenes.Roots.Select(root => root.Name).Order()];
        }

        var before = Standing();
        var (container, player) = (MainContainer.Instance, PlayerProxy.Instance);
        // Stopped time must not hold up the restart, nor outlive it: Standing waits for a battle
        // again.
        Time.Scale = 0;
        ApplicationFacade.Instance.SendNotification(Commands.RESTART_GAME);
        ApplicationFacade.Instance.SendNotification(Commands.RESTART_GAME);
        game.Until(() => !container.Alive, seconds: 1);
        Assert.Equal(before, Standing());
        Assert.NotSame(player, PlayerProxy.Instance);
        Assert.Equal(player.UserId, PlayerProxy.Instance.UserId);
        Assert.Empty(game.Problems);
    }
}
