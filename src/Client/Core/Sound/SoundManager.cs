using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Plays the music and the sound effects, each named by the address of its clip.</summary>
public sealed class SoundManager : ComponentSingleton<SoundManager>
{
    const float FadeFrom = 0.1f, FadePerSecond = 0.6f;

    // So near to the camera a sound has its whole volume; twice as far it has half.
    const float FullVolumeWithin = 10;

    readonly List<(string Path, ISoundVoice Voice, float? Repeats, Action<string>? Finished)> mPlaying = [];
    readonly List<(ISoundVoice Voice, float Volume, Transform Target)> mTracking = [];
    ISoundVoice? mMusic;
    string mMusicPath = "";
    float mMusicVolume;
    bool mMuted;

    /// <summary>Plays a clip to its end, or until it is stopped when it loops. On request, never twice at once.</summary>
    /// <param name="finished">Is told the path when it has ended, however that came.</param>
    /// <returns>None where nothing plays.</returns>
    public ISoundVoice? PlaySound(string path, bool loop = false, float volume = 1, bool onceAtSameTime = false, float pitch = 1,
        Action<string>? finished = null)
    {
        if (path == "" || onceAtSameTime && IsUnderWay(path)) return null;
        if (GameHost.Current.Sound.Play(path, loop, volume) is { } voice)
        {
            voice.Pitch = pitch;
            mPlaying.Add((path, voice, loop ? volume : null, finished));
            return voice;
        }
        finished?.Invoke(path);
        return null;
    }

    /// <summary>Plays a clip as the camera hears it from a place of the world.</summary>
    public ISoundVoice? PlaySoundPositioned(string path, Vector3 position, float volume = 1, float pitch = 1,
        Action<string>? finished = null)
    {
        var voice = PlaySound(path, volume: 0, pitch: pitch, finished: finished);
        if (voice != null) Place(voice, volume, position);
        return voice;
    }

    /// <summary>The same from a thing that moves. When that is gone, the sound stays as it was.</summary>
    public ISoundVoice? PlaySoundPositioned(string path, Transform target, float volume = 1, float pitch = 1,
        Action<string>? finished = null)
    {
        var voice = PlaySoundPositioned(path, target.Position, volume, pitch, finished);
        if (voice != null) mTracking.Add((voice, volume, target));
        return voice;
    }

    public void StopSound(string path)
    {
        foreach (var playing in mPlaying)
            if (playing.Path == path) playing.Voice.Stop();
        DropFinished();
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

    protected override void OnEnabled() => Toggle.Tapped += ClickToggle;

    protected override void OnDisabled() => Toggle.Tapped -= ClickToggle;

    protected override void OnUpdate()
    {
        DropFinished();
        mTracking.RemoveAll(sound => !sound.Voice.Playing || !sound.Target.Alive);
        foreach (var (voice, volume, target) in mTracking) Place(voice, volume, target.Position);
        // What repeats is the noise of a fight, and rests with it.
        foreach (var (_, voice, repeats, _) in mPlaying)
            if (repeats is { } volume) voice.Volume = Time.Scale == 0 ? 0 : volume;
        // What began without a sound device is heard as soon as there is one.
        if (mMusic == null && mMusicPath != "")
        {
            mMusic = GameHost.Current.Sound.Play(mMusicPath, loop: true, volume: 0);
            ShowVolume();
        }
        if (mMusicVolume >= 1) return;
        mMusicVolume = MathF.Min(1, mMusicVolume + FadePerSecond * Time.RealDelta);
        ShowVolume();
    }

    protected override void OnDestroyed()
    {
        foreach (var playing in mPlaying) playing.Voice.Stop();
        mMusic?.Stop();
        base.OnDestroyed();
    }

    // Some answer with the click of a button; it is heard once.
    static void ClickToggle() => new SoundVO(Res.SFX_UI_CLICK_BTN, onceAtSameTime: true).Play();

    static void Place(ISoundVoice voice, float volume, Vector3 position)
    {
        var heard = Camera.Main?.Transform.ToLocal(position) ?? Vector3.Zero;
        var distance = MathF.Max(heard.Length(), FullVolumeWithin);
        (voice.Volume, voice.Pan) = (volume * FullVolumeWithin / distance, heard.X / distance);
    }

    // Whoever hears of an end may start the next sound.
    void DropFinished()
    {
        while (mPlaying.FindIndex(playing => !playing.Voice.Playing) is var ended and >= 0)
        {
            var (path, _, _, finished) = mPlaying[ended];
            mPlaying.RemoveAt(ended);
            finished?.Invoke(path);
        }
    }

    void ShowVolume()
    {
        if (mMusic != null) mMusic.Volume = mMuted ? 0 : mMusicVolume;
    }

    bool IsUnderWay(string path)
    {
        foreach (var playing in mPlaying)
            if (playing.Path == path) return true;
        return false;
    }
}
