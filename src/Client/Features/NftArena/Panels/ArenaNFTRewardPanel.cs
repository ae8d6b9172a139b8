/*
 * Shows goals on the first tab and rewards by place on the other three. Select is the one way to
 * change tabs: clicks, refreshes and opening pass through it, and it keeps the choice in
 * mCurrentId. Goals come from the proxy, while the bands of places are read from the reward table.
 */
using Logic;
using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>What the Triad Ring pays: for goals, and for places each day, week and season.</summary>
public sealed class ArenaNFTRewardPanel : ArenaNFTPanel
{
    /// <summary>
    /// Paired with sTabs by position, so both must keep the same order and length; Zip silently
    /// drops a surplus on either side.
    /// </summary>
    public List<SingleToggleButton> tabs;
    public SceneObject taskRedTips;
    public GoalList stagePage;
    public RewardBands placePage;
    public Text hintText;
}

/// <summary>Shows one tab, and claims goals. It is opened with whether the player only looks in from outside.</summary>
public sealed class ArenaNFTRewardPanelMediator : ArenaNFTPanelMediator<ArenaNFTRewardPanel>
{
    const string Stage = "stage", Daily = "daily", Weekly = "weekly", Season = "season";

    static readonly string[] sTabs = [Stage, Daily, Weekly, Season];

    string mCurrentId = Stage;

    /// <summary>
    /// A missing argument counts as inside, since null is not true.
    /// </summary>
    bool IsOutside => OpenedWith is true;

    public override void OnRegister()
    {
        base.OnRegister();
        foreach (var (tab, id) in View.tabs.Zip(sTabs)) tab.button.OnClickWithSound(() => Select(id));
        On(ApplicationFacade.NFT_ARENA_TASK_REFRESH, () =>
        {
            // Claimable goals can change while another tab is open, where only the red mark needs
            // drawing anew.
            if (mCurrentId == Stage) Refresh();
            else ShowRedTip();
        });
    }

    protected override void OnOpened() => mCurrentId = Stage;

    /// <summary>
    /// Chooses the current tab again, and returns to the top only on opening, so that new data
    /// doesn't move the list under the player.
    /// </summary>
    protected override void Refresh() => Select(mCurrentId, IsOpening);

    static (List<int> Places, string Reward) BandOf(Tab_Arena3v3RankReward row, string tab) => tab switch
    {
        Daily => (row.DailyRankShow, row.DailyRewardShow),
        Weekly => (row.WeeklyRankShow, row.WeeklyRewardShow),
        _ => (row.RankRange, row.SeasonReward),
    };

    static void Claim(int goal)
    {
        Track("nft_arena_reward_claim");
        Ring.C2S_CompleteNFTTask(goal, paid => UIManager.Instance.ShowUI<CommonRewardUI>(paid));
    }

    void Select(string chosen, bool fromTop = true)
    {
        mCurrentId = chosen;
        foreach (var (tab, id) in View.tabs.Zip(sTabs)) tab.Refresh(unlocked: true, selected: id == chosen);
        ShowRedTip();
        // The tab's id is part of the text key, as in "ui_nft_arena_hint_daily"; renaming an id
        // needs a matching text.
        View.hintText.Value = I18N.T($"ui_nft_arena_hint_{chosen}");
        (View.stagePage.Object.Active, View.placePage.Object.Active) = (chosen == Stage, chosen != Stage);
        if (chosen == Stage)
        {
            View.stagePage.Show(Ring.Goals, isRunning: !IsOutside && Ring.IsInPlay, Go, Claim, fromTop);
            return;
        }
        // One table row carries the places and rewards of all three periods, and BandOf picks the
        // pair for the chosen tab.
        var bands = from row in TableManager.GetArena3v3RankReward().Values
                    let band = BandOf(row, chosen)
                    where band.Reward != ""
                    select new RewardBand(band.Places, band.Reward);
        // Without a standing in the ring or enough heroes, 0 is passed in place of the player's
        // rank.
        var hasPlace = Ring.Status != NFTArenaStatus.ArenaNone && ArenaNFTProxy.IsNFTHeroCountEnough;
        View.placePage.Show([.. bands], hasPlace ? Ring.SelfRank : 0, lastCounted: ArenaNFTProxy.GetMaxRank(),
            fromTop: fromTop);
    }

    void ShowRedTip() => View.taskRedTips.Active = !IsOutside && Ring.CheckNFTTaskCanClaim();

    void Go()
    {
        Track("nft_arena_reward_go_complete");
        View.CloseUI();
    }
}
