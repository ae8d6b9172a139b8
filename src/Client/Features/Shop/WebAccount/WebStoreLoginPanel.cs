using OrvEngine;

namespace OrvGame;

/// <summary>The ways to sign in to the web store.</summary>
public sealed class WebStoreLoginPanel : UIPopup
{
    public Button btnNetwork1, btnNetwork2, btnGuest, btnNamePasswordSignIn, btnSignUp, btnClose;
}

/// <summary>Starts the sign-in that the player chooses, and closes when any has succeeded.</summary>
public sealed class WebStoreLoginPanelMediator : UIBaseMediator<WebStoreLoginPanel>
{
    static WebStoreLogin Login => WebStoreLogin.Instance;

    public override void OnRegister()
    {
        View.btnNetwork1.OnClickWithSound(() => Login.RunSocialAuth(WebIdentity.Network1, showLoading: true));
        View.btnNetwork2.OnClickWithSound(() => Login.RunSocialAuth(WebIdentity.Network2, showLoading: true));
        View.btnGuest.OnClickWithSound(() => Login.RunDeviceIDAuth(showLoading: true));
        View.btnNamePasswordSignIn.OnClickWithSound(() => UIManager.Instance.ShowUI<WebStoreNamePasswordLoginPanel>());
        View.btnSignUp.OnClickWithSound(() => UIManager.Instance.ShowUI<WebStoreSignUpPanel>());
        View.btnClose.OnClickWithSound(View.CloseUI);
        // The player may have left by Escape before the screen was covered.
        OnAlways(ApplicationFacade.WEB_STORE_AUTH_FAIL, () => Notify(ApplicationFacade.HIDE_SCREEN_LOADING));
        OnAlways(ApplicationFacade.WEB_STORE_AUTH_SUCCEED, () => Notify(ApplicationFacade.HIDE_SCREEN_LOADING));
        On(ApplicationFacade.WEB_STORE_AUTH_SUCCEED, () =>
        {
            View.CloseUI();
            Toast("web_store_login_succeed");
        });
    }
}
