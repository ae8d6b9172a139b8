using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Takes cards that were just won to the field, or to the others in the camp when it is full.</summary>
public static class NewCards
{
    /// <summary>The cell that waits for a card; none: it goes to the camp.</summary>
    public static FormationCell? PlaceOf(Item card) =>
        CampManager.Instance.GetPositionWhichCanLocateInCurFormation(card.ID) is var (row, column) ? new(row, column) : null;

    public static void Place(Transform from, FormationCell? cell, IReadOnlyList<Item> items, Action? landed = null)
    {
        if (cell is { } free) FlySoldiersToFormation.Begin(from.Position, free, items, landed);
        else
        {
            CampManager.Instance.AddSoldierToAllFormationByItems(items);
            landed?.Invoke();
        }
    }
}
