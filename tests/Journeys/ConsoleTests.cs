/*
 * Types lines into the developers' console of a running game and compares what the client shows
 * with what the server has saved. AtHome turns the developer switch on and starts the game again,
 * while the first test goes round it to see the game without a console. Run enters one line and
 * lets the game play on for the answer. State puts the things a command might change into one
 * string, so that a single comparison shows whether anything moved.
 */
using Logic;
using OrvEngine;

namespace OrvTests;

/// <summary>The developers' console in the running game.</summary>
[Collection("host")]
public class ConsoleTests
{
    static PlayerProxy Player => PlayerProxy.Instance;

    [Fact]
    public void Without_the_switch_there_is_no_console()
    {
        using var game = TestGame.AtHome(clearedLevels: 4);
        // Inactive objects are searched too, so a console that is merely hidden would fail the
        // test.
        Assert.Null(Scenes.Find<DebugConsole>(inactive: true));
        Assert.Null(Global.Reporter);
    }

    [Fact]
    public void The_log_shows_analytics_without_the_key_to_the_account()
    {
        using var game = AtHome();
        TrackingManager.Instance.TrackUserRate(isForce: 0, rateStar: 4);
        game.Play(seconds: 1);
        var log = Global.Reporter!.ToList();
        // This has to hold first: on an empty log the next check would pass without proving
        // anything.
        Assert.Contains(log, line => line.Text.Contains("user_rate"));
        Assert.DoesNotContain(log, line => line.Text.Contains(PlatformUtilBase.GetUdid()));
    }

    [Fact]
    public void A_wrong_line_says_what_is_wrong_and_changes_nothing()
    {
        (string Line, string Answer)[] wrong =
        [
            ("warp 9", "There is no command \"warp\""),
            ("ai 1100001", "It is written: ai <itemId> <num>"),
            ("skip 1 2", "It is written: skip, or skip <minutes>"),
            ("ac 1.5", "coin has to be a whole number"),
            ("timescale NaN", "scale has to be a number"),
            ("timescale -1", "backwards"),
            ("lang 99", "has to be one of None, CHS"),
            ("lang none", "None is no language"),
            ("rf sideways", "has to be one of Pve"),
            ("l 0", "The first stage is 1"),
            ("skip -5", "only goes forward"),
            ("tl 999", "is missing"),
            ("open Nothing", "There is no form"),
            ("open CommonRewardUI", "can't be opened without"),
            // These only the server can tell.
            ("ai 5 1", "There is no item 5"),
            ("ac -5", "1 or more"),
            ("di 1100002 999999", "Not enough"),
            ("am 7 1", "The only player here is 100001"),
            ("am 100001 9999", "There is no mail 9999"),
            ("set_ab_test 7", "There is no group 7"),
            ("score 3 10", "no tasks of type 3"),
            ("finishLevel 9", "Refused with 1001"),
        ];
        using var game = AtHome();
        game.Expect("gm_cmd failed", "finish_level failed");
        var before = State(game);
        // The wrong lines run one after another in the same game, and the state is compared once
        // at the end, so a failure there may come from any of them.
        foreach (var (line, answer) in wrong)
        {
            Run(game, line);
            var said = DebugConsole.Current!.Output.ToList()[^1];
            Assert.Equal("error", said.Kind);
            Assert.Contains(answer, said.Text);
        }
        Assert.Equal(before, State(game));
    }

    [Fact]
    public void Client_and_server_agree_after_every_command()
    {
        var last = TableManager.GetConfig().MaxLevel;
        (string Line, int Stage)[] steps =
        [
            ("l 15", 15), ("l 6", 6), ("finishLevel 6", 7), ("finishLevels 0.1 11", 11), ("ac 500", 11), ("di 1100001 7", 11),
            ("aas", 11), ($"l {last}", last), ($"l {last + 2}", last), ("l 30", 30),
        ];
        using var game = AtHome();
        // The steps build on each other. After "l 6" stage 6 is the current one, "finishLevel 6"
        // wins it and leads to 7, and the commands for coins and items leave the stage at 11.
        foreach (var (line, stage) in steps)
        {
            Run(game, line);
            Assert.Equal(stage, Player.CurrentLevel.Value);
            game.OnServer(saved =>
            {
                // The current stage alone can't tell whether the last one is won, as "l" with last
                // and with last + 2 both end at last. So the server's cleared stage is held
                // against the client's IsLevelCompleted as well.
                Assert.Equal((stage, saved.ClearedLevel == last), (saved.CurrentLevel, Player.IsLevelCompleted));
                Assert.Equal(saved.Bag.Count(Coins), Player.CoinCount);
            });
        }

        Run(game, "rf pve");
        // Places with ID 0 are empty. Single demands that exactly one place in the whole formation
        // is taken.
        game.OnServer(saved => Assert.Equal(Militia,
            saved.Formations[(int)FormationType.Pve].Row.SelectMany(row => row.Col).Single(place => place.ID != 0).TempID));
    }

    [Fact]
    public void A_test_battle_gives_the_camp_back()
    {
        using var game = AtHome();
        Run(game, "tl 2");
        Assert.Equal(Battle.Instance.World.RedSides.Count, Battle.Instance.World.BlueSides.Count);
        foreach (var line in (string[])["hf", "ca", "cr", "ds", "dvfx", "srpoff", "lineup"]) Run(game, line);
        BattleWays.Leave();
        game.UntilHome();
        game.Until(() => ConfigParam.Instance.campSwitch);
    }

    static TestGame AtHome()
    {
        var game = TestGame.AtHome(clearedLevels: 4);
        game.Developer = true;
        // The switch is set before this new start because the running game was begun without a
        // console.
        game.StartAgain();
        game.UntilHome();
        return game;
    }

    /// <summary>
    /// Two seconds are played after the line, since some commands are answered only by the server
    /// and their result would not be there yet.
    /// </summary>
    static void Run(TestGame game, string line)
    {
        DebugConsole.Current!.Run(line);
        game.Play(seconds: 2);
    }

    static string State(TestGame game)
    {
        // The saved player goes in as a whole, so a change in any saved field shows without being
        // named here.
        var saved = game.Read(player => Convert.ToBase64String(player.Save()));
        return $"{Player.CurrentLevel.Value} {Player.CoinCount} {Time.Scale} {I18N.Instance.CurrentLanguage} "
            + $"{UIManager.Instance.CurrentStackTop.Name} {ConfigParam.Instance.campSwitch} {saved}";
    }
}
