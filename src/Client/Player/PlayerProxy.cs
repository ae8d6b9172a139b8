using Account;
using Logic;
using OrvSDK;
using R3;

namespace OrvGame;

/// <summary>What we know of the player: who it is, how far the road is won, and what the bag holds.</summary>
[RegisteredProxy(1)]
public sealed partial class PlayerProxy() : Proxy(NAME)
{
    public const string NAME = "PlayerProxy";

    readonly List<int> mSavedCourse = [];
    readonly List<IDisposable> disposables = [];
    readonly List<Action<S2C_Login>> mLoginReaders = [];

    public static PlayerProxy Instance => ApplicationFacade.Proxy<PlayerProxy>(NAME);

    public string UserId { get; set; } = "";

    /// <summary>What the player has paid in all, in dollars.</summary>
    public float IapAmtall { get; set; }

    /// <summary>The bound wallet; empty when there is none.</summary>
    public string WallectAddress { get; set; } = "";

    /// <summary>The content version that the servers expect.</summary>
    public string OTAVersion { get; set; } = "";

    /// <summary>The stage that is fought next. Its id is 11010000 more.</summary>
    public ReactiveProperty<int> CurrentLevel { get; } = new(1);

    /// <summary>The last stage is won.</summary>
    public bool IsLevelCompleted { get; set; }

    /// <summary>When the account was made, in seconds since 1970.</summary>
    public long createTime { get; private set; }

    /// <summary>Days that the account is old.</summary>
    public int dayAge { get; private set; }

    public OfflineRewardData OfflineRewardData { get; } = new();

    public bool MusicOn => UserDataManager.Instance.SettingData.MUsicOn.Value;

    public bool SoundOn => UserDataManager.Instance.SettingData.SoundOn;

    public override void OnRemove() => Clear();

    /// <summary>Lets a feature take its share of each login reply, before the bag is filled; in the order of calling.</summary>
    public void ReadLogin(Action<S2C_Login> reader) => mLoginReaders.Add(reader);

    public void AddSavedCourse(int entityId) => mSavedCourse.Add(entityId);

    public bool IsGuideCompleted(int entityId) => mSavedCourse.Contains(entityId);

    /// <summary>Asks for the player's data; the first request on each connection.</summary>
    public void Login() =>
        Request.Send(new C2S_Login { Language = I18N.Instance.CurrentLanguage.ToString() }, "login", module: "account");

    public void LoginSuccessed(S2C_Login login)
    {
        var userData = login.UserData;
        Clear();
        NetworkConnectionManager.Instance.UserLogined = true;
        UserId = userData.UserID;
        IapAmtall = float.TryParse(userData.IapAmtAll, out var paid) ? paid : 0;
        WallectAddress = userData.WalletAddress;
        mSavedCourse.AddRange(userData.CourseIDs);
        createTime = userData.CreateTime;
        dayAge = userData.DayAge;
        SetServerTime(login.ServerTS);
        SetLevel(userData.Level + 1);
        UserDataManager.Instance.LoadUserDataFromLocalByID();
        foreach (var read in mLoginReaders) read(login);
        MergeBags(userData.Items, setCurrencyAnimationData: false, tryAddSoldiersToFormation: false);
        SendNotification(Commands.SYSTEM_BOARD_CAST);
        CaculateReStartTimeStamp();
        SendNotification(ApplicationFacade.HOME_UPDATE_TARNSTONE_NUM);
        SendNotification(ApplicationFacade.HOME_UPDATE_COIN_NUM);
        SendNotification(ApplicationFacade.HOME_UPDATE_DIA_NUM);
        HandleWhenLoginSuccessedFinish();
    }

    void HandleWhenLoginSuccessedFinish()
    {
        LoadingDataProxy.Instance.LoginSuccess();
        CampManager.Instance.HandleLogin();
        // Only changes are told, not the value that the login brought.
        disposables.Add(Observable.EveryValueChanged(this, player => player.CurrentLevel.Value).Skip(1)
            .Subscribe(_ => SendNotification(Commands.LEVEL_UP_LISTENTER_COMMAND)));
        NetworkConnectionManager.Instance.AutoSendSavedRequestMessages();
        C2STaskEventCollectorForLogin();
    }

    void SetLevel(int level)
    {
        var last = TableManager.GetConfig().MaxLevel;
        IsLevelCompleted |= level > last;
        CurrentLevel.Value = Math.Min(level, last);
    }

    void Clear()
    {
        mItemList.Clear();
        mTemplateItemList.Clear();
        mCurrencyAddedForAnimation.Clear();
        mSavedCourse.Clear();
        foreach (var subscription in disposables) subscription.Dispose();
        disposables.Clear();
    }

    static void SendNotification(string name, object? body = null) => ApplicationFacade.Instance.SendNotification(name, body);
}
