/*
 * Lets the player choose between putting in and taking out, and keeps the typed amount within what
 * that choice allows. ChangeState sets the state, on which GetMaxCount depends; ShowAmount then
 * clamps the field and enables or disables the confirm buttons. Send clamps once more, makes the
 * request and redraws the popup from its callback. Board news and amounts typed by hand pass
 * through the same clamping.
 */
using System.Globalization;
using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>Moves the bank's currency between the bag and the savings.</summary>
public sealed class DiceBoardBankPanelMediator : SquarePopupMediator<DiceBoardBankPanel>
{
    UIState mState;

    public enum UIState { Init, Deposit, Withdraw }

    long Savings => Board.GetStonesInBankByPlaceId(Square.Terms().Currency, Square.Id);

    /// <summary>What was typed, as an amount from 0 to the most there is, and no more than one request can carry.</summary>
    public static int Clamp(string typed, long most) => (int)Math.Clamp(
        long.TryParse(typed, CultureInfo.InvariantCulture, out var amount) ? amount : 0, 0, Math.Min(most, int.MaxValue));

    public override void OnRegister()
    {
        base.OnRegister();
        View.btnClose.OnClickWithSound(() => AskToLeave(View.CloseUI));
        View.btnBack.OnClickWithSound(() => ChangeState(UIState.Init));
        View.btnDeposit.OnClickWithSound(() => ChangeState(UIState.Deposit));
        View.btnWithdraw.OnClickWithSound(() => ChangeState(UIState.Withdraw));
        View.btnDespositConfirm.OnClickWithSound(() => Send(Board.C2S_DiceDeposit, ApplicationFacade.HOME_UPDATE_TARNSTONE_NUM));
        View.btnWithdrawConfirm.OnClickWithSound(() => Send(Board.C2S_DiceWithdraw, ApplicationFacade.HOME_UPDATE_TARNSTONE_ANI));
        View.btnMax.OnClickWithSound(() => ShowAmount($"{GetMaxCount()}"));
        // The field takes digits only, and each change goes through ShowAmount, which writes the
        // clamped amount back without a notice; with a notice it would call itself again.
        View.numInput.IsAmount = true;
        View.numInput.Takes = letter => letter.Value is >= '0' and <= '9';
        View.numInput.Changed.Subscribe(ShowAmount).AddTo(View);
        On(ApplicationFacade.DICE_BOARD_RESPONSE_INFO_SUCCESS, Refresh);
    }

    protected override void OnOpened()
    {
        BoardSounds.BankOpens.Play();
        ChangeState(UIState.Init);
    }

    protected override void Refresh()
    {
        UpdateDespositShow();
        // Bag or savings may have changed since the amount was typed, so it is clamped to the new
        // maximum.
        ShowAmount(View.numInput.Value);
    }

    void ChangeState(UIState state)
    {
        View.Init(mState = state);
        ShowAmount(View.numInput.Value);
    }

    void UpdateDespositShow() => View.SetDepositAndWithdrawTxt(Square.Terms(), Savings);

    /// <summary>
    /// The start page allows 0, which clamps the amount to 0 and leaves both confirm buttons
    /// disabled.
    /// </summary>
    long GetMaxCount() => mState switch
    {
        UIState.Deposit => InBag(Square.Terms().Currency),
        UIState.Withdraw => Savings,
        _ => 0,
    };

    /// <summary>
    /// With 100 in the bag, a typed 250 becomes 100 when depositing; empty text becomes 0.
    /// </summary>
    void ShowAmount(string typed)
    {
        var amount = Clamp(typed, GetMaxCount());
        View.numInput.SetWithoutNotice($"{amount}");
        View.btnDespositConfirm.Interactable = View.btnWithdrawConfirm.Interactable = amount > 0;
    }

    /// <summary>
    /// Reads the amount from the field at the press and sends nothing when it is 0. In the callback
    /// the field is emptied before Refresh, which would otherwise keep the old amount, clamped to
    /// the new maximum.
    /// </summary>
    void Send(Action<int, int, Action> request, string counterNews)
    {
        if (Clamp(View.numInput.Value, GetMaxCount()) is not (> 0 and var amount)) return;
        request(Square.Id, amount, () =>
        {
            Notify(counterNews);
            View.numInput.SetWithoutNotice("0");
            Refresh();
            DiceBoardBankDepositUpdate.Publish(Square);
        });
    }
}
