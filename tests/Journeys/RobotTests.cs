/*
 * Plays whole sittings of the game with seeded robots on the packed content and judges them by
 * what they report. Found passes on each fault as text, which a test either collects or turns into
 * a failure at once; Told passes on the lines that two runs are compared by. Saboteur plays
 * nothing: it does one harm after its own check, so that the checks of its base class have
 * something to find.
 */
using OrvEngine;

namespace OrvTests;

/// <summary>All features together, played by the robots.</summary>
[Collection("host")]
public class RobotTests
{
    [Theory]
    [InlineData(null, 400)]
    [InlineData("GuildGoods.Buy.GuildShopUI", 60)]
    public void A_careless_sitting_leaves_the_game_sound(string? stop, int moves)
    {
        using var robot = new CarelessRobot(seed: 1, new(PackedContent.Folder)) { MovesInSitting = moves };
        var findings = new List<string>();
        robot.Found += findings.Add;
        // Single throws unless exactly one walk bears the name, so a renamed stop fails here
        // instead of being skipped.
        if (stop == null) robot.Run(clearedLevels: 70, sittings: 1);
        else robot.Run(Walk.Named(stop).Single(), stop, sittings: 1);
        Assert.True(findings.Count == 0, string.Join(Environment.NewLine, findings));
    }

    [Fact]
    public void A_careful_sitting_with_every_door_open_leaves_the_game_sound()
    {
        using var robot = new CarefulRobot(seed: 1) { Venue = new(PackedContent.Folder), Goal = 72 };
        robot.Found += Assert.Fail;
        robot.Run(clearedLevels: 70, sittings: 1);
        Assert.NotEmpty(robot.Diary.Attempts);
    }

    [Fact]
    public void A_careful_newcomer_meets_no_wall_and_plays_alike_with_the_same_seed()
    {
        const int Goal = 13;
        // Two new robots with seed 1 play the same day; one differing line means that something
        // besides the seed steers them.
        Assert.Equal(Report(), Report());

        static List<string> Report()
        {
            using var robot = new CarefulRobot(seed: 1) { Venue = new(PackedContent.Folder), Goal = Goal };
            var lines = new List<string>();
            robot.Told += lines.Add;
            robot.Found += Assert.Fail;
            robot.Run(days: 1);
            Assert.Equal((Goal, 0), (CarefulRobot.Stage, robot.Sitting));
            return lines;
        }
    }

    [Theory]
    [InlineData("bag", "The bag is not the server's")]
    [InlineData("cover", "No way leads home")]
    [InlineData("log", "Something broke")]
    public void The_checks_after_a_sitting_find_a_planted_fault(string fault, string finding)
    {
        using var robot = new Saboteur(fault switch
        {
            "bag" => () => PlayerProxy.Instance.Gain([new() { ID = 9999, TempID = Coins, Count = 1 }]),
            "cover" => () => PointerEvents.Enabled = false,
            _ => () => Log.Warn("Something broke"),
        });
        var findings = new List<string>();
        robot.Found += findings.Add;
        robot.Run(clearedLevels: 5, sittings: 1);
        // Exactly one finding is allowed, so each harm must trip its own check and no other.
        Assert.Contains(finding, Assert.Single(findings));
    }

    sealed class Saboteur : Robot
    {
        readonly Action mHarm;

        public Saboteur(Action harm) : base(seed: 1) => (mHarm, Venue) = (harm, new(PackedContent.Folder));

        protected override TimeSpan Absence() => TimeSpan.Zero;

        protected override void Sit()
        {
            // The check comes before the harm: a fault that was there already would show up as a
            // second finding.
            CheckAtHome();
            mHarm();
        }
    }
}
