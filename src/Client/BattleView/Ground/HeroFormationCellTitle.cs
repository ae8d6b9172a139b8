using OrvEngine;

namespace OrvGame;

/// <summary>Where a hero stands before a fight. It lights up, as cells do, when he who is carried would land on it.</summary>
/// <remarks>A formation that takes several heroes numbers their places, and marks those that are free.</remarks>
public sealed class HeroFormationCellTitle : Component
{
    static readonly Tones sUsual = Tones.Of("FFC84A", "6E6A8C", "E3BC62");

    Figure mFigure = null!, mNumber = null!;
    FormationCell mCell;
    CampHand? mHand;
    Predicate<HeroCell> mStandsHere = null!;
    (string? Theme, bool Invites) mShown;

    protected override void OnCreated()
    {
        mFigure = GetComponent<Figure>()!;
        var before = Transform.Parent!.Children.TakeWhile(platform => platform != Transform).Count();
        mCell = FormationCell.Platforms.ElementAt(before);
        mStandsHere = hero => hero.slot == mCell.Slot;
        var marker = new SceneObject("number");
        marker.Transform.SetParent(Transform);
        mNumber = marker.AddComponent<Figure>();
        (mNumber.Model, mNumber.Flat, mNumber.Tones) = (Figures.Find($"platform_number_{before + 1}"), true, sUsual);
    }

    protected override void OnStart() => mHand = Scenes.Find<CampHand>();

    protected override void OnLateUpdate()
    {
        var formation = CampManager.Instance.CurFormation;
        var invites = formation.Kind.IsSupportMultiHeroes && Battle.Instance.ShowsHeroPlatformTitles
            && !formation.HeroCellList.Exists(mStandsHere);
        var isEntered = mHand?.CurPickUpSoldierMoveNode?.HasEnteredSoldierFormationCell == mCell;
        mFigure.Tones = isEntered ? FormationTile.Entered : sUsual;
        mNumber.Object.Active = formation.Kind.IsSupportMultiHeroes;
        var theme = Battle.Instance.CurrentLevelConfig.platformTheme;
        if (mShown == (theme, invites)) return;
        mShown = (theme, invites);
        mFigure.Model = Figures.Find(invites ? $"{theme}_empty" : theme);
    }
}
