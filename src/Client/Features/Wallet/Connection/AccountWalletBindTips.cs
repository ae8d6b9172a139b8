using OrvEngine;

namespace OrvGame;

/// <summary>Asks whether a connected wallet is to belong to this account.</summary>
public sealed class AccountWalletBindTips : UIPopup
{
    public Text addressTxt, userIdTxt;
    public Button btnOk, btnClose;
}

/// <summary>Binds the address that the form was opened with, and then looks for its heroes.</summary>
public sealed class AccountWalletBindTipsMediator : UIBaseMediator<AccountWalletBindTips, string>
{
    public override void OnRegister()
    {
        View.btnOk.OnClickWithSound(() => PlayerProxy.Instance.C2SWalletBind(Data, Bound));
        View.btnClose.OnClickWithSound(() =>
        {
            View.CloseUI();
            Notify(ApplicationFacade.WALLET_BIND_CANCEL);
        });
    }

    protected override void OnOpened() => (View.addressTxt.Value, View.userIdTxt.Value) = (Data, PlayerProxy.Instance.UserId);

    protected override void Refresh()
    {
        if (PlayerProxy.Instance.HasWallet) View.CloseUI();
    }

    void Bound()
    {
        TrackingManager.TrackOtherBindWallet();
        View.CloseUI();
        Notify(ApplicationFacade.WALLET_BIND_CONFIRM);
        CardPageDataProxy.C2SWalletNFTRefresh(CardPageDataManager.ShowWalletHeroes, showLoading: false, refreshData: false);
    }
}
