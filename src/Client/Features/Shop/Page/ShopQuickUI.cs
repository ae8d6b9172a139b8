using OrvEngine;

namespace OrvGame;

/// <summary>Offers the currency that the player lacks, right where it is missed.</summary>
public sealed class ShopQuickUI : UIPopup
{
    public Text textTitle, missingText;
    public List<ShopCoinItem> shopCoinItems;
    public Button btnMore, closeBtn;
}
