using OrvDesktop;
using OrvEngine;
using OrvGame;
using OrvPacker;
using OrvServer;

if (OperatingSystem.IsLinux()) Linux.Prepare();
Log.Written += (kind, line) => Console.Error.WriteLine($"{kind}: {line}");
try
{
    return Start(Settings.Read(args));
}
catch (Exception problem) when (problem is StartException or ContentException or TemplateException or UnauthorizedAccessException)
{
    Console.Error.WriteLine(problem.Message);
    return 1;
}

static int Start(Settings settings)
{
    var options = new HostOptions
    {
        ContentFolder = PackContent(), DataFolder = settings.DataFolder, WindowSize = settings.WindowSize,
    };
    using var host = new DesktopHost(options, settings.Offscreen);
    if (settings.Gallery != null) return Gallery.Draw(host, settings.Gallery, settings.GalleryName) ? 0 : 1;
    if (settings.Benchmark) Benchmark.Run(host);
    else Play(host, settings);
    return 0;
}

static void Play(DesktopHost host, Settings settings)
{
    var server = StartServer(host.Content.Folder, Path.Combine(settings.DataFolder, "server"));
    try
    {
        GameBoot.Start(new() { ServerAddress = server.Address, TokenKey = server.PublicKeyXml });
        if (settings.Script == null) host.Run();
        else if (new ScriptPlayer(host).Play(settings.Script) is { } problem) throw new StartException(problem);
    }
    finally
    {
        server.DisposeAsync().AsTask().GetAwaiter().GetResult();
    }
}

// The window belongs to this thread, so it waits here instead of going on with another one.
static GameServer StartServer(string content, string data)
{
    try
    {
        var options = new GameServerOptions { ContentFolder = content, DataFolder = data, Log = Log.Info };
        return GameServer.StartAsync(options).GetAwaiter().GetResult();
    }
    catch (IOException problem)
    {
        throw new StartException(problem.Message);
    }
}

// In a repository the content may have changed since the last start; an installed game has it packed beside the program.
static string PackContent()
{
    var beside = Path.Combine(AppContext.BaseDirectory, "packed");
    if (Directory.Exists(beside)) return beside;
    var repository = Packer.FindRepository(AppContext.BaseDirectory);
    var packed = Path.Combine(repository, "packed");
    Packer.Pack(repository, packed);
    return packed;
}
