using Logic;
using OrvEngine;
using OrvSDK;
using R3;

namespace OrvGame;

/// <summary>How a difficulty stands for the player.</summary>
/// <param name="IsReached">The stage that it waits for is won.</param>
/// <param name="IsMarked">It is the next to win, or the best that the road allows.</param>
public readonly record struct DifficultyState(bool IsReached, bool IsOpen, bool IsCleared, bool IsMarked)
{
    /// <param name="id">Counts from 1.</param>
    /// <param name="unlockLevels">Of all difficulties, in order.</param>
    /// <param name="next">The first difficulty that is not cleared.</param>
    /// <param name="stage">The first stage that is not won.</param>
    public static DifficultyState Of(int id, IReadOnlyList<int> unlockLevels, int next, int stage)
    {
        var isReached = unlockLevels[id - 1] < stage;
        var isOpen = isReached && id <= next;
        var isLastReached = id == unlockLevels.Count || unlockLevels[id] >= stage;
        return new(isReached, isOpen, isOpen && id < next, isOpen && (id == next || isLastReached));
    }
}

/// <summary>A difficulty of a daily mode: what it pays, and how it can be played.</summary>
public abstract class DailyListItem : Component
{
    public Image listbg, sweepIcon;
    public Text levelText, sweepItemNumberText, lockText;
    public RewardRow rewards;
    public Button sweepBtn, challengeBtn, levelLockBtn;
    public Toggle sweepToggle;
    public SceneObject emblem, currentBattleObj, sweepContainerObj, redTipsObj;

    int mUnlockLevel;

    public int mLevelDiffId { get; private set; }

    public Action<int>? sweepClickHandler { get; set; }

    public Action<int>? challengeClickHandler { get; set; }

    protected abstract string LockedKey { get; }

    public void SetState(int id, int unlockLevel, DifficultyState state, DailyProxy mode)
    {
        (mLevelDiffId, mUnlockLevel) = (id, unlockLevel);
        ShowDifficulty();
        listbg.Colour = state.IsOpen ? Colour.White : GameConstant.sp_lock_color;
        emblem.SetGrey(!state.IsOpen);
        levelLockBtn.Object.Active = !state.IsOpen;
        lockText.Value = state.IsReached
            ? I18N.T("ui_dungeon_after_previous") : I18N.T("ui_dungeon_after_stage", "num", unlockLevel);
        currentBattleObj.Active = state.IsMarked;
        ShowChances(mode.LeftChallengeTimes);
        (challengeBtn.Object.Active, sweepBtn.Object.Active) = (state.IsOpen, false);
        challengeBtn.ChangeRole(state.IsMarked ? "gold" : "blue");
        sweepToggle.SetWithoutNotice(false);
        sweepContainerObj.Active = state.IsCleared && mode.Rules.CanSweep;
        if (sweepContainerObj.Active) ShowTickets(ItemHelper.ParseItemStrToListItem(mode.Rules.Consume)[0]);
    }

    public void ShowChances(int left) => redTipsObj.Active = currentBattleObj.Active && left > 0;

    /// <summary>Shows the name and the rewards of the difficulty.</summary>
    protected abstract void ShowDifficulty();

    protected override void OnCreated()
    {
        challengeBtn.OnClickWithSound(() => challengeClickHandler?.Invoke(mLevelDiffId));
        sweepBtn.OnClickWithSound(() => sweepClickHandler?.Invoke(mLevelDiffId));
        sweepToggle.Changed.Subscribe(isOn => (sweepBtn.Object.Active, challengeBtn.Object.Active) = (isOn, !isOn));
        levelLockBtn.OnClickWithSound(() => UIManager.Instance.EnqueueMsg(I18N.T(LockedKey, "num", mUnlockLevel)));
        sweepIcon.OnClickWithSound(() => UIManager.Instance.ShowUI<CommonItemDetail>(
            new CommonItemDetailVO(new Item { TempID = GameConstant.ITEM_TYPE_SWEEP, Count = 1 }, showStar: true)));
    }

    void ShowTickets(Item price)
    {
        var owned = PlayerProxy.Instance.GetItemCountByTemplateId(price.TempID);
        sweepItemNumberText.Value = $"{owned}/1";
        sweepToggle.Interactable = owned >= price.Count;
        sweepIcon.Object.SetGrey(owned < price.Count);
    }
}
