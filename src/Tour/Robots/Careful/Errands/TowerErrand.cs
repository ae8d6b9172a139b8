/*
 * Fights floor after floor, then claims rewards until the proxy reports none left.
 */
namespace OrvTour;

/// <summary>Climbs the Beacon Tower until a floor is too hard, and takes the rewards for all.</summary>
sealed class TowerErrand(CarefulRobot robot) : DailyErrand(robot, TowerProxy.UnlockKey)
{
    readonly Setbacks mSetbacks = new();

    static TowerProxy Tower => TowerProxy.Instance;

    protected override void Visit()
    {
        Robot.EnterChallenge<TowerMainUI>(ChallengeEntry.TOWER);
        // A loss is noted with the army's power, so Dares ends the loop here and refuses the floor
        // until power has grown by a fifth: lost at 1000, it is tried again from 1200.
        while (Tower.CurrentFloor <= TowerProxy.MaxFloor && mSetbacks.Dares(Tower.CurrentFloor))
        {
            Robot.Do("btnChallenge");
            if (!Robot.Fight()) mSetbacks.Note(Tower.CurrentFloor);
            Robot.BackTo<TowerMainUI>();
        }
        if (!Tower.HasCanClaimTowerReward()) return;
        Robot.Do("btnReward");
        while (Tower.HasCanClaimTowerReward())
        {
            Robot.Do("ImgBtnReceive");
            Robot.BackTo<TowerRewardUI>();
        }
    }
}
