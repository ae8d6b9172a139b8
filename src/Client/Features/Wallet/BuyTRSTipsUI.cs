using OrvEngine;

namespace OrvGame;

/// <summary>Says where Tarnstone can be bought.</summary>
public sealed class BuyTRSTipsUI : UIPopup
{
    public Button closeBtn, goBtn;

    [SideButton("buy_trs")]
    static SideFunction Door() => new(() => UIManager.Instance.ShowUI<BuyTRSTipsUI>())
    {
        UnlockKey = "TRS_exchange_entrance", IsOpen = () => !Global.IsVerifiedVersion(),
    };
}

/// <summary>Opens the page that sells the tokens for it.</summary>
public sealed class BuyTRSTipsUIMediator : UIBaseMediator<BuyTRSTipsUI>
{
    public override void OnRegister()
    {
        View.closeBtn.OnClickWithSound(View.CloseUI);
        View.goBtn.OnClickWithSound(() => NativeManager.OpenURL(TableManager.GetConfig().TRTToTRSExchangeAddress));
    }
}
