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
