namespace OrvGame;

/// <summary>Darkens everything but one control, which alone can be touched.</summary>
public class ForceGuideTrigger : PointingTrigger
{
    /// <summary>Whoever cannot do what the control is for is only shown it, and goes on with a tap anywhere.</summary>
    public Func<bool> CanBeDone { get; init; } = () => true;

    public override bool IsStuck => Mask.IsDeadEnd;

    protected static GuideMask Mask => UIManager.Instance.guideMask;

    protected override bool Show(UIBase curUI)
    {
        if (FindTarget(curUI) is not { } target) return false;
        if (CanBeDone()) Mask.Play(target);
        else Mask.PlayWithJustGuide(target, curUI);
        NewSoftTips().PointAt(target);
        return true;
    }

    protected override void Hide()
    {
        Mask.Close();
        base.Hide();
    }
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
