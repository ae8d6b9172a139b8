using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Where a control that the tutorial points at is, and whether the player can get at it.</summary>
static class GuideTargets
{
    public static Vector3 Middle(this RectTransform rect) => rect.ToWorld(new(rect.Corner + rect.Size / 2, 0));

    /// <summary>It is shown, neither scrolled away nor outside the window, and no popup lies over it.</summary>
    public static bool IsInReach(this RectTransform target)
    {
        if (target is not { Alive: true, Object.ActiveInTree: true }) return false;
        var manager = UIManager.Instance;
        var middle = target.Middle();
        var front = manager.CurrentStackTop.Form;
        var isCovered = front?.currentUIType.type == UIFormType.PopUp;
        for (Transform? above = target; above != null; above = above.Parent)
        {
            if (above.GetComponent<Mask>() != null && !above.Object.Rect.Contains(middle)) return false;
            if (above == front?.Transform) isCovered = false;
        }
        return !isCovered && manager.transRoot!.Contains(middle);
    }
}
