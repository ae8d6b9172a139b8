using OrvEngine;
using OrvGame;
using OrvServer;
using Task = System.Threading.Tasks.Task;

namespace OrvTests;

/// <summary>The whole game without a window, with a server of its own. It is played by pressing what is on the screen.</summary>
sealed class TestGame : IDisposable
{
    readonly string mFolder = Directory.CreateTempSubdirectory("dunmarch-game-").FullName;
    readonly int mPort = Ports.Free();
    HeadlessHost? mHost;

    TestGame() { }

    public GameServer Server { get; private set; } = null!;

    /// <summary>The server's clock stands until a test sets it.</summary>
    public TestClock Clock { get; } = new();

    /// <summary>What the game and its server complained about.</summary>
    public List<string> Problems { get; } = [];

    /// <summary>Starts the game for somebody who has won this many stages; the server may be told something before.</summary>
    public static TestGame Begin(int clearedLevels = 0, Action<GameServer>? prepare = null)
    {
        var game = new TestGame();
        game.StartServer();
        game.OpenClient(clearedLevels);
        prepare?.Invoke(game.Server);
        game.StartClient();
        return game;
    }

    /// <summary>The home page, after this many won stages; fewer than two would lead into a battle instead.</summary>
    public static TestGame AtHome(int clearedLevels)
    {
        var game = Begin(clearedLevels);
        game.UntilHome();
        return game;
    }

    /// <summary>Does something in the player's name without the game, as long as nobody is logged in there.</summary>
    public static void AsPlayer(GameServer server, Func<ServerClient, Task> work) => Wait(async () =>
    {
        using var player = await ServerClient.LoginAsync(server, PlatformUtilBase.GetUdid());
        await work(player);
    });

    public void Press(string name)
    {
        Until(() => Hands.Press(name), seconds: 10);
        mHost!.Frame();
        mHost.Frame();
    }

    /// <summary>Plays on until the condition holds, for at most this many seconds of the game.</summary>
    public void Until(Func<bool> condition, double seconds) =>
        Assert.True(mHost!.RunUntil(condition, seconds),
            $"Nothing came of it in {seconds} s. {string.Join(Environment.NewLine, Problems)}");

    /// <summary>The same for what the server does unasked: the game's clock stands until news come from it.</summary>
    public void UntilServer(Func<bool> condition)
    {
        using var news = MainThread.AwaitOutside();
        Until(condition, seconds: 5);
    }

    public void UntilHome() =>
        Until(() => UIManager.Instance.GetPopUpTopUIName() == typeof(HomePage).FullName, seconds: 60);

    public bool Shows<T>() where T : Component => Scenes.Find<T>() != null;

    /// <summary>Closes the game and starts it anew, as the next day would.</summary>
    public void StartAgain()
    {
        mHost!.TakeLeave();
        CloseClient();
        OpenClient(clearedLevels: 0);
        StartClient();
    }

    /// <summary>Lets so many seconds of the game go by.</summary>
    public void Play(double seconds) => mHost!.RunUntil(() => false, seconds);

    /// <summary>The connection breaks; what was on its way is lost.</summary>
    public void LoseConnection()
    {
        if (long.TryParse(Global.UserId, out var player)) Server.EndSession(player, "lost");
    }

    /// <summary>Damages what the client has saved, as a failing disk would. The game is closed meanwhile.</summary>
    public void DamageSaveFile()
    {
        CloseClient();
        File.WriteAllText(Path.Combine(mFolder, "client", "save.json"), "{ \"half a li");
        OpenClient(clearedLevels: 0);
        StartClient();
    }

    /// <summary>The server gives something to the player, who sees it come.</summary>
    public void Give(params (int Item, int Count)[] gifts)
    {
        foreach (var (item, count) in gifts)
        {
            var wanted = PlayerProxy.Instance.GetItemCountByTemplateId(item) + count;
            Request.Send(ServerClient.Command("add_items", item, count), "gm_cmd", Sending.Background);
            UntilServer(() => PlayerProxy.Instance.GetItemCountByTemplateId(item) == wanted);
        }
    }

    /// <summary>Somebody uses the same account on another machine.</summary>
    public void SignInElsewhere() => Wait(() => ServerClient.AuthAsync(Server, PlatformUtilBase.GetUdid()));

    public void StopServer() => Wait(() => Server.DisposeAsync().AsTask());

    /// <summary>Starts the server where it was before.</summary>
    public void StartServer() => Server = Wait(() => GameServer.StartAsync(new GameServerOptions
    {
        DataFolder = Path.Combine(mFolder, "server"), ContentFolder = PackedContent.Folder, Clock = Clock, Developer = true,
        Port = mPort,
    }));

    /// <summary>Each journey ends as a restart does, after which nothing may be left or go on.</summary>
    public void Dispose()
    {
        try
        {
            GameBoot.End();
            mHost!.Frame();
            mHost.Frame();
            Assert.Equal(("", 0), (string.Join(", ", Scenes.Roots.Select(root => root.Name)), Frames.Waiting));
        }
        finally
        {
            CloseClient();
            StopServer();
            Directory.Delete(mFolder, recursive: true);
        }
    }

    static async Task WinAsync(ServerClient player, int levels)
    {
        for (var level = 1; level <= levels; level++)
        {
            var result = new Logic.C2S_FinishLevel { LevelIdx = level, IsSucessed = true };
            await player.AskAsync("logic-finish_level", result, Logic.S2C_FinishLevel.Parser);
        }
    }

    void OpenClient(int clearedLevels)
    {
        Log.Written += Note;
        var data = Path.Combine(mFolder, "client");
        mHost = EngineStage.Open(new() { ContentFolder = PackedContent.Folder, DataFolder = data, Seed = 1 });
        if (clearedLevels > 0) AsPlayer(Server, player => WinAsync(player, clearedLevels));
    }

    void StartClient() => GameBoot.Start(new() { ServerAddress = Server.Address, TokenKey = Server.PublicKeyXml });

    void CloseClient()
    {
        GameBoot.Close(mHost!);
        Log.Written -= Note;
    }

    void Note(string kind, string line)
    {
        if (kind != "info") Problems.Add(line);
    }

    // The game's thread has to be the test's own, so it waits here.
    static T Wait<T>(Func<Task<T>> work) => Task.Run(work).GetAwaiter().GetResult();

    static void Wait(Func<Task> work) => Task.Run(work).GetAwaiter().GetResult();
}
