/*
 * Makes heroes from fragments and raises them one level per request. Both handlers find the item
 * in the bag by its ID, and let Price look up the cost in the rank table. Upgrade asks with the
 * rank of the hero at its present level, Make with the template of the fragments.
 */
using Logic;

namespace OrvServer;

/// <summary>Heroes are made from their fragments and raised level by level.</summary>
class HeroHandlers : Handlers
{
    [Handles("logic-upgrade_hero")]
    S2C_UpgradeHero Upgrade(Player player, C2S_UpgradeHero request)
    {
        var hero = player.Bag.Find(request.HeroItem?.ID ?? 0);
        // A wallet hero that is missing from the bag gets its own error code; other missing heroes
        // fall to the general refusal below.
        if (hero == null && UnitRules.IsWalletHero(request.HeroItem?.TempID ?? 0))
            throw new Refusal(ErrorCode.NftHeroOwnerChanged);
        if (hero == null || ItemHelper.GetItemType(hero.TempID) != ItemHelper.ITEM_TYPE_HERO) throw new Refusal("No such hero");
        // A request that comes again names the level that the hero has left.
        if (request.HeroItem!.Level != hero.Level) throw new Refusal("The hero is at another level");
        if (hero.Level >= TableManager.GetConfig().HeroMaxLevel) throw new Refusal("The hero is at the top");

        // The price belongs to the level being left, so it is taken before Level goes up: from 4
        // to 5 costs what level 4 names.
        var consumed = player.Pay(Price(UnitRules.RankOfHero(hero.TempID, hero.Level)));
        hero.Level++;
        player.Did("hero_level", $"{hero.TempID}", hero.Level);
        return new S2C_UpgradeHero { HeroItem = new Item(hero), ConsumeItems = { consumed } };
    }

    [Handles("logic-upgrade_hero_puzzle")]
    S2C_UpgradeHeroPuzzle Make(Player player, C2S_UpgradeHeroPuzzle request)
    {
        var fragments = player.Bag.Find(request.HeroItem?.ID ?? 0)?.TempID ?? 0;
        if (ItemHelper.GetItemType(fragments) != ItemHelper.ITEM_TYPE_HERO_FRAGMENT) throw new Refusal("No such fragments");
        var hero = TableManager.GetItemByID(fragments)!.MappingId;
        if (player.Bag.Count(hero) > 0) throw new Refusal("The hero is here already");
        // Initializers run in order: Price can refuse before anything is paid, and payment comes
        // before the hero is added.
        return new S2C_UpgradeHeroPuzzle
        {
            ConsumeItems = { player.Pay(Price(fragments)) }, HeroItem = player.Bag.Add([(hero, 1)], Now)[0],
        };
    }

    // A price is needed, or the step is none that the tables know.
    static IEnumerable<(int, long)> Price(int rank) =>
        TableManager.GetRankDataByID(rank)?.UpgradeConsume is { Length: > 0 } price ? Rewards(price)
            : throw new Refusal($"There is no way up from {rank}");
}
