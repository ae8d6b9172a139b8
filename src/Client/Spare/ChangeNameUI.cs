using OrvEngine;

namespace OrvGame;

/// <summary>
/// Asks for a new name. The protocol has no way to change one, so no screen leads here and nothing is confirmed.
/// </summary>
public sealed class ChangeNameUI : UIPopup
{
    public InputField nameInputField;
    public Text tipsTxt;
    public Button okBtn, closeBtn;
}

/// <summary>Closes the form.</summary>
public sealed class ChangeNameUIMediator : UIBaseMediator<ChangeNameUI>
{
    public override void OnRegister() => View.closeBtn.OnClickWithSound(View.CloseUI);
}
