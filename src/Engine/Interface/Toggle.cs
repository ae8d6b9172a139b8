using R3;

namespace OrvEngine;

/// <summary>Is on or off.</summary>
public sealed class Toggle : Control, IPointerClick
{
    readonly Subject<bool> mChanged = new();
    bool mIsOn;

    /// <summary>The player switches one of them; it has not changed yet.</summary>
    public static event Action? Tapped;

    public Observable<bool> Changed => mChanged;

    /// <summary>Of all toggles that share this object one is on.</summary>
    public SceneObject? Group { get; set; }

    public Sprite? OnFace { get; set; }

    public Sprite? OffFace { get; set; }

    /// <summary>What shows only while it is on, or only while it is off.</summary>
    public SceneObject? OnContent { get; set; }

    public SceneObject? OffContent { get; set; }

    public bool IsOn
    {
        get => mIsOn;
        set
        {
            if (mIsOn == value) return;
            SetWithoutNotice(value);
            if (value && Group != null)
                foreach (var other in Group.GetAllInChildren<Toggle>())
                    if (other != this && other.Group == Group) other.IsOn = false;
            mChanged.OnNext(value);
        }
    }

    public void SetWithoutNotice(bool value)
    {
        mIsOn = value;
        Show();
    }

    internal void Show()
    {
        if (Face is { } face && (mIsOn ? OnFace : OffFace) is { } sprite) face.Sprite = sprite;
        if (OnContent != null) OnContent.Active = mIsOn;
        if (OffContent != null) OffContent.Active = !mIsOn;
    }

    public void OnPointerClick(PointerEvent touch)
    {
        if (!Interactable || mIsOn && Group != null) return;
        Tapped?.Invoke();
        IsOn = !mIsOn;
    }

    protected internal override void OnDestroyed() => mChanged.Dispose();
}
