using System.Globalization;

namespace OrvServer;

/// <summary>What the server did about a damaged save when it started.</summary>
/// <param name="DamagedFile">Where the damaged file is kept; null if it was gone.</param>
/// <param name="CopyTime">When the copy that play goes on from was made; null if a new game had to begin.</param>
public sealed record SaveRecovery(string? DamagedFile, DateTimeOffset? CopyTime)
{
    /// <summary>What the player is told.</summary>
    public string Message => $"Your saved game was {(DamagedFile == null ? "missing" : "damaged")}. {WayOn}{Keeping}";

    string WayOn => CopyTime is { } time
        ? $"You go on from its last good copy, of {Written(time)}."
        : "No good copy of it was found, so a new game begins.";

    string Keeping => DamagedFile == null ? "" : $" The damaged file is kept as {DamagedFile}.";

    static string Written(DateTimeOffset time) => time.ToLocalTime().ToString("d MMMM yyyy, HH:mm", CultureInfo.InvariantCulture);
}
