/*
 * Runs the purchase picker. The plus, minus, maximum and slider controls all go through Pick,
 * which keeps mCurrentNum in range and redraws number, slider and price from it. The buy button
 * hands that number to Data.Confirm together with Buy, which either calls the offer's callback or
 * sends the request to the market.
 */
using R3;

namespace OrvGame;

/// <summary>Lets the player pick a number of purchases, and makes them after a question.</summary>
public sealed class ExchangeItemDetailMediator : UIBaseMediator<ExchangeItemDetail, ExchangeItemDetailVO>
{
    int mCurrentNum;

    public override void OnRegister()
    {
        View.btnAdd.OnClickWithSound(() => Pick(mCurrentNum + 1));
        View.btnSub.OnClickWithSound(() => Pick(mCurrentNum - 1));
        View.btnMax.OnClickWithSound(() => Pick(Data.canBuyCount));
        View.sliderProgress.Changed.Subscribe(share => Pick((int)(Data.canBuyCount * share)));
        View.btnBuy.OnClickWithSound(() => Data.Confirm(mCurrentNum, Buy));
        View.btnCancel.OnClickWithSound(View.CloseUI);
        On(ApplicationFacade.TARNSTONE_REFRESH_ALLSHOWN, View.CloseUI);
        On(ApplicationFacade.EXCHANGE_ITEM_DETAIL_CLOSE, View.CloseUI);
    }

    protected override void OnOpened()
    {
        View.UpdateData(Data.item, Data.consumeItem);
        Pick(1);
    }

    // A purchase whose answer was lost has gone through: another one is a new decision.
    protected override void Refresh()
    {
        if (!Data.IsStillOffered) View.CloseUI();
    }

    void Pick(int count)
    {
        // With canBuyCount 7, a slider at .5 gives (int)3.5 = 3, and 8 from the plus button falls
        // back to 7. The outer Max wins, so the number is at least 1 even if canBuyCount is 0.
        mCurrentNum = Math.Max(1, Math.Min(count, Data.canBuyCount));
        View.textNum.Value = $"{mCurrentNum}/{Data.canBuyCount}";
        View.sliderProgress.SetWithoutNotice((float)mCurrentNum / Data.canBuyCount);
        View.textConsumeCount.Value = $"{Data.consumeItem.Count * mCurrentNum}";
    }

    void Buy()
    {
        if (Data.confirmCallback is { } buyElsewhere)
        {
            buyElsewhere(mCurrentNum);
            return;
        }
        ExchangeShopProxy.Instance.C2S_ExchangeShopBuy(reply =>
        {
            View.CloseUI();
            ExchangeShopProxy.Instance.ShowBought(reply);
            Notify(ApplicationFacade.TARNSTONE_REFRESH_ALLSHOWN);
        }, Data.goodId, mCurrentNum);
    }
}
