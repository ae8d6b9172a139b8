using Logic;

namespace OrvGame;

// The army that defends the player in the ring of the wallets' heroes, where nobody arranges it by hand at first.
public partial class CampManager
{
    /// <summary>Heroes from the wallet in the formation at hand.</summary>
    public int GetCurNFTHeroCount() => CurFormation.HeroItems.Count(ClassFunExtension.IsNFTHero);

    public int GetCurNftHeroLevelTotal() => CurFormation.HeroItems.Where(ClassFunExtension.IsNFTHero).Sum(hero => hero.Level);

    /// <summary>
    /// Gives the defence its strongest heroes: first some from the wallet, as far as they may fight, then the best.
    /// </summary>
    public void InitNFTDefenseFormation()
    {
        var defence = GetFormation((int)FormationType.NftDefense);
        var nft = GetMaxLevelNFTHeroes();
        var first = nft.Take(TableManager.GetConfig().Arena3v3NFTHeroLimit).ToList();
        var others = CardSorting.SortByFightPowerShowing(PlayerProxy.Instance.GetItemListByType(ItemHelper.ITEM_TYPE_HERO)
            .Where(hero => !hero.IsNFTHero()).Concat(nft).Except(first));
        defence.HeroCellList.Clear();
        foreach (var (hero, platform) in first.Concat(others).Take(defence.Kind.HeroMaxCount).Zip(FormationCell.Platforms))
            defence.HeroCellList.Add(new(hero.ID, hero.TempID, hero.SoldierId(), hero.Level, platform.Slot));
        mStore.Flag(defence.Type);
    }

    /// <summary>Whether the defence lacked heroes from the wallet that the player has, and now has them.</summary>
    public bool CheckAndRefreshNftDefenseFormation()
    {
        var wanted = TableManager.GetConfig().Arena3v3NFTHeroLimit;
        var defending = GetFormation((int)FormationType.NftDefense).HeroItems.Count(ClassFunExtension.IsNFTHero);
        if (defending >= wanted || GetMaxLevelNFTHeroes().Count < wanted) return false;
        InitNFTDefenseFormation();
        return true;
    }

    // Who has an attack but no defence defends with the attack.
    void CheckInitNtfDefenseWhenSaveNtfAttack()
    {
        var (defence, attack) = (GetFormation((int)FormationType.NftDefense), GetFormation((int)FormationType.NftAttack));
        if (!defence.IsUnLocked || !defence.IsEmpty || attack.IsEmpty) return;
        mStore.InitFormationFromOtherType(attack.Type, defence.Type);
        SaveFormationList();
    }

    // Of each hero the one with the highest level, the strongest first.
    static List<Item> GetMaxLevelNFTHeroes() =>
        [.. CardSorting.SortByFightPowerShowing(
            PlayerProxy.Instance.GetMaxLevelNFTHeroItemTemplateList(excludeInCoolDown: true))];
}
