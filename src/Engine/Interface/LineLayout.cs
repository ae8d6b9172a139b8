using System.Numerics;

namespace OrvEngine;

/// <summary>Lines up its visible children by size. What stretches along the line, such as a panel, is no part of it.</summary>
public abstract class LineLayout : LayoutGroup
{
    float mGap;
    Vector4 mPad;
    int? mAlign;
    bool mFits;

    public float Gap
    {
        get => mGap;
        set => Set(ref mGap, value);
    }

    /// <summary>Room inside the edges: left, top, right, bottom.</summary>
    public Vector4 Pad
    {
        get => mPad;
        set => Set(ref mPad, value);
    }

    /// <summary>-1 left, 0 middle, 1 right. A column without it leaves its children where they stand across.</summary>
    public int? Align
    {
        get => mAlign;
        set => Set(ref mAlign, value);
    }

    /// <summary>Is as long as what it holds.</summary>
    public bool Fits
    {
        get => mFits;
        set => Set(ref mFits, value);
    }

    protected abstract bool Stretches(RectTransform child);

    protected internal override int State()
    {
        var state = new HashCode();
        state.Add(Rect.Size);
        state.Add(Rect.Pivot);
        var children = Transform.Children;
        for (var i = 0; i < children.Count; i++)
            if (Counts(children[i]))
            {
                state.Add(children[i].GetHashCode());
                state.Add(((RectTransform)children[i]).Size);
            }
        return state.ToHashCode() | 1;
    }

    protected bool Counts(Transform child) => child is RectTransform rect && child.Object.Active && !Stretches(rect);

    /// <summary>Where something of this length begins in the room between two edges.</summary>
    protected static float Begin(float room, float length, int align) => (room - length) * (align + 1) / 2;

    void Set<T>(ref T field, T value)
    {
        if (Equals(field, value)) return;
        field = value;
        Arranged = 0;
    }
}
