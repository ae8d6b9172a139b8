using System.Collections;
using System.Numerics;
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>How full the war chest looks.</summary>
public enum OfflineBoxState { Idle_few, Idle_Afew, Idle_MaxOfflineDuration }

/// <summary>
/// The picture behind the home page: the player's troops fight on while the war chest fills. When it is full they stand
/// around it.
/// </summary>
public sealed class HomeBattleTimeLine : Component
{
    const float Fade = .12f, HitAt = .5f, ChestHeight = .9f, SparkSize = .6f, SecondsBetween = .25f;
    const float CheerSeconds = 2, SwallowScale = 1.06f, SwallowSeconds = .3f;

    /// <summary>Of each side, those who fight hand to hand come first.</summary>
    const int FrontPlaces = 3;

    public SceneObject rewardBox, goldObj, idle5VfxObj, timeLine, soldierRoot;
    public Figure chest;
    public List<Figure> blues, reds, soldiers;

    OfflineBoxState? mLook;

    /// <summary>None until the chest has been looked at once.</summary>
    public OfflineBoxState? mState { get; private set; }

    /// <summary>Whoever comes home to a full chest finds the troops around it; if it fills meanwhile, they fight on.</summary>
    public void SetBoxState(long goldNum, long offlineDuration, bool showSoldiersIfFull)
    {
        rewardBox.Active = UnlockSystemHelper.IsIdleRewardUnlock();
        mState = StateOf(goldNum, offlineDuration);
        var isFull = mState == OfflineBoxState.Idle_MaxOfflineDuration;
        if (!isFull || showSoldiersIfFull)
        {
            soldierRoot.Active = isFull && rewardBox.Active;
            timeLine.Active = !soldierRoot.Active;
        }
    }

    /// <summary>Gives the chest the look of its state.</summary>
    public void PlayIdleAnimation()
    {
        if (mLook == mState) return;
        mLook = mState;
        goldObj.Active = mState != OfflineBoxState.Idle_few;
        idle5VfxObj.Active = mState == OfflineBoxState.Idle_MaxOfflineDuration;
        // The lid stands open once there is something to see.
        chest.Player!.Play("open", speed: goldObj.Active ? 1 : 0);
    }

    protected override void OnEnabled()
    {
        DressTroops();
        for (var i = 0; i < blues.Count; i++) StartRoutine(Duel(blues[i], reds[i], i));
        for (var i = 0; i < soldiers.Count; i++) StartRoutine(Cheer(soldiers[i], i));
    }

    static OfflineBoxState StateOf(long goldNum, long offlineDuration)
    {
        if (goldNum != 0 && offlineDuration >= PlayerProxy.Instance.MaxIdleChestDuration)
            return OfflineBoxState.Idle_MaxOfflineDuration;
        return goldNum >= TableManager.GetConfig().IdleChestAnima01 ? OfflineBoxState.Idle_Afew : OfflineBoxState.Idle_few;
    }

    // The first hero, who is tall, stands where nobody is behind, and the shortest before him.
    void DressTroops()
    {
        var formation = CampManager.Instance.GetFormation((int)FormationType.Pve);
        var troops = formation.Data.Cast<FormationBigCell?>().Select(troop => troop?.GetSoldierId() ?? 0).Where(id => id > 0)
            .Distinct().ToLookup(id => TableManager.GetSoldiersByID(id)?.IsBack == 1);
        int[] heroes = [.. formation.HeroCellList.Select(hero => hero.heroId)];
        Dress(blues[..FrontPlaces], [.. troops[false].OrderBy(id => UnitFigures.Model(id)?.Scale)]);
        Dress(blues[FrontPlaces..], [.. troops[true]]);
        Dress(blues[(FrontPlaces - 1)..FrontPlaces], heroes);
        var chosen = ConfigParam.Instance.randomBlueFighterIds;
        Dress(soldiers, chosen.Count > 0 ? [.. chosen] : [.. heroes.Take(1), .. troops[false], .. troops[true]]);
    }

    // Who has too few kinds of units sees some of them again, who has none sees those of the template.
    static void Dress(List<Figure> figures, int[] units)
    {
        for (var i = 0; i < figures.Count && units.Length > 0; i++) figures[i].Model = UnitFigures.Model(units[i % units.Length]);
    }

    // They strike in turn, each pair in a time of its own. What the player's troops win goes into the chest.
    IEnumerator Duel(Figure blue, Figure red, int number)
    {
        blue.Player!.Play("idle");
        red.Player!.Play("idle");
        yield return Wait.Seconds(Noise.At(number));
        for (var round = 0; ; round++)
        {
            var (striker, target) = round % 2 == 0 ? (blue, red) : (red, blue);
            var length = striker.Player!.LengthOf("attack");
            striker.Player.Play("attack", fade: Fade);
            yield return Wait.Seconds(length * HitAt);
            if (timeLine.Active)
            {
                target.ShowHit();
                Effects.Show("hit", target.Transform.Position + new Vector3(0, ChestHeight, 0), SparkSize);
                if (number == 0 && striker == blue) PlayEatGoldAnimation();
            }
            yield return Wait.Seconds(length * (1 - HitAt));
            striker.Player.Play("idle", fade: Fade);
            yield return Wait.Seconds(SecondsBetween * Noise.At(number, round));
        }
    }

    void PlayEatGoldAnimation()
    {
        if (mState == OfflineBoxState.Idle_MaxOfflineDuration) return;
        rewardBox.Transform.LocalScale = new(SwallowScale);
        rewardBox.Transform.TweenScale(Vector3.One, SwallowSeconds, owner: this);
    }

    static IEnumerator Cheer(Figure soldier, int number)
    {
        for (var round = 0; ; round++)
        {
            soldier.Player!.Play("victory", fade: Fade);
            yield return Wait.Seconds(CheerSeconds);
            soldier.Player.Play("ui_idle", fade: Fade);
            yield return Wait.Seconds(3 + 3 * Noise.At(number, round));
        }
    }
}
