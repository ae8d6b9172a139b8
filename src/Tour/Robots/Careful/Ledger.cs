using Logic;

namespace OrvTour;

/// <summary>What the robot has gained, spent and fought, day by day.</summary>
sealed class Ledger
{
    // Cards count as so many of the first rank, which a merge does not change.
    const string Cards = "Cards", Fragments = "Fragments";

    const int DaysInColumn = 5;

    readonly List<(int Day, string Source, string Good, long Change)> mEntries = [];
    Dictionary<string, long>? mHeld;

    public List<Attempt> Attempts { get; } = [];

    /// <summary>The army that first met each stage.</summary>
    public SortedDictionary<int, Warband> Armies { get; } = [];

    /// <summary>How far each seven-day target had come when it was last seen.</summary>
    public SortedDictionary<string, (long Count, long Target)> Targets { get; } = [];

    public int Draws { get; set; }

    public int Merges { get; set; }

    public static string DayHeader => "day stage    power  troops x rank  hero  draws merges  first tries  fights   seconds";

    /// <summary>All that has changed in the bag since the last booking came from this source, or went there.</summary>
    public void Book(int day, string source, IEnumerable<Item> bag)
    {
        var held = bag.Select(Worth).GroupBy(worth => worth.Good).ToDictionary(same => same.Key, same => same.Sum(worth => worth.Count));
        foreach (var good in mHeld?.Keys.Union(held.Keys) ?? [])
            if (held.GetValueOrDefault(good) - mHeld!.GetValueOrDefault(good) is not 0 and var change && good != "")
                mEntries.Add((day, source, good, change));
        mHeld = held;
    }

    /// <summary>Where the robot stands in the evening, and how the day's stages went.</summary>
    public string DayLine(int day, int stage, Warband army)
    {
        var fights = Attempts.FindAll(attempt => attempt.Day == day);
        var first = fights.FindAll(attempt => attempt.IsFirst);
        var seconds = fights.Count == 0 ? "" : $"{fights.Min(fight => fight.Seconds),4:0} -{fights.Max(fight => fight.Seconds),3:0}";
        return $"{day,3}{stage,6}{army.Power,9}{army.Troops,8} x {army.MeanRank,4:0.0}{army.HeroLevel,6}{Draws,7}{Merges,7}"
            + $"{first.Count(attempt => attempt.Won),7} of{first.Count,3}{fights.Count,8} {seconds}";
    }

    /// <summary>The road as a whole, then every good by its sources and uses.</summary>
    public IEnumerable<string> Summary(int days)
    {
        if (Attempts.Count == 0) yield break;
        var stages = Attempts.GroupBy(attempt => attempt.Stage).ToList();
        var walls = stages.Select(tries => (Stage: tries.Key, Sittings: tries.Last().Sitting - tries.First().Sitting))
            .Where(wall => wall.Sittings >= CarefulRobot.SittingsADay);
        var lengths = Attempts.Select(attempt => attempt.Seconds).Order().ToList();
        yield return $"Won at the first try: {Attempts.Count(attempt => attempt is { IsFirst: true, Won: true })} of {stages.Count}.";
        yield return "Walls, in days: "
            + string.Join(", ", walls.Select(wall => $"{wall.Stage} ({(double)wall.Sittings / CarefulRobot.SittingsADay:0.#})"));
        yield return $"Fights take {lengths[0]:0} to {lengths[^1]:0} s, half of them less than {lengths[lengths.Count / 2]:0} s; "
            + $"more than a minute at {string.Join(' ', stages.Where(tries => tries.Any(fight => fight.Seconds > 60)).Select(tries => tries.Key))}.";
        yield return "Targets missed: " + string.Join(", ", Targets.Where(task => task.Value.Count < task.Value.Target)
            .Select(task => $"{task.Key} ({task.Value.Count} of {task.Value.Target})"));
        var columns = Enumerable.Range(1, days).Chunk(DaysInColumn).ToList();
        foreach (var good in mEntries.GroupBy(entry => entry.Good))
        {
            yield return $"\n{good.Key + " a day",-26}{string.Concat(columns.Select(column => $"{$"{column[0]}-{column[^1]}",9}"))}      all";
            foreach (var gains in (bool[])[true, false])
            {
                var side = good.Where(entry => entry.Change > 0 == gains).ToList();
                foreach (var source in side.GroupBy(entry => entry.Source).OrderByDescending(source => Math.Abs(source.Sum(entry => entry.Change))))
                    yield return Row($"  {source.Key}", [.. source]);
                yield return Row(gains ? " gained" : " spent", side);
            }
        }

        string Row(string name, List<(int Day, string Source, string Good, long Change)> entries) => $"{name,-26}"
            + string.Concat(columns.Select(column => entries.Where(entry => column.Contains(entry.Day)).Sum(entry => entry.Change))
                .Zip(columns, (sum, column) => $"{(double)sum / column.Length,9:0.#}"))
            + $"{entries.Sum(entry => entry.Change),9}";
    }

    // Portraits, bonuses and the like are no goods.
    static (string Good, long Count) Worth(Item item) => ItemHelper.GetItemType(item.TempID) switch
    {
        ItemHelper.ITEM_TYPE_SOLDIER => (Cards, item.Count << item.SoldierLevel() - 1),
        ItemHelper.ITEM_TYPE_HERO_FRAGMENT => (Fragments, item.Count),
        < ItemHelper.ITEM_TYPE_SOLDIER => (I18N.T(TableManager.GetItemByID(item.TempID)!.Name), item.Count),
        _ => ("", 0),
    };
}

/// <summary>One fight for a stage of the road.</summary>
sealed record Attempt(int Sitting, int Stage, bool IsFirst, bool Won, float Seconds)
{
    public int Day => Sitting / CarefulRobot.SittingsADay + 1;
}
