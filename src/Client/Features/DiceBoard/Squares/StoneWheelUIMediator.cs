/*
 * Runs the roulette from stake to closing. The server's reply names the winning sector, the wheel
 * is made to stop there, and ShowResult either frees the buttons for another spin or closes the
 * popup after a pause. From the reply to the result mIsRotate blocks spinning, changing the rate
 * and leaving; mIsClose does so once closing has begun. PlayClose plays the closing clip and
 * closes the view when it has ended.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Stakes, lets the roulette stop where the server has said, and closes it when no spin is left.</summary>
public sealed class StoneWheelUIMediator : SquarePopupMediator<StoneWheelUI>
{
    const string CloseClip = "Close";

    int mRateIndex;
    bool mIsRotate, mIsClose;

    int Rate => DiceBoardRules.Rates[mRateIndex];

    long Cost => DiceBoardRules.Stake.Count * Rate;

    bool HasSpinLeft => Board.GetWheelLeftTimesByPlaceId(Square.Id) > 0;

    static int BetItem => DiceBoardRules.Stake.Item;

    public override void OnRegister()
    {
        base.OnRegister();
        View.btnSpin.OnClickWithSound(RotateStoneWheel);
        View.btnRate.OnClickWithSound(ChangeRate);
        View.btnCloseBg.OnClickWithSound(Leave);
        View.btnClose.OnClickWithSound(Leave);
        // This news can come while the wheel turns. AnimCloseUI then does nothing, and ShowResult
        // closes the roulette after the result has been seen.
        On(ApplicationFacade.DICE_BOARD_RESPONSE_INFO_SUCCESS, () =>
        {
            if (!HasSpinLeft) AnimCloseUI();
        });
    }

    public override void OnClose()
    {
        base.OnClose();
        // Ends the sequences bound to the view, so a pending pause cannot close it later.
        Tweens.Kill(View);
        CoinCounter.FlyAll();
    }

    protected override void OnOpened()
    {
        BoardSounds.WheelOpens.Play();
        (mRateIndex, mIsRotate, mIsClose, View.effect.Active) = (0, false, false, false);
        View.Clips.Play("open");
        View.transTable.Rewind();
        ShowRate();
    }

    protected override void Refresh() => FreshSpinBtnState();

    void ChangeRate()
    {
        if (mIsRotate) return;
        BoardSounds.WheelStake.Play();
        // Goes round: with three rates, index 2 is followed by (2 + 1) % 3 = 0.
        mRateIndex = (mRateIndex + 1) % DiceBoardRules.Rates.Count;
        ShowRate();
    }

    void ShowRate()
    {
        View.txtRate.Value = $"x{Rate}";
        FreshSpinBtnState();
        // Each sector shows the first item of its reward, multiplied by the rate: 500 at x3 is
        // shown as 1500. The count is widened to long before multiplying, so the product does not
        // overflow an int.
        View.transTable.Show(Square.Sectors().Select(sector => ItemHelper.ParseItemStrToIntList(sector.ItemReward)[0])
            .Select(prize => new Item { TempID = prize[0], Count = (long)prize[1] * Rate }).ToList());
    }

    void FreshSpinBtnState() => View.bet.Show(BetItem, Cost);

    void RotateStoneWheel()
    {
        if (mIsRotate || mIsClose) return;
        // The winning index is looked up in the same Square.Sectors() from which ShowRate fills
        // the wheel, so both must keep one order.
        if (InBag(BetItem) < Cost) MissingMoney.Tell(BetItem);
        else Board.C2S_DiceWheel(Rate, Square.Id,
            reply => StopRotateByIndex(Square.Sectors().FindIndex(row => row.Id == reply.WheelItemId)));
    }

    void StopRotateByIndex(int index)
    {
        // The reply may come after the popup has closed, and then no spin is started.
        if (!View.IsActive()) return;
        mIsRotate = View.effect.Active = true;
        BoardSounds.WheelSpins.Play();
        View.transTable.StopAt(index, ShowResult);
    }

    void ShowResult()
    {
        View.effect.Active = false;
        FreshSpinBtnState();
        CoinCounter.FlyAll();
        BoardSounds.WheelPays.Play();
        // After the last spin mIsRotate stays true, which keeps the buttons blocked while the
        // result shows. PlayClose is therefore called directly, as AnimCloseUI would refuse.
        if (HasSpinLeft) mIsRotate = false;
        else Tweens.Sequence(View).Pause(View.rewardShowDelay).Then(PlayClose);
    }

    void Leave()
    {
        if (mIsRotate || mIsClose) return;
        // Compares with the stake before the rate: at a stake of 10 and x5, a player with 20
        // cannot pay the 50 but is still asked, since a lower rate may do.
        if (InBag(BetItem) < DiceBoardRules.Stake.Count) AnimCloseUI();
        else AskToLeave(AnimCloseUI);
    }

    void AnimCloseUI()
    {
        if (!mIsRotate && !mIsClose) PlayClose();
    }

    void PlayClose()
    {
        mIsClose = true;
        View.Clips.Play(CloseClip);
        Tweens.Sequence(View).Pause(View.Clips.LengthOf(CloseClip)).Then(View.CloseUI);
    }
}
