using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>The game's one store of loaded things. Each load takes a reference that its caller gives back.</summary>
public sealed class Assets : ComponentSingleton<Assets>
{
    // How an asset of each type is read. Each answers null when nothing has that address.
    static readonly Dictionary<Type, Func<string, object?>> sReaders = new()
    {
        [typeof(Template)] = Templates.Find,
        [typeof(string)] = address => GameHost.Current.Content.ReadText(address),
        [typeof(byte[])] = address => GameHost.Current.Content.ReadBytes(address),
    };

    AssetStore mStore = null!;

    static AssetStore Store => Instance.mStore;

    public static IEnumerable<string> LoadedBundles => Store.LoadedBundles;

    public static AssetRequest? LoadAsset(string path, Type type) => Store.Load(path, type);

    /// <summary>Opens a scene in the next frame: beside the others, or as the only one.</summary>
    public static SceneAssetRequest LoadSceneAsync(string path, bool additive) => Store.LoadScene(path, additive);

    public static void UnloadAsset(string path) => Store.Unload(path);

    public static bool IsAssetExist(string path) => GameHost.Current.Content.Exists(path) || Templates.Find(path) != null;

    /// <summary>Servers publish content by kinds of phones. Desktops get what was made for one of them.</summary>
    public static string GetPlatformForBundles() => OperatingSystem.IsMacOS() ? "iOS" : "Android";

    protected override void OnCreated() => mStore = new(
        (path, type) => sReaders.GetValueOrDefault(type)?.Invoke(path), ContentVersionManager.Instance.bundleFamiliesInPackage);

    protected override void OnUpdate() => mStore.Update();

    protected override void OnDestroyed() => mStore.Clear();
}
