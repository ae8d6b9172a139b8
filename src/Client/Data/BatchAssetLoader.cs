using OrvEngine;

namespace OrvGame;

/// <summary>Loads many templates and tells how far it is. Callbacks may be set after it has begun.</summary>
public sealed class BatchAssetLoader
{
    Action<float>? onProgress;
    Action<string, object?>? onAssetLoadComplete;
    Action? onLoadCompleted;

    /// <summary>A path that is named twice counts once. An empty list is done at the next frame.</summary>
    public BatchAssetLoader LoadAsync(IEnumerable<string> assetPathList)
    {
        var paths = assetPathList.Distinct().ToArray();
        var loaded = 0;
        foreach (var path in paths)
            AssetLoader.LoadAssetAsync<object>(path, asset =>
            {
                loaded++;
                onProgress?.Invoke((float)loaded / paths.Length);
                onAssetLoadComplete?.Invoke(path, asset);
                if (loaded == paths.Length) onLoadCompleted?.Invoke();
            });
        if (paths.Length == 0) MainThread.Post(() => onLoadCompleted?.Invoke());
        return this;
    }

    public BatchAssetLoader SetOnProgress(Action<float> progressCallback)
    {
        onProgress = progressCallback;
        return this;
    }

    public BatchAssetLoader SetAssetLoadComplete(Action<string, object?> assetLoadComplete)
    {
        onAssetLoadComplete = assetLoadComplete;
        return this;
    }

    public BatchAssetLoader SetOnComplete(Action completed)
    {
        onLoadCompleted = completed;
        return this;
    }
}
