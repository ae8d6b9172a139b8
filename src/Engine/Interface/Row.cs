/*
 * Lays its counted children side by side: Arrange adds up their widths and gaps, then places each
 * from an x that moves on by width and gap.
 */
namespace OrvEngine;

public sealed class Row : LineLayout
{
    protected override bool Stretches(RectTransform child) => child.AnchorMin.X != child.AnchorMax.X;

    public override void Arrange()
    {
        var (length, count) = (0f, 0);
        foreach (var child in Transform.Children)
            if (Counts(child)) (length, count) = (length + ((RectTransform)child).Size.X, count + 1);
        // Gaps lie only between children: three have two, and Max keeps an empty row from getting
        // minus one.
        length += Gap * Math.Max(0, count - 1);
        if (Fits) Take(new(length + Pad.X + Pad.Z, Rect.Size.Y));
        // Comes after Take, so that it reads the width just taken.
        var x = Pad.X + Begin(Rect.Size.X - Pad.X - Pad.Z, length, Align ?? -1);
        foreach (var child in Transform.Children)
        {
            if (!Counts(child)) continue;
            var rect = (RectTransform)child;
            // A text that is as large as its letters lies level with the others, whatever its size.
            float? y = child.GetComponent<TextFit>() != null ? Begin(Rect.Size.Y, rect.Size.Y, 0) : null;
            rect.PutAt(x, y);
            x += rect.Size.X + Gap;
        }
    }
}
