/*
 * Takes a mail address from the player, checks its form here and sends it through
 * WalletExchangeProxy. The button and the field's own submit event both lead to Submit, which
 * closes the popup once a reply has come, whether or not that reports success.
 */
using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>Asks for the mail address with which the identity check begins.</summary>
public sealed class AccountIdentityEmailTips : UIPopup
{
    public InputField emailInputField;
    public Button okBtn;
}

/// <summary>Hands in a well-formed address, and tells what came of it.</summary>
public sealed class AccountIdentityEmailTipsMediator : UIBaseMediator<AccountIdentityEmailTips>
{
    public override void OnRegister()
    {
        View.okBtn.OnClickWithSound(Submit);
        View.emailInputField.Submitted.Subscribe(_ => Submit()).AddTo(View);
    }

    protected override void OnOpened() => View.emailInputField.Value = "";

    void Submit()
    {
        // The raw text is what gets checked and sent; the Plain form serves only for the messages.
        var email = View.emailInputField.Value;
        var shown = StringHelper.Plain(email);
        if (!StringHelper.IsValidEmail(email)) Toast("ui_identity_verify_mail_nosend", "num", shown);
        else WalletExchangeProxy.C2S_IdentityEmailSubmit(email, reply =>
        {
            var key = reply.IsSuccess ? "ui_identity_verify_mail_send" : "ui_identity_verify_mail_nosend";
            var content = I18N.T(key, "num", shown);
            Notify(ApplicationFacade.SHOW_CONFIRMATION, ConfirmationVO.Notice(content));
            View.CloseUI();
        });
    }
}
