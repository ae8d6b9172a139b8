using System.Numerics;

namespace OrvGame;

/// <summary>A hero on the way to another platform. If he has hardly moved he was only tapped: another one is wanted.</summary>
public sealed class CarriedHero(HeroCell hero, FormationCell home) : Carried
{
    const float LeastWay = 0.6f;

    readonly MemberMoveNode mNode = new(Battle.Instance.BlueHeroes.Where(member => member.Slot == hero.slot), home.Position);
    Vector3? mStart;
    bool mHasMoved;

    public override void MoveTo(Vector2 pixel)
    {
        var ground = GroundAt(pixel);
        mStart ??= ground;
        if (!mHasMoved && Vector3.Distance(mStart.Value, ground) <= LeastWay) return;
        if (!mHasMoved) ShowNames(true);
        mHasMoved = true;
        mNode.Position = ground;
        Entered = FormationCell.PlatformAt(ground);
    }

    public override void PutDown()
    {
        ShowNames(false);
        if (!mHasMoved) Camp.ChooseHero();
        else if (Entered is { } platform && platform != home)
        {
            Camp.ResetHeroPos(hero.slot, platform.Slot);
            CampEffects.PlayPlaceSoldierEffect(platform);
        }
        else Camp.ShowFormation();
    }

    static void ShowNames(bool visible)
    {
        foreach (var hero in Battle.Instance.BlueHeroes) hero.View?.ShowHpAdjuster(visible, withName: true);
    }
}
