using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Fits its object to the window, and again whenever that or its safe area has changed.</summary>
public abstract class ScreenAdapter : Component
{
    (Vector2 Size, Insets Unsafe) mFitted;

    protected override void OnEnabled() => OnUpdate();

    protected override void OnUpdate()
    {
        if (mFitted == (Screen.Size, Screen.Unsafe)) return;
        mFitted = (Screen.Size, Screen.Unsafe);
        Fit(Object.Rect);
    }

    protected abstract void Fit(RectTransform rect);
}

/// <summary>Keeps a layer of the interface within the safe area. Screens leave some room at their ends anyway.</summary>
public sealed class UICanvasSafeAdapter : ScreenAdapter
{
    const float TopShare = .7f, BottomShare = .5f;

    protected override void Fit(RectTransform rect)
    {
        var (edges, width) = (Screen.Unsafe, Screen.CanvasSize.X * Screen.Scale);
        var beside = (Screen.Size.X - width) / 2;
        rect.AnchorMin = new(MathF.Max(0, edges.Left - beside) / width, BottomShare * edges.Bottom / Screen.Size.Y);
        rect.AnchorMax = new(1 - MathF.Max(0, edges.Right - beside) / width, 1 - TopShare * edges.Top / Screen.Size.Y);
        rect.OffsetMin = rect.OffsetMax = Vector2.Zero;
    }
}

/// <summary>Lets a background cover the whole canvas, also from within the safe area. It keeps its shape.</summary>
public sealed class UIImgAdapterToCanvas : ScreenAdapter
{
    const float MAX_IMG_MIN_WIDTH = 1772;

    float? mShape;

    /// <summary>0: it only covers the canvas; 1: it is as wide as the widest canvas at least.</summary>
    public float widthRatio { get; set; } = 1;

    protected override void Fit(RectTransform rect)
    {
        var (canvas, edges) = (Screen.CanvasSize, Screen.Unsafe);
        var shape = mShape ??= rect.Width / rect.Height;
        var middle = .5f + .5f * (.35f * edges.Top - .5f * edges.Bottom) / Screen.Size.Y;
        var leastWidth = float.Lerp(canvas.X, MAX_IMG_MIN_WIDTH, Math.Clamp(widthRatio, 0, 1));
        var height = MathF.Max(canvas.Y, MathF.Max(canvas.X, leastWidth) / shape);
        rect.AnchorMin = rect.AnchorMax = new(.5f, middle);
        rect.Pivot = new(.5f);
        rect.AnchoredPosition = Vector2.Zero;
        rect.Size = new(shape * height, height);
    }
}
