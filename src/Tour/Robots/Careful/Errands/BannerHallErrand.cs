/*
 * Beats the drum and fills empty flag slots once a day; DailyErrand notes the day only when Visit
 * returns, so a visit cut short by an exception stays due.
 */
namespace OrvTour;

/// <summary>Beats the drum while that is free, and hangs up a flag where none hangs.</summary>
sealed class BannerHallErrand(CarefulRobot robot) : DailyErrand(robot, "battle_hall")
{
    static BattleHallProxy Hall => BattleHallProxy.Instance;

    protected override void Visit()
    {
        var hall = Robot.Enter<BattleHallUI>(VenturesBuilding.battle_hall);
        while (Hall.LeftInspireTimes > 0 && !Hall.IsAttributeAdditionMax())
        {
            Robot.Do("inspireBtn");
            Robot.BackTo<BattleHallUI>();
        }
        foreach (var (slot, button) in new[] { (HallRules.BlueSlot, hall.blueFlagBtn), (HallRules.RedSlot, hall.redFlagBtn) })
        {
            // A slot that holds a flag keeps it, and one with no flags to offer is skipped.
            if (Hall.FlagIn(slot) != null || !Hall.GetBattleHallFragItems(slot).Any()) continue;
            Robot.Do(button);
            Robot.Do("btnConfirm");
            Robot.BackTo<BattleHallUI>();
        }
    }
}
