using System.Numerics;

namespace OrvEngine;

// Where elements stand. A piece is drawn in a box of its own and stretched to its user's, so one object has several sizes:
// that in the template itself, that in the piece around it, and so on. Each child is measured by the one it was drawn in.
static class Placing
{
    /// <summary>Places a rectangle by box and hold; answers with its sizes, the template's first.</summary>
    public static Vector2[] Flat(ElementContext at, Vector2[] parentSizes)
    {
        var rect = at.Object.Rect;
        if (at.Numbers("pivot", 2) is { } pivot) rect.Pivot = new(pivot[0], pivot[1]);
        if (at.Numbers("scale", 1) is { } scale) rect.LocalScale = new(scale[0], scale[^1], 1);
        rect.LocalRotation = Rotations.Clockwise(at.Number("turn", 0));
        if (at.Number("alpha", 1) is var alpha and < 1) at.Object.GetOrAddComponent<CanvasGroup>().Alpha = alpha;
        var hold = at.Get("hold") ?? "";
        if (hold.Any(edge => !"lrtb".Contains(edge))) throw at.Node.Error($"hold names edges l, r, t, b, not {hold}");
        var box = at.Numbers("box", 2);
        if (box == null)
        {
            rect.Stretch();
            return parentSizes.Length > 0 ? parentSizes : [Screen.Reference];
        }
        var design = at.Node.PieceBox is { } piece ? at.Node.Numbers(piece) : null;
        var size = box.Length >= 4 ? new Vector2(box[2], box[3])
            : design is { Length: >= 4 } ? new(design[2], design[3])
            : OwnSize(at);
        // What hangs on nothing yet is measured by itself, and so stands in the middle of whatever code gives it to.
        if (parentSizes.Length == 0) parentSizes = [size];
        var depth = Math.Min(at.Node.Depth, parentSizes.Length - 1);
        var parentSize = parentSizes[depth];
        var (xMin, xMax) = Ends(hold, 'l', 'r');
        var (yMin, yMax) = Ends(hold, 'b', 't');
        rect.AnchorMin = new(xMin, yMin);
        rect.AnchorMax = new(xMax, yMax);
        var span = rect.AnchorMax - rect.AnchorMin;
        var corner = new Vector2(box[0], parentSize.Y - box[1] - size.Y);
        rect.SizeDelta = size - parentSize * span;
        rect.AnchoredPosition = corner + size * rect.Pivot - parentSize * (rect.AnchorMin + span * rect.Pivot);
        var sizes = new Vector2[depth + (design is { Length: >= 4 } ? 2 : 1)];
        for (var i = 0; i < depth; i++) sizes[i] = size + (parentSizes[i] - parentSize) * span;
        sizes[depth] = size;
        if (design is { Length: >= 4 }) sizes[^1] = new(design[2], design[3]);
        return sizes;
    }

    static Vector2 OwnSize(ElementContext at)
    {
        if (at.Object.GetComponent<Text>() == null) return at.Object.GetComponent<Graphic>()?.NativeSize ?? default;
        at.Object.AddComponent<TextFit>();
        return at.Object.GetComponent<Text>()!.NativeSize;
    }

    /// <summary>Places an object of the world.</summary>
    public static Vector2[] Solid(ElementContext at)
    {
        var place = at.Object.Transform;
        if (at.Numbers("at", 3) is { } p) place.LocalPosition = new(p[0], p[1], p[2]);
        if (at.Numbers("turn", 1) is { } t)
            place.LocalRotation =
                t is [var yaw] ? Rotations.Yaw(yaw) : Rotations.FromDegrees(new(t[0], t[1], t.ElementAtOrDefault(2)));
        if (at.Numbers("scale", 1) is { } s) place.LocalScale = s.Length < 3 ? new(s[0]) : new(s[0], s[1], s[2]);
        if (at.Get("layer") is { } layer) at.Object.Layer = layer;
        return [Screen.Reference];
    }

    static (float, float) Ends(string hold, char low, char high) => (hold.Contains(low), hold.Contains(high)) switch
    {
        (true, true) => (0, 1),
        (true, false) => (0, 0),
        (false, true) => (1, 1),
        _ => (.5f, .5f),
    };
}
