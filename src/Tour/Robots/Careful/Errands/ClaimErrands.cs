/*
 * Collects rewards that lie ready behind the home page's buttons, with one errand for each place.
 * None keeps a record of its own: IsDue reads the game's present state, such as red dots, mail
 * states and bag counts, so an errand comes up again in any sitting where something is waiting.
 * CarefulRobot asks IsDue just before Run, then goes home and books the gain.
 */
using OrvEngine;

namespace OrvTour;

/// <summary>Collects what the mails enclose.</summary>
sealed class MailErrand(CarefulRobot robot) : Errand
{
    /// <summary>
    /// Mails without items do not make it due, nor do those already received.
    /// </summary>
    public override bool IsDue => CarefulRobot.SideButton("mail") != null
        && EmailDataManager.Instance.Sort().Exists(mail => mail.Items.Count > 0 && mail.State != (int)MailState.Received);

    public override void Run() => robot.Do(robot.EnterSide<EmailMainUI>("mail").collectBtnImage);
}

/// <summary>Uses the purses that lie in the bag.</summary>
sealed class BagErrand(CarefulRobot robot) : Errand
{
    public override bool IsDue => CarefulRobot.SideButton("bag") != null && Purses.Any();

    static IEnumerable<int> Purses => TableManager.GetItemUseValue().Keys.Where(item => Owned(item) > 0);

    public override void Run()
    {
        var bag = robot.EnterSide<BagUI>("bag");
        // Purses is evaluated lazily, so each count is checked only when its turn comes. The keys
        // come from the table and not from the bag, so using up a purse does not disturb the loop.
        foreach (var purse in Purses)
        {
            robot.Seek<CommonItemUI1>(bag.gridView, cell => cell.mItem?.TempID == purse);
            robot.Try("btnMax");
            robot.Do("btnUse");
            robot.BackTo<BagUI>();
        }
    }
}

/// <summary>Claims the orders of the day and of the week, and their boxes.</summary>
sealed class OrdersErrand(CarefulRobot robot) : Errand
{
    /// <summary>
    /// Without the button the pattern meets null and fails, so the errand is not due.
    /// </summary>
    public override bool IsDue => CarefulRobot.SideButton("tast") is { HasNews: true };

    public override void Run()
    {
        robot.EnterSide<TaskUI>("tast");
        robot.ClaimTasks<TaskUI>();
        robot.Do("weekBtn");
        robot.ClaimTasks<TaskUI>();
    }
}

/// <summary>Signs in, which opening the calendar does.</summary>
sealed class SignInErrand(CarefulRobot robot) : Errand
{
    public override bool IsDue => CarefulRobot.SideButton("activity") != null && ActivityDataManager.Instance.CheckSignRedPoint();

    public override void Run()
    {
        robot.EnterSide<ActivityMainUI>("activity");
        // Nothing is pressed here; the wait lasts until IsDue, read anew, turns false.
        robot.Until(() => !IsDue);
    }
}

/// <summary>Claims the seven-day targets and their chests.</summary>
sealed class TargetsErrand(CarefulRobot robot) : Errand
{
    public override bool IsDue => CarefulRobot.SideButton("activity") != null
        && IsLit(RedDotEnum.Root_LeftSidebar_Activity_SevenDay);

    public override void Run()
    {
        robot.Do(robot.EnterSide<ActivityMainUI>("activity").sevenBtn.button);
        // Only the days that have begun are opened: when GetToday gives 3, the first three
        // buttons.
        foreach (var day in robot.Until<SevenDayTaskUI>().dayList.Take(SevenDayDataManager.Instance.GetToday()))
        {
            robot.Do(day.button);
            robot.ClaimTasks<ActivityMainUI>();
        }
    }
}

/// <summary>Claims the milestones that have been passed.</summary>
sealed class MilestonesErrand(CarefulRobot robot) : Errand
{
    public override bool IsDue =>
        UnlockSystemHelper.IsMasterChallengeUnlock() && IsLit(RedDotEnum.Root_MasterChallenge);

    public override void Run()
    {
        robot.Enter<MasterChallengeUI>(() => robot.Do("masterChallengeBtn"));
        robot.ClaimTasks<MasterChallengeUI>();
    }
}

/// <summary>Claims the levels on the Road of Renown.</summary>
sealed class RenownErrand(CarefulRobot robot) : Errand
{
    public override bool IsDue => CarefulRobot.SideButton("level_reward") is { HasNews: true };

    /// <summary>
    /// Several levels can be claimed in one visit, since the loop ends only when Try no longer
    /// succeeds.
    /// </summary>
    public override void Run()
    {
        robot.EnterSide<LevelRewardMainUI>("level_reward");
        while (robot.Try("claimBtn")) robot.BackTo<LevelRewardMainUI>();
    }
}
