using System.Numerics;
using R3;

namespace OrvEngine;

/// <summary>Answers a tap.</summary>
public sealed class Button : Control, IPointerDown, IPointerUp, IPointerClick
{
    const float PressSeconds = 0.07f, ReleaseSeconds = 0.12f;

    // The lock hangs at the upper right corner: how large beside the button, and how far inside beside its own size.
    const float LockShare = 0.44f, LockInset = 0.34f;

    readonly Subject<Unit> mClicked = new();
    bool mLocked, mPressed;
    Image? mLock;
    Subject<Unit>? mPressedDown;

    public Observable<Unit> Clicked => mClicked;

    /// <summary>A finger has come down on it.</summary>
    public Observable<Unit> Pressed => mPressedDown ??= new();

    /// <summary>How far it has given way to a finger, from 0 to 1. That is only seen: its size stays its own.</summary>
    public float Depth { get; private set; }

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

    /// <summary>Takes the colours of another role.</summary>
    public void ChangeRole(string role)
    {
        Role = role;
        ShowState();
    }

    /// <summary>Does what a tap would do, if one could reach it.</summary>
    public void Click()
    {
        if (Interactable && Running) mClicked.OnNext(Unit.Default);
    }

    public void OnPointerDown(PointerEvent touch)
    {
        if (!Interactable) return;
        if (ShowsPress) Press(true);
        mPressedDown?.OnNext(Unit.Default);
    }

    public void OnPointerUp(PointerEvent touch) => Press(false);

    public void OnPointerClick(PointerEvent touch) => Click();

    protected internal override void OnDisabled() => Press(false);

    protected internal override void OnDestroyed()
    {
        mClicked.Dispose();
        mPressedDown?.Dispose();
    }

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
        if (mPressed == pressed) return;
        mPressed = pressed;
        if (!Alive) return;
        Tweens.Kill(this);
        var (from, to) = (Depth, pressed ? 1f : 0f);
        Tweens.Run(pressed ? PressSeconds : ReleaseSeconds, t => Depth = float.Lerp(from, to, t),
            pressed ? Ease.OutQuad : Ease.OutBack, owner: this).RealTime = true;
    }
}
