/*
 * Draws the bank in one of three states: a start page with the two choices, a form to put in and a
 * form to take out. Init switches title, backgrounds and buttons to a state, while
 * SetDepositAndWithdrawTxt writes savings and interest independently of it. The mediator keeps the
 * current state and checks the amounts.
 */
using OrvEngine;
using static OrvGame.DiceBoardBankPanelMediator;

namespace OrvGame;

/// <summary>The bank: what it holds, what that earns, and an amount to put in or take out.</summary>
public sealed class DiceBoardBankPanel : UIPopup
{
    public Text txtTitle, txtDepositip, txtItemNum1, txtItemNum2;
    public Image imgItemCoin1, imgItemCoin2;
    public SceneObject bg_normal, bg_deposit, bg_withdraw, depositTips, inputObj;
    public Button btnDeposit, btnWithdraw, btnDespositConfirm, btnWithdrawConfirm, btnBack, btnClose, btnMax;
    public InputField numInput;

    /// <summary>
    /// Sets each of these objects in every state, so any state can follow any other. The amount
    /// goes back to 0 without a notice, so the field's subscriber does not run here.
    /// </summary>
    public void Init(UIState state)
    {
        numInput.SetWithoutNotice("0");
        txtTitle.Value = I18N.T(state switch
        {
            UIState.Deposit => "ui_p2e_bank_save",
            UIState.Withdraw => "ui_p2e_bank_withdraw",
            _ => "ui_p2e_bank_bank",
        });
        bg_normal.Active = depositTips.Active = btnClose.Object.Active = state == UIState.Init;
        btnDeposit.Object.Active = btnWithdraw.Object.Active = state == UIState.Init;
        inputObj.Active = btnBack.Object.Active = state != UIState.Init;
        bg_deposit.Active = btnDespositConfirm.Object.Active = state == UIState.Deposit;
        bg_withdraw.Active = btnWithdrawConfirm.Object.Active = state == UIState.Withdraw;
    }

    /// <summary>
    /// The interest is worked out from the given savings, and both figures carry the icon of the
    /// same currency.
    /// </summary>
    public void SetDepositAndWithdrawTxt(BankTerms terms, long savings)
    {
        txtDepositip.Value = I18N.T("ui_p2e_bank_interestrate", "num", $"{terms.Percent}%");
        (txtItemNum1.Value, txtItemNum2.Value) = ($"{savings}", $"{terms.InterestOn(savings)}");
        ViewHelper.SetItemIcon(imgItemCoin1, terms.Currency);
        ViewHelper.SetItemIcon(imgItemCoin2, terms.Currency);
    }
}
