using OrvTable;

namespace OrvServer;

partial class Player
{
    /// <summary>The code of the language that the player last logged in with.</summary>
    public string Language { get; set; } = "";
}

/// <summary>The game's texts in the languages that clients name, for the few things that the server has to write out.</summary>
static class Languages
{
    public const string English = "EN";

    static readonly Dictionary<string, Func<Tab_Dictionaries, string>> Columns = new()
    {
        [English] = row => row.EN, ["CHS"] = row => row.CHS, ["CHT"] = row => row.CHT, ["KR"] = row => row.KR,
        ["ES"] = row => row.ES, ["VN"] = row => row.VN, ["IDO"] = row => row.IDO,
    };

    public static bool IsKnown(string language) => Columns.ContainsKey(language);

    /// <summary>In English where the language has no words for it.</summary>
    public static string Text(string key, string language)
    {
        var row = TableManager.GetDictionariesByID(key) ?? throw new InvalidOperationException($"There is no text {key}");
        return Columns.GetValueOrDefault(language)?.Invoke(row) is { Length: > 0 } text ? text : row.EN;
    }

    /// <summary>A text that may be kept in the words of another language; what somebody has written stays as it is.</summary>
    public static string Translate(string text, string key, string language) =>
        TableManager.GetDictionariesByID(key) is { } row && Columns.Values.Any(wordsOf => wordsOf(row) == text)
            ? Text(key, language) : text;
}
