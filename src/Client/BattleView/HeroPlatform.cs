using OrvEngine;

namespace OrvGame;

/// <summary>Where a hero stands before a fight. A formation that takes several heroes marks the places that are free.</summary>
public sealed class HeroPlatform : Component
{
    // In the order of the platforms.
    static readonly HeroSlot[] sSlots = [HeroSlot.Left, HeroSlot.Right, HeroSlot.Behind];

    Figure mFigure = null!;
    HeroSlot mSlot;
    bool mInvites;

    protected override void OnCreated()
    {
        mFigure = GetComponent<Figure>()!;
        mSlot = sSlots[Transform.Parent!.Children.TakeWhile(platform => platform != Transform).Count()];
    }

    protected override void OnUpdate()
    {
        var formation = CampManager.Instance.CurFormation;
        var invites = formation.Kind.IsSupportMultiHeroes && !formation.HeroCellList.Exists(hero => hero.slot == mSlot);
        if (invites == mInvites) return;
        mInvites = invites;
        mFigure.Model = Figures.Find(invites ? "platform_empty" : "platform");
    }
}
