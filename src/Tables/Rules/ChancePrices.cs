using OrvTable;

namespace OrvGame;

/// <summary>How many chances a mode gives in a day, how many more it sells, and for what.</summary>
public sealed class ChancePrices
{
    readonly Func<int, List<List<int>>> mPriceOfNext;

    ChancePrices(int free, int buyable, Func<int, List<List<int>>> priceOfNext) =>
        (Free, Buyable, mPriceOfNext) = (free, buyable, priceOfNext);

    public static ChancePrices Arena =>
        OfRanges(TableManager.GetArenaChallenge().Values.Select(row => (row.Id, row.ChallengeRange, row.Consume)));

    public static ChancePrices LegendArena =>
        OfRanges(TableManager.GetLegendArenaChallenge().Values.Select(row => (row.Id, row.ChallengeRange, row.Consume)));

    public static ChancePrices NftArena =>
        OfRanges(TableManager.GetArena3v3Challenge().Values.Select(row => (row.Id, row.ChallengeRange, row.Consume)));

    public static ChancePrices GuildArena =>
        OfRanges(TableManager.GetGuildArenaChallenge().Values.Select(row => (row.Id, row.ChallengeRange, row.Consume)));

    public static ChancePrices SpeciesDungeon =>
        OfRanges(TableManager.GetSpeciesDungeonChallenge().Values.Select(row => (row.Id, row.ChallengeRange, row.Consume)));

    /// <summary>Its table counts purchases, where those of the others count all chances of the day.</summary>
    public static ChancePrices Inspirations
    {
        get
        {
            var free = HallRules.Number("free_inspire_times");
            return OfRanges(TableManager.GetWarHallInspireBuy().Values
                .Select(row => (row.Times, (List<int>)[free + row.Times, free + row.Times], row.Consume))
                .Prepend((0, [1, free], "")));
        }
    }

    public int Free { get; }

    public int Buyable { get; }

    /// <summary>A daily mode lists one price for each purchase; past the end of that list the last one holds.</summary>
    public static ChancePrices Daily(Tab_DailyChallenge row)
    {
        var prices = ItemHelper.ParseItemStrToIntList(row.AddTimesCost);
        return new(row.FreeTimes, row.PurchaseTimes,
            bought => prices.Count == 0 ? [] : [prices[Math.Clamp(bought, 0, prices.Count - 1)]]);
    }

    /// <summary>
    /// Each row prices a range of the day's chances, counted from 1; those without a price are free.
    /// A chance that no row covers costs what the row with the highest id asks.
    /// </summary>
    public static ChancePrices OfRanges(IEnumerable<(int Id, List<int> Range, string Price)> table)
    {
        var rows = table.ToList();
        var all = rows.Select(row => row.Range[1]).DefaultIfEmpty().Max();
        var free = rows.Where(row => row.Price == "").Select(row => row.Range[1]).DefaultIfEmpty().Max();
        return new(free, all - free, bought => ItemHelper.ParseItemStrToIntList(PriceOf(free + bought + 1)));

        string? PriceOf(int chance) => rows
            .Where(row => row.Range.Covers(chance))
            .Concat(rows.OrderByDescending(row => row.Id))
            .Select(row => row.Price)
            .FirstOrDefault();
    }

    /// <summary>What one more chance costs after so many were bought today, as pairs of item and count.</summary>
    public List<List<int>> PriceOfNext(int bought) => mPriceOfNext(bought);
}
