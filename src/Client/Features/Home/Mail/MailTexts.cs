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
                mail.Params[i] = StringHelper.Nameless(rest);
            values[$"num{i + 1}"] = mail.Params[i];
        }
        return values;
    }

    public static string Of(string text, Dictionary<string, string>? values = null) =>
        I18N.Has(text) ? I18N.T(text, values) : text.Replace("\\n", "\n");

    /// <summary>The tags "[pic=name]" by which a text asks for drawings.</summary>
    public static List<string> IconsIn(string text) => [.. Icon().Matches(text).Select(icon => icon.Value)];

    [GeneratedRegex(@"\[pic=[^\]]*\]")]
    private static partial Regex Icon();
}
