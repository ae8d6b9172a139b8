using OrvEngine;

namespace OrvGame;

/// <summary>Sells one key of the Vault, or a bundle.</summary>
public sealed class HeroDrawBuyKeyUI : UIPopup
{
    public Button closeBtn;
    public GoodsCard buyItemOne, buyItemFive;
}
