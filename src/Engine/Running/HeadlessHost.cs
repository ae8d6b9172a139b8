namespace OrvEngine;

/// <summary>
/// Runs the game without a window, as fast as the machine can: a minute of play takes a moment. A game repeats however busy the
/// machine is, since each frame reads the answers to all that was asked before.
/// </summary>
public sealed class HeadlessHost : GameHost
{
    public HeadlessHost(HostOptions options, ISoundOutput? sound = null) : base(options)
    {
        Sound = sound ?? new Silence();
        MainThread.IsInLockstep = true;
    }

    public override ISoundOutput Sound { get; }

    /// <summary>Nobody reads a log here, so a mistake in the frame is thrown when the frame is over.</summary>
    public override void Frame()
    {
        RunFixedFrame();
        Faults.Throw();
    }
}
