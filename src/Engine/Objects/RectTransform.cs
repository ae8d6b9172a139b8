using System.Numerics;

namespace OrvEngine;

/// <summary>A rectangle of the interface, tied to its parent's edges by anchors. y points up.</summary>
public sealed class RectTransform : Transform
{
    Vector2 mAnchorMin = new(.5f), mAnchorMax = new(.5f), mPivot = new(.5f), mAnchoredPosition, mSizeDelta;
    Vector2 mSize;
    float mDepth;
    bool mStaleSize = true;

    /// <summary>Lower left corner of what it is tied to, as a share of the parent.</summary>
    public Vector2 AnchorMin
    {
        get => mAnchorMin;
        set => Set(ref mAnchorMin, value);
    }

    public Vector2 AnchorMax
    {
        get => mAnchorMax;
        set => Set(ref mAnchorMax, value);
    }

    /// <summary>The point of the rectangle that is placed, turned and scaled around, as a share of it.</summary>
    public Vector2 Pivot
    {
        get => mPivot;
        set => Set(ref mPivot, value);
    }

    /// <summary>From the anchors to the pivot.</summary>
    public Vector2 AnchoredPosition
    {
        get => mAnchoredPosition;
        set => Set(ref mAnchoredPosition, value);
    }

    /// <summary>How much larger than its anchors it is; its size, where the anchors meet in a point.</summary>
    public Vector2 SizeDelta
    {
        get => mSizeDelta;
        set => Set(ref mSizeDelta, value);
    }

    /// <summary>From the anchors' lower left corner to the rectangle's.</summary>
    public Vector2 OffsetMin
    {
        get => mAnchoredPosition - mSizeDelta * mPivot;
        set
        {
            var change = value - OffsetMin;
            SizeDelta -= change;
            AnchoredPosition += change * (Vector2.One - mPivot);
        }
    }

    public Vector2 OffsetMax
    {
        get => mAnchoredPosition + mSizeDelta * (Vector2.One - mPivot);
        set
        {
            var change = value - OffsetMax;
            SizeDelta += change;
            AnchoredPosition += change * mPivot;
        }
    }

    /// <summary>Width and height; setting them keeps the anchors.</summary>
    public Vector2 Size
    {
        get
        {
            if (mStaleSize)
            {
                _ = World; // a fresh size on a stale place would miss the next change above it
                mSize = ParentSize * (mAnchorMax - mAnchorMin) + mSizeDelta;
                mStaleSize = false;
            }
            return mSize;
        }
        set => SizeDelta = value - ParentSize * (mAnchorMax - mAnchorMin);
    }

    public float Width
    {
        get => Size.X;
        set => Size = new(value, Size.Y);
    }

    public float Height
    {
        get => Size.Y;
        set => Size = new(Size.X, value);
    }

    /// <summary>Lower left corner in the rectangle's own space, whose origin is the pivot.</summary>
    public Vector2 Corner => -mPivot * Size;

    /// <summary>Where its middle is in the world, whatever its pivot.</summary>
    public Vector3 Middle => ToWorld(new(Corner + Size / 2, 0));

    public override Vector3 LocalPosition
    {
        get
        {
            var tied = Parent is RectTransform parent
                ? parent.Corner + parent.Size * (mAnchorMin + (mAnchorMax - mAnchorMin) * mPivot)
                : Vector2.Zero;
            return new(tied + mAnchoredPosition, mDepth);
        }
        set
        {
            var now = LocalPosition;
            mDepth = value.Z;
            AnchoredPosition += new Vector2(value.X - now.X, value.Y - now.Y);
        }
    }

    /// <summary>Covers the whole parent.</summary>
    public void Stretch()
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        AnchoredPosition = SizeDelta = Vector2.Zero;
    }

    /// <summary>Puts the upper left corner at a place measured from the parent's, y down; none leaves it where it is.</summary>
    internal void PutAt(float? x, float? y)
    {
        var parent = (RectTransform)Parent!;
        var place = LocalPosition;
        if (x is { } left) place.X = parent.Corner.X + left + Size.X * Pivot.X;
        if (y is { } top) place.Y = parent.Corner.Y + parent.Size.Y - top - Size.Y * (1 - Pivot.Y);
        if (LocalPosition != place) LocalPosition = place;
    }

    public bool Contains(Vector3 world)
    {
        var local = ToLocal(world);
        var point = new Vector2(local.X, local.Y) - Corner;
        return point.X >= 0 && point.Y >= 0 && point.X <= Size.X && point.Y <= Size.Y;
    }

    protected override void OnMoved() => mStaleSize = true;

    Vector2 ParentSize => Parent is RectTransform parent ? parent.Size : Vector2.Zero;

    void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        mStaleSize = true;
        Moved();
    }
}
