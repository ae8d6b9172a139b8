using Logic;
using OrvEngine;

namespace OrvTour;

/// <summary>Makes heroes and trains them: the most promising at any price, the others while it is small.</summary>
sealed class HeroesErrand(CarefulRobot robot) : Errand
{
    // The others get a level when it costs no more than this part of the Crowns.
    const int SmallPart = 12;

    public override bool IsDue => !robot.Neglected.Contains(Care.TrainHero) && Next() != null;

    public override bool IsQuick => true;

    public override void Run()
    {
        var page = robot.Enter<CardListPage>(MainChromeTap.Card);
        while (Next() is { } hero)
        {
            var (tab, shelf) = hero.IsNFTHero() ? (page.nftHeroBtn, page.nftHeroScrollview) : (page.heroBtn, page.heroScrollview);
            robot.Do(tab);
            robot.Seek<CardPageItem>(shelf.scroll, card => card.mData?.TempID == hero.TempID);
            if (!robot.FollowTo<HeroDetailUI>() && hero.Level > 0) return;
            while (CarefulRobot.Faces<HeroDetailUI>() && Next()?.TempID == hero.TempID) robot.Do("levelUpBtn");
            if (!robot.TryBackTo<CardListPage>()) return;
        }
    }

    static Item? Next()
    {
        var (owned, missing) = CardShelves.Heroes();
        owned.AddRange(CardShelves.WalletHeroes().Owned);
        var first = owned.MaxBy(Promise);
        return missing.Find(ClassFunExtension.CanLevelUp) ?? owned.OrderByDescending(Promise).FirstOrDefault(hero =>
            hero.CanLevelUp() && CarefulRobot.Affords(Coins, PriceOf(hero) * (hero == first ? 1 : SmallPart)));
    }

    static long PriceOf(Item hero) => ItemHelper.ParseItemStrToDict(
        TableManager.GetRankDataByID(RankIds.Of(hero.SoldierId(), hero.Level))!.UpgradeConsume).GetValueOrDefault(Coins);

    // His power when all his fragments or Oathmarks are used.
    static int Promise(Item hero)
    {
        var (grown, used) = (new Item(hero), 0);
        while (grown.CanLevelUp() && PlayerProxy.GetNextLevelConumeItem(grown) is [var item, var count]
            && CarefulRobot.Affords(item, used += count)) grown.Level++;
        return RankIds.PowerOf(RankIds.Of(hero.SoldierId(), grown.Level));
    }
}
