using System.Text.RegularExpressions;
using Logic;

namespace OrvGame;

/// <summary>What a mail says. Each of its texts is a key of ours or the words themselves.</summary>
public static partial class MailTexts
{
    const string PlayerMark = "player_";

    /// <summary>The values for the mail's keys: "num1", "num2" and so on. Players among them get their names.</summary>
    public static Dictionary<string, string> ParametersOf(Mail mail)
    {
        var values = new Dictionary<string, string>();
        for (var i = 0; i < mail.Params.Count; i++)
        {
            var rest = mail.Params[i].Replace(PlayerMark, "");
            if (rest != mail.Params[i] && long.TryParse(rest, out var id) && id != 0)
                mail.Params[i] = I18N.T("ui_infomation_lab_06") + rest;
            values[$"num{i + 1}"] = mail.Params[i];
        }
        return values;
    }

    public static string Of(string text, Dictionary<string, string>? values = null) =>
        I18N.Has(text) ? I18N.T(text, values) : text.Replace("\\n", "\n");

    /// <summary>Names of the drawings that stand in a text as "[pic=name]".</summary>
    public static List<string> IconsIn(string text) => [.. Icon().Matches(text).Select(icon => icon.Groups[1].Value)];

    /// <summary>The text with only the names of its drawings, as labels want them.</summary>
    public static string WithIcons(string text) => Icon().Replace(text, "$1");

    [GeneratedRegex(@"\[pic=([^\]]*)\]")]
    private static partial Regex Icon();
}

/// <summary>How long ago something was, or how long it still is, in its largest unit.</summary>
public static class AgeTexts
{
    static readonly string[] sAgo = ["ui_mail_lab_05", "ui_mail_lab_06", "ui_mail_lab_07"];
    static readonly string[] sLeft = ["ui_mail_lab_02", "ui_mail_lab_03", "ui_mail_lab_04"];

    /// <summary>Times are milliseconds on the server's clock.</summary>
    public static string Ago(long begin) => Text(sAgo, PlayerProxy.Instance.GetTimeStamp() - begin);

    /// <summary>A negative end is never.</summary>
    public static string Left(long end) =>
        end < 0 ? I18N.T("ui_common_end_0") : Text(sLeft, end - PlayerProxy.Instance.GetTimeStamp());

    // Nothing below a second.
    static string Text(string[] keys, long milliseconds)
    {
        var span = TimeSpan.FromMilliseconds(milliseconds);
        if (span < TimeSpan.FromSeconds(1)) return "";
        var (key, number) = span.Days >= 1 ? (0, span.Days) : span.Hours >= 1 ? (1, span.Hours) : (2, span.Minutes);
        return I18N.T(keys[key], "num", number.ToString());
    }
}
