using Logic;

namespace OrvGame;

/// <summary>
/// Three soldiers for the altar. Their colour is the index plus one, that of the new soldier the index plus two.
/// </summary>
public sealed record SmeltData(List<Item> SmeltList, int SmeltIndex)
{
    public int Quality => QualityOf(SmeltIndex);

    public IEnumerable<int> Templates => SmeltList.Select(card => card.TempID);

    /// <summary>All of them are still the player's.</summary>
    public bool IsOwned => SmeltList.TrueForAll(card => PlayerProxy.Instance.GetItemCountById(card.ID) > 0);

    public static int QualityOf(int smeltIndex) => smeltIndex + 2;

    public static string CardOf(int smeltIndex) =>
        smeltIndex switch { 0 => "icon_card_blue", 1 => "icon_card_purple", _ => "icon_card_yellow" };
}
