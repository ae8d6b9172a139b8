using OrvEngine;

namespace OrvGame;

/// <summary>Explains a screen in as many words as it takes.</summary>
public sealed class CommonHelpHintUI : UIPopup
{
    public Text text;
    public Button btnOk, btnClose;
}

/// <summary>Shows the text that it is given.</summary>
public sealed class CommonHelpHintUIMediator : UIBaseMediator<CommonHelpHintUI, string>
{
    public override void OnRegister()
    {
        View.btnOk.OnClickWithSound(View.CloseUI);
        View.btnClose.OnClickWithSound(View.CloseUI);
    }

    protected override void OnOpened() => View.text.Value = Data;
}
