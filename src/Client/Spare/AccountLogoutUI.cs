/*
 * Shows the player's number and wallet, and lets them sign out or bind a wallet. The mediator ties
 * buttons and wallet events to the view when it is registered. Opening the panel or losing the
 * wallet session leads to ConnectWallet, and a confirmed binding redraws the row.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>The account in brief: its number and its wallet.</summary>
public sealed class AccountLogoutUI : WalletRowPanel
{
    public Button logoutBtn;
    public Text userIdText;
}

/// <summary>Signs out of the first network, and binds a wallet.</summary>
public sealed class AccountLogoutUIMediator : UIBaseMediator<AccountLogoutUI>
{
    public override void OnRegister()
    {
        View.logoutBtn.OnClickWithSound(AccountManager.Instance.Network1Logout);
        View.closeImage.OnClickWithSound(View.CloseUI);
        View.walletBtn.OnClickWithSound(WalletRowPanel.AskToBind);
        On(ApplicationFacade.WALLET_BIND_CANCEL, () => Toast("ui_account_wallet_failed"));
        On(ApplicationFacade.WALLET_BIND_CONFIRM, () =>
        {
            Refresh();
            Toast("ui_account_wallet_bound");
        });
        On(ApplicationFacade.WALLET_SESSION_DISCONNECTED, ConnectWallet); // as when its page is closed
    }

    protected override void OnOpened() => ConnectWallet();

    protected override void Refresh()
    {
        View.userIdText.Value = "ID: " + Global.UserId;
        View.ShowWallet(PlayerProxy.Instance.WallectAddress);
    }

    static void ConnectWallet()
    {
        // A null Instance fails the pattern too, so nothing happens then. IsConnecting keeps a
        // second attempt from starting while one is under way.
        if (!PlayerProxy.Instance.HasWallet && WalletConnection.Instance is { IsReady: false, IsConnecting: false } wallet)
            wallet.Connect();
    }
}
