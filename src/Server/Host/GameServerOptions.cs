namespace OrvServer;

/// <summary>Where a server keeps its save file, whose content it serves, and by which clock and chance it lives.</summary>
public record GameServerOptions
{
    public required string DataFolder { get; init; }
    public required string ContentFolder { get; init; }
    public int Port { get; init; } // 0: a free one
    public TimeProvider Clock { get; init; } = TimeProvider.System;
    public Random Chance { get; init; } = new();
    public bool Developer { get; init; } // obeys the commands of the debug console
    public bool SyncsDisk { get; init; } = true; // else a power cut may take changes back, which only tests can afford
    public Action<string> Log { get; init; } = _ => { };
}
