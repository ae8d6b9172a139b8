using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Puts the hand of an advice on what the player should touch.</summary>
public static class AdviceTip
{
    /// <summary>Stands for the platform of the player's hero, which is no control of a screen.</summary>
    public const string HeroPlatform = "heroPlatform";

    /// <summary>Shows nothing where the form has no such control.</summary>
    public static void Show(UIBase form, FailedTrigger advice)
    {
        if (advice.Control == HeroPlatform)
        {
            var slot = CampManager.Instance.CurHeroCell?.slot ?? HeroSlot.Left;
            PointAt(form.Object.Rect, () => GuideTargets.OnPlatform(slot), advice.Hand);
        }
        else if (advice.Control != null && GuideHelper.FindTarget(form, advice.Control) is { } target)
            PointAt(target, () => target.ToWorld(new(target.Corner + target.Size / 2 + new Vector2(advice.Offset, 0), 0)),
                advice.Hand);
    }

    static void PointAt(RectTransform target, Func<Vector3> place, Vector2 hand) =>
        GuideHelper.NewFailedSoftTips("", TipsType.None, TipsDirection.None, Vector3.Zero, new(hand, 0)).PointAt(target, place);
}
