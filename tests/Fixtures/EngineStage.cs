using OrvDesktop;
using OrvEngine;

namespace OrvTests;

/// <summary>The engine without a window, and a folder that goes with it.</summary>
class EngineStage : IDisposable
{
    readonly GameHost mHost;

    /// <param name="draws">It has a window that nobody sees, so that pictures can be taken.</param>
    public EngineStage(bool draws = false) : this(null, draws: draws) { }

    protected EngineStage(string? content, ISoundOutput? sound = null, bool draws = false)
    {
        // There is one host at a time: what a test has left that broke off at its beginning ends first.
        if (GameHost.Exists) GameBoot.Close(GameHost.Current);
        var options = new HostOptions { ContentFolder = content ?? Folder, DataFolder = Folder, Seed = 1 };
        mHost = draws ? new DesktopHost(options, offscreen: true) : new HeadlessHost(options, sound);
    }

    public string Folder { get; } = Directory.CreateTempSubdirectory("dunmarch-stage-").FullName;

    public void Frame(int count = 1)
    {
        for (var i = 0; i < count; i++) mHost.Frame();
    }

    /// <summary>Lets so many seconds of the game go by.</summary>
    public void Play(double seconds) => mHost.RunUntil(() => false, seconds);

    /// <summary>Plays on until the condition holds; false when it does not within so many seconds of the game.</summary>
    public bool Until(Func<bool> condition, double seconds = 10) => mHost.RunUntil(condition, seconds);

    public void Write(string place, string text)
    {
        var path = Path.Combine(Folder, place.ToLowerInvariant());
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    public void Dispose()
    {
        GameBoot.Close(mHost);
        Directory.Delete(Folder, recursive: true);
    }
}
