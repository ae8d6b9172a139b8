using System.Globalization;
using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>The languages; their names are also the codes that the server knows.</summary>
public enum Language { None, CHS, EN, KR, ES, VN, IDO, CHT }

/// <summary>Gives the text of a key in the player's language.</summary>
public sealed partial class I18N : Singleton<I18N>
{
    /// <summary>Where the chosen language is saved.</summary>
    public const string KEY = "_user_language_";

    const string PackagedTexts = "Text/LocalStringConfig";

    static readonly Dictionary<Language, Func<Tab_Dictionaries, string?>> sColumns = new()
    {
        [Language.CHS] = row => row.CHS,
        [Language.KR] = row => row.KR,
        [Language.ES] = row => row.ES,
        [Language.VN] = row => row.VN,
        [Language.IDO] = row => row.IDO,
        [Language.CHT] = row => row.CHT,
    };

    // The beginnings of the systems' names, the longer ones first.
    static readonly (string System, Language Language)[] sSystemLanguages =
    [
        ("zh-Hant", Language.CHT), ("zh-TW", Language.CHT), ("zh-HK", Language.CHT), ("zh-MO", Language.CHT),
        ("zh", Language.CHS), ("ko", Language.KR), ("es", Language.ES), ("vi", Language.VN), ("id", Language.IDO),
    ];

    static readonly NumberFormatInfo sWithComma = new() { NumberDecimalSeparator = ",", NumberGroupSeparator = "." };

    readonly Dictionary<string, Tab_Dictionaries> localDict = [];

    I18N() { }

    public Language CurrentLanguage
    {
        get;
        private set
        {
            field = value;
            Numbers = value is Language.ES or Language.VN or Language.IDO ? sWithComma : NumberFormatInfo.InvariantInfo;
        }
    }

    /// <summary>How the player's language writes numbers: "7.8" or "7,8".</summary>
    public static NumberFormatInfo Numbers { get; private set; } = NumberFormatInfo.InvariantInfo;

    /// <summary>The languages to choose from, in the order of their list.</summary>
    public static Language[] Offered =>
        [.. TableManager.GetConfig().LanguageUse.Select(number => (Language)number).Where(Instance.CanDraw)];

    /// <summary>The text of a key; "@" and the key when nobody knows it.</summary>
    public static string T(string key, IReadOnlyDictionary<string, string>? param = null) =>
        Instance.Translate(key, param, Instance.CurrentLanguage);

    /// <summary>The same with one value: `I18N.T("unlock_lab_01", "num", 5)`.</summary>
    public static string T(string key, string name, object value) => T(key, (name, value));

    /// <summary>The same with several: `I18N.T("checkout_tip1", ("num1", id), ("num2", time))`.</summary>
    public static string T(string key, params (string Name, object Value)[] values) =>
        T(key, values.ToDictionary(one => one.Name, one => $"{one.Value}"));

    public static bool Has(string key) => Instance.HasTranslate(key);

    /// <summary>The language of a system by its name, such as "pt-BR"; English where the game has no other.</summary>
    public static Language OfSystem(string culture)
    {
        foreach (var (system, language) in sSystemLanguages)
            if ($"{culture}-".StartsWith($"{system}-", StringComparison.OrdinalIgnoreCase)) return language;
        return Language.EN;
    }

    public override void OnSingletonInit()
    {
        LoadLocalString();
        var save = GameHost.Current.Save;
        var wanted = save.Get(KEY, OfSystem(CultureInfo.CurrentUICulture.Name));
        FontFace.Prefer(wanted switch
        {
            Language.CHT => Handwriting.Traditional,
            Language.KR => Handwriting.Korean,
            _ => Handwriting.Simplified,
        });
        // A choice that was made stays saved while its fonts are away.
        CurrentLanguage = CanDraw(wanted) ? wanted : Language.EN;
        if (!save.Has(KEY)) SaveLocalLanguage(CurrentLanguage);
    }

    public override void Dispose()
    {
        Numbers = NumberFormatInfo.InvariantInfo;
        base.Dispose();
    }

    /// <summary>Takes effect when the game starts again.</summary>
    public void SaveLocalLanguage(Language language)
    {
        CurrentLanguage = language;
        GameHost.Current.Save.Set(KEY, language);
    }

    /// <summary>This machine has a font for the language, as far as its own name tells.</summary>
    public bool CanDraw(Language language) =>
        FontFace.CanDraw(GetLocalizedString($"language_{language}".ToLowerInvariant(), language));

    /// <summary>Reads the texts that the game needs before it has met a server.</summary>
    public void LoadLocalString()
    {
        if (AssetLoader.LoadAsset<byte[]>(PackagedTexts) is { } bytes) LoadString(bytes);
        AssetLoader.ReleaseAsset(PackagedTexts);
    }

    public void LoadString(byte[] bytes)
    {
        var table = new Table();
        table.Deserialize(new TableReader(new MemoryStream(bytes)));
        foreach (var row in table.DictionariesById.Values) Put(row);
    }

    /// <summary>Adds a text, or replaces the one that its key had.</summary>
    public void Put(Tab_Dictionaries row) => localDict[row.Id] = row;

    public bool HasTranslate(string key) => Find(key) != null;

    /// <summary>
    /// Puts values into the text: &lt;%name%&gt; becomes the value, &lt;$name$&gt; the text of the key that the value is.
    /// What players wrote goes in as <see cref="StringHelper.Plain"/> text.
    /// </summary>
    public string Translate(string key, IReadOnlyDictionary<string, string>? param, Language language)
    {
        var text = GetLocalizedString(key, language).Replace("\\n", "\n");
        foreach (var (name, value) in param ?? new Dictionary<string, string>())
        {
            var asKey = $"<${name}$>";
            text = text.Contains(asKey) ? text.Replace(asKey, T(value)) : text.Replace($"<%{name}%>", value);
        }
        if (text != "") return text;
        Log.Warn($"There is no text {key}.");
        return "@" + key;
    }

    // A known key without a text in this language shows as itself.
    string GetLocalizedString(string key, Language language)
    {
        if (Find(key) is not { } row) return "";
        var text = ColumnOf(row, language);
        return string.IsNullOrEmpty(text) ? key : text;
    }

    /// <summary>The words of a row in a language; English for one that has no column.</summary>
    public static string? ColumnOf(Tab_Dictionaries row, Language language) =>
        sColumns.TryGetValue(language, out var column) ? column(row) : row.EN;

    // Texts that came with the program or from the account service win over those of the data tables.
    Tab_Dictionaries? Find(string key) => localDict.GetValueOrDefault(key) ?? TableManager.GetDictionariesByID(key);
}
