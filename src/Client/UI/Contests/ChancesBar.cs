using OrvEngine;

namespace OrvGame;

/// <summary>The fights that are left today, and the button that buys one more.</summary>
public sealed class ChancesBar : Component
{
    public Text textRemainingTimes;
    public Button btnAdd;

    Action? mAdd;

    public void Show(ChancePurchase purchase, Action add, string textKey = "ui_arena_lab_10")
    {
        textRemainingTimes.Value = I18N.T(textKey, "num", purchase.Counts().Left);
        btnAdd.Object.Active = purchase.IsOffered;
        mAdd = add;
    }

    protected override void OnCreated() => btnAdd.OnClickWithSound(() => mAdd?.Invoke());
}
