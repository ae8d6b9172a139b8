using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Where a control that the tutorial points at is, and whether the player can get at it.</summary>
public static class GuideTargets
{
    const float ChestHeight = 1;

    /// <summary>Where the chest of a hero on this platform is seen, in the interface's space.</summary>
    public static Vector3 OnPlatform(HeroSlot slot) =>
        Camera.Main?.WorldToScreen(Battle.GetHeroFormationCell(slot).Position + new Vector3(0, ChestHeight, 0)) is { } pixel
            ? Screen.ScreenToWorld(pixel) : Vector3.Zero;

    /// <summary>The first thing of a kind that is shown below this one, and fits.</summary>
    public static T? First<T>(this RectTransform above, Func<T, bool>? fits = null) where T : Component =>
        above.Object.GetAllInChildren<T>(inactive: false).FirstOrDefault(thing => fits?.Invoke(thing) != false);

    /// <summary>It is shown, neither scrolled away nor outside the window, and no popup lies over it.</summary>
    public static bool IsInReach(this RectTransform target)
    {
        if (target is not { Alive: true, Object.ActiveInTree: true }) return false;
        var manager = UIManager.Instance;
        var middle = target.Middle;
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
