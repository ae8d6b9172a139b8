/*
 * Connects the buttons of the board's main form with the proxy and the other screens, and brings
 * booked numbers into the form. A press on the throw button throws, says that no more dice can be
 * bought, or offers one; a purchase leads back into the same press. The lap is shown in two ways:
 * Refresh sets it at once while the piece rests, and the message sent at the end of a move
 * animates it.
 */
using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Throws, sells dice when none is left, follows the lap, and leads to the board's other screens.</summary>
public sealed class DiceBoardMainUIMediator : UIBaseMediator<DiceBoardMainUI>
{
    const float BarSeconds = .5f;

    static DiceBoardProxy Board => DiceBoardProxy.Instance;

    static UIManager Forms => UIManager.Instance;

    /// <summary>
    /// Places count from 1, so standing on place 1 means 0 squares done; the maximum keeps a place
    /// of 0 from giving -1.
    /// </summary>
    static int SquaresDone => Math.Max(0, Board.CurrentPointId - 1);

    public override void OnRegister()
    {
        View.btnClose.OnClickWithSound(Leave);
        View.btnTips.OnClickWithSound(() => Forms.ShowUI<DiceBoardHelpUI>());
        View.btnThrowDice.OnClickWithSound(DiceThrowBtnClick);
        View.btnTask.OnClickWithSound(() => Forms.ShowUI<DiceBoardTaskUI>());
        View.btnStoneShop.OnClickWithSound(ShowMarket);
        View.btnRank.OnClickWithSound(ShowRanking);
        View.btnPassReward.OnClickWithSound(ShowLapTrack);
        On(ApplicationFacade.DICE_BOARD_CIRCLE_INFO_FRESH, PlayTitleSliderAnim);
        On(ApplicationFacade.DICE_BOARD_DICENUMBER_INFO_FRESH, FreshDiceNumber);
        On<DiceAnimParam>(ApplicationFacade.DICE_BOARD_UPDATE_DICE_ANIM, won => DiceCollectAnim(won.count, won.startPos));
        On(ApplicationFacade.DICE_BOARD_RESPONSE_INFO_SUCCESS, Refresh);
        On(ApplicationFacade.DICE_BOARD_MAIN_CLOSE, Leave);
    }

    /// <summary>
    /// Coming back to the top of the stack goes through the world's mediator, which activates the
    /// world again and rebuilds it.
    /// </summary>
    public override void OnOpendFromStackTop() => Notify(ApplicationFacade.CHECKERBOARD_MAIN_OPEN_DICE_BOARDUI);

    public override void OnClose() => Notify(ApplicationFacade.CHECKERBOARD_MAIN_CLOSE);

    protected override void Refresh()
    {
        FreshDiceNumber();
        View.txtIdleTime.Run(Board.EndAt);
        // The lap counts on when the piece has arrived.
        if (OpenedWith is not CheckerboardMain { IsMoving: true }) FreshTitleInfo();
    }

    static void ShowMarket()
    {
        const VenturesBuilding Market = VenturesBuilding.exchange_shop;
        if (Ventures.IsOpen(Market)) Doors.Instance.Buildings[Market]();
        else JumpPageCommand.TellLocked(Market.ToString());
    }

    void Leave()
    {
        View.CloseUI();
        MainContainer.Instance.BackMain();
    }

    void ShowRanking()
    {
        // The old list is dropped before the request, and the form opens only from the callback of
        // the answer.
        Board.ClearRankList();
        Board.C2S_RankList(0, DiceBoardProxy.RankPage - 1, () => Forms.ShowAnswer<LeaderboardUI>());
    }

    void ShowLapTrack()
    {
        // Claims that are already loaded open the form directly; otherwise the form waits for the
        // answer.
        if (Board.IsLoadedClaimedInfo) Forms.ShowUI<PassRewardMainUI>();
        else Board.C2S_DiceRoundRewardInfo(() => Forms.ShowAnswer<PassRewardMainUI>());
    }

    void FreshDiceNumber() => View.ShowDice(Board.LeftFreeDiceTimes > 0, DiceBoardProxy.DiceInBag, Board.LeftBuyDiceTimes > 0);

    void FreshTitleInfo()
    {
        View.ShowRewardReady(Board.IsHaveUnClaimedRoundReward());
        View.ShowLap(Board.CircleCount + 1, SquaresDone);
        View.circleSlider.Value = (float)SquaresDone / DiceBoardRules.SquareCount;
    }

    void PlayTitleSliderAnim()
    {
        // While the reward is on show in place of the progress, the bar is left alone.
        if (View.objPassReward.Active) return;
        var reached = (float)Board.CurrentPointId / DiceBoardRules.SquareCount;
        // The bar does not run backwards: standing at .9 with .1 reached, it fills to 1.
        var target = View.circleSlider.Value > reached ? 1 : reached;
        // The next throw may be booked before the bar has arrived.
        var (lap, done, isReady) = (Board.CircleCount + 1, SquaresDone, Board.IsHaveUnClaimedRoundReward());
        View.circleSlider.TweenValue(target, BarSeconds, Ease.OutCubic).Completed = () =>
        {
            // A full bar with a reward to claim celebrates, and the lap numbers stay as they were;
            // in other cases the numbers change now, when the bar has arrived.
            if (target == 1 && isReady) View.CelebrateLap();
            else View.ShowLap(lap, done);
        };
    }

    void DiceThrowBtnClick()
    {
        View.FlashThrow();
        // The order matters: buying is considered only when no throw is possible, and the offer
        // appears only while purchases are left.
        if (Board.CanThrow) Notify(ApplicationFacade.CHECKERBOARD_MAIN_THROWDICE_START);
        else if (Board.LeftBuyDiceTimes < 1) Toast("ui_p2e_dice_tip");
        else ShowBuyDiceItemPopu();
    }

    void ShowBuyDiceItemPopu()
    {
        // Both are lists of item entries, the die being written as its type and a count of 1.
        List<List<int>> price = DiceBoardProxy.GetBuyDiceConsumeItemList(), die = [[GameConstant.ITEM_TYPE_DICE, 1]];
        // The question names only the first entry of the price, and the check on the count avoids
        // slicing an empty list. The whole price still goes to Ask.
        var question = I18N.T("ui_p2e_dice_add",
            ("num1", price.Count > 0 ? Purchases.Write(price[..1]) : "0"), ("num2", Purchases.Write(die)));
        // The condition is passed as a function, so it reads the state when it is called and not
        // when the question is put.
        Purchases.Ask(question, price, "notEnoughCamp", () => Board.IsRunning && !Board.CanThrow, () => Board.C2S_DiceBuy(Bought),
            goods: die);
    }

    void Bought()
    {
        Forms.EnqueueMsg(I18N.T("ui_daily_gold_chance_purchasenum",
            ("num1", DiceBoardProxy.GetHasBuyDiceTimes()), ("num2", DiceBoardProxy.GetBuyDiceTotalTimes())));
        CoinCounter.SettleAll();
        FreshDiceNumber();
        // The bought die is thrown at once through the usual press, so CanThrow is checked anew.
        DiceThrowBtnClick();
    }

    /// <summary>
    /// The dice fly from the square's place on the interface to the throw button, and the number is
    /// refreshed when the animation has finished.
    /// </summary>
    void DiceCollectAnim(int count, Vector3 startPos) => Notify(Commands.PLAY_COLLECT_GOLD,
        new CollectGoldObject(CollectGoldObject.Token.Dice, startPos, View.btnThrowDice.Transform.Position, count)
        {
            collectEveryOneCallback = BoardSounds.DieCollected.Play, onFinished = FreshDiceNumber,
        });
}
