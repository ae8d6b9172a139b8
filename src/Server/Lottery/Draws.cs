using Logic;
using OrvGame;

namespace OrvServer;

/// <summary>What the Muster Hall and the Vault of Heroes have in common.</summary>
static class Draws
{
    /// <summary>Puts one drawn thing into the bag. A hero who is there already arrives broken into fragments.</summary>
    public static Item Receive(this Player player, int template, long count, long now)
    {
        var item = player.Bag.Add([(template, count)], now).Single();
        item.IsBreak = ItemHelper.GetItemType(template) == ItemHelper.ITEM_TYPE_HERO && item.TempID != template;
        return item;
    }
}
