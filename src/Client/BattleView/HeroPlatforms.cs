using OrvEngine;

namespace OrvGame;

/// <summary>The places of the player's heroes. The one that a carried hero would land on lights up, as cells do.</summary>
public sealed class HeroPlatforms : Component
{
    static readonly Tones sUsual = Tones.Of("FFC84A", "6E6A8C", "E3BC62");

    CampHand? mHand;

    protected override void OnStart() => mHand = Scenes.Find<CampHand>();

    protected override void OnLateUpdate()
    {
        foreach (var (platform, cell) in Transform.Children.Zip(FormationCell.Platforms))
            platform.Object.GetComponent<Figure>()!.Tones = mHand?.Carried?.Entered == cell ? FormationTiles.Entered : sUsual;
    }
}
