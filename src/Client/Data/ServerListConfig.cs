using System.Text.Json.Serialization;

namespace OrvGame;

/// <summary>A server that the game can be played on. One without an address is the program's own.</summary>
public sealed record ServerDefine
{
    public string name { get; init; } = "";

    /// <summary>Host, or host and port.</summary>
    public string address { get; init; } = "";

    /// <summary>The server's public key, as XML.</summary>
    public string tokenKey { get; init; } = "";

    [JsonIgnore]
    public bool IsOwn => address == "";
}

/// <summary>The servers, and from which port on test servers listen.</summary>
public sealed record ServerListConfig
{
    const string Test = "test";

    public int defaultPort { get; init; } = 8786;

    public List<ServerDefine> ServerList { get; init; } = [];

    public static bool HasPorts(string name) => name.StartsWith(Test, StringComparison.Ordinal);

    public string[] GetServerNameArray() => [.. ServerList.Select(server => server.name)];

    public string GetServerAddrByName(string name) => Find(name) switch
    {
        null => "",
        { IsOwn: true } => GameBoot.Settings.ServerAddress,
        var server => server.address,
    };

    /// <summary>Test servers stand side by side on one machine, each with a port of its own.</summary>
    public string GetServerAddress(string name, int port) =>
        GetServerAddrByName(name) + (HasPorts(name) ? $":{port + defaultPort}" : "");

    public string GetTokenKey(string name) =>
        Find(name) is { IsOwn: false } server ? server.tokenKey : GameBoot.Settings.TokenKey;

    /// <summary>Only what stays on this machine, or is a test, goes without TLS.</summary>
    public bool IsSecure(string name) => Find(name) is { IsOwn: false } && !HasPorts(name);

    ServerDefine? Find(string name) => ServerList.Find(server => server.name == name);
}
