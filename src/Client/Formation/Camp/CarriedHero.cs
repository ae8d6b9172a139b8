using System.Numerics;

namespace OrvGame;

/// <summary>A hero on the way to another platform. If he has hardly moved he was only tapped: another one is wanted.</summary>
public sealed class CarriedHero(HeroCell hero, FormationCell home) : Carried
{
    readonly MemberMoveNode mNode = Battle.Instance.GenerateMemberMoveNode(home);
    Vector3? moveStartPos;
    bool hasHeroMoved;

    public override void MoveTo(Vector2 pixel)
    {
        var ground = GroundAt(pixel);
        if (moveStartPos == null) SetHeroTitle(true);
        moveStartPos ??= ground;
        if (!hasHeroMoved && Vector3.Distance(moveStartPos.Value, ground) <= LeastWay) return;
        hasHeroMoved = true;
        mNode.Position = ground;
        HasEnteredSoldierFormationCell = Battle.PosInWhichHeroFormationCell(ground);
    }

    public override void PutDown()
    {
        SetHeroTitle(false);
        var platform = HasEnteredSoldierFormationCell ?? home;
        CampEffects.PlayPlaceSoldierEffect(platform);
        if (platform != home) Camp.ResetHeroPos(hero.slot, platform.Slot);
        else if (hasHeroMoved) Camp.ShowFormation();
        else Camp.ChooseHero();
    }

    // Before a fight the bars show only to carry the names.
    static void SetHeroTitle(bool visible)
    {
        foreach (var hero in Battle.Instance.BlueHeroes) hero.ShowHpAdjust(visible);
        Battle.Instance.ShowBlueHeroesTitleTxt(visible);
    }
}
