using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>The little that the client keeps by itself. Each change is saved at once.</summary>
public sealed partial class UserDataManager : Singleton<UserDataManager>
{
    DisposableBag mDisposables;
    bool mLoaded;

    UserDataManager() { }

    public UserData UserData { get; private set; } = new();

    public UserDataByID UserDataByID { get; private set; } = new();

    public SettingData SettingData { get; private set; } = new();

    /// <summary>The time until now has been counted as played.</summary>
    public double LastPlayTime { get; private set; } = Time.RealNow;

    static SaveFile Save => GameHost.Current.Save;

    /// <summary>Reads what belongs to the machine; from now on switching the music pauses it or lets it go on.</summary>
    public void Init()
    {
        UserData = Save.Get(GameConstant.USER_DATA_SAVE_KEY, UserData);
        LoadSettingDataFromLocal();
        mLoaded = true;
        if (UserData.UserId.Value == "") UserData.UserId.Value = CommonUtils.GetMD5Hash(PlatformUtilBase.GetUdid());
        SettingData.MUsicOn.Skip(1).Subscribe(on => Notify(
            on ? ApplicationFacade.RESUME_BGMUSIC : ApplicationFacade.PAUSE_BGMUSIC)).AddTo(ref mDisposables);
    }

    public override void Dispose()
    {
        mDisposables.Dispose();
        base.Dispose();
    }

    /// <summary>What has not been read is not replaced.</summary>
    public void SaveUserData()
    {
        if (mLoaded) Save.Set(GameConstant.USER_DATA_SAVE_KEY, UserData);
    }

    /// <summary>The account is deleted: the next one begins without its past. The settings stay.</summary>
    public void Forget(string userId)
    {
        (UserData, LastPlayTime) = (new(), Time.RealNow);
        Save.Delete(GameConstant.USER_DATA_SAVE_KEY);
        Save.Delete(GameConstant.USER_DATA_SAVE_KEY + userId);
    }

    public void LoadSettingDataFromLocal() => SettingData = Save.Get(GameConstant.SETTING_DATA_SAVE_KEY, SettingData);

    public void SaveSettingDataToLocal() => Save.Set(GameConstant.SETTING_DATA_SAVE_KEY, SettingData);

    /// <summary>Reads what belongs to the account that has logged in.</summary>
    public void LoadUserDataFromLocalByID() =>
        UserDataByID = Save.Get(GameConstant.USER_DATA_SAVE_KEY + PlayerProxy.Instance.UserId, new UserDataByID());

    /// <summary>Before a login there is no account, and the machine's own record has nearly the same key.</summary>
    public void SaveUserDataToLocalByID()
    {
        var userId = PlayerProxy.Instance.UserId;
        if (userId != "") Save.Set(GameConstant.USER_DATA_SAVE_KEY + userId, UserDataByID);
    }

    /// <summary>Counts the time since it was last counted, as long as the player is a beginner.</summary>
    public void BookPlayTime()
    {
        var now = Time.RealNow;
        if (UserData.NewPlayerCardTimes < GameConstant.CARD_BAG_TIME_LIMIT) PlayerProxy.AddPlayTime((long)(now - LastPlayTime));
        LastPlayTime = now;
    }

    /// <summary>The player is back: the time away was no play.</summary>
    public void ResumePlayTime() => LastPlayTime = Time.RealNow;

    public bool IsFirstOpen() => !UserData.FirstTimeData.IsEverOpenApp;

    public void SetEverOpen() => UserData.FirstTimeData.IsEverOpenApp = true;

    public BoxData GetBoxData(UIBoxType type) => type == UIBoxType.Hero ? UserData.HBoxData : UserData.SBoxData;

    public int GetBoxRvRetainCount(UIBoxType type) => GetBoxData(type).RvRetainCount;

    public bool IsNewHero(ulong heroId) => !UserDataByID.HeroIsNew.Contains(heroId);

    public void HeroNotNew(ulong heroId) => Note(UserDataByID.HeroIsNew, heroId);

    /// <summary>The hero counts as new again.</summary>
    public void ResetNFTHeroIsNew(ulong heroId)
    {
        if (UserDataByID.HeroIsNew.Remove(heroId)) SaveUserDataToLocalByID();
    }

    public bool IsNewSoilder(int soldierId) => !UserDataByID.SoilderIsNew.Contains(soldierId);

    public void SoilderNotNew(int soldierId) => Note(UserDataByID.SoilderIsNew, soldierId);

    /// <summary>Everybody begins with militia, so they are never news.</summary>
    public bool SoldierNotGot(int soldierId) =>
        soldierId != GameConstant.FIRST_SOLDIER_ID && !UserDataByID.SoilderIsGot.Contains(soldierId);

    public void SoldierGotted(int soldierId) => Note(UserDataByID.SoilderIsGot, soldierId);

    public bool AvatarHasOpen(int id) => UserDataByID.AvatarList.Contains(id);

    public void SetAvatar(int id) => Note(UserDataByID.AvatarList, id);

    public bool SevenDayHasOpened(int day) => UserDataByID.SevenDayHasKnow.Contains(day);

    public void SevenOpenToday(int day)
    {
        Note(UserDataByID.SevenDayHasKnow, day);
        RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_LeftSidebar_Activity_SevenDay);
    }

    public bool IsFirstOpenExchangeShop(int shopId) => !UserDataByID.OpenedExchangeShopID.Contains(shopId);

    public void OpenedExchangeShop(int shopId) => Note(UserDataByID.OpenedExchangeShopID, shopId);

    public bool IsBattleLogShown(string battleId) => UserDataByID.NFTArenaBattleLog.Contains(battleId);

    public void RecordBattleLogData(string battleId) => Note(UserDataByID.NFTArenaBattleLog, battleId);

    public void ResetBattleLogData(IEnumerable<string> battleIds) =>
        Change(() => UserDataByID.NFTArenaBattleLog = [.. battleIds]);

    public int GetPassRewardPreShownRound() => UserDataByID.PassRewardPreShownRound;

    public void SetPassRewardPreShownRound(int roundId) => Change(() => UserDataByID.PassRewardPreShownRound = roundId);

    public void SetLegendArenaOpened(long seasonCode) => Change(() => UserDataByID.CurrentLegendArenaCode = seasonCode);

    public void SetGuildShopRefreshTime(long refreshTime) =>
        Change(() => UserDataByID.guildShopRefreshTimeRecord = refreshTime);

    public void RecodeVipChargeDate(int date)
    {
        if (date != UserDataByID.VipChargeRecodeDate) Change(() => UserDataByID.VipChargeRecodeDate = date);
    }

    public bool IsNewCumulativePayActivity(string activity) => !UserDataByID.OpenedCumulatives.Contains(activity);

    /// <summary>An activity is written as its kind, ":" and its end; of each kind only the latest is kept.</summary>
    public void SetCumulativePayActivity(string activity)
    {
        if (!IsNewCumulativePayActivity(activity)) return;
        var kind = activity.Split(':')[0];
        var before = UserDataByID.OpenedCumulatives.FindIndex(opened => opened.Contains(kind));
        if (before >= 0) UserDataByID.OpenedCumulatives.RemoveAt(before);
        Note(UserDataByID.OpenedCumulatives, activity);
    }

    public bool IsShownTheAnnouncement(long id) => UserDataByID.OpenedAnnouncements.Contains(id);

    public void SetShownTheAnnouncement(long id) => Note(UserDataByID.OpenedAnnouncements, id);

    /// <summary>Forgets announcements that are no longer made; it is written down with the next one that is seen.</summary>
    public void ClearUnusedAnnouncementData(IReadOnlyCollection<long> held) =>
        UserDataByID.OpenedAnnouncements.RemoveAll(id => !held.Contains(id));

    /// <summary>The player doesn't want to see these again; null takes it back.</summary>
    public void RecodeAnnouncementNotShowDate(IEnumerable<long>? announcements) => Change(() =>
    {
        UserDataByID.AnnouncementRecode = announcements != null ? 1 : 0;
        UserDataByID.AnnouncementRecodeData = [.. announcements ?? []];
    });

    public bool FlagItemIsNew(ulong flagId) => !UserDataByID.FlagItemIsNew.Contains(flagId);

    public void FlagItemNotNew(ulong flagId) => Note(UserDataByID.FlagItemIsNew, flagId);

    void Note<T>(List<T> seen, T id)
    {
        if (!seen.Contains(id)) Change(() => seen.Add(id));
    }

    void Change(Action change)
    {
        change();
        SaveUserDataToLocalByID();
    }
}
