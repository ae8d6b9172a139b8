namespace OrvGame;

/// <summary>Tells the player that the saved game could not be read, and how play goes on.</summary>
/// <param name="DamagedFile">Where the damaged file is kept; null if it was gone.</param>
/// <param name="CopyTime">When the copy that play goes on from was made; null if a new game had to begin.</param>
public sealed record SaveNotice(string? DamagedFile, DateTimeOffset? CopyTime)
{
    public string Text => $"{Loss}\n{WayOn}";

    string Loss => DamagedFile == null ? I18N.T("save_notice_missing") : I18N.T("save_notice_damaged", "file", DamagedFile);

    string WayOn => CopyTime is { } time
        ? I18N.T("save_notice_copy", "time", $"{time.ToLocalTime():yyyy/MM/dd HH:mm}")
        : I18N.T("save_notice_anew");
}
