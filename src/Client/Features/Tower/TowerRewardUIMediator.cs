/*
 * Feeds the reward popup from a list that TowerProxy sorts and cuts at the first reached floor
 * whose first player is unknown. Scrolling on and claiming both change the proxy's data first,
 * then take the list afresh.
 */
using OrvTable;

namespace OrvGame;

/// <summary>Lists the rewards as far as their first players are known, and claims them.</summary>
public sealed class TowerRewardUIMediator : UIBaseMediator<TowerRewardUI, List<Tab_TowerSeverReward>>
{
    List<Tab_TowerSeverReward> mShowLevels = [];

    public override string MediatorName => "TowerReward";

    static TowerProxy Tower => TowerProxy.Instance;

    public override void OnRegister() => View.btnClose.OnClickWithSound(View.CloseUI);

    protected override void OnOpened()
    {
        mShowLevels = Data;
        // The count is read through the field, so replacing mShowLevels is enough. More remains
        // while the list is shorter than the whole reward table.
        View.listView.Show<TowerRewardListItem>(() => mShowLevels.Count, ShowRow, LoadMore,
            hasMore: () => mShowLevels.Count < TableManager.GetTowerSeverReward().Count);
    }

    protected override void Refresh()
    {
        mShowLevels = Tower.GetShowRewardList();
        View.listView.Refresh();
    }

    void ShowRow(TowerRewardListItem row, int index)
    {
        var floor = mShowLevels[index].NeedTowerLevel;
        row.SetData(mShowLevels[index], Tower.GetFirstPlayerOnLevel(floor), Tower.HasClaimedTowerReward(floor), OnReceive);
    }

    /// <summary>
    /// Calls finished on failure too, with the list unchanged.
    /// </summary>
    void LoadMore(Action finished) => Tower.LoadFirstPlayers(() =>
    {
        mShowLevels = Tower.GetShowRewardList();
        finished();
    }, Sending.Uncovered, failed: finished);

    /// <summary>
    /// The proxy has marked the floor as claimed before this runs, so Refresh sorts its row last.
    /// </summary>
    void OnReceive(int floor) => Tower.C2STowerClaimReward(floor, reply =>
    {
        Refresh();
        UIManager.Instance.ShowUI<CommonRewardUI>(reply.Rewards);
    }, corrected: Refresh);
}
