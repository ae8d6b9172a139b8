/*
 * Lets the player pick how many of an item to use, and sends the request. Buttons and slider go
 * through Choose, which keeps the number and redraws count and slider. Refresh puts the bag's
 * present item into Data before drawing, so Owned follows the bag. When Use gets its reply, the
 * popup closes, gains and consumed items are booked, and only then is the bag notified.
 */
using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>Counts how many are to be used, and uses them.</summary>
public sealed class CommonItemDetailMediator : UIBaseMediator<CommonItemDetail, CommonItemDetailVO>
{
    public override string MediatorName => "commonitemdetail";

    long mCurrentNum;
    bool mIsUsing; // until the answer is there

    long Owned => Data.item.Count;

    public override void OnRegister()
    {
        View.imgBg.OnPointerClickWithAsObservable().Subscribe(_ => View.CloseUI()).AddTo(View);
        View.btnAdd.OnClickWithSound(() => Choose(Math.Min(Owned, mCurrentNum + 1)));
        View.btnDel.OnClickWithSound(() => Choose(mCurrentNum - 1));
        // With 5 owned and 3 chosen this passes -7, which Choose raises to 1; the upper bound is
        // left to the callers.
        View.btnDelten.OnClickWithSound(() => Choose(mCurrentNum - 10));
        View.btnMax.OnClickWithSound(() => Choose(Owned));
        View.sliderProgress.ByHand = true;
        // The fraction is cut off: half of 7 chooses 3, and Choose then sets the slider to 3/7.
        View.sliderProgress.Changed.Subscribe(share => Choose((long)(Owned * (double)share))).AddTo(View);
        View.btnUse.Register(UIButtonState.High, Use);
    }

    protected override void OnOpened() => mCurrentNum = 1;

    // What lies in the bag may have been used up meanwhile; what is only explained stays as it was given.
    protected override void Refresh()
    {
        if (Data.item.ID != 0 && CommonItemDetail.IsFromBag)
        {
            if (PlayerProxy.Instance.GetItemById(Data.item.ID) is not { Count: > 0 } owned)
            {
                View.CloseUI();
                return;
            }
            Data = Data with { item = owned };
        }
        View.UpdateData(Data.item, Data.showStar);
        Choose(Math.Min(mCurrentNum, Owned));
    }

    // Never less than one, whatever is owned.
    void Choose(long number)
    {
        mCurrentNum = Math.Max(1, number);
        View.textPercent.Value = $"{mCurrentNum}/{Owned}";
        View.sliderProgress.SetWithoutNotice(Owned > 0 ? (float)mCurrentNum / Owned : 0);
    }

    void Use()
    {
        if (Owned == 0)
        {
            Toast("ui_readyToFight_title_01");
            return;
        }
        if (ItemHelper.GetItemType(Data.item.TempID) == GameConstant.ITEM_TYPE_LUCKYWHEEL)
        {
            View.CloseUI();
            UIManager.Instance.ShowUI<LuckyWheelUI>(Data.item);
            return;
        }
        // Both callbacks clear the flag; left set, it would make every later tap end here.
        if (mIsUsing) return;
        mIsUsing = true;
        // The chosen number goes on a clone, because Owned reads the count of Data.item.
        var used = Data.item.Clone();
        used.Count = mCurrentNum;
        PlayerProxy.Instance.C2SUseItem(used, reply =>
        {
            mIsUsing = false;
            View.CloseUI();
            PlayerProxy.Instance.Gain(reply.AddItems);
            UIManager.Instance.ShowGain<CommonRewardUI>(reply.AddItems);
            PlayerProxy.Instance.ConsumeBags(reply.ConsumeItems);
            Notify(ApplicationFacade.BAG_UI_REFLUSH);
        }, _ => mIsUsing = false);
    }
}
