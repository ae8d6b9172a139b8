using OrvEngine;

namespace OrvGame;

/// <summary>An exchange as it is put to the player: sprite and amount of what goes, and of what comes.</summary>
public sealed record ExchangeTipsParam(Action? callBack, string consumeIconPath, string consumeCount, string withdrawIconPath,
    string withdrawCount);

/// <summary>Asks once more before an exchange.</summary>
public sealed class AccountWalletExchangeTips : UIPopup
{
    public Button cancelBtn, okBtn;
    public Image consumeIconImg, withdrawIconImg;
    public Text consumeCountText, withdrawCountText;
}

/// <summary>Shows the exchange, and lets it happen when the player agrees.</summary>
public sealed class AccountWalletExchangeTipsMediator : UIBaseMediator<AccountWalletExchangeTips, ExchangeTipsParam>
{
    public override void OnRegister()
    {
        View.cancelBtn.OnClickWithSound(View.CloseUI);
        View.okBtn.OnClickWithSound(() =>
        {
            Data.callBack?.Invoke();
            View.CloseUI();
        });
    }

    protected override void OnOpened()
    {
        ViewHelper.ChangeSpriteTexture(View.consumeIconImg, Data.consumeIconPath);
        ViewHelper.ChangeSpriteTexture(View.withdrawIconImg, Data.withdrawIconPath);
        (View.consumeCountText.Value, View.withdrawCountText.Value) = (Data.consumeCount, Data.withdrawCount);
    }
}
