using Logic;

namespace OrvGame;

/// <summary>The player's first hero has come from the wallet, and the ring of the wallets' heroes is open.</summary>
public readonly record struct NftArenaEntitled;

// Cards of heroes and soldiers in the bag, and the heroes that the wallet lends to it.
public sealed partial class PlayerProxy
{
    public Item? GetHeroFragmentItemBySoldierID(int soldierID) =>
        GetItemListByType(ItemHelper.ITEM_TYPE_HERO_FRAGMENT).Find(item => item.SoldierId() == soldierID);

    public long GetHeroFragmentCountBySoldierID(int soldierID) => GetHeroFragmentItemBySoldierID(soldierID)?.Count ?? 0;

    public Item? GetHeroItemByFragmentTemplateId(int fragItemTemplateId) => GetItemListByType(ItemHelper.ITEM_TYPE_HERO)
        .Find(hero => hero.TempID == TableManager.GetItemByID(fragItemTemplateId)?.MappingId);

    /// <summary>The level of a hero's card, or of the card that fragments belong to; 0 without one.</summary>
    public int GetHeroLevel(Item item) =>
        item.IsHeroFragment() ? GetHeroItemByFragmentTemplateId(item.TempID)?.Level ?? 0 : item.Level;

    public int GetNextLevelFrag(Item item) => GetNextLevelFrag(item.SoldierId(), GetHeroLevel(item));

    /// <summary>The fragments that the step from this level takes; level 0 is a hero who is still to be made.</summary>
    public static int GetNextLevelFrag(int id, int level) => CostOfLevel(id, level)
        .Where(part => ItemHelper.GetItemType(part[0]) == ItemHelper.ITEM_TYPE_HERO_FRAGMENT).Sum(part => part[1]);

    /// <summary>Template and count of what a hero's next level takes besides coins.</summary>
    public static List<int>? GetNextLevelConumeItem(Item item) =>
        CostOfLevel(item.SoldierId(), item.Level).Find(part => part[0] != GameConstant.ITEM_TYPE_COIN);

    public List<Item> GetSoilderByColor(int color) => GetItemListByType(ItemHelper.ITEM_TYPE_SOLDIER)
        .FindAll(card => TableManager.GetSoldiersByID(card.SoldierId())?.Color == color);

    public void HeroLevelUp(Item item)
    {
        GetItemById(item.ID)?.Level = item.Level;
        CampManager.Instance.UpdateHeroLevel(item.ID, item.Level);
    }

    public bool IsHaveNTFHero() => GetNFTHeroList().Count > 0;

    public List<Item> GetNFTHeroList() => GetItemListByType(ItemHelper.ITEM_TYPE_HERO).FindAll(ClassFunExtension.IsNFTHero);

    public int GetNFTHeroCount(bool includeInCoolDown) =>
        GetNFTHeroList().Count(hero => includeInCoolDown || !hero.IsInCoolDown());

    /// <summary>Also counts entries that are used up.</summary>
    public int GetNtfHeroCount() => mItemList.Values.Count(ClassFunExtension.IsNFTHero);

    /// <summary>Of each hero from the wallet, the card with the highest level.</summary>
    public List<Item> GetMaxLevelNFTHeroItemTemplateList(bool excludeInCoolDown) =>
    [
        .. GetNFTHeroList().Where(hero => hero.Level > 0 && !(excludeInCoolDown && hero.IsInCoolDown()))
            .GroupBy(hero => hero.TempID).Select(same => same.MaxBy(hero => hero.Level)!)
    ];

    /// <summary>Whether the bag holds a hero whom the wallet no longer has.</summary>
    public bool CheckNeedConsumeNFTItem(IList<Item> nftItems) =>
        GetNFTHeroList().Exists(hero => nftItems.All(listed => listed.ID != hero.ID));

    /// <summary>Makes the bag hold exactly those heroes that the wallet does.</summary>
    public void RefreshNFTItemInBags(IList<Item> nftItems)
    {
        var (held, lost, arrived) = (GetNFTHeroList(), new List<Item>(), nftItems.ToList());
        foreach (var hero in held)
        {
            if (arrived.Find(listed => listed.ID == hero.ID) is { } same)
            {
                hero.FreshItem(same);
                arrived.Remove(same);
                continue;
            }
            lost.Add(hero);
            UserDataManager.Instance.ResetNFTHeroIsNew(hero.ID);
        }
        ConsumeBags(lost);
        if (lost.Count > 0 && arrived.Count == 0) TrackingManager.TrackOtherLoseNFT();
        if (lost.Count > 0 || held.Exists(ClassFunExtension.IsInCoolDown)) CampManager.Instance.FixAllFormations(saveImd: true);
        Gain(arrived);
        if (held.Count == 0 && arrived.Count > 0) BecomeNftHolder();
    }

    static void BecomeNftHolder()
    {
        TrackingManager.TrackOtherBeNFTHolder();
        if (!UnlockSystemHelper.IsNFTArenaUnlock()) return;
        CampManager.Instance.InitNFTDefenseFormation();
        EventManager.Publish(new NftArenaEntitled());
    }

    static List<List<int>> CostOfLevel(int heroId, int level) => level > TableManager.GetConfig().HeroMaxLevel ? []
        : ItemHelper.ParseItemStrToIntList(BattleHelper.GetSoldierRankData(heroId, level)?.UpgradeConsume);
}
