using System.Numerics;
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>A new card on its way from the screen to its place on the field, where it becomes a troop.</summary>
public sealed class FlySoldiersToFormation : Component
{
    const float Height = 2, Seconds = 0.5f, SecondsToDieAway = 1;

    static readonly List<FlySoldiersToFormation> sAll = [];

    // Up first, then down on the place.
    static readonly Curve sRise = new((0, 0), (0.35f, -1.6f), (1, 1));

    Action? mLanded;

    /// <summary>Takes the cards to the cell that waits for the first of them.</summary>
    public static void Begin(Vector3 card, FormationCell cell, IReadOnlyList<Item> items, Action? landed = null)
    {
        if (PoolSystem.Instance.Spawn(Res.VFX_BUY_SOLDIER_ADD_FLY) is not { } made)
        {
            AddSoldiersToFormation(items);
            landed?.Invoke();
            return;
        }
        var start = Camera.Main?.ScreenRay(Screen.WorldToScreen(card)).OnGround() ?? cell.Position;
        made.Transform.SetParent(Battle.Instance.BattleView?.battleRoot);
        made.Transform.Position = start with { Y = Height };
        var flight = made.GetOrAddComponent<FlySoldiersToFormation>();
        flight.mLanded = () =>
        {
            AddSoldiersToFormation(items);
            Effects.Show("landing", cell.Position);
            landed?.Invoke();
        };
        sAll.Add(flight);
        made.Transform.TweenMove(cell.Position, Seconds, Ease.InOutQuad, sRise.Easing, Ease.InOutQuad).Completed = flight.Land;
    }

    /// <summary>The fight begins: whoever is still in the air has to be there.</summary>
    public static void LandAll()
    {
        foreach (var flight in sAll.ToArray()) flight.Land();
    }

    protected override void OnDisabled() => sAll.Remove(this);

    static void AddSoldiersToFormation(IEnumerable<Item> items) =>
        CampManager.Instance.AddSoldierToAllFormationByItems(items);

    void Land()
    {
        if (!sAll.Remove(this)) return;
        Tweens.Kill(Transform);
        GetComponent<EffectPlayer>()?.Stop();
        Tweens.Run(SecondsToDieAway, _ => { }, owner: this).Completed =
            () => PoolSystem.Instance.Recycle(Res.VFX_BUY_SOLDIER_ADD_FLY, Object);
        mLanded?.Invoke();
    }
}
