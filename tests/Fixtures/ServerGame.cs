using Account;
using Com;
using Google.Protobuf;
using OrvServer;

namespace OrvTests;

/// <summary>The server's rules and one player of theirs, asked without a network.</summary>
sealed class ServerGame : IDisposable
{
    readonly string mFolder = Directory.CreateTempSubdirectory("dunmarch-rules-").FullName;
    readonly SaveFile mSave;
    readonly Func<Game> mStart;
    readonly long mUser;
    Game mGame;

    // "With" adds handlers of a test's own to those of the game.
    public ServerGame(Action<Player>? prepare = null, bool developer = false, Type[]? with = null)
    {
        mSave = SaveFile.Create(Path.Combine(mFolder, "players.db"), syncsDisk: false);
        mStart = () => new Game(mSave, PackedContent.ServerTables, new()
        {
            DataFolder = mFolder, ContentFolder = PackedContent.Folder, Clock = Clock, Chance = new Random(7),
            Developer = developer, Log = Log.Add,
        }, [.. HandlerTable.AllKinds, .. with ?? []]);
        mGame = mStart();
        var player = Player.Begin(mGame.Now);
        prepare?.Invoke(player);
        mUser = mGame.WithAccounts(save => save.CreateAccount("device", player.Save()));
    }

    public Game Game => mGame;
    public TestClock Clock { get; } = new();
    public List<string> Log { get; } = [];

    // What came with the last answer without being asked for, by key; of several the last.
    public Dictionary<string, byte[]> Pushes { get; private set; } = [];

    public Player Saved => mGame.WithAccounts(save => Player.Load(mUser, save.LoadPlayer(mUser)));

    public T Feature<T>() where T : Handlers => mGame.Feature<T>();

    /// <summary>The player leaves, and the program is started anew.</summary>
    public void Restart()
    {
        mGame.Logout(mUser);
        mGame = mStart();
    }

    /// <summary>Lets time go by while the player is connected.</summary>
    public void Wait(TimeSpan time)
    {
        Clock.Now += time;
        Hear(mGame.Tick(mUser));
    }

    /// <summary>Works on the player as a request does, after what has come due.</summary>
    public T Do<T>(Func<Player, T> change)
    {
        Wait(TimeSpan.Zero);
        return mGame.With(mUser, change);
    }

    public void Do(Action<Player> change) => Do(player =>
    {
        change(player);
        return player;
    });

    public S2C_Login Login() => Ask("account-login", new C2S_Login(), S2C_Login.Parser);

    /// <summary>A command of the developers' console with its numbers.</summary>
    public void Command(string name, params int[] numbers) =>
        Ask("logic-gm_cmd", ServerClient.Command(name, numbers), Logic.S2C_GMCmd.Parser);

    public T Ask<T>(string key, IMessage request, MessageParser<T> parser) where T : IMessage<T>
    {
        var frame = Answer(key, request);
        Assert.Null(WSCommonRes.Parser.ParseFrom(frame).Common);
        return parser.ParseFrom(frame);
    }

    // The code of the refusal, 0 for success. A refused request changes nothing.
    public int Refusal(string key, IMessage request)
    {
        mGame.Tick(mUser);
        var before = Saved.Save();
        var error = WSCommonRes.Parser.ParseFrom(Answer(key, request)).Common;
        if (error != null) Assert.Equal(before, Saved.Save());
        return error?.Errcode ?? 0;
    }

    public IReadOnlyList<byte[]> Answer(ReadOnlyMemory<byte> frame) => mGame.Answer(mUser, frame);

    public void Dispose()
    {
        mSave.Dispose();
        Directory.Delete(mFolder, recursive: true);
    }

    byte[] Answer(string key, IMessage request)
    {
        var frames = Answer(Game.Frame(key, request));
        Hear(frames.SkipLast(1));
        return frames[^1];
    }

    void Hear(IEnumerable<byte[]> pushes) => Pushes = pushes.GroupBy(Key).ToDictionary(same => same.Key, same => same.Last());

    static string Key(byte[] frame)
    {
        var header = WSCommonRes.Parser.ParseFrom(frame).WsHeader;
        return $"{header.Module}-{header.Sub}";
    }
}
