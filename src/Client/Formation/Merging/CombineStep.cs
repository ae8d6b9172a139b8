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

    /// <summary>Where the two stood in each line-up. They go back there if nothing comes of the merge.</summary>
    public Dictionary<CampFormation, (int Row, int Column, Item Soldier)[]> Places { get; } = [];

    static Item Plain(Item item) => new() { ID = item.ID, TempID = item.TempID, Count = 1 };
}
