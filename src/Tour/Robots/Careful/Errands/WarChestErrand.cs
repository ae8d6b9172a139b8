/*
 * Collects the idle rewards once they are unlocked and their box has reached 3600 seconds, so that
 * a visit is worth making.
 */
namespace OrvTour;

/// <summary>Empties the War Chest.</summary>
sealed class WarChestErrand(CarefulRobot robot) : Errand
{
    const int SecondsWorthIt = 3600;

    public override bool IsDue => UnlockSystemHelper.IsIdleRewardUnlock()
        && PlayerProxy.Instance.OfflineRewardData.GetOfflineBoxFullDeltaTime() >= SecondsWorthIt;

    public override void Run() => robot.Do(robot.Enter<HomePageGoldCollect>(() => robot.Do("boxButton")).collectButton);
}
