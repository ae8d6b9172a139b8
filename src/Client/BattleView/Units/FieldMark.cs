using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>A small piece of the interface that keeps to a point of the battlefield, behind all screens.</summary>
public abstract class FieldMark : Component
{
    const int BehindScreens = -100;

    static SceneObject? sLayer;

    string mPath = "";

    /// <summary>Takes one from its pool; null when there is no such piece.</summary>
    protected static T? Show<T>(string path, int kept) where T : FieldMark
    {
        if (sLayer is not { Alive: true })
        {
            sLayer = new("fieldMarks", flat: true);
            var canvas = sLayer.AddComponent<Canvas>();
            (canvas.SortingOrder, canvas.TakesTouches) = (BehindScreens, false);
        }
        if (PoolSystem.Instance.Spawn(path, kept)?.GetComponent<T>() is not { } mark) return null;
        mark.Transform.SetParent(sLayer.Transform);
        mark.Transform.LocalScale = Vector3.One;
        mark.mPath = path;
        return mark;
    }

    public void Recycle() => PoolSystem.Instance.Recycle(mPath, Object);

    /// <summary>Where it belongs in the world.</summary>
    protected abstract Vector3 Place { get; }

    protected override void OnLateUpdate()
    {
        if (Camera.Main?.WorldToScreen(Place) is not { } pixel) return;
        var (half, width) = (Object.Rect.Width / 2 * Transform.LocalScale.X * Screen.Scale, Screen.Size.X);
        pixel.X = Enter(pixel.X, half);
        pixel.X = width - Enter(width - pixel.X, half);
        Transform.Position = Screen.ScreenToWorld(pixel);
    }

    // It comes in faster than its place does, so that it is whole as soon as there is something to mark.
    static float Enter(float fromEdge, float half) => fromEdge < half ? MathF.Min(half, 4 * fromEdge - half) : fromEdge;
}
