using Logic;

namespace OrvServer;

/// <summary>Two equal soldiers become one of the next rank.</summary>
class SoldierHandlers : Handlers
{
    // The client has merged already and reports its steps; cards that it made itself come without id.
    [Handles("logic-combine_soldier", Function = "merge")]
    S2C_CombineSoldier Combine(Player player, C2S_CombineSoldier request)
    {
        var made = new List<Item>();
        var consumed = new List<Item>();
        foreach (var step in request.SoldierCombines)
        {
            if (step.Soldiers.Count != 2) throw new Refusal("A merge takes two soldiers");
            var first = Take(step.Soldiers[0]);
            var second = Take(step.Soldiers[1]);
            if (first.TempID != second.TempID || NextRank(first.TempID) is not { } next)
                throw new Refusal($"{first.TempID} and {second.TempID} don't merge");

            var merged = player.Bag.Add([(next, 1)], Now)[0];
            made.Add(merged);
            player.Did("merge", grade: ItemHelper.GetLevelByTemID(next));
            player.Replace(first, second, merged);
        }

        // The client looks for the new cards as soon as the reply is there.
        PushItems(made);
        return new S2C_CombineSoldier { CombinedSoldiers = { made }, ConsumeSoldiers = { consumed } };

        Item Take(Item wanted)
        {
            var card = wanted.ID != 0 ? player.Bag.Find(wanted.ID)
                : made.Find(item => item.TempID == wanted.TempID) ?? player.Bag.Items.Find(item => item.TempID == wanted.TempID);
            if (card?.TempID != wanted.TempID || ItemHelper.GetItemType(card.TempID) != ItemHelper.ITEM_TYPE_SOLDIER)
                throw new Refusal($"No soldier {wanted.ID} of kind {wanted.TempID}");
            player.Bag.Items.RemoveAll(item => item.ID == card.ID);
            if (!made.Remove(card)) consumed.Add(card);
            return card;
        }
    }

    static int? NextRank(int template)
    {
        var rank = TableManager.GetItemByID(template)!.MappingId + 1;
        return TableManager.GetItem().Values.FirstOrDefault(row =>
            row.ItemType == ItemHelper.ITEM_TYPE_SOLDIER && row.MappingId == rank)?.Id;
    }
}
