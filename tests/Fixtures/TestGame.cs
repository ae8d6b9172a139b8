using System.Reflection;
using Google.Protobuf;
using OrvServer;
using R3;
using Task = System.Threading.Tasks.Task;

namespace OrvTests;

/// <summary>A playthrough without a window, and the mishaps that journeys put it through.</summary>
sealed class TestGame : Playthrough
{
    readonly PoorLine mLine = new();

    TestGame() => Venue = new(PackedContent.Folder) { AfterFrame = mLine.Pass };

    /// <summary>The client hears the server so many seconds late from now on.</summary>
    public double Lag
    {
        set => mLine.Lag = value;
    }

    /// <summary>Starts the game for somebody who has won this many stages; the server may be told something before.</summary>
    /// <param name="army">Lines up an army that fits the next stage, in place of the one soldier of a new player.</param>
    /// <param name="record">Changes the player's record before the client sees it.</param>
    public static TestGame Begin(
        int clearedLevels = 0, Action<GameServer>? prepare = null, bool army = false, Action<Player>? record = null)
    {
        var game = new TestGame();
        game.Prepare(clearedLevels, army);
        if (record != null) game.Change(record);
        prepare?.Invoke(game.Server);
        game.StartClient();
        return game;
    }

    /// <summary>The same as far as the home page; fewer than two won stages would lead into a battle instead.</summary>
    public static TestGame AtHome(int clearedLevels, Action<Player>? record = null, bool army = false)
    {
        var game = Begin(clearedLevels, army: army, record: record);
        game.UntilHome();
        return game;
    }

    /// <summary>Does something in the player's name without the game, as long as nobody is logged in there.</summary>
    public static void AsPlayer(GameServer server, Func<ServerClient, Task> work) => Wait(async () =>
    {
        using var player = await ServerClient.LoginAsync(server, PlatformUtilBase.GetUdid());
        await work(player);
    });

    /// <summary>Hands the player's record on the server to assertions.</summary>
    public void OnServer(Action<Player> check) => Change(check);

    public void AssertBagsAgree(int[] goods) =>
        OnServer(player => Assert.Equal(goods.Select(player.Bag.Count), goods.Select(Owned)));

    /// <summary>The server takes a request in the player's name, and the client hears nothing of it.</summary>
    public void SendUnheard(string key, IMessage request) =>
        Server.Game.Answer(long.Parse(Global.UserId), Game.Frame(key, request));

    /// <summary>The connection breaks, and the game goes on until the client has noticed.</summary>
    public void Disconnect()
    {
        LoseConnection();
        UntilServer(() => !IsLoggedIn);
    }

    /// <summary>The server takes a request that the client is about to send, and the connection breaks.</summary>
    public void LoseAnswerTo(string key, IMessage request)
    {
        SendUnheard(key, request);
        Disconnect();
    }

    /// <summary>The server takes the next request of this key, but the connection breaks before the client hears the answer.</summary>
    public void LoseAnswerTo(string key) => mLine.LosesAnswerTo = key;

    /// <summary>Says yes to the question to retry once the connection is back, and waits for what follows.</summary>
    public void RetryUntil(Func<bool> condition)
    {
        Until<ConfirmationUI>();
        Until(() => IsLoggedIn, seconds: 30);
        PressWords("Retry");
        Until(condition);
    }

    /// <summary>The server is away until the client asks whether to retry; then it is back, and the answer is yes.</summary>
    public void RetryAfterOutage()
    {
        StopServer();
        Until<ConfirmationUI>();
        StartServer();
        PressWords("Retry");
    }

    /// <summary>Puts something else in the place of what the client has saved. The game is closed meanwhile.</summary>
    public void DamageSaveFile(string text)
    {
        Expect("The save file was damaged", "is unreadable");
        CloseClient();
        File.WriteAllText(Path.Combine(Folder, "client", "save.json"), text);
        OpenClient();
        StartClient();
    }

    /// <summary>Neither client nor server can write their saves until the result is disposed of.</summary>
    public IDisposable FillDisk()
    {
        var next = Directory.CreateDirectory(Path.Combine(Folder, "client", "save.json.next"));
        SetReadOnly(true);
        return Disposable.Create(() =>
        {
            next.Delete();
            SetReadOnly(false);
        });

        void SetReadOnly(bool on) => Server.Game.WithAccounts(save =>
        {
            var execute = typeof(OrvServer.SaveFile).GetMethod("Execute", BindingFlags.Instance | BindingFlags.NonPublic)!;
            execute.Invoke(save, [$"PRAGMA query_only = {on}", Array.Empty<object>()]);
        });
    }

    /// <summary>Goes on as another installation, whose own account has won this many stages.</summary>
    public void MoveToAnotherDevice(int clearedLevels)
    {
        CloseClient();
        Directory.Delete(Path.Combine(Folder, "client"), recursive: true);
        OpenClient();
        new PreparedAccount(Server, PlatformUtilBase.GetUdid()).Win(clearedLevels);
        StartClient();
        UntilHome();
    }

    /// <summary>Nothing of the server's save can be read any more, so the game is started with a new one.</summary>
    public void LoseServersSave()
    {
        StopServer();
        Directory.Delete(Path.Combine(Folder, "server"), recursive: true);
        Clock.Now += TimeSpan.FromHours(1);
        StartServer();
        StartAgain();
    }

    /// <summary>What the stopped server has left on the disk.</summary>
    public IEnumerable<byte[]> ServerFiles() => Directory.GetFiles(Path.Combine(Folder, "server")).Select(File.ReadAllBytes);

    /// <summary>Somebody uses the same account on another machine.</summary>
    public void SignInElsewhere() => Wait(() => ServerClient.AuthAsync(Server, PlatformUtilBase.GetUdid()));
}
