using OrvEngine;

namespace OrvGame;

/// <summary>Stands in place of the Triad Ring for a player without a hero from a wallet.</summary>
public sealed class ArenaNFTAdmissibilityTips : UIPopup
{
    public Button btnClose, btnGo;
}

/// <summary>Leads to where such heroes are to be had.</summary>
public sealed class ArenaNFTAdmissibilityTipsMediator : UIBaseMediator<ArenaNFTAdmissibilityTips>
{
    public override void OnRegister()
    {
        View.btnClose.OnClickWithSound(View.CloseUI);
        View.btnGo.OnClickWithSound(() => NativeManager.OpenURL(TableManager.GetConfig().NftUrl));
    }
}
