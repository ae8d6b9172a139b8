using Com;
using Google.Protobuf;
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
    readonly Calendar mCalendar;
    readonly Dictionary<long, (Player Player, byte[] Saved)> mPlayers = [];
    readonly Dictionary<long, GivenAnswers> mGivenAnswers = []; // by user
    readonly List<byte[]> mPushes = [];
    readonly HashSet<string> mUnknownKeys = [];
    string? mLastTickFault; // would else be logged every second

    /// <param name="features">The kinds of handlers; all of this program unless they are given.</param>
    public Game(SaveFile save, ServedTables tables, GameServerOptions options, IEnumerable<Type>? features = null)
    {
        mRules = tables.Rules;
        mSave = save;
        mOptions = options;
        Levels = new LevelFiles(options.ContentFolder);
        Tokens = new TokenKey(save);
        (Roster, News) = (tables.Roster, tables.News);
        Content = new ContentHost(tables.Package, options);
        HotTexts = new HotTexts(this);
        Clock = new GameClock(options.Clock);
        mHandlers = new HandlerTable(this, features ?? HandlerTable.AllKinds);
        mCalendar = new Calendar(Clock, mHandlers);
    }

    /// <summary>Host and port under which its server is reached.</summary>
    public string Address { get; set; } = "";

    public TokenKey Tokens { get; }
    public LevelFiles Levels { get; }
    public Roster Roster { get; }
    public IReadOnlyList<Notice> News { get; }
    public ContentHost Content { get; }
    public HotTexts HotTexts { get; }
    public GameClock Clock { get; }
    public Random Chance => mOptions.Chance;
    public bool Developer => mOptions.Developer;
    public long Now => Clock.Now;
    public IReadOnlyList<Handlers> Features => mHandlers.Features;

    /// <summary>While it is, the client hears no pushes: the reply to its login tells it all.</summary>
    public bool IsLoggingIn { get; private set; }

    public T Feature<T>() where T : Handlers => mHandlers.Feature<T>();

    public IEnumerable<MarkedMethod<TMark>> Marked<TMark>() where TMark : Attribute => mHandlers.Marked<TMark>();

    public void Push(string key, IMessage message)
    {
        if (!IsLoggingIn) mPushes.Add(Frame(key, message));
    }

    /// <summary>The frames to send back: pushes first, then the reply.</summary>
    /// <exception cref="UnsavedException">There is no answer.</exception>
    public IReadOnlyList<byte[]> Answer(long userId, ReadOnlyMemory<byte> request)
    {
        var header = HeaderParseWrapper.Parser.ParseFrom(request.Span).WsHeader ?? new WSHeader();
        var key = $"{header.Module}-{header.Sub}";
        lock (mOneAtATime)
        {
            var given = mGivenAnswers.GetValueOrDefault(userId) ?? (mGivenAnswers[userId] = new());
            if (given.Find(header.Number) is { } repeated) return [repeated];
            if (mHandlers.Find(key) is not { } handler)
            {
                var problem = $"No handler for {LogText.Of(key)}";
                if (mUnknownKeys.Count < MostUnknownKeys && mUnknownKeys.Add(problem)) mOptions.Log(problem);
                return [Error(header, ErrorCode.InvalidRequest, problem)];
            }
            var frames = new List<byte[]>();
            try
            {
                IsLoggingIn = key == LoginHandlers.Key;
                var before = Known(userId).Saved;
                var reply = Frame(header, Serve(userId, frames, player => handler(player, request)));
                if (IsLoggingIn) given.NoteLogin();
                // What has changed nothing is simply answered anew.
                if (Known(userId).Saved != before) given.Keep(header.Number, reply, Now);
                return [.. frames, reply];
            }
            catch (Refusal refusal)
            {
                var reply = Error(header, refusal.Code, refusal.Message);
                given.Keep(header.Number, reply, Now);
                return [.. frames, reply];
            }
            catch (InvalidProtocolBufferException fault)
            {
                return [.. frames, Error(header, ErrorCode.InvalidRequest, fault.Message)];
            }
            catch (Exception fault) when (fault is not UnsavedException)
            {
                mOptions.Log($"{key} failed: {fault}");
                return [.. frames, Error(header, ErrorCode.ServerFault, "The request failed")];
            }
            finally
            {
                IsLoggingIn = false;
            }
        }
    }

    /// <summary>Runs one request after what has come due, and adds the pushes of both; a failed request has none.</summary>
    public T Serve<T>(long userId, List<byte[]> pushes, Func<Player, T> request)
    {
        lock (mOneAtATime)
        {
            if (Known(userId).Player.IsDeleted) throw new Refusal(ErrorCode.AccountDeleted);
            using var present = HoldTimeOf(userId);
            pushes.AddRange(Advance(userId));
            mPushes.Clear();
            var reply = Change(userId, player =>
            {
                var reply = request(player);
                mHandlers.Settle(player);
                return reply;
            });
            pushes.AddRange(mPushes);
            return reply;
        }
    }

    /// <summary>Lets happen what has come due for a connected player; the frames are the pushes that tell of it.</summary>
    public IReadOnlyList<byte[]> Tick(long userId)
    {
        lock (mOneAtATime)
        {
            try
            {
                using var present = HoldTimeOf(userId);
                return Advance(userId);
            }
            catch (Exception fault) when (fault is not UnsavedException)
            {
                if (fault.Message != mLastTickFault) mOptions.Log($"A tick failed: {fault}");
                mLastTickFault = fault.Message;
                return [];
            }
        }
    }

    /// <summary>Whether the player's client has to log in again to learn the time.</summary>
    public bool IsOutOfStep(long userId)
    {
        lock (mOneAtATime) return Clock.IsOutOfStep(userId);
    }

    /// <summary>Works on one player while no request changes them.</summary>
    public T With<T>(long userId, Func<Player, T> change)
    {
        lock (mOneAtATime)
        {
            using var present = HoldTimeOf(userId);
            return Change(userId, change);
        }
    }

    /// <summary>The player has left; the next login reads them from disk.</summary>
    public void Logout(long userId)
    {
        lock (mOneAtATime)
        {
            try
            {
                if (mSave.Holds(userId)) With(userId, player => player.LogoutTime = Now);
            }
            catch (UnsavedException)
            {
                // The player's last change tells the time as well.
            }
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

    // A change of its own, so that no refusal undoes it.
    List<byte[]> Advance(long userId)
    {
        using var rules = TableManager.Use(mRules);
        if (!mCalendar.IsDue(Known(userId).Player)) return [];
        mPushes.Clear();
        return Change<List<byte[]>>(userId, player =>
        {
            mCalendar.Advance(player);
            mHandlers.Settle(player);
            return [.. mPushes];
        });
    }

    GameClock.Held HoldTimeOf(long userId) => Clock.HoldAt(Clock.Read(Known(userId).Player));

    (Player Player, byte[] Saved) Known(long userId)
    {
        if (mPlayers.TryGetValue(userId, out var known)) return known;
        var loaded = mSave.LoadPlayer(userId);
        return mPlayers[userId] = (Player.Load(userId, loaded), loaded);
    }

    // What a failed change did in memory is forgotten with the player's object.
    T Change<T>(long userId, Func<Player, T> change)
    {
        using var rules = TableManager.Use(mRules);
        var (player, saved) = Known(userId);
        mPlayers.Remove(userId);
        var result = change(player);
        if (player.IsDeleted) mSave.DeleteAccount(userId);
        else if (!player.Save().AsSpan().SequenceEqual(saved))
        {
            player.SavedAt = Now;
            saved = player.Save();
            mSave.StorePlayer(userId, saved);
        }
        mPlayers.Add(userId, (player, saved));
        return result;
    }
}
