using OrvEngine;

namespace OrvGame;

/// <summary>The offer of the lap track's second row of rewards.</summary>
public sealed class DiceBoardPurchaseUI : UIPopup
{
    public Button backBtn, purchaseBtn;
    public Text purchaseTxt;
    public RichText tipsTxt;
}
