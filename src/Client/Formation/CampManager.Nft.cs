using Logic;

namespace OrvGame;

// The army that defends the player in the ring of the wallets' heroes, where nobody arranges it by hand at first.
public sealed partial class CampManager
{
    static readonly HeroSlot[] sSlots = [HeroSlot.Left, HeroSlot.Right, HeroSlot.Behind];

    /// <summary>Heroes from the wallet in the formation at hand.</summary>
    public int GetCurNFTHeroCount() => CurFormation.HeroItems.Count(ClassFunExtension.IsNFTHero);

    public int GetCurNftHeroLevelTotal() => CurFormation.HeroItems.Where(ClassFunExtension.IsNFTHero).Sum(hero => hero.Level);

    /// <summary>Gives the defence its strongest heroes: first as many from the wallet as may fight, then the best of all.</summary>
    public void InitNFTDefenseFormation()
    {
        var defence = GetFormation((int)FormationType.NftDefense);
        var nft = GetMaxLevelNFTHeroes();
        var first = nft.Take(TableManager.GetConfig().Arena3v3NFTHeroLimit).ToList();
        var others = PlayerProxy.Instance.GetItemListByType(ItemHelper.ITEM_TYPE_HERO).Where(hero => !hero.IsNFTHero())
            .Concat(nft).Except(first);
        defence.HeroCellList.Clear();
        foreach (var (hero, slot) in first.Concat(others.OrderByDescending(StrengthOf)).Take(defence.Kind.HeroMaxCount).Zip(sSlots))
            defence.HeroCellList.Add(new(hero.ID, hero.TempID, hero.SoldierId(), hero.Level, slot));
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
        mStore.Copy(attack.Type, defence.Type);
        SaveFormationList();
    }

    // Of each hero the one with the highest level, the strongest first.
    static List<Item> GetMaxLevelNFTHeroes() =>
    [
        .. PlayerProxy.Instance.GetItemListByType(ItemHelper.ITEM_TYPE_HERO)
            .Where(hero => hero.IsNFTHero() && !hero.IsInCoolDown())
            .GroupBy(hero => hero.TempID).Select(same => same.MaxBy(hero => hero.Level)!).OrderByDescending(StrengthOf)
    ];

    static (int, int, int, ulong) StrengthOf(Item hero) => (
        TableManager.GetRankDataByID(hero.SoldierId() * 100 + hero.Level)?.FightingShow ?? 0,
        TableManager.GetSoldiersByID(hero.SoldierId())?.Color ?? 0, TableManager.GetItemByID(hero.TempID)?.MappingId ?? 0, hero.ID);
}
