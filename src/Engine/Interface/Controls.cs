using System.Numerics;
using R3;

namespace OrvEngine;

/// <summary>Lets code hear the touches of any graphic.</summary>
public sealed class Touchable : Component, IPointerDown, IPointerExit, IPointerUp, IPointerClick
{
    readonly Subject<PointerEvent> mDown = new(), mExited = new(), mUp = new(), mClicked = new();

    public Observable<PointerEvent> Down => mDown;

    /// <summary>The finger that came down here has left the thing, though not the window.</summary>
    public Observable<PointerEvent> Exited => mExited;

    public Observable<PointerEvent> Up => mUp;

    public Observable<PointerEvent> Clicked => mClicked;

    public void OnPointerDown(PointerEvent touch) => mDown.OnNext(touch);

    public void OnPointerExit(PointerEvent touch) => mExited.OnNext(touch);

    public void OnPointerUp(PointerEvent touch) => mUp.OnNext(touch);

    public void OnPointerClick(PointerEvent touch) => mClicked.OnNext(touch);

    protected internal override void OnDestroyed()
    {
        mDown.Dispose();
        mExited.Dispose();
        mUp.Dispose();
        mClicked.Dispose();
    }
}

/// <summary>A control that can be switched off.</summary>
public abstract class Control : Component
{
    bool mInteractable = true;

    /// <summary>Takes the player's touches; the look tells when it does not.</summary>
    public bool Interactable
    {
        get => mInteractable;
        set
        {
            if (mInteractable == value) return;
            mInteractable = value;
            ShowState();
        }
    }

    /// <summary>The drawing that shows its state; none without one.</summary>
    public Image? Face => Object.GetComponent<Image>();

    protected virtual void ShowState() { }
}

/// <summary>Answers a tap.</summary>
public sealed class Button : Control, IPointerDown, IPointerUp, IPointerClick
{
    // How it gives way under a finger.
    const float PressedScale = 0.95f, PressSeconds = 0.07f, ReleaseSeconds = 0.12f;

    // The lock hangs at the upper right corner: how large beside the button, and how far inside beside its own size.
    const float LockShare = 0.44f, LockInset = 0.34f;

    readonly Subject<Unit> mClicked = new();
    bool mLocked;
    Image? mLock;
    Vector3? mUsualScale;

    public Observable<Unit> Clicked => mClicked;

    public bool Pressed { get; private set; }

    /// <summary>Gives way under a finger.</summary>
    public bool ShowsPress { get; set; } = true;

    /// <summary>"gold", "blue" and so on: its colours; none for one with a drawing of its own.</summary>
    public string? Role { get; set; }

    /// <summary>Leads to what is not unlocked yet: in moonlight, under a lock. It still answers, to say why.</summary>
    public bool Locked
    {
        get => mLocked;
        set
        {
            if (mLocked == value) return;
            mLocked = value;
            ShowState();
            if (value) mLock ??= MakeLock();
            if (mLock != null) mLock.Object.Active = value;
        }
    }

    /// <summary>Does what a tap would do, if one could reach it.</summary>
    public void Click()
    {
        if (Interactable && Running) mClicked.OnNext(Unit.Default);
    }

    public void OnPointerDown(PointerEvent touch)
    {
        if (Interactable && ShowsPress) Press(true);
    }

    public void OnPointerUp(PointerEvent touch) => Press(false);

    public void OnPointerClick(PointerEvent touch) => Click();

    protected internal override void OnDisabled() => Press(false);

    protected internal override void OnDestroyed() => mClicked.Dispose();

    // What is not possible now turns grey; a button without a colour of its own turns to moonlight, like what is locked.
    protected override void ShowState()
    {
        Object.SetGrey(Locked || Role == null && !Interactable);
        if (mLock != null) mLock.Grey = false;
        if (Role == null || Face is not { } face) return;
        var grey = Sprites.Find("btn_grey")!;
        face.Sprite = Interactable ? Sprites.Find("btn_" + Role) : grey;
        foreach (var text in Object.GetAllInChildren<Text>())
            if (text.Style.Outlined) text.Outline = Locked ? LetterTones.Of(grey) : LetterTones.Below(text.Rect);
    }

    Image MakeLock()
    {
        var made = new SceneObject("lock", flat: true);
        made.Transform.SetParent(Transform);
        made.Rect.Size = new(MathF.Min(Object.Rect.Width, Object.Rect.Height) * LockShare);
        made.Rect.AnchorMin = made.Rect.AnchorMax = new(1);
        made.Rect.AnchoredPosition = made.Rect.Size * -LockInset;
        var image = made.AddComponent<Image>();
        image.Sprite = Sprites.Find("icons/lock");
        return image;
    }

    void Press(bool pressed)
    {
        if (Pressed == pressed) return;
        Pressed = pressed;
        if (!Alive) return;
        Tweens.Kill(this);
        var usual = mUsualScale ??= Transform.LocalScale;
        if (pressed) Transform.TweenScale(usual * PressedScale, PressSeconds, Ease.OutQuad, owner: this);
        else Transform.TweenScale(usual, ReleaseSeconds, Ease.OutBack, owner: this);
    }
}

/// <summary>Is on or off.</summary>
public sealed class Toggle : Control, IPointerClick
{
    readonly Subject<bool> mChanged = new();
    bool mIsOn;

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
        if (Interactable && !(mIsOn && Group != null)) IsOn = !mIsOn;
    }

    protected internal override void OnDestroyed() => mChanged.Dispose();
}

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
