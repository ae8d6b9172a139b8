using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>The hand on what the player should touch. The next touch, wherever it is, ends it.</summary>
public sealed class AdviceTip : Component
{
    /// <summary>Stands for the platform of the player's hero, which is no control of a screen.</summary>
    public const string HeroPlatform = "heroPlatform";

    /// <summary>Stands for two equal troops on the field: the hand goes from one to the other, as the player's should.</summary>
    public const string EqualTroops = "equalTroops";

    const float ChestHeight = 1, WaySeconds = 1, RestSeconds = .5f;

    /// <summary>None when there is nothing to point at.</summary>
    public static AdviceTip? Show(UIBase form, string control)
    {
        var place = control switch
        {
            HeroPlatform => OverHero(),
            EqualTroops => OverEqualTroops(),
            _ => null,
        };
        if ((place != null ? form.Object.Rect : GuideHelper.FindTarget(form, control)) is not { } target) return null;
        var tips = GuideHelper.NewFailedSoftTips("", TipsType.None, TipsDirection.None, Vector3.Zero, Vector3.Zero);
        tips.PointAt(target, place);
        return tips.Object.GetOrAddComponent<AdviceTip>();
    }

    protected override void OnUpdate()
    {
        if (Input.PressedAnywhere) GuideHelper.ClearFailedTips();
    }

    static Func<Vector3> OverHero()
    {
        var platform = FormationCell.Of(CampManager.Instance.CurHeroCell?.slot ?? HeroSlot.Left).Position;
        return () => Above(platform);
    }

    static Func<Vector3>? OverEqualTroops()
    {
        if (CampManager.Instance.GetAllCanMergeFormationCells().Take(2).ToArray() is not [var first, var second]) return null;
        var begun = Time.RealNow;
        return () =>
        {
            var share = (float)((Time.RealNow - begun) % (WaySeconds + RestSeconds)) / WaySeconds;
            return Above(Vector3.Lerp(first.Position, second.Position, MathF.Min(share, 1)));
        };
    }

    static Vector3 Above(Vector3 ground) => Camera.Main?.WorldToScreen(ground + new Vector3(0, ChestHeight, 0)) is { } pixel
        ? Screen.ScreenToWorld(pixel) : Vector3.Zero;
}
