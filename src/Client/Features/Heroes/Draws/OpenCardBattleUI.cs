using OrvEngine;

namespace OrvGame;

/// <summary>Four kinds of cards on a ring: the one in front is for sale.</summary>
public sealed class OpenCardBattleUI : UIPopup
{
    public List<BattleCardItem> cardList;
    public Button selectBtnImage, tipsBtn, closeBtn;
    public TouchArea touchArea;
    public Text tiersText, priceText, luckyText, commonRateText, rareRateText, epicRateText;
    public Slider progressImage;
    public SceneObject tipsBgTrans;
}
