using OrvEngine;
using OrvSDK;
using R3;

namespace OrvGame;

/// <summary>Settings of this machine.</summary>
public sealed class SettingData
{
    public ReactiveProperty<bool> MUsicOn = new(true);
    public bool SoundOn = true;
}

/// <summary>What an account has seen on this machine.</summary>
public sealed class UserDataByID
{
    /// <summary>Soldiers that were won at least once.</summary>
    public List<int> SoilderIsGot = [];
}

/// <summary>The little that the client keeps by itself. Each change is saved at once.</summary>
public sealed class UserDataManager : Singleton<UserDataManager>
{
    // Everybody begins with them, so they are never news.
    const int Militia = 1110701;

    UserDataManager() { }

    public SettingData SettingData { get; private set; } = new();

    public UserDataByID UserDataByID { get; private set; } = new();

    static string AccountKey => GameConstant.USER_DATA_SAVE_KEY + PlayerProxy.Instance.UserId;

    /// <summary>Reads the settings; from now on switching the music pauses it or lets it go on.</summary>
    public void Init()
    {
        SettingData = GameHost.Current.Save.Get(GameConstant.SETTING_DATA_SAVE_KEY, SettingData);
        SettingData.MUsicOn.Skip(1).Subscribe(on => ApplicationFacade.Instance.SendNotification(
            on ? ApplicationFacade.RESUME_BGMUSIC : ApplicationFacade.PAUSE_BGMUSIC));
    }

    /// <summary>Reads what belongs to the account that has logged in.</summary>
    public void LoadUserDataFromLocalByID() => UserDataByID = GameHost.Current.Save.Get(AccountKey, new UserDataByID());

    public void SaveUserDataToLocalByID() => GameHost.Current.Save.Set(AccountKey, UserDataByID);

    public void SaveSettingDataToLocal() => GameHost.Current.Save.Set(GameConstant.SETTING_DATA_SAVE_KEY, SettingData);

    public bool SoldierNotGot(int soldierID) => soldierID != Militia && !UserDataByID.SoilderIsGot.Contains(soldierID);

    public void SoldierGotted(int soldierID)
    {
        if (UserDataByID.SoilderIsGot.Contains(soldierID)) return;
        UserDataByID.SoilderIsGot.Add(soldierID);
        SaveUserDataToLocalByID();
    }
}
