using Logic;
using OrvGame;

namespace OrvServer;

/// <summary>What a player owns: each soldier and hero is an entry of its own, everything else one entry with a count.</summary>
public class Bag
{
    public List<Item> Items { get; set; } = [];
    public ulong LastId { get; set; }

    public Item? Find(ulong id) => Items.Find(item => item.ID == id);

    // What came in, under the ids of the entries that hold it now.
    public List<Item> Add(IEnumerable<(int Template, long Count)> things, long now)
    {
        var gained = new List<Item>();
        foreach (var (template, count) in things.GroupBy(thing => thing.Template)
            .Select(same => (same.Key, same.Sum(thing => thing.Count))))
        {
            switch (ItemHelper.GetItemType(template))
            {
                case -1:
                    throw new InvalidOperationException($"There is no item {template}");
                case ItemHelper.ITEM_TYPE_SOLDIER:
                    for (var i = 0; i < count; i++) gained.Add(NewEntry(template, 1, now));
                    break;
                case ItemHelper.ITEM_TYPE_HERO:
                    for (var i = 0; i < count; i++)
                    {
                        var hero = NewEntry(template, 1, now);
                        hero.Level = 1;
                        gained.Add(hero);
                    }
                    break;
                default:
                    if (count <= 0) break;
                    var pile = Items.Find(item => item.TempID == template) ?? NewEntry(template, 0, now);
                    pile.Count += count;
                    gained.Add(new Item(pile) { Count = count });
                    break;
            }
        }
        return gained;
    }

    Item NewEntry(int template, long count, long now)
    {
        var entry = new Item { ID = ++LastId, TempID = template, Count = count, CreateTime = now };
        Items.Add(entry);
        return entry;
    }
}
