/*
 * Links the board's messages to its world. A request to throw goes to the proxy, the reply is
 * replayed by the world, and the callback at the end of the move catches up on what came
 * meanwhile. Two flags carry that over: mIsStale for a postponed rebuild, mHasEnded for a status
 * other than DiceNormal. The end is checked first, since it makes the square's own action
 * pointless.
 */
using Logic;

namespace OrvGame;

/// <summary>Keeps the board's world in step with what is booked. News that come during a move wait for its end.</summary>
public sealed class CheckerboardMainMediator(CheckerboardMain world) : Mediator
{
    // Those of the board's forms that have the coin bar, whose add buttons lead away to the shop; the foremost first.
    static readonly Type[] sWithCoinBar =
    [
        typeof(DiceBoardBankPanel), typeof(StoneWheelUI), typeof(PassRewardMainUI), typeof(DiceBoardMainUI),
    ];

    bool mIsStale, mHasEnded;

    static DiceBoardProxy Board => DiceBoardProxy.Instance;

    static UIManager Forms => UIManager.Instance;

    public override void OnRegister()
    {
        On(ApplicationFacade.CHECKERBOARD_MAIN_THROWDICE_START, Board.C2S_ThrowDice);
        On<S2C_ActivityDiceRandom>(ApplicationFacade.CHECKERBOARD_MAIN_THROWDICE_COMPLETED, HandleDiceRandomResult);
        On(ApplicationFacade.CHECKERBOARD_MAIN_OPEN_DICE_BOARDUI, OpenDiceBoardMainUI);
        On(ApplicationFacade.CHECKERBOARD_MAIN_CLOSE, world.HideCheckerboard);
        On(ApplicationFacade.CHECKERBOARD_HIDE_DICE, world.diceCtrl.HideDice);
        On(ApplicationFacade.DICE_BOARD_RESPONSE_INFO_SUCCESS, InitCheckerboard);
        On(ApplicationFacade.MAIN_CHROME_UI_CHANGE_TOGGLE, CloseForms);
        On<ActiveDiceStatus>(ApplicationFacade.CHECKERBOARD_STATE_CHANGED, status =>
        {
            // Once set, the flag survives a later DiceNormal; OnOpened clears it.
            mHasEnded |= status != ActiveDiceStatus.DiceNormal;
            // During a move the callback of the throw tells it instead, and with neither screen up
            // the next opening of the board does.
            if (!world.IsMoving && (world.Object.Active || Forms.IsUIShown<PassRewardMainUI>())) TellOfEnd();
        });
    }

    public void OnOpened()
    {
        mHasEnded = false;
        OpenDiceBoardMainUI();
    }

    static void Leave()
    {
        CloseForms();
        MainContainer.Instance.BackMain();
    }

    static void CloseForms()
    {
        // The forms are looked up by full type name, and one that is not showing is skipped.
        foreach (var form in sWithCoinBar) Forms.GetShowUIBase(form.FullName!)?.CloseUI();
    }

    void OpenDiceBoardMainUI()
    {
        world.Object.Active = true;
        // A popup that has come back with it stays in front.
        if (!Forms.IsUIShown<DiceBoardMainUI>()) Forms.ShowUI<DiceBoardMainUI>(world);
        CoinCounter.SettleAll();
        // Needs the world active, or it does nothing, and needs the labels that the form hands to
        // the world when it is shown.
        InitCheckerboard();
        TellOfEnd();
    }

    void InitCheckerboard()
    {
        mIsStale = world.IsMoving;
        if (world.Object.Active && !mIsStale && !Board.IsDataEmpty) world.Init(Board.CurrentPointId);
    }

    void HandleDiceRandomResult(S2C_ActivityDiceRandom reply)
    {
        // A reply that finds the world inactive is not replayed; the next opening builds the board
        // from the booked place.
        if (!world.Object.Active) return;
        world.Play(reply, moved: () =>
        {
            if (mHasEnded)
            {
                world.checkerItem.Rest(cheers: false);
                TellOfEnd();
                return;
            }
            // The world has ended its move before this callback, so the rebuild is not postponed
            // again. It precedes HandlePlace, which acts on the square that Init may have changed.
            if (mIsStale) InitCheckerboard();
            world.HandlePlace();
            Notify(ApplicationFacade.DICE_BOARD_CIRCLE_INFO_FRESH);
        });
    }

    void TellOfEnd()
    {
        if (!mHasEnded) return;
        Notify(ApplicationFacade.SHOW_CONFIRMATION,
            ConfirmationVO.Notice(I18N.T("error_p2e_evntend"), Leave, closeClickBg: false, subject: this));
    }
}
