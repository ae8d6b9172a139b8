using System.Numerics;
using OrvEngine;
using OrvServer;

namespace OrvTour;

/// <summary>Something that a playthrough waited for did not happen, or the game complained.</summary>
sealed class PlaythroughException(string message) : Exception(message);

/// <summary>The whole game with a server of its own, played by pressing what is on the screen.</summary>
abstract class Playthrough : IDisposable
{
    // How long a thing may take to come within reach, in seconds of the game.
    protected const double Patience = 10;

    // A touch comes down in one frame and goes up in the next.
    protected const int TouchFrames = 2;

    const double LongestStart = 60;

    // Without news from the server, one frame goes by each time.
    static readonly TimeSpan sLongestSilence = TimeSpan.FromMilliseconds(200);

    readonly List<string> mExpected = [];
    int mPort = Ports.Free();
    string? mFolder;
    GameHost? mHost;
    bool mFailed;

    public GameServer Server { get; private set; } = null!;

    /// <summary>The server's clock stands until it is set.</summary>
    public TestClock Clock { get; private set; } = new();

    /// <summary>What the game and its server complained about.</summary>
    public List<string> Problems { get; private set; } = [];

    /// <summary>From its next start on, the client has the debug console. The server always obeys its commands.</summary>
    public bool Developer { get; set; }

    /// <summary>Holds from the client's next start on.</summary>
    public string Channel { get; set; } = GameVersion.CHANNEL_STORE;

    public Venue Venue { get; set; } = null!;

    protected string Folder => mFolder ??= Directory.CreateTempSubdirectory("dunmarch-game-").FullName;

    protected GameHost Host => mHost ?? throw new InvalidOperationException("The game has not been started.");

    PreparedAccount Account => new(Server, PlatformUtilBase.GetUdid());

    /// <summary>Presses the control of this name as soon as a finger can reach it; of several, some may be skipped.</summary>
    public void Press(string name, int skip = 0) => Touch(name, () => Hands.Press(name, skip));

    /// <summary>
    /// Presses what says these words. Whatever takes, pays, leaves or deletes something is pressed like this, so that words that
    /// were exchanged are noticed.
    /// </summary>
    public void PressWords(string words, int skip = 0) => Touch($"\"{words}\"", () => Hands.PressWords(words, skip));

    /// <summary>Presses a tab of the bottom bar.</summary>
    public void Press(MainChromeTap tab) => Press($"buttonList{(int)tab}");

    /// <summary>Presses the first thing of a kind that is within reach and fits, such as the cell of a certain item.</summary>
    public void Press<T>(Func<T, bool>? fits = null) where T : Component => Touch(typeof(T).Name,
        () => Scenes.FindAll<T>().Any(thing => fits?.Invoke(thing) != false && Hands.Press(thing.Transform)));

    /// <summary>Pulls a thing by so many canvas units, upwards for a positive y, and lets it go.</summary>
    public void Drag(string name, float x, float y, float hold = 0) => Do(() =>
    {
        Reach(name, () => Hands.Drag(name, new Vector2(x, y), hold));
        Play(hold + Hands.DragSeconds);
    });

    /// <summary>Taps a place in the coordinates of templates.</summary>
    public void Tap(float x, float y) => Do(() => Hands.Tap(new(x, y)));

    /// <summary>Taps a place of the world.</summary>
    public void Tap(Vector3 place) => Do(() =>
        Hands.TapPixel(Camera.Main?.WorldToScreen(place) ?? throw Failure($"No camera sees {place}.")));

    /// <summary>Types into the field that was pressed last.</summary>
    public void Type(string text) => Do(() =>
    {
        if (!Hands.Type(text)) throw Failure("No field takes letters.");
    });

    public void TypeInto(string field, string text)
    {
        Press(field);
        Type(text);
    }

    /// <summary>Strikes a key, such as "Escape".</summary>
    public void Key(string name) => Do(() => Input.FeedKeyUp(name));

    /// <summary>Lets so many seconds of the game go by.</summary>
    public void Play(double seconds) => RunUntil(() => false, seconds);

    /// <summary>Plays on until the condition holds, for at most this many seconds of the game.</summary>
    public void Until(Func<bool> condition, double seconds = Patience)
    {
        if (!RunUntil(condition, seconds)) throw Failure($"Nothing came of it in {seconds} s.");
    }

    /// <summary>Plays on until a form or a part of one is shown.</summary>
    public T Until<T>(double seconds = Patience) where T : Component =>
        RunUntil(Shows<T>, seconds) ? Scenes.Find<T>()! : throw Failure($"{typeof(T).Name} did not appear in {seconds} s.");

    /// <summary>Waits for what the server does unasked: the game's clock stands until news come from it.</summary>
    public void UntilServer(Func<bool> condition) => Until(() =>
    {
        if (condition()) return true;
        using var news = MainThread.AwaitOutside();
        MainThread.WaitForOutside(sLongestSilence);
        return false;
    }, seconds: 5);

    /// <summary>Waits for the home page. News that have come up by themselves are put away.</summary>
    public void UntilHome()
    {
        Until(() => Front is HomePage or AnnouncementUIPanel, LongestStart);
        // Not by its button, which the next popup may cover at any moment.
        if (Front is AnnouncementUIPanel) UIManager.Instance.CloseUI<AnnouncementUIPanel>();
    }

    /// <summary>Goes from the home page into the next stage.</summary>
    public void EnterBattle()
    {
        RateUsProxy.Instance.IsNeedPopuRate(); // late on the road, that question would take the first press
        Press("fightBtn");
        UntilArmies();
    }

    /// <summary>Waits until both armies stand. Before that, the battle screen ignores its buttons.</summary>
    public MainBattleUI UntilArmies()
    {
        Until(() => Scenes.Find<MainBattleUI>() is { SoldierLoadCompleted: true }, LongestStart);
        return Scenes.Find<MainBattleUI>()!;
    }

    public bool Shows<T>() where T : Component => Scenes.Find<T>() != null;

    /// <summary>Complaints that contain these words belong to the story. Any other is a failure at the end.</summary>
    public void Expect(params string[] words) => mExpected.AddRange(words);

    /// <summary>The server gives something to the player, who sees it come.</summary>
    public void Give(params (int Item, int Count)[] gifts)
    {
        foreach (var (item, count) in gifts) Command("add_items", item, count);
    }

    /// <summary>Sends a command of the developers' console and waits for its answer.</summary>
    public void Command(string name, params int[] numbers)
    {
        var answered = false;
        var command = new Logic.C2S_GMCmd { Cmd = name, Params = { numbers.Select(number => new Com.Param { I = number }) } };
        Request.Send<Logic.S2C_GMCmd>(command, "gm_cmd", _ => answered = true, Sending.Background);
        Until(() => answered);
    }

    /// <summary>Changes the player's record on the server. The client learns of it when it next asks.</summary>
    public void Change(Action<Player> change) => Account.Change(change);

    /// <summary>Looks something up in the player's record on the server.</summary>
    public T Read<T>(Func<Player, T> read) => Account.Read(read);

    /// <summary>A copy of what the server has in the player's bag.</summary>
    public List<Logic.Item> ServersBag() =>
        Server.Game.With(long.Parse(Global.UserId), player => player.Bag.Items.ConvertAll(item => item.Clone()));

    /// <summary>Closes the game and starts it anew, so much later.</summary>
    public void StartAgain(TimeSpan later = default)
    {
        Host.TakeLeave();
        CloseClient();
        Clock.Now += later;
        OpenClient();
        StartClient();
    }

    /// <summary>The connection breaks; what was on its way is lost.</summary>
    public void LoseConnection()
    {
        if (!long.TryParse(Global.UserId, out var player)) return;
        // The game's clock stands until the client has noticed, however busy the machine is.
        if (NetworkConnectionManager.Instance is { SocketConnected: true } connection)
        {
            var news = MainThread.AwaitOutside();
            connection.onSocketClosed += _ => news.Dispose();
        }
        Server.EndSession(player, "lost");
    }

    /// <summary>Takes the server away; the client may complain that it finds none.</summary>
    public void StopServer()
    {
        Expect("No session", Server.Address);
        Wait(() => Server.DisposeAsync().AsTask());
    }

    /// <summary>Starts the server where it was before.</summary>
    public void StartServer() => Server = Wait(() => GameServer.StartAsync(new GameServerOptions
    {
        DataFolder = Path.Combine(Folder, "server"), ContentFolder = Venue.ContentFolder, Port = mPort,
        Clock = Clock, Chance = new Random(NextSeed()), Developer = true, Log = Complain, SyncsDisk = false,
    }));

    /// <summary>Ends the game and leaves its saves in a folder, as the desktop program keeps them.</summary>
    public void LeaveIn(string dataFolder)
    {
        Host.TakeLeave();
        CloseClient();
        StopServer();
        mHost = null;
        foreach (var (part, place) in new[] { ("client", dataFolder), ("server", Path.Combine(dataFolder, "server")) })
            foreach (var file in Directory.GetFiles(Path.Combine(Folder, part), "*", SearchOption.AllDirectories))
            {
                var copy = Path.Combine(place, Path.GetRelativePath(Path.Combine(Folder, part), file));
                PrivateFiles.CreateFolder(Path.GetDirectoryName(copy)!);
                File.Copy(file, copy);
            }
        Directory.Delete(Folder, recursive: true);
    }

    /// <summary>Ends as a restart does, after which nothing may be left or go on, and nobody may have complained.</summary>
    public void Dispose()
    {
        if (mHost == null) return;
        try
        {
            if (!mFailed) CheckEnd();
        }
        finally
        {
            CloseClient();
            StopServer();
            Directory.Delete(Folder, recursive: true);
        }
    }

    // The game's thread has to stay the caller's own, so it waits here.
    protected static T Wait<T>(Func<Task<T>> work) => Task.Run(work).GetAwaiter().GetResult();

    protected static void Wait(Func<Task> work) => Task.Run(work).GetAwaiter().GetResult();

    /// <summary>Where chance begins at a start of the client or the server.</summary>
    protected virtual int NextSeed() => 1;

    /// <summary>Makes an account with this many won stages and the tutorial behind it. The client is not started yet.</summary>
    protected void Prepare(int clearedLevels, bool army)
    {
        StartServer();
        OpenClient();
        if (clearedLevels > 0) Account.Win(clearedLevels);
        else Account.PassTutorial();
        if (army) Account.LineUpArmy(Venue.ContentFolder);
    }

    /// <summary>Goes on with another's game as it stands. The other has none afterwards.</summary>
    protected void TakeOver(Playthrough other)
    {
        (Server, Clock, Problems, Channel) = (other.Server, other.Clock, other.Problems, other.Channel);
        (mPort, mFolder, mHost, other.mHost) = (other.mPort, other.mFolder, other.mHost, null);
        mExpected.AddRange(other.mExpected);
        Log.Written -= other.Note;
        Log.Written += Note;
    }

    protected void OpenClient()
    {
        // There is one host at a time: what was left by a test that broke off ends first.
        if (GameHost.Exists) GameBoot.Close(GameHost.Current);
        Log.Written += Note;
        mHost = Venue.OpenHost(Venue.OptionsFor(Path.Combine(Folder, "client"), NextSeed()));
        if (!mHost.Save.Has(I18N.KEY)) mHost.Save.Set(I18N.KEY, Venue.Language);
    }

    protected void StartClient() => GameBoot.Start(new()
    {
        ServerAddress = Server.Address, TokenKey = Server.PublicKeyXml, Developer = Developer, Channel = Channel,
    });

    protected void CloseClient()
    {
        GameBoot.Close(Host);
        Log.Written -= Note;
    }

    // The server complains from threads of its own.
    protected void Complain(string problem)
    {
        lock (Problems) Problems.Add(problem);
    }

    /// <summary>The complaints so far that nobody has expected. They are the caller's now, and no failure at the end.</summary>
    public List<string> TakeProblems()
    {
        lock (Problems)
        {
            var problems = Unexpected();
            Problems.Clear();
            return problems;
        }
    }

    protected PlaythroughException Failure(string what)
    {
        mFailed = true;
        var shown = string.Join(", ", Scenes.FindAll<UIBase>().Select(form => form.GetType().Name));
        return new(string.Join(Environment.NewLine,
            [what, .. Unexpected(), $"Shown: {shown}.", $"Within reach: {string.Join(", ", Hands.WithinReach())}."]));
    }

    bool RunUntil(Func<bool> condition, double seconds)
    {
        // An exception of the game is the better news than whatever the end would find after it.
        var failedBefore = mFailed;
        mFailed = true;
        var end = Time.RealNow + seconds;
        bool holds;
        while (!(holds = condition()) && Time.RealNow < end && !Host.Quitting)
        {
            Host.Frame();
            Venue.AfterFrame?.Invoke();
        }
        mFailed = failedBefore;
        return holds;
    }

    void Touch(string name, Func<bool> touch) => Do(() => Reach(name, touch));

    void Reach(string name, Func<bool> touch)
    {
        if (!RunUntil(touch, Patience)) throw Failure($"{name} is out of reach.");
    }

    /// <summary>Does what a player does, and lets go.</summary>
    protected void Do(Action touch)
    {
        touch();
        Venue.OnTouch?.Invoke(this, () => Do(touch));
        var end = Time.Frame + TouchFrames;
        RunUntil(() => Time.Frame >= end, Patience);
    }

    void CheckEnd()
    {
        GameBoot.End();
        Host.Frame();
        Host.Frame();
        foreach (var root in Scenes.Roots) Complain($"{root.Name} outlives the game.");
        if (Frames.Waiting > 0) Complain($"{Frames.Waiting} timers, routines or tweens outlive the game.");
        if (Unexpected() is { Count: > 0 } problems) throw new PlaythroughException(string.Join(Environment.NewLine, problems));
    }

    List<string> Unexpected()
    {
        lock (Problems) return [.. Problems.Where(problem => !mExpected.Exists(problem.Contains)).Distinct()];
    }

    void Note(string kind, string line)
    {
        if (kind != "info") Complain(line);
    }
}
