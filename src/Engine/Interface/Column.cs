/*
 * Places the children that count one behind another along y, after fitting its own height to them
 * if Fits is set.
 */
namespace OrvEngine;

public sealed class Column : LineLayout
{
    protected override bool Stretches(RectTransform child) => child.AnchorMin.Y != child.AnchorMax.Y;

    public override void Arrange()
    {
        if (Fits)
        {
            var (length, count) = (0f, 0);
            foreach (var child in Transform.Children)
                if (Counts(child)) (length, count) = (length + ((RectTransform)child).Size.Y, count + 1);
            // Gaps stand only between children: three of 20 with a gap of 10 take 80 plus padding,
            // none the padding alone.
            Take(new(Rect.Size.X, length + Gap * Math.Max(0, count - 1) + Pad.Y + Pad.W));
        }
        var y = Pad.Y;
        foreach (var child in Transform.Children)
        {
            if (!Counts(child)) continue;
            var rect = (RectTransform)child;
            float? x = Align is { } align ? Pad.X + Begin(Rect.Size.X - Pad.X - Pad.Z, rect.Size.X, align) : null;
            rect.PutAt(x, y);
            y += rect.Size.Y + Gap;
        }
    }
}
