using System.Collections;
using OrvEngine;

namespace OrvGame;

/// <summary>Shows the template or the scene of an address for a moment: a trial of loading and unloading.</summary>
public sealed class LoadAsset : Component
{
    const float ShownSeconds = 3;

    public string assetPath { get; set; } = "";

    /// <summary>Opens a scene beside the others for a moment, or until the owner goes.</summary>
    public static IEnumerator ShowScene(string path, SceneObject owner)
    {
        var request = Assets.LoadSceneAsync(path, additive: true);
        using var hold = request.Require(owner);
        request.Release();
        while (!request.isDone)
        {
            Log.Info($"{path}: {request.progress:P0}");
            yield return null;
        }
        yield return Wait.Seconds(ShownSeconds);
    }

    protected override void OnStart() =>
        StartRoutine(assetPath.EndsWith(".prefab", StringComparison.Ordinal) ? ShowTemplate() : ShowScene(assetPath, Object));

    IEnumerator ShowTemplate()
    {
        var request = Assets.LoadAssetAsync(assetPath, typeof(Template))!;
        yield return request;
        var shown = (request.asset as Template)?.Instantiate(Transform);
        if (shown != null) request.Require(shown);
        request.Release();
        yield return Wait.Seconds(ShownSeconds);
        shown?.Destroy();
    }
}
