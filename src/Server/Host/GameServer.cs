using System.Collections.Concurrent;
using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using Account;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace OrvServer;

/// <summary>The game's own server: one port on this machine for the account service, the game's socket and content.</summary>
public sealed class GameServer : IAsyncDisposable
{
    const int MaxPost = 64 << 10;

    // Any program on this machine can leave a request half sent, or stop reading.
    static readonly TimeSpan ClosePatience = TimeSpan.FromSeconds(1);

    readonly CancellationTokenSource mStop = new();
    readonly ConcurrentDictionary<long, GameSocket> mSockets = [];
    readonly WebApplication mHost;
    readonly SaveFolder mFolder;
    readonly Action<string> mLog;
    readonly TimeProvider mClock;
    readonly Game mGame;
    readonly AccountService mAccounts;

    GameServer(GameServerOptions options)
    {
        Task.Run(PlayerRecord.LearnFormat); // while the tables are read
        var tables = ServedTables.Load(options.ContentFolder);
        using var rules = TableManager.Use(tables.Rules);
        mLog = options.Log;
        mClock = options.Clock;
        mFolder = SaveFolder.Open(options);
        if (Recovery != null) mLog(Recovery.Message);
        try
        {
            mGame = new Game(mFolder.Save, tables, options);
        }
        catch (Exception fault) when (SaveFolder.IsDiskFault(fault))
        {
            mFolder.Dispose();
            throw SaveFolder.CannotWrite(options, fault);
        }
        mAccounts = new AccountService(mGame, this);
        mGame.HotTexts.Changed += Broadcast;
        Practice = new PracticeDesk(mGame, mAccounts, mLog);

        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.Listen(IPAddress.Loopback, options.Port);
            kestrel.Limits.MaxRequestBodySize = MaxPost;
        });
        builder.Services.AddSingleton<IHostLifetime, GuestLifetime>();
        builder.Services.Configure<HostOptions>(host => host.ShutdownTimeout = ClosePatience);
        mHost = builder.Build();
        mHost.UseWebSockets();
        mHost.Run(AnswerAsync);
    }

    /// <summary>Host and port, as a client joins them to its scheme.</summary>
    public string Address => mGame.Address;

    /// <summary>The key that clients encrypt their tokens with.</summary>
    public string PublicKeyXml => mGame.Tokens.PublicXml;

    /// <summary>Set if the save was damaged when the server started; the player has to be told.</summary>
    public SaveRecovery? Recovery => mFolder.Recovery;

    internal Game Game => mGame;

    internal PracticeDesk Practice { get; }

    /// <exception cref="ServerStartException">Its message says why not.</exception>
    public static async Task<GameServer> StartAsync(GameServerOptions options)
    {
        var server = new GameServer(options);
        try
        {
            await server.mHost.StartAsync();
            server.mGame.Address = new Uri(server.mHost.Urls.Single()).Authority;
            return server;
        }
        catch (Exception fault) when (fault is IOException or SocketException)
        {
            await server.DisposeAsync();
            throw new ServerStartException(StartFailure.CannotListen,
                "The game may not open a connection to itself on this computer; a firewall may be in the way.", fault);
        }
    }

    /// <summary>Names the device on which the save lies, so that a save which was copied there brings the account along.</summary>
    public void MoveTo(string device) => mAccounts.MoveTo(device);

    /// <summary>Asks clients to stay away until it is called with null.</summary>
    public void Maintain(ServerMaintainInfo? window)
    {
        mAccounts.Maintenance = window;
        if (window == null) return;
        Broadcast(Game.Frame("account-server_maintain",
            new S2C_ServerMaintain { State = ServerState.Maintain, MaintainInfo = window }));
    }

    /// <summary>Turns away clients below a version, and tells those of them who are connected.</summary>
    public void ForceUpgrade(Version oldest, string address = "")
    {
        mAccounts.Upgrade = new S2C_ForceUpgradeApp { MinVersion = oldest.ToString(), WebsitePackageUrl = address };
        var notice = Game.Frame("account-force_upgrade", mAccounts.Upgrade);
        foreach (var socket in mSockets.Values)
            if (mAccounts.IsTooOld(socket.GameVersion)) _ = socket.SendAsync(notice);
    }

    public void Ban(string userId, DateTimeOffset until) =>
        mAccounts.Ban(long.Parse(userId, CultureInfo.InvariantCulture), until);

    /// <summary>Offers the content of a folder that the packer has written; the result is its version.</summary>
    public string Publish(string packedFolder) => mGame.Content.Publish(packedFolder);

    /// <summary>Changes a text for all players, those who are playing included.</summary>
    public void SetHotText(string key, string language, string text) => mGame.HotTexts.Set(key, language, text);

    public async ValueTask DisposeAsync()
    {
        if (mStop.IsCancellationRequested) return; // closed before
        await mStop.CancelAsync();
        await mHost.StopAsync();
        await mHost.DisposeAsync();
        mGame.WithAccounts(_ => mFolder.Dispose()); // a request that is still served is finished first
        mStop.Dispose();
    }

    internal void EndSession(long userId, string reason)
    {
        if (mSockets.TryRemove(userId, out var socket)) _ = socket.EndAsync(reason);
    }

    void Broadcast(byte[] frame)
    {
        foreach (var socket in mSockets.Values) _ = socket.SendAsync(frame);
    }

    async Task AnswerAsync(HttpContext context)
    {
        try
        {
            if (IsFromTheGame(context.Request)) await RouteAsync(context);
            else context.Response.StatusCode = StatusCodes.Status403Forbidden;
        }
        catch (Exception fault) when (fault is not (BadHttpRequestException or WebSocketException
            or OperationCanceledException or ConnectionResetException))
        {
            mLog($"{LogText.Of(context.Request.Path)} failed: {fault}");
            if (!context.Response.HasStarted) context.Response.StatusCode = StatusCodes.Status500InternalServerError;
        }
    }

    // A page in a browser names its origin, or at least the host that it was loaded from.
    static bool IsFromTheGame(HttpRequest request) =>
        request.Headers.Origin.Count == 0 && request.Host.Host is ("127.0.0.1" or "localhost");

    async Task RouteAsync(HttpContext context)
    {
        if (context.WebSockets.IsWebSocketRequest && context.Request.Path == "/ws")
        {
            using var socket = await context.WebSockets.AcceptWebSocketAsync();
            await PlayAsync(socket, context.Request.Query);
            return;
        }
        if (context.Request.Path == SocialPortrait.Path)
        {
            await context.Response.Body.WriteAsync(SocialPortrait.Draw(context.Request.Query["hash"].ToString()));
            return;
        }
        if (HttpMethods.IsGet(context.Request.Method) || HttpMethods.IsHead(context.Request.Method))
        {
            await SendFileAsync(context);
            return;
        }
        using var body = new MemoryStream();
        await context.Request.Body.CopyToAsync(body, context.RequestAborted);
        string path = context.Request.Path;
        var answer = path.StartsWith(PracticeWire.Path, StringComparison.Ordinal)
            ? await PractiseAsync(path, body.ToArray())
            : mAccounts.Answer(path, body.ToArray());
        await context.Response.Body.WriteAsync(answer);
    }

    async Task SendFileAsync(HttpContext context)
    {
        if (mGame.Content.FileAt(context.Request.Path.Value ?? "") is { } file)
            await Results.File(file, enableRangeProcessing: true).ExecuteAsync(context);
        else context.Response.StatusCode = StatusCodes.Status404NotFound;
    }

    async Task<byte[]> PractiseAsync(string path, byte[] body)
    {
        var (answer, userId, pushes) = Practice.Answer(path, body);
        if (mSockets.TryGetValue(userId, out var socket))
            foreach (var push in pushes) await socket.SendAsync(push);
        return answer;
    }

    async Task PlayAsync(WebSocket socket, IQueryCollection query)
    {
        _ = long.TryParse(query["userid"], NumberStyles.None, CultureInfo.InvariantCulture, out var userId);
        var player = new GameSocket(socket, mGame, userId, mClock) { GameVersion = query["gv"].ToString() };
        if (Admit(player, userId, query["session"].ToString()) is { } reason)
        {
            await player.EndAsync(reason);
            return;
        }
        try
        {
            await player.RunAsync(mStop.Token);
        }
        catch (Exception lost) when (lost is WebSocketException or OperationCanceledException or IOException)
        {
            // Clients vanish; their next login finds everything in place.
        }
        finally
        {
            mSockets.TryRemove(new KeyValuePair<long, GameSocket>(userId, player));
            if (!mSockets.ContainsKey(userId)) mGame.Logout(userId);
        }
    }

    // Null if the socket is now the player's only one, else the word that ends it. No auth or ban comes between the steps.
    string? Admit(GameSocket player, long userId, string session) => mGame.WithAccounts(_ =>
    {
        if (mAccounts.WhyNot(userId, session) is { } reason) return reason;
        EndSession(userId, AccountService.SessionExpired);
        mSockets[userId] = player;
        return null;
    });
}
