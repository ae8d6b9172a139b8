using Logic;

namespace OrvGame;

/// <summary>What the item helper knows only here, where items are messages and the player has a bag.</summary>
public static class ItemLists
{
    static readonly int[] sBaseItems = [GameConstant.ITEM_TYPE_COIN, GameConstant.ITEM_TYPE_DIAMOND, GameConstant.ITEM_TYPE_EXP];

    extension(ItemHelper)
    {
        public static List<Item> ParseItemStrToListItem(string? text, bool merged = false)
        {
            var items = ItemHelper.ParseItemStrToIntList(text).ConvertAll(pair => new Item { TempID = pair[0], Count = pair[1] });
            return merged ? ItemHelper.MergeItems(items, mergeIncludeBaseItems: true, sort: true) : items;
        }

        /// <summary>A new list in which what can be piled is one pile; the given items stay as they are.</summary>
        public static List<Item> MergeItems(IEnumerable<Item> rewards, bool mergeIncludeBaseItems, bool sort)
        {
            var (single, piles) = (new List<Item>(), new OrderedDictionary<int, Item>());
            foreach (var reward in rewards.Reverse())
            {
                if (!mergeIncludeBaseItems && sBaseItems.Contains(reward.TempID)) continue;
                if (TableManager.GetItemByID(reward.TempID) is not { } row) continue;
                if (!row.CanPile) single.Add(reward.Clone());
                else if (piles.TryGetValue(reward.TempID, out var pile)) pile.Count += reward.Count;
                else piles[reward.TempID] = reward.Clone();
            }
            single.AddRange(piles.Values);
            return sort ? ItemHelper.SortListItemsByDefaultSort(single) : single;
        }

        /// <summary>By the table's own order, the best first. Sorts the given list.</summary>
        public static List<Item> SortListItemsByDefaultSort(List<Item> items, bool includeCreateTime = false)
        {
            items.Sort((a, b) => KeyOf(a).CompareTo(KeyOf(b)));
            return items;

            (long, int, int, long, int) KeyOf(Item item)
            {
                var row = TableManager.GetItemByID(item.TempID);
                var time = includeCreateTime ? item.CreateTime : 0;
                return (time, row?.Sort ?? int.MaxValue, -(row?.Color ?? 0), -item.Count, item.TempID);
            }
        }

        /// <summary>The oldest first. Sorts the given list.</summary>
        public static List<Item> SortListItemsByCreateTimeStamp(List<Item> items)
        {
            items.Sort((a, b) => a.CreateTime.CompareTo(b.CreateTime));
            return items;
        }

        public static bool IsEnough(IReadOnlyDictionary<int, int> needItems) =>
            needItems.All(need => PlayerProxy.Instance.GetItemCountByTemplateId(need.Key) >= need.Value);
    }
}
