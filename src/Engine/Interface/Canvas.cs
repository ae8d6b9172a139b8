using System.Numerics;

namespace OrvEngine;

/// <summary>A layer of the interface. The outermost one fills the window; those below it may sort by their own order.</summary>
public sealed class Canvas : Component
{
    bool mFillsWindow;

    /// <summary>Sorts by its own order instead of its place in the tree.</summary>
    public bool OverrideSorting { get; set; }

    public int SortingOrder { get; set; }

    /// <summary>Off: it is drawn, but touches pass through.</summary>
    public bool TakesTouches { get; set; } = true;

    public bool IsRoot => Transform.Parent?.Object.GetInParents<Canvas>() == null;

    protected internal override void OnEnabled()
    {
        InterfaceTree.Add(this);
        FitWindow();
    }

    protected internal override void OnDisabled() => InterfaceTree.Remove(this);

    internal void FitWindow()
    {
        var rect = Object.Rect;
        if (!IsRoot)
        {
            // It was the outermost one until it was hung on another: now it fills that.
            if (!mFillsWindow) return;
            mFillsWindow = false;
            rect.Stretch();
            rect.LocalScale = Vector3.One;
            return;
        }
        mFillsWindow = true;
        if (rect.SizeDelta == Screen.CanvasSize && rect.LocalScale.X == 1 / Screen.UnitsPerWorld) return;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new(.5f);
        rect.SizeDelta = Screen.CanvasSize;
        rect.LocalScale = new(1 / Screen.UnitsPerWorld);
    }
}

/// <summary>Fades and blocks everything below it as one.</summary>
public sealed class CanvasGroup : Component
{
    public float Alpha { get; set; } = 1;

    public bool TakesTouches { get; set; } = true;
}

/// <summary>Cuts what lies below it to its rectangle.</summary>
public class Mask : Component;

/// <summary>One thing to draw: how opaque the groups above leave it, and the rectangle that cuts it.</summary>
public readonly record struct Drawn(Graphic Graphic, float Alpha, ClipRect Clip);

/// <summary>An upright rectangle of interface space, from lower left to upper right.</summary>
public readonly record struct ClipRect(Vector2 Min, Vector2 Max)
{
    public static readonly ClipRect None = new(new(float.NegativeInfinity), new(float.PositiveInfinity));

    public bool Contains(Vector3 point) => point.X >= Min.X && point.Y >= Min.Y && point.X <= Max.X && point.Y <= Max.Y;

    public ClipRect Cut(ClipRect other) => new(Vector2.Max(Min, other.Min), Vector2.Min(Max, other.Max));

    public static ClipRect Of(RectTransform rect)
    {
        var a = rect.ToWorld(new(rect.Corner, 0));
        var b = rect.ToWorld(new(rect.Corner + rect.Size, 0));
        return new(new(MathF.Min(a.X, b.X), MathF.Min(a.Y, b.Y)), new(MathF.Max(a.X, b.X), MathF.Max(a.Y, b.Y)));
    }
}

/// <summary>The order in which the interface is drawn, and so the order in which it is touched.</summary>
public static class InterfaceTree
{
    static readonly List<Canvas> sCanvases = [];
    static readonly List<(int Order, int Place, Canvas Canvas)> sSorted = [];
    static readonly List<Drawn> sDrawn = [];

    /// <summary>Everything to draw, what lies behind first. Valid until the next call.</summary>
    public static IReadOnlyList<Drawn> Collect()
    {
        sDrawn.Clear();
        sSorted.Clear();
        for (var i = 0; i < sCanvases.Count; i++)
        {
            var canvas = sCanvases[i];
            if (canvas.IsRoot || canvas.OverrideSorting) sSorted.Add((canvas.SortingOrder, i, canvas));
        }
        sSorted.Sort();
        foreach (var (_, _, canvas) in sSorted)
        {
            var (alpha, clip) = Above(canvas.Transform);
            Walk(canvas.Object, canvas, alpha, clip);
        }
        return sDrawn;
    }

    internal static void Add(Canvas canvas) => sCanvases.Add(canvas);

    internal static void Remove(Canvas canvas) => sCanvases.Remove(canvas);

    internal static void FitWindow()
    {
        foreach (var canvas in sCanvases) canvas.FitWindow();
    }

    static void Walk(SceneObject at, Canvas canvas, float alpha, ClipRect clip)
    {
        Graphic? own = null;
        var cut = false;
        for (var i = 0; i < at.Components.Count; i++)
            switch (at.Components[i])
            {
                case Canvas { OverrideSorting: true } other when other != canvas:
                    return;
                case CanvasGroup group:
                    alpha *= group.Alpha;
                    break;
                case Mask { Enabled: true }:
                    cut = true;
                    break;
                case Graphic { Running: true } graphic:
                    own = graphic;
                    break;
            }
        if (alpha <= 0) return;
        if (own != null) sDrawn.Add(new(own, alpha, clip));
        if (cut) clip = clip.Cut(ClipRect.Of(at.Rect));
        var children = at.Transform.Children;
        for (var i = 0; i < children.Count; i++)
            if (children[i].Object.ActiveInTree) Walk(children[i].Object, canvas, alpha, clip);
    }

    static (float Alpha, ClipRect Clip) Above(Transform canvas)
    {
        var (alpha, clip) = (1f, ClipRect.None);
        for (var at = canvas.Parent; at != null; at = at.Parent)
        {
            if (at.GetComponent<CanvasGroup>() is { } group) alpha *= group.Alpha;
            if (at.GetComponent<Mask>() is { Enabled: true } && at is RectTransform rect) clip = clip.Cut(ClipRect.Of(rect));
        }
        return (alpha, clip);
    }
}
