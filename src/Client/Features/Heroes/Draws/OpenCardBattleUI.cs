using OrvEngine;

namespace OrvGame;

/// <summary>Four kinds of cards on a ring: the one in front is for sale.</summary>
public sealed class OpenCardBattleUI : UIBase
{
    public List<BattleCardItem> cardList;
    public Button selectBtnImage, tipsBtn, closeBtn;
    public TouchArea touchArea;
    public Text priceText, luckyText, commonRateText, rareRateText, epicRateText;
    public Slider progressImage;
    public SceneObject tipsBgTrans;

    protected override void OnCreated() =>
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.PopUp, UIFormLucenyType.ImPenetrable);
}
