namespace OrvGame;

/// <summary>What the altar asks for three soldiers, and what it makes of them. Screen and server reckon alike.</summary>
public static class Smelting
{
    public const int Cards = 3;

    /// <summary>A rank that the new soldier may have.</summary>
    public readonly record struct Chance(int Level, int Percent);

    /// <summary>Each card costs twice as much as one of the rank below.</summary>
    public static (int Item, int Amount) Price(int colour, IEnumerable<int> templates)
    {
        var price = ItemHelper.ParseItemStrToIntList(TableManager.GetCompoundConsumeByID(colour)!.BaseConsume)[0];
        return (price[0], templates.Sum(card => price[1] << ItemHelper.GetLevelByTemID(card) - 1));
    }

    public static Chance[] Chances(int colour, IEnumerable<int> templates) => ChancesOfOffer(templates.Sum(OfferOf),
        [.. TableManager.GetCompound().Values.Select(row => ItemHelper.ParseItemStrToDict(row.NeedExp)[colour])]);

    /// <summary>An offer between the needs of two ranks gives either; the nearer one more often.</summary>
    public static Chance[] ChancesOfOffer(int offer, List<int> needs)
    {
        var upper = needs.FindIndex(need => offer <= need);
        if (upper < 0) return [new(needs.Count, 100)];
        var lower = upper == 0 ? 0 : (int)((float)(needs[upper] - offer) / (needs[upper] - needs[upper - 1]) * 100);
        return lower == 0 ? [new(upper + 1, 100)] : [new(upper, lower), new(upper + 1, 100 - lower)];
    }

    /// <summary>The stage that opens the first soldier of a colour. Until it is won, the altar has none to give.</summary>
    public static int StageOf(int colour) =>
        UnitRules.SoldiersWithCard(rank: 1).Where(unit => unit.Color == colour).Min(unit => unit.OpensAfter);

    static int OfferOf(int template) => ItemHelper.ParseItemStrToDict(
        TableManager.GetCompoundByID(ItemHelper.GetLevelByTemID(template))!.OfferExp)[UnitRules.ColourOf(template)];
}
