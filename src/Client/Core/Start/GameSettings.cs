namespace OrvGame;

/// <summary>What a start of the game is given.</summary>
public sealed record GameSettings
{
    /// <summary>Host and port of the account service, which names the game server.</summary>
    public required string ServerAddress { get; init; }

    /// <summary>The server's public key, as XML; tokens are written with it.</summary>
    public required string TokenKey { get; init; }

    /// <summary>"production" and "verified" connect over TLS, others don't.</summary>
    public string Environment { get; init; } = "local";

    /// <summary>Where the game was got from; that decides which store it sells through.</summary>
    public string Channel { get; init; } = GameVersion.CHANNEL_STORE;

    /// <summary>Switches the debug console on, and whatever else only developers may reach.</summary>
    public bool Developer { get; init; }

    /// <summary>What the player has to read before the game begins.</summary>
    public SaveNotice? Notice { get; init; }
}
