using OrvEngine;

namespace OrvGame;

/// <summary>Invites the player to a first purchase.</summary>
public sealed class FirstChargeUI : UIPopup
{
    public Button goImage, backBtn;
}

/// <summary>Leads from the invitation to the shop.</summary>
public sealed class FirstChargeUIMediator : UIBaseMediator<FirstChargeUI>
{
    public override void OnRegister()
    {
        View.goImage.OnClickWithSound(() => FirstChargeRewardsProxy.GoShopping(View));
        View.backBtn.OnClickWithSound(View.CloseUI);
        GuideManager.Instance.EndFirstPurchaseGuide();
    }
}
