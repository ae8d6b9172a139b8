/*
 * Connects the account panel's buttons to AccountManager and the wallet, and redraws the panel
 * whenever a binding changes. Where the wallet is offered, a routine on the view keeps trying to
 * connect it, started by a refresh that finds no wallet or by a lost session.
 */
using System.Collections;
using Account;
using OrvEngine;

namespace OrvGame;

/// <summary>Binds and unbinds names, connects the wallet, and leads to the exchange.</summary>
public sealed class AccountBindUIMediator : UIBaseMediator<AccountBindUI>
{
    const double SecondsBetweenTries = 3;

    static AccountManager Accounts => AccountManager.Instance;

    static WalletConnection Wallet => WalletConnection.Instance;

    static string BoundAddress => PlayerProxy.Instance.WallectAddress;

    public override void OnRegister()
    {
        View.closeImage.OnClickWithSound(View.CloseUI);
        View.network1BindBtn.OnClickWithSound(() => Toggle(SocialName.Network1, Accounts.Network1Login, Accounts.Network1Logout));
        View.network2BindBtn.OnClickWithSound(() => Toggle(SocialName.Network2, Accounts.Network2Login, Accounts.Network2Logout));
        View.accountDeleteBtn.OnClickWithSound(() => UIManager.Instance.ShowUI<AccountDeleteTips>());
        View.walletBtn.OnClickWithSound(() =>
        {
            // Without an address or a ready connection there is nothing to bind yet, so the click
            // does nothing.
            if (Wallet.Listener.Address != "" || Wallet.IsReady) WalletRowPanel.AskToBind();
        });
        View.exchangeBtn.OnClickWithSound(() =>
        {
            if (BoundAddress == "") Toast("ui_token_exchange_unlock_tips");
            else UIManager.Instance.ShowUI<AccountWalletExchange>();
        });
        On(ApplicationFacade.WALLET_BIND_CONFIRM, Refresh);
        On(ApplicationFacade.ACCOUNT_PANEL_REFLESH, Refresh);
        On(ApplicationFacade.WALLET_SESSION_DISCONNECTED, Reconnect);
    }

    protected override void Refresh()
    {
        View.ShowNames(Accounts);
        View.OfferWallet(!Global.IsVerifiedVersion());
        if (!Global.IsVerifiedVersion()) CheckWallet();
    }

    /// <summary>
    /// The record is looked up at the click, so the same button binds or unbinds by the state of
    /// that moment.
    /// </summary>
    static void Toggle(SocialName network, Action bind, Action unbind) =>
        (Accounts.GetBindDataBySocialName(network) == null ? bind : unbind)();

    void CheckWallet()
    {
        View.ShowWallet(BoundAddress);
        // An address that is already bound needs no connection here; only a lost session makes
        // Reconnect run with one, and then walletLoading2 is the sign shown.
        if (BoundAddress == "" && Wallet.Listener.Address == "" && !Wallet.IsReady) Reconnect();
    }

    void Reconnect()
    {
        // Stopping the earlier routine keeps repeated refreshes from running several loops side by
        // side. It stops whatever else runs on this view too.
        View.StopAllRoutines();
        View.StartRoutine(Connect(BoundAddress == "" ? View.walletLoading : View.walletLoading2));
    }

    // Ends when the panel closes.
    static IEnumerator Connect(SceneObject loadingObj)
    {
        loadingObj.Active = true;
        while (!Wallet.IsReady)
        {
            // An attempt already under way is waited for, not doubled. If it fails, the next
            // follows after 3 seconds of real time; if it succeeds, the loop ends without that
            // wait.
            if (!Wallet.IsConnecting) Wallet.Connect();
            while (Wallet.IsConnecting) yield return null;
            if (!Wallet.IsReady) yield return Wait.RealSeconds(SecondsBetweenTries);
        }
        loadingObj.Active = false;
    }
}
