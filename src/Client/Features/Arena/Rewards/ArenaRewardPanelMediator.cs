/*
 * Fills the reward popup from two fields, the current ring and the tab id, which OnOpened resets
 * and the buttons change through Select. Select and Refresh both end in Show, which redraws the
 * whole popup from those fields: goals on the stage tab, bands of places on the other two. A paid
 * claim sends a notification that this mediator also listens to, so the goals and their red dot
 * are redrawn.
 */
namespace OrvGame;

/// <summary>Shows one tab of one ring's rewards, and claims goals. It is opened with the ring to begin with.</summary>
public sealed class ArenaRewardPanelMediator : UIBaseMediator<ArenaRewardPanel, ArenaType>
{
    /// <summary>
    /// These ids also end the click names and hint keys, as in "arena_reward_daily" and
    /// "ui_arena_hint_daily".
    /// </summary>
    const string Stage = "stage", Daily = "daily", Season = "season";

    /// <summary>
    /// Paired with View.tabs by position, so both must keep the same order.
    /// </summary>
    static readonly string[] sTabs = [Stage, Daily, Season];

    bool mIsFirstInit = true;
    ArenaType mCurrentArenaType;
    string mCurrendSelectId = Stage;

    ArenaSeason Ring => ArenasManageProxy.Of(mCurrentArenaType);

    public override void OnRegister()
    {
        View.btnClose.OnClickWithSound(() => Close("close"));
        View.btnArena.OnClickWithSound(() => Select(ArenaType.Arena, mCurrendSelectId));
        View.btnLegend.OnClickWithSound(() => Select(ArenaType.Legend, mCurrendSelectId));
        foreach (var (tab, id) in View.tabs.Zip(sTabs)) tab.button.OnClickWithSound(() => Select(mCurrentArenaType, id));
        On(ApplicationFacade.ARENA_REFRESH_REWARD_STAGE_REDTIPS, Refresh);
        On(ApplicationFacade.REFRESH_ARENA_ACTIVITY_DATA, Refresh);
    }

    protected override void OnOpened()
    {
        (mCurrentArenaType, mCurrendSelectId) = (Data, Stage);
        // The first opening records no click; each later one counts as a click on the stage tab.
        if (!mIsFirstInit) Track(Stage);
        mIsFirstInit = false;
    }

    protected override void Refresh() => Show(fromTop: IsOpening);

    static void Track(string click) => TrackingManager.Instance.TrackingClick($"arena_reward_{click}");

    void Select(ArenaType type, string tab)
    {
        (mCurrentArenaType, mCurrendSelectId) = (type, tab);
        Track(tab);
        Show(fromTop: true);
    }

    void Show(bool fromTop)
    {
        var (ring, chosen) = (Ring, mCurrendSelectId);
        View.arenaChooseItem.Select(mCurrentArenaType == ArenaType.Arena);
        View.legendChooseItem.Select(mCurrentArenaType == ArenaType.Legend);
        foreach (var (tab, id) in View.tabs.Zip(sTabs)) tab.Refresh(unlocked: true, selected: id == chosen);
        // Brought up to date first, because the next line reads its count.
        RedDotManager.Instance.FreshRedDot(ring.GoalDot);
        View.stageRedTipsObj.Active = RedDotManager.Instance.GetRedDotNodePointNum(ring.GoalDot) > 0;
        View.hintText.Value = I18N.T($"ui_arena_hint_{chosen}");
        (View.stagePage.Object.Active, View.placePage.Object.Active) = (chosen == Stage, chosen != Stage);
        if (chosen == Stage)
        {
            // The flag is true only while the arena is not over, the ring is not halted and the
            // player can join it.
            View.stagePage.Show(ring.Goals, !ArenaProxy.Instance.IsOver && !ring.IsHalted && ring.CanJoin, Go, Claim, fromTop);
            return;
        }
        // Both place tabs share these rows and differ only in the reward taken from each.
        var bands = ring.PlaceRewards.Select(row => new RewardBand(row.Places, chosen == Daily ? row.Day : row.Season));
        var ownPlace = ArenasManageProxy.GetSelfRankByType(mCurrentArenaType);
        View.placePage.Show([.. bands], ownPlace, lastCounted: ring.LastCountedPlace, fromTop: fromTop);
    }

    void Go()
    {
        Close("go_complete");
        Notify(ApplicationFacade.ARENA_CHANGE_PAGE_TARGET, (int)mCurrentArenaType);
    }

    void Claim(int goal)
    {
        Track("claim");
        // The ring is looked up at the tap, so a later switch of ring does not redirect the claim.
        Ring.Claim(goal, paid =>
        {
            UIManager.Instance.ShowUI<CommonRewardUI>(paid.ToList());
            Notify(ApplicationFacade.ARENA_REFRESH_REWARD_STAGE_REDTIPS);
        });
    }

    void Close(string click)
    {
        Track(click);
        View.CloseUI();
    }
}
