using OrvEngine;

namespace OrvGame;

/// <summary>Where a hero stands before a fight. It lights up, as cells do, when he who is carried would land on it.</summary>
/// <remarks>A formation that takes several heroes marks the places that are free.</remarks>
public sealed class HeroPlatform : Component
{
    static readonly Tones sUsual = Tones.Of("FFC84A", "6E6A8C", "E3BC62");

    Figure mFigure = null!;
    FormationCell mCell;
    CampHand? mHand;

    protected override void OnCreated()
    {
        mFigure = GetComponent<Figure>()!;
        var before = Transform.Parent!.Children.TakeWhile(platform => platform != Transform).Count();
        mCell = FormationCell.Platforms.ElementAt(before);
    }

    protected override void OnStart() => mHand = Scenes.Find<CampHand>();

    protected override void OnLateUpdate()
    {
        var formation = CampManager.Instance.CurFormation;
        var invites = formation.Kind.IsSupportMultiHeroes && !formation.HeroCellList.Exists(hero => hero.slot == mCell.Slot);
        mFigure.Tones = mHand?.Carried?.Entered == mCell ? FormationTiles.Entered : sUsual;
        var model = Figures.Find(invites ? "platform_empty" : "platform");
        if (mFigure.Model != model) mFigure.Model = model;
    }
}
