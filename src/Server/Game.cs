using Com;
using Google.Protobuf;
using Logic;
using OrvGame;
using OrvTable;

namespace OrvServer;

/// <summary>
/// The game without its network. It answers one request at a time, and an answer exists only after its change is stored.
/// </summary>
sealed class Game
{
    const int MostUnknownKeys = 1000; // that are logged

    readonly Lock mOneAtATime = new();
    readonly Table mRules;
    readonly SaveFile mSave;
    readonly GameServerOptions mOptions;
    readonly HandlerTable mHandlers;
    readonly Dictionary<long, (Player Player, byte[] Saved)> mPlayers = [];
    readonly List<byte[]> mPushes = [];
    readonly HashSet<string> mUnknownKeys = [];

    public Game(SaveFile save, Table rules, GameServerOptions options)
    {
        mRules = rules;
        mSave = save;
        mOptions = options;
        Levels = new LevelFiles(options.ContentFolder);
        Tokens = new TokenKey(save);
        mHandlers = new HandlerTable(this);
    }

    public TokenKey Tokens { get; }
    public LevelFiles Levels { get; }
    public Random Chance => mOptions.Chance;
    public bool Developer => mOptions.Developer;
    public long Now => mOptions.Clock.GetUtcNow().ToUnixTimeMilliseconds();

    public T Feature<T>() where T : Handlers => (T)Feature(typeof(T));

    public Handlers Feature(Type type) => mHandlers.Feature(type);

    public void Describe(Player player, UserData data) => mHandlers.Describe(player, data);

    public void Push(string key, IMessage message) => mPushes.Add(Frame(key, message));

    // The frames to send back: pushes first, then the reply.
    public IReadOnlyList<byte[]> Answer(long userId, ReadOnlyMemory<byte> request)
    {
        var header = HeaderParseWrapper.Parser.ParseFrom(request.Span).WsHeader ?? new WSHeader();
        var key = $"{header.Module}-{header.Sub}";
        lock (mOneAtATime)
        {
            if (mHandlers.Find(key) is not { } handler)
            {
                var problem = $"No handler for {LogText.Of(key)}";
                if (mUnknownKeys.Count < MostUnknownKeys && mUnknownKeys.Add(problem)) mOptions.Log(problem);
                return [Error(header, ErrorCode.InvalidRequest, problem)];
            }
            try
            {
                mPushes.Clear();
                var reply = Change(userId, player =>
                {
                    if (player.Today.Day != GameDay.DayOf(Now)) player.Today = new Today { Day = GameDay.DayOf(Now) };
                    var reply = handler(player, request);
                    mHandlers.Settle(player);
                    return reply;
                });
                return [.. mPushes, Frame(header, reply)];
            }
            catch (Refusal refusal)
            {
                return [Error(header, refusal.Code, refusal.Message)];
            }
            catch (InvalidProtocolBufferException fault)
            {
                return [Error(header, ErrorCode.InvalidRequest, fault.Message)];
            }
            catch (Exception fault)
            {
                mOptions.Log($"{key} failed: {fault}");
                return [Error(header, ErrorCode.ServerFault, "The request failed")];
            }
        }
    }

    /// <summary>Works on one player while no request changes them.</summary>
    public T With<T>(long userId, Func<Player, T> change)
    {
        lock (mOneAtATime) return Change(userId, change);
    }

    /// <summary>The player has left; the next login reads them from disk.</summary>
    public void Logout(long userId)
    {
        lock (mOneAtATime)
        {
            Change(userId, player => player.LogoutTime = Now);
            mPlayers.Remove(userId);
        }
    }

    /// <summary>Works on the accounts while no request changes them.</summary>
    public T WithAccounts<T>(Func<SaveFile, T> action)
    {
        using var rules = TableManager.Use(mRules);
        lock (mOneAtATime) return action(mSave);
    }

    public void WithAccounts(Action<SaveFile> action)
    {
        using var rules = TableManager.Use(mRules);
        lock (mOneAtATime) action(mSave);
    }

    public static byte[] Frame(string key, IMessage message)
    {
        var dash = key.IndexOf('-');
        return Frame(new WSHeader { Module = key[..dash], Sub = key[(dash + 1)..] }, message);
    }

    // Messages merge when their bytes are joined, so every reply gets its header without knowing its class.
    static byte[] Frame(WSHeader header, IMessage? message = null) =>
        [.. new HeaderParseWrapper { WsHeader = header }.ToByteArray(), .. message?.ToByteArray() ?? []];

    static byte[] Error(WSHeader header, ErrorCode code, string reason) =>
        Frame(header, new WSCommonRes { Common = new CommonRes { Errcode = (int)code, Errmsg = reason } });

    // What a failed change did in memory is forgotten with the player's object.
    T Change<T>(long userId, Func<Player, T> change)
    {
        using var rules = TableManager.Use(mRules);
        if (!mPlayers.Remove(userId, out var known))
        {
            var loaded = mSave.LoadPlayer(userId);
            known = (Player.Load(userId, loaded), loaded);
        }
        var result = change(known.Player);
        var changed = known.Player.Save();
        if (!changed.AsSpan().SequenceEqual(known.Saved)) mSave.StorePlayer(userId, changed);
        mPlayers.Add(userId, (known.Player, changed));
        return result;
    }
}
