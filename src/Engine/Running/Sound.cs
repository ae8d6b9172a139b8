namespace OrvEngine;

/// <summary>Plays sounds; every call answers at once, whether a device is there or not.</summary>
public interface ISoundOutput
{
    /// <summary>Starts the sound at this address; none when there is no such sound.</summary>
    ISoundVoice? Play(string address, bool loop, float volume);
}

/// <summary>One sound that plays.</summary>
public interface ISoundVoice
{
    bool Playing { get; }
    float Volume { get; set; }
    float Pitch { get; set; }

    /// <summary>From -1, only on the left, to 1, only on the right.</summary>
    float Pan { get; set; }

    void Stop();
}

/// <summary>Hears nothing: for tests and machines without a sound device.</summary>
public sealed class Silence : ISoundOutput
{
    public ISoundVoice? Play(string address, bool loop, float volume) => null;
}
