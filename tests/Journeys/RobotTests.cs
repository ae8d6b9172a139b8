using OrvTour;

namespace OrvTests;

/// <summary>All features together, played by somebody who takes no care.</summary>
[Collection("host")]
public class RobotTests
{
    [Fact]
    public void A_careless_sitting_leaves_the_game_sound()
    {
        using var robot = new CarelessRobot(seed: 1) { Venue = new(PackedContent.Folder) };
        var findings = new List<string>();
        robot.Found += findings.Add;
        robot.Run(clearedLevels: 70, sittings: 1);
        Assert.True(findings.Count == 0, string.Join(Environment.NewLine, findings));
    }
}
