using Logic;

namespace OrvServer;

/// <summary>
/// What a player owns: each soldier, hero and flag is an entry of its own, everything else one entry with a count. An entry that
/// is used up stays, so that what comes later has the same id.
/// </summary>
public class Bag
{
    const int NoSuchItem = -1; // as an item type

    public List<Item> Items { get; set; } = [];
    public ulong LastId { get; set; }

    public Item? Find(ulong id) => Items.Find(item => item.ID == id);

    /// <summary>Only an entry of this item type that is not used up.</summary>
    public Item? FindOfType(ulong id, int type) =>
        Find(id) is { Count: > 0 } item && ItemHelper.GetItemType(item.TempID) == type ? item : null;

    public long Count(int template) => Pile(template)?.Count ?? 0;

    public bool Has((int Template, long Count) amount) => Count(amount.Template) >= amount.Count;

    // What came in, under the ids of the entries that hold it now.
    public List<Item> Add(IEnumerable<(int Template, long Count)> things, long now)
    {
        var gained = new List<Item>();
        foreach (var (template, count) in things.Summed())
        {
            switch (ItemHelper.GetItemType(template))
            {
                case NoSuchItem:
                    throw new InvalidOperationException($"There is no item {template}");
                case ItemHelper.ITEM_TYPE_SOLDIER:
                    for (var i = 0; i < count; i++) gained.Add(NewEntry(template, 1, now));
                    break;
                case ItemHelper.ITEM_TYPE_HERO:
                    var again = count;
                    // Wallet heroes have no fragments: each is a card of its own.
                    for (; again > 0 && (Pile(template) == null || UnitRules.IsWalletHero(template)); again--)
                    {
                        var hero = NewEntry(template, 1, now);
                        hero.Level = 1;
                        gained.Add(new Item(hero));
                    }
                    if (again > 0)
                        AddToPile(FragmentOf(template), again * TableManager.GetConfig().GetHeroNeedPiece, isBreak: true);
                    break;
                case ItemHelper.ITEM_TYPE_BATTLE_HALL_FLAG:
                    for (var i = 0; i < count; i++) gained.Add(new Item(NewFlag(template, now)));
                    break;
                default:
                    AddToPile(template, count);
                    break;
            }
        }
        return gained;

        void AddToPile(int template, long count, bool isBreak = false)
        {
            if (count <= 0) return;
            var pile = Pile(template) ?? NewEntry(template, 0, now);
            pile.Count += count;
            gained.Add(new Item(pile) { Count = count, IsBreak = isBreak });
        }
    }

    // What went out; nobody pays with what they don't have.
    public List<Item> Take(IEnumerable<(int Template, long Count)> price)
    {
        var taken = new List<Item>();
        foreach (var (template, count) in price)
        {
            if (count <= 0) continue;
            var pile = Pile(template);
            if (pile == null || pile.Count < count) throw new Refusal($"Not enough of {template}");
            pile.Count -= count;
            taken.Add(new Item(pile) { Count = count });
        }
        return taken;
    }

    // A hero that is owned already comes as fragments.
    static int FragmentOf(int hero) => TableManager.GetItem().Values
        .First(item => item.ItemType == ItemHelper.ITEM_TYPE_HERO_FRAGMENT && item.MappingId == hero).Id;

    Item? Pile(int template) => Items.Find(item => item.TempID == template);

    // A flag's strength is a whole number of tenths of a percent.
    Item NewFlag(int template, long now)
    {
        const int Tenth = 10;
        var flag = NewEntry(template, 1, now);
        flag.IParam = Tenth
            * new Lot(flag.ID).For("flag", now).Between(HallRules.WeakestFlag / Tenth, HallRules.StrongestFlag / Tenth);
        return flag;
    }

    Item NewEntry(int template, long count, long now)
    {
        var entry = new Item { ID = ++LastId, TempID = template, Count = count, CreateTime = now };
        Items.Add(entry);
        return entry;
    }
}
