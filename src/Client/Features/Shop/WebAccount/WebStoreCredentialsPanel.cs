using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>A form that asks for a name and a password of the web store. It forgets what was typed when it closes.</summary>
public abstract class WebStoreCredentialsPanel : UIPopup
{
    public InputField inputFieldUserName, inputFieldPassword;
    public Toggle ShowPasswordToggle;
    public Button btnSignUp, btnClose;

    public bool IsFilledIn => inputFieldUserName.Value != "" && inputFieldPassword.Value != "";

    public static void Tell(WebStoreError error) => UIManager.Instance.Show1ButtonTips("", error.Message, null, isCloseBg: true);

    public override void Close()
    {
        base.Close();
        inputFieldUserName.Value = inputFieldPassword.Value = "";
        ShowPasswordToggle.IsOn = false;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        btnClose.OnClickWithSound(CloseUI);
        ShowPasswordToggle.Changed.Subscribe(show => inputFieldPassword.Secret = !show).AddTo(this);
    }
}
