/*
 * Reads the command line and runs what it asks for: the game itself, or one of the robots,
 * galleries and benchmarks, whose success becomes the exit code. Start makes that choice after the
 * content folder has been found or packed. Play runs a game server in this same process beside the
 * window and hands its address and key to the client.
 */
using OrvDesktop;
using OrvEngine;
using OrvGame;
using OrvPacker;
using OrvServer;
using OrvTour;

if (OperatingSystem.IsLinux()) Linux.Prepare();
Log.Written += (kind, line) => Terminal.Tell($"{kind}: {line}");
Settings? asked = null;
try
{
    asked = Settings.Read(args);
    return Start(asked);
}
catch (Exception problem) when (FailedStart.SentenceFor(problem) is { } sentence)
{
    // Only problems that FailedStart has a sentence for arrive here; others pass the filter and
    // stay unhandled.
    Terminal.Tell(sentence);
    // When the arguments themselves were misread, asked is still null and the sentence goes to the
    // terminal alone.
    if (asked is { Attended: true }) FailedStart.ShowMessageBox(sentence);
    return 1;
}

static int Start(Settings settings)
{
    var options = new HostOptions
    {
        ContentFolder = PackContent(), DataFolder = settings.DataFolder, WindowSize = settings.WindowSize,
    };
    var headless = new Venue(options.ContentFolder) { WindowSize = options.WindowSize, Language = settings.Language };
    // The first match wins, so --careless goes before --careful, and both before --in-step. These
    // three use the venue without a DesktopHost.
    if (settings.Careless is { } careless) return careless.Play(headless) ? 0 : 1;
    if (settings.Careful is { } careful) return careful.Play(headless, settings.DataIsGiven ? options.DataFolder : null) ? 0 : 1;
    if (settings.InStep) return InStepRun.Run(headless, settings.TourName) ? 0 : 1;
    // With --offscreen or --script alone the game is still played.
    if (settings is { Gallery: null, Benchmark: false, Frames: false, MemoryRounds: null })
    {
        Play(options, settings);
        return 0;
    }
    LearnFormats();
    var venue = headless with { OpenHost = its => new DesktopHost(its, offscreen: true) };
    if (settings.Gallery != null)
        return new Gallery(venue, options.DataFolder, settings.Gallery, settings.TourName).Draw() ? 0 : 1;
    if (settings.Frames) return FrameBenchmark.Run(venue, settings.TourName) ? 0 : 1;
    // Zero rounds is a valid request, so only null means that it was not asked for.
    if (settings.MemoryRounds is { } rounds) return MemoryBenchmark.Run(venue, rounds) ? 0 : 1;
    if (settings.TourName != null) return TourBenchmark.Run(venue, settings.TourName) ? 0 : 1;
    using var host = new DesktopHost(options, settings.Offscreen);
    Benchmark.Run(host);
    return 0;
}

static void Play(HostOptions options, Settings settings)
{
    // The folder has to be there before the start record and the server use it.
    PrivateFiles.CreateFolder(options.DataFolder);
    StartRecord.Begin(options.DataFolder);

    // Server and client are made ready while the window opens.
    var data = Path.Combine(options.DataFolder, "server");
    var starting = Task.Run(() => GameServer.StartAsync(new()
    {
        ContentFolder = options.ContentFolder, DataFolder = data, Developer = settings.Developer, Log = Log.Info,
    }));
    LearnFormats();
    // Whatever fails from here on, the server is still stopped. The host is disposed inside the
    // try, so it closes before the server does.
    try
    {
        var remembersPlace = settings.Attended && !settings.SizeIsGiven;
        using var host = new DesktopHost(options, settings.Offscreen, remembersPlace, meanwhile: GameBoot.ReadAhead);
        // Waits for the server, as the client needs its address and key. If the server failed to
        // start, its exception comes out here.
        var server = starting.GetAwaiter().GetResult();
        server.MoveTo(PlatformUtilBase.GetUdid());
        GameBoot.Start(new()
        {
            Channel = settings.Channel,
            ServerAddress = server.Address, TokenKey = server.PublicKeyXml,
            Notice = server.Recovery is var (damagedFile, copyTime) ? new(damagedFile, copyTime) : null,
            Developer = settings.Developer,
        });
        // Play returns null when the script went through. A problem is thrown, which skips
        // TakeLeave and reaches the catch at the top.
        if (settings.Script == null) host.Run();
        else if (new ScriptPlayer(host).Play(settings.Script) is { } problem) throw new StartException(problem);
        host.TakeLeave();
    }
    finally
    {
        // The window belongs to this thread, so it waits here instead of going on with another one.
        starting.GetAwaiter().GetResult().DisposeAsync().AsTask().GetAwaiter().GetResult();
    }
}

// The first picture, the first login and the first battle would otherwise have to wait for these.
static void LearnFormats()
{
    // Nobody waits for these tasks; they only get work done early.
    Task.Run(Drawings.LearnFormat);
    Task.Run(() =>
    {
        // The values are thrown away, since reading them is what counts.
        _ = (Account.C2S_Auth.Descriptor, Logic.C2S_GMCmd.Descriptor);
        AbilityConfig.LearnFormat();
    });
}

// In a repository the content may have changed since the last start; an installed game has it packed beside the program.
static string PackContent()
{
    // A packed folder beside the program is taken as it is; otherwise the repository is packed at
    // each start.
    var beside = Path.Combine(AppContext.BaseDirectory, "packed");
    if (Directory.Exists(beside)) return beside;
    var repository = Packer.FindRepository(AppContext.BaseDirectory);
    var packed = Path.Combine(repository, "packed");
    Packer.Pack(repository, packed);
    return packed;
}
