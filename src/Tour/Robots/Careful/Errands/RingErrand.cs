/*
 * Shares one visit between two rings that differ in arena type, tab button and, for the higher
 * one, a further condition for being due. The visit opens the arena, switches to the ring's tab,
 * fights, and then claims goals.
 */
namespace OrvTour;

/// <summary>Fights in one of the two rings, and takes the rewards of its goals.</summary>
abstract class RingErrand(CarefulRobot robot, ArenaType type, string tab) : ContestErrand<ArenaPage>(robot, ArenaProxy.UnlockKey)
{
    protected override int Chances => Ring.Chances.RemainingChancesToday;

    protected override IEnumerable<int> Rivals => Ring.ChallengeTargets.Select(rival => rival.CombatEFT);

    ArenaSeason Ring => ArenasManageProxy.Of(type);

    protected override void Visit()
    {
        Robot.EnterChallenge<ArenaPage>(ChallengeEntry.ARENA);
        Robot.Do(tab);
        // Pressing the tab may leave another ring open, and fighting there would not match the
        // Chances and Rivals read from this one.
        if (ArenasManageProxy.Instance.currentArenaType != type) return;
        FightAll();
        // The reward panel is opened only if some goal is claimable.
        if (Ring.Goals.All(goal => goal.State != ClaimState.Claimable)) return;
        Robot.Do("btnReward");
        Robot.ClaimTasks<ArenaRewardPanel>();
    }
}

sealed class RingOfShieldsErrand(CarefulRobot robot) : RingErrand(robot, ArenaType.Arena, "btnArenaChoose");

sealed class HighRingErrand(CarefulRobot robot) : RingErrand(robot, ArenaType.Legend, "btnLegendArenaChoose")
{
    public override bool IsDue => base.IsDue && (LegendArenaProxy.Instance.CanJoin || ArenaProxy.Instance.HasPointsForLegend);
}
