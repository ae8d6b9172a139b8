/*
 * Checks sounds and music against a Speaker that stands in for the sound device and records each
 * voice. Requests go through the facade's notifications to SoundManagerMediator, or straight to
 * SoundManager, and the results are read from the voices. Volumes change as frames pass, so tests
 * let the stage run until a value is reached or the time is up. The stage has to be created with
 * the speaker before anything is played.
 */
using OrvEngine;

namespace OrvTests;

[Collection("host")]
public class SoundManagerTests
{
    [Fact]
    public void Sounds_play_as_asked_and_only_while_they_are_switched_on()
    {
        var speaker = new Speaker();
        using var stage = new ClientStage(speaker);
        var facade = ApplicationFacade.Instance;
        facade.RegisterMediator(new SoundManagerMediator(SoundManager.Instance));
        var steps = new SoundVO("steps", loop: true, onceAtSameTime: true);
        steps.Play();
        // With onceAtSameTime the second call starts no further voice; otherwise Playing would
        // read "steps steps".
        steps.Play();
        Assert.Equal("steps", speaker.Playing);

        // A paused fight is silent.
        Time.Scale = 0;
        Assert.True(stage.Until(() => speaker.Voices[0].Volume == 0, seconds: 1));
        Time.Scale = 1;
        Assert.True(stage.Until(() => speaker.Voices[0].Volume == 1, seconds: 1));
        facade.SendNotification(ApplicationFacade.STOP_SOUND, "steps");
        steps.Play();
        // Switching sounds off keeps later ones from starting, but the loop that already runs is
        // not stopped. The click is still counted, though nothing is heard.
        UserDataManager.Instance.SettingData.SoundOn = false;
        var taps = MainContainer.ClickButtonTimes;
        facade.SendNotification(ApplicationFacade.PLAY_NORMAL_CLICK);
        new SoundVO("blow").Play();
        Assert.Equal(("steps", taps + 1), (speaker.Playing, MainContainer.ClickButtonTimes));
    }

    [Fact]
    public void A_switch_clicks_when_the_player_turns_it_and_only_then()
    {
        var speaker = new Speaker();
        using var stage = new ClientStage(speaker);
        ApplicationFacade.Instance.RegisterMediator(new SoundManagerMediator(SoundManager.Instance));
        var toggle = new SceneObject("switch", flat: true).AddComponent<Toggle>();
        // Setting the state from code is silent; only the pointer's click below makes the sound.
        toggle.IsOn = true;
        Assert.Equal("", speaker.Playing);
        toggle.OnPointerClick(null!);
        Assert.Equal(Res.SFX_UI_CLICK_BTN, speaker.Playing);
    }

    [Fact]
    public void Music_begins_softly_goes_on_in_silence_and_comes_back()
    {
        var speaker = new Speaker();
        using var stage = new ClientStage(speaker);
        var facade = ApplicationFacade.Instance;
        facade.RegisterMediator(new SoundManagerMediator(SoundManager.Instance));
        facade.SendNotification(ApplicationFacade.RESUME_BGMUSIC);
        var music = speaker.Voices.Single();
        // Music starts at a tenth of its volume and rises to full over the following frames.
        Assert.Equal((Res.MUSIC_BACKGROUND_1, 0.1f), (music.Address, music.Volume));
        Assert.True(stage.Until(() => music.Volume == 1, seconds: 2));
        facade.SendNotification(ApplicationFacade.PAUSE_BGMUSIC);
        // Pausing only silences the voice and lets it run on, so resuming uses the same voice, at
        // full volume at once, and the count stays 1.
        Assert.Equal((true, 0), (music.Playing, music.Volume));
        facade.SendNotification(ApplicationFacade.RESUME_BGMUSIC);
        Assert.Equal((1, 1), (speaker.Voices.Count, music.Volume));

        // A fight is silent, and what follows it is heard again.
        facade.SendNotification(ApplicationFacade.MUTE_BGMUSIC, true);
        // New music stops the earlier voice and lifts the mute, so the last voice rises to full
        // volume.
        facade.SendNotification(ApplicationFacade.PLAY_BGMUSIC, SoundManagerMediator.BackgroundMusicEnum.FightReady);
        Assert.Equal(Res.MUSIC_BG_FIGHT_READY, speaker.Playing);
        Assert.True(stage.Until(() => speaker.Voices[^1].Volume == 1, seconds: 2));
    }

    [Fact]
    public void Music_waits_for_a_sound_device_and_stays_muted_there()
    {
        var speaker = new Speaker { IsPluggedIn = false };
        using var stage = new ClientStage(speaker);
        SoundManager.Instance.PlayBackgroundMusic("march");
        // The mute is given while no voice exists yet. It has to be remembered, or the march would
        // be heard as soon as the device appears.
        SoundManager.Instance.MuteBackgroundMusic(true);
        stage.Frame();
        speaker.IsPluggedIn = true;
        stage.Frame(2);
        Assert.Equal(("march", 0), (speaker.Playing, speaker.Voices.Single().Volume));
        SoundManager.Instance.MuteBackgroundMusic(false);
        Assert.True(stage.Until(() => speaker.Voices.Single().Volume == 1, seconds: 2));
    }

    [Fact]
    public void A_sound_is_heard_from_where_its_source_is()
    {
        var speaker = new Speaker();
        using var stage = new ClientStage(speaker);
        // The camera is the listener and stands at the origin.
        new SceneObject("camera").AddComponent<Camera>();
        var source = new SceneObject("rider").Transform;
        source.Position = new(-20, 0, 0);
        // The horn gets a position and stays there; the hooves get the Transform and follow it.
        var still = SoundManager.Instance.PlaySoundPositioned("horn", source.Position)!;
        var moving = SoundManager.Instance.PlaySoundPositioned("hooves", source)!;
        source.Position = new(0, 0, 40);
        Assert.True(stage.Until(() => moving is { Volume: .25f, Pan: 0 }, seconds: 1));
        // Twice the distance halves the volume: .5 at 20 and .25 at 40. A source to the left has a
        // pan of -1, one straight ahead 0.
        Assert.Equal((.5f, -1), (still.Volume, still.Pan));
    }

    /// <summary>Remembers what is played; everything lasts until it is stopped.</summary>
    sealed class Speaker : ISoundOutput
    {
        public bool IsPluggedIn { get; set; } = true;

        public List<Voice> Voices { get; } = [];

        /// <summary>
        /// Addresses in the order of their start; stopped voices stay in Voices but are left out
        /// here.
        /// </summary>
        public string Playing => string.Join(' ', Voices.Where(voice => voice.Playing).Select(voice => voice.Address));

        public ISoundVoice? Play(string address, bool loop, float volume)
        {
            // Null tells the caller that no device is there, and nothing is recorded.
            if (!IsPluggedIn) return null;
            Voices.Add(new(address) { Volume = volume });
            return Voices[^1];
        }
    }

    /// <summary>
    /// A voice changes only when told to, so what a test reads is what the sound manager last set.
    /// </summary>
    sealed class Voice(string address) : ISoundVoice
    {
        public string Address { get; } = address;
        public bool Playing { get; private set; } = true;
        public float Volume { get; set; }
        public float Pitch { get; set; }
        public float Pan { get; set; }

        public void Stop() => Playing = false;
    }
}
