using static OrvTour.CarefulRobot;

namespace OrvTour;

/// <summary>What the careful robot buys for Tarnstone and Merit.</summary>
static class Wishes
{
    // More chests than that only wait for their turn.
    const int ChestsInStore = 3;

    // What is seldom needed is bought only by who has more money than that.
    const int Plenty = 1000;

    /// <summary>Those of some goods that are wanted and can be paid, the most wanted first; asked anew after each.</summary>
    public static IEnumerable<TGood> Among<TGood>(Func<IEnumerable<TGood>> goods, int money,
        Func<TGood, (int Item, long Price)> termsOf) where TGood : class
    {
        while (goods().Where(good => Urge(termsOf(good).Item, money) > 0 && Affords(money, termsOf(good).Price))
                   .MaxBy(good => Urge(termsOf(good).Item, money)) is { } best) yield return best;
    }

    static int Urge(int item, int money) => (item, ItemHelper.GetItemType(item)) switch
    {
        (RecruitsWrit, _) => 7,
        (SoldierChest, _) => Owned(item) < ChestsInStore ? 6 : 0,
        (_, ItemHelper.ITEM_TYPE_BATTLE_HALL_FLAG) => LacksFlag(HallRules.SlotOf(item)) ? 5 : 0,
        (_, ItemHelper.ITEM_TYPE_SOLDIER) => 4,
        (HeraldsWrit, _) => 3,
        (MarchOrder, _) => Owned(money) > Plenty && Owned(item) == 0 ? 2 : 0,
        _ => Owned(money) > Plenty ? 1 : 0,
    };

    static bool LacksFlag(int slot) => UnlockSystemHelper.IsBattleHallUnlock() && !PlayerProxy.Instance
        .GetItemListByType(ItemHelper.ITEM_TYPE_BATTLE_HALL_FLAG).Exists(flag => HallRules.SlotOf(flag.TempID) == slot);
}
