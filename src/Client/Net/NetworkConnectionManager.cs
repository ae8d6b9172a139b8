using Account;
using Com;
using Google.Protobuf;
using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>The one connection to the game server, and who we are there.</summary>
public sealed partial class NetworkConnectionManager : Singleton<NetworkConnectionManager>
{
    const int HEART_CD = 60, TIMEOUT = 20, SecondsBeforeReconnect = 3;

    readonly List<IDisposable> mDisposables = [];
    IDisposable? mReconnecting;
    IWebSocket? mWebSocket;

    NetworkConnectionManager()
    {
        mRetry = new(this, canClose: false);
        mRetryOrClose = new(this, canClose: true);
    }

    public enum AuthFailCode { None, Ban, FullDisk }

    /// <summary>What to do when the connection has ended; gets the reason.</summary>
    public Action<string>? onSocketClosed { get; set; }

    /// <summary>What to do with an error reply; gets its key.</summary>
    public Action<string, CommonRes>? onLogicError { get; set; }

    /// <summary>Makes connections; tests put in their own.</summary>
    public Func<string, IWebSocket?> CreateWebSocket { get; set; } = Network.CreateWebSocket;

    public bool SocketConnected { get; private set; }

    public bool SocketConnecting { get; private set; }

    public bool SocketClosing { get; private set; }

    /// <summary>The player's data of this connection stand.</summary>
    public bool UserLogined { get; set; }

    /// <summary>The player's data are on their way, and they won't know what is sent meanwhile.</summary>
    public bool LoggingIn => SocketConnected && !UserLogined;

    /// <summary>The player was in the game when the connection ended.</summary>
    public bool NeedListenerThisDisconnect { get; private set; }

    /// <summary>The last connection ended because the server could not save.</summary>
    public bool EndedByFullDisk { get; private set; }

    /// <summary>Nothing more is sent until the next connection stands.</summary>
    public bool CloseSendMessage { get; set; }

    public bool autoRetryConnectWhenDisconnect { get; set; } = true;

    /// <summary>Connections lost since one stood or the server was asked how it is.</summary>
    public int RetryCount { get; set; }

    /// <summary>Public key of the server, with which tokens are written.</summary>
    public string TokenKey { get; private set; } = "";

    /// <summary>Which servers there are.</summary>
    public ServerListConfig serverConfig { get; } = ConfigAssetManager.Instance.GetServerConfig("ServerList");

    /// <summary>Where to ask which server to join.</summary>
    public string server_main_origin_address { get; private set; } = "";

    public string server_main_address { get; private set; } = "";

    public string server_socket_address { get; private set; } = "";

    public void Init()
    {
        AccountManager.Instance.Init();
        TokenKey = serverConfig.GetTokenKey(GameVersion.Env);
        InitOriginServerList(serverConfig.GetServerAddrByName(GameVersion.Env), Global.IsProduction());
    }

    /// <summary>Another server of the list; the port counts for test servers only.</summary>
    public void ChooseServer(string name, int port)
    {
        TokenKey = serverConfig.GetTokenKey(name);
        InitOriginServerList(serverConfig.GetServerAddress(name, port), serverConfig.IsSecure(name));
    }

    public void InitOriginServerList(string address, bool useHttps)
    {
        SetServerInfo(address, useHttps);
        server_main_origin_address = server_main_address;
    }

    public void SetServerInfo(string address, bool useHttps)
    {
        server_main_address = (useHttps ? "https://" : "http://") + address;
        server_socket_address = (useHttps ? "wss://" : "ws://") + address + "/ws";
    }

    /// <summary>Tells the server who we are and gets a session for it.</summary>
    public void StartAuth(Action AuthSuc, Action<AuthFailCode, object> AuthFailed)
    {
        var request = new C2S_Auth
        {
            Social = AccountManager.Instance.GetBindSocialName(),
            SocialID = AccountManager.Instance.GetBindSocialId(),
            Token = JWTInstance.Instance.EnCode(PlatformUtilBase.GetUdid()),
        };
        Network.SendHttpAuthProtocol(server_main_address + "/account/auth", request,
            body => ReceiveAuthResult(ProtobufUtils.Unmarshal<S2C_Auth>(body), AuthSuc, AuthFailed),
            (code, reason) => AuthFailed(
                code == InitNetworkCommand.CODE_CANNOT_SAVE ? AuthFailCode.FullDisk : AuthFailCode.None, reason));
    }

    public void BuildWebSocket()
    {
        if (SocketConnecting || SocketConnected) return;
        if (CreateWebSocket(BuildWebSocketLink(server_socket_address, Global.UserId, Global.Session)) is not { } socket) return;
        mWebSocket = socket;
        SocketConnecting = true;
        socket.Opened += () => IfCurrent(Opened);
        socket.Received += frame => IfCurrent(() => ReceiveMessage(frame));
        socket.Closed += reason => IfCurrent(() => Closed(reason));
        socket.Connect();

        // An old connection may end long after the next one stands.
        void IfCurrent(Action action)
        {
            if (mWebSocket == socket) action();
        }
    }

    public static string BuildWebSocketLink(string url, string userId, string session)
    {
        (string Name, string Value)[] query =
        [
            ("userid", userId), ("session", session), ("clientId", PlatformUtilBase.GetUdid()), ("gv", GameVersion.MAIN),
            ("version", GameVersion.GetCurrentVersionCode().ToString()), ("platform", PlatformUtilBase.GetPlatform()),
            ("type", "octet"),
        ];
        return url + "?" + string.Join("&", query.Select(part => part.Name + "=" + Uri.EscapeDataString(part.Value)));
    }

    /// <summary>Connects again in a moment, unless that was switched off.</summary>
    public void StartRetryAuto()
    {
        if (!autoRetryConnectWhenDisconnect) return;
        mReconnecting?.Dispose();
        mReconnecting = RealTimer.After(SecondsBeforeReconnect, () =>
        {
            if (SocketClosing) StartRetryAuto();
            else if (autoRetryConnectWhenDisconnect) BuildWebSocket();
        });
    }

    public void CloseWebSocket() => mWebSocket?.Close();

    /// <summary>The same, and nothing more is sent until it has closed.</summary>
    public void CloseWebSocketAsync()
    {
        SocketClosing = true;
        CloseWebSocket();
    }

    /// <summary>The server lets nobody in: neither send nor connect. No reply will come, so nothing waits for one.</summary>
    public void DoWhenServerMaintain()
    {
        CloseSendMessage = true;
        autoRetryConnectWhenDisconnect = false;
        RetryCount = 0;
        mRetry.Withdraw();
        mRetryOrClose.Withdraw();
        Notify(ApplicationFacade.HIDE_SCREEN_LOADING);
    }

    /// <summary>Ends the connection without a word to anybody; the next start makes everything anew.</summary>
    public void ReInit()
    {
        var socket = mWebSocket;
        mWebSocket = null;
        socket?.Close();
        mReconnecting?.Dispose();
        DisposeTimerEvent();
        onSocketClosed = null;
        onLogicError = null;
        SocketConnected = SocketConnecting = SocketClosing = UserLogined = CloseSendMessage = false;
        autoRetryConnectWhenDisconnect = true;
        AwaitNothing();
        mRequestedRecordDic.Clear();
        mPopupRetryAndShowLoadingList.Clear();
    }

    public override void Dispose()
    {
        ReInit();
        CloseSendMessage = true; // for timers that still know this connection
        base.Dispose();
    }

    static void ReceiveAuthResult(S2C_Auth reply, Action succeeded, Action<AuthFailCode, object> failed)
    {
        if (reply.BanInfo != null)
        {
            failed(AuthFailCode.Ban, reply.BanInfo);
            return;
        }
        if (reply.UserID == "" || reply.Session == "")
        {
            failed(AuthFailCode.None, "s2cAuthError" + reply.UserID + reply.Session);
            return;
        }
        Global.UserId = reply.UserID;
        Global.Session = reply.Session;
        Global.ABTestID = reply.ABtest?.Groups.GetValueOrDefault("1")?.Group ?? 0;
        AccountManager.Instance.IsSocialUser = reply.IsSocialUser;
        if (!reply.IsSocialUser) AccountManager.Instance.ClearLocalBindData(null);
        succeeded();
    }

    void Opened()
    {
        CloseSendMessage = false;
        autoRetryConnectWhenDisconnect = true;
        SocketConnected = true;
        SocketConnecting = SocketClosing = EndedByFullDisk = false;
        RetryCount = 0;
        SetTimerDetect();
        PlayerProxy.Instance.Login();
    }

    void Closed(string reason)
    {
        mWebSocket = null;
        NeedListenerThisDisconnect = UserLogined;
        EndedByFullDisk = InitNetworkCommand.GetNetworkCode(reason) == InitNetworkCommand.CODE_CANNOT_SAVE;
        SocketConnected = SocketConnecting = SocketClosing = UserLogined = false;
        DisposeTimerEvent();
        AwaitNothing();
        onSocketClosed?.Invoke(reason);
    }

    void AwaitNothing()
    {
        foreach (var record in mRequestedRecordDic.Values.SelectMany(waiting => waiting)) record.Awaited?.Dispose();
    }

    void ReceiveMessage(byte[] frame)
    {
        var player = PlayerProxy.Instance;
        try
        {
            var envelope = WSCommonRes.Parser.ParseFrom(frame);
            if (envelope.WsHeader is not { } header) return;
            player.KnowsReply = header.IsKnown;
            if (envelope.Common == null) ProtocolDispatcher.Instance.HandleProtocol(header.Module, header.Sub, frame);
            else HandleError($"{header.Module}-{header.Sub}", envelope.Common);
        }
        catch (InvalidProtocolBufferException unreadable)
        {
            Log.Warn($"A message of the server is unreadable: {unreadable.Message}");
        }
        finally
        {
            player.KnowsReply = false;
        }
    }

    void HandleError(string key, CommonRes commonRes)
    {
        if (mRequestedRecordDic.TryGetValue(key, out var waiting) && waiting.TryPeek(out var record)) record.Awaited?.Dispose();
        onLogicError?.Invoke(key, commonRes);
    }

    // In real time: a request that covers a paused fight would else wait for ever, and in a fast one not long enough.
    void SetTimerDetect()
    {
        DisposeTimerEvent();
        mDisposables.Add(RealTimer.Every(HEART_CD, Breathe));
        mDisposables.Add(RealTimer.Every(1, Watch));
    }

    void DisposeTimerEvent()
    {
        foreach (var timer in mDisposables) timer.Dispose();
        mDisposables.Clear();
    }

    static void Breathe() =>
        Request.Send(new C2S_Breath { Token = JWTInstance.Instance.EnBreathCode() }, "base-breath", Sending.Background);

    // A server that leaves a request unanswered is as good as gone.
    void Watch()
    {
        if (SocketClosing) return;
        foreach (var record in mRequestedRecordDic.Values.SelectMany(waiting => waiting))
            if (record.UpdateTick() > TIMEOUT)
            {
                CloseWebSocketAsync();
                return;
            }
    }
}
