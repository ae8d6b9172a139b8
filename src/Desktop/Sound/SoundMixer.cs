using OrvEngine;

namespace OrvDesktop;

/// <summary>Adds up all sounds that play. The game speaks from its thread, the sound device from another.</summary>
sealed class SoundMixer
{
    public const int Rate = 44100, Channels = 2;

    // A sudden change of volume would click, and so would a sudden end.
    const float FadeSeconds = 0.012f, FadeStep = 1 / (FadeSeconds * Rate);

    readonly Lock mGate = new();
    readonly List<Voice> mVoices = [];
    float mHeard = 1;

    /// <summary>Silent, while everything goes on.</summary>
    public bool Hushed { get; set; }

    /// <summary>Plays samples as soon as they are there.</summary>
    public ISoundVoice Play(Task<float[]> samples, bool loop, float volume, int rate = Rate)
    {
        var voice = new Voice(samples, loop, rate) { Volume = volume };
        lock (mGate) mVoices.Add(voice);
        return voice;
    }

    /// <summary>The next piece of everything together, left and right in turn.</summary>
    public void Mix(Span<float> into)
    {
        into.Clear();
        lock (mGate)
            for (var i = mVoices.Count - 1; i >= 0; i--)
                if (!mVoices[i].AddTo(into)) mVoices.RemoveAt(i);
        foreach (ref var sample in into)
        {
            mHeard = Fade(mHeard, Hushed ? 0 : 1);
            sample = Bear(sample * mHeard);
        }
    }

    static float Fade(float from, float to) => from + Math.Clamp(to - from, -FadeStep, FadeStep);

    // Many at once get denser, not louder than the device can bear. One alone stays as it is.
    static float Bear(float sample)
    {
        const float Room = 1 - SoundRecipe.Loudest;
        var over = MathF.Abs(sample) - SoundRecipe.Loudest;
        return over <= 0 ? sample : MathF.CopySign(SoundRecipe.Loudest + Room * MathF.Tanh(over / Room), sample);
    }

    sealed class Voice(Task<float[]> samples, bool loop, int rate) : ISoundVoice
    {
        double mAt;
        float mHeard = -1;
        volatile bool mPlaying = true;

        public bool Playing => mPlaying;

        public float Volume { get; set; }

        public float Pitch { get; set; } = 1;

        public float Pan { get; set; }

        public void Stop() => mPlaying = false;

        /// <summary>Adds the next piece; answers whether there will be more.</summary>
        public bool AddTo(Span<float> into)
        {
            var playing = mPlaying;
            if (!samples.IsCompleted) return playing;
            var from = samples.IsCompletedSuccessfully ? samples.Result : [];
            var wanted = playing ? Volume : 0;
            if (mHeard < 0) mHeard = wanted;
            var (left, right) = (MathF.Min(1, 1 - Pan), MathF.Min(1, 1 + Pan));
            var step = (double)Pitch * rate / Rate;
            for (var i = 0; i < into.Length; i += Channels, mAt += step)
            {
                if (mAt >= from.Length)
                {
                    if (!loop || from.Length == 0) return mPlaying = false;
                    mAt -= from.Length;
                }
                mHeard = Fade(mHeard, wanted);
                var at = (int)mAt;
                var next = at + 1 < from.Length ? from[at + 1] : loop ? from[0] : 0;
                var sample = (from[at] + (next - from[at]) * (float)(mAt - at)) * mHeard;
                into[i] += sample * left;
                into[i + 1] += sample * right;
            }
            return playing || mHeard > 0;
        }
    }
}
