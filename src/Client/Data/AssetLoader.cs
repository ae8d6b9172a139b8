using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>
/// Finds whatever code asks for by its full address: templates (`Template`), texts (`string`), bytes (`byte[]`), drawings.
/// </summary>
public static class AssetLoader
{
    /// <summary>Icons that begin so have no drawing: faces of units are taken from their figures.</summary>
    public const string UnitFace = "soldire_avatar_";

    const int ReleaseDelaySeconds = 10;

    /// <summary>The asset, or null when there is none of that type. Give it back with ReleaseAsset when it is large.</summary>
    public static T? LoadAsset<T>(string assetPath) where T : class => Assets.LoadAsset(assetPath, typeof(T))?.asset as T;

    /// <summary>The same from a bundle that the caller names; there the file's name is enough.</summary>
    public static T? LoadAsset<T>(string assetPath, string bundleName) where T : class =>
        Assets.LoadAssetInBundle(assetPath, bundleName, typeof(T))?.asset as T;

    /// <summary>Hands over the asset (or null) in a later frame, never inside this call.</summary>
    public static void LoadAssetAsync<T>(string assetPath, Action<T?> loadCallback) where T : class
    {
        if (Assets.LoadAssetAsync(assetPath, typeof(T)) is { } request)
            request.completed += done => loadCallback(done.asset as T);
    }

    /// <summary>Opens a scene in the next frame, as the only one unless it is additive; a routine may wait for it.</summary>
    public static SceneAssetRequest LoadSceneAsync(string scenePath, bool additive = false, Action? loadCallback = null)
    {
        var request = Assets.LoadSceneAsync(scenePath, additive);
        if (loadCallback != null) request.completed += _ => loadCallback();
        return request;
    }

    public static bool IsAssetExist(string assetPath) => Assets.IsAssetExist(assetPath);

    public static void ReleaseAsset(string assetPath) => Assets.UnloadAsset(assetPath);

    /// <summary>For what is likely to be asked for again soon.</summary>
    public static void DelayReleaseAsset(string assetPath) =>
        Observable.Timer(TimeSpan.FromSeconds(ReleaseDelaySeconds))
            .Subscribe(_ => ReleaseAsset(assetPath)).AddTo(Assets.Instance);

    /// <summary>A drawing by the game's name for it. All of them share one store, and none has to be loaded ahead.</summary>
    public static Sprite? LoadSprite(string spriteName)
    {
        if (string.IsNullOrEmpty(spriteName)) return null;
        var sprite = Sprites.Find(spriteName);
        if (sprite == null && !spriteName.StartsWith(UnitFace, StringComparison.Ordinal))
            Log.Warn($"There is no drawing {spriteName}.");
        return sprite;
    }
}
