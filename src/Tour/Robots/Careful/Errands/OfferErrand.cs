namespace OrvTour;

/// <summary>Takes what a page of the special offers gives away each day.</summary>
abstract class OfferErrand(CarefulRobot robot, string page) : DailyErrand(robot, page)
{
    public override bool IsDue => base.IsDue && SpecialOfferProxy.Instance.IsShown(Page);

    string Page { get; } = page;

    protected override void Visit()
    {
        var menu = Robot.EnterSide<SpecialOfferMenuUI>("special_offer");
        Robot.Seek<SpecialOfferMenuItem>(menu.menuScrollRect, tab => tab.GetMenuType == Page);
        Take();
    }

    protected abstract void Take();
}

sealed class DailyBagErrand(CarefulRobot robot) : OfferErrand(robot, RechargeProxy.PageName)
{
    protected override void Take() => Robot.Try("freeReceiveBtn");
}

sealed class ValuePacksErrand(CarefulRobot robot) : OfferErrand(robot, RoundRechargeProxy.PageName)
{
    protected override void Take() => Robot.Try("rewardBtn");
}

/// <summary>The free draw, and one for each key.</summary>
sealed class VaultErrand(CarefulRobot robot) : OfferErrand(robot, ActivityLotteryProxy.PageName)
{
    // The points fly to their bar before a box can be opened.
    const int SecondsOfPoints = 3;

    protected override void Take()
    {
        while (ActivityLotteryProxy.Instance.IsEnoughToDraw(ActivityLotteryProxy.Vault, once: true))
        {
            Robot.Do("openOneBtn");
            Robot.BackTo<SpecialOfferMenuUI>();
            Robot.Look(SecondsOfPoints);
            Robot.ClaimTasks<SpecialOfferMenuUI>();
        }
    }
}
