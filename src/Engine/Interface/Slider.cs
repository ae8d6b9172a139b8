using R3;

namespace OrvEngine;

/// <summary>A share between 0 and 1, shown by the fill of a bar.</summary>
public sealed class Slider : Control, IPointerDown, IDrag
{
    readonly Subject<float> mChanged = new();
    float mValue, mShownLength = -1;

    public Observable<float> Changed => mChanged;

    /// <summary>The rectangle that grows; its parent is the track.</summary>
    public RectTransform? FillRect { get; set; }

    /// <summary>What the shortest fill measures, so that a little is not nothing.</summary>
    public float LeastFill { get; set; }

    public float Value
    {
        get => mValue;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (mValue == value) return;
            SetWithoutNotice(value);
            mChanged.OnNext(value);
        }
    }

    public void SetWithoutNotice(float value)
    {
        mValue = Math.Clamp(value, 0, 1);
        ShowFill();
    }

    /// <summary>Off: it only shows something, such as a load.</summary>
    public bool ByHand { get; set; }

    public void OnPointerDown(PointerEvent touch) => Follow(touch);

    public void OnBeginDrag(PointerEvent touch) => Follow(touch);

    public void OnDrag(PointerEvent touch) => Follow(touch);

    public void OnEndDrag(PointerEvent touch) { }

    public void ShowFill()
    {
        if (FillRect is not { } fill) return;
        fill.Object.Active = mValue > 0;
        mShownLength = ((RectTransform)fill.Parent!).Size.X;
        fill.AnchorMin = new(0, fill.AnchorMin.Y);
        fill.AnchorMax = new(0, fill.AnchorMax.Y);
        fill.Pivot = new(0, fill.Pivot.Y);
        fill.AnchoredPosition = new(0, fill.AnchoredPosition.Y);
        fill.Width = MathF.Max(LeastFill, mShownLength * mValue);
    }

    protected internal override void OnStart() => ShowFill();

    // The track may have been stretched.
    protected internal override void OnLateUpdate()
    {
        if (FillRect?.Parent is RectTransform track && track.Size.X != mShownLength) ShowFill();
    }

    protected internal override void OnDestroyed() => mChanged.Dispose();

    void Follow(PointerEvent touch)
    {
        if (!ByHand || !Interactable || FillRect?.Parent is not RectTransform track) return;
        Value = (track.ToLocal(touch.World).X - track.Corner.X) / track.Size.X;
    }
}
