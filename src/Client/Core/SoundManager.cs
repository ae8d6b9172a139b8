using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>Plays the music and the sound effects, each named by the address of its clip.</summary>
public sealed class SoundManager : ComponentSingleton<SoundManager>
{
    const float FadeFrom = 0.1f, FadePerSecond = 0.6f;

    readonly List<(string Path, ISoundVoice Voice)> mPlaying = [];
    ISoundVoice? mMusic;
    string mMusicPath = "";
    float mMusicVolume;
    bool mMuted;

    /// <summary>Plays a clip to its end, or until it is stopped when it loops. On request, never twice at once.</summary>
    public void PlaySound(string path, bool loop = false, float volume = 1, bool onceAtSameTime = false)
    {
        if (path == "" || onceAtSameTime && mPlaying.Exists(playing => playing.Path == path)) return;
        if (GameHost.Current.Sound.Play(path, loop, volume) is { } voice) mPlaying.Add((path, voice));
    }

    public void StopSound(string path)
    {
        foreach (var (_, voice) in mPlaying.Where(playing => playing.Path == path)) voice.Stop();
        mPlaying.RemoveAll(playing => playing.Path == path);
    }

    /// <summary>Starts music from its beginning; it grows louder within one and a half seconds.</summary>
    public void PlayBackgroundMusic(string path)
    {
        mMusic?.Stop();
        (mMusicPath, mMusicVolume, mMuted) = (path, FadeFrom, false);
        mMusic = GameHost.Current.Sound.Play(path, loop: true, mMusicVolume);
    }

    /// <summary>Silent music goes on.</summary>
    public void MuteBackgroundMusic(bool mute)
    {
        mMuted = mute;
        ShowVolume();
    }

    public void ResumeBackgroundMusic(string usual)
    {
        if (mMusicPath == "") PlayBackgroundMusic(usual);
        else MuteBackgroundMusic(false);
    }

    protected override void OnUpdate()
    {
        mPlaying.RemoveAll(playing => !playing.Voice.Playing);
        if (mMusicVolume >= 1) return;
        mMusicVolume = MathF.Min(1, mMusicVolume + FadePerSecond * Time.RealDelta);
        ShowVolume();
    }

    protected override void OnDestroyed()
    {
        foreach (var (_, voice) in mPlaying) voice.Stop();
        mMusic?.Stop();
        base.OnDestroyed();
    }

    void ShowVolume()
    {
        if (mMusic != null) mMusic.Volume = mMuted ? 0 : mMusicVolume;
    }
}
