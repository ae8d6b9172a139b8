using System.Numerics;
using OrvEngine;

namespace OrvGame;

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
