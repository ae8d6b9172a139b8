/*
 * Pays what a week on the board earns apart from the throws: the rewards of completed laps, and
 * those of daily and weekly tasks. Lap claims go to the player's board, which answers with reward
 * strings; GiveLaps turns these into items in the bag. Granted marks the board as purchased once
 * the lap pass is paid. Task lists are built anew on each call, over progress that is kept in
 * player.Today or player.Board.
 */
using Logic;

namespace OrvServer;

// The rewards of laps and tasks.
partial class DiceBoardHandlers
{
    [Handles("logic-dice_round_reward_info", Function = Function)]
    S2C_DiceRoundRewardInfo LookAtLaps(Player player, C2S_DiceRoundRewardInfo request)
    {
        var board = RunningBoard(player);
        return new S2C_DiceRoundRewardInfo
        {
            IsPurchased = board.IsPurchased, ClaimedInfo = { board.ClaimsOf(board.ClaimedFree.Union(board.ClaimedPurchased)) },
        };
    }

    [Handles("logic-dice_round_reward_claim", Function = Function)]
    S2C_DiceRoundRewardClaim ClaimLaps(Player player, C2S_DiceRoundRewardClaim request)
    {
        // Repeated ids are dropped, so that a lap named twice in one request is claimed once.
        var (board, laps) = (RunningBoard(player), request.RoundIds.Distinct().ToList());
        // Laps count from 1. With three laps done, ids 1 to 3 pass, while a 0 or a 4 refuses the
        // whole request before anything is claimed.
        if (laps.Exists(lap => lap < 1 || lap > board.Laps)) throw Refused("That lap is not complete");
        var rewards = request.IsAll ? board.ClaimBoth(laps) : board.Claim(laps, request.IsPurchase);
        return new S2C_DiceRoundRewardClaim { Reward = { GiveLaps(player, rewards) }, ClaimedInfo = { board.ClaimsOf(laps) } };
    }

    [Handles("logic-dice_round_reward_claim_all", Function = Function)]
    S2C_DiceRoundRewardClaimAll ClaimAllLaps(Player player, C2S_DiceRoundRewardClaimAll request)
    {
        var board = RunningBoard(player);
        var laps = board.CompleteLaps();
        return new S2C_DiceRoundRewardClaimAll
        {
            Reward = { GiveLaps(player, board.ClaimBoth(laps)) }, ClaimedInfo = { board.ClaimsOf(laps) },
        };
    }

    [Handles("logic-dice_task_list", Function = Function)]
    S2C_DiceTaskList ListTasks(Player player, C2S_DiceTaskList request) =>
        new() { DailyTasks = { TasksOf(player, daily: true).Items }, ActivityTasks = { TasksOf(player, daily: false).Items } };

    [Handles("logic-dice_task_complete", Function = Function)]
    S2C_DiceTaskComplete ClaimTask(Player player, C2S_DiceTaskComplete request)
    {
        // Called only for its refusal once the contests have ended; the board that it returns is
        // not needed here.
        RunningBoard(player);
        var tasks = TasksOf(player, daily: request.TaskType == TaskRules.BoardDaily);
        if (!tasks.CanClaim(request.TaskID)) throw Refused("The task has nothing to claim");
        return new S2C_DiceTaskComplete
        {
            TaskType = request.TaskType, TaskID = request.TaskID,
            RewardItems = { player.Bag.Add(Rewards(tasks.ClaimTask(request.TaskID).Reward), Now) },
        };
    }

    /// <summary>
    /// Only the lap pass is held back here, and one reason is enough: the board is not open to the
    /// player, the contests are over, or the pass is already there.
    /// </summary>
    public override bool Withholds(Player player, Good good) =>
        good.Id == DiceBoardRules.LapPass && (!player.HasOpened(Function) || !IsRunning || player.Board.IsPurchased);

    public override void Granted(Player player, Good good, long paidAt)
    {
        // A pass paid before this week began does not open this week's board. CloseWeek counts one
        // that was paid in its week and is still owed.
        if (good.Id != DiceBoardRules.LapPass || paidAt < Period.Week.StartAt(Now)) return;
        player.Board.IsPurchased = true;
        Push("logic-dice_round_purchased", new S2C_NoticeDiceRoundPurchased());
    }

    // They count before the board opens, so that the login of that day is not lost to them.
    public override IEnumerable<TaskList> TaskLists(Player player) =>
        IsRunning ? [TasksOf(player, daily: true), TasksOf(player, daily: false)] : [];

    List<Item> GiveLaps(Player player, List<string> rewards) =>
        rewards.Count > 0 ? player.Bag.Add(rewards.SelectMany(Rewards), Now) : throw Refused("There is nothing to claim");

    /// <summary>
    /// The flag picks both the rules and the store of progress. Daily progress lies in
    /// player.Today, the rest in player.Board, and so goes when CloseWeek replaces the board.
    /// </summary>
    TaskList TasksOf(Player player, bool daily)
    {
        var rules = TableManager.GetActivityTask().Values.Where(task => (task.TaskType == TaskRules.BoardDaily) == daily);
        return new TaskList(daily ? player.Today.BoardTasks : player.Board.Tasks, rules.Select(TaskRule.Of), boxes: [])
        {
            Changed = changed => Tell(player, "logic-dice_task_update", new S2C_DiceTaskUpdate { Tasks = { changed } }),
        };
    }
}
