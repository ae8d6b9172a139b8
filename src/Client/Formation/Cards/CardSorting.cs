using Logic;

namespace OrvGame;

/// <summary>The orders that cards are listed in: the best first, and of equals the newest.</summary>
public static class CardSorting
{
    /// <summary>What the order of a card hangs on.</summary>
    readonly record struct Worth(int Level, int Colour, int Power, int Rank)
    {
        public static Worth Of(Item card)
        {
            var item = TableManager.GetItemByID(card.TempID);
            var rankId = item?.MappingId ?? 0;
            // A hero's card names his first rank; his own level counts.
            if (item?.ItemType == ItemHelper.ITEM_TYPE_HERO) rankId = UnitRules.RankOfHero(rankId, card.Level);
            var rank = TableManager.GetRankDataByID(rankId);
            var unit = TableManager.GetSoldiersByID(RankIds.UnitOf(rankId));
            return new(rank?.Level ?? 0, unit?.Color ?? 0, rank?.FightingShow ?? 0, rankId);
        }
    }

    public static IEnumerable<Item> SortByFightPowerShowing(IEnumerable<Item> cards) =>
        Sort(cards, worth => (worth.Power, worth.Colour), _ => true);

    /// <summary>By colour or by stars; cards that the formation doesn't take come last.</summary>
    public static IEnumerable<Item> ForCamp(IEnumerable<Item> cards, CampFormation formation, bool byColour) =>
        Sort(cards, worth => byColour ? (worth.Colour, worth.Level) : (worth.Level, worth.Colour),
            worth => formation.IsCompatible(RankIds.UnitOf(worth.Rank)));

    static IEnumerable<Item> Sort(IEnumerable<Item> cards, Func<Worth, (int, int)> key, Func<Worth, bool> accepted) =>
        from card in cards
        let worth = Worth.Of(card)
        orderby accepted(worth) descending, key(worth) descending, worth.Rank descending, card.ID descending
        select card;
}
