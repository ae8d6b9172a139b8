namespace OrvGame;

/// <summary>What is loaded once and held until the next restart, by its address.</summary>
public sealed class GlobalAssets : Singleton<GlobalAssets>
{
    static readonly string[] sPreloaded =
        [Res.ATLAS_UI, Res.ATLAS_COMMON, Res.ATLAS_NEWCARD, Res.ATLAS_ICON, Res.ATLAS_BATTLE, Res.ATLAS_HOME];

    readonly Dictionary<string, object?> assetDic = [];

    GlobalAssets() { }

    public static void Push(string assetPath, object? asset) => Instance.assetDic[assetPath] = asset;

    /// <summary>Null also when it is of another type.</summary>
    public static T? Get<T>(string assetPath) where T : class => Instance.assetDic.GetValueOrDefault(assetPath) as T;

    /// <summary>Takes the atlases that most screens need.</summary>
    public static void LoadAsync(Action? onCompleted = null) => new BatchAssetLoader()
        .LoadAsync(sPreloaded).SetAssetLoadComplete(Push).SetOnComplete(() => onCompleted?.Invoke());
}
