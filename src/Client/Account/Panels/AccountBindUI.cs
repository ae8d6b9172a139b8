using Account;
using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>The names and the wallet that are bound to the account.</summary>
public sealed class AccountBindUI : WalletRowPanel
{
    // Canvas units above and below the rows.
    const float Margin = 166;

    public RectTransform panel;
    public LayoutGroup column;
    public SceneObject walletRow, exchangeRow;
    public Button exchangeBtn, facebookBindBtn, googleBindBtn, accountDeleteBtn;
    public Text facebookName, googleName;
    public SceneObject facebookBindTxtObj, facebookUnBindTxtObj, googleBindTxtObj, googleUnBindTxtObj;

    public void ShowNames(AccountManager accounts)
    {
        Show(SocialName.Facebook, facebookBindBtn, facebookName, facebookBindTxtObj, facebookUnBindTxtObj);
        Show(SocialName.Google, googleBindBtn, googleName, googleBindTxtObj, googleUnBindTxtObj);

        void Show(SocialName network, Button button, Text name, SceneObject bound, SceneObject unbound)
        {
            var record = accounts.GetBindDataBySocialName(network);
            (bound.Active, unbound.Active) = (record != null, record == null);
            name.Value = StringHelper.Plain(record?.bindUserName ?? I18N.T("ui_account_no_name"));
            button.ChangeRole(record != null ? "blue" : "green");
        }
    }

    public void OfferWallet(bool isOffered)
    {
        walletRow.Active = exchangeRow.Active = isOffered;
        column.Arrange();
        panel.Height = column.Object.Rect.Height + Margin;
    }
}
