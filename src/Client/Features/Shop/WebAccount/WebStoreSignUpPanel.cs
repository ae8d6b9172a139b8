using System.Globalization;
using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>Makes a new account of the web store.</summary>
public sealed class WebStoreSignUpPanel : WebStoreCredentialsPanel
{
    public InputField inputFieldEmail;
    public Button btnPrivatePolicy;

    public override void Close()
    {
        base.Close();
        inputFieldEmail.Value = "";
    }
}

/// <summary>Registers what was typed; the player signs in with it afterwards.</summary>
public sealed class WebStoreSignUpPanelMediator : UIBaseMediator<WebStoreSignUpPanel>
{
    static WebStoreLogin Login => WebStoreLogin.Instance;

    /// <summary>Where the store's site has its pages in a language of the system, such as "zh-TW".</summary>
    public static string LanguagePath(string culture) =>
        culture.Split('-')[0] is ("zh" or "de" or "ja" or "ko" or "ru") and var language ? $"/{language}/" : "/";

    public override void OnRegister()
    {
        View.btnSignUp.OnClickWithSound(SignUp);
        foreach (var last in new[] { View.inputFieldPassword, View.inputFieldEmail })
            last.Submitted.Subscribe(_ => SignUp()).AddTo(View);
        View.btnPrivatePolicy.OnClickWithSound(() =>
            NativeManager.OpenURL(Login.Store.PrivacyAddress(LanguagePath(CultureInfo.CurrentUICulture.Name))));
    }

    void SignUp()
    {
        if (!View.IsFilledIn) return;
        Login.SignUp(View.inputFieldUserName.Value, View.inputFieldPassword.Value, View.inputFieldEmail.Value, () =>
        {
            View.CloseUI();
            Toast("web_store_signed_up");
        }, WebStoreCredentialsPanel.Tell);
    }
}
