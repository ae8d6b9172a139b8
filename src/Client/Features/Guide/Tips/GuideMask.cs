using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Darkens the screen for a step of the tutorial. Touches pass only through the hole over its target.</summary>
public sealed class GuideMask : Component
{
    public HoleMask shade;

    /// <summary>The bright edge of the hole.</summary>
    public RectTransform target;

    /// <summary>Covers the screen while a step only explains; a tap goes on.</summary>
    public Button guideTriggerBtn;

    RectTransform? mSubject;
    bool mOnlyExplains, mHoleWasTapped;
    double mShownAt;

    /// <summary>Nothing leads on from here: the target cannot be touched, or it was, and the mask is still there.</summary>
    public bool IsDeadEnd => !IsShow() || IsAside || mHoleWasTapped;

    // Without what it is about, the mask would only be in the way.
    bool IsAside => mSubject?.IsInReach() != true;

    public void Play(RectTransform hole) => Open(hole, hole, onlyExplains: false);

    /// <summary>Without a hole all of the screen is dark.</summary>
    public void PlayWithJustGuide(RectTransform? hole, UIBase form) => Open(hole, hole ?? form.Object.Rect, onlyExplains: true);

    public void Close() => Object.Active = guideTriggerBtn.Object.Active = false;

    public bool IsShow() => Object.ActiveInTree;

    // Whoever is still tapping what the screen showed before has not read the text.
    protected override void OnCreated() => guideTriggerBtn.OnClickWithSound(() =>
    {
        if (Time.SeenNow <= mShownAt + UIBgMaskManager.SecondsToNotice) return;
        PointerEvents.ForgetClicked(); // nor has who clicks twice read the next one
        Guide.CheckAndContinue();
    });

    protected override void OnLateUpdate()
    {
        Redraw();
        foreach (var touch in Input.Touches)
            if (touch.Phase == TouchPhase.Ended && IsTapOnHole(touch)) mHoleWasTapped = true;
    }

    // The tap that has ended the step before this one is no answer to this one. Nor is a finger that slides onto the hole, or
    // that clicks nothing.
    bool IsTapOnHole(Touch touch) => Time.SeenNow > mShownAt && PointerEvents.Enabled && !mOnlyExplains
        && !IsAside && !touch.ClicksNothing && IsInHole(touch.Start) && IsInHole(touch.Position);

    bool IsInHole(Vector2 pixel) => !shade.IsHit(Screen.ScreenToWorld(pixel));

    void Open(RectTransform? hole, RectTransform subject, bool onlyExplains)
    {
        (shade.Hole, mSubject, mOnlyExplains) = (hole, subject, onlyExplains);
        (mHoleWasTapped, mShownAt, Object.Active) = (false, Time.SeenNow, true);
        Redraw();
    }

    void Redraw()
    {
        shade.Object.Active = !IsAside;
        guideTriggerBtn.Object.Active = mOnlyExplains && shade.Object.Active;
        var (min, max) = shade.HoleCorners;
        target.Object.Active = min != max;
        target.Size = max - min;
        target.LocalPosition = new((min + max) / 2, 0);
    }
}
