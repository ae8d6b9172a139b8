using System.Text.RegularExpressions;
using OrvTable;

namespace OrvTests;

// Texts: that each one asked for is there, complete, and short enough for its place. Addresses of assets are asked for alike.
public sealed partial class ContentTests
{
    // The first pattern that fits a key says how long its text may be.
    static readonly (string Key, int Longest)[] Places =
    [
        ("^soldier_(1|3)[0-9]+_name$", 16), ("^(soldier|skill|item|area|theme)_[0-9]+_name$", 22),
        ("^mail_[0-9]+_title$", 28), ("^(mail|news)_[0-9]+_body$", 500), ("^feedback_email_title", 60),
        ("^guide_desc_", 90), ("^(item|soldier)_[0-9]+_desc$", 110), ("^skill_[0-9]+_desc$", 160),
        ("_btn(_|$)", 12), ("_title(_|$)", 24), ("", 220),
    ];
    const int LongestToast = 60;

    [Fact]
    public void Every_text_is_whole_and_short_enough()
    {
        foreach (var text in sTable.DictionariesById.Values)
        {
            if (Shown(text).AsSpan().ContainsAny('<', '>')) Report("dictionaries", text, "it has a stray < or >.");
            CheckLength(text, Places.First(place => Regex.IsMatch(text.Id, place.Key)).Longest);
        }
    }

    void CheckLength(Tab_Dictionaries text, int longest)
    {
        var length = Shown(text).Length;
        if (length > longest) Report("dictionaries", text, $"{length} letters, where {longest} have room.");
    }

    static string Shown(Tab_Dictionaries text) => Placeholder().Replace(text.EN, "00");

    // Texts that templates and code ask for by a key that stands there in full, with the values that they bring.
    [Fact]
    public void Every_text_that_code_asks_for_is_there()
    {
        foreach (var (place, line) in ClientLines())
            foreach (var asked in KeyPattern().Matches(line).Select(match => match.Groups))
            {
                if (!sTable.DictionariesById.TryGetValue(asked["key"].Value, out var text))
                {
                    mProblems.Add($"{place}: {asked["key"]} has no text.");
                    continue;
                }
                if (asked["value"].Success && !text.EN.Contains($"<%{asked["value"]}%>"))
                    mProblems.Add($"{place}: {text.Id} has no place for \"{asked["value"]}\".");
                if (line.Contains("Toast(")) CheckLength(text, LongestToast);
            }
    }

    // Keys that reach their place by way of a table, a choice or a helper are known by their beginning.
    [Fact]
    public void Every_word_in_code_that_looks_like_a_key_has_its_text()
    {
        var families = sTable.DictionariesById.Keys.Select(FamilyOf).ToHashSet();
        // Requests, notifications, functions, drawings and effects may begin like a text.
        var others = Sources.Lines("src/Server", "*.cs").SelectMany(at => RequestPattern().Matches(at.Line))
            .Select(match => match.Groups[1].Value)
            .Concat(typeof(ApplicationFacade).GetFields().Where(field => field.IsLiteral).Select(field => field.GetValue(null)))
            .Concat(sTable.UnlockById.Values.Select(row => row.Function)).Concat(sSprites).Concat(sEffects).ToHashSet();
        foreach (var (place, line) in Sources.Lines("src/Client", "*.cs"))
            foreach (var word in WordPattern().Matches(line).Select(match => match.Groups[1].Value))
                if (families.Contains(FamilyOf(word)) && !others.Contains(word) && !sTable.DictionariesById.ContainsKey(word))
                    mProblems.Add($"{place}: {word} has no text.");

        // "ui" for all of the interface's own, else the first two words: "arena_defense" of "arena_defense_null_tips".
        static string FamilyOf(string key) =>
            key.StartsWith("ui_", StringComparison.Ordinal) ? "ui" : string.Join('_', key.Split('_').Take(2));
    }

    // Assets that code names by their whole address.
    [Fact]
    public void Every_address_that_code_asks_for_is_answered()
    {
        var templates = ClientLines().SelectMany(at => PathPattern().Matches(at.Line)).Select(match => match.Groups[1].Value)
            .Concat(sContent.List("ui")).Concat(sContent.List("scenes")).Select(Path.GetFileName)
            .Concat(sEffects)
            .ToHashSet(StringComparer.OrdinalIgnoreCase);
        foreach (var (place, line) in ClientLines())
            foreach (var address in AddressPattern().Matches(line).Select(match => match.Groups[1].Value))
                if (!sContent.Exists(address) && !templates.Contains(Path.GetFileNameWithoutExtension(address)))
                    mProblems.Add($"{place}: nothing answers for {address}.");
    }

    static IEnumerable<(string Place, string Line)> ClientLines() =>
        Sources.Lines("src/Client", "*.cs").Concat(Sources.Lines("src/Client", "*.xml"));

    [GeneratedRegex("<[%$][a-zA-Z0-9]+[%$]>")]
    private static partial Regex Placeholder();

    [GeneratedRegex(@"(?: key=|(?:I18N\.T|Toast)\()""(?<key>\w+)""(?:, ""(?<value>\w+)"")?[ ,)/>](?!\+)")]
    private static partial Regex KeyPattern();

    [GeneratedRegex(@"""([a-zA-Z]+(?:_[a-zA-Z0-9]+){2,})""(?! *\+)")]
    private static partial Regex WordPattern();

    [GeneratedRegex(@"""\w+-(\w+)""")]
    private static partial Regex RequestPattern();

    [GeneratedRegex(@"path=""([^""]+)""")]
    private static partial Regex PathPattern();

    [GeneratedRegex(@"""(Assets/[^""{]+\.\w+)""")]
    private static partial Regex AddressPattern();
}
