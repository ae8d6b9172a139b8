namespace OrvGame;

/// <summary>The pieces that heroes are made and raised from.</summary>
public static class HeroFragments
{
    public static long Held(int heroId) => PlayerProxy.Instance.GetItemCountByTemplateId(ItemOf(heroId));

    /// <summary>What the step from this level costs; 0 at the top.</summary>
    public static int Needed(int heroId, int level)
    {
        if (level > TableManager.GetConfig().HeroMaxLevel) return 0;
        return ItemHelper.ParseItemStrToIntList(TableManager.GetRankDataByID(heroId * 100 + level)?.UpgradeConsume)
            .Where(part => ItemHelper.GetItemType(part[0]) == ItemHelper.ITEM_TYPE_HERO_FRAGMENT).Sum(part => part[1]);
    }

    /// <summary>The level of the player's own card of a hero; 0 without one.</summary>
    public static int LevelOf(int heroId) => PlayerProxy.Instance.GetItemListByType(ItemHelper.ITEM_TYPE_HERO)
        .Find(hero => ItemHelper.GetSoilderByTemID(hero.TempID) == heroId)?.Level ?? 0;

    // Fragments are the card of level 0.
    static int ItemOf(int heroId) => TableManager.GetItem().Values.FirstOrDefault(item =>
        item.ItemType == ItemHelper.ITEM_TYPE_HERO_FRAGMENT && ItemHelper.GetSoilderByTemID(item.Id) == heroId)?.Id ?? 0;
}
