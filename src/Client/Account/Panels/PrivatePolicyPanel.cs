using OrvEngine;

namespace OrvGame;

/// <summary>Asks the player to accept the privacy policy and the terms.</summary>
public sealed class PrivatePolicyPanel : UIBase
{
    public Button btnPrivatePolicy, btnTermsOfService, btnReceive;

    protected override void OnCreated() =>
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.ModalWindow, UIFormLucenyType.Translucence);
}

/// <summary>Opens the two documents, and keeps the consent.</summary>
public sealed class PrivatePolicyPanelMediator : UIBaseMediator<PrivatePolicyPanel>
{
    public override void OnRegister()
    {
        View.btnPrivatePolicy.OnClickWithSound(() => NativeManager.OpenURL(TableManager.GetConfig().PrivatePolicy));
        View.btnTermsOfService.OnClickWithSound(() => NativeManager.OpenURL(TableManager.GetConfig().TermsOfService));
        View.btnReceive.OnClickWithSound(() =>
        {
            NativeManager.SavePrivatePolicyAccepted();
            View.CloseUI();
        });
    }
}
