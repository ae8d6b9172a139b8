/*
 * Runs the window of lap rewards. OnOpened loads the last lap already shown to the player, builds
 * the rows with later laps still covered, scrolls to the first open reward and then plays the
 * uncovering. Claims go to DiceBoardProxy, whose callbacks show the reward and update the row and
 * the claim bar.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>Lists the laps, uncovers those that were run since the last visit, and claims their rewards.</summary>
public sealed class PassRewardMainUIMediator : UIBaseMediator<PassRewardMainUI>
{
    /// <summary>
    /// The last lap shown as uncovered; rows for later laps are built with their cover on. Change
    /// it through SetPreShown, which also stores it for the next visit.
    /// </summary>
    int mPreShownRoundId;

    static DiceBoardProxy Board => DiceBoardProxy.Instance;

    static int RowCount => DiceBoardRules.ListedLaps + 1;

    public override void OnRegister()
    {
        View.backBtn.OnClickWithSound(() =>
        {
            View.CloseUI();
            Notify(ApplicationFacade.CHECKERBOARD_MAIN_OPEN_DICE_BOARDUI);
        });
        View.receiveAllBtn.OnClickWithSound(ClaimAll);
        View.purchaseBtn.OnClickWithSound(() => UIManager.Instance.ShowUI<DiceBoardPurchaseUI>());
        On(ApplicationFacade.DICE_BOARD_PASS_REWARD_PURCHASED, () =>
        {
            OnOpened();
            Refresh();
        });
    }

    protected override void OnOpened()
    {
        PassRewardMainUI.ShowWorth(View.passRewardTipsTxt);
        SetPreShown(Math.Min(UserDataManager.Instance.GetPassRewardPreShownRound(), Board.CircleCount));
        UpdateReceiveAllBtnState(); // the list is moved as far as the bar lets it
        View.listView.Init(RowCount, NewRow);
        // Row index is lap less 1, so this stops one row earlier: for lap 5 it moves to index 3,
        // the row of lap 4.
        View.listView.MoveTo(Board.GetFirstUnClaimedRoundId() - 2);
        PlayUnlock();
    }

    protected override void Refresh()
    {
        // A new week has begun under the open list.
        if (!Board.IsDataEmpty && Board.CircleCount < mPreShownRoundId) SetPreShown(Board.CircleCount);
        if (!IsOpening) View.listView.RefreshShown();
        UpdateReceiveAllBtnState();
        View.buyArea.Active = !Board.IsPurchased;
    }

    SceneObject NewRow(LoopList list, int index)
    {
        var isEnd = index == RowCount - 1;
        var row = list.NewRow(isEnd ? "end_reward_item" : "pass_reward_item");
        if (isEnd) row.GetComponent<EndRewardListItem>()!.SetState(mPreShownRoundId, ClaimRoundRewardClick);
        else row.GetComponent<PassRewardListItem>()!.SetState(index + 1, mPreShownRoundId, ClaimRoundRewardClick);
        return row;
    }

    /// <summary>
    /// Laps beyond the list share the last row, hence the cap.
    /// </summary>
    PassRewardRow? RowOf(int lap) => View.listView.RowAt(Math.Min(lap, RowCount) - 1)?.GetComponent<PassRewardRow>();

    void ClaimRoundRewardClick(int lap, bool isPurchase, bool isAll) =>
        Board.C2S_DiceRoundRewardClaim(lap, isPurchase, isAll, reward =>
        {
            UIManager.Instance.ShowUI<CommonRewardUI>(reward);
            // A claim of both tracks ticks both, but the row skips a track whose button is not
            // showing.
            RowOf(lap)?.ShowRewardClaimAnim(isFree: isAll || !isPurchase, isPurchase: isAll || isPurchase);
            UpdateReceiveAllBtnState();
        });

    void ClaimAll() => Board.C2S_DiceRoundRewardClaimAll(reward =>
    {
        UIManager.Instance.ShowUI<CommonRewardUI>(reward);
        UpdateReceiveAllBtnState();
        View.listView.SetCount(RowCount, reset: false);
    });

    void UpdateReceiveAllBtnState() => View.ShowClaimBar(Board.IsHaveUnClaimedRoundReward());

    void PlayUnlock()
    {
        var (before, now) = (mPreShownRoundId, Board.CircleCount);
        // Nothing to play if the end row was already uncovered or no lap was added.
        if (before >= RowCount || before == now) return;
        if (RowOf(before) is { } marked) marked.ShowItemUnlockStart(Uncover);
        else Uncover();

        void Uncover()
        {
            // From 3 to 5, rows 4 and 5 are uncovered and only 5 gets the line.
            for (var lap = before + 1; lap <= Math.Min(now, RowCount); lap++)
                RowOf(lap)?.ShowItemUnlockEnd(isShowLine: lap == now);
            // Set after the uncovering, so rows built from now on come without a cover.
            SetPreShown(now);
        }
    }

    void SetPreShown(int lap) => UserDataManager.Instance.SetPassRewardPreShownRound(mPreShownRoundId = lap);
}
