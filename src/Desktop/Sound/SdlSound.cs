using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using OrvEngine;
using SDL;
using static SDL.SDL3;

namespace OrvDesktop;

/// <summary>Plays the recipes of the content through the system's sound device.</summary>
sealed unsafe class SdlSound : ISoundOutput, IDisposable
{
    // The device asks from a thread of its own, which cannot carry an object.
    static SoundMixer? sMixer;

    readonly ContentStore mContent;
    readonly SoundMixer mMixer = new();
    readonly Dictionary<string, Task<float[]>> mSounds = [];
    readonly SDL_AudioStream* mStream;
    int mRevision; // of the content that the sounds were made from

    SdlSound(ContentStore content, SDL_AudioStream* stream)
    {
        mContent = content;
        mStream = stream;
        sMixer = mMixer;
        SDL_ResumeAudioStreamDevice(stream);
    }

    /// <summary>Opens the device; without one the game is silent.</summary>
    public static ISoundOutput Open(ContentStore content)
    {
        var form = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = SoundMixer.Channels, freq = SoundMixer.Rate };
        var stream = SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)
            ? SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &form, &Fill, 0)
            : null;
        if (stream != null) return new SdlSound(content, stream);
        Log.Info($"No sound: {SDL_GetError()}");
        return new Silence();
    }

    /// <summary>Lets nothing be heard for a while; what plays goes on.</summary>
    public void Hush(bool hushed) => mMixer.Hushed = hushed;

    public ISoundVoice? Play(string address, bool loop, float volume)
    {
        if (mRevision != mContent.Revision) mSounds.Clear();
        mRevision = mContent.Revision;
        var place = ContentStore.Place(address);
        if (Make(place) is not { } sound) return null;
        // Music takes a moment to make, so what will follow this piece is begun now.
        if (IsMusic(place))
            foreach (var other in mContent.List("sounds").Where(IsMusic)) Make(other);
        return mMixer.Play(sound, loop, volume, RateOf(place));
    }

    public void Dispose()
    {
        SDL_DestroyAudioStream(mStream);
        sMixer = null;
    }

    static bool IsMusic(string place) => place.StartsWith("sounds/music_", StringComparison.Ordinal);

    // Music is long and has no high tones: with half the samples it takes half the time and room.
    static int RateOf(string place) => IsMusic(place) ? SoundMixer.Rate / 2 : SoundMixer.Rate;

    Task<float[]>? Make(string place)
    {
        if (mSounds.TryGetValue(place, out var sound)) return sound;
        if (mContent.ReadText(place) is not { } recipe) return null;
        mSounds[place] = sound = Task.Run(() => SoundRecipe.Render(place, recipe, RateOf(place)));
        sound.ContinueWith(failed => Log.Error(failed.Exception!.GetBaseException()), TaskContinuationOptions.OnlyOnFaulted);
        return sound;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(nint user, SDL_AudioStream* stream, int wanted, int total)
    {
        Span<float> block = stackalloc float[1024];
        for (var left = wanted / sizeof(float); left > 0; left -= block.Length)
        {
            var part = block[..Math.Min(left, block.Length)];
            sMixer?.Mix(part);
            fixed (float* samples = part) SDL_PutAudioStreamData(stream, (nint)samples, part.Length * sizeof(float));
        }
    }
}
