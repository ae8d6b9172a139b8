using Com;
using Google.Protobuf;
using OrvServer;

namespace OrvTests;

/// <summary>The server's rules and one player of theirs, asked without a network.</summary>
sealed class ServerGame : IDisposable
{
    readonly string mFolder = Directory.CreateTempSubdirectory("dunmarch-rules-").FullName;
    readonly SaveFile mSave;
    readonly Game mGame;
    readonly long mUser;

    public ServerGame(Action<Player>? prepare = null, bool developer = false)
    {
        mSave = SaveFile.Create(Path.Combine(mFolder, "players.db"), syncsDisk: false);
        mGame = new Game(mSave, PackedContent.ServerTables.Rules, new()
        {
            DataFolder = mFolder, ContentFolder = PackedContent.Folder, Clock = Clock, Chance = new Random(7),
            Developer = developer, Log = Log.Add,
        });
        var player = Player.Begin(mGame.Now);
        prepare?.Invoke(player);
        mUser = mGame.WithAccounts(save => save.CreateAccount("device", player.Save()));
    }

    public TestClock Clock { get; } = new();
    public List<string> Log { get; } = [];

    // What came with the last answer without being asked for, by key.
    public Dictionary<string, byte[]> Pushes { get; private set; } = [];

    public Player Saved => mGame.WithAccounts(save => Player.Load(mUser, save.LoadPlayer(mUser)));

    public T Ask<T>(string key, IMessage request, MessageParser<T> parser) where T : IMessage<T>
    {
        var frame = Answer(key, request);
        Assert.Null(WSCommonRes.Parser.ParseFrom(frame).Common);
        return parser.ParseFrom(frame);
    }

    // The code of the refusal, 0 for success. A refused request changes nothing.
    public int Refusal(string key, IMessage request)
    {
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
        Pushes = frames.SkipLast(1).ToDictionary(frame => Key(frame));
        return frames[^1];
    }

    static string Key(byte[] frame)
    {
        var header = WSCommonRes.Parser.ParseFrom(frame).WsHeader;
        return $"{header.Module}-{header.Sub}";
    }
}
