using Logic;

namespace OrvGame;

/// <summary>A hero as a card shows it: the unit, its level, and the item behind both.</summary>
public sealed record CardData(int ID, int Level, Item ItemData)
{
    public bool CanLevelUp() => ItemData.CanLevelUp();
}
