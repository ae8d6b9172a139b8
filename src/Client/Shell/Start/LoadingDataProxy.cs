using System.Collections;
using System.Globalization;
using Account;
using Google.Protobuf;
using OrvEngine;

namespace OrvGame;

/// <summary>Leads from the first picture to the main screens: server, tables, connection, login.</summary>
public sealed class LoadingDataProxy : Proxy<LoadingDataProxy>
{
    // Shares of the loading bar; together they fill it.
    const float Begun = .2f, ServerChosen = .2f, LoggedIn = .2f, Answered = .2f;

    const int SecondsBeforeRetry = 3;

    // The wallet's heroes, and the announcements.
    const int RequestsAfterLogin = 2;

    bool localTableInited;
    int mLogins;

    public enum State { Check, UpdateAb, Login }

    public override string ProxyName => "loadingDataProxy";

    public State LoadingState { get; private set; }

    /// <summary>What must be asked after a login has been answered.</summary>
    public bool ServerResponseCompleted { get; private set; }

    /// <summary>The steps of a content update. A start queues none: it plays what is installed.</summary>
    public TaskManager TaskManager { get; } = new();

    static NetworkConnectionManager Connection => NetworkConnectionManager.Instance;

    public void Load()
    {
        I18N.Instance.LoadLocalString();
        if (!PlatformUtilBase.IsSupportCurrentDevice())
        {
            NetworkDialogs.AskToQuit("ui_common_desc_nonsupport");
            return;
        }
        if (GameBoot.TakeNotice() is { } notice)
            NetworkDialogs.Show(ConfirmationVO.Notice(notice.Text, FindServer, closeClickBg: false));
        else FindServer();
    }

    /// <summary>Asks which server to join. A failure that nobody takes asks the player to try again.</summary>
    public void GetServerList(Action<S2C_ServerList> callback, Action<string>? failCallback = null)
    {
        var request = new C2S_ServerList
        {
            Platform = PlatformUtilBase.GetPlatform(),
            GameVersion = GameVersion.MAIN,
            OtaPlatform = Assets.GetPlatformForBundles(),
            OtaClientVersion = GameVersion.OTA_VERSION,
            Channel = GameVersion.CHANNEL,
            Language = I18N.Instance.CurrentLanguage.ToString(),
        };
        Ask<S2C_ServerList>("server_list", request, reply =>
        {
            var leadsOn = reply.State == ServerState.Maintain || reply.IsForceUpgrade || reply.GameAddress != "";
            if (!leadsOn || !Enum.IsDefined(reply.State)) return false;
            callback(reply);
            return true;
        }, failCallback);
    }

    /// <summary>Asks which content and which data tables are the latest for a group of players.</summary>
    public void GetOtaAndTableVersion(string abGroup, Action<S2C_GetServerDataVersion> callback,
        Action<string>? failCallback = null)
    {
        var request = new C2S_GetServerDataVersion
        {
            OtaPlatform = Assets.GetPlatformForBundles(), OtaClientVersion = GameVersion.OTA_VERSION, AbGroup = abGroup,
        };
        Ask<S2C_GetServerDataVersion>("get_server_data_version", request, reply =>
        {
            callback(reply);
            return true;
        }, failCallback);
    }

    /// <summary>Advances the steps of a content update, once a frame, until none is left.</summary>
    public IEnumerator UpdateTaskManager()
    {
        while (!TaskManager.IsCompleted)
        {
            TaskManager.Update();
            yield return null;
        }
    }

    public void GetServerListInternal() => GetServerList(HandleServerListCallback);

    /// <summary>This program is too old for the server. There is no way past this dialog.</summary>
    public void HandleForceUpgrade(string url) => NetworkDialogs.Show(new(I18N.T("ui_common_update_tips_02"),
        I18N.T("ui_common_update_tips_01"), ConfirmationVO.ButtonMask.Right, null, () => NativeManager.GotoShopToUpgrade(url), "",
        I18N.T("ui_common_update_btn_02"))
    {
        closeWhenClickRightBtn = false,
        closeClickBg = false,
    });

    /// <summary>Tells of a maintenance. While loading, the player may ask again; later the game begins anew.</summary>
    public void HandleServerMaintain(ServerMaintainInfo maintainInfo)
    {
        var content = maintainInfo.Message != ""
            ? maintainInfo.Message.Replace("\\n", "\n")
            : I18N.T("ui_common_update_tips_06",
                ("num1", ClockTime(maintainInfo.StartAt)), ("num2", ClockTime(maintainInfo.EndAt)));
        var facade = ApplicationFacade.Instance;
        var dialog = new ConfirmationVO(content, I18N.T("ui_common_update_tips_05"), ConfirmationVO.ButtonMask.Right, null, () =>
        {
            if (facade.State != GlobalState.Loading) Notify(Commands.RESTART_GAME);
            else RealTimer.After(SecondsBeforeRetry, GetServerListInternal);
        }, "", I18N.T("ui_common_btn_retry"))
        {
            closeClickBg = false,
        };
        if (facade.State == GlobalState.Loading) Notify(ApplicationFacade.SHOW_SERVER_MAINTAIN, dialog);
        else UIManager.Instance.ShowUI<ServerMaintainUI>(dialog);

        static string ClockTime(long time) =>
            DateTimeOffset.FromUnixTimeMilliseconds(time).ToString("HH:mm", CultureInfo.InvariantCulture) + "UTC";
    }

    /// <summary>Everything that the game is made of is there: the main container is made, and we sign in.</summary>
    public void InitAssetBundleCompleted()
    {
        // It must stand before anybody can log in: what follows a login runs on it.
        if (LoadingState == State.Login) StartAuth();
        else PoolSystem.Instance.LoadAsyncWhenEnterGame(PrepareLogin);
    }

    /// <summary>Proves who we are, and connects.</summary>
    public void StartAuth() => Connection.StartAuth(AuthSucceed,
        (why, problem) => AuthFailed(why, problem, StartAuth, SecondsBeforeRetry));

    /// <summary>The same once more, after the connection broke before loading was done.</summary>
    public void StartAuthWhenSocketDisconnectOnLoading() => Connection.StartAuth(AuthSucceed,
        (why, problem) => AuthFailed(why, problem, StartAuthWhenSocketDisconnectOnLoading, secondsBeforeRetry: 0));

    /// <summary>The player's data stand. After each login the same questions follow.</summary>
    public void LoginSuccess()
    {
        ServerResponseCompleted = false;
        I18N.Instance.LoadIfExistOrDownload();
        TrackingManager.Instance.TrackingGuide(Funnel.LoggedIn);
        AddProgress(LoggedIn);
        var (login, unanswered) = (++mLogins, RequestsAfterLogin);
        StagedRequests.Send(() =>
        {
            if (ApplicationFacade.Instance.State == GlobalState.Loading) StagedRequests.AskForHome();
            CardPageDataProxy.AskAtLogin(CountAnswer);
            AnnouncementProxy.Instance.GetNewAnnouncement(Sending.Background, _ => CountAnswer());
        });
        UIManager.Instance.Renew();

        void CountAnswer()
        {
            if (login != mLogins) return; // asked on a connection that has gone
            ServerResponseCompleted = --unanswered == 0;
            if (ServerResponseCompleted) Notify(Commands.SEND_REQUEST_AFTER_ENTERHOME);
            AddProgress(Answered);
        }
    }

    void FindServer()
    {
        Notify(Commands.INIT_NETWORK_COMMAND);
        AddProgress(Begun);
        // Developers choose among their servers; everybody else has one.
        if (Global.IsProduction() || Connection.serverConfig.ServerList.Count < 2) GetServerListInternal();
        else Notify(ApplicationFacade.SHOW_SERVER_LIST);
    }

    void HandleServerListCallback(S2C_ServerList reply)
    {
        ReStartGameCommand.ENV = GameVersion.Env;
        if (reply.State == ServerState.Maintain) HandleServerMaintain(reply.MaintainInfo ?? new());
        else if (reply.IsForceUpgrade) HandleForceUpgrade(reply.UpgradeURL);
        else
        {
            PlayerProxy.Instance.OTAVersion = reply.OtaServerVersion;
            PlayerProxy.Instance.TableMd5Value = reply.TableVersion.GetValueOrDefault(Global.ABTestID, "");
            GameVersion.Env = GameVersion.ENV_OTA = reply.GameEnv != "" ? reply.GameEnv : "production";
            Connection.SetServerInfo(reply.GameAddress, Global.IsProduction());
            AddProgress(ServerChosen);
            InitAssetBundleCompleted();
        }
    }

    void PrepareLogin()
    {
        MainContainer.Spawn();
        LoadingState = State.Login;
        UserDataManager.Instance.Init();
        TrackingManager.Instance.Init();
        if (UserDataManager.Instance.IsFirstOpen())
        {
            TrackingManager.TrackOtherFirstStartLoading();
            UserDataManager.Instance.SetEverOpen();
        }
        StartAuth();
    }

    void AuthSucceed()
    {
        if (localTableInited || LoadTables()) Connection.BuildWebSocket();
    }

    bool LoadTables()
    {
        var spare = $"{ResPath.TABLETXT_PATH_PRE}/DMTableConfig{Global.ABTestID}.bytes";
        var loaded = ReadTables(() => ContentVersionManager.Instance.LoadTables(Global.ABTestID), "compressed bytes")
            || ReadTables(() => AssetLoader.LoadAsset<byte[]>(spare), "packaged asset");
        if (!loaded)
        {
            NetworkDialogs.AskToQuit("ui_common_lab_error");
            return false;
        }
        localTableInited = true;
        Global.ABLevelGroup = TableManager.GetAbTestByID(Global.ABTestID)?.LevelGroup ?? 0;
        CampManager.Instance.Init();
        GuideManager.Instance.Init();
        UnlockSystemManager.Instance.Init();
        NetworkDisconnectListener.Instance.Init();
        return true;
    }

    // False when the file is missing or damaged.
    static bool ReadTables(Func<byte[]?> load, string source)
    {
        try
        {
            if (load() is not { } tables) return false;
            TableManager.InitTableByStream(new MemoryStream(tables));
            return true;
        }
        catch (Exception damage) when (damage is InvalidDataException or ArgumentException)
        {
            Log.Error($"Load Table From {source} error: {damage.Message}");
            return false;
        }
    }

    static void AuthFailed(NetworkConnectionManager.AuthFailCode why, object problem, Action retry, int secondsBeforeRetry)
    {
        if (problem is PlayerBanInfo ban)
        {
            HandleBanInfoPopup(ban, () => RealTimer.After(secondsBeforeRetry, retry));
            return;
        }
        Log.Warn($"No session: {problem}");
        NetworkDialogs.AskToEnterAgain(why == NetworkConnectionManager.AuthFailCode.FullDisk, retry);
    }

    // The player may write to the makers of the game, or try again once the ban is over.
    static void HandleBanInfoPopup(PlayerBanInfo ban, Action retryCallback)
    {
        var remaining = ban.Remaining > int.MaxValue
            ? TimeUtils.SecTodhmsFormat(ban.Remaining) : TimeUtils.SecToHmsFormat(ban.Remaining);
        var content = I18N.T("checkout_tip1", ("num1", ban.UserId), ("num2", remaining));
        NetworkDialogs.Show(new(content, "", ConfirmationVO.ButtonMask.Both, retryCallback,
            () => NativeManager.SendEmail(ban.UserId), I18N.T("checkout_btn_ok"), I18N.T("checkout_btn_reateus"))
        {
            closeWhenClickRightBtn = false,
            closeClickBg = false,
        });
    }

    // What `take` refuses counts as no answer.
    static void Ask<TReply>(string question, IMessage request, Func<TReply, bool> take, Action<string>? failCallback)
        where TReply : IMessage<TReply>, new()
    {
        Network.FillCommonReqField(request, ignoreUserId: true);
        NetworkConnection.Instance.DoPut($"{Connection.server_main_origin_address}/account/{question}", request.ToByteArray(),
            body => Network.ReadError(body) == null && take(ProtobufUtils.Unmarshal<TReply>(body)), failCallback);
    }

    static void AddProgress(float share) =>
        Notify(ApplicationFacade.LOADING_UPDATE_PROGRESS_ADD, share);
}
