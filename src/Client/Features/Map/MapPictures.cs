using System.Collections;
using System.Numerics;
using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>Pictures of the chapters' lands, each drawn once from its own small world.</summary>
public sealed class MapPictures : Singleton<MapPictures>
{
    const int Pixels = 768;

    // The camera sees this far from the middle of its picture, which lies above the middle of the land: things stand up.
    const float Reach = 17, Raised = 2.76f, Pitch = 52 * MathF.PI / 180, Distance = 60;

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
        var lookout = new SceneObject("camera");
        lookout.Transform.SetParent(land.Transform);
        var middle = new Vector3(0, Raised, 0);
        lookout.Transform.LocalPosition = middle + new Vector3(0, MathF.Sin(Pitch), -MathF.Cos(Pitch)) * Distance;
        var camera = lookout.AddComponent<Camera>();
        (camera.OrthographicSize, camera.Target) = (Reach, picture);
        camera.LookAt(middle);
        yield return null;
        yield return null;
        land.Destroy();
    }
}
