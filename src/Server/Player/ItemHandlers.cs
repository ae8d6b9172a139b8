using Logic;

namespace OrvServer;

/// <summary>Things in the bag that turn into others when they are used: each into so many of what its row names.</summary>
class ItemHandlers : Handlers
{
    static readonly HashSet<int> UsableTypes = [ItemHelper.ITEM_TYPE_CAN_USE, ItemHelper.ITEM_TYPE_LUCKYWHEEL];

    [Handles("logic-use_item")]
    S2C_UseItem Use(Player player, C2S_UseItem request)
    {
        var used = request.Items.Select(item => (Template: player.Bag.Find(item.ID)?.TempID ?? 0, item.Count)).ToList();
        if (used.Exists(item => item.Count <= 0 || !UsableTypes.Contains(ItemHelper.GetItemType(item.Template))))
            throw new Refusal("That can't be used");
        var content = used.Select(item => TableManager.GetItemUseValueByID(item.Template) is { } row
            ? (row.ItemId, row.UseValue * item.Count) : throw new Refusal($"{item.Template} holds nothing")).ToList();
        return new S2C_UseItem { ConsumeItems = { player.Bag.Take(used) }, AddItems = { player.Bag.Add(content, Now) } };
    }
}
