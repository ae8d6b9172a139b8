using System.Text.Json;
using Account;
using Logic;

namespace OrvServer;

/// <summary>Texts that replace those of the clients' content at once. Every change makes a new version.</summary>
sealed class HotTexts(Game game)
{
    const string Setting = "hot_texts";

    /// <param name="Texts">By key, then by language.</param>
    sealed record Stored(int Version, Dictionary<string, Dictionary<string, string>> Texts);

    /// <summary>With the push that tells clients of the new version.</summary>
    public event Action<byte[]>? Changed;

    /// <summary>0 while there are none.</summary>
    public int Version => game.WithAccounts(Read).Version;

    public void Set(string key, string language, string text)
    {
        if (!Languages.IsKnown(language)) throw new Refusal($"There is no language {LogText.Of(language)}");
        if (key == "" || text == "") throw new Refusal("A text needs a key and words");
        var version = game.WithAccounts(save =>
        {
            var (last, texts) = Read(save);
            texts.TryAdd(key, []);
            texts[key][language] = text;
            save.SetSetting(Setting, JsonSerializer.Serialize(new Stored(last + 1, texts)));
            return last + 1;
        });
        Changed?.Invoke(Game.Frame("logic-boardcast_sys_cmd",
            new S2C_BoardcastSysCMD { Cmd = "hotString", Para = new() { I = version } }));
    }

    /// <summary>Where the client's language is missing it would show a bare key, so it gets English, or nothing.</summary>
    public S2C_HotLanguages In(string language)
    {
        var reply = new S2C_HotLanguages();
        foreach (var (key, texts) in game.WithAccounts(Read).Texts)
            if ((texts.GetValueOrDefault(language) ?? texts.GetValueOrDefault(Languages.English)) is { } text)
                reply.Values[key] = new() { Translations = { [language] = text } };
        return reply;
    }

    static Stored Read(SaveFile save) =>
        save.Setting(Setting) is { } text ? JsonSerializer.Deserialize<Stored>(text)! : new(0, []);
}
