/*
 * Steers the list of levels and keeps the arrows, the bubble and the power texts in step with it.
 * Each change of the nearest row goes through OnLoopListSnapChanged, which decides whether the
 * player's level is out of sight and which great reward the bubble should announce. Row indices
 * start at 0 and levels at 1, so the row of a level is always level - 1. Claims come from the rows
 * by callback, and the server's reply refreshes the list and moves it on.
 */
using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>Leads along the Road of Renown, claims its rewards, and adds up how much stronger they have made the army.</summary>
public sealed class LevelRewardMainUIMediator : UIBaseMediator<LevelRewardMainUI>
{
    // The list rests so many levels below the one that matters, and never glides over more than so many rows.
    const int LevelsBelow = 3, LongestGlide = 10;
    const float SwapSeconds = .25f, CloseSeconds = .5f, TipOffset = .2f;
    const AttributeBuffsDataProxy.Target Soldier = AttributeBuffsDataProxy.Target.Soldier;

    int mCurrentTipsLevelID, mLastNearstIndex;
    bool mIsClosingTips;

    static PlayerLevelDataManager Levels => PlayerLevelDataManager.Instance;

    static int LevelCount => TableManager.GetPlayerLevel().Count;

    /// <summary>
    /// An index, not a level: with 7 claimed last it is 5, the row of level 6, so the claimed row
    /// has one below it. It stops at 0 when nothing or only level 1 is claimed.
    /// </summary>
    static int LastClaimedIndex => Math.Max(0, Levels.GetLastClaimedLevel() - 2);

    /// <summary>
    /// Worked out from the buff map at each reading, so a claim shows as soon as the map has it.
    /// </summary>
    static (float Hp, float Attack, float Defence) Bonus =>
        new MapValueAttributeBuffs(AttributeBuffsDataProxy.Instance.AttributeBuffsMap)
            .GetPowerBuffPercentage(BattleType.PVE, Soldier);

    Transform Bubble => View.tipRewardBtn.Transform;

    public override void OnRegister()
    {
        View.backBtn.OnClickWithSound(View.CloseToMain);
        View.moveUpBtn.OnClickWithSound(MoveToPlayer);
        View.moveDownBtn.OnClickWithSound(MoveToPlayer);
        View.tipRewardBtn.OnClickWithSound(FollowTip);
        View.tipsBtn.OnClickWithSound(() => CommonTips.ShowHelp(View.tipsBtn, "ui_levelup_tip_levelup", "ui_levelup_title_path"));
        Explain(View.atkAttributeBtn, "ui_levelup_tip_attack", () => Bonus.Attack);
        Explain(View.defAttributeBtn, "ui_levelup_tip_defense", () => Bonus.Defence);
        Explain(View.hpAttributeBtn, "ui_levelup_tip_hp", () => Bonus.Hp);
        View.listView.NearestChanged.Subscribe(OnLoopListSnapChanged).AddTo(View);
    }

    protected override void OnOpened()
    {
        // A bubble may have been closing when the view was last left; a flag still set would
        // swallow the first tap.
        mIsClosingTips = false;
        View.listView.Fill(LevelCount, (LevelRewardListItem row, int index) =>
            row.SetState(TableManager.GetPlayerLevelByID(index + 1)!, Levels.GetPlayerLevel(), ClaimLevelRewardClick));
        // The list must be filled before it can be moved to a row.
        View.listView.MoveTo(LastClaimedIndex);
        (mCurrentTipsLevelID, mLastNearstIndex) = (0, 0);
        // Called by hand so that arrows and bubble are right before any scrolling. The remembered
        // tip level of 0 matches no level, so the bubble is set up even if the same reward is next
        // as before.
        OnLoopListSnapChanged(View.listView.Nearest);
    }

    protected override void Refresh()
    {
        View.listView.RefreshShown();
        UpdatePowerUpValue();
    }

    static string Percent(float share) => (share * 100).ToString("F1", I18N.Numbers);

    /// <summary>
    /// The share is a function so that the text shows the bonus at the click, not the one at
    /// registration.
    /// </summary>
    static void Explain(Button button, string key, Func<float> share) => button.OnClickWithSound(() =>
        UIManager.Instance.ShowUI<CommonTips>(
            new CommonTipsVO(I18N.T(key, "num", Percent(share())), "", button.Object.Rect, TipOffset)));

    void UpdatePowerUpValue()
    {
        var (hp, attack, defence) = Bonus;
        View.healthValueTxt.Value = $"+ {Percent(hp)}%";
        View.atkValueTxt.Value = $"+ {Percent(attack)}%";
        View.defValueTxt.Value = $"+ {Percent(defence)}%";
        // The overall figure is the plain mean: 10, 20 and 30 percent give 20.0.
        View.powerValueTxt.Value = $"+ {Percent((hp + attack + defence) / 3)}%";
    }

    /// <summary>
    /// LastClaimedIndex is read only in the reply, when the claim can already count.
    /// </summary>
    void ClaimLevelRewardClick(int levelId) => PlayerLevelDataProxy.Instance.C2S_ClaimPlayerLevelReward(levelId, _ =>
    {
        Refresh();
        MoveToTargetLevelIndex(LastClaimedIndex);
        RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_LeftSidebar_LevelReward);
    });

    /// <summary>
    /// For level 12 this is index 9, the row of level 10; low levels fall below 0 and are raised to
    /// it in the next method.
    /// </summary>
    void MoveToPlayer() => MoveToTargetLevelIndex(Levels.GetPlayerLevel() - LevelsBelow);

    void MoveToTargetLevelIndex(int target)
    {
        var list = View.listView;
        target = Math.Max(0, target);
        // A long way is cut short by a jump. From row 40 to row 5 the list leaps to 15 and glides
        // the last 10; from row 8 nothing is clamped and it glides all the way.
        var from = Math.Clamp(list.Nearest, target - LongestGlide, target + LongestGlide);
        if (from != list.Nearest) list.MoveTo(from);
        list.SnapTo(target);
    }

    void OnLoopListSnapChanged(int index)
    {
        // A falling index means the list goes down the road, which takes the other pair of marks.
        // An equal index counts as going up.
        var (top, bottom) = index < mLastNearstIndex
            ? (View.upPointDown, View.downPointDown) : (View.upPointUp, View.downPointUp);
        CheckCurrentLevelPos(index, top.Position.Y, bottom.Position.Y);
        UpdateTipsRewardData(index, top.Position.Y);
        // Stored last, since the direction above is judged against the previous row.
        mLastNearstIndex = index;
    }

    // None for a level whose row is not in the list's view.
    float? HeightOf(int level) => View.listView.RowAt(level - 1)?.Transform.Position.Y;

    void CheckCurrentLevelPos(int index, float top, float bottom)
    {
        var level = Levels.GetPlayerLevel();
        // Without a row there is no height, so the index tells the side: at row 4 a player on
        // level 12 is above, and the largest value lights the up arrow.
        var height = HeightOf(level) ?? (index < level - 1 ? float.MaxValue : float.MinValue);
        View.moveUpBtn.Object.Active = height > top;
        View.moveDownBtn.Object.Active = height < bottom;
    }

    void UpdateTipsRewardData(int index, float top)
    {
        // The nearest level itself still qualifies, its id being index + 1. A level with a row
        // must stand above the upper mark; one without a row counts as above, being further up the
        // road.
        var next = TableManager.GetPlayerLevel().Values.FirstOrDefault(row =>
            row.LevelId > index && row.RewardTip != "" && (HeightOf(row.LevelId) ?? float.MaxValue) > top);
        // One past the last level stands for no reward ahead. It differs from the 0 set on
        // opening, so the first call then still hides the bubble.
        var level = next?.LevelId ?? LevelCount + 1;
        // An unchanged reward leaves a running animation alone.
        if (level == mCurrentTipsLevelID) return;
        (mCurrentTipsLevelID, mIsClosingTips) = (level, false);
        // This may stop the closing tween of FollowTip, so the flag it was to clear has just been
        // cleared here.
        Tweens.Kill(Bubble);
        if (next == null)
        {
            Bubble.Object.Active = false;
            return;
        }
        // The content is swapped while the bubble is shrunk to nothing, then it grows again.
        Bubble.TweenScale(0, SwapSeconds).Completed = () =>
        {
            // RewardTip has to be the id of an item in the same row's Reward; without a match
            // First throws.
            var featured = ItemHelper.ParseItemStrToIntList(next.Reward).First(pair => $"{pair[0]}" == next.RewardTip);
            View.tipItemUI.UpdateData(featured[0], featured[1]);
            View.tipRewardLevelText.Value = I18N.T("ui_level_lab_01") + level;
            Bubble.Object.Active = true;
            Bubble.TweenScale(1, SwapSeconds);
        };
    }

    // On the way there the bubble finds the next great reward.
    void FollowTip()
    {
        if (mIsClosingTips) return;
        mIsClosingTips = true;
        // The list glides there, and the rows it passes on the way trigger the search for the next
        // reward.
        View.listView.SnapTo(mCurrentTipsLevelID - LevelsBelow);
        Tweens.Kill(Bubble);
        Bubble.TweenScale(0, CloseSeconds).Completed = () => mIsClosingTips = false;
    }
}
