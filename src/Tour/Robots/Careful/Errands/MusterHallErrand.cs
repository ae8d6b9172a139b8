using static OrvTour.CarefulRobot;

namespace OrvTour;

/// <summary>Hands in all writs, and opens the boxes of the laurels, which may hold more.</summary>
sealed class MusterHallErrand(CarefulRobot robot) : Errand
{
    const int Ten = 10;

    // In the order of the tabs.
    static readonly int[] sWrits = [RecruitsWrit, HeraldsWrit];

    public override bool IsDue => UnlockSystemHelper.IsLotteryUnlock() && sWrits.Any(writ => Owned(writ) > 0);

    public override void Run()
    {
        var hall = robot.Enter<LotteryUI>(VenturesBuilding.lottery);
        while (IsDue)
        {
            var writs = Owned(sWrits[LotteryUIMediator.GroupAt(hall.listView.Nearest, sWrits.Length)]);
            if (writs == 0) robot.Do("btnRight");
            else robot.Do("drawBtn", skip: writs < Ten ? 0 : 1);
            robot.BackTo<LotteryUI>();
            robot.ClaimTasks<LotteryUI>();
        }
    }
}
