/*
 * Takes the typed confirmation and, when it matches the configured word, asks the server through
 * PlayerProxy to delete the account. The same Word feeds the instructions, the field's hint and
 * the comparison, so the three agree.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>The last step before the account is deleted: a word has to be typed.</summary>
public sealed class AccountDeleteUI : UIPopup
{
    public Text tipsTxt, deleteTipsTxt;
    public InputField inputField;
    public Button btnOk, btnCancel, btnClose;

    public Text inputTipsTxt => inputField.Hint;
}

/// <summary>Deletes when exactly that word stands there.</summary>
public sealed class AccountDeleteUIMediator : UIBaseMediator<AccountDeleteUI>
{
    static string Word => TableManager.GetConfig().DeleteCheckText;

    public override void OnRegister()
    {
        View.btnCancel.OnClickWithSound(View.CloseUI);
        View.btnClose.OnClickWithSound(View.CloseUI);
        View.btnOk.OnClickWithSound(() =>
        {
            // The comparison is exact: another case or a trailing space brings the toast, and
            // nothing is sent.
            if (View.inputField.Value == Word) PlayerProxy.Instance.C2SAccountDelete();
            else Toast("ui_delete_tip1", "num", Word);
        });
    }

    protected override void OnOpened()
    {
        View.tipsTxt.Value = I18N.T("ui_delete_lab1", "num", PlayerProxy.Instance.UserId);
        View.deleteTipsTxt.Value = I18N.T("ui_delete_lab2", "num", Word);
        View.inputTipsTxt.Value = Word;
        // Text from an earlier opening must not count as confirmation; the hint is no value
        // either.
        View.inputField.Value = "";
    }
}
