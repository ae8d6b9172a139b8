using Logic;
using OrvEngine;

namespace OrvTour;

/// <summary>Makes heroes of their fragments and trains them: the most promising at any price, the others while it is small.</summary>
sealed class HeroesErrand(CarefulRobot robot) : Errand
{
    // The others get a level when it costs no more than this part of the Crowns.
    const int SmallPart = 12;

    public override bool IsDue => Next() != null;

    public override bool IsQuick => true;

    public override void Run()
    {
        var page = robot.Enter<CardListPage>(MainChromeTap.Card);
        robot.Try("heroBtn");
        while (Next() is { } hero)
        {
            robot.Seek<CardPageItem>(page.heroScrollview.scroll, card => card.mData?.TempID == hero.TempID);
            if (!robot.FollowTo<HeroDetailUI>() && hero.Level > 0) return;
            while (CarefulRobot.Faces<HeroDetailUI>() && Next()?.TempID == hero.TempID) robot.Do("levelUpBtn");
            if (!robot.TryBackTo<CardListPage>()) return;
        }
    }

    static Item? Next()
    {
        var (owned, missing) = CardShelves.Heroes();
        var first = owned.MaxBy(Promise);
        return missing.Find(ClassFunExtension.CanLevelUp) ?? owned.OrderByDescending(Promise).FirstOrDefault(hero =>
            hero.CanLevelUp() && CarefulRobot.Affords(Coins, PriceOf(hero) * (hero == first ? 1 : SmallPart)));
    }

    static long PriceOf(Item hero) => ItemHelper.ParseItemStrToDict(
        TableManager.GetRankDataByID(hero.SoldierId() * 100 + hero.Level)!.UpgradeConsume).GetValueOrDefault(Coins);

    // His power when all his fragments are used.
    static int Promise(Item hero)
    {
        var (level, left) = (hero.Level, PlayerProxy.Instance.GetHeroFragmentCountBySoldierID(hero.SoldierId()));
        while (level < TableManager.GetConfig().HeroMaxLevel && (left -= PlayerProxy.GetNextLevelFrag(hero.SoldierId(), level)) >= 0)
            level++;
        return Quartermaster.PowerOf(hero.SoldierId() * 100 + level);
    }
}
