using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using R3;

namespace OrvEngine;

/// <summary>What a host is given: where things lie and how chance begins.</summary>
public sealed class HostOptions
{
    /// <summary>The packaged content; only read.</summary>
    public required string ContentFolder { get; init; }

    /// <summary>Where the game may write: saves, caches.</summary>
    public required string DataFolder { get; init; }

    public int? Seed { get; init; }

    /// <summary>Size of the window in pixels.</summary>
    public Vector2 WindowSize { get; init; } = new(640, 1152);
}

/// <summary>What the game runs on: frames, time, input, chance, folders, drawing and sound. One at a time.</summary>
public abstract class GameHost : IDisposable
{
    /// <summary>A frame where no screen sets the pace.</summary>
    public const float FrameSeconds = 1 / 60f;

    // A server that doesn't answer must not keep the window open.
    const float LeaveSeconds = .2f;

    // How long the clock stands still for an answer from outside before one frame goes by without it.
    static readonly TimeSpan sPatience = TimeSpan.FromMilliseconds(200);

    static GameHost? sCurrent;

    bool mInterrupted;

    protected GameHost(HostOptions options)
    {
        if (sCurrent != null) throw new InvalidOperationException("Another host is running.");
        sCurrent = this;
        Reset();
        DataFolder = options.DataFolder;
        PrivateFiles.CreateFolder(DataFolder);
        Content = new(options.ContentFolder);
        Save = new(Path.Combine(DataFolder, "save.json"));
        Random = options.Seed is { } seed ? new(seed) : new();
        Screen.Size = options.WindowSize;
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = new("en-US");
        ObservableSystem.DefaultTimeProvider = GameTimeProvider.Shared;
        ObservableSystem.DefaultFrameProvider = EngineFrameProvider.Shared;
        ObservableSystem.RegisterUnhandledExceptionHandler(Faults.Report);
    }

    public static GameHost Current => sCurrent ?? throw new InvalidOperationException("No host is running.");

    public static bool Exists => sCurrent != null;

    public ContentStore Content { get; }

    public SaveFile Save { get; }

    public string DataFolder { get; }

    /// <summary>The one source of chance: a host with a seed repeats exactly.</summary>
    public Random Random { get; }

    public abstract ISoundOutput Sound { get; }

    /// <summary>Whether it has a renderer, or will once its window is open.</summary>
    public virtual bool Draws => false;

    /// <summary>True once the game has been asked to end.</summary>
    public bool Quitting { get; private set; }

    /// <summary>How long the last frame of fixed length stood still for an answer. In a person's game none does.</summary>
    public TimeSpan Waited { get; private set; }

    public void Quit() => Quitting = true;

    /// <summary>Saves what was drawn last as a PNG file.</summary>
    public virtual void SavePicture(string path) => throw new NotSupportedException("Nothing is drawn here.");

    /// <summary>Something in the window stands for another program: the game is paused until it has gone.</summary>
    public void Interrupt(bool interrupted)
    {
        mInterrupted = interrupted;
        Pause(interrupted);
    }

    /// <summary>The interruption has ended together with all who would hear of it.</summary>
    public void ForgetInterruption() => mInterrupted = false;

    /// <summary>From 0 to 1; -1 where there is no battery.</summary>
    public virtual float Battery => -1;

    /// <summary>Only a host with a window can, and only with a device that rumbles.</summary>
    public virtual void Vibrate(TimeSpan time) { }

    /// <summary>What an input method was putting together counts as typed already, and must not come again.</summary>
    public virtual void ForgetComposed(string typed) { }

    public virtual void Dispose()
    {
        if (sCurrent != this) return;
        foreach (var component in Scenes.FindAll<Component>(inactive: true))
            Faults.Guard(component, static there => there.OnQuit());
        Save.Finish();
        Reset();
        Content.Dispose();
        sCurrent = null;
        GC.SuppressFinalize(this);
    }

    /// <summary>One frame of fixed length, for those who play without a person.</summary>
    public abstract void Frame();

    /// <summary>Runs until the condition holds; false when it did not within so many seconds of the game's real clock.</summary>
    public bool RunUntil(Func<bool> condition, double seconds)
    {
        var end = Time.RealNow + seconds;
        while (!condition())
        {
            if (Time.RealNow >= end || Quitting) return false;
            Frame();
        }
        return true;
    }

    /// <summary>The player goes for good, so what was put off for later is sent now, and gets a moment to arrive.</summary>
    public void TakeLeave()
    {
        Pause(true);
        for (var end = Time.RealNow + LeaveSeconds; MainThread.IsAwaiting && Time.RealNow < end;) RunFixedFrame();
    }

    /// <summary>A frame of fixed length, after answers that are on their way have come.</summary>
    protected void RunFixedFrame()
    {
        var begun = Stopwatch.GetTimestamp();
        MainThread.WaitForOutside(sPatience);
        Waited = Stopwatch.GetElapsedTime(begun);
        Frames.Run(FrameSeconds);
    }

    /// <summary>Tells everybody who is active that the player has gone to another program, or is back.</summary>
    protected static void Pause(bool paused)
    {
        if (!paused && Current.mInterrupted) return;
        if (paused) Input.EndTouches();
        foreach (var component in Scenes.FindAll<Component>(inactive: true))
            if (component.Running) Faults.Guard((component, paused), static told => told.component.OnPause(told.paused));
    }

    /// <summary>Tells everybody who is active that another program has the keyboard now.</summary>
    protected static void LoseFocus()
    {
        Input.EndTouches();
        foreach (var component in Scenes.FindAll<Component>(inactive: true))
            if (component.Running) Faults.Guard(component, static there => there.OnFocusLost());
    }

    static void Reset()
    {
        Scenes.Clear();
        Frames.Forget();
        MainThread.Clear();
        Frames.Clear();
        Input.Clear();
        Layout.Clear();
        Faults.Clear();
        Time.Reset();
    }
}
