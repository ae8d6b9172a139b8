using Logic;

namespace OrvGame;

/// <summary>The soldier cards that stand in no cell of the formation at hand, by their item's template.</summary>
public sealed class CardLibrary
{
    public Dictionary<int, List<Item>> Cards { get; private set; } = [];

    public IEnumerable<Item> All => Cards.Values.SelectMany(same => same);

    public int Count => Cards.Values.Sum(same => same.Count);

    /// <summary>All soldiers of the bag but those that the formation holds.</summary>
    public void Reload(IEnumerable<Item> soldiers, CampFormation formation)
    {
        Cards = soldiers.Where(soldier => !formation.Contains(soldier.ID)).GroupBy(soldier => soldier.TempID)
            .ToDictionary(same => same.Key, same => same.ToList());
        Notify(Commands.UPDATE_SOLDIER_NUM);
    }
}
