/*
 * Passes the typed name and password to WebStoreLogin, from the button or from submitting the
 * password field, and closes once a sign-in succeeds. Asking again while a sign-in runs does
 * nothing, since RunBasicAuth then returns without calling either callback.
 */
using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>The web store's sign-in by name and password.</summary>
public sealed class WebStoreNamePasswordLoginPanel : WebStoreCredentialsPanel
{
    public Button btnSignIn;
}

/// <summary>Signs in with what was typed, and says why when that fails.</summary>
public sealed class WebStoreNamePasswordLoginPanelMediator : UIBaseMediator<WebStoreNamePasswordLoginPanel>
{
    public override void OnRegister()
    {
        View.btnSignIn.OnClickWithSound(SignIn);
        View.inputFieldPassword.Submitted.Subscribe(_ => SignIn()).AddTo(View);
        View.btnSignUp.OnClickWithSound(() => UIManager.Instance.ShowUI<WebStoreSignUpPanel>());
        On(ApplicationFacade.WEB_STORE_AUTH_SUCCEED, View.CloseUI);
    }

    void SignIn()
    {
        if (!View.IsFilledIn) return;
        WebStoreLogin.Instance.RunBasicAuth(View.inputFieldUserName.Value, View.inputFieldPassword.Value, rememberMe: true,
            showLoading: true, _ => View.CloseUI(), error =>
            {
                // Runs before WebStoreLogin clears IsAuthInProgress, so a new sign-in can't be
                // started from here.
                WebStoreCredentialsPanel.Tell(error);
                Notify(ApplicationFacade.HIDE_SCREEN_LOADING);
            });
    }
}
