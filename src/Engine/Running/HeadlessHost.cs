namespace OrvEngine;

/// <summary>Runs the game without a window, as fast as the machine can: a minute of play takes a moment.</summary>
public sealed class HeadlessHost(HostOptions options, ISoundOutput? sound = null) : GameHost(options)
{
    public override ISoundOutput Sound { get; } = sound ?? new Silence();

    /// <summary>Nobody reads a log here, so a mistake in the frame is thrown when the frame is over.</summary>
    public override void Frame()
    {
        RunFixedFrame();
        Faults.Throw();
    }
}
