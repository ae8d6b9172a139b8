namespace OrvServer;

/// <summary>Where a server keeps its save file, whose content it serves and by which clock it lives.</summary>
public record GameServerOptions
{
    public required string DataFolder { get; init; }
    public required string ContentFolder { get; init; }
    public int Port { get; init; } // 0: a free one
    public TimeProvider Clock { get; init; } = TimeProvider.System;
    public Action<string> Log { get; init; } = _ => { };
}
