/*
 * Goes once through the packs of all tabs and takes each wanted one, found on the page by its
 * name. The query is lazy, so IsWanted judges a pack only when its turn comes, with the money that
 * earlier purchases have left.
 */
namespace OrvTour;

/// <summary>Takes the packs that cost nothing or a video, and buys those with writs.</summary>
sealed class ShopErrand(CarefulRobot robot) : DailyErrand(robot, "btn")
{
    static ShopDataManager Shop => ShopDataManager.Instance;

    protected override void Visit()
    {
        var page = Robot.Enter<ShopPage>(MainChromeTap.Shop);
        foreach (var pack in page.packgeTabList.SelectMany(tab => Shop.GetCanShowTab(tab.SubType)).Where(IsWanted))
        {
            Robot.Do(Robot.Find<ShopPackageItem>(page.scrollRect, cell => cell.nameText.Value == pack.GetName()).okBtn);
            Robot.Until<CommonRewardUI>();
            Robot.BackTo<ShopPage>();
        }
    }

    /// <summary>
    /// The purchase limit applies to every kind of pack. A pack paid in items must also contain a
    /// RecruitsWrit and have all its prices affordable.
    /// </summary>
    static bool IsWanted(ShopDB pack) => Shop.GetPurchaseTimes(pack) < pack.GetPurchaseLimit() && pack.GetBuyType() switch
    {
        Deals.ForMoney => false,
        Deals.ForItems => pack.GetReward().ContainsKey(RecruitsWrit)
            && ItemHelper.ParseItemStrToDict(pack.GetPrice()).All(price => CarefulRobot.Affords(price.Key, price.Value)),
        _ => true,
    };
}
