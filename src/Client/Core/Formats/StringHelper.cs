using System.Globalization;
using System.Text.RegularExpressions;
using Logic;
using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>The short texts that many screens show: times in the player's language, names, colours.</summary>
public static partial class StringHelper
{
    // The texts of a duration: days and hours, hours and minutes, minutes alone.
    static readonly string[] sEnds = Keys(1), sDurations = Keys(5);

    static readonly TimeSpan sPatience = TimeSpan.FromMilliseconds(250);

    /// <summary>"Captain - Ysolde Marr".</summary>
    public static string GetHeroName(Tab_Soldiers? row) => row == null ? "" : $"{I18N.T(row.Dec)} - {I18N.T(row.Name)}";

    /// <summary>What other players see. It is safe in any text.</summary>
    public static string GetPlayerName(OtherUserInfo info) => GetPlayerName(info.Name, info.UserID);

    public static string GetPlayerName(string name, string userId) =>
        name != "" ? Plain(name) : Nameless(userId.Replace("^", ""));

    /// <summary>What a player without a name is called: a word and the number.</summary>
    public static string Nameless(object userId) => I18N.T("ui_infomation_lab_06") + userId;

    /// <summary>What a player wrote, with nothing left in it that a label or a translation would read as a sign.</summary>
    public static string Plain(string text) => text.Replace('<', '‹');

    /// <summary>Whether all that a player wrote can be read in the game. If not, the player is told.</summary>
    public static bool CheckReadable(string text)
    {
        var isReadable = FontFace.CanDraw(text);
        if (!isReadable) Toast("ui_common_unseen_text");
        return isReadable;
    }

    /// <summary>A text with "26:03:09" in the place of the key.</summary>
    public static string Formathhmmss(TimeSpan span, string localText, string key) =>
        I18N.T(localText, key, CommonUtils.ToHourMinuteAndSecond(span < TimeSpan.Zero ? TimeSpan.Zero : span));

    /// <summary>"Ends in 2d 4h". The three after it write the same.</summary>
    public static string FormatRemainingTime(TimeSpan span) => TwoUnits(sEnds, span);

    public static string FormatRemainingTime(long seconds) => FormatRemainingTime(TimeSpan.FromSeconds(seconds));

    public static string FormatRemainingTimeWithEndIn(long seconds) => FormatRemainingTime(seconds);

    public static string FormatDynamicDHMEND(TimeSpan span) => FormatRemainingTime(span);

    /// <summary>"2d 4h".</summary>
    public static string FormatDynamicDHM(TimeSpan span) => TwoUnits(sDurations, span);

    /// <summary>"3h ago", "20s ago".</summary>
    public static string FormatAgoDHMS(TimeSpan span) => span.TotalMinutes >= 1 ? AgeTexts.Ago(span)
        : I18N.T("ui_nft_arena_record_times1", "num", Math.Max(0, span.Seconds));

    public static string ColorText(string text, Colour colour) =>
        ColorText(text, string.Concat(new[] { colour.R, colour.G, colour.B, colour.A }.Select(Channel)));

    /// <summary>The colour as RRGGBBAA.</summary>
    public static string ColorText(string text, string colour) => $"<color=#{colour}>{text}</color>";

    public static bool IsValidEmail(string? email)
    {
        if (string.IsNullOrWhiteSpace(email)) return false;
        try
        {
            var at = email.IndexOf('@');
            if (at >= 0 && at < email.Length - 1) email = email[..(at + 1)] + new IdnMapping().GetAscii(email[(at + 1)..]);
            return Regex.IsMatch(email, @"^[^@\s]+@[^@\s]+\.[^@\s]+$", RegexOptions.IgnoreCase, sPatience);
        }
        catch (Exception unusable) when (unusable is ArgumentException or RegexMatchTimeoutException)
        {
            return false;
        }
    }

    static string TwoUnits(string[] keys, TimeSpan span) => span switch
    {
        { Days: > 0 } => I18N.T(keys[0], ("num1", span.Days), ("num2", span.Hours)),
        { Hours: > 0 } => I18N.T(keys[1], ("num1", span.Hours), ("num2", span.Minutes)),
        _ => I18N.T(keys[2], "num", Math.Max(0, span.Minutes)),
    };

    static string Channel(float share) => $"{(int)MathF.Round(Math.Clamp(share, 0, 1) * 255):X2}";

    static string[] Keys(int first) => [.. Enumerable.Range(first, 3).Select(number => $"ui_common_end_{number:00}")];
}
