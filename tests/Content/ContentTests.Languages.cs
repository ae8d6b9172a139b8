using System.Text.RegularExpressions;
using OrvEngine;
using OrvTable;

namespace OrvTests;

// Translations: that each text is there in every language with all that the English one carries, and that somebody shows it.
public sealed partial class ContentTests
{
    static readonly Language[] sLanguages = [.. Enum.GetValues<Language>().Except([Language.None])];

    [Fact]
    public void Every_text_is_in_every_language_with_its_placeholders_and_tags()
    {
        foreach (var text in sTable.DictionariesById.Values)
            foreach (var language in sLanguages)
            {
                var words = I18N.ColumnOf(text, language);
                if (string.IsNullOrWhiteSpace(words)) Report("dictionaries", text, $"the {language} text is missing.");
                else if (MarksOf(words) != MarksOf(text.EN))
                    Report("dictionaries", text, $"{language} has \"{MarksOf(words)}\", where EN has \"{MarksOf(text.EN)}\".");
            }

        static string MarksOf(string words) =>
            string.Join(' ', MarkPattern().Matches(words).Select(mark => mark.Value).Order(StringComparer.Ordinal));
    }

    // Only the names of the languages are written alike in all of them.
    [Fact]
    public void Languages_in_Latin_letters_need_no_font_of_the_system()
    {
        var fonts = Enum.GetValues<FontCut>().Select(FontFace.Of).ToList();
        var names = sLanguages.Select(language => $"language_{language}".ToLowerInvariant()).ToList();
        foreach (var text in sTable.DictionariesById.Values.ExceptBy(names, text => text.Id))
            foreach (var sign in $"{text.EN}{text.ES}{text.VN}{text.IDO}".EnumerateRunes().Distinct())
                if (!fonts.TrueForAll(font => font.Has(sign))) Report("dictionaries", text, $"the game's fonts have no {sign}.");
    }

    // A key stands in a table or in the code, or the code puts it together: $"mail_{kind}_title".
    [Fact]
    public void Every_text_has_a_user()
    {
        var code = Sources.Lines("src", "*.cs").Concat(Sources.Lines("src", "*.xml")).Select(at => at.Line)
            .Concat(Sources.Lines("content/configs", "*.json").Select(at => at.Line)).ToList();
        var cells = from table in Names().Except(["dictionaries"])
                    from row in Rows(table)
                    from column in RowLayout.Of(row.GetType()).Columns
                    from cell in column.Values(row).OfType<string>()
                    select cell;
        var named = code.Concat(cells).SelectMany(line => NamePattern().Matches(line)).Select(name => name.Value).ToHashSet();
        var joined = code.SelectMany(line => JoinedKeyPattern().Matches(line))
            .Select(match => match.Groups[1].Value)
            .Where(key => GapPattern().Replace(key, "").Any(char.IsLetter)) // $"{one}_{other}" would fit anything
            .Select(key => new Regex($"^{GapPattern().Replace(key, Filling)}$")).ToList();
        foreach (var text in sTable.DictionariesById.Values)
            if (!named.Contains(text.Id) && !joined.Exists(key => IsJoined(key.Match(text.Id))))
                Report("dictionaries", text, "nothing shows this text.");

        // A gap takes one word, or at the beginning another key: $"{key}_desc".
        static string Filling(Match gap) => gap.Index == 0 ? @"(?<key>\w+)" : "[a-z0-9]+";

        bool IsJoined(Match match) =>
            match.Success && (match.Groups["key"] is not { Success: true } key || named.Contains(key.Value));
    }

    [GeneratedRegex(@"<[^<>]*>|[<>]|\[pic=[^\]]*\]")]
    private static partial Regex MarkPattern();

    [GeneratedRegex(@"(?<="")\w+ \w+(?="")|\w+")]
    private static partial Regex NamePattern();

    [GeneratedRegex(@"\$""((?=[^""]*_)(?:\w|\{[^{}""]*\})+)""")]
    private static partial Regex JoinedKeyPattern();

    [GeneratedRegex(@"\{[^{}]*\}")]
    private static partial Regex GapPattern();
}
