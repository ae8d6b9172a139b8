using OrvTable;

namespace OrvGame;

/// <summary>Tab_Soldiers.SoldiersType.</summary>
public enum SoldierType { Hero = 1, Soldier, Summon, Boss }

/// <summary>What follows from the row of a unit. The id of a card is that of its unit and two digits for its rank.</summary>
public static class UnitRules
{
    /// <summary>What a fallen enemy pays, before the battle's own factor.</summary>
    public const int CoinsPerKill = 10;

    /// <summary>The rows of a formation, and the places in each.</summary>
    public const int FormationSize = 6;

    /// <summary>Where a soldier stands who is alone: in the middle of the front.</summary>
    public const int FrontRow = 5, MiddleColumn = 2;

    public static IEnumerable<Tab_Soldiers> All(SoldierType type) =>
        TableManager.GetSoldiers().Values.Where(unit => unit.SoldiersType == (int)type);

    /// <summary>The soldiers of which there is a card of this rank; an enemy's form has none.</summary>
    public static IEnumerable<Tab_Soldiers> SoldiersWithCard(int rank) =>
        All(SoldierType.Soldier).Where(unit => TableManager.GetItemByID(unit.Card(rank)) != null);

    /// <summary>The unit of a card or of a hero's fragments.</summary>
    public static Tab_Soldiers? OfCard(int card) => TableManager.GetSoldiersByID(ItemHelper.GetSoilderByTemID(card));

    public static int ColourOf(int card) => OfCard(card)?.Color ?? 0;

    public static bool IsWalletHero(int card) =>
        ItemHelper.GetItemType(card) == ItemHelper.ITEM_TYPE_HERO && OfCard(card)?.IsOfWallet == true;

    /// <summary>A hero keeps one card through all levels; this is the row of rank_data for one of them.</summary>
    public static int RankOfHero(int card, int level) => RankIds.Of(RankIds.UnitOf(card), level);

    extension(Tab_Soldiers unit)
    {
        public int HeroCard => unit.Card(1);

        public int Fragment => unit.Card(0);

        public bool IsOfWallet => unit.NftType == 1;

        /// <summary>The stage that has to be won before it is drawn.</summary>
        public int OpensAfter => TableManager.GetUnlockByID(unit.Unlock)?.UnlockCondition ?? 0;

        public int Card(int rank) => RankIds.Of(unit.Id, rank);
    }
}
