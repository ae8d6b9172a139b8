using Com;
using Google.Protobuf;

namespace OrvServer;

/// <summary>
/// The game without its network. It answers one request at a time, and an answer exists only after its change is on disk.
/// </summary>
sealed class Game : IDisposable
{
    readonly Lock mOneAtATime = new();
    readonly SaveFile mSave;
    readonly TimeProvider mClock;
    readonly Action<string> mLog;
    readonly HandlerTable mHandlers;
    readonly Dictionary<long, Player> mPlayers = [];
    readonly List<byte[]> mPushes = [];
    readonly HashSet<string> mUnknownKeys = [];

    public Game(SaveFile save, TimeProvider clock, Action<string> log)
    {
        mSave = save;
        mClock = clock;
        mLog = log;
        Tokens = new TokenKey(save);
        mHandlers = new HandlerTable(this);
    }

    public TokenKey Tokens { get; }
    public long Now => mClock.GetUtcNow().ToUnixTimeMilliseconds();

    public void Push(string key, IMessage message) => mPushes.Add(Frame(key, message));

    // The frames to send back: pushes first, then the reply.
    public IReadOnlyList<byte[]> Answer(long userId, ReadOnlyMemory<byte> request)
    {
        var header = HeaderParseWrapper.Parser.ParseFrom(request.Span).WsHeader ?? new WSHeader();
        var key = $"{header.Module}-{header.Sub}";
        lock (mOneAtATime)
        {
            // A client drops the connection over an unanswered request, and any reply may consist of its header alone.
            if (mHandlers.Find(key) is not { } handler)
            {
                if (mUnknownKeys.Count < 1000 && mUnknownKeys.Add(key)) mLog($"No handler for {key}");
                return [Frame(header)];
            }
            try
            {
                mPushes.Clear();
                var reply = Change(userId, player => handler(player, request));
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
                mLog($"{key} failed: {fault}");
                return [Error(header, ErrorCode.ServerFault, "The request failed")];
            }
        }
    }

    public void Logout(long userId)
    {
        lock (mOneAtATime) Change(userId, player => player.LogoutTime = Now);
    }

    /// <summary>Works on the accounts while no request changes them.</summary>
    public T WithAccounts<T>(Func<SaveFile, T> action)
    {
        lock (mOneAtATime) return action(mSave);
    }

    public void WithAccounts(Action<SaveFile> action)
    {
        lock (mOneAtATime) action(mSave);
    }

    public void Dispose()
    {
        lock (mOneAtATime) mSave.Dispose();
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
        if (!mPlayers.Remove(userId, out var player)) player = Player.Load(userId, mSave.LoadPlayer(userId));
        var result = change(player);
        mSave.StorePlayer(userId, player.Save());
        mPlayers.Add(userId, player);
        return result;
    }
}
