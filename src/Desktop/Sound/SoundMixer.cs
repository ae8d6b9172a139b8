using OrvEngine;

namespace OrvDesktop;

/// <summary>Adds up all sounds that play. The game speaks from its thread, the sound device from another.</summary>
sealed class SoundMixer
{
    public const int Rate = 44100, Channels = 2;

    readonly Lock mGate = new();
    readonly List<Voice> mVoices = [];

    /// <summary>Plays samples as soon as they are there.</summary>
    public ISoundVoice Play(Task<float[]> samples, bool loop, float volume)
    {
        var voice = new Voice(samples, loop) { Volume = volume };
        lock (mGate) mVoices.Add(voice);
        return voice;
    }

    /// <summary>The next piece of everything together, left and right in turn.</summary>
    public void Mix(Span<float> into)
    {
        into.Clear();
        lock (mGate)
        {
            foreach (var voice in mVoices) voice.AddTo(into);
            mVoices.RemoveAll(voice => !voice.Playing);
        }
        // Many at once get denser, not louder than the device can bear.
        foreach (ref var sample in into) sample = MathF.Tanh(sample);
    }

    sealed class Voice(Task<float[]> samples, bool loop) : ISoundVoice
    {
        double mAt;
        float mHeard = -1;
        volatile bool mPlaying = true;

        public bool Playing => mPlaying;

        public float Volume { get; set; }

        public float Pitch { get; set; } = 1;

        public float Pan { get; set; }

        public void Stop() => mPlaying = false;

        public void AddTo(Span<float> into)
        {
            if (!mPlaying || !samples.IsCompleted) return;
            if (!samples.IsCompletedSuccessfully || samples.Result.Length == 0)
            {
                Stop();
                return;
            }
            var from = samples.Result;
            // A sudden change of volume would click.
            var volume = mHeard < 0 ? Volume : mHeard;
            var step = (Volume - volume) / (into.Length / Channels);
            var (left, right) = (MathF.Min(1, 1 - Pan), MathF.Min(1, 1 + Pan));
            mHeard = Volume;
            for (var i = 0; i < into.Length; i += Channels, mAt += Pitch, volume += step)
            {
                if (mAt >= from.Length)
                {
                    if (!loop)
                    {
                        Stop();
                        return;
                    }
                    mAt -= from.Length;
                }
                var at = (int)mAt;
                var next = at + 1 < from.Length ? from[at + 1] : loop ? from[0] : 0;
                var sample = (from[at] + (next - from[at]) * (float)(mAt - at)) * volume;
                into[i] += sample * left;
                into[i + 1] += sample * right;
            }
        }
    }
}
