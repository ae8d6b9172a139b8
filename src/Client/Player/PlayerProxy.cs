using Account;
using OrvEngine;
using R3;
using static OrvGame.GameDay;

namespace OrvGame;

/// <summary>What we know of the player: who it is, how far the road is won, and what the bag holds.</summary>
[RegisteredProxy(1)]
public sealed partial class PlayerProxy : Proxy<PlayerProxy>
{
    public const string LoginKey = "account-login";

    readonly List<int> mSavedCourse = [];
    readonly List<IDisposable> disposables = [];
    readonly List<Action<S2C_Login>> mLoginReaders = [];

    public string UserId { get; set; } = "";

    /// <summary>What the player has paid in all, in dollars.</summary>
    public float IapAmtall { get; set; }

    /// <summary>The bound wallet; empty when there is none.</summary>
    public string WallectAddress { get; set; } = "";

    public bool HasWallet => WallectAddress != "";

    /// <summary>The content version that the servers expect.</summary>
    public string OTAVersion { get; set; } = "";

    /// <summary>Digest and size of the player's data tables, as the servers know them.</summary>
    public string TableMd5Value { get; set; } = "";

    /// <summary>The stage that is fought next. Its id is 11010000 more.</summary>
    public ReactiveProperty<int> CurrentLevel { get; } = new(1);

    /// <summary>The last stage is won.</summary>
    public bool IsLevelCompleted { get; set; }

    /// <summary>The last stage that is won.</summary>
    public int ClearedLevel => CurrentLevel.Value - (IsLevelCompleted ? 0 : 1);

    /// <summary>When the account was made, in seconds since 1970.</summary>
    public long createTime { get; private set; }

    /// <summary>Days that the account is old.</summary>
    public int dayAge { get; private set; }

    public OfflineRewardData OfflineRewardData { get; } = new();

    public override void OnRemove() => Clear();

    /// <summary>Lets a feature take its share of each login reply, before the bag is filled; in the order of calling.</summary>
    public void ReadLogin(Action<S2C_Login> reader) => mLoginReaders.Add(reader);

    /// <summary>The player has paid this many dollars more.</summary>
    public void UpdateIapAmtAll(float purchasePrice) => IapAmtall += purchasePrice;

    public void AddSavedCourse(int entityId) => mSavedCourse.Add(entityId);

    public bool IsGuideCompleted(int entityId) => mSavedCourse.Contains(entityId);

    /// <summary>Asks for the player's data; the first request on each connection.</summary>
    public void Login() =>
        Request.Send(new C2S_Login { StoreAdId = PlatformUtilBase.GetAdid(), Language = $"{I18N.Instance.CurrentLanguage}" },
            LoginKey, Sending.Background);

    public void LoginSuccessed(S2C_Login login)
    {
        var userData = login.UserData;
        Clear();
        NetworkConnectionManager.Instance.UserLogined = true;
        UserId = userData.UserID;
        AccountDeletion.Settle(UserId);
        IapAmtall = float.TryParse(userData.IapAmtAll, out var paid) ? paid : 0;
        WallectAddress = userData.WalletAddress;
        mSavedCourse.AddRange(userData.CourseIDs);
        createTime = userData.CreateTime;
        dayAge = userData.DayAge;
        SetServerTime(login.ServerTS);
        SetLevel(userData.Level + 1);
        UnlockSystemHelper.Init();
        UserDataManager.Instance.LoadUserDataFromLocalByID();
        AccountDeletion.TellApart(UserId, createTime);
        RestoreVideosAtDawn();
        SoldierBoxData.HandleSoldierBoxData(userData.Chest);
        foreach (var reader in mLoginReaders) Faults.Guard(reader, read => read(login));
        MergeBags(userData.Items, setCurrencyAnimationData: false, tryAddSoldiersToFormation: false);
        AccountManager.Instance.ReadLogin(userData.Social);
        Notify(Commands.SYSTEM_BOARD_CAST);
        CaculateReStartTimeStamp();
        ResetNftItemRefreshTime();
        I18N.Instance.SetLanguageVersion(login.LanguageVersion);
        TrackingManager.TrackOtherJustLogin();
        CountLoginDays(userData.LastLoginTime);
        Notify(ApplicationFacade.HOME_UPDATE_TARNSTONE_NUM);
        Notify(ApplicationFacade.HOME_UPDATE_COIN_NUM);
        Notify(ApplicationFacade.HOME_UPDATE_DIA_NUM);
        Notify(ApplicationFacade.CARD_PAGE_REFLASH_NFT_HEROLIST);
        if (userData.LogoutTime == Never || userData.LastLoginTime / Day != login.ServerTS / Day) TrackingSnapshots();
        TrackingManager.Instance.Channel.CalibrateTime(login.ServerTS);
        HandleWhenLoginSuccessedFinish();
    }

    // The first login of a day lengthens the row of days, or begins a new one when a day was left out.
    void CountLoginDays(long lastLoginTime)
    {
        var days = GetTimeStamp() / Day - lastLoginTime / Day;
        var times = Saved.UserData.ContinuousLoginTimes;
        if (times != 0 && days < 1) return;
        Saved.UserData.ContinuousLoginTimes = times != 0 && days == 1 ? times + 1 : 1;
        Saved.UserData.FirstTimeData.IsThisDayFirstPayLoged = false;
        TrackingManager.TrackOtherLogin(Saved.UserData.ContinuousLoginTimes);
        TrackingManager.TrackOtherDailyLogin();
    }

    // Once a day: what the bag holds.
    void TrackingSnapshots()
    {
        const int SmallThings = 12, GreatThings = 13;
        var tracking = TrackingManager.Instance;
        foreach (var item in mItemList.Values)
            if (ItemHelper.GetItemType(item.TempID) is SmallThings or GreatThings)
                tracking.TrackingItemsSnapshot(item.TempID, item.Count);
        tracking.TrackingSoldierSnapshot([.. mItemList.Values.Select(item => item.TempID)
            .Where(id => ItemHelper.GetItemType(id) == ItemHelper.ITEM_TYPE_SOLDIER)]);
        foreach (var hero in GetItemListByType(ItemHelper.ITEM_TYPE_HERO))
            tracking.TrackingHeroSnapshot(hero.TempID, hero.Level, 1);
    }

    void HandleWhenLoginSuccessedFinish()
    {
        TrackingManager.Instance.Login();
        HelpDesk.Instance.Login(UserId);
        LoadingDataProxy.Instance.LoginSuccess();
        CampManager.Instance.HandleLogin();
        // Only changes are told, not the value that the login brought.
        disposables.Add(Observable.EveryValueChanged(this, player => player.CurrentLevel.Value).Skip(1)
            .Subscribe(_ => Notify(Commands.LEVEL_UP_LISTENTER_COMMAND)));
        NetworkConnectionManager.Instance.AutoSendSavedRequestMessages();
        C2STaskEventCollectorForLogin();
        if (ApplicationFacade.Instance.State != GlobalState.Loading) ContentVersionManager.CheckOTANeedUpgrade();
    }

    internal void SetLevel(int level)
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
}
