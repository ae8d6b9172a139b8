using System.Collections;
using System.Numerics;
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>The picture behind the home page: around the war chest the player's troops fight on without end.</summary>
public sealed class HomeBattleTimeLine : Component
{
    const float Fade = .12f, HitAt = .5f, ChestHeight = .9f, SparkSize = .6f, SecondsBetween = .25f;

    /// <summary>Of each side, those who fight hand to hand come first.</summary>
    const int FrontPlaces = 3;

    public SceneObject rewardBox;
    public List<Figure> blues, reds;

    protected override void OnEnabled()
    {
        rewardBox.Active = UnlockSystemHelper.IsIdleRewardUnlock();
        DressTroops();
        for (var i = 0; i < blues.Count; i++) StartRoutine(Duel(blues[i], reds[i], i));
    }

    // The first hero, who is tall, stands where nobody is behind.
    void DressTroops()
    {
        var formation = CampManager.Instance.GetFormation((int)FormationType.Pve);
        var troops = formation.Data.Cast<FormationBigCell?>().Select(troop => troop?.GetSoldierId() ?? 0).Where(id => id > 0)
            .Distinct().ToLookup(id => TableManager.GetSoldiersByID(id)?.IsBack == 1);
        Dress(blues[..FrontPlaces], [.. troops[false]]);
        Dress(blues[FrontPlaces..], [.. troops[true]]);
        Dress(blues[(FrontPlaces - 1)..FrontPlaces], [.. formation.HeroCellList.Select(hero => hero.heroId)]);
    }

    // Who has too few kinds of units sees some of them again, who has none sees those of the template.
    static void Dress(List<Figure> figures, int[] units)
    {
        for (var i = 0; i < figures.Count && units.Length > 0; i++) figures[i].Model = Figures.OfUnit(units[i % units.Length]);
    }

    // They strike in turn, each pair in a time of its own.
    static IEnumerator Duel(Figure blue, Figure red, int number)
    {
        blue.Player!.Play("idle");
        red.Player!.Play("idle");
        yield return Wait.Seconds(Chance.At(number));
        for (var round = 0; ; round++)
        {
            var (striker, target) = round % 2 == 0 ? (blue, red) : (red, blue);
            var length = striker.Player!.LengthOf("attack");
            striker.Player.Play("attack", fade: Fade);
            yield return Wait.Seconds(length * HitAt);
            target.ShowHit();
            Effects.Show("hit", target.Transform.Position + new Vector3(0, ChestHeight, 0), SparkSize);
            yield return Wait.Seconds(length * (1 - HitAt));
            striker.Player.Play("idle", fade: Fade);
            yield return Wait.Seconds(SecondsBetween * Chance.At(number, round));
        }
    }
}
