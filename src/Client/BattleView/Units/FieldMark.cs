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
        // At the edge it waits, whole, for whoever is still on his way into the picture.
        pixel.X = MathF.Max(half, MathF.Min(pixel.X, width - half));
        Transform.Position = Screen.ScreenToWorld(pixel);
    }
}
