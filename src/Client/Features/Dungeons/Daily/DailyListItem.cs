using Logic;
using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>A difficulty of a daily mode: what it pays, and how it can be played.</summary>
public abstract class DailyListItem : Component
{
    public Image listbg, sweepIcon, sweepTicket;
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
        (challengeBtn.Object.Active, sweepBtn.Object.Active) = (state.IsOpen, false);
        challengeBtn.ChangeRole(state.IsMarked ? "gold" : "blue");
        sweepToggle.SetWithoutNotice(false);
        sweepContainerObj.Active = state.IsCleared && mode.Rules.CanSweep;
        ShowCounts(mode);
    }

    /// <summary>What a fight and a sweep take, without changing which of the two the row offers.</summary>
    public void ShowCounts(DailyProxy mode)
    {
        redTipsObj.Active = currentBattleObj.Active && mode.LeftChallengeTimes > 0;
        if (sweepContainerObj.Active) ShowTickets(ItemHelper.ParseItemStrToListItem(mode.Rules.Consume)[0]);
    }

    /// <summary>Shows the name and the rewards of the difficulty.</summary>
    protected abstract void ShowDifficulty();

    protected override void OnCreated()
    {
        challengeBtn.OnClickWithSound(() => challengeClickHandler?.Invoke(mLevelDiffId));
        sweepBtn.OnClickWithSound(() => sweepClickHandler?.Invoke(mLevelDiffId));
        sweepToggle.Changed.Subscribe(isOn => (sweepBtn.Object.Active, challengeBtn.Object.Active) = (isOn, !isOn));
        levelLockBtn.OnClickWithSound(() => Toast(LockedKey, "num", mUnlockLevel));
        sweepTicket.OnClickWithSound(() => CommonItemDetail.Open(new() { TempID = GameConstant.ITEM_TYPE_SWEEP, Count = 1 }));
    }

    void ShowTickets(Item price)
    {
        var owned = PlayerProxy.Instance.GetItemCountByTemplateId(price.TempID);
        sweepItemNumberText.Value = $"{owned}/1";
        sweepToggle.Interactable = owned >= price.Count;
        // A press on the dead switch falls through to the ticket, which tells where to get one.
        sweepToggle.Face!.TakesTouch = sweepToggle.Interactable;
        sweepIcon.Object.SetGrey(!sweepToggle.Interactable);
        sweepToggle.Object.SetGrey(!sweepToggle.Interactable);
    }
}
