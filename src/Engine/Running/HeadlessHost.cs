namespace OrvEngine;

/// <summary>Runs the game without a window, as fast as the machine can: a minute of play takes a moment.</summary>
public sealed class HeadlessHost(HostOptions options, ISoundOutput? sound = null) : GameHost(options)
{
    static readonly TimeSpan sLongestAnswer = TimeSpan.FromMinutes(1);

    /// <summary>Every request is answered before the next frame, so that a long game repeats however busy the machine is.</summary>
    public bool IsInLockstep { get; init; }

    public override ISoundOutput Sound { get; } = sound ?? new Silence();

    /// <summary>Nobody reads a log here, so a mistake in the frame is thrown when the frame is over.</summary>
    public override void Frame()
    {
        RunFixedFrame();
        if (IsInLockstep) MainThread.ReadAnswers(sLongestAnswer);
        Faults.Throw();
    }
}
