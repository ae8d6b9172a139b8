/*
 * Shows for two networks whether a name is bound, and makes room for the wallet and exchange rows
 * or takes them away. It only displays: the records come from the AccountManager passed in, and
 * the caller decides whether the wallet is offered.
 */
using Account;
using OrvEngine;

namespace OrvGame;

/// <summary>The names and the wallet that are bound to the account.</summary>
public sealed class AccountBindUI : WalletRowPanel
{
    // Canvas units above and below the rows.
    const float Margin = 166;

    public RectTransform panel;
    public LayoutGroup column;
    public SceneObject walletRow, exchangeRow;
    public Button exchangeBtn, network1BindBtn, network2BindBtn, accountDeleteBtn;
    public Text network1Name, network2Name;
    public SceneObject network1BindTxtObj, network1UnBindTxtObj, network2BindTxtObj, network2UnBindTxtObj;

    public void ShowNames(AccountManager accounts)
    {
        Show(SocialName.Network1, network1BindBtn, network1Name, network1BindTxtObj, network1UnBindTxtObj);
        Show(SocialName.Network2, network2BindBtn, network2Name, network2BindTxtObj, network2UnBindTxtObj);

        void Show(SocialName network, Button button, Text name, SceneObject bound, SceneObject unbound)
        {
            // A record means bound: it lights the first label and turns the button blue, and
            // without one the second label shows on green.
            var record = accounts.GetBindDataBySocialName(network);
            (bound.Active, unbound.Active) = (record != null, record == null);
            name.Value = StringHelper.Plain(record?.bindUserName ?? I18N.T("ui_account_no_name"));
            button.ChangeRole(record != null ? "blue" : "green");
        }
    }

    public void OfferWallet(bool isOffered)
    {
        walletRow.Active = exchangeRow.Active = isOffered;
        // The column must be arranged before its height is read, or the panel would keep the size
        // for the former rows. A column of 400 gives a panel of 566.
        column.Arrange();
        panel.Height = column.Object.Rect.Height + Margin;
    }
}
