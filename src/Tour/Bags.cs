/*
 * Goes through the server's entries for counts and then for levels, and last through the templates
 * of the item table for totals. Only that last pass can notice an entry that the client alone
 * holds, as the others start from the server's list.
 */
namespace OrvTour;

/// <summary>Compares the client's copy of the player's bag with the server's.</summary>
static class Bags
{
    /// <summary>What differs, in words; nothing where the two are equal.</summary>
    public static List<string> Differences(List<Logic.Item> servers)
    {
        // A negative count on the server is told even if the client has the same. A template
        // without a total counts as 0 there.
        var client = PlayerProxy.Instance;
        var totals = PlayerProxy.GetTemplateItems(servers);
        return
        [
            .. from item in servers
               where item.Count < 0 || item.Count != client.GetItemCountById(item.ID)
               select $"entry {item.ID} of {item.TempID} is {client.GetItemCountById(item.ID)} here and {item.Count} there",
            .. from item in servers
               where client.GetItemById(item.ID) is { } held && held.Level != item.Level
               select $"entry {item.ID} of {item.TempID} has level {item.Level} there only",
            .. from template in TableManager.GetItem().Keys
               let counts = (Here: client.GetItemCountByTemplateId(template), There: totals.GetValueOrDefault(template))
               where counts.Here != counts.There
               select $"item {template} is {counts.Here} here and {counts.There} there",
        ];
    }
}
