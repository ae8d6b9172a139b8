using System.Collections;
using OrvEngine;

namespace OrvGame;

/// <summary>Pictures of the chapters' lands, each drawn once from its own small world.</summary>
public sealed class MapPictures : Singleton<MapPictures>
{
    const int Pixels = 768;

    // The camera shows all things as near, and sees this far from the middle of its picture.
    const float Reach = 17;

    readonly Dictionary<int, RenderTexture> mPictures = [];
    int mLastTurn;

    MapPictures() { }

    /// <summary>None where a chapter has no land.</summary>
    public Texture? Of(int chapter)
    {
        if (mPictures.TryGetValue(chapter, out var known)) return known;
        if (Templates.OfView($"map_theme_{chapter}") is not { } land) return null;
        var side = (int)(Pixels * Math.Clamp(Screen.Scale, .5f, 1));
        var picture = mPictures[chapter] = new(side, side);
        // All lands at once would stop the map for a moment, so each has a frame of its own.
        mLastTurn = Math.Max(mLastTurn, Time.Frame) + 1;
        MainThread.StartRoutine(Take(land, picture, mLastTurn));
        return picture;
    }

    public override void Dispose()
    {
        foreach (var picture in mPictures.Values) picture.Dispose();
        base.Dispose();
    }

    // The land is there for as long as it takes to draw it.
    static IEnumerator Take(Template template, RenderTexture picture, int turn)
    {
        while (Time.Frame < turn) yield return null;
        var land = template.Instantiate();
        Scenes.Keep(land);
        var camera = land.GetInChildren<Camera>()!;
        (camera.OrthographicSize, camera.Target) = (Reach, picture);
        yield return null;
        yield return null;
        land.Destroy();
    }
}
