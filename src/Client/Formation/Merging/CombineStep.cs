using Logic;

namespace OrvGame;

/// <summary>Two equal soldiers that become one of the next rank; the server has yet to hear of it.</summary>
public sealed class CombineStep(Item soldier1, Item soldier2, Item newSoldier, bool autoMerge)
{
    public Item soldier1 { get; } = Plain(soldier1);

    public Item soldier2 { get; } = Plain(soldier2);

    public Item newSoldier { get; } = Plain(newSoldier);

    /// <summary>Planned by the game: the bag changes only when the server has agreed.</summary>
    public bool autoMerge { get; } = autoMerge;

    public Item[] Soldiers => [soldier1, soldier2];

    static Item Plain(Item item) => new() { ID = item.ID, TempID = item.TempID, Count = 1 };
}
