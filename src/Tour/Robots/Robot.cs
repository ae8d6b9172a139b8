using System.Numerics;
using OrvEngine;

namespace OrvTour;

/// <summary>Plays by itself, one sitting after another, and checks after each that the game is still sound.</summary>
/// <param name="seed">Decides every choice of the robot.</param>
abstract class Robot(int seed) : Playthrough
{
    const int MostMovesHome = 400, MovesTold = 12;

    // Rewards that are still being shown have reached the bag by then.
    const double SecondsToSettle = 5;

    // Before that stage there is no home page.
    protected const int FirstStageAtHome = 3;

    static readonly string[] sWaysOut =
    [
        "btnQuit", "skipBtn", "okBtn", "getBtn", "claimBtn", "closeBtn", "backBtn", "homeBtn", "leftBtn", "rightBtn",
        "buttonList3",
    ];

    readonly Queue<string> mLastMoves = new();
    readonly Dictionary<(string Name, int X, int Y), int> mPresses = [];
    double mClockSetAt;
    int mSitting;

    /// <summary>Something went wrong. The robot goes on with its next sitting.</summary>
    public event Action<string>? Found;

    /// <summary>The forms that have been shown.</summary>
    public HashSet<string> Visited { get; } = [];

    /// <summary>What the server has refused, and after which moves. That is no fault, but the screen has offered it.</summary>
    public SortedDictionary<string, string> Refusals { get; } = [];

    public TimeSpan Played { get; private set; }

    protected Random Chance { get; } = new(seed);

    /// <summary>It needs no further sitting.</summary>
    protected virtual bool IsDone => false;

    string LastMoves => $"Last moves: {string.Join("; ", mLastMoves)}";

    protected static bool IsAtHome => Front is HomePage && IsLoggedIn
        && Hands.WithinReach().Contains("fightBtn");

    /// <summary>Begins with so many won stages, or with a new account where there are none.</summary>
    public void Run(int clearedLevels, int sittings)
    {
        if (clearedLevels > 0)
        {
            Prepare(clearedLevels, army: true);
            Change(Equip);
        }
        else
        {
            StartServer();
            OpenClient();
        }
        StartClient();
        TakeSittings(sittings);
    }

    /// <summary>Begins at a stop of a walk, wherever that lies.</summary>
    public void Run(Walk walk, string stop, int sittings)
    {
        walk.HandOver(Venue, stop, TakeOver);
        Server.Maintain(window: null);
        // On a walk the two clocks go their own ways.
        PlayerProxy.Instance.SetServerTime(Clock.Now.ToUnixTimeMilliseconds());
        mClockSetAt = Time.RealNow;
        TakeSittings(sittings);
    }

    /// <summary>Changes a prepared account before its first sitting.</summary>
    protected virtual void Equip(OrvServer.Player player) { }

    /// <summary>Plays from the loading screen on, and may stop anywhere.</summary>
    protected abstract void Sit();

    /// <summary>How long the robot stays away after a sitting.</summary>
    protected abstract TimeSpan Absence();

    /// <summary>Notes a move and lets time go by, on the server's clock too.</summary>
    protected void After(string move, double seconds)
    {
        Visited.UnionWith(Scenes.FindAll<UIBase>().Select(form => form.GetType().Name));
        mLastMoves.Enqueue($"{Front?.GetType().Name ?? "no form"}: {move}");
        if (mLastMoves.Count > MovesTold) mLastMoves.Dequeue();
        Play(seconds);
        var passed = TimeSpan.FromSeconds(Time.RealNow - mClockSetAt);
        mClockSetAt = Time.RealNow;
        Played += passed;
        Clock.Now += passed;
        TellProblems();
    }

    /// <summary>The machine sleeps, or its clock is set. As in a window, the client's time follows it forwards only.</summary>
    protected void MoveClock(TimeSpan jump)
    {
        Clock.JumpTo(Clock.Now + jump);
        var passed = Math.Max(0, jump.TotalSeconds);
        mClockSetAt += passed;
        Frames.Run(GameHost.FrameSeconds, passed);
    }

    /// <summary>Ends the program with its server and starts it again. A killed one sends nothing that it had put off.</summary>
    protected void Restart(TimeSpan later, bool killed)
    {
        if (!killed) Host.TakeLeave();
        CloseClient();
        StopServer();
        Clock.Now += later;
        StartServer();
        OpenClient();
        StartClient();
        mClockSetAt = Time.RealNow;
    }

    protected static string NameOf(Component control) =>
        $"{control.Object.GetInParents<UIBase>()?.GetType().Name}/{control.Name}";

    /// <summary>
    /// Presses the control within reach that has been pressed least, or the robot would hardly get past the first pages. Null
    /// where there is none.
    /// </summary>
    /// <param name="reluctance">A control counts as pressed so many times more.</param>
    protected Component? PressLeastUsed(Func<Component, double> reluctance)
    {
        var pressed = PressAny(control => reluctance(control) + mPresses.GetValueOrDefault(KeyOf(control)));
        if (pressed != null) mPresses[KeyOf(pressed)] = mPresses.GetValueOrDefault(KeyOf(pressed)) + 1;
        return pressed;
    }

    protected Vector2 AnyPixel() => Screen.Size * new Vector2(Chance.NextSingle(), Chance.NextSingle());

    /// <summary>Finds the way home from wherever the robot is, and compares the bag with the server's there.</summary>
    protected void CheckAtHome()
    {
        GoHome();
        CompareBags();
    }

    static string PathOf(Transform? thing) => thing == null ? "" : $"{PathOf(thing.Parent)}/{thing.Name}";

    // Presses one of the controls within reach: the first in the order of this rank. Null where there is none.
    static Component? PressAny(Func<Component, double> rank) => Scenes.FindAll<Component>()
        .Where(part => part is IPointerClick).OrderBy(rank).FirstOrDefault(part => Hands.Press(part.Transform));

    // Tabs and tiles share their names, so the place tells them apart.
    static (string Name, int X, int Y) KeyOf(Component control) =>
        (NameOf(control), (int)control.Transform.Position.X, (int)control.Transform.Position.Y);

    void TakeSittings(int count)
    {
        for (var sitting = 1; sitting <= count; sitting++)
        {
            TakeSitting(sitting);
            if (sitting == count || IsDone) return;
            Restart(Absence(), killed: false);
        }
    }

    // A complaint is told with the moves that led to it.
    void TellProblems()
    {
        foreach (var problem in TakeProblems())
            if (problem.Contains(" failed with ")) Refusals.TryAdd(problem, LastMoves);
            else Report(problem);
    }

    protected void Report(string fault) => Found?.Invoke($"Sitting {mSitting}: {fault}{Environment.NewLine}{LastMoves}");

    void TakeSitting(int number)
    {
        mSitting = number;
        try
        {
            Sit();
            CheckAtHome();
        }
        catch (Exception fault)
        {
            Report(fault is PlaythroughException ? fault.Message : fault.ToString());
            lock (Problems) Problems.RemoveAll(problem => problem.Contains(fault.Message));
        }
        TellProblems();
    }

    void GoHome()
    {
        var newcomer = new Newcomer(this) { Hurries = true };
        for (var moves = 0; !IsAtHome; moves++)
        {
            if (moves == MostMovesHome)
                throw Failure($"No way leads home. In front lies {PathOf(PointerEvents.HitAt(Screen.Size / 2)?.Transform)}.");
            var isLed = Front != null && (Guide.Running != null || PlayerProxy.Instance.CurrentLevel.Value < FirstStageAtHome);
            if (isLed && Chance.Next(4) > 0) newcomer.Move();
            else if (Chance.Next(3) == 0) Input.FeedKeyUp("Escape");
            else if (Chance.Next(8) == 0) Hands.TapPixel(AnyPixel());
            else if (Chance.Next(4) == 0 || !sWaysOut.OrderBy(_ => Chance.Next()).Any(name => Hands.Press(name)))
                PressAny(_ => Chance.NextDouble());
            After("looks for home", seconds: 1);
        }
    }

    void CompareBags()
    {
        After("rests", SecondsToSettle);
        var faults = Bags.Differences(ServersBag());
        if (faults.Count > 0) throw new PlaythroughException($"The bag is not the server's: {string.Join(", ", faults)}.");
    }
}
