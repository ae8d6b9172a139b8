namespace OrvGame;

/// <summary>How long ago something was, or how long it still is, in its largest unit.</summary>
public static class AgeTexts
{
    static readonly string[] sAgo =
        ["ui_nft_arena_record_times4", "ui_nft_arena_record_times3", "ui_nft_arena_record_times2"];
    static readonly string[] sLeft = ["ui_mail_lab_02", "ui_mail_lab_03", "ui_mail_lab_04"];

    /// <summary>Times are milliseconds on the server's clock.</summary>
    public static string GetBeginString(long begin) =>
        Ago(TimeSpan.FromMilliseconds(PlayerProxy.Instance.GetTimeStamp() - begin));

    /// <summary>A negative end is never.</summary>
    public static string GetExpireString(long end) => end < 0 ? I18N.T("ui_common_end_0")
        : Text(sLeft, TimeSpan.FromMilliseconds(end - PlayerProxy.Instance.GetTimeStamp()));

    /// <summary>"3h ago".</summary>
    public static string Ago(TimeSpan span) => Text(sAgo, span);

    // Nothing below a second.
    static string Text(string[] keys, TimeSpan span)
    {
        if (span < TimeSpan.FromSeconds(1)) return "";
        var (key, number) = span.Days >= 1 ? (0, span.Days) : span.Hours >= 1 ? (1, span.Hours) : (2, span.Minutes);
        return I18N.T(keys[key], "num", number.ToString());
    }
}
