using System.Numerics;
using R3;

namespace OrvEngine;

/// <summary>Lets code hear the touches of any graphic.</summary>
public sealed class Touchable : Component, IPointerDown, IPointerUp, IPointerClick
{
    readonly Subject<PointerEvent> mDown = new(), mUp = new(), mClicked = new();

    public Observable<PointerEvent> Down => mDown;

    public Observable<PointerEvent> Up => mUp;

    public Observable<PointerEvent> Clicked => mClicked;

    public void OnPointerDown(PointerEvent touch) => mDown.OnNext(touch);

    public void OnPointerUp(PointerEvent touch) => mUp.OnNext(touch);

    public void OnPointerClick(PointerEvent touch) => mClicked.OnNext(touch);

    protected internal override void OnDestroyed()
    {
        mDown.Dispose();
        mUp.Dispose();
        mClicked.Dispose();
    }
}

/// <summary>A control that can be switched off.</summary>
public abstract class Control : Component
{
    /// <summary>Takes the player's touches; the look may tell when it does not.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>The drawing that shows its state; none without one.</summary>
    public Image? Face => Object.GetComponent<Image>();
}

/// <summary>Answers a tap.</summary>
public sealed class Button : Control, IPointerDown, IPointerUp, IPointerClick
{
    readonly Subject<Unit> mClicked = new();

    public Observable<Unit> Clicked => mClicked;

    public bool Pressed { get; private set; }

    /// <summary>"gold", "blue" and so on: its colours; none for one with a drawing of its own.</summary>
    public string? Role { get; set; }

    /// <summary>Does what a tap would do, if one could reach it.</summary>
    public void Click()
    {
        if (Interactable && Running) mClicked.OnNext(Unit.Default);
    }

    public void OnPointerDown(PointerEvent touch)
    {
        if (Interactable) Press(true);
    }

    public void OnPointerUp(PointerEvent touch) => Press(false);

    public void OnPointerClick(PointerEvent touch) => Click();

    protected internal override void OnDisabled() => Press(false);

    protected internal override void OnDestroyed() => mClicked.Dispose();

    void Press(bool pressed)
    {
        if (Pressed == pressed) return;
        Pressed = pressed;
        ButtonMotion.Show(this, pressed);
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
        if (Face is { } face && (value ? OnFace : OffFace) is { } sprite) face.Sprite = sprite;
    }

    public void OnPointerClick(PointerEvent touch)
    {
        if (Interactable && !(mIsOn && Group != null)) IsOn = !mIsOn;
    }

    protected internal override void OnDestroyed() => mChanged.Dispose();
}

/// <summary>A share between 0 and 1, shown by the fill of a bar.</summary>
public sealed class Slider : Control
{
    readonly Subject<float> mChanged = new();
    float mValue;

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
            mValue = value;
            ShowFill();
            mChanged.OnNext(value);
        }
    }

    public void ShowFill()
    {
        if (FillRect is not { } fill) return;
        fill.Object.Active = mValue > 0;
        var full = ((RectTransform)fill.Parent!).Size.X;
        fill.AnchorMin = new(0, fill.AnchorMin.Y);
        fill.AnchorMax = new(0, fill.AnchorMax.Y);
        fill.Pivot = new(0, fill.Pivot.Y);
        fill.AnchoredPosition = new(0, fill.AnchoredPosition.Y);
        fill.Width = MathF.Max(LeastFill, full * mValue);
    }

    protected internal override void OnStart() => ShowFill();

    protected internal override void OnDestroyed() => mChanged.Dispose();
}

// How a button gives way under a finger.
static class ButtonMotion
{
    const float PressedScale = 0.95f, PressSeconds = 0.07f, ReleaseSeconds = 0.12f;

    public static void Show(Button button, bool pressed)
    {
        if (!button.Alive) return;
        Tweens.Kill(button);
        button.Transform.TweenScale(new Vector3(pressed ? PressedScale : 1), pressed ? PressSeconds : ReleaseSeconds,
            pressed ? Ease.OutQuad : Ease.OutBack, owner: button);
    }
}
