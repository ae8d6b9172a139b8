using System.Text.RegularExpressions;
using OrvEngine;
using OrvTable;

namespace OrvTests;

// Translations: that each text is there in every language with all that the English one carries, and that somebody shows it.
public sealed partial class ContentTests
{
    const int LongestName = 16; // of a language, which is written alike in all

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

    // The list of words says what the game's own things are called in each. An adjective bends with its word, and some names
    // are cut short on a small button.
    [Fact]
    public void Every_language_speaks_of_the_same_things_and_numbers()
    {
        string[] bentOrCut = ["Rare", "Epic", "Support", "War Chest", "Toll Road", "Banner War"];
        var lines = File.ReadLines(Path.Combine(PackedContent.Repository, "content/texts/words.tsv"))
            .Select(line => line.Split('\t')).ToList();
        var things = lines.Skip(1).Where(names => char.IsUpper(names[0][0]) && !bentOrCut.Contains(names[0]))
            .Select(names => (Name: new Regex($@"\b{names[0]}\b"), In: lines[0].Zip(names).ToDictionary())).ToList();
        foreach (var text in sTable.DictionariesById.Values)
        {
            var named = things.FindAll(thing => thing.Name.IsMatch(text.EN));
            foreach (var language in sLanguages)
            {
                var words = I18N.ColumnOf(text, language) ?? "";
                foreach (var name in named.Select(thing => thing.In[$"{language}"]))
                    if (!words.Contains(name, StringComparison.OrdinalIgnoreCase))
                        Report("dictionaries", text, $"the {language} text does not speak of \"{name}\".");
                if (SignsOf(language)?.IsMatch(words) == false && MarkPattern().Replace(words, "").Length > LongestName)
                    Report("dictionaries", text, $"the {language} text is in another language.");
                foreach (var number in NumbersOf(text.EN).Except(NumbersOf(words)))
                    Report("dictionaries", text, $"the {language} text has no {number}.");
            }
        }

        static Regex? SignsOf(Language language) => language switch
        {
            Language.KR => KoreanPattern(),
            Language.CHS or Language.CHT => ChinesePattern(),
            _ => null, // the game's fonts have only their signs
        };

        static IEnumerable<string> NumbersOf(string words) =>
            NumberPattern().Matches(MarkPattern().Replace(words, "")).Select(number => GroupPattern().Replace(number.Value, ""));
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

    // Thousands may be set apart, by another sign in each language.
    [GeneratedRegex(@"\d+(?:[.,]\d{3}(?!\d))*")]
    private static partial Regex NumberPattern();

    [GeneratedRegex(@"\p{IsHangulSyllables}")]
    private static partial Regex KoreanPattern();

    [GeneratedRegex(@"\p{IsCJKUnifiedIdeographs}")]
    private static partial Regex ChinesePattern();

    [GeneratedRegex("[.,]")]
    private static partial Regex GroupPattern();

    [GeneratedRegex(@"(?<="")\w+ \w+(?="")|\w+")]
    private static partial Regex NamePattern();

    [GeneratedRegex(@"\$""((?=[^""]*_)(?:\w|\{[^{}""]*\})+)""")]
    private static partial Regex JoinedKeyPattern();

    [GeneratedRegex(@"\{[^{}]*\}")]
    private static partial Regex GapPattern();
}
