using OrvEngine;

namespace OrvGame;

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
