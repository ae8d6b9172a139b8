using System.Numerics;

namespace OrvEngine;

/// <summary>Places things by their sizes.</summary>
public abstract class LayoutGroup : Component
{
    public RectTransform Rect => Object.Rect;

    /// <summary>Places the children now and takes their size where that is asked for.</summary>
    public abstract void Arrange();

    /// <summary>A number that changes with everything the arrangement depends on.</summary>
    protected internal abstract int State();

    internal int Arranged { get; set; }

    protected internal override void OnEnabled()
    {
        Arranged = 0;
        Layout.Add(this);
    }

    protected internal override void OnDisabled() => Layout.Remove(this);

    /// <summary>Takes a new size; the edge that it hangs on stays where it is.</summary>
    protected void Take(Vector2 size)
    {
        var rect = Rect;
        var change = size - rect.Size;
        if (change == Vector2.Zero) return;
        var hangs = (rect.AnchorMin + rect.AnchorMax) / 2;
        rect.Size = size;
        rect.AnchoredPosition += (rect.Pivot - hangs) * change;
    }
}
