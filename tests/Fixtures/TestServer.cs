/*
 * Runs a GameServer on a fresh temporary folder, a TestClock and a log kept in a list. StartAsync
 * is the way in, as Server stays null until OpenAsync has finished.
 */
using OrvServer;

namespace OrvTests;

/// <summary>A game server in a folder of its own, on a clock that a test sets.</summary>
sealed class TestServer : IAsyncDisposable
{
    public string Folder { get; } = Directory.CreateTempSubdirectory("dunmarch-server-").FullName;
    public TestClock Clock { get; } = new();
    public List<string> Log { get; } = [];
    public GameServer Server { get; private set; } = null!;

    public static async Task<TestServer> StartAsync()
    {
        var test = new TestServer();
        await test.OpenAsync();
        return test;
    }

    public async Task OpenAsync() => Server = await GameServer.StartAsync(new GameServerOptions
    {
        DataFolder = Folder, ContentFolder = PackedContent.Folder, Clock = Clock, Log = Log.Add, SyncsDisk = false,
    });

    public async Task RestartAsync()
    {
        // Folder, clock and log outlive the server, so the next one opens what this one saved. The
        // old one is closed first, as both use the same folder.
        await Server.DisposeAsync();
        await OpenAsync();
    }

    public async ValueTask DisposeAsync()
    {
        await Server.DisposeAsync();
        Directory.Delete(Folder, recursive: true);
    }
}
