using OrvEngine;

namespace OrvGame;

/// <summary>Says that wallet heroes are composed outside the game.</summary>
public sealed class CardNFTHeroMergeTips : UIPopup
{
    public Button btnOk, btnClose;
}

/// <summary>Leads to the page where that is done.</summary>
public sealed class CardNFTHeroMergeTipsMediator : UIBaseMediator<CardNFTHeroMergeTips>
{
    public override void OnRegister()
    {
        View.btnClose.OnClickWithSound(View.CloseUI);
        View.btnOk.OnClickWithSound(() =>
        {
            View.CloseUI();
            NativeManager.OpenURL(TableManager.GetConfig().NFTHeroComposeAddress);
        });
    }
}
