/*
 * Flips the player's switches and raises counters whose values live in UserDataManager, not in the
 * proxy. Switch and Count take the change as a delegate, apply it to the current object, then save
 * that object whole. The fold state of the side buttons goes another way: a cached field, stored
 * under its own key.
 */
using OrvEngine;

namespace OrvGame;

// Switches and counters of this machine. Each change is saved at once.
public sealed partial class PlayerProxy
{
    bool mRightSideBtnShowOrHide = true;

    public bool MusicOn => Settings.MUsicOn.Value;
    public bool SoundOn => Settings.SoundOn;
    public bool NotificationOn => Settings.NotificationOn;
    public bool VibrateOn => Settings.VibrateOn;
    public bool BattleEffectOn => Settings.BattleEffectOn;

    static UserDataManager Saved => UserDataManager.Instance;

    /// <summary>
    /// Looked up at each use, since loading may replace the object; a kept reference would then
    /// change the old one.
    /// </summary>
    static SettingData Settings => Saved.SettingData;

    /// <summary>
    /// The music switch is reactive: its subscribers, which pause or resume the music, run before
    /// the save.
    /// </summary>
    public void NotifyMusicOn() => Switch(settings => settings.MUsicOn.Value ^= true);
    public void NotifySoundOn() => Switch(settings => settings.SoundOn ^= true);
    public void NotifyNotificationOn() => Switch(settings => settings.NotificationOn ^= true);
    public void NotifyVibrateOn() => Switch(settings => settings.VibrateOn ^= true);
    public void NotifyBattleEffectOn() => Switch(settings => settings.BattleEffectOn ^= true);

    /// <summary>Whether the buttons at the right edge of the home page are unfolded.</summary>
    public bool GetHomeRightSideBtnsShow() => mRightSideBtnShowOrHide;

    public bool LoadHomeRightSideBtnsShow()
    {
        var save = GameHost.Current.Save;
        if (!save.Has(GameConstant.HOME_RIGHTSIDE_SAVE_KEY)) save.Set(GameConstant.HOME_RIGHTSIDE_SAVE_KEY, true);
        return mRightSideBtnShowOrHide = save.Get(GameConstant.HOME_RIGHTSIDE_SAVE_KEY, true);
    }

    /// <summary>
    /// Flips the cached field, so load first: with false saved and the field still true, this
    /// stores false again.
    /// </summary>
    public void ChangeHomeRightSideBtnsShow() =>
        GameHost.Current.Save.Set(GameConstant.HOME_RIGHTSIDE_SAVE_KEY, mRightSideBtnShowOrHide ^= true);

    public static void AddPlayTime(long seconds) => Count(data => data.TimeData.NewPhrasePlaySeconds += seconds);

    public void AddLevelRVTimes() => Count(data => data.LevelRvTimes++);

    static void Switch(Action<SettingData> change)
    {
        change(Settings);
        Saved.SaveSettingDataToLocal();
    }

    /// <summary>
    /// Until UserDataManager.Init has run, the change stays in memory, as SaveUserData then writes
    /// nothing.
    /// </summary>
    static void Count(Action<UserData> change)
    {
        change(Saved.UserData);
        Saved.SaveUserData();
    }
}
