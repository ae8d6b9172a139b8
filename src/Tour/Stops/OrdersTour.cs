/*
 * Shows the daily and weekly tasks half done, the tip for a finished task, and the conditions of a
 * reward box. HalfADay writes the progress straight into the player's record, while Condition
 * changes the box's table entry before the page opens and reads it.
 */
using OrvServer;

namespace OrvTour;

sealed class OrdersTour : Tour
{
    public void Claim()
    {
        AtHome(clearedLevels: 22, player => HalfADay(player.DailyTasks));
        Press("prefab_side_btn_tast");
        See<TaskUI>("day");
        Press("receiveBtn");
        See<TaskUI>("points", after: .7);
        Press("weekBtn");
        See<TaskUI>("week", after: 2);
    }

    public void Done()
    {
        AtHome(clearedLevels: 22);
        Change(player => player.Did("fast"));
        Give((Coins, 1));
        See<TaskTipUI>(after: .6);
    }

    // No box of the game asks for more than points.
    public void Condition()
    {
        AtHome(clearedLevels: 22);
        // The two pairs are two conditions, and the explanation has a title and one text for each
        // of them. The box is pressed below with skip 4, as the fifth.
        var box = TableManager.GetTaskPointByID("pd_5")!;
        (box.OpenCondition, box.ConditionExplain) = ("[[1,40],[2,1]]", ["task_box_title", "task_box_stage", "task_box_heroes"]);
        Press("prefab_side_btn_tast");
        Play(1);
        Press("btnBox", skip: 4);
        See<NTFRewardTips>();
    }

    /// <summary>
    /// Leaves td_02 to td_04 with counts but unclaimed, so there is something to receive. The score
    /// of 40 goes with one box that is already claimed.
    /// </summary>
    static void HalfADay(TaskPeriod day)
    {
        (day.Counts["td_02"], day.Counts["td_03"], day.Counts["td_04"], day.Counts["td_05"]) = (1, 1, 3, 10);
        (day.Counts["td_06"], day.Score, day.ClaimedTasks, day.ClaimedBoxes) = (10, 40, ["td_01", "td_05", "td_06"], ["pd_1"]);
    }
}
