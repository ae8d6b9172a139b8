using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>One of the two rewards of a row of the lap track.</summary>
public sealed class PassRewardTrack : Component
{
    const float TickScale = .55f, TickSeconds = .5f;

    public CommonItemUI2 rewardItem;
    public SceneObject effect, redTipsObj;
    public Text amount, redTipsText;

    CanvasGroup Tick => rewardItem.tickedObj.GetOrAddComponent<CanvasGroup>();

    /// <param name="badge">For so many laps it can be claimed at once; 0 says nothing of that.</param>
    public void Show(string reward, ClaimState state, int badge)
    {
        if (ItemHelper.ParseItemStrToListItem(reward) is [var item, ..])
        {
            rewardItem.UpdateData(item, state == ClaimState.Claimed);
            amount.Value = $"x{item.Count}";
        }
        rewardItem.SetTickScale(TickScale);
        Tweens.Kill(Tick);
        Tick.Alpha = 1;
        effect.Active = state == ClaimState.Claimable;
        (redTipsObj.Active, redTipsText.Value) = (effect.Active && badge > 0, $"{badge}");
    }

    public void ShowClaimed()
    {
        effect.Active = redTipsObj.Active = false;
        rewardItem.TickCheck();
        Tick.Alpha = 0;
        Tick.TweenFade(1, TickSeconds);
    }
}

/// <summary>A row of the lap track: the lap, its free reward and its purchased one.</summary>
public abstract class PassRewardRow : Component
{
    public Text circleTxt;
    public PassRewardTrack free, purchased;
    public Button freeReceiveBtn, purchaseReceiveBtn, allReceiveBtn;
    public SceneObject circleBgObj, lockMaskObj, currentLineObj, unPurchaseObj;

    Claim? mReceiveRewardCallBack;

    public delegate void Claim(int lap, bool isPurchase, bool isAll);

    protected int CircleID { get; private set; }

    protected static DiceBoardProxy Board => DiceBoardProxy.Instance;

    public void ShowRewardClaimAnim(bool isFree, bool isPurchase)
    {
        if (isFree) Tick(free, freeReceiveBtn);
        if (isPurchase) Tick(purchased, purchaseReceiveBtn);

        static void Tick(PassRewardTrack track, Button button)
        {
            if (button.Object.Active) track.ShowClaimed();
            button.Object.Active = false;
        }
    }

    /// <summary>Lets go of the mark of the last lap that was shown.</summary>
    public virtual void ShowItemUnlockStart(Action callBack) => callBack();

    /// <summary>Lifts the cover of a lap that has been run since.</summary>
    public abstract void ShowItemUnlockEnd(bool isShowLine);

    /// <param name="unclaimedOn">For how many laps the row has a reward left, on the purchased track or on the free one.</param>
    protected void Show(int lap, Func<bool, int> unclaimedOn, bool showsCounts, Claim callBack)
    {
        (CircleID, mReceiveRewardCallBack, circleTxt.Value) = (lap, callBack, $"{lap}");
        (circleBgObj.Active, unPurchaseObj.Active) = (Board.CircleCount < lap, !Board.IsPurchased);
        ShowTrack(free, freeReceiveBtn, isPurchase: false);
        ShowTrack(purchased, purchaseReceiveBtn, isPurchase: true);

        void ShowTrack(PassRewardTrack track, Button button, bool isPurchase)
        {
            var (isOpen, left) = (Board.CircleCount >= lap && (!isPurchase || Board.IsPurchased), unclaimedOn(isPurchase));
            var state = TaskLists.StateOf(isOpen, claimed: isOpen && left == 0);
            track.Show(DiceBoardRules.LapReward(lap, isPurchase), state, showsCounts ? left : 0);
            button.Object.Active = state == ClaimState.Claimable;
        }
    }

    protected override void OnCreated()
    {
        freeReceiveBtn.OnClickWithSound(() => mReceiveRewardCallBack?.Invoke(CircleID, isPurchase: false, isAll: false));
        purchaseReceiveBtn.OnClickWithSound(() => mReceiveRewardCallBack?.Invoke(CircleID, isPurchase: true, isAll: false));
        allReceiveBtn.OnClickWithSound(() =>
        {
            if (CircleID > Board.CircleCount) Toast("ui_p2e_pass_unreward");
            else if (freeReceiveBtn.Object.Active || purchaseReceiveBtn.Object.Active)
                mReceiveRewardCallBack?.Invoke(CircleID, isPurchase: false, isAll: true);
        });
    }
}

/// <summary>A lap that has a row of its own, joined to its neighbours by a line.</summary>
public sealed class PassRewardListItem : PassRewardRow
{
    const float ExitSeconds = .25f, EntrySeconds = .5f;

    public SceneObject sliderUpObj, upFillObj, sliderDownObj, downFillObj;

    CanvasGroup Cover => lockMaskObj.GetOrAddComponent<CanvasGroup>();

    public void SetState(int lap, int preShownRoundId, Claim callBack)
    {
        // What still moves belongs to the lap that the row showed before.
        Tweens.Kill(this);
        Show(lap, isPurchase => Board.CheckRoundRewardIsClaimed(lap, isPurchase) ? 0 : 1, showsCounts: false, callBack);
        (lockMaskObj.Active, Cover.Alpha) = (preShownRoundId < lap, 1);
        (currentLineObj.Active, currentLineObj.Transform.LocalScale) = (preShownRoundId == lap, new(1));
        (sliderUpObj.Active, upFillObj.Active) = (lap > 1, Board.CircleCount >= lap);
        (sliderDownObj.Active, downFillObj.Active) = (lap < DiceBoardRules.ListedLaps, Board.CircleCount > lap);
    }

    // The call back must come even if the row is filled anew meanwhile, so it has another owner.
    public override void ShowItemUnlockStart(Action callBack)
    {
        currentLineObj.Transform.TweenScale(0, ExitSeconds, owner: this).Completed = () => currentLineObj.Active = false;
        Tweens.Sequence(Object).Pause(ExitSeconds).Then(callBack);
    }

    public override void ShowItemUnlockEnd(bool isShowLine)
    {
        (currentLineObj.Active, currentLineObj.Transform.LocalScale) = (isShowLine, new(0));
        currentLineObj.Transform.TweenScale(1, EntrySeconds, Ease.OutBack, this);
        Cover.TweenFade(0, EntrySeconds, owner: this).Completed = () => lockMaskObj.Active = false;
    }
}

/// <summary>The last row, which stands for all laps beyond the listed ones.</summary>
public sealed class EndRewardListItem : PassRewardRow
{
    public SceneObject unlockEffect;

    static int FirstLap => DiceBoardRules.ListedLaps + 1;

    public void SetState(int preShownRoundId, Claim callBack)
    {
        Show(Math.Max(FirstLap, Board.CircleCount), isPurchase => Board.GetOverlayCanClaimCount(FirstLap, isPurchase),
            showsCounts: true, callBack);
        ShowUnlocked(preShownRoundId >= FirstLap);
    }

    public override void ShowItemUnlockEnd(bool isShowLine) => ShowUnlocked(true);

    void ShowUnlocked(bool unlocked) => (lockMaskObj.Active, unlockEffect.Active) = (!unlocked, unlocked);
}
