using OrvEngine;
using static OrvTour.CarefulRobot;

namespace OrvTour;

/// <summary>Throws all dice in the evening, when the day's tasks have paid theirs, and takes the rewards of the laps.</summary>
sealed class BoardErrand(CarefulRobot robot) : DailyErrand(robot, "activity_dice")
{
    public override bool IsDue => base.IsDue && Robot.IsEvening && Board.IsRunning;

    static DiceBoardProxy Board => DiceBoardProxy.Instance;

    protected override void Visit()
    {
        Robot.EnterSide<DiceBoardMainUI>("dice_board");
        CollectTasks();
        while (Board.CanThrow) Throw();
        CollectTasks();
        if (!Board.IsHaveUnClaimedRoundReward()) return;
        Robot.Do("btnPassReward");
        Robot.Do("receiveAllBtn");
    }

    void CollectTasks()
    {
        if (!Board.HasFinishedDiceBoardDailyTaskToClaim() && !Board.HasFinishedDiceBoardActivityTaskToClaim()) return;
        Robot.Do("btnTask");
        Robot.ClaimTasks<DiceBoardTaskUI>();
        Robot.PressTab("weekBtn");
        Robot.ClaimTasks<DiceBoardTaskUI>();
        Robot.BackTo<DiceBoardMainUI>();
    }

    // The roulettes get the lowest stake, and the bank nothing: the market wants the Tarnstone tomorrow.
    void Throw()
    {
        Robot.Do("btnThrowDice");
        while (Scenes.Find<CheckerboardMain>() is { IsMoving: true }) Robot.Look();
        while (Faces<StoneWheelUI>() && Affords(DiceBoardRules.Stake.Item, DiceBoardRules.Stake.Count))
            if (!Robot.Try("btnSpin")) Robot.Look();
        while (Faces<StoneWheelUI>() || Faces<DiceBoardBankPanel>())
        {
            if (!Robot.Try("btnClose")) Robot.Look(); // it may close by itself, and the board has such a button, too
            Robot.Agree();
        }
        Robot.BackTo<DiceBoardMainUI>();
    }
}
