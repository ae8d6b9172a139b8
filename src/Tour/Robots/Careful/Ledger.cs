using Logic;

namespace OrvTour;

/// <summary>What the robot has gained and spent: of each good, by source and day.</summary>
sealed class Ledger
{
    const int DaysInColumn = 5;

    readonly List<Entry> mEntries = [];
    Dictionary<string, long>? mHeld;

    /// <summary>All that has changed in the bag since the last booking came from this source, or went there.</summary>
    public void Book(int day, string source, IEnumerable<Item> bag)
    {
        var held = bag.Where(IsGood).GroupBy(NameOf).ToDictionary(same => same.Key, same => same.Sum(WorthOf));
        foreach (var good in mHeld?.Keys.Union(held.Keys) ?? [])
            if (held.GetValueOrDefault(good) - mHeld!.GetValueOrDefault(good) is not 0 and var change)
                mEntries.Add(new(day, source, good, change));
        mHeld = held;
    }

    /// <summary>A table for each good: its sources and uses, as means over some days and in all.</summary>
    public IEnumerable<string> Tables(int days)
    {
        var columns = Enumerable.Range(1, days).Chunk(DaysInColumn).ToList();
        foreach (var good in mEntries.GroupBy(entry => entry.Good))
        {
            yield return "";
            yield return Line($"{good.Key} a day", [.. columns.Select(column => $"{column[0]}-{column[^1]}"), "all"]);
            foreach (var side in good.GroupBy(entry => entry.Change > 0).OrderByDescending(side => side.Key))
            {
                foreach (var source in side.GroupBy(entry => entry.Source).OrderByDescending(source => Math.Abs(Sum(source))))
                    yield return Row($"  {source.Key}", source);
                yield return Row(side.Key ? " gained" : " spent", side);
            }
        }

        string Row(string name, IEnumerable<Entry> entries) => Line(name,
        [
            .. from column in columns
               let mean = (double)Sum(entries.Where(entry => column.Contains(entry.Day))) / column.Length
               select mean.ToString(Math.Abs(mean) < 100 ? "0.#" : "0"),
            $"{Sum(entries)}",
        ]);
    }

    static long Sum(IEnumerable<Entry> entries) => entries.Sum(entry => entry.Change);

    static string Line(string name, string[] cells) => $"{name,-24}{string.Concat(cells.Select(cell => $"{cell,9}"))}";

    static bool IsCard(Item item) => ItemHelper.GetItemType(item.TempID) == ItemHelper.ITEM_TYPE_SOLDIER;

    // Money, tools and chests have the types before that of cards. Heroes, portraits and bonuses are never spent.
    static bool IsGood(Item item) => ItemHelper.GetItemType(item.TempID) <= ItemHelper.ITEM_TYPE_SOLDIER || item.IsHeroFragment();

    static string NameOf(Item item) =>
        IsCard(item) ? "Cards" : item.IsHeroFragment() ? "Fragments" : I18N.T(TableManager.GetItemByID(item.TempID)!.Name);

    // A card counts as so many of the first rank, which a merge does not change.
    static long WorthOf(Item item) => IsCard(item) ? item.Count << (item.SoldierLevel() - 1) : item.Count;

    sealed record Entry(int Day, string Source, string Good, long Change);
}
