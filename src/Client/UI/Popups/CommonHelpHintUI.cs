using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>Explains a screen in as many words as it takes.</summary>
public sealed class CommonHelpHintUI : UIPopup
{
    public Text text;
    public Button btnOk, btnClose;
}

/// <summary>Shows the text that it is given.</summary>
public sealed class CommonHelpHintUIMediator(UIBase form) : UIBaseMediator<CommonHelpHintUI>(NAME, form)
{
    public const string NAME = "CommonHelpHintUIMediator";

    public override void OnRegister()
    {
        View.btnOk.OnClickWithSound(View.CloseUI);
        View.btnClose.OnClickWithSound(View.CloseUI);
    }

    public override void OnOpened(object? data)
    {
        base.OnOpened(data);
        View.text.Value = data as string ?? "";
    }
}
