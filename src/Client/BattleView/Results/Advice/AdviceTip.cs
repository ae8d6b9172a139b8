using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>An arrow over what the player should touch. The next touch, wherever it is, ends it.</summary>
public sealed class AdviceTip : Component
{
    /// <summary>Stands for the platform of the player's hero, which is no control of a screen.</summary>
    public const string HeroPlatform = "heroPlatform";

    /// <summary>Stands for two equal troops on the field: the arrow goes from one to the other, as the hand should.</summary>
    public const string EqualTroops = "equalTroops";

    const float HeadHeight = 2, WaySeconds = 1, RestSeconds = .5f;

    Func<Vector3> mPlace = null!;

    public static void Show(UIBase form, string control)
    {
        var place = control switch
        {
            HeroPlatform => OverHero(),
            EqualTroops => OverEqualTroops(),
            _ => Over(form.Transform.FindBelow(control)),
        };
        if (place == null) return;
        var tip = Templates.OfView(nameof(AdviceTip))!.Instantiate(form.Transform).GetComponent<AdviceTip>()!;
        tip.mPlace = place;
    }

    protected override void OnUpdate()
    {
        if (Input.PressedAnywhere) Object.Destroy();
    }

    // Controls may still be on their way to their places, and so may the camera.
    protected override void OnLateUpdate() => Transform.Position = mPlace();

    static Func<Vector3>? Over(Transform? control) => control?.Object.Rect is not { } rect ? null
        : () => rect.Position + new Vector3(0, rect.Size.Y / 2 / Screen.UnitsPerWorld, 0);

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

    static Vector3 Above(Vector3 ground) => Camera.Main?.WorldToScreen(ground + new Vector3(0, HeadHeight, 0)) is { } pixel
        ? Screen.ScreenToWorld(pixel) : Vector3.Zero;
}
