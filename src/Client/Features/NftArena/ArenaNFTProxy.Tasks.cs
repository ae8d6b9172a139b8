/*
 * Keeps the goals of the loop and what the player has reached in them. C2S_GetNFTTaskList replaces
 * the list whole, while claims and server pushes change single tasks within it. Each of these ends
 * in AnnounceTasks, which renews the red dot and tells the views. Until the first list has come,
 * claims and pushes find no task to change.
 */
using Logic;

namespace OrvGame;

// The goals of a loop.
public sealed partial class ArenaNFTProxy
{
    const string ClaimKey = "nft_arena_task_complete";

    /// <summary>Null until the first reply.</summary>
    public List<NFTTaskItem>? TaskList { get; private set; }

    /// <summary>
    /// Before the first reply the table's own ids stand in, with state and score at their defaults.
    /// A task without a table row is left out.
    /// </summary>
    public IEnumerable<ContestGoal> Goals =>
        from task in TaskList ?? TableManager.GetArena3v3Task().Keys.Select(id => new NFTTaskItem { NftTaskId = id })
        let row = TableManager.GetArena3v3TaskByID(task.NftTaskId)
        where row != null
        select ContestGoal.OfTask(row.Id, task.NftTaskState, task.NftTaskScore, row.Desc, row.Condition, row.Reward);

    public void C2S_GetNFTTaskList(bool showLoading, Action? stored = null) =>
        Request.Send<S2C_NFTArenaTaskList>(new C2S_NFTArenaTaskList(), "nft_arena_task_list", reply =>
        {
            TaskList = [.. reply.Tasks];
            AnnounceTasks();
            stored?.Invoke();
        }, Sending.CoveredIf(showLoading));

    /// <summary>Calls back with what the task has paid, if it has.</summary>
    public void C2S_CompleteNFTTask(int taskId, Action<List<Item>> paid) =>
        Request.Send<S2C_NFTArenaTaskComplete>(new C2S_NFTArenaTaskComplete { TaskID = taskId }, ClaimKey, reply =>
        {
            Player.Gain(reply.RewardItems);
            // Set ahead of AnnounceTasks, because the red dot counts tasks that are still in the
            // finished state.
            GetTaskItemById(taskId)?.NftTaskState = GameConstant.NFT_ARENA_TASK_STATE_COMPLETED;
            if (reply.RewardItems.Count > 0) paid([.. reply.RewardItems]);
            else TellNothingToClaim();
            AnnounceTasks();
        });

    public bool CheckNFTTaskCanClaim() => TakesPart && IsInPlay && TaskList != null
        && TaskList.Exists(task => task.NftTaskState == GameConstant.NFT_ARENA_TASK_STATE_FINISHED);

    [RedDotLeaf(RedDotEnum.Root_Challenge_NFTArena_Task)]
    static int? CountTasks() => Instance.CheckNFTTaskCanClaim() ? 1 : 0;

    static void AnnounceTasks()
    {
        Fresh(RedDotEnum.Root_Challenge_NFTArena_Task);
        Notify(ApplicationFacade.NFT_ARENA_TASK_REFRESH);
    }

    void RegisterTasks()
    {
        Request.OnRefusal(ClaimKey, ErrorCode.ActivityTaskClaimFailed, TellNothingToClaim);
        Request.Hear<S2C_NFTArenaTaskUpdate>("nft_arena_task_update", update =>
        {
            // Only tasks already held are updated; an unknown id is skipped, not added.
            foreach (var task in update.Tasks) GetTaskItemById(task.NftTaskId)?.MergeFrom(task);
            AnnounceTasks();
        });
    }

    /// <summary>
    /// Reached by a refused claim and by a reply without rewards. Both mean that the held list may
    /// be out of date, so it is fetched again.
    /// </summary>
    void TellNothingToClaim()
    {
        Toast("ui_arena_lab_14");
        C2S_GetNFTTaskList(showLoading: false);
    }

    NFTTaskItem? GetTaskItemById(int taskId) => TaskList?.Find(task => task.NftTaskId == taskId);
}
