namespace OrvServer;

/// <summary>What the server did about a damaged save when it started.</summary>
/// <param name="DamagedFile">Where the damaged file is kept; null if it was gone.</param>
/// <param name="CopyTime">When the copy that play goes on from was made; null if a new game had to begin.</param>
public sealed record SaveRecovery(string? DamagedFile, DateTimeOffset? CopyTime)
{
    /// <summary>For the log.</summary>
    public string Message => (DamagedFile == null ? "The save was missing." : $"The damaged save is kept as {DamagedFile}.")
        + (CopyTime == null ? " A new game begins." : $" Play goes on from the copy of {CopyTime:u}.");
}
