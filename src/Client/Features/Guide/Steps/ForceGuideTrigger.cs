using OrvEngine;

namespace OrvGame;

/// <summary>
/// Darkens everything but one control, which alone can be touched. Where the row asks for a mere hint, nothing is darkened, and
/// the player may go another way.
/// </summary>
public class ForceGuideTrigger : PointingTrigger
{
    // A press that comes sooner was meant for what the screen showed before.
    const double SecondsToNotice = .5;

    RectTransform mTarget = null!;
    double mShownAt;
    bool mWasInReach;

    /// <summary>Whoever cannot do what the control is for is only shown it, and goes on with a tap anywhere.</summary>
    public Func<bool> CanBeDone { get; init; } = () => true;

    public override bool IsStuck => MayBePassed ? !mTarget.IsInReach() : Mask.IsDeadEnd;

    public override bool MayBePassed => Entity.guideType == GuideType.SoftTips && !Mask.IsShow();

    // What the player does on a popup that covers the target has nothing to do with it.
    internal override bool SeesPlayerPass()
    {
        var couldFollow = mWasInReach;
        mWasInReach = mTarget.IsInReach();
        return couldFollow && MayBePassed && (Input.Released("Escape")
            || (Time.SeenNow > mShownAt + SecondsToNotice && Input.Touches.Any(IsPressBeside)));
    }

    protected static GuideMask Mask => UIManager.Instance.guideMask;

    protected override bool Show(UIBase curUI)
    {
        if (FindTarget(curUI) is not { } target) return false;
        (mTarget, mShownAt, mWasInReach) = (target, Time.SeenNow, false);
        if (!CanBeDone()) Mask.PlayWithJustGuide(target, curUI);
        else if (Entity.guideType == GuideType.ForceGuide) Mask.Play(target);
        NewSoftTips().PointAt(target);
        return true;
    }

    protected override void Hide()
    {
        Mask.Close();
        base.Hide();
    }

    bool IsPressBeside(Touch touch) =>
        touch.Phase == TouchPhase.Began && !mTarget.Contains(Screen.ScreenToWorld(touch.Position));
}

/// <summary>Explains over the darkened screen until it is tapped; a highlighting one leaves its target bright.</summary>
public sealed class DescriptionTrigger : ForceGuideTrigger
{
    public bool Highlights { get; init; }

    protected override bool Show(UIBase curUI)
    {
        // A control that is hidden just now is spoken of without the hand.
        var target = Highlights && FindTarget(curUI) is { Object.ActiveInTree: true } shown ? shown : null;
        var direction = Highlights && target == null ? TipsDirection.None : Entity.tipsDirection;
        Mask.PlayWithJustGuide(target, curUI);
        GuideHelper.SoftTips(Text, Entity.tipsType, direction, Entity.msgPosition, Entity.tipsHandPositon)
            .PointAt(target ?? curUI.Object.Rect);
        return true;
    }
}
