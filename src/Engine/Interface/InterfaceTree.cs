/*
 * Flattens the scene's canvases into one list of graphics, what lies behind first. Collect sorts
 * the canvases that are roots or order themselves, asks Above what each inherits from its parents,
 * and lets Walk go down from there, parent before children. Opacity, clip and pressed button are
 * handed down as arguments, so siblings don't affect each other. The lists are static and refilled
 * by each call, so calls must not overlap.
 */
namespace OrvEngine;

/// <summary>One thing to draw: how opaque the groups above leave it, what cuts it, and the button that it sinks with.</summary>
public readonly record struct Drawn(Graphic Graphic, float Alpha, ClipRect Clip, Button? Pressed);

/// <summary>The order in which the interface is drawn, and so the order in which it is touched.</summary>
public static class InterfaceTree
{
    static readonly List<Canvas> sCanvases = [];
    /// <summary>
    /// Place differs for each entry, so equal orders fall back to the order of adding, and the
    /// comparison never reaches the canvas itself.
    /// </summary>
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
            var (alpha, clip, pressed) = Above(canvas.Transform);
            Walk(canvas.Object, canvas, alpha, clip, pressed);
        }
        return sDrawn;
    }

    internal static void Add(Canvas canvas) => sCanvases.Add(canvas);

    internal static void Remove(Canvas canvas) => sCanvases.Remove(canvas);

    internal static void FitWindow()
    {
        foreach (var canvas in sCanvases) canvas.FitWindow();
    }

    static void Walk(SceneObject at, Canvas canvas, float alpha, ClipRect clip, Button? pressed)
    {
        Graphic? own = null;
        var cut = false;
        for (var i = 0; i < at.Components.Count; i++)
            switch (at.Components[i])
            {
                // This canvas has its own entry in the sorted list; going on would draw its branch
                // twice. The canvas that the walk began with must pass.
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
                case Button { Depth: not 0 } button:
                    pressed = button;
                    break;
            }
        // Opacity only multiplies on the way down, so nothing below could show again.
        if (alpha <= 0) return;
        if (own != null) sDrawn.Add(new(own, alpha, clip, pressed));
        // Cut only after its own graphic was added: a mask clips its children, not itself.
        if (cut) clip = clip.Cut(ClipRect.Of(at.Rect));
        var children = at.Transform.Children;
        for (var i = 0; i < children.Count; i++)
            if (children[i].Object.ActiveInTree) Walk(children[i].Object, canvas, alpha, clip, pressed);
    }

    /// <summary>
    /// Gathers what Walk would have handed down, but from the inside out. Two groups of .5 leave
    /// .25; the nearest sinking button wins, hence ??=, as in Walk a lower one replaces a higher.
    /// </summary>
    static (float Alpha, ClipRect Clip, Button? Pressed) Above(Transform canvas)
    {
        var (alpha, clip, pressed) = (1f, ClipRect.None, default(Button));
        for (var at = canvas.Parent; at != null; at = at.Parent)
        {
            if (at.GetComponent<CanvasGroup>() is { } group) alpha *= group.Alpha;
            if (at.GetComponent<Mask>() is { Enabled: true } && at is RectTransform rect) clip = clip.Cut(ClipRect.Of(rect));
            if (at.GetComponent<Button>() is { Depth: not 0 } button) pressed ??= button;
        }
        return (alpha, clip, pressed);
    }
}
