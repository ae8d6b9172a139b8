namespace OrvTour;

/// <summary>Takes the free fast marches, and buys those that cost no more Prisms than it has won stages.</summary>
sealed class FastMarchErrand(CarefulRobot robot) : Errand
{
    public override bool IsDue => UnlockSystemHelper.IsFastIdleUnlock()
        && (IsLit(RedDotEnum.Root_FastIdel) || robot.IsEvening && IsCheap);

    static bool IsCheap => PlayerProxy.Instance.OfflineRewardData.buyIdleRewardResidueTimes is > 0 and var left
        && ItemHelper.ParseItemStrToDict(BuyIdleRewardUIMediator.GetStep(left).Consume).GetValueOrDefault(Prisms)
            is var price && price < CarefulRobot.Stage && CarefulRobot.Affords(Prisms, price);

    public override void Run()
    {
        var march = robot.Enter<BuyIdleRewardUI>(() => robot.Do("buyIdleBtn"));
        while (IsDue)
        {
            // For a moment after a popup has closed, a march that costs something takes no tap.
            robot.Look();
            robot.Do(march.getRewardBtn);
            robot.Until<CommonRewardUI>();
            if (!robot.TryBackTo<BuyIdleRewardUI>()) return;
        }
    }
}
