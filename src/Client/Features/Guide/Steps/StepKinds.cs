using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>A step that points at something on its form, with a hand and a text.</summary>
public abstract class PointingTrigger : AbstractTrigger
{
    /// <summary>Chooses what is pointed at, starting from what the row's path names.</summary>
    public Func<RectTransform, RectTransform?> Target { get; init; } = named => named;

    /// <summary>What the text has places for.</summary>
    public Func<Dictionary<string, string>> TextValues { get; init; } = () => [];

    protected string Text => Entity.tipsMsg == "" ? "" : I18N.T(Entity.tipsMsg, TextValues());

    protected RectTransform? FindTarget(UIBase curUI)
    {
        if (GuideHelper.FindTarget(curUI, Entity.relateComponentPath) is { } named) return Target(named);
        Log.Warn($"Tutorial step {Entity.guideId}: {curUI.GetClassName()} has no \"{Entity.relateComponentPath}\".");
        return null;
    }

    protected SoftTipsUI NewSoftTips() =>
        GuideHelper.NewSoftTips(Text, Entity.tipsType, Entity.tipsDirection, Entity.msgPosition, Entity.tipsHandPositon);

    protected override void Hide() => GuideHelper.ClearGuideTips();
}

/// <summary>Points at a control, or at a place on the field, and blocks nothing.</summary>
public class SoftTipsTrigger : PointingTrigger
{
    SoftTipsUI mTips = null!;
    UIBase mForm = null!;
    RectTransform mTarget = null!;

    /// <summary>A point of the interface's space that is pointed at instead of a control.</summary>
    public Func<Vector3>? Place { get; init; }

    /// <summary>Where the text stands, if not where the row says.</summary>
    public Func<Vector2>? TextPlace { get; init; }

    // While another screen hides the form, the step waits for the player's return.
    public override bool IsStuck => !mTips.Alive || !mTarget.Alive || (mForm.Object.ActiveInTree && !mTarget.Object.ActiveInTree);

    protected override bool Show(UIBase curUI)
    {
        if ((Place == null ? FindTarget(curUI) : curUI.Object.Rect) is not { } target) return false;
        (mForm, mTarget, mTips) = (curUI, target, NewSoftTips());
        if (TextPlace != null) mTips.SetTextPos(TextPlace());
        mTips.PointAt(target, Place);
        return true;
    }
}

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

/// <summary>Opens the popup that the row names, which ends the step itself.</summary>
public class PopupWindowTrigger : AbstractTrigger
{
    public override bool IsStuck => !UIManager.Instance.IsUIShown(PopupName);

    string PopupName => GuideHelper.GetCompleteClassName(Entity.relateComponentPath);

    protected override bool Show(UIBase curUI) => UIManager.Instance.ShowUI(PopupName) != null;
}
