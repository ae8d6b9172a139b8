/*
 * Lets the player mark one pool and sends the choice only on confirmation. Opening marks the
 * stored pool, Select moves the mark locally and redraws the shown cells, and ChangeChoose sends
 * it. The popup closes after the reply, and a notification carries the new pool to the page
 * behind.
 */
namespace OrvGame;

/// <summary>Lists the pools of the group that it is opened with, and sends a new choice.</summary>
public sealed class HeroDrawChooseUIMediator : UIBaseMediator<HeroDrawChooseUI, int>
{
    int mSelectedPool;

    static ActivityLotteryProxy Draws => ActivityLotteryProxy.Instance;

    public override void OnRegister()
    {
        View.closeImage.OnClickWithSound(View.CloseUI);
        View.confirmBtn.OnClickWithSound(ChangeChoose);
        On(ApplicationFacade.SPECIAL_OFFER_MENU_UI_FRESH, View.CloseUI);
    }

    protected override void OnOpened()
    {
        var pools = ActivityLotteryProxy.GroupOf(Data).IncludeLottery;
        // A stored id of 0 stands for no choice yet, so the first pool is marked.
        mSelectedPool = Draws.GetLotteryRewardPoolId(Data) is not 0 and var chosen ? chosen : pools[0];
        View.ScrollRect.Fill(pools,
            (ActivityLotteryPoolItem cell, int pool) => cell.UpdatePoolItem(pool, pool == mSelectedPool, Select));
        Draws.ChangeLotteryPoolOpen(Data);
    }

    protected override void Refresh()
    {
        if (!Draws.IsLotteryOpen(Data)) View.CloseUI();
    }

    void Select(int pool)
    {
        mSelectedPool = pool;
        View.ScrollRect.RefreshShown();
    }

    void ChangeChoose()
    {
        // Copied because Select may change the field before the reply arrives.
        var pool = mSelectedPool;
        if (pool == Draws.GetLotteryRewardPoolId(Data)) View.CloseUI();
        else
            Draws.C2S_ActivityLotteryChangeRewardPool(Data, pool, () =>
            {
                View.CloseUI();
                Notify(ApplicationFacade.HERODRAW_UPDATE_LOTTERY_REWARDS, pool);
            });
    }
}
