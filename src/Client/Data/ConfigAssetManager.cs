/*
 * Loads a settings asset as text, parses its JSON into the asked type and gives the asset back;
 * nothing is cached, so a second call loads and parses again.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace OrvGame;

/// <summary>Reads the settings that are authored beside the data tables.</summary>
public sealed class ConfigAssetManager : Singleton<ConfigAssetManager>
{
    static readonly JsonSerializerOptions sJson = new() { Converters = { new JsonStringEnumConverter() } };

    ConfigAssetManager() { }

    public ServerListConfig GetServerConfig(string name) => Read<ServerListConfig>(name);

    public NotificationConfig GetNotificationConfig() => ReadAt<NotificationConfig>(Res.NOTIFICATIONCONFIG);

    static T Read<T>(string name) where T : new() => ReadAt<T>($"Assets/Dunmarch/Res/Configs/{name}.asset");

    public static T ReadAt<T>(string path) where T : new()
    {
        var text = AssetLoader.LoadAsset<string>(path);
        AssetLoader.ReleaseAsset(path);
        // Missing text and a JSON null both give a new T with its defaults; malformed JSON throws
        // to the caller.
        return text != null ? JsonSerializer.Deserialize<T>(text, sJson) ?? new() : new();
    }
}
