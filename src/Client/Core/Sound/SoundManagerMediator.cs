/*
 * Carries sound requests from anywhere in the game to the one SoundManager. A sender passes a
 * notification, for effects with a SoundVO as its body; the table sRequests maps its name to a
 * handler, and OnRegister hooks up all of them. The player's switches are checked here, since the
 * manager knows nothing of them.
 */
namespace OrvGame;

/// <summary>A sound that somebody wants to be heard.</summary>
public sealed record SoundVO(string soundType, bool loop = false, bool onceAtSameTime = false, float volume = 1, float pitch = 1)
{
    public void Play() => Notify(ApplicationFacade.PLAY_SOUND, this);
}

/// <summary>Turns what the game asks for into sounds, as far as the player's two switches allow it.</summary>
public sealed class SoundManagerMediator(SoundManager manager) : Mediator
{
    public override string MediatorName => "SoundManager";

    public enum BackgroundMusicEnum { HomePage, FightReady }

    /// <summary>
    /// Indexed by BackgroundMusicEnum, so both must keep the same order: FightReady is 1 and takes
    /// the second clip.
    /// </summary>
    static readonly string[] MusicList = [Res.MUSIC_BACKGROUND_1, Res.MUSIC_BG_FIGHT_READY];

    static readonly Dictionary<string, Action<SoundManager, object?>> sRequests = new()
    {
        [ApplicationFacade.PLAY_SOUND] = (manager, body) =>
        {
            if (body is SoundVO vo && SoundOn) manager.PlaySound(vo.soundType, vo.loop, vo.volume, vo.onceAtSameTime, vo.pitch);
        },
        [ApplicationFacade.STOP_SOUND] = (manager, body) => manager.StopSound(body as string ?? ""),
        [ApplicationFacade.PLAY_NORMAL_CLICK] = (manager, body) =>
        {
            // Counted before the switch is checked, so clicks count with sound off too.
            MainContainer.ClickButtonTimes++;
            if (SoundOn) manager.PlaySound(body as string ?? Res.SFX_UI_CLICK_BTN);
        },
        [ApplicationFacade.PLAY_BGMUSIC] = (manager, body) =>
        {
            // The body must be the enum itself; a plain int doesn't match and is ignored.
            if (body is BackgroundMusicEnum music && MusicOn) manager.PlayBackgroundMusic(MusicList[(int)music]);
        },
        [ApplicationFacade.PAUSE_BGMUSIC] = (manager, _) => manager.MuteBackgroundMusic(true),
        [ApplicationFacade.RESUME_BGMUSIC] = (manager, _) => manager.ResumeBackgroundMusic(Res.MUSIC_BACKGROUND_1),
        [ApplicationFacade.MUTE_BGMUSIC] = (manager, body) => manager.MuteBackgroundMusic(body is true),
        [ApplicationFacade.DESTROY_SOUNDMANAGER] = (manager, _) => manager.Dispose(),
    };

    /// <summary>
    /// Read anew at each request, so a change applies from the next one.
    /// </summary>
    static bool SoundOn => UserDataManager.Instance.SettingData.SoundOn;

    static bool MusicOn => UserDataManager.Instance.SettingData.MUsicOn.Value;

    public override void OnRegister()
    {
        foreach (var (name, request) in sRequests) On<object?>(name, body => request(manager, body));
    }
}
