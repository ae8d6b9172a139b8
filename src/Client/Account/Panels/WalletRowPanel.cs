using OrvEngine;

namespace OrvGame;

/// <summary>A form with a row that connects a wallet, or shows the one that is bound.</summary>
public abstract class WalletRowPanel : UIPopup
{
    public Button walletBtn, closeImage;
    public Text walletAddressText;
    public SceneObject connectRow, boundRow, walletLoading, walletLoading2;

    public void ShowWallet(string address)
    {
        (connectRow.Active, boundRow.Active) = (address == "", address != "");
        walletLoading.Active = walletLoading2.Active = false;
        walletAddressText.Value = WalletTexts.Short(address);
    }

    /// <summary>Asks the wallet for its address, and then the player whether to bind it.</summary>
    public static void AskToBind() => WalletConnection.Instance.Listener.GetAddress(address =>
    {
        if (address != "") UIManager.Instance.ShowUI<AccountWalletBindTips>(address);
    });
}
