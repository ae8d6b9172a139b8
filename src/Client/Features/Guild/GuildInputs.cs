using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>Sets up the fields whose texts other players read.</summary>
static class GuildInputs
{
    public static void ForText(InputField field, int longest, int lines) =>
        (field.Max, field.Takes, field.Label.Lines, field.Label.Lead) = (longest, GuildRules.FitsText, lines, 1.15f);

    /// <summary>It cannot begin with a space.</summary>
    public static void ForManifesto(InputField field)
    {
        ForText(field, GuildRules.LongestManifesto, lines: 3);
        field.Changed.Where(text => text == " ").Subscribe(_ => field.SetWithoutNotice("")).AddTo(field);
    }
}
