using Logic;
using OrvTable;

namespace OrvGame;

/// <summary>The cards of one kind in the order in which they are shown. Those that are missing have no id and no level.</summary>
public readonly record struct CardCollection(List<Item> Owned, List<Item> Missing);

/// <summary>What the player has of all heroes and soldiers of the game, and what not yet.</summary>
public static class CardShelves
{
    static PlayerProxy Player => PlayerProxy.Instance;

    public static CardCollection Heroes()
    {
        var owned = Player.GetItemListByType(ItemHelper.ITEM_TYPE_HERO).FindAll(hero => !hero.IsNFTHero());
        return new(
            [.. owned.OrderByDescending(hero => (UnitOf(hero).Color, hero.Level, FragmentsOf(hero)))],
            [.. Missing(SoldierType.Hero, owned).OrderByDescending(hero => (FragmentsOf(hero), UnitOf(hero).Color))]);
    }

    /// <summary>One card for each soldier. Of the missing ones, those that can be had already come first.</summary>
    public static CardCollection Soldiers()
    {
        var owned = Player.GetItemListByType(ItemHelper.ITEM_TYPE_SOLDIER).DistinctBy(ClassFunExtension.SoldierId).ToList();
        return new(
            [.. owned.OrderByDescending(card => UnitOf(card).Color)],
            [.. Missing(SoldierType.Soldier, owned).OrderBy(card => LockOf(UnitOf(card)) is { } unlock
                ? (1, unlock.UnlockCondition) : (0, UnitOf(card).Color))]);
    }

    /// <summary>Those that the player has not looked at yet come first.</summary>
    public static CardCollection WalletHeroes()
    {
        var owned = Player.GetNFTHeroList();
        return new(
            [.. owned.OrderByDescending(hero =>
                (UserDataManager.Instance.IsNewHero(hero.ID), UnitOf(hero).Color, hero.Level, hero.TempID, hero.ID))],
            [.. Missing(SoldierType.Hero, owned, ofWallet: true).OrderByDescending(hero => (UnitOf(hero).Color, hero.TempID))]);
    }

    /// <summary>What has to be done before a soldier can be had; nothing once he can.</summary>
    public static string? LockTextOf(Tab_Soldiers unit) =>
        LockOf(unit) is { } unlock ? I18N.T(unlock.Desc, "num", unlock.UnlockCondition) : null;

    static Tab_Unlock? LockOf(Tab_Soldiers unit) =>
        UnlockSystemManager.Instance.IsUnLockSoilder(unit.Id) ? null : TableManager.GetUnlockByID(unit.Unlock);

    // Units with even ids are the enemy's forms.
    static IEnumerable<Item> Missing(SoldierType type, List<Item> owned, bool ofWallet = false) => UnitRules.All(type)
        .Where(unit => unit.IsOfWallet == ofWallet && unit.Id % 2 == 1)
        .Where(unit => !owned.Exists(card => card.SoldierId() == unit.Id))
        .Select(unit => new Item { TempID = CampManager.Instance.GetItemIdByRankId(RankIds.Of(unit.Id, 1)) })
        .Where(card => card.TempID != 0);

    static Tab_Soldiers UnitOf(Item card) => TableManager.GetSoldiersByID(card.SoldierId())!;

    static long FragmentsOf(Item hero) => Player.GetHeroFragmentCountBySoldierID(hero.SoldierId());
}
