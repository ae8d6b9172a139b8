using OrvGame;
using OrvTour;

namespace OrvTests;

/// <summary>All features together, played by somebody who takes no care.</summary>
[Collection("host")]
public class RobotTests
{
    [Fact]
    public void A_careless_sitting_leaves_the_game_sound()
    {
        using var robot = new CarelessRobot(seed: 1, new(PackedContent.Folder));
        var findings = new List<string>();
        robot.Found += findings.Add;
        robot.Run(clearedLevels: 70, sittings: 1);
        Assert.True(findings.Count == 0, string.Join(Environment.NewLine, findings));
    }

    [Fact]
    public void A_careful_day_leaves_the_game_sound()
    {
        using var robot = new CarefulRobot(seed: 1) { Venue = new(PackedContent.Folder) };
        var findings = new List<string>();
        robot.Found += findings.Add;
        robot.Run(clearedLevels: 70, sittings: 1);
        Assert.True(findings.Count == 0, string.Join(Environment.NewLine, findings));
    }

    [Fact]
    public void A_connection_that_is_lost_in_a_paused_fight_comes_back()
    {
        using var game = TestGame.AtHome(clearedLevels: 20, army: true);
        game.EnterBattle();
        game.Press("fightBtn");
        game.Press("pauseBtn");
        game.Until<BattlePauseUI>();
        game.LoseConnection();
        game.Until(() => !NetworkConnectionManager.Instance.UserLogined);
        game.Until(() => NetworkConnectionManager.Instance.UserLogined);
    }
}
