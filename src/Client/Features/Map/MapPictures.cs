using System.Collections;
using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>Pictures of the chapters' lands, each drawn once from its own small world.</summary>
public sealed class MapPictures : Singleton<MapPictures>
{
    const int Pixels = 768;

    // The camera shows all things as near, and sees this far from the middle of its picture.
    const float Reach = 17;

    readonly Dictionary<int, RenderTexture> mPictures = [];

    MapPictures() { }

    /// <summary>None where a chapter has no land.</summary>
    public Texture? Of(int chapter)
    {
        if (mPictures.TryGetValue(chapter, out var known)) return known;
        if (Templates.OfView($"map_theme_{chapter}") is not { } land) return null;
        var picture = mPictures[chapter] = new(Pixels, Pixels);
        MainThread.StartRoutine(Take(land.Instantiate(), picture));
        return picture;
    }

    public override void Dispose()
    {
        foreach (var picture in mPictures.Values) picture.Dispose();
        base.Dispose();
    }

    // The land is there for as long as it takes to draw it.
    static IEnumerator Take(SceneObject land, RenderTexture picture)
    {
        Scenes.Keep(land);
        var camera = land.GetInChildren<Camera>()!;
        (camera.OrthographicSize, camera.Target) = (Reach, picture);
        yield return null;
        yield return null;
        land.Destroy();
    }
}
