using OrvTable;

namespace OrvGame;

/// <summary>The cards that are drawn for coins, and the lucky ones that fortune brings. Picks count from 1.</summary>
public static class CardDraws
{
    /// <summary>The first price for newcomers, who have one for each draw, and the first that everybody may choose.</summary>
    public const int FirstNewcomerRow = 1001, FirstTier = 2001;

    const int Tiers = 4;

    // What holds before the first lucky draw, and after it.
    const int FirstLuckyRow = 2005, LaterLuckyRow = 2006;

    public static int ForNewcomers => TableManager.GetSoldierDrawCard().Count - Tiers;

    public static bool IsOnOffer(int row, int draws) => draws < ForNewcomers
        ? row == FirstNewcomerRow + draws
        : row is >= FirstTier and < FirstTier + Tiers;

    /// <summary>The fortune that the next lucky draw takes.</summary>
    public static int FortuneNeeded(int luckyDraws)
    {
        // [nothing, limit, lucky draws from which the later row holds]
        var first = LimitIn(FirstLuckyRow);
        return luckyDraws < first[2] ? first[1] : LimitIn(LaterLuckyRow)[1];
    }

    /// <summary>The price of one more card from the same offer grows with its colour and with the number of picks.</summary>
    public static (int Item, int Count)? PriceOfPick(int card, int pick, int luckyDraws)
    {
        var row = Row(luckyDraws > 0 ? LaterLuckyRow : FirstLuckyRow);
        // [item, factor, first pick that it holds for], and a base price for each colour.
        return ItemHelper.ParseItemStrToIntList(row.Price).FindLast(step => step[2] <= pick) is { } step
            ? (step[0], ItemHelper.ParseItemStrToIntList(row.ColorPrice)[UnitRules.ColourOf(card) - 1][1] * step[1])
            : null;
    }

    static List<int> LimitIn(int row) => ItemHelper.ParseItemStrToIntList(Row(row).LuckyMax)[0];

    static Tab_LuckyBonus Row(int id) => TableManager.GetLuckyBonusByID(id)!;
}
