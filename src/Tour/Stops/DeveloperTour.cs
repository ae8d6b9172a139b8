/*
 * Tries out the debug console, the bench and a test battle. Developer is set before AtHome in each
 * scenario, so that the console's button is there once the home page shows. Enter gives each line
 * a second to take effect.
 */
namespace OrvTour;

/// <summary>The debug console, and a battle that only it can start.</summary>
sealed class DeveloperTour : Tour
{
    public void Console()
    {
        Developer = true;
        // Announces the error that the line "ai 5 1" causes further down.
        Expect("There is no item 5");
        AtHome(clearedLevels: 4);
        See<HomePage>();
        Press("consoleBtn");
        // Lines that work are mixed with ones that can't, such as "ac much", which has a word
        // where a number belongs.
        string[] lines = ["help skip", "l 25", "ac 5000", "ac much", "ai 5 1", "lang 99", "warp 9", "s1"];
        foreach (var line in lines) Enter(line);
        // Typed without Return, so the line is still waiting in the input.
        Type("timescale 2");
        See<DebugConsole>();
        Press("helpBtn");
        See<DebugConsole>("Help");
        Tap(550, 110); // the second tab
        See<DebugConsole>("Log");
        Press("closeBtn");
    }

    public void Bench()
    {
        Developer = true;
        AtHome(clearedLevels: 4);
        Press("consoleBtn");
        Enter("bench");
        Press("moveBtn");
        Press("attack");
        See<BenchUI>(after: .4);
        Play(6); // until the doubling number has reached the last suffix
        Press("consoleBtn");
        Enter("numbers");
        Enter("battery");
        See<DebugConsole>();
    }

    public void TestBattle()
    {
        Developer = true;
        AtHome(clearedLevels: 20);
        Press("consoleBtn");
        Enter("tl 3");
        See<MainBattleUI>(after: 3);
    }

    void Enter(string line)
    {
        Type(line);
        Key("Return");
        Play(1);
    }
}
