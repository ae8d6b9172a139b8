/*
 * Plays the wallet's part with practice pages. Connect keeps the proposal and the address and
 * hands out a pairing link; opening that link shows a page whose outcome leaves as Approved,
 * Rejected or Disconnected. A payment link opens a page that sends the tokens through
 * PracticeService. The link handlers are static, so the pairing one finds its client through
 * WalletConnection and does nothing if another kind of client is in use.
 */
using System.Web;

namespace OrvGame;

/// <summary>No wallet is reached: a practice page approves sessions and payments, and our own server keeps the tokens.</summary>
public sealed class PracticeWalletClient : IWalletClient
{
    SessionProposal? mProposal;
    string mAddress = "";

    public event Action<WalletSession>? Approved;

    public event Action<string>? Rejected;

    public event Action? Disconnected;

    static string Title => I18N.T("ui_account_wallet");

    public void Connect(SessionProposal proposal, Action<string> ready, Action<string> failed) =>
        PracticeService.Instance.Ask(new ShowWallet(), wallet =>
        {
            (mProposal, mAddress) = (proposal, wallet.Address);
            // Handed out only after the proposal is stored, since ShowProposal does nothing
            // without one.
            ready($"pair:{Guid.NewGuid():N}@2?relay-protocol=practice");
        }, failed);

    [OpensLink("pair:")]
    static void OpenPairing(Uri link) => (WalletConnection.Instance.Client as PracticeWalletClient)?.ShowProposal();

    [OpensLink("pay:")]
    static void OpenPayment(Uri link)
    {
        var asked = HttpUtility.ParseQueryString(link.Query);
        // The link counts in smallest units: 12000000000000000000 becomes 12 tokens. A missing or
        // unreadable amount becomes 0.
        var tokens = WalletTexts.Parse(asked["uint256"]) / WalletTexts.E18;
        PracticeService.Instance.Ask(new ShowWallet(), wallet => new PracticePage(Title,
            I18N.T("wallet_send_text", ("num", WalletTexts.Brief(tokens)), ("tokens", WalletTexts.Brief(wallet.Tokens))))
        {
            Buttons =
            [
                new(I18N.T("wallet_send"), () => PracticeService.Instance.Ask(
                    new SendTokens(wallet.Turn, asked["address"] ?? "", tokens), _ => PracticePageUI.Close())) { Stays = true },
                new(I18N.T("store_cancel"), () => { }),
            ],
        }.Show());
    }

    // Who closes the wallet without an answer ends the pairing.
    void ShowProposal()
    {
        if (mProposal is not { } proposal) return;
        // Only the first proposed chain is approved, written as chain, colon, address.
        var account = $"{proposal.Chains[0]}:{mAddress}";
        var session = new WalletSession(new Dictionary<string, string[]> { [proposal.Namespace] = [account] });
        new PracticePage(Title, I18N.T("wallet_connect_text", "address", WalletTexts.Short(mAddress)))
        {
            Buttons =
            [
                new(I18N.T("ui_account_btn_connect"), () => Approved?.Invoke(session)),
                new(I18N.T("wallet_refuse"), () => Rejected?.Invoke("The player has refused.")),
            ],
            Dismissed = () => Disconnected?.Invoke(),
        }.Show();
    }
}
